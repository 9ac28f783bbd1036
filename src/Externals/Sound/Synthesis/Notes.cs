namespace Externals;

/// <summary>Notes by their names, such as <c>D3</c>, <c>F#4</c> or <c>Bb4</c>. A key counts in half steps from the lowest C on.</summary>
internal static class Notes
{
    private const int ConcertKey = 57;
    private const float ConcertPitch = 440;

    private static readonly int[] Naturals = [9, 11, 0, 2, 4, 5, 7];

    /// <summary>In swings a second.</summary>
    public static float PitchOf(int key) => ConcertPitch * MathF.Pow(2, (key - ConcertKey) / 12f);

    /// <exception cref="FormatException">No note bears this name.</exception>
    public static int Read(ReadOnlySpan<char> name) =>
        name.Length > 1 && char.IsAsciiDigit(name[^1]) ? ReadPlace(name[..^1]) + (12 * (name[^1] - '0')) : throw Unknown(name);

    /// <summary>The place of a name without a height, above C.</summary>
    /// <exception cref="FormatException">No note bears this name.</exception>
    public static int ReadPlace(ReadOnlySpan<char> name)
    {
        if (name.Length is 0 or > 2 || name[0] is < 'A' or > 'G') throw Unknown(name);
        int sign = name.Length == 1 ? 0 : name[1] == '#' ? 1 : name[1] == 'b' ? -1 : throw Unknown(name);
        return Naturals[name[0] - 'A'] + sign;
    }

    private static FormatException Unknown(ReadOnlySpan<char> name) => new($"\"{name}\" is no note.");
}
