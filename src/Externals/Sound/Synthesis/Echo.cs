namespace Externals;

/// <summary>Walls around a sound. They throw it to and fro, each time a little softer and duller.</summary>
/// <param name="paths">The ways between them, in samples. The longer a sound shall last, the more must they be together, or some tones ring.</param>
/// <param name="lasting">Samples after which a sound has all but gone.</param>
internal sealed class Echo(int[] paths, float lasting)
{
    private readonly float[][] walls = [.. paths.Select(static path => new float[path])];
    private readonly float[] keeps = [.. paths.Select(path => MathF.Exp(-6.9f * path / lasting))];
    private readonly float[] back = new float[paths.Length];
    private readonly int[] places = new int[paths.Length];

    /// <summary>Takes the next moment of the sound, and gives what comes back in it.</summary>
    public (float Left, float Right) Answer(float left, float right)
    {
        float fromLeft = 0, fromRight = 0;
        for (int w = 0; w < back.Length; w++)
        {
            back[w] += ((walls[w][places[w]] * keeps[w]) - back[w]) * 0.45f;
            if (w % 2 == 0) fromLeft += back[w];
            else fromRight += back[w];
        }
        // Each wall throws some of everything to every other, and loses nothing on the way.
        float shared = 2 * (fromLeft + fromRight) / back.Length;
        for (int w = 0; w < back.Length; w++)
        {
            walls[w][places[w]] = (w % 2 == 0 ? left : right) + shared - back[w];
            if (++places[w] == paths[w]) places[w] = 0;
        }
        return (fromLeft, fromRight);
    }
}
