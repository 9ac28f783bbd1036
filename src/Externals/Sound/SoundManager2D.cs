using Engine;

namespace Externals;

/// <summary>
/// Plays every short sound of the program, on sources that are made once, outlast the scenes and are used again and again.
/// Most callers play an <see cref="AudioUnit"/> instead, which varies its sound.
/// </summary>
public static class SoundManager2D
{
    private const int NUM_LOOPING_SOURCES = 32;
    private const int NUM_ONE_SHOT_PITCH_SOURCES = 32;
    private const int EXPAND_ONE_SHOT_PITCH_SOURCES = 4;
    private const int ONE_SHOT_PRIORITY = 0;
    private const int LOOP_BASE_PRIORITY = 1;

    private static readonly List<AudioSource> freeOneShotPitchSoundSources = [];
    private static readonly List<AudioSource> usedOneShotPitchSources = [];
    private static readonly List<AudioSource> freeLoopingSources = [];
    private static readonly Dictionary<string, AudioSource> usedLoopingSources = [];
    private static SceneObject? soundManagerObject;
    private static SceneObject oneShotPitchSoundObject = null!;
    private static AudioSource oneShotSoundSource = null!;
    private static MixerGroup? audioMixerGroupToUse;

    /// <summary>Makes the sources, unless they are there. Every play does so by itself; the start of the program has more time.</summary>
    public static void Initialize()
    {
        if (soundManagerObject.Exists()) return;
        soundManagerObject = new SceneObject("SoundManager2D");
        soundManagerObject.Transform.SetParent(World.Current.KeptRoot.Transform, keepWorldPlace: false);
        audioMixerGroupToUse = null;
        oneShotSoundSource = AddSource(AddHolder("One Shot SFX Object"), ONE_SHOT_PRIORITY);

        var loopingSoundObject = AddHolder("Looping Sound Object");
        usedLoopingSources.Clear();
        freeLoopingSources.Clear();
        for (int i = 0; i < NUM_LOOPING_SOURCES; i++) freeLoopingSources.Add(AddSource(loopingSoundObject, LOOP_BASE_PRIORITY));

        oneShotPitchSoundObject = AddHolder("One Shot SFX Pitch Object");
        usedOneShotPitchSources.Clear();
        freeOneShotPitchSoundSources.Clear();
        AddPitchSources(NUM_ONE_SHOT_PITCH_SOURCES);
    }

    /// <summary>Plays all sounds that have no group of their own in this one, also those that can be heard already.</summary>
    public static void SetMixerGroup(MixerGroup? group)
    {
        Initialize();
        audioMixerGroupToUse = group;
        oneShotSoundSource.Group = group;
        foreach (var source in freeOneShotPitchSoundSources) source.Group = group;
        foreach (var source in usedOneShotPitchSources) source.Group = group;
        foreach (var source in freeLoopingSources) source.Group = group;
        foreach (var source in usedLoopingSources.Values) source.Group = group;
    }

    public static void playOneShotSound(AudioClip? clip, float volume = 1)
    {
        Initialize();
        oneShotSoundSource.PlayOnce(clip, volume);
    }

    public static void playRandomOneShotSound(AudioClip[] clips, float volume = 1) =>
        playOneShotSound(clips[SharedRandom.Range(0, clips.Length)], volume);

    /// <param name="clip">What to play.</param>
    /// <param name="pitch">1 as recorded, 2 an octave higher and twice as fast.</param>
    /// <param name="volume">From 0 to 1.</param>
    /// <param name="stereoPan">From -1, only left, to 1, only right.</param>
    public static void playOneShotSoundPitch(AudioClip? clip, float pitch, float volume, float stereoPan)
    {
        if (stereoPan == 0 && pitch == 1) playOneShotSound(clip, volume);
        else playOneShotSoundPitch_GetSource(clip, pitch, volume, stereoPan);
    }

