using DataGameServer;
using Engine;
using Externals;
using static DataMainServer.CollectablesService.CollectablesServiceConstants;
using static Game.ISelectableManager;

namespace Game;

/// <summary>
/// Asks the table for the player's own board, shows the boards that the table announces, and pays for his when it is shown. Who
/// watches only sees them.
/// </summary>
public sealed partial class BoardSwitcher : ZuvoBehaviour
{
    [Inject(BoardsCollectablesId)] private readonly ISelectableManager boardManager = null!;
    [Inject] private readonly GameServerConnection gameServer = null!;
    [Inject] private readonly GameController gameController = null!;
    [Inject] private readonly GameLaunchSettings launchSettings = null!;
    [Inject] private readonly NetworkGameDataProvider dataProvider = null!;
    [Inject] private readonly ChargesManager chargesManager = null!;
    [Inject] private readonly BoardSwitchChargesCost switchCost = null!;
    [Inject] private readonly InitialBoardSwitcher_EnablerSetting enablerSetting = null!;
    private bool bringsBoard, opponentBringsBoard, hasInitialRollDiscount, switchedFromDefault;
    private int? opponentsChoice;

    public required SelectableChangesLimiter Limiter { get; init; }

    public bool HasGameStarted { get; private set; }

    private bool IsPlaying => launchSettings.GameType == GameType.NETWORK;

    private int OwnSeat => IsPlaying ? dataProvider.Data.MySeatId : launchSettings.Player1.SeatId;

    protected override void OnStarted()
    {
        gameServer.GameService.OnActiveBoardIdChanged += OnBoardChanged;
        gameServer.GameService.OnDeclaredIntentToUseInitialBoard += OnIntent;
        gameController.OnGameStarted += OnGameStarted;
        if (!IsPlaying) return;
        boardManager.OnActiveSelectableChange += OnChosen;
        bringsBoard = !boardManager.IsActiveSelectableDefault && enablerSetting.EnableInitalBoardSwitch
            && settingsService.AllowSwitchingBoards && chargesManager.TotalCharges >= BoardSwitchChargesCost.InitialRollCost;
        if (!bringsBoard) return;
        Analytics.Event("MatchStarted_BoardSwitchSelfIntent");
        gameServer.GameService.DeclareIntentToUseInitialBoard(new());
    }

    protected override void OnDestroyed()
    {
        gameServer.GameService.OnActiveBoardIdChanged -= OnBoardChanged;
        gameServer.GameService.OnDeclaredIntentToUseInitialBoard -= OnIntent;
        boardManager.OnActiveSelectableChange -= OnChosen;
    }

    private void OnIntent(DeclaredIntentToUseInitialBoardEvt intent)
    {
        if (intent.SeatId == OwnSeat || opponentBringsBoard) return;
        opponentBringsBoard = true;
        Analytics.Event(bringsBoard ? "MatchStarted_BoardSwitchBothIntent" : "MatchStarted_BoardSwitchOpponentIntent");
    }

    private void OnGameStarted(int startControllerId, bool isStartTurn)
    {
        gameController.OnGameStarted -= OnGameStarted;
        HasGameStarted = true;
        if (!isStartTurn)
        {
            if (launchSettings.NetworkGameState is { CurrentBoardId: > 0 } state)
                TryToScheduleBoard(state.CurrentBoardId, leftToRight: state.LastBoardSwitcherSeatId != OwnSeat, onShown: null);
            return;
        }
        // Of two who bring a board, he who begins keeps his.
        if (!bringsBoard || (opponentBringsBoard && startControllerId != launchSettings.GetControllerIdBySeatId(OwnSeat))) return;
        hasInitialRollDiscount = !IsAlreadyQueuedOrDisplayed(boardManager.ActiveSelectableId);
        Ask(boardManager.ActiveSelectableId);
    }

    private void OnChosen(int boardId, ChangeReason reason)
    {
        if (reason is ChangeReason.ClientRequestedChangeToSameItemHeHadBefore
            or ChangeReason.ClientRequestedChangeToDifferentItemThanWhatHeHasBefore)
        {
            Ask(boardId);
        }
    }

    private void Ask(int boardId) => gameServer.GameService.ChangeActiveBoardId(new ChangeActiveBoardIdMsg { ActiveBoardId = boardId });

    /// <summary>A board that the player has just paid for stays on his screen while he cools down.</summary>
    private void OnBoardChanged(ActiveBoardIdChangedEvt change)
    {
        if (change.SeatId == OwnSeat) TryToScheduleBoard(change.ActiveBoardId, leftToRight: false, IsPlaying ? SubtractCharges : null);
        else if (Limiter.Cooldown < 1) opponentsChoice = change.ActiveBoardId;
    }

    private void SubtractCharges()
    {
        bool isInitial = hasInitialRollDiscount;
        int price = isInitial ? BoardSwitchChargesCost.InitialRollCost : switchCost.Get();
        string nth = switchCost.BoardSwitchesNumberInGame switch { 0 => "1", 1 => "2", _ => "3orMore" };
        Analytics.Event(isInitial ? "ChangeBoardFromDefault_InitialRoll"
            : !switchedFromDefault ? "ChangeBoardFromDefault_PostInitialRoll"
            : "ChangeBoardFromPremium_PostInitialRoll" + nth);
        (hasInitialRollDiscount, switchedFromDefault) = (false, true);
        if (!isInitial || FirebaseRemote.Bool(FirebaseRemoteKeys.BoardSwitchMarkInitialAsFirstSwitch, true)) switchCost.MarkBoardSwitch();
        if (chargesManager.TotalCharges < price) LogUtil.LogError($"Required {price}, got {chargesManager.TotalCharges}");
        chargesManager.ConsumeCharges(price);
    }
}
