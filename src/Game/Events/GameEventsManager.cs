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
    public const string PARTICIPATED_EVENTS_KEY = "PARTICIPATED_EVENTS_KEY";

    private const int MIN_REQUIRED_LEVEL_FOR_FEATURES = 5;

    /// <summary>The list of events taken part in stays one short of this.</summary>
    private const int MAX_PARTICIPATED_ARRAY_SIZE = 100;

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly FeatureFlagManager featureFlagManager = null!;
    [Inject] private readonly ServerAddress? server = null;
    [Inject] private readonly IPurchaseHistory? purchases = null;
    [Inject("WebContentLoaderDiskWebOffers")] private readonly Lazy<IWebContentLoaderDisk> offerPictures = null!;
    private GameEventsInfo? gameEventsInfo;

    /// <summary>The server has sent new lists; not told at a sign-in.</summary>
    public event Action<GameEventsInfo?>? OnGameEventInfoChanged;

    /// <summary>After <see cref="OnGameEventInfoChanged"/>: one runs that didn't run before.</summary>
    public event Action? OnGameEventBegan;

    /// <summary>Tells the guid.</summary>
    public event Action<string>? OnGameEventParticipated;

    public static int GetRequiredLevel(GameEvent gameEvent) =>
        gameEvent.LevelRangeStart >= 1 ? gameEvent.LevelRangeStart : GetRequiredLevel(gameEvent.EventId);

    public static int GetRequiredLevel(GameEventId eventId) => eventId switch
    {
        GameEventId.BATTLE_PASS => 1,
        GameEventId.HOT_BOARD => 10,
        GameEventId.VIP_MIRVENS => 20,
        _ => MIN_REQUIRED_LEVEL_FOR_FEATURES,
    };

    public void Initialize() => mainServer.GameEventsService.OnGameEventInfoChanged += changed =>
    {
        var before = gameEventsInfo?.ActiveEvents ?? [];
        Store(changed.Info);
        OnGameEventInfoChanged?.Invoke(changed.Info);
        if (gameEventsInfo?.ActiveEvents?.Exists(now => !before.Exists(known => known.Guid == now.Guid)) == true) OnGameEventBegan?.Invoke();
    };

    /// <summary>As the server tells it at a sign-in.</summary>
    public void SetGameEventsInfo(GameEventsInfo? info)
    {
        Store(info);
        PreloadOfferImages();
    }

    public bool IsEventActive(GameEventId eventId) => FindFirstActiveEvent(eventId) is not null;

    public bool IsEventUpcoming(GameEventId eventId) => FindFirstUpcomingEvent(eventId) is not null;

    public bool IsEventActiveOrUpcoming(GameEventId eventId) => FindFirstEvent(eventId) is not null;

    public GameEvent? FindFirstActiveEvent(GameEventId eventId) => FindValid(gameEventsInfo?.ActiveEvents, eventId);

    public GameEvent? FindFirstUpcomingEvent(GameEventId eventId) => FindValid(gameEventsInfo?.UpcomingEvents, eventId);

    public GameEvent? FindFirstEvent(GameEventId eventId) => FindFirstActiveEvent(eventId) ?? FindFirstUpcomingEvent(eventId);

    public GameEvent? GetActiveEvent(GameEventId eventId) => FindFirstActiveEvent(eventId);

    public GameEvent? GetActiveEvent(string? eventGuid) => GetActiveEvents().Find(gameEvent => gameEvent.Guid == eventGuid);

    public GameEvent? GetUpcomingEvent(string? eventGuid) => GetUpcomingEvents().Find(gameEvent => gameEvent.Guid == eventGuid);

    /// <summary>A list of the caller's own, as is the next.</summary>
    public List<GameEvent> GetActiveEvents() => gameEventsInfo?.ActiveEvents?.FindAll(IsEventValidForUser) ?? [];

    public List<GameEvent> GetUpcomingEvents() => gameEventsInfo?.UpcomingEvents?.FindAll(IsEventValidForUser) ?? [];

    /// <summary>Each is judged when its turn comes, so events may be marked on the way.</summary>
    public IEnumerable<GameEvent> GetNotParticipatedActiveEvents()
    {
        foreach (var gameEvent in GetActiveEvents())
        {
            if (!DidParticipated(gameEvent.Guid)) yield return gameEvent;
        }
    }

    /// <summary>On this device, as far as it remembers.</summary>
    public bool DidParticipated(string? eventGuid) => ZuvoPlayerPrefs.GetStringArray(PARTICIPATED_EVENTS_KEY).Contains(eventGuid);

    public void MarkAsParticipated(string eventGuid)
    {
        if (DidParticipated(eventGuid)) return;
        var remembered = ZuvoPlayerPrefs.GetStringArray(PARTICIPATED_EVENTS_KEY)
            .Append(eventGuid).TakeLast(MAX_PARTICIPATED_ARRAY_SIZE - 1);
        ZuvoPlayerPrefs.SetStringArray(PARTICIPATED_EVENTS_KEY, [.. remembered]);
        ZuvoPlayerPrefs.Save();
        OnGameEventParticipated?.Invoke(eventGuid);
    }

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

    // Only the data of offers must be of this form.
    private string? PictureOf(GameEvent offer) =>
        OfferDataSerialization.FromJson<CommonWebImageOfferData>(offer.ExtraDataJSON, isExpected: false)?.ImageAddress(server);

    private GameEvent? FindValid(List<GameEvent>? events, GameEventId eventId) =>
        events?.Find(gameEvent => gameEvent.EventId == eventId && IsEventValidForUser(gameEvent));

    private void Store(GameEventsInfo? info)
    {
        gameEventsInfo = info;
        if (info is null || featureFlagManager.IsEnabled("BlitzEventFeature")) return;
        info.ActiveEvents?.RemoveAll(IsBlitz);
        info.UpcomingEvents?.RemoveAll(IsBlitz);

        static bool IsBlitz(GameEvent gameEvent) => gameEvent.EventId == GameEventId.BLITZ_GAME;
    }

    private void PreloadOfferImages()
    {
        foreach (var offer in GetNotParticipatedActiveEvents())
        {
            if (PictureOf(offer) is { Length: > 0 } picture) offerPictures.Value.PreloadContent(picture);
        }
    }
}
