namespace Externals;

/// <summary>How loud a sound is to the ear, which hears deep tones less and needs a moment to take a sound in.</summary>
public static class Loudness
{
    /// <summary>How loud effects are: those that only confirm something, most, and those that shall stand out.</summary>
    public const float Soft = -26, Usual = -23, Strong = -20;

    /// <summary>How loud music is, so that it stays behind all of them, and what is heard of a place.</summary>
    public const float Background = -26, Ambience = -32;

    /// <summary>
    /// How high a sound may rise. Short knocks would go far beyond it before the ear finds them loud: they are rounded off, which
    /// sounds like a harder knock.
    /// </summary>
    private const float Highest = 0.7f, Round = 0.4f;

    private const int StepsPerSecond = 100;

    /// <param name="samples">From -1 to 1; the channels in turns.</param>
    /// <param name="channels">One is heard from both loudspeakers.</param>
    /// <param name="frequency">Samples in a second.</param>
    /// <param name="moment">How many seconds count together; null for the whole sound.</param>
    /// <returns>In decibels, of the loudest moment: 0 is a middle tone as loud as loudspeakers can play it.</returns>
    public static float Measure(ReadOnlySpan<float> samples, int channels, int frequency, float? moment = 0.4f)
    {
        int step = frequency / StepsPerSecond, count = samples.Length / channels;
        var power = new double[(count / step) + 1];
        for (int channel = 0; channel < channels; channel++) AddPower(samples, channels, channel, frequency, power);
        int window = moment is { } seconds ? (int)(seconds * StepsPerSecond) : power.Length;
        double sum = 0, most = 1e-12;
        for (int i = 0; i < power.Length; i++)
        {
            sum += power[i] - (i >= window ? power[i - window] : 0);
            most = Math.Max(most, sum);
        }
        return (float)(10 * Math.Log10(most / (window * step) * 2 / channels)) - 0.7f;
    }

    /// <summary>Makes a sound as loud as this.</summary>
    /// <inheritdoc cref="Measure"/>
    public static void Set(Span<float> samples, int channels, int frequency, float loudness, float? moment = 0.4f)
    {
        float scale = AudioUnit.DecibelsToVolume(loudness - Measure(samples, channels, frequency, moment));
        foreach (ref float sample in samples) sample *= scale;
    }

    /// <summary>The same for something short: no peak of it leaves others without room.</summary>
    /// <inheritdoc cref="Measure"/>
    public static void SetKnock(Span<float> samples, int channels, int frequency, float loudness)
    {
        // What rounding takes away, a second and third try make up for.
        for (int tries = 0; tries < 3; tries++)
        {
            Set(samples, channels, frequency, loudness);
            foreach (ref float sample in samples)
            {
                float over = MathF.Abs(sample) - Round;
                if (over > 0) sample = MathF.CopySign(Round + ((Highest - Round) * MathF.Tanh(over / (Highest - Round))), sample);
            }
        }
    }

    private static void AddPower(ReadOnlySpan<float> samples, int channels, int channel, int frequency, double[] power)
    {
        // What lies above the first border counts in full, above the second more than that.
        float deep = 0, low = 0, deepBorder = MathF.Tau * 60 / frequency, lowBorder = 1 - MathF.Exp(-MathF.Tau * 1500 / frequency);
        int step = frequency / StepsPerSecond;
        for (int i = 0; (i * channels) + channel < samples.Length; i++)
        {
            float sample = samples[(i * channels) + channel];
            deep += (sample - deep) * deepBorder;
            low += (sample - deep - low) * lowBorder;
            float heard = sample - deep + (0.6f * (sample - deep - low));
            power[i / step] += heard * heard;
        }
    }
}
