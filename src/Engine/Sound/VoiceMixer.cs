using System.Collections.Concurrent;

namespace Engine;

/// <summary>Adds all voices up to one sound for two loudspeakers. New voices come through a queue; nothing else is shared.</summary>
internal sealed class VoiceMixer
{
    public const int Frequency = 48_000;

    /// <summary>Levels change from block to block: 5 ms.</summary>
    private const int BlockFrames = 240;

    /// <summary>More at a time can't be told apart; the less important ones play on unheard.</summary>
    private const int MostAudible = 48;

    private readonly ConcurrentQueue<Voice> arriving = new();
    private readonly List<Voice> voices = [];
    private readonly float[] unheard = new float[BlockFrames * 2];
    private volatile float volume = 1;
    private float headroom = 1;

    /// <summary>Of all that is heard.</summary>
    public float Volume { get => volume; set => volume = value; }

    public void Add(Voice voice) => arriving.Enqueue(voice);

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
    }

    /// <summary>The most important first.</summary>
    private void Admit()
    {
        while (arriving.TryDequeue(out var voice))
        {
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
        const float most = 0.97f, recovery = 1f / (0.15f * Frequency);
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
