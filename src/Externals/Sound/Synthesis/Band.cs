using Engine;

namespace Externals;

/// <summary>How many of a <see cref="Band"/> play: the tune above a drone, lute and drum beside it, or all, with a second voice.</summary>
public enum Players { Few, Some, All }

/// <summary>The gait of a dance: what lute and drum do in each step of a bar.</summary>
/// <param name="Lute"><c>b</c> for the bass, <c>c</c> for the chord.</param>
/// <param name="Drum"><c>D</c> for its middle, <c>t</c> for its rim.</param>
/// <param name="FullDrum">When all play.</param>
public sealed record Metre(string Lute, string Drum, string FullDrum)
{
    /// <summary>The slow round dance: long, long, short.</summary>
    public static readonly Metre Syrtos = new("b..c..c.", "D.....t.", "D.ttD.t.");

    /// <summary>The round dance with a limp: a long step and two short ones.</summary>
    public static readonly Metre Kalamatianos = new("b..c.c.", "D....t.", "D.tt.t.");

    /// <summary>The butchers' dance, arm in arm: even, heavy and slow.</summary>
    public static readonly Metre Hasapiko = new("b.c.b.c.", "D...t...", "D.t.D.tt");

    /// <summary>Three short steps and a long one.</summary>
    public static readonly Metre Karsilamas = new("b.c.b.c.c", "D.t.D.t..", "D.t.D.tt.");

    /// <summary>Sailors, and the sea under them.</summary>
    public static readonly Metre Jig = new("b.cb.c", "D..t..", "D.tD.t");
}

/// <summary>
/// Musicians on a terrace: one has the tune, one a lute, one a small drum, and sometimes one a flute. They play verses one
/// after the other, softly or all together.
/// </summary>
/// <param name="metre">The gait of the whole piece.</param>
/// <param name="step">Seconds of one step.</param>
public sealed class Band(Metre metre, float step)
{
    private const float TuneSide = 0.15f, SecondSide = 0.5f, LuteSide = -0.35f, DrumSide = -0.1f;
    private readonly List<Action<Ensemble>> plays = [];
    private readonly Random random = new(3);
    private float now;

    /// <param name="players">How many.</param>
    /// <param name="verse">What they play.</param>
    /// <param name="slowing">How much longer the last step is than the first: a piece comes to rest in its last two bars.</param>
    public Band Play(Players players, Verse verse, float slowing = 0)
    {
        float[] times = Count(verse, (at, steps) => 1 + (slowing * MathF.Max(0, 1 - ((steps - at) / (2f * verse.Steps)))));
        AddTune(verse, times, players switch { Players.Few => 0.66f, Players.Some => 0.78f, _ => 0.86f });
        if (players == Players.All) AddSecond(verse, times);
        AddLute(verse, times, players);
        if (players != Players.Few) AddDrum(verse, times, players == Players.All ? metre.FullDrum : metre.Drum, players == Players.All ? 0.3f : 0.2f);
        return this;
    }

    /// <summary>The dance pauses. A flute takes its time with a verse, above strings that only mark where it is.</summary>
    public Band Wander(Verse verse)
    {
        float[] times = Count(verse, (at, _) => 1.2f + (0.22f * MathF.Sin(at * 1.7f / verse.Steps)));
        foreach (var note in verse.Tune)
        {
            float at = times[note.Step], until = times[note.Step + note.Steps];
            if (note.Touched is { } touched)
            {
                Blow(touched, at, 0.09f);
                at += 0.1f;
            }
            Blow(note.Key, at, until - at - 0.04f);
        }
        for (int bar = 0; bar < verse.BarCount; bar++)
        {
            int first = bar * verse.Steps;
            int[] keys = verse.ChordAt(first).Keys;
            Pluck(24 + keys[0], times[first], 3.2f, 0.5f, LuteSide, ring: 6);
            Pluck(Above(36, keys[^1]), times[first] + 0.14f, 3, 0.3f, LuteSide, ring: 6);
        }
        return this;

        void Blow(int key, float at, float lasting) => plays.Add(band => band.Blow(Notes.PitchOf(key), at, lasting, 0.5f, TuneSide));
    }

    /// <summary>The last chord, and time for it to fade.</summary>
    public Band Finish(string chord, float seconds)
    {
        foreach (var (index, key) in Verse.Chord.Read(chord).Keys.Append(Verse.Chord.Read(chord).Keys[0]).Index())
        {
            float at = now + (0.07f * index);
            Pluck(Above(index == 0 ? 24 : 36 + (4 * index), key), at, seconds - 0.3f, 0.46f, LuteSide + (0.2f * index), ring: 5);
        }
        now += seconds;
        return this;
    }

