using DataLocal;

namespace Externals;

/// <summary>
/// What this device remembers of its use: starts, games won and lost, hints that were shown. Who reads keeps no copy; who
/// counts does so through <see cref="Modify"/>.
/// </summary>
public sealed class LocalStatsService
{
    public const string Key = "LocalStats";
    private const int CurrentVersion = 4;

    /// <summary>Its counters meant other things.</summary>
    private const int DiscardedVersion = 1;

    private LocalStats stats;

    public LocalStatsService()
    {
        stats = StoredRecord.Load<LocalStats>(Key);
        if (stats.Version == DiscardedVersion) stats = new LocalStats();
        Modify(static stats => stats.AppStartCount++);
    }

    public LocalStats Stats => stats;

    /// <summary>This start included.</summary>
    public int AppStartCount => stats.AppStartCount;

    /// <summary>Applies a change and saves it at once.</summary>
    public void Modify(Action<LocalStats> change)
    {
        change(stats);
        Save();
    }

    /// <summary>Forgets everything, also how often the program was started.</summary>
    public void ResetDataCAUTION()
    {
        stats = new LocalStats();
        Save();
    }

    private void Save()
    {
        stats.Version = CurrentVersion;
        StoredRecord.Save(Key, stats);
    }
}
