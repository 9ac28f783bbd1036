using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Plays sounds that come from a place in the world, or from something that moves; see <see cref="AudioUnit.Play3D"/>.</summary>
public sealed class SoundManager3D : ZuvoBehaviourSingleton<SoundManager3D>
{
    private const int NUM_SOURCES = 128;
    private const int EXPAND_SOURCES = 4;

    private readonly List<AudioSlot> freeSources = new(NUM_SOURCES);
    private readonly List<AudioSlot> usedSources = new(NUM_SOURCES);
    private AudioSource defaultAudioSource = null!;

    private readonly record struct AudioSlot(AudioSource Source, SceneObject Obj, Transform? Tracking);

    /// <param name="clip">What to play.</param>
    /// <param name="position">From where it is heard.</param>
    /// <param name="volume">From 0 to 1.</param>
    /// <param name="spatialBlend">0 sounds the same wherever it is played, 1 altogether from there.</param>
    /// <param name="follow">The sound moves with it.</param>
    /// <returns>The source that plays it. Once it is silent it is anybody's.</returns>
    public AudioSource PlaySound(AudioClip? clip, Vector3 position, float volume, float spatialBlend, Transform? follow = null)
    {
        var slot = TakeFreeSource();
        slot.Source.Volume = volume;
        return Play(slot, clip, position, spatialBlend, follow);
    }

    /// <summary>The same with the settings, and the volume, of another source.</summary>
    public AudioSource PlaySound(AudioClip? clip, AudioSource template, Vector3 position, float spatialBlend, Transform? follow = null)
    {
        var slot = TakeFreeSource();
        CopySettings(template, slot.Source);
        return Play(slot, clip, position, spatialBlend, follow);
    }

    public void StopAllSounds()
    {
        foreach (var slot in usedSources)
        {
            slot.Source.Stop();
            freeSources.Add(slot with { Tracking = null });
        }
        usedSources.Clear();
    }

    protected override void OnCreated()
    {
        defaultAudioSource = SceneObject.AddComponent<AudioSource>();
        for (int i = 0; i < NUM_SOURCES; i++) AddSource();
    }

    protected override void OnLateUpdated()
    {
        for (int i = usedSources.Count - 1; i >= 0; i--)
        {
            var slot = usedSources[i];
            if (!slot.Source.IsPlaying)
            {
                usedSources.RemoveAt(i);
                slot.Obj.Active = false;
                freeSources.Add(slot with { Tracking = null });
            }
            else if (slot.Tracking.Exists())
            {
                slot.Obj.Transform.Position = slot.Tracking.Position;
            }
        }
    }

    private void AddSource()
    {
        var source = new AudioSource { SpatialBlend = 1 };
        var obj = new SceneObject($"Audio Source {freeSources.Count + usedSources.Count}") { Active = false, Components = [source] };
        obj.Transform.SetParent(Transform, keepWorldPlace: false);
        freeSources.Add(new AudioSlot(source, obj, Tracking: null));
    }

    private AudioSlot TakeFreeSource()
    {
        if (freeSources.Count == 0)
        {
            for (int i = 0; i < EXPAND_SOURCES; i++) AddSource();
        }
        var slot = freeSources[^1];
        freeSources.RemoveAt(freeSources.Count - 1);
        slot.Obj.Active = true;
        CopySettings(defaultAudioSource, slot.Source);
        return slot;
    }

    private AudioSource Play(AudioSlot slot, AudioClip? clip, Vector3 position, float spatialBlend, Transform? follow)
    {
        slot.Obj.Transform.Position = position;
        (slot.Source.SpatialBlend, slot.Source.Clip) = (spatialBlend, clip);
        slot.Source.Play();
        slot.Source.Group = null;
        usedSources.Add(slot with { Tracking = follow });
        return slot.Source;
    }

    private static void CopySettings(AudioSource from, AudioSource to)
    {
        (to.Clip, to.Volume, to.Pitch, to.Pan) = (from.Clip, from.Volume, from.Pitch, from.Pan);
        (to.Group, to.Priority, to.SpatialBlend) = (from.Group, from.Priority, from.SpatialBlend);
        (to.Rolloff, to.MinDistance, to.MaxDistance) = (from.Rolloff, from.MinDistance, from.MaxDistance);
    }
}
