using Engine;
using Externals;

namespace Game;

/// <summary>Daphne has no words, in any language: a few sung syllables, each a vowel that slides from one pitch to another.</summary>
internal static class HostessVoice
{
    private const int Frequency = 44100, Overtones = 14;
    private const float Gap = 0.035f, Onset = 0.025f, Fade = 0.06f;

    /// <summary>The two resonances of the mouth that make a vowel, in swings a second.</summary>
    public static readonly (float Low, float High) A = (880, 1350), E = (560, 2200), I = (340, 2700), O = (500, 880), U = (360, 760), M = (260, 300);

    public static AudioClip Clip(string name, params Syllable[] syllables)
    {
        int count = (int)(syllables.Sum(static syllable => syllable.Seconds + Gap) * Frequency);
        return AudioClip.Make("Daphne " + name, count, channels: 1, Frequency, () =>
        {
            var samples = new float[count];
            int start = 0;
            foreach (var syllable in syllables)
            {
                Sing(syllable, samples.AsSpan(start, (int)(syllable.Seconds * Frequency)));
                start += (int)((syllable.Seconds + Gap) * Frequency);
            }
            Loudness.Set(samples, channels: 1, Frequency, Loudness.Soft);
            return samples;
        });
    }

    private static void Sing(Syllable syllable, Span<float> samples)
    {
        float phase = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            float time = (float)i / Frequency, share = time / syllable.Seconds;
            float pitch = float.Lerp(syllable.From, syllable.To, share * share * (3 - (2 * share))) * (1 + (0.012f * MathF.Sin(time * 36)));
            phase = (phase + (MathF.Tau * pitch / Frequency)) % MathF.Tau;
            float sum = 0;
            for (int overtone = 1; overtone <= Overtones; overtone++)
            {
                float height = pitch * overtone;
                float level = 0.05f + Resonance(height, syllable.Vowel.Low, 130) + (0.5f * Resonance(height, syllable.Vowel.High, 190));
                sum += MathF.Sin(phase * overtone) * level / MathF.Pow(overtone, 1.2f);
            }
            samples[i] = sum * MathF.Min(1, time / Onset) * MathF.Min(1, (syllable.Seconds - time) / Fade);
        }
    }

    private static float Resonance(float height, float middle, float width) => 1 / (1 + MathF.Pow((height - middle) / width, 2));

    public readonly record struct Syllable((float Low, float High) Vowel, float From, float To, float Seconds);
}
