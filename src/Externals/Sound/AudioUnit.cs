using System.Numerics;
using Engine;

namespace Externals;

/// <summary>How the volumes of an <see cref="AudioUnit"/> are written: as factors, or in decibels, where -6 halves.</summary>
public enum VolumeMultiplierType { NORMAL = 0, DECIBELS = 1 }

/// <summary>
/// A sound as players know it: several recordings that take turns by weight, each time a little louder or softer, higher or
/// lower, so that the ear doesn't tire.
/// </summary>
public sealed class AudioUnit
{
    private float? totalWeightCache;

    /// <summary>One of the recordings.</summary>
    public sealed record Clip(AudioClip? Sound)
    {
        public float VolumeMin { get; init; } = 1;
        public float VolumeMax { get; init; } = 1;

        /// <summary>How often it is chosen, measured against the others.</summary>
        public float Weight { get; init; } = 1;
        public float PitchMin { get; init; } = 1;
        public float PitchMax { get; init; } = 1;
    }

    public IReadOnlyList<Clip> Units { get; init; } = [];
    public float VolumeMin { get; init; } = 1;
    public float VolumeMax { get; init; } = 1;
    public float PanMin { get; init; }
    public float PanMax { get; init; }
    public VolumeMultiplierType VolumeType { get; init; }

    /// <summary>Where it plays unless the caller says otherwise; null for the one of all sounds.</summary>
    public MixerGroup? DefaultMixerGroup { get; init; }

    // For sounds that come from a place in the world:

    /// <summary>0 sounds the same wherever it is played, 1 altogether from there.</summary>
    public float SpatialBlend { get; init; }
    public AudioRolloff RolloffMode { get; init; }
    public float MinDistance { get; init; } = 1;
    public float MaxDistance { get; init; } = 500;

    public static float DecibelsToVolume(float decibels) => MathF.Pow(10, decibels / 20);

    /// <param name="group">Where to play it; null for the default.</param>
    /// <param name="pitch">Instead of a random one.</param>
    /// <param name="pan">Instead of a random one.</param>
    public void Play(MixerGroup? group = null, float? pitch = null, float? pan = null)
    {
        if (Choose(pitch, pan) is not { } sound) return;
        group ??= DefaultMixerGroup;
        if (group is null) SoundManager2D.playOneShotSoundPitch(sound.Clip, sound.Pitch, sound.Volume, sound.Pan);
        else SoundManager2D.playOneShotSoundPitch_GetSource(sound.Clip, sound.Pitch, sound.Volume, sound.Pan).Group = group;
    }

    /// <summary>Plays it after real seconds.</summary>
    /// <param name="host">With it the sound is lost when this component's object goes first.</param>
    /// <param name="delay">In seconds.</param>
    /// <param name="group">Where to play it; null for the default.</param>
    public void PlayWithDelay(Component? host, float delay, MixerGroup? group = null)
    {
        if (host.Exists()) host.StartRoutine(PlayLater(delay, group));
        else Run.AfterRealtime(delay, () => Play(group));
    }

    /// <summary>Plays it at a place in the world.</summary>
    public void Play3D(Vector3 position, float volumeMultiplier = 1, MixerGroup? group = null, float? pitch = null)
    {
        if (Choose(pitch, pan: null) is not { } sound || SoundManager3D.Instance is not { } manager) return;
        var source = manager.PlaySound(sound.Clip, position, Math.Clamp(volumeMultiplier, 0, 1) * sound.Volume, SpatialBlend);
        (source.Group, source.Pitch) = (group ?? DefaultMixerGroup, sound.Pitch);
        (source.Rolloff, source.MinDistance, source.MaxDistance) = (RolloffMode, MinDistance, MaxDistance);
    }

    private IEnumerator<Wait> PlayLater(float delay, MixerGroup? group)
    {
        yield return Wait.RealSeconds(delay);
        Play(group);
    }

    /// <summary>Draws the recording and how it sounds this time.</summary>
    private (AudioClip? Clip, float Pitch, float Volume, float Pan)? Choose(float? pitch, float? pan)
    {
        if (Units.Count == 0)
        {
            LogUtil.LogWarning("There is a sound without any clip. Wont play anything.");
            return null;
        }
        var chosen = ChooseClip();
        float volume = SharedRandom.Range(chosen.VolumeMin, chosen.VolumeMax);
        float drawnPitch = SharedRandom.Range(chosen.PitchMin, chosen.PitchMax);
        float drawnPan = SharedRandom.Range(PanMin, PanMax);
        float factor = SharedRandom.Range(VolumeMin, VolumeMax);
        volume = VolumeType == VolumeMultiplierType.DECIBELS ? DecibelsToVolume(volume + factor) : volume * factor;
        return (chosen.Sound, pitch ?? drawnPitch, volume, pan ?? drawnPan);
    }

    private Clip ChooseClip()
    {
        totalWeightCache ??= Units.Sum(static unit => unit.Weight);
        float target = totalWeightCache.Value * SharedRandom.Value;
        foreach (var unit in Units)
        {
            target -= unit.Weight;
            if (target <= 0) return unit;
        }
        // Only rounding leads here.
        return Units[0];
    }
}
