namespace Externals;

/// <summary>
/// Frees downloads and their pictures, which nobody disposes of. Their pixels lie outside the managed memory, so the garbage collector
/// doesn't know how much there is to gain.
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
