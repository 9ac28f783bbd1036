namespace Board;

/// <summary>A random number from the first up to, but without, the second.</summary>
public delegate int RandomRange(int from, int below);
