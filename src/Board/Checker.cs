using System.Drawing;

namespace Board;

/// <summary>Which checker it is, wherever it stands and however it is shown.</summary>
public sealed record Checker
{
    private static int nextUid = 100000;

    public Checker(CheckerColor color, int uid = -1)
    {
        Color = color;
        Uid = uid == -1 ? GetNextUID() : uid;
    }

    public CheckerColor Color { get; }
    public int Uid { get; }

    public static int GetNextUID() => Interlocked.Increment(ref nextUid) - 1;

    /// <summary>A side's colour in tools and diagrams, where black must still be seen.</summary>
    public static Color ToSystemColor(CheckerColor color) => Grey(color switch { CheckerColor.Black => 0.6f, CheckerColor.White => 0.95f, _ => 0 });

    public static Color ToInGameColor(CheckerColor color) => Grey(color == CheckerColor.White ? 1 : 0);

    public bool SameTileAsWithUID(Checker? other) => other?.Uid == Uid;

    public override string ToString() => $"Tile({Uid}): {Color}";

    private static Color Grey(float level)
    {
        var value = (int)MathF.Round(level * byte.MaxValue);
        return System.Drawing.Color.FromArgb(value, value, value);
    }
}
