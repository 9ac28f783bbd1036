namespace Board;

/// <summary>A place on a grid.</summary>
public readonly record struct IntPos2(int X, int Y)
{
    public static IntPos2 Zero => default;

    public override int GetHashCode() => X ^ Y;

    public override string ToString() => $"x{X} y{Y}";
}
