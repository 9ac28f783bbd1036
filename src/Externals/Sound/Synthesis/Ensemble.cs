using Engine;

namespace Externals;

/// <summary>
/// Plays a piece of music that has no end: what still sounds at its last moment sounds on in its first, so it can go round
/// without a seam. Like a <see cref="Synthesizer"/> it works in the background and always plays the same.
/// </summary>
/// <param name="seconds">The length of one round.</param>
public sealed class Ensemble(float seconds)
{
    /// <summary>Enough for strings and wind, and less to keep than for bright sounds.</summary>
    private const int Frequency = 24_000;

    /// <summary>Paths of different lengths between the walls of the hall, in samples.</summary>
    private static readonly int[] Paths = [1153, 1301, 1493, 1669, 1867, 2039, 2203, 2411];

    private readonly int count = (int)(seconds * Frequency);
    private readonly Random random = new(1);
    private readonly List<Action> parts = [];

    /// <summary>Left and right in turns.</summary>
    private float[] samples = [];

    /// <summary>Strings are plucked: one note after the other, each sounding on.</summary>
    /// <param name="notes">Names such as <c>D3</c> or <c>F#4</c>, with a dot for each step of rest; bars are only for the reader.</param>
    /// <param name="step">Seconds from one note to the next.</param>
    /// <param name="level">How strong, measured against the other parts.</param>
    /// <param name="pan">Where they stand, from -1, left, to 1.</param>
    /// <param name="ring">Seconds after which a middle note has all but gone.</param>
    public Ensemble Pluck(string notes, float step, float level, float pan = 0, float ring = 3.2f) => With(() =>
    {
        foreach (var (pitch, at) in Read(notes, step)) AddString(pitch, at, level * Vary(0.18f), pan + Vary(0.12f) - 1, ring);
    });

    /// <summary>The sea runs up a beach and back.</summary>
    /// <param name="waves">In one round.</param>
    /// <param name="level">How strong, measured against the other parts.</param>
    public Ensemble Sea(int waves, float level) => With(() =>
    {
        for (int i = 0; i < waves; i++)
        {
            float lasting = seconds / waves * 2.6f, pan = Vary(0.5f) - 1;
            AddWave((i + (0.2f * Vary(1))) * seconds / waves, lasting * Vary(0.15f), level * Vary(0.35f), pan);
        }
    });

    /// <summary>Cicadas sing in the heat, far away: one begins, swells and tires, then another.</summary>
    /// <param name="songs">In one round.</param>
    /// <param name="level">How strong, measured against the other parts.</param>
    public Ensemble Cicadas(int songs, float level) => With(() =>
    {
        for (int i = 0; i < songs; i++) AddSong((i + (0.3f * Vary(1))) * seconds / songs, 6 * Vary(0.4f), level * Vary(0.5f), 0.8f * (Vary(1) - 1));
    });

    /// <summary>All that was said before this sounds as in a hall.</summary>
    /// <param name="share">How much of the hall is heard.</param>
    /// <param name="lasting">Seconds after which a sound has all but gone.</param>
    public Ensemble Hall(float share, float lasting) => With(() => AddHall(share, lasting));

    /// <param name="name">Shown in messages.</param>
    /// <param name="loudness">Of the whole piece, as <see cref="Loudness"/> measures it.</param>
    public AudioClip ToClip(string name, float loudness) => AudioClip.Make(name, count, channels: 2, Frequency, () =>
    {
        samples = new float[2 * count];
        foreach (var part in parts) part();
        Loudness.Set(samples, channels: 2, Frequency, loudness, moment: null);
        return samples;
    });

    private Ensemble With(Action part)
    {
        parts.Add(part);
        return this;
    }

    private float Vary(float share) => 1 + (share * ((2 * random.NextSingle()) - 1));

    /// <summary>Pitches in swings a second, and when they sound. Hands are never quite on time.</summary>
    private IEnumerable<(float Pitch, float At)> Read(string notes, float step)
    {
        const string names = "C D EF G A B";
        int place = 0;
        foreach (string note in notes.Split((char[])[' ', '|', '\r', '\n'], StringSplitOptions.RemoveEmptyEntries))
        {
            float at = place++ * step;
            if (note == ".") continue;
            int key = names.IndexOf(note[0]) + (note[1] == '#' ? 1 : 0) + (12 * (note[^1] - '0'));
            yield return (440 * MathF.Pow(2, (key - 57) / 12f), at + (0.012f * random.NextSingle()));
        }
    }

