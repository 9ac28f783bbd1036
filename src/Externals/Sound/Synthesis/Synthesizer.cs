using Engine;

namespace Externals;

/// <summary>
/// Makes sounds of what makes them in nature: things that are struck, and air that moves.
/// <code>new Synthesizer(0.3f).Strike(Body.Wood, 900).Strike(Body.Board, 190, level: 0.5f).Room(0.2f).ToClip("Checker", peak: 0.4f)</code>
/// The same recipe always gives the same sound; another seed a slightly different one, like a second recording. All is done
/// in the background, so that nobody waits for it.
/// </summary>
public sealed class Synthesizer(float seconds, int seed = 1)
{
    private const int Frequency = 48_000;
    private const float LastSeconds = 0.008f;

    /// <summary>Seconds until the sound is back, and how much of it.</summary>
    private static readonly (float Delay, float Level)[] Walls =
        [(0.0113f, 1), (0.0191f, 0.78f), (0.0307f, 0.55f), (0.0433f, 0.4f), (0.0617f, 0.26f)];

    private readonly float[] samples = new float[(int)(seconds * Frequency)];
    private readonly Random random = new(seed);
    private readonly List<Action> parts = [];

    /// <summary>Something is struck.</summary>
    /// <param name="body">What it is.</param>
    /// <param name="pitch">Its lowest tone, in swings a second: smaller things sound higher.</param>
    /// <param name="at">When, in seconds.</param>
    /// <param name="level">How hard, measured against the other parts of the sound.</param>
    public Synthesizer Strike(Body body, float pitch, float at = 0, float level = 1) => With(() =>
    {
        foreach (var (height, strength) in body.Tones)
        {
            // No two blows wake quite the same tones.
            float tone = pitch * height * Vary(body.Roughness), touch = tone * body.Contact;
            float ring = body.Ring / MathF.Pow(height, body.Damping);
            AddTone(at, tone, ring, body.Contact, level * strength * Vary(0.12f) / (1 + (touch * touch * 6)));
        }
        AddAir(at, 8 * body.Contact, 2 / body.Contact, 1 / body.Contact, level * body.Grit, swell: 0.1f);
    });

    /// <summary>Air moves past.</summary>
    /// <param name="at">When, in seconds.</param>
    /// <param name="lasting">How long.</param>
    /// <param name="from">Its colour at first, in swings a second: the faster it goes, the higher it sounds.</param>
    /// <param name="to">Its colour at last.</param>
    /// <param name="level">How strong, measured against the other parts of the sound.</param>
    /// <param name="swell">When it is strongest: 0 at once, 1 at the end.</param>
    public Synthesizer Breathe(float at, float lasting, float from, float to, float level = 1, float swell = 0.5f) =>
        With(() => AddAir(at, lasting, from, to, level, swell));

    /// <summary>Walls nearby throw back all that was said before this, each time duller.</summary>
    /// <param name="share">How much of it.</param>
    public Synthesizer Room(float share) => With(() =>
    {
        float[] dry = [.. samples];
        foreach (var (delay, level) in Walls)
        {
            int late = (int)(delay * Frequency);
            float dulled = 0;
            for (int i = late; i < samples.Length; i++)
            {
                dulled += (dry[i - late] - dulled) * 0.25f;
                samples[i] += dulled * level * share;
            }
        }
    });

    /// <param name="name">Shown in messages.</param>
    /// <param name="peak">Its loudest moment; 1 is all a loudspeaker can do.</param>
    public AudioClip ToClip(string name, float peak) =>
        AudioClip.Make(name, samples.Length, channels: 1, Frequency, () => Play(peak));

    private Synthesizer With(Action part)
    {
        parts.Add(part);
        return this;
    }

    private float[] Play(float peak)
    {
        foreach (var part in parts) part();
        int last = (int)(LastSeconds * Frequency);
        for (int i = 0; i < last; i++) samples[^(i + 1)] *= i / (float)last;
        float loudest = samples.Max(MathF.Abs);
        for (int i = 0; i < samples.Length; i++) samples[i] *= peak / loudest;
        return samples;
    }

    private float Vary(float share) => 1 + (share * ((2 * random.NextSingle()) - 1));

    private void AddTone(float at, float tone, float ring, float contact, float level)
    {
        // Gone means a thousandth of what it was.
        float keeps = MathF.Exp(-6.9f / (ring * Frequency)), contactSamples = contact * Frequency;
        var (turnY, turnX) = MathF.SinCos(tone * MathF.Tau / Frequency);
        float x = 1, y = 0;
        int start = (int)(at * Frequency), end = Math.Min(samples.Length, start + (int)(1.3f * ring * Frequency));
        for (int i = start; i < end; i++)
        {
            float rise = MathF.Min(1, (i - start) / contactSamples);
            samples[i] += y * level * rise;
            (x, y) = (keeps * ((x * turnX) - (y * turnY)), keeps * ((x * turnY) + (y * turnX)));
        }
    }

    /// <summary>Noise of which only one region is let through; the region moves.</summary>
    private void AddAir(float at, float lasting, float from, float to, float level, float swell)
    {
        const float narrowness = 1.1f;
        int start = (int)(at * Frequency), count = Math.Min(samples.Length - start, (int)(lasting * Frequency));
        float dulled = 0, low = 0, band = 0;
        for (int i = 0; i < count; i++)
        {
            float share = i / (lasting * Frequency);
            float colour = from * MathF.Pow(to / from, share);
            float g = MathF.Tan(MathF.PI * MathF.Min(colour / Frequency, 0.45f));
            // Without its highest tones noise is wind, with them a leak.
            dulled += ((2 * random.NextSingle()) - 1 - dulled) * MathF.Min(1, 4 * g);
            float high = (dulled - (((1 / narrowness) + g) * band) - low) / (1 + (g / narrowness) + (g * g));
            float passed = (g * high) + band;
            band = (g * high) + passed;
            float deep = (g * passed) + low;
            low = (g * passed) + deep;
            float strength = share < swell ? share / swell : (1 - share) / (1 - swell);
            samples[start + i] += passed * level * strength * strength * (3 - (2 * strength));
        }
    }
}
