using Engine;
using Externals;

namespace Game;

/// <summary>Says when the track is worth showing by itself: after the first level, and after every fifth.</summary>
public sealed class BattlePassDisplayAfterThresholdsHelper(BattlePassRepresentation pass) : IInitializable
{
    private const int Every = 5;

    private int level;

    public bool ShouldDisplay { get; private set; }

    public void Initialize() => pass.OnChanged += (onlyLocalChange, reason) =>
    {
        if (onlyLocalChange || pass.UserInfo is not { CurrentLevelInfinite: var now }) return;
        if (reason != BattlePassRepresentation.ChangeReason.Authentication)
            ShouldDisplay |= (now == 1 && level != 1) || (now % Every == 0 && level % Every != 0);
        level = now;
    };

    public void MarkAsShown() => ShouldDisplay = false;
}

/// <summary>Remembers when this device first saw the season's ticket.</summary>
public sealed class BattlePassPurchaseTimeTracker(BattlePassRepresentation pass) : IInitializable
{
    public const string EventKey = "LAST_BATTLE_PASS_PURCHASE_EVENT_KEY", TimeKey = "LAST_BATTLE_PASS_PURCHASE_TIME_KEY";

    public bool PurchaseTracked => pass.PassInfo is not null && !OncePerSeason.IsDue(EventKey, pass);

    public DateTime PurchaseTimeUtc => StoredTime.Read(TimeKey, DateTime.MinValue) ?? DateTime.MinValue;

    public void Initialize() => pass.OnChanged += (_, _) =>
    {
        if (pass.UserInfo is not { DidPurchasePaidPass: true } || !OncePerSeason.IsDue(EventKey, pass)) return;
        OncePerSeason.MarkDone(EventKey, pass);
        StoredTime.Write(TimeKey, TimeGetter.UtcNow);
    };
}

/// <summary>What happens once in a season on each device keeps the season's id under a key of its own.</summary>
internal static class OncePerSeason
{
    public static bool IsDue(string key, BattlePassRepresentation pass) =>
        pass.PassInfo is { } season && ZuvoPlayerPrefs.GetString(key) != season.GameEventId;

    public static void MarkDone(string key, BattlePassRepresentation pass)
    {
        if (pass.PassInfo?.GameEventId is { } season) ZuvoPlayerPrefs.SetString(key, season);
    }
}

/// <summary>How far the player was when he last looked at the track.</summary>
public sealed class BattlePassProgressHelperPrefs(BattlePassRepresentation pass)
{
    public const string Key = "BattlePassProgressHelperPrefsPREFSKEY";

    public Progress GetLastSeenProgress() => StoredJson.Read<Seen>(Key) is { } seen && seen.EventId == pass.PassInfo?.GameEventId
        ? new Progress(seen.Level, seen.PointsInLevel)
        : default;

    public void MarkCurrentProgressAsSeen()
    {
        if (pass.UserInfo is { } now)
            StoredJson.Write(Key, new Seen(now.CurrentLevelInfinite, now.PointsInCurrentLevelInfinite, pass.PassInfo?.GameEventId));
    }

    public readonly record struct Progress(int Level, int PointsInLevel);

    [StoredAs("BattlePassProgress")]
    private sealed record Seen(int Level, int PointsInLevel, string? EventId);
}
