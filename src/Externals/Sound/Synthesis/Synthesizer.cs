using Engine;

namespace Externals;

/// <summary>
/// Makes sounds of what makes them in nature: things that are struck, and air that moves.
/// <code>new Synthesizer(0.4f).Fall(Body.Table, 185).Strike(Body.Wood, 1200, level: 0.3f).Room(0.1f).ToClip("Checker", Loudness.Usual)</code>
/// The same recipe always gives the same sound; another seed a slightly different one, like a second recording. All is done
/// in the background, so that nobody waits for it.
/// </summary>
public sealed class Synthesizer(float seconds, int seed = 1)
{
    private const int Frequency = 48_000;
    private const float LastSeconds = 0.008f;

    /// <summary>Ways between the walls and the balustrade, in samples.</summary>
    private static readonly int[] Paths = [487, 541, 619, 701, 797, 887, 1013, 1129];

    private readonly int count = (int)(seconds * Frequency);
    private readonly Random random = new(seed);
    private readonly List<Action> parts = [];
    private float[] samples = [];

    /// <summary>Something is struck.</summary>
    /// <param name="body">What it is.</param>
    /// <param name="pitch">Its lowest tone, in swings a second: smaller things sound higher.</param>
    /// <param name="at">When, in seconds.</param>
    /// <param name="level">How hard, measured against the other parts of the sound.</param>
    public Synthesizer Strike(Body body, float pitch, float at = 0, float level = 1) => With(() => AddBlow(body, pitch, at, level));

    /// <summary>Something falls on a body, springs up again and comes to rest: each blow is softer than the last, and sooner.</summary>
    /// <param name="body">What it falls on.</param>
    /// <param name="pitch">Its lowest tone, in swings a second.</param>
    /// <param name="at">When it first touches, in seconds.</param>
    /// <param name="level">How hard, measured against the other parts of the sound.</param>
    /// <param name="flight">Seconds until it touches for the second time.</param>
    /// <param name="spring">How much of each flight is left in the next.</param>
    public Synthesizer Fall(Body body, float pitch, float at = 0, float level = 1, float flight = 0.016f, float spring = 0.5f) => With(() =>
    {
        const float silence = 0.03f;
        float touch = at;
        for (float strength = 1; strength > silence; strength *= spring)
        {
            AddBlow(body, pitch * Vary(0.25f * body.Roughness), touch, level * strength * Vary(body.Roughness));
            touch += flight * strength * Vary(body.Roughness);
        }
    });

