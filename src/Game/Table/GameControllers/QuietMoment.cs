namespace Game;

/// <summary>Between two turns nobody waits for anything.</summary>
public static class QuietMoment
{
    /// <summary>Aside, so that no frame is late.</summary>
    public static void CollectMemory() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Optimized, blocking: false);
}
