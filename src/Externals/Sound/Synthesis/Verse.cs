namespace Externals;

/// <summary>
/// Some bars of music as players write them down for each other: chords, and a tune above them.
/// <code>new Verse("D | G D | Em | A", "A4 . . F#5 . . E5 . | D5 . . . . . A4/B4 . | G4~ . . . . . . . | A4 . . . . . - -")</code>
/// A bar has a chord or several that share it, each as <c>D</c>, <c>Dm</c> or, without a third, <c>D5</c>. In the tune a dot
/// lets the note go on, and a dash ends it; <c>A4/B4</c> touches the one before the other, <c>G4~</c> is plucked to and fro.
/// </summary>
public sealed class Verse
{
    private readonly Chord[][] chords;

    /// <summary>The heights that the verse knows, from C: its mode.</summary>
    private readonly bool[] mode = new bool[12];

    /// <exception cref="FormatException">A bar of the tune is longer or shorter than the first, or chords are missing.</exception>
    public Verse(string chords, string tune)
    {
        this.chords = [.. Bars(chords).Select(static bar => bar.Select(Chord.Read).ToArray())];
        var bars = Bars(tune).ToArray();
        Steps = bars[0].Length;
        if (bars.Length != this.chords.Length) throw new FormatException($"There are {bars.Length} bars of \"{tune}\" and {this.chords.Length} of \"{chords}\".");
        foreach (var (index, bar) in bars.Index())
        {
            if (bar.Length != Steps) throw new FormatException($"Bar {index + 1} of \"{tune}\" has {bar.Length} steps, not {Steps}.");
            foreach (var (step, sign) in bar.Index()) Add((index * Steps) + step, sign);
        }
        foreach (var chord in this.chords.SelectMany(static bar => bar))
        {
            foreach (int key in chord.Keys) mode[key] = true;
        }
    }

    /// <summary>In a bar.</summary>
    public int Steps { get; }

    public int BarCount => chords.Length;

    public List<Note> Tune { get; } = [];

    public Chord ChordAt(int step)
    {
        var bar = chords[step / Steps];
        return bar[step % Steps * bar.Length / Steps];
    }

    /// <summary>
    /// What a second player adds below: a third, as the mode has it. Where the tune rests on its chord, so does he, be it a
    /// fourth.
    /// </summary>
    public int Below(Note note)
    {
        const int nearest = 3;
        var chord = ChordAt(note.Step);
        bool rests = chord.Keys.Contains(note.Key % 12);
        int key = note.Key - nearest;
        while (rests ? !chord.Keys.Contains(key % 12) : !mode[key % 12]) key--;
        return key;
    }

    private static IEnumerable<string[]> Bars(string text) =>
        text.Split((char[])['|', '\n'], StringSplitOptions.RemoveEmptyEntries)
            .Select(static bar => bar.Split((char[])[' ', '\r'], StringSplitOptions.RemoveEmptyEntries)).Where(static bar => bar.Length > 0);

    private void Add(int step, string sign)
    {
        if (sign == "-") return;
        if (sign == ".")
        {
            if (Tune.Count > 0 && Tune[^1].Step + Tune[^1].Steps == step) Tune[^1] = Tune[^1] with { Steps = Tune[^1].Steps + 1 };
            return;
        }
        string[] touched = sign.TrimEnd('~').Split('/');
        var note = new Note(step, 1, Notes.Read(touched[^1]), touched.Length > 1 ? Notes.Read(touched[0]) : null, sign.EndsWith('~'));
        Tune.Add(note);
        mode[note.Key % 12] = true;
    }

    /// <param name="Step">From the beginning of the verse.</param>
    /// <param name="Steps">How long it is held.</param>
    /// <param name="Key">In half steps; 57 is the A with 440 swings a second.</param>
    /// <param name="Touched">A neighbour that is struck for a moment before it.</param>
    /// <param name="Trembles">It is plucked to and fro.</param>
    public readonly record struct Note(int Step, int Steps, int Key, int? Touched, bool Trembles);

    /// <param name="Keys">Its notes as half steps above C, the lowest first.</param>
    public readonly record struct Chord(int[] Keys)
    {
        public static Chord Read(string name)
        {
            bool isDark = name.EndsWith('m'), isOpen = name.EndsWith('5');
            int root = Notes.ReadPlace(name.AsSpan(0, name.Length - (isDark || isOpen ? 1 : 0)));
            int third = isDark ? 3 : 4;
            return new Chord(isOpen ? [(root + 12) % 12, (root + 7) % 12] : [(root + 12) % 12, (root + third) % 12, (root + 7) % 12]);
        }
    }
}