    /// <summary>Loose things knock against a body without any rhythm.</summary>
    /// <param name="body">What they knock against.</param>
    /// <param name="pitch">Its lowest tone, in swings a second.</param>
    /// <param name="at">When, in seconds.</param>
    /// <param name="lasting">How long.</param>
    /// <param name="knocks">How many.</param>
    /// <param name="level">How hard, measured against the other parts of the sound.</param>
    public Synthesizer Rattle(Body body, float pitch, float at, float lasting, int knocks, float level = 1) => With(() =>
    {
        for (int i = 0; i < knocks; i++)
        {
            float strength = random.NextSingle();
            AddBlow(body, pitch * Vary(0.15f), at + (lasting * random.NextSingle()), level * (0.15f + (0.85f * strength * strength)));
        }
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

    /// <summary>A reed or a small voice holds a note, and glides.</summary>
    /// <param name="at">When, in seconds.</param>
    /// <param name="lasting">How long.</param>
    /// <param name="from">Its pitch at first, in swings a second.</param>
    /// <param name="to">Its pitch at last.</param>
    /// <param name="level">How strong, measured against the other parts of the sound.</param>
    /// <param name="quaver">How often a second it trembles: a few times for a sob, thirty for a growl.</param>
    public Synthesizer Sing(float at, float lasting, float from, float to, float level = 1, float quaver = 0) => With(() =>
    {
        const float rise = 0.015f, fall = 0.05f, softness = 0.16f;
        int start = (int)(at * Frequency), length = Math.Min(samples.Length - start, (int)(lasting * Frequency));
        float turn = 0;
        for (int i = 0; i < length; i++)
        {
            float time = i / (float)Frequency, tremble = MathF.Sin(MathF.Tau * quaver * time);
            turn = (turn + (from * MathF.Pow(to / from, time / lasting) * (1 + (0.03f * tremble)) * MathF.Tau / Frequency)) % MathF.Tau;
            float strength = MathF.Min(1, MathF.Min(time / rise, (lasting - time) / fall)) * (1 + (0.4f * tremble));
            samples[start + i] += softness * level * strength * MathF.Sin(turn + (1.2f * MathF.Sin(turn)));
        }
    });

    /// <summary>A string is plucked.</summary>
    /// <param name="pitch">In swings a second.</param>
    /// <param name="at">When, in seconds.</param>
    /// <param name="lasting">Seconds until it is damped.</param>
    /// <param name="level">How hard, measured against the other parts of the sound.</param>
    public Synthesizer Pluck(float pitch, float at = 0, float lasting = 1.5f, float level = 1) => With(() =>
    {
        int start = (int)(at * Frequency), length = Math.Min(samples.Length - start, (int)(lasting * Frequency));
        var sound = new float[length];
        PluckedString.Play(sound, pitch, ring: 2.6f, Frequency, random);
        for (int i = 0; i < length; i++) samples[start + i] += sound[i] * level;
    });

    /// <summary>A cicada sings: it begins, swells and tires.</summary>
    /// <param name="at">When, in seconds.</param>
    /// <param name="lasting">How long.</param>
    /// <param name="pitch">The middle of its noise, in swings a second.</param>
    /// <param name="pulses">How often a second it draws its drum in.</param>
    /// <param name="level">How strong, measured against the other parts of the sound.</param>
    public Synthesizer Chirr(float at, float lasting, float pitch, float pulses, float level = 1) => With(() =>
    {
        const float narrowness = 0.965f;
        float turn = 2 * narrowness * MathF.Cos(MathF.Tau * pitch / Frequency), last = 0, before = 0, beat = 0;
        int start = (int)(at * Frequency), length = Math.Min(samples.Length - start, (int)(lasting * Frequency));
        for (int i = 0; i < length; i++)
        {
            (before, last) = (last, ((1 - narrowness) * ((2 * random.NextSingle()) - 1)) + (turn * last) - (narrowness * narrowness * before));
            float share = i / (float)length, swell = MathF.Sin(MathF.PI * MathF.Pow(share, 0.6f));
            // It sings faster as it warms up.
            beat = (beat + (pulses * (0.8f + (0.2f * swell)) / Frequency)) % 1;
            float pulse = beat < 0.7f ? MathF.Sin(MathF.PI * beat / 0.7f) : 0;
            samples[start + i] += last * level * swell * (0.12f + (0.88f * pulse));
        }
    });

    /// <summary>All that was said before this sounds as on a terrace with white walls.</summary>
    /// <param name="share">How much of the walls is heard.</param>
    /// <param name="lasting">Seconds after which a sound has all but gone.</param>
    public Synthesizer Room(float share, float lasting = 0.3f) => With(() =>
    {
        var echo = new Echo(Paths, lasting * Frequency);
        foreach (ref float sample in samples.AsSpan()) sample += share * echo.Answer(sample, sample).Left;
    });

    /// <param name="name">Shown in messages.</param>
    /// <param name="loudness">As <see cref="Loudness"/> measures it.</param>
    /// <param name="waits">Is made only when somebody plays it.</param>
    public AudioClip ToClip(string name, float loudness, bool waits = false) => AudioClip.Make(name, count, channels: 1, Frequency, kind: name, waits: waits, make: () =>
    {
        samples = new float[count];
        foreach (var part in parts) part();
        // What lies below all tones can't be heard, and only takes their room.
        float below = 0;
        foreach (ref float sample in samples.AsSpan()) sample -= below += (sample - below) * 0.0035f;
        int last = (int)(LastSeconds * Frequency);
        for (int i = 0; i < last; i++) samples[^(i + 1)] *= i / (float)last;
        Loudness.SetKnock(samples, channels: 1, Frequency, loudness);
        return samples;
    });

    private Synthesizer With(Action part)
    {
        parts.Add(part);
        return this;
    }

    private float Vary(float share) => 1 + (share * ((2 * random.NextSingle()) - 1));

    private void AddBlow(Body body, float pitch, float at, float level)
    {
        foreach (var (height, strength) in body.Tones)
        {
            float tone = pitch * height * Vary(body.Roughness / 30), touch = tone * body.Contact;
            float ring = body.Ring / MathF.Pow(height, body.Damping);
            AddTone(at, tone, ring, body.Contact, level * strength * Vary(body.Roughness) / (1 + (touch * touch * 6)));
        }
        AddAir(at, 8 * body.Contact, 2 / body.Contact, 1 / body.Contact, level * body.Grit, swell: 0.1f);
    }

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
        int start = (int)(at * Frequency), length = Math.Min(samples.Length - start, (int)(lasting * Frequency));
        float dulled = 0, low = 0, band = 0;
        for (int i = 0; i < length; i++)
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
