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

    /// <summary>For one note after the other.</summary>
    private float[] sheet = [];

    /// <summary>Strings are plucked: one note after the other, each sounding on.</summary>
    /// <param name="notes">Names such as <c>D3</c> or <c>F#4</c>, with a dot for each step of rest; bars are only for the reader.</param>
    /// <param name="step">Seconds from one note to the next.</param>
    /// <param name="level">How strong, measured against the other parts.</param>
    /// <param name="pan">Where they stand, from -1, left, to 1.</param>
    /// <param name="ring">Seconds after which a middle note has all but gone.</param>
    public Ensemble Pluck(string notes, float step, float level, float pan = 0, float ring = 3.2f) => With(() =>
    {
        foreach (var (pitch, at) in Read(notes, step))
        {
            float lasting = 1.2f * ring * MathF.Pow(220 / pitch, 0.35f);
            AddString(pitch, at, lasting, level * Vary(0.18f), pan + Vary(0.12f) - 1, ring);
        }
    });

    /// <summary>One string is plucked, and damped after a while.</summary>
    /// <param name="pitch">In swings a second.</param>
    /// <param name="at">When, in seconds.</param>
    /// <param name="lasting">Seconds until it is damped.</param>
    /// <param name="level">How strong, measured against the other parts.</param>
    /// <param name="pan">Where it stands, from -1, left, to 1.</param>
    /// <param name="ring">Seconds after which a middle note has all but gone by itself.</param>
    public Ensemble Pluck(float pitch, float at, float lasting, float level, float pan, float ring) =>
        With(() => AddString(pitch, at, lasting, level, pan, ring));

    /// <summary>A shepherd's flute holds a note; it trembles only when the note is long.</summary>
    /// <inheritdoc cref="Pluck(float, float, float, float, float, float)"/>
    public Ensemble Blow(float pitch, float at, float lasting, float level, float pan) => With(() => AddBreath(pitch, at, lasting, level, pan));

    /// <summary>A frame drum: deep in its middle, short and bright at its rim.</summary>
    /// <inheritdoc cref="Pluck(float, float, float, float, float, float)"/>
    public Ensemble Drum(bool isDeep, float at, float level, float pan) => With(() => AddDrum(isDeep, at, level, pan));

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

    /// <summary>All that was said before this sounds as in a hall.</summary>
    /// <param name="share">How much of the hall is heard.</param>
    /// <param name="lasting">Seconds after which a sound has all but gone.</param>
    public Ensemble Hall(float share, float lasting) => With(() => AddHall(share, lasting));

    /// <param name="name">Shown in messages.</param>
    /// <param name="loudness">Of the whole piece, as <see cref="Loudness"/> measures it.</param>
    public AudioClip ToClip(string name, float loudness) => AudioClip.Make(name, count, channels: 2, Frequency, waits: true, make: () =>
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
        int place = 0;
        foreach (string note in notes.Split((char[])[' ', '|', '\r', '\n'], StringSplitOptions.RemoveEmptyEntries))
        {
            float at = place++ * step;
            if (note != ".") yield return (Notes.PitchOf(Notes.Read(note)), at + (0.012f * random.NextSingle()));
        }
    }

    /// <summary>Puts a finished sound in its place; what passes the end of the piece is heard at its beginning.</summary>
    private void Add(ReadOnlySpan<float> sound, float at, float level, float pan)
    {
        float left = level * MathF.Min(1, 1 - pan), right = level * MathF.Min(1, 1 + pan);
        int place = 2 * ((int)(at * Frequency) % count);
        foreach (float sample in sound)
        {
            samples[place] += sample * left;
            samples[place + 1] += sample * right;
            place += 2;
            if (place == samples.Length) place = 0;
        }
    }

    private Span<float> Take(float seconds)
    {
        int length = (int)(seconds * Frequency);
        if (sheet.Length < length) sheet = new float[length];
        return sheet.AsSpan(0, length);
    }

    private void AddString(float pitch, float at, float lasting, float level, float pan, float ring)
    {
        var sound = Take(lasting);
        PluckedString.Play(sound, pitch, ring, Frequency, random);
        Add(sound, at, level, pan);
    }

    private void AddBreath(float pitch, float at, float lasting, float level, float pan)
    {
        const float rise = 0.07f, fall = 0.12f;
        var sound = Take(lasting + fall);
        float turn = 0, air = 0, tremble = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            float time = i / (float)Frequency, strength = MathF.Min(1, MathF.Min(time / rise, (lasting + fall - time) / fall));
            strength *= strength * (3 - (2 * strength));
            if (i % 32 == 0) tremble = MathF.Sin(MathF.Tau * 4.8f * time) * Math.Clamp(time - 0.35f, 0, 0.6f);
            turn += pitch * (1 + (0.009f * tremble)) / Frequency;
            turn -= (int)turn;
            air += ((2 * random.NextSingle()) - 1 - air) * 0.35f;
            float wave = MathF.Sin(MathF.Tau * turn), other = 2 * wave * wave;
            // The tone itself, a little of its octave and twelfth, and the air that misses the hole.
            sound[i] = strength * (1 + (0.25f * tremble)) * ((0.5f * wave) + (0.09f * (other - 1)) + (0.05f * wave * (3 - (2 * other))) + (0.05f * air));
        }
        Add(sound, at, level, pan);
    }

    private void AddDrum(bool isDeep, float at, float level, float pan)
    {
        var sound = Take(isDeep ? 0.5f : 0.12f);
        float turn = 0, skin = 0, edge = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            float time = i / (float)Frequency, left = 1 - (i / (float)sound.Length);
            // A struck skin is tighter at first.
            turn += (isDeep ? 88 + (50 * MathF.Exp(-40 * time)) : 340) / Frequency;
            float noise = (2 * random.NextSingle()) - 1;
            skin += (noise - skin) * (isDeep ? 0.08f : 0.6f);
            edge += (skin - edge) * 0.15f;
            float ring = MathF.Sin(MathF.Tau * turn) * MathF.Exp(-(isDeep ? 11 : 45) * time);
            float touch = (isDeep ? skin : skin - edge) * MathF.Exp(-(isDeep ? 60 : 70) * time);
            sound[i] = MathF.Min(1, time / 0.001f) * left * (isDeep ? (0.9f * ring) + (0.8f * touch) : (0.25f * ring) + (0.5f * touch));
        }
        Add(sound, at, level, pan);
    }

    private void AddWave(float at, float lasting, float level, float pan)
    {
        var sound = Take(lasting);
        float dulled = 0, soft = 0, rumble = 0, swell = 0, foam = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            if (i % 64 == 0)
            {
                swell = MathF.Sin(MathF.PI * MathF.Pow(i / (float)sound.Length, 0.7f));
                swell *= swell;
                // The higher the wave, the more of its foam is heard.
                foam = 0.05f + (0.25f * swell);
            }
            dulled += ((2 * random.NextSingle()) - 1 - dulled) * foam;
            soft += (dulled - soft) * foam;
            rumble += (soft - rumble) * 0.04f;
            sound[i] = (soft - rumble) * swell;
        }
        Add(sound, at, level, pan);
    }

    /// <summary>What still sounds in it from the end of the piece is heard at its beginning.</summary>
    private void AddHall(float share, float lasting)
    {
        var echo = new Echo(Paths, lasting * Frequency);
        for (int i = Math.Max(0, samples.Length - (2 * (int)(1.5f * lasting * Frequency))); i < samples.Length; i += 2) echo.Answer(samples[i], samples[i + 1]);
        for (int i = 0; i < samples.Length; i += 2)
        {
            var (left, right) = echo.Answer(samples[i], samples[i + 1]);
            samples[i] += share * left;
            samples[i + 1] += share * right;
        }
    }
}
