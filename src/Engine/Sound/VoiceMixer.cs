namespace Engine;

/// <summary>
/// Adds all voices up to one sound for two loudspeakers. New voices come through a chain; nothing else is shared. The
/// device's thread neither waits nor allocates here: what it is late with is a hole in the sound.
/// </summary>
internal sealed class VoiceMixer
{
    public const int Frequency = 48_000;

    /// <summary>Levels change from block to block: 5 ms.</summary>
    private const int BlockFrames = 240;

    /// <summary>More at a time can't be told apart; the less important ones play on unheard.</summary>
    private const int MostAudible = 48;

    /// <summary>Sounds of one kind that begin nearer to each other than this share their strength, in frames.</summary>
    private const float Together = 0.25f * Frequency;

    private readonly List<Voice> voices = new(256);
    private readonly float[] unheard = new float[BlockFrames * 2];
    private volatile float volume = 1;
    private Voice? arriving;
    private float headroom = 1;
    private long now;

    /// <summary>Of all that is heard.</summary>
    public float Volume { get => volume; set => volume = value; }

    public void Add(Voice voice)
    {
        do voice.Next = arriving;
        while (Interlocked.CompareExchange(ref arriving, voice, voice.Next) != voice.Next);
    }

    /// <summary>Fills a stretch of sound, left and right in turns.</summary>
    /// <param name="waits">For the loudspeakers, which can't wait for a clip that is still being read.</param>
    public void Mix(Span<float> sound, bool waits)
    {
        sound.Clear();
        Admit();
        for (int from = 0; from < sound.Length; from += BlockFrames * 2)
        {
            MixBlock(sound.Slice(from, Math.Min(BlockFrames * 2, sound.Length - from)), MostAudible, waits);
        }
        Limit(sound);
    }

    /// <summary>Lets time pass without a sound: all voices go on and end as if they were heard.</summary>
    public void Pass(long frames)
    {
        Admit();
        for (; frames > 0; frames -= BlockFrames)
        {
            MixBlock(unheard.AsSpan(0, (int)Math.Min(frames, BlockFrames) * 2), mostAudible: 0, waits: false);
        }
    }

    private void MixBlock(Span<float> block, int mostAudible, bool waits)
    {
        int kept = 0;
        for (int i = 0; i < voices.Count; i++)
        {
            if (voices[i].Mix(block, isAudible: kept < mostAudible, waits)) voices[kept++] = voices[i];
        }
        voices.RemoveRange(kept, voices.Count - kept);
        now += block.Length / 2;
    }

    /// <summary>The most important first, and among equals who came first.</summary>
    private void Admit()
    {
        Voice? first = null;
        // The chain begins with the latest.
        for (var latest = Interlocked.Exchange(ref arriving, null); latest is not null;)
        {
            var earlier = latest.Next;
            latest.Next = first;
            (first, latest) = (latest, earlier);
        }
        while (first is { } voice)
        {
            (first, voice.Next) = (voice.Next, null);
            voice.Join(voices, now, Together);
            int at = voices.Count;
            while (at > 0 && voices[at - 1].Priority > voice.Priority) at--;
            voices.Insert(at, voice);
        }
    }

    /// <summary>
    /// Many sounds together may be too loud for a loudspeaker. Then all are turned down as one, at once, and slowly up
    /// again: cut off one by one, the loudest moments would rattle.
    /// </summary>
    private void Limit(Span<float> sound)
    {
        // Between two samples the sound may rise a little higher than both.
        const float most = 0.84f, recovery = 1f / (0.15f * Frequency);
        float gain = volume;
        for (int i = 0; i < sound.Length; i += 2)
        {
            float loudest = gain * MathF.Max(MathF.Abs(sound[i]), MathF.Abs(sound[i + 1]));
            headroom = loudest * headroom > most ? most / loudest : headroom + ((1 - headroom) * recovery);
            sound[i] *= gain * headroom;
            sound[i + 1] *= gain * headroom;
        }
    }
}
