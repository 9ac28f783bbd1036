namespace Externals;

public static class ArrayExtensions
{
    /// <summary>Calls an action with every index of an array of any dimensions; the first dimension moves fastest.</summary>
    public static void ForEach(this Array array, Action<Array, int[]> action)
    {
        if (array.LongLength == 0) return;
        var walk = new ArrayTraverse(array);
        do action(array, walk.Position);
        while (walk.Step());
    }
}

/// <summary>Walks over all indices of an array, like an odometer.</summary>
public sealed class ArrayTraverse
{
    private readonly int[] maxLengths;

    public ArrayTraverse(Array array)
    {
        maxLengths = [.. Enumerable.Range(0, array.Rank).Select(dimension => array.GetLength(dimension) - 1)];
        Position = new int[array.Rank];
    }

    public int[] Position { get; }

    /// <summary>Goes on to the next index; false after the last.</summary>
    public bool Step()
    {
        for (var dimension = 0; dimension < Position.Length; dimension++)
        {
            if (Position[dimension] == maxLengths[dimension]) continue;
            Position[dimension]++;
            Array.Clear(Position, 0, dimension);
            return true;
        }
        return false;
    }
}
