namespace Engine;

/// <summary>A piece of sound in memory. Long files go on being read while their beginning plays already.</summary>
public sealed class AudioClip
{
    /// <summary>Leaves most of the machine to the frames and pictures that are painted meanwhile.</summary>
    private static readonly TaskFactory Background = new(
        new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, Math.Max(1, Environment.ProcessorCount / 4)).ConcurrentScheduler);

    /// <summary>Long pieces are made one after the other, so that no click has to wait for them.</summary>
    private static readonly TaskFactory Studio = new(new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, 1).ConcurrentScheduler);

    private volatile int ready;
    private Action? waiting;

    /// <summary>A silent clip, to be filled with <see cref="Write"/>.</summary>
    /// <param name="name">Shown in messages.</param>
    /// <param name="count">Samples of one channel.</param>
    /// <param name="channels">1, or 2 for left and right in turns.</param>
    /// <param name="frequency">Samples in a second.</param>
    public AudioClip(string name, int count, int channels, int frequency) : this(name, count, channels, frequency, hasRoom: true) { }

    private AudioClip(string name, int count, int channels, int frequency, bool hasRoom)
    {
        if (count <= 0 || channels <= 0 || frequency <= 0) throw new ArgumentException($"\"{name}\" would be an empty sound.");
        Name = name;
        Count = count;
        Channels = channels;
        Frequency = frequency;
        Data = hasRoom ? new short[(long)count * channels] : [];
        ready = count;
    }

    /// <inheritdoc cref="AudioClip(string, int, int, int)"/>
    /// <param name="samples">From -1 to 1; the channels in turns.</param>
    public AudioClip(string name, ReadOnlySpan<float> samples, int channels, int frequency)
        : this(name, samples.Length / Math.Max(1, channels), channels, frequency) => Write(samples);

    /// <summary>A file whose length is known and whose samples still come.</summary>
    internal AudioClip(string name, int count, int channels, int frequency, Action<AudioClip> read) : this(name, count, channels, frequency)
    {
        ready = 0;
        Begin(() => read(this), Background);
    }

    /// <summary>A clip whose samples are made in the background: it can be played at once, and is heard when they are there.</summary>
    /// <param name="name">Shown in messages.</param>
    /// <param name="count">Samples of one channel.</param>
    /// <param name="channels">1, or 2 for left and right in turns.</param>
    /// <param name="frequency">Samples in a second.</param>
    /// <param name="make">Gives the samples, from -1 to 1; called on another thread.</param>
    /// <param name="kind">See <see cref="Kind"/>.</param>
    /// <param name="waits">Begins only when the clip is played or <see cref="Prepare"/>d: for music that perhaps nobody will hear.</param>
    public static AudioClip Make(string name, int count, int channels, int frequency, Func<float[]> make, string? kind = null, bool waits = false)
    {
        var clip = new AudioClip(name, count, channels, frequency, hasRoom: !waits) { Kind = kind, ready = 0 };
        if (waits) clip.waiting = Fill;
        else Begin(Fill, Background);
        return clip;

        void Fill()
        {
            try
            {
                clip.Write(make());
            }
            catch (Exception exception)
            {
                EngineLog.Exception(exception);
            }
            clip.Ready = count;
        }
    }

    public string Name { get; }

    /// <summary>Recordings of the same thing say here what it is. When several begin at once, none is as loud as alone.</summary>
    public string? Kind { get; init; }

    /// <summary>Samples of one channel.</summary>
    public int Count { get; }

    public int Channels { get; }

    public int Frequency { get; }

    /// <summary>In seconds.</summary>
    public float Length => (float)Count / Frequency;

    /// <summary>Read to its end; until then, <see cref="Read"/> finds silence in the rest.</summary>
    public bool IsReady => ready == Count;

    /// <summary>As precise as a loudspeaker needs, at half the memory.</summary>
    internal short[] Data { get; private set; }

    /// <summary>Samples of one channel that can be played by now.</summary>
    internal int Ready
    {
        get => ready;
        set
        {
            ready = value;
            VoiceMixer.HasNews = true;
        }
    }

    /// <summary>Lets a clip be made that waits for its first listener.</summary>
    public void Prepare()
    {
        if (Interlocked.Exchange(ref waiting, null) is not { } make) return;
        Data = new short[(long)Count * Channels];
        Begin(make, Studio);
    }

    /// <summary>Puts samples (-1 to 1, the channels in turns) into the clip, from this sample of each channel on.</summary>
    public void Write(ReadOnlySpan<float> samples, int from = 0)
    {
        var place = Data.AsSpan(from * Channels);
        int count = Math.Min(samples.Length, place.Length);
        for (int i = 0; i < count; i++) place[i] = (short)MathF.Round(Math.Clamp(samples[i], -1, 1) * short.MaxValue);
    }

    /// <summary>Copies samples out of the clip, from this sample of each channel on.</summary>
    /// <returns>How many there were.</returns>
    public int Read(Span<float> samples, int from = 0)
    {
        var place = Data.AsSpan(from * Channels);
        int count = Math.Min(samples.Length, place.Length);
        for (int i = 0; i < count; i++) samples[i] = place[i] / (float)short.MaxValue;
        return count;
    }

    public override string ToString() => Name;

    /// <summary>The program's first picture comes first: nobody wants to hear anything before.</summary>
    private static void Begin(Action read, TaskFactory where)
    {
        if (World.IsRunning && World.Current.Time.FrameCount == 0) AudioOutput.Current.StartRoutine(AfterPainting(read, where));
        else where.StartNew(read);
    }

    private static IEnumerator<Wait> AfterPainting(Action read, TaskFactory where)
    {
        try
        {
            yield return Wait.FrameEnd;
        }
        finally
        {
            // Also when the world ends without a picture: others may have the clip by then.
            where.StartNew(read);
        }
    }
}
