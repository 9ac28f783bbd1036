namespace Engine;

/// <summary>
/// Where all sound of the running world ends: in the loudspeakers, mixed by a thread of its own, or nowhere. Without a
/// device time passes for sounds all the same, and they end when they would have ended.
/// </summary>
public sealed class AudioOutput : Component
{
    private static AudioOutput? current;
    private readonly VoiceMixer mixer = new();
    private readonly List<AudioSource> located = [];
    private readonly float[] block = new float[VoiceMixer.Frequency / 50 * 2];
    private Loudspeakers? loudspeakers;
    private long passed;

    private AudioOutput() { }

    public static AudioOutput Current
    {
        get
        {
            if (current.Exists() && current.World == World.Current) return current;
            current = new AudioOutput();
            var home = new SceneObject("Sound") { Components = [current] };
            home.Transform.SetParent(World.Current.KeptRoot.Transform, keepWorldPlace: false);
            return current;
        }
    }

    /// <summary>Of everything that is heard, from 0 to 1.</summary>
    public float Volume { get => mixer.Volume; set => mixer.Volume = value; }

    public bool HasDevice => loudspeakers is not null;

    /// <summary>
    /// Hears each frame's sound, left and right in turns, 48,000 samples a second, as long as there is no device: for
    /// tests and recordings.
    /// </summary>
    public Action<ReadOnlySpan<float>>? Listener { get; set; }

    /// <summary>Opens the loudspeakers. Without any, all goes on silently.</summary>
    public bool Open()
    {
        if (HasDevice) return true;
        loudspeakers = Loudspeakers.TryOpen(mixer);
        return HasDevice;
    }

    internal void Play(Voice voice)
    {
        mixer.Add(voice);
        // A click doesn't wait until the frame that it began is painted.
        loudspeakers?.Update();
    }

    /// <summary>Lets a source be heard from where it is, for as long as it plays.</summary>
    internal void Follow(AudioSource source)
    {
        if (!located.Contains(source)) located.Add(source);
    }

    protected internal override void OnCreated() => passed = Now;

    protected internal override void OnLateUpdated()
    {
        for (int i = located.Count - 1; i >= 0; i--)
        {
            if (located[i].IsPlaying) located[i].Locate();
            else located.RemoveAt(i);
        }
        long frames = Now - passed;
        passed += frames;
        if (HasDevice)
        {
            if (VoiceMixer.HasNews) loudspeakers!.Update();
            return;
        }
        if (Listener is not { } listener)
        {
            mixer.Pass(frames);
            return;
        }
        for (; frames > 0; frames -= block.Length / 2)
        {
            var sound = block.AsSpan(0, (int)Math.Min(frames, block.Length / 2) * 2);
            mixer.Mix(sound);
            listener(sound);
        }
    }

    protected internal override void OnPaused(bool paused)
    {
        if (HasDevice) loudspeakers!.Rests = paused;
    }

    protected internal override void OnDestroyed()
    {
        loudspeakers?.Dispose();
        loudspeakers = null;
    }

    private long Now => (long)(World.Time.UnscaledNow * VoiceMixer.Frequency);
}