    private void Add(int at, float sample, float pan)
    {
        int place = 2 * (at % count);
        samples[place] += sample * MathF.Min(1, 1 - pan);
        samples[place + 1] += sample * MathF.Min(1, 1 + pan);
    }

    /// <summary>A string is a delay as long as one swing, in which the bend of the pluck is smoothed out round by round.</summary>
    private void AddString(float pitch, float at, float level, float pan, float ring)
    {
        const float softness = 0.15f, finger = 0.23f, nail = 0.12f;
        float swing = (Frequency / pitch) - softness;
        int length = (int)swing;
        // What the swing is longer than whole samples, an all-pass filter makes up for.
        float rest = swing - length, tune = (1 - rest) / (1 + rest);
        var rope = new float[length];
        float scratch = 0;
        for (int i = 0; i < length; i++)
        {
            float share = i / (float)length, bend = share < finger ? share / finger : (1 - share) / (1 - finger);
            scratch += ((2 * random.NextSingle()) - 1 - scratch) * 0.4f;
            rope[i] = bend + (nail * scratch);
        }
        // A string that swings beside its middle would stay there.
        float middle = rope.Average();
        for (int i = 0; i < length; i++) rope[i] -= middle;
        float lasting = ring * MathF.Pow(220 / pitch, 0.35f);
        float keeps = MathF.Exp(-6.9f / (lasting * pitch)), before = 0, tunedIn = 0, tunedOut = 0;
        int start = (int)(at * Frequency), end = (int)(lasting * 1.2f * Frequency);
        for (int i = 0; i < end; i++)
        {
            ref float now = ref rope[i % length];
            float smoothed = keeps * (((1 - softness) * now) + (softness * before));
            float fade = MathF.Min(1, (end - i) / (0.1f * Frequency)) * MathF.Min(1, i / (0.002f * Frequency));
            Add(start + i, now * level * fade, pan);
            before = now;
            now = tunedOut = (tune * (smoothed - tunedOut)) + tunedIn;
            tunedIn = smoothed;
        }
    }

    private void AddWave(float at, float lasting, float level, float pan)
    {
        int start = (int)(at * Frequency), length = (int)(lasting * Frequency);
        float dulled = 0, soft = 0, rumble = 0;
        for (int i = 0; i < length; i++)
        {
            float share = i / (float)length, swell = MathF.Sin(MathF.PI * MathF.Pow(share, 0.7f));
            // The higher the wave, the more of its foam is heard.
            float foam = 0.05f + (0.25f * swell * swell);
            dulled += ((2 * random.NextSingle()) - 1 - dulled) * foam;
            soft += (dulled - soft) * foam;
            rumble += (soft - rumble) * 0.04f;
            Add(start + i, (soft - rumble) * level * swell * swell, pan);
        }
    }

    /// <summary>Noise through a narrow gap, cut into short pulses.</summary>
    private void AddSong(float at, float lasting, float level, float pan)
    {
        const float narrowness = 0.985f;
        float pitch = 4100 * Vary(0.08f), pulses = 13 * Vary(0.15f), before = 0, last = 0;
        float turn = 2 * narrowness * MathF.Cos(MathF.Tau * pitch / Frequency);
        int start = (int)(at * Frequency), length = (int)(lasting * Frequency);
        for (int i = 0; i < length; i++)
        {
            float now = ((1 - narrowness) * ((2 * random.NextSingle()) - 1)) + (turn * last) - (narrowness * narrowness * before);
            (before, last) = (last, now);
            float swell = MathF.Sin(MathF.PI * i / length), pulse = MathF.Max(0, MathF.Sin(MathF.Tau * pulses * i / Frequency));
            Add(start + i, now * level * swell * (0.3f + (0.7f * pulse)), pan);
        }
    }

    /// <summary>The first round only fills the hall; in the second it is heard.</summary>
    private void AddHall(float share, float lasting)
    {
        var echo = new Echo(Paths, lasting * Frequency);
        for (int i = 0; i < samples.Length; i += 2) echo.Answer(samples[i], samples[i + 1]);
        for (int i = 0; i < samples.Length; i += 2)
        {
            var (left, right) = echo.Answer(samples[i], samples[i + 1]);
            samples[i] += share * left;
            samples[i + 1] += share * right;
        }
    }
}
