namespace WireRecords;

/// <summary>
/// For the numbers by which others order what they send. They could choose them so that a dictionary finds all in one place, and searches for seconds.
/// </summary>
public sealed class Scattered<T> : EqualityComparer<T>
{
    public static readonly Scattered<T> Keys = new();

    public override bool Equals(T? one, T? other) => Default.Equals(one, other);

    /// <summary>Another one each time the program runs.</summary>
    public override int GetHashCode(T key) => HashCode.Combine(key);
}
