/*
 * Synthesizes the hostess's wordless voice from lists of syllables. Clip lays them one after
 * another in a single buffer, Sing fills each one's span with overtones and filtered noise, and
 * the loudness is set once over the whole. One random source runs through all syllables of a clip,
 * so their order also shapes the noise.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>Daphne has no words, in any language: a few sung syllables, each a vowel that slides from one pitch to another.</summary>
internal static class HostessVoice
{
    /// <summary>
    /// A pitch of 500 puts its 14th overtone at 7000 Hz, far below half the sample rate, where
    /// tones would fold back.
    /// </summary>
    private const int Frequency = 44100, Overtones = 14;
    private const float Gap = 0.035f, Onset = 0.03f, Fade = 0.07f;

    /// <summary>How much air goes with the tone: most where a syllable begins and ends.</summary>
    private const float Breath = 0.045f;

    /// <summary>The two resonances of the mouth that make a vowel, in swings a second.</summary>
    public static readonly (float Low, float High) A = (880, 1350), E = (560, 2200), I = (340, 2700), O = (500, 880), U = (360, 760), M = (260, 300);

    public static AudioClip Clip(string name, params Syllable[] syllables)
    {
        // Rounded down once here but per syllable below, so the spans stay within the buffer. The
        // gaps are left at zero, which is silence.
        int count = (int)(syllables.Sum(static syllable => syllable.Seconds + Gap) * Frequency);
        return AudioClip.Make("Daphne " + name, count, channels: 1, Frequency, () =>
        {
            var samples = new float[count];
            // A fixed seed makes a clip come out alike each time; names of equal length share
            // their noise.
            var air = new Random(name.Length);
            int start = 0;
            foreach (var syllable in syllables)
            {
                Sing(syllable, samples.AsSpan(start, (int)(syllable.Seconds * Frequency)), air);
                start += (int)((syllable.Seconds + Gap) * Frequency);
            }
            Loudness.SetKnock(samples, channels: 1, Frequency, Loudness.Usual);
            return samples;
        });
    }

    private static void Sing(Syllable syllable, Span<float> samples, Random air)
    {
        float phase = 0, flutter = 0;
        Mouth low = new(syllable.Vowel.Low, 150), high = new(syllable.Vowel.High, 260);
        for (int i = 0; i < samples.Length; i++)
        {
            float time = (float)i / Frequency, share = time / syllable.Seconds;
            // Under 0.1 seconds the rise and fall overlap: a syllable of 0.08 peaks at 0.8, after
            // 0.024 seconds.
            float strength = MathF.Min(1, MathF.Min(time / Onset, (syllable.Seconds - time) / Fade));
            // No throat holds a pitch quite still.
            flutter += ((2 * air.NextSingle()) - 1 - flutter) * 0.0015f;
            float pitch = float.Lerp(syllable.From, syllable.To, share * share * (3 - (2 * share))) * (1 + (0.01f * MathF.Sin(time * 34)) + (0.25f * flutter));
            // Summing up the phase keeps the wave unbroken while the pitch slides. Wrapping it at
            // a full turn is harmless because overtones are whole multiples.
            phase = (phase + (MathF.Tau * pitch / Frequency)) % MathF.Tau;
            float sum = 0;
            for (int overtone = 1; overtone <= Overtones; overtone++)
            {
                float height = pitch * overtone;
                float level = 0.05f + Resonance(height, syllable.Vowel.Low, 130) + (0.5f * Resonance(height, syllable.Vowel.High, 190));
                sum += MathF.Sin(phase * overtone) * level / MathF.Pow(overtone, 1.2f);
            }
            float breath = (2 * air.NextSingle()) - 1;
            breath = low.Shape(breath) + high.Shape(breath) + (0.08f * breath);
            // At half strength the tone is at 0.5 but the breath at 0.65, against 0.8 in full
            // voice, so air leads in and trails out.
            samples[i] = (sum * strength * strength * (3 - (2 * strength))) + (Breath * breath * strength * (1.8f - strength));
        }
    }

    private static float Resonance(float height, float middle, float width) => 1 / (1 + MathF.Pow((height - middle) / width, 2));

    /// <summary>Lets of the breath through what the mouth's shape lets through.</summary>
    private struct Mouth(float middle, float width)
    {
        private readonly float keeps = MathF.Exp(-MathF.PI * width / Frequency), turn = MathF.Cos(MathF.Tau * middle / Frequency);
        private float last, before;

        /// <summary>
        /// Each result feeds the next two, so samples must come in order and on the same instance,
        /// not a copy.
        /// </summary>
        public float Shape(float air)
        {
            (before, last) = (last, ((1 - keeps) * 4 * air) + (2 * keeps * turn * last) - (keeps * keeps * before));
            return last;
        }
    }

    public readonly record struct Syllable((float Low, float High) Vowel, float From, float To, float Seconds);
}