    /// <param name="name">Shown in messages.</param>
    /// <param name="sea">How much of it is heard below them.</param>
    public AudioClip ToClip(string name, float sea = 0.1f)
    {
        var ensemble = new Ensemble(now);
        foreach (var play in plays) play(ensemble);
        return ensemble.Hall(0.13f, lasting: 1.7f).Sea(waves: (int)(now / 9), sea).ToClip(name, Loudness.Background);
    }

    /// <summary>The lowest key from here on that bears this name.</summary>
    private static int Above(int from, int name) => from + ((name - from + 120) % 12);

    /// <summary>When each step of the verse begins, and when the last one ends.</summary>
    private float[] Count(Verse verse, Func<int, int, float> tempo)
    {
        if (verse.Steps != metre.Lute.Length) throw new FormatException($"A bar of {verse.Steps} steps doesn't fit a dance of {metre.Lute.Length}.");
        float[] times = new float[(verse.BarCount * verse.Steps) + 1];
        for (int i = 0; i < times.Length; i++)
        {
            times[i] = now;
            if (i < times.Length - 1) now += step * tempo(i, times.Length - 1);
        }
        return times;
    }

    private void AddTune(Verse verse, float[] times, float level)
    {
        foreach (var note in verse.Tune)
        {
            float at = times[note.Step], until = times[note.Step + note.Steps] + 0.05f, strength = level * Stress(verse, note);
            if (note.Touched is { } touched)
            {
                Pluck(touched, at, 0.1f, strength * 0.8f, TuneSide, ring: 3);
                at += 0.075f;
            }
            if (note.Trembles) Tremble(note.Key, at, until, strength, TuneSide);
            else Pluck(note.Key, at, until - at, strength, TuneSide, ring: 3.4f);
        }
    }

    private void AddSecond(Verse verse, float[] times)
    {
        foreach (var note in verse.Tune)
        {
            float at = times[note.Step], until = times[note.Step + note.Steps] + 0.05f;
            if (note.Trembles) Tremble(verse.Below(note), at, until, 0.46f, SecondSide);
            else Pluck(verse.Below(note), at, until - at, 0.52f * Stress(verse, note), SecondSide, ring: 3.4f);
        }
    }

    /// <summary>Long notes and the first of a bar carry the tune.</summary>
    private static float Stress(Verse verse, Verse.Note note) => (note.Step % verse.Steps == 0 ? 1 : 0.86f) * (note.Steps > 2 ? 1.08f : 1);

    private void Tremble(int key, float at, float until, float level, float side)
    {
        const float stroke = 0.082f;
        int strokes = Math.Max(1, (int)((until - at) / stroke));
        for (int i = 0; i < strokes; i++)
        {
            float swell = 0.45f + (0.27f * MathF.Sin(MathF.PI * (i + 0.5f) / strokes));
            Pluck(key, at + (i * stroke), i == strokes - 1 ? 0.4f : stroke + 0.07f, level * swell * (i % 2 == 0 ? 1 : 0.85f), side, ring: 3);
        }
    }

    private void AddLute(Verse verse, float[] times, Players players)
    {
        float level = players switch { Players.Few => 0.34f, Players.Some => 0.42f, _ => 0.48f };
        for (int i = 0; i < times.Length - 1; i++)
        {
            int place = i % verse.Steps, bar = i / verse.Steps;
            char plays = metre.Lute[place];
            // Few keep to the first chord whatever the tune does: a drone, in which the old modes are at home.
            int[] keys = verse.ChordAt(players == Players.Few ? 0 : i).Keys;
            if (plays == 'b')
            {
                // The bass walks between root and fifth.
                int key = place == 0 || players == Players.Few ? keys[0] : keys[^1];
                Pluck(Above(26, key), times[i], step * verse.Steps * 0.9f, level * 1.25f, LuteSide, ring: 4);
            }
            else if (plays == 'c' && (players != Players.Few || (place == metre.Lute.IndexOf('c') && bar % 2 == 1)))
            {
                foreach (var (index, key) in keys.Index())
                    Pluck(Above(43, key), times[i] + (0.011f * index), step * 2.4f, level * 0.5f, LuteSide, ring: 2.4f);
            }
        }
    }

    private void AddDrum(Verse verse, float[] times, string pattern, float level)
    {
        for (int i = 0; i < times.Length - 1; i++)
        {
            char touch = pattern[i % verse.Steps];
            float at = times[i] + (0.008f * random.NextSingle()), strength = level * (0.8f + (0.4f * random.NextSingle()));
            if (touch != '.') plays.Add(band => band.Drum(isDeep: touch == 'D', at, touch == 'D' ? strength : strength * 0.6f, DrumSide));
        }
    }

    /// <summary>Hands are never quite on time, nor twice as strong.</summary>
    private void Pluck(int key, float at, float lasting, float level, float side, float ring)
    {
        at += 0.009f * random.NextSingle();
        level *= 0.9f + (0.2f * random.NextSingle());
        plays.Add(band => band.Pluck(Notes.PitchOf(key), at, lasting, level, side, ring));
    }
}