    /// <inheritdoc cref="playOneShotSoundPitch"/>
    /// <returns>The source that plays it. Once it is silent it is anybody's: keep it no longer than that.</returns>
    public static AudioSource playOneShotSoundPitch_GetSource(AudioClip? clip, float pitch, float volume, float stereoPan)
    {
        Initialize();
        if (freeOneShotPitchSoundSources.Count == 0)
        {
            AddPitchSources(EXPAND_ONE_SHOT_PITCH_SOURCES);
            EngineLog.Warning($"Expanding one shot pitch sources from 0 to {freeOneShotPitchSoundSources.Count}");
        }
        for (int i = usedOneShotPitchSources.Count - 1; i >= 0; i--)
        {
            if (usedOneShotPitchSources[i].IsPlaying) continue;
            freeOneShotPitchSoundSources.Add(usedOneShotPitchSources[i]);
            usedOneShotPitchSources.RemoveAt(i);
        }
        var source = freeOneShotPitchSoundSources[^1];
        freeOneShotPitchSoundSources.RemoveAt(freeOneShotPitchSoundSources.Count - 1);
        (source.Clip, source.Pitch, source.Volume, source.Pan) = (clip, pitch, volume, stereoPan);
        if (audioMixerGroupToUse is not null) source.Group = audioMixerGroupToUse;
        source.Play();
        usedOneShotPitchSources.Add(source);
        return source;
    }

    public static void stopAllOneShotSounds()
    {
        Initialize();
        oneShotSoundSource.Stop();
        foreach (var source in usedOneShotPitchSources) source.Stop();
    }

    /// <summary>Stops what was played with a pitch or a pan; other sounds can't be told apart.</summary>
    public static void StopOneShotSound(AudioClip clip)
    {
        Initialize();
        if (oneShotSoundSource.Clip == clip) oneShotSoundSource.Stop();
        foreach (var source in usedOneShotPitchSources)
        {
            if (source.Clip == clip) source.Stop();
        }
    }

    /// <summary>Plays a clip round and round until its id is stopped. An id that sounds already changes to the new clip.</summary>
    /// <param name="clip">What to play.</param>
    /// <param name="soundId">The name under which it is stopped.</param>
    /// <param name="priority">1 to 255: when too many sound at once, those with the higher numbers aren't heard.</param>
    /// <param name="volume">From 0 to 1.</param>
    public static AudioSource playLoopingSound(AudioClip clip, string soundId, int priority, float volume)
    {
        if (priority is < 1 or > 255)
            throw new ArgumentOutOfRangeException(nameof(priority), "Looping Audio Source priority should be in the range 1-255");
        Initialize();
        if (!usedLoopingSources.TryGetValue(soundId, out var source))
        {
            if (freeLoopingSources.Count == 0) throw new InvalidOperationException("All looping Audio Sources are in use.");
            source = freeLoopingSources[0];
            freeLoopingSources.RemoveAt(0);
            source.Group = null;
            usedLoopingSources.Add(soundId, source);
        }
        (source.Loops, source.Clip, source.Priority, source.Volume) = (true, clip, priority, volume);
        source.Group ??= audioMixerGroupToUse;
        source.Play();
        return source;
    }

    public static bool isLoopingSoundPlaying(string soundId) => soundManagerObject.Exists() && usedLoopingSources.ContainsKey(soundId);

    public static void stopLoopingSound(string soundId, bool throwIfNotPlaying = false)
    {
        Initialize();
        if (usedLoopingSources.Remove(soundId, out var source))
        {
            source.Stop();
            freeLoopingSources.Add(source);
        }
        else if (throwIfNotPlaying)
        {
            throw new InvalidOperationException($"Tried to stop looping sound \"{soundId}\" while it was not playing.");
        }
    }

    public static void stopAllLoopingSounds()
    {
        foreach (string soundId in usedLoopingSources.Keys.ToArray()) stopLoopingSound(soundId);
    }

    private static SceneObject AddHolder(string name)
    {
        var holder = new SceneObject(name);
        holder.Transform.SetParent(soundManagerObject!.Transform, keepWorldPlace: false);
        return holder;
    }

    private static AudioSource AddSource(SceneObject holder, int priority) =>
        holder.AddComponent(new AudioSource { Priority = priority, Group = audioMixerGroupToUse });

    private static void AddPitchSources(int count)
    {
        for (int i = 0; i < count; i++) freeOneShotPitchSoundSources.Add(AddSource(oneShotPitchSoundObject, ONE_SHOT_PRIORITY));
    }
}
