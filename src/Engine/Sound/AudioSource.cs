namespace Engine;

/// <summary>
/// Plays sounds: its own clip, and any number of others once on top of it. Every setting holds at once, also for what is
/// playing. It falls silent when its object is deactivated.
/// </summary>
public sealed partial class AudioSource : Component
{
    private readonly List<(Voice Voice, float Volume)> shots = [];
    private Voice? voice;
    private float volume = 1, pitch = 1, pan;
    private bool loops;
    private MixerGroup? group;

    public AudioClip? Clip { get; set; }

    /// <summary>From 0 to 1.</summary>
    public float Volume
    {
        get => volume;
        set
        {
            volume = value;
            Apply();
        }
    }

    /// <summary>1 as recorded, 2 an octave higher and twice as fast.</summary>
    public float Pitch
    {
        get => pitch;
        set
        {
            pitch = value;
            Apply();
        }
    }

    /// <summary>From -1, only left, to 1, only right.</summary>
    public float Pan
    {
        get => pan;
        set
        {
            pan = Math.Clamp(value, -1, 1);
            Apply();
        }
    }

    /// <summary>Begins anew at the end of the clip. Sounds played once never do.</summary>
    public bool Loops
    {
        get => loops;
        set
        {
            loops = value;
            Apply();
        }
    }

    public MixerGroup? Group
    {
        get => group;
        set
        {
            group = value;
            Apply();
        }
    }

    /// <summary>0 to 255: when too many sound at once, those with the higher numbers aren't heard. Holds from the next play on.</summary>
    public int Priority { get; set; } = 128;

    /// <summary>Plays its clip each time it is activated.</summary>
    public bool PlaysWhenEnabled { get; set; }

    /// <summary>Something is to be heard, or would be with loudspeakers; also while it waits for its delay.</summary>
    public bool IsPlaying => voice is { HasEnded: false, IsPaused: false } || shots.Exists(static shot => !shot.Voice.HasEnded);

    /// <summary>The place in its clip, in seconds.</summary>
    public float Time
    {
        get => voice is { HasEnded: false } playing ? (float)playing.Time : 0;
        set
        {
            if (voice is { HasEnded: false } playing) playing.Time = value;
        }
    }

    /// <summary>Plays its clip from the start, after a delay in seconds.</summary>
    public void Play(float delay = 0)
    {
        voice?.Stop();
        voice = Start(Clip, delay, volume, loops);
    }

    /// <summary>Plays a clip once, over everything this source plays already.</summary>
    public void PlayOnce(AudioClip? clip, float volume = 1, float delay = 0)
    {
        shots.RemoveAll(static shot => shot.Voice.HasEnded);
        if (Start(clip, delay, this.volume * volume, loops: false) is { } shot) shots.Add((shot, volume));
    }

    /// <summary>Holds its clip on; <see cref="Resume"/> goes on from there.</summary>
    public void Pause()
    {
        if (voice is not null) voice.IsPaused = true;
    }

    public void Resume()
    {
        if (voice is not null) voice.IsPaused = false;
    }

    public void Stop() => Stop(gently: false);

    public Tween<float> VolumeTo(float volume, float seconds) =>
        Tweens.To(this, static s => s.Volume, static (s, v) => s.Volume = v, volume, seconds);

    protected internal override void OnEnabled()
    {
        if (PlaysWhenEnabled) Play();
    }

    /// <summary>Also when its scene ends: the sea doesn't break off because one leaves the table.</summary>
    protected internal override void OnDisabled() => Stop(gently: true);

    private void Stop(bool gently)
    {
        voice?.Stop(gently);
        voice = null;
        foreach (var shot in shots) shot.Voice.Stop(gently);
        shots.Clear();
    }

    private Voice? Start(AudioClip? clip, float delay, float volume, bool loops)
    {
        if (clip is null) return null;
        if (!IsActive)
        {
            EngineLog.Warning($"{Name} is not active; its sound \"{clip.Name}\" does not play.");
            return null;
        }
        Locate();
        clip.Prepare();
        var started = new Voice(clip, delay) { Priority = Priority, Loops = loops };
        Apply(started, volume);
        AudioOutput.Current.Play(started);
        if (SpatialBlend > 0) AudioOutput.Current.Follow(this);
        return started;
    }

    private void Apply()
    {
        if (voice is not null)
        {
            Apply(voice, volume);
            voice.Loops = loops;
        }
        foreach (var shot in shots) Apply(shot.Voice, volume * shot.Volume);
    }

    private void Apply(Voice voice, float volume)
    {
        voice.Volume = Math.Max(0, volume * nearness);
        voice.Pitch = pitch;
        voice.Pan = Math.Clamp(pan + side, -1, 1);
        voice.Group = group;
    }
}
