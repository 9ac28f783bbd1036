namespace Externals;

/// <summary>
/// Downloads and their pictures are large, and nobody disposes of them. The collector comes by itself only when much else has piled up, and
/// doesn't see pixels at all.
/// </summary>
internal static class OutsideMemory
{
    private const long MostBytes = 64 << 20;

    private static long taken;

    /// <summary>Called from any thread. After so much, what nobody uses any more is cleared away.</summary>
    public static void Take(long bytes)
    {
        if (Interlocked.Add(ref taken, bytes) <= MostBytes) return;
        Interlocked.Exchange(ref taken, 0);
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }
}
