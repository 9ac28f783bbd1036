namespace Externals;

/// <summary>A string that is plucked near its end: a delay as long as one swing, in which the bend of the pluck is smoothed out round by round.</summary>
internal static class PluckedString
{
    /// <summary>How near to its end, and how much the nail scratches.</summary>
    private const float Place = 0.13f, Nail = 0.03f;

    /// <summary>Seconds in which a string is struck, and damped.</summary>
    private const float Rise = 0.0015f, Fall = 0.06f;

    /// <param name="samples">Filled to its end, where the string is silent.</param>
    /// <param name="pitch">In swings a second.</param>
    /// <param name="ring">Seconds after which a middle note has all but gone, if nobody damps it.</param>
    /// <param name="frequency">Samples in a second.</param>
    /// <param name="random">No two plucks are alike.</param>
    public static void Play(Span<float> samples, float pitch, float ring, int frequency, Random random)
    {
        // Short strings are as bright as long ones.
        float softness = 0.15f * MathF.Min(1, 147 / pitch);
        float swing = (frequency / pitch) - softness;
        int length = (int)swing;
        // What the swing is longer than whole samples, an all-pass filter makes up for.
        float rest = swing - length, tune = (1 - rest) / (1 + rest);
        float[] rope = Bend(length, random);

        float lasting = ring * MathF.Pow(220 / pitch, 0.35f);
        float keeps = MathF.Exp(-6.9f / (lasting * pitch)), before = rope[^1], last = rope[^1], heard = 0, tunedIn = rope[^1], tunedOut = rope[^1];
        // What is heard is not how far the string is, but how hard it pulls.
        float pull = frequency / (MathF.Tau * pitch);
        int rise = (int)(Rise * frequency), fall = Math.Min(samples.Length, (int)(Fall * frequency));
        for (int i = 0, at = 0; i < samples.Length; i++)
        {
            float now = rope[at];
            heard += (((now - last) * pull) - heard) * 0.6f;
            samples[i] = heard;
            last = now;
            float smoothed = keeps * (((1 - softness) * now) + (softness * before));
            before = now;
            rope[at] = tunedOut = (tune * (smoothed - tunedOut)) + tunedIn;
            tunedIn = smoothed;
            if (++at == length) at = 0;
        }
        for (int i = 0; i < Math.Min(rise, samples.Length); i++) samples[i] *= i / (float)rise;
        for (int i = 0; i < fall; i++) samples[^(i + 1)] *= i / (float)fall;
    }

    private static float[] Bend(int length, Random random)
    {
        var rope = new float[length];
        float scratch = 0, sum = 0;
        for (int i = 0; i < length; i++)
        {
            float share = i / (float)length, bend = share < Place ? share / Place : (1 - share) / (1 - Place);
            scratch += ((2 * random.NextSingle()) - 1 - scratch) * 0.4f;
            sum += rope[i] = bend + (Nail * scratch);
        }
        // A string that swings beside its middle would stay there.
        foreach (ref float place in rope.AsSpan()) place -= sum / length;
        return rope;
    }
}
