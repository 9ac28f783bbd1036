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

    public bool SameTileAsWithUID(Checker? other) => other?.Uid == Uid;

    public override string ToString() => $"Tile({Uid}): {Color}";
}
