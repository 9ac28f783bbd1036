namespace Engine;

/// <summary>
/// Adds all voices up to one sound for two loudspeakers. New voices come through a chain, and what the game wishes of them
/// is read with each block. It can mix far ahead of what is heard, and go back to mix anew what has changed meanwhile.
/// </summary>
internal sealed class VoiceMixer
{
    public const int Frequency = 48_000;

    /// <summary>Levels change from block to block: 5 ms.</summary>
    public const int BlockFrames = 240;

    /// <summary>More at a time can't be told apart; the less important ones play on unheard.</summary>
    private const int MostAudible = 48;

    /// <summary>Sounds of one kind that begin nearer to each other than this share their strength, in frames.</summary>
    private const float Together = 0.25f * Frequency;

    private readonly List<Voice> voices = new(256);
    private volatile float volume = 1;
    private Voice? arriving;
    private float[] headrooms = [];
    private float headroom = 1;
    private long now;

    /// <summary>Something has begun or changed since it was mixed ahead. One for all mixers: only one has loudspeakers.</summary>
    public static volatile bool HasNews;

    /// <summary>Of all that is heard.</summary>
    public float Volume
    {
        get => volume;
        set
        {
            volume = value;
            HasNews = true;
        }
    }

    /// <summary>Frames mixed so far.</summary>
    public long Now => now;

    private bool GoesBack => headrooms.Length > 0;

    /// <summary>From now on it can go back by so many blocks.</summary>
    public void KeepMoments(int blocks)
    {
        headrooms = new float[blocks];
        now = 0;
        foreach (var voice in voices) voice.KeepMoments(blocks);
        HasNews = true;
    }

    public void Add(Voice voice)
    {
        do voice.Next = arriving;
        while (Interlocked.CompareExchange(ref arriving, voice, voice.Next) != voice.Next);
        HasNews = true;
    }

    /// <summary>Fills a stretch of sound, left and right in turns, with all that plays by now.</summary>
    public void Mix(Span<float> sound)
    {
        Admit();
        for (int from = 0; from < sound.Length; from += BlockFrames * 2)
        {
            MixBlock(sound.Slice(from, Math.Min(BlockFrames * 2, sound.Length - from)), waits: false);
        }
    }

    /// <summary>Fills the next block for the loudspeakers, which can't wait for a clip that is still being read.</summary>
    public void MixAhead(Span<float> block) => MixBlock(block, waits: true);

    /// <summary>Ends the voices that have been heard to their end by this frame.</summary>
    public void Tell(long heard)
    {
        if (heard >= now) return;
        int block = BlockAt(heard), kept = 0;
        for (int i = 0; i < voices.Count; i++)
        {
            if (voices[i].Tell(block)) voices[kept++] = voices[i];
        }
        voices.RemoveRange(kept, voices.Count - kept);
    }

    /// <summary>
    /// Goes back to the first block that nobody has heard yet, and lets the new voices begin there: all that have come since
    /// the last <see cref="Confirm"/>.
    /// </summary>
    public void ReturnTo(long heard)
    {
        long from = (heard + BlockFrames - 1) / BlockFrames * BlockFrames;
        // What has never been mixed was not kept.
        Span<float> unused = stackalloc float[BlockFrames * 2];
        while (now <= from) MixAhead(unused);
        now = from;
        int block = BlockAt(from);
        headroom = headrooms[block];
        foreach (var voice in voices) voice.ReturnTo(block);
        Admit();
    }

    /// <inheritdoc cref="Voice.Confirm"/>
    public void Confirm()
    {
        foreach (var voice in voices) voice.Confirm();
    }

    /// <summary>
    /// Lets time pass without a sound: all voices go on and end as if they were heard. Weeks cost no more than a moment.
    /// </summary>
    public void Pass(long frames)
    {
        Admit();
        for (int i = voices.Count - 1; i >= 0; i--)
        {
            if (!voices[i].Pass(frames)) voices.RemoveAt(i);
        }
        now += frames;
    }

    private int BlockAt(long frame) => (int)(frame / BlockFrames % headrooms.Length);

    private void MixBlock(Span<float> block, bool waits)
    {
        int place = 0, audible = 0, kept = 0;
        if (GoesBack) headrooms[place = BlockAt(now)] = headroom;
        block.Clear();
        for (int i = 0; i < voices.Count; i++)
        {
            var voice = voices[i];
            bool goesOn = voice.Mix(block, isAudible: audible < MostAudible, waits, place);
            if (goesOn) audible++;
            if (goesOn || GoesBack) voices[kept++] = voice;
        }
        voices.RemoveRange(kept, voices.Count - kept);
        Limit(block);
        now += block.Length / 2;
    }

    /// <summary>Lets in who has come: the most important first, and among equals who came first.</summary>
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
            if (GoesBack) voice.KeepMoments(headrooms.Length);
            int at = voices.Count;
            while (at > 0 && voices[at - 1].Priority > voice.Priority) at--;
            voices.Insert(at, voice);
        }
        foreach (var voice in voices) voice.Jump();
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
