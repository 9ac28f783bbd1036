using DataMainServer.CollectablesService;
using Engine;
using Externals;

namespace Game;

/// <summary>Reports how the player's own online game goes.</summary>
public sealed class NetworkGameAnalytics : IInitializable
{
    [Inject] private readonly GameServerConnection gameServerConnection = null!;
    [Inject] private readonly NetworkGameDataProvider dataProvider = null!;
    [Inject] private readonly UserRepStorage userRepresentation = null!;
    [Inject] private readonly NetworkGameControllerBase gameController = null!;
    [Inject(CollectablesServiceConstants.DiceCollectablesId)] private readonly ICollectableManager diceManager = null!;
    [Inject(CollectablesServiceConstants.DiceCollectablesId)] private readonly ISelectableManager diceManagerSelectable = null!;
    [Inject] private readonly ZuvoApplication application = null!;
    [Inject] private readonly AppsFlyerWrapper appsFlyerWrapper = null!;
    private bool usedPremiumBoard, usedPremiumDice;

    private MatchData Match => dataProvider.Data.MatchData ?? new();

    private Dictionary<string, object> MatchParameters => new()
    {
        ["InitialBet"] = Match.BetCoins,
        ["CurrentCoinAmount"] = userRepresentation.UserRepData?.Coins ?? 0,
        ["RoomId"] = Match.RoomId ?? "",
        ["MatchType"] = Match.MatchType,
    };

    private Dictionary<string, string> MatchValues => MatchParameters.ToDictionary(static one => one.Key, static one => $"{one.Value}");

    /// <summary>All that it listens to ends with the scene.</summary>
    public void Initialize()
    {
        int mySeatId = dataProvider.Data.MySeatId;
        var game = gameServerConnection.GameService;
        game.OnStartGame += _ => ReportStart();
        gameController.OnGameEnded += won =>
        {
            if (!won.IsVoid()) ReportEnd(hasWon: won.SeatId == mySeatId);
        };
        game.OnDoubleRequested += e => ReportDouble("DoubleRequested", new() { ["RequestedDoubleValue"] = e.RequestedDoubleValue });
        game.OnDoubleResponse += e =>
            ReportDouble("DoubleResponse", new() { ["Accepted"] = e.Accepted, ["NewDoubleValue"] = e.NewDoubleValue });
        game.OnActiveBoardIdChanged += e => usedPremiumBoard |= e.SeatId == mySeatId;
        gameController.GetControllerBySeat(mySeatId).OnDiceRollDone += _ =>
            usedPremiumDice |= !diceManager.IsDefault(diceManagerSelectable.ActiveSelectableId);
        gameServerConnection.OnUnexpectedDisconnection += () =>
        {
            if (application.WentBackFromBackground) Analytics.Event("GameServer_UnexpectedDisconnection");
        };
    }

    private void ReportStart()
    {
        if (Match.FromInvite) Analytics.Event("FriendGameStarted");
        Analytics.Event("GameService_OnStartGame", MatchParameters);
        appsFlyerWrapper.SendEvent("GameStart", MatchValues);
    }

    private void ReportDouble(string name, Dictionary<string, object> parameters)
    {
        (parameters["RoomId"], parameters["MatchType"]) = (Match.RoomId ?? "", Match.MatchType);
        Analytics.Event(name, parameters);
    }

    private void ReportEnd(bool hasWon)
    {
        Analytics.Event(usedPremiumBoard ? "MatchFinished_UsedPremiumBoard" : "MatchFinished_UsedDefaultBoard");
        Analytics.Event(usedPremiumDice ? "MatchFinished_UsedPremiumDice" : "MatchFinished_UsedDefaultDice");
        if (!hasWon)
        {
            Analytics.Event("GameService_GameLost", MatchParameters);
            return;
        }
        if (Match.FromInvite) Analytics.Event("FriendGameWon");
        Analytics.Event("GameService_GameWon", MatchParameters);
        appsFlyerWrapper.SendEventOnlyOnce("firstGameWon");
        Analytics.ConversionEventOneTime("FirstGameWon");
        if (dataProvider.Data.OpponentUserRep?.IsFakeProfile() != false) return;
        appsFlyerWrapper.SendEventOnlyOnce("firstGameWonReal", MatchValues);
        Analytics.ConversionEventOneTime("FirstGameWonReal");
    }
}
