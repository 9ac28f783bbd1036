using DataMainServer;
using DataMainServer.GameEvents;
using Engine;
using Externals;

namespace Game;

/// <summary>What events need to know of the shop.</summary>
public interface IPurchaseHistory
{
    int TotalIAPCount { get; }
}

/// <summary>Which of the server's timed events run for this player. When one begins and ends, the server says, never the clock.</summary>
public sealed class GameEventsManager : IInitializable
{
    private const int MIN_REQUIRED_LEVEL_FOR_FEATURES = 5;

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly FeatureFlagManager featureFlagManager = null!;
    [Inject] private readonly IPurchaseHistory? purchases = null;
    private GameEventsInfo? gameEventsInfo;

    /// <summary>The server has sent new lists; not told at a sign-in.</summary>
    public event Action<GameEventsInfo?>? OnGameEventInfoChanged;

    public static int GetRequiredLevel(GameEvent gameEvent) => gameEvent.LevelRangeStart >= 1 ? gameEvent.LevelRangeStart : GetRequiredLevel(gameEvent.EventId);

    public static int GetRequiredLevel(GameEventId eventId) => eventId switch
    {
        GameEventId.BATTLE_PASS => 1,
        GameEventId.HOT_BOARD => 10,
        GameEventId.VIP_MIRVENS => 20,
        _ => MIN_REQUIRED_LEVEL_FOR_FEATURES,
    };

    public void Initialize() => mainServer.GameEventsService.OnGameEventInfoChanged += changed =>
    {
        SetGameEventsInfo(changed.Info);
        OnGameEventInfoChanged?.Invoke(changed.Info);
    };

    public void SetGameEventsInfo(GameEventsInfo? info)
    {
        gameEventsInfo = info;
        if (info is null || featureFlagManager.IsEnabled("BlitzEventFeature")) return;
        info.ActiveEvents?.RemoveAll(IsBlitz);
        info.UpcomingEvents?.RemoveAll(IsBlitz);

        static bool IsBlitz(GameEvent gameEvent) => gameEvent.EventId == GameEventId.BLITZ_GAME;
    }

    public bool IsEventActive(GameEventId eventId) => FindFirstActiveEvent(eventId) is not null;

    public GameEvent? FindFirstActiveEvent(GameEventId eventId) =>
        gameEventsInfo?.ActiveEvents?.Find(gameEvent => gameEvent.EventId == eventId && IsEventValidForUser(gameEvent));

    /// <summary>Whether the player is among those for whom it is meant.</summary>
    public bool IsEventValidForUser(GameEvent gameEvent)
    {
        if (userRepStorage.UserRepData is not { } user) return false;
        int bought = purchases?.TotalIAPCount ?? 0;
        return GetRequiredLevel(gameEvent) <= user.Level && user.Level <= gameEvent.LevelRangeEnd
            && gameEvent.IAPCountRangeStart <= bought && bought <= gameEvent.IAPCountRangeEnd
            && gameEvent.CoinRangeStart <= user.Coins && user.Coins <= gameEvent.CoinRangeEnd
            && (string.IsNullOrWhiteSpace(gameEvent.TargetCountries) || IsFrom(user, gameEvent.TargetCountries))
            && (string.IsNullOrWhiteSpace(gameEvent.ExcludeCountries) || !IsFrom(user, gameEvent.ExcludeCountries));
    }

    /// <summary>Who has no country is from none.</summary>
    private static bool IsFrom(UserRep user, string countries) =>
        user.CountryCode is { Length: > 0 } code && countries.Contains(code, StringComparison.InvariantCultureIgnoreCase);
}
