using DataGameServer;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The player's own online game: he doubles and resigns here, and here its end is noted and shown.</summary>
public sealed class NetworkGameController : NetworkGameControllerBase
{
    private const float SecondsFromWinDialogToInvitation = 1, SecondsFromLossToInvitation = 3;
    private const float ResignTimeoutSeconds = 5, WinAnimationSeconds = 3, SecondsUntilSeen = 1;

    [Inject] private readonly FriendGameInvitationInGame friendInvitation = null!;
    [Inject] private readonly Container container = null!;
    [Inject] private readonly ClosableDialogCloser closableDialogCloser = null!;
    [Inject] private readonly NetworkGameDataProvider gameDataProvider = null!;
    [Inject] private readonly GameLoseAnimController loseAnimation = null!;
    [Inject] private readonly GameWinAnimController winAnimation = null!;
    [Inject] private readonly SafeMainMenuSceneOpener mainMenuSceneOpener = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly UserStateSharing userStateSharing = null!;
    [Inject] private readonly GameResultRecorder resultRecorder = null!;
    [Inject] private readonly InterruptedGame interruptedGame = null!;
    [Inject] private readonly OwnTurnMemory ownTurn = null!;
    private OwnTurnSender? sender;
    private DoubleOrNothingDialog? question;
    private bool hasResigned;
    private IDialog? precreatedEndDialog;

    public event Action? OnWinDialogShown;

    public event Action? OnDoubleOrNothingShown;

    /// <summary>He has lost the line, and is not back yet.</summary>
    public bool IsOpponentAway => IsAway(gameDataProvider.Data.OpponentUserSeatId);

    /// <summary>The player came back to a game that had ended without him, and the opponent sat there no longer.</summary>
    public bool HasOpponentLeft => StateAtJoin.RunningState == GameRunningState.DONE && !WasOpponentThere;

    private MatchData Match => gameDataProvider.Data.MatchData ?? new();

    private bool WasOpponentThere =>
        (gameDataProvider.Data.OpponentUserSeatId == 0 ? StateAtJoin.GameSeat0 : StateAtJoin.GameSeat1) is { Connected: true };

    private long Coins => userRepStorage.UserRepData?.Coins ?? 0;

    private string EndDialogPath => Match.IsCompetition ? GameEndDialog.Path : GameEndRematchDialog.Path;

    public long GetBetAmount() => Match.BetCoins;

    /// <summary>The game then ends as any other, by the server's word. Without an answer the player leaves all the same.</summary>
    public void Resign()
    {
        hasResigned = true;
        gameDataProvider.RemoveRestorationData();
        var loading = DialogManager.CreateDialog(LoadingDialog.Path);
        GameServer.GameService.LeaveGame(new LeaveGameReq { Reason = LeaveGameReason.RESIGN })
            .SetTimeout(ResignTimeoutSeconds)
            .SetTarget(this)
            .OnComplete(_ =>
            {
                loading.CloseDialog();
                Analytics.Event("Resigned", new()
                {
                    ["InitialBet"] = Match.BetCoins, ["CurrentCoinAmount"] = Coins, ["RoomId"] = Match.RoomId ?? "",
                });
            })
            .OnFailed(() =>
            {
                loading.CloseDialog();
                LogUtil.Log("Resign RPC failed. Probably because of 2sec timeout or disconnect. We can safely load MainMenu.");
                // No result will come to say that the game is lost.
                container.Resolve<HotBoardRewardClaimer>().ResetWinCount();
                mainMenuSceneOpener.OpenMainMenuOrAuthSceneIfNotAuthenticated();
            });
    }

    /// <summary>Offers a double, if the player can pay for it.</summary>
    /// <param name="onNotOffered">He can't, or the offer has not reached the table.</param>
    public void Double(Action onNotOffered)
    {
        if (Coins >= DoublingManager.GetNextDoublingCoinsToBet())
        {
            ShowRequestDialog(requestDouble: true, onNotOffered);
            return;
        }
        InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_NOTENOUGHCOINS);
        onNotOffered();
    }

    /// <summary>A sentence for who has just won: after a whole game, or why it ended before.</summary>
    public string ExplainWin() => GameWonEvt?.GameWinReason switch
    {
        GameWinReason.OPPONENT_DOUBLE_REJECTED =>
            DoublingManager.AnswerTime.TotalSeconds >= DoublingDialog.SecondsToAnswer(container)
                ? LocText.REASON_DOUBLE_UNANSWERED : LocText.WIN_REASON_DOUBLING_REJECTED,
        GameWinReason.OPPONENT_RESIGN =>
            IsOpponentAway ? LocText.WIN_REASON_AWAY
            // The record doesn't say whether the other gave up or lost his connection.
            : HasOpponentLeft ? LocText.WIN_REASON_LEFT
            : HasTimeLeft(gameDataProvider.Data.OpponentUserSeatId) ? LocText.WIN_REASON_RESIGNED : LocText.WIN_REASON_TIME,
        _ => LocText.MATCH_SINGLEPLAYER_WIN_TEXT,
    };

    /// <summary>A sentence for who has just lost: after a whole game, or why it ended before.</summary>
    public string ExplainLoss() => GameWonEvt?.GameWinReason switch
    {
        GameWinReason.OPPONENT_DOUBLE_REJECTED =>
            DoublingManager.HasDeclined ? LocText.LOSE_REASON_DOUBLE_DECLINED : LocText.REASON_DOUBLE_UNANSWERED,
        GameWinReason.OPPONENT_RESIGN =>
            hasResigned ? LocText.LOSE_REASON_RESIGNED
            : StateAtJoin.RunningState == GameRunningState.DONE && HasTimeLeft(gameDataProvider.Data.MySeatId)
                ? LocText.LOSE_REASON_AWAY : LocText.LOSE_REASON_TIME,
        _ => LocText.LOSE_REASON_BORNE_OFF,
    };

    /// <summary>Sentences for both, when nobody has won.</summary>
    public string ExplainVoid() =>
        $"{(GameWonEvt?.SeatId == gameDataProvider.Data.MySeatId ? ExplainWin() : ExplainLoss())}\n{LocText.MATCH_VOID_TEXT}";

    protected override void OnStart()
    {
        var player = (ControllerUser)GetControllerByIndex(0);
        sender = container.Create<OwnTurnSender>(player);
        sender.Start();
        ownTurn.Start(player, StateAtJoin);
        GameServer.GameService.OnEndTurn += ended =>
        {
            if (ended.NextScheduledDiceRoll is { } roll) DiceRollGenerator.SetScheduledDiceRoll([.. roll]);
        };
        precreatedEndDialog = DialogManager.PreCreateDialog(EndDialogPath);
        base.OnStart();
        if (StateAtJoin.RunningState == GameRunningState.CREATED)
        {
            sender.SendReady();
            GameServer.GameService.OnStartGame += _ => gameDataProvider.Data.HasBegun = true;
        }
        RunAfter(SecondsUntilSeen, () => interruptedGame.Explain(StateAtJoin));
        userStateSharing.SetInGameState(Match.BetCoins, Match.RoomId ?? "");
    }

    protected override void OnUpdated()
    {
        if (!World.Input.IsHeld(Key.LeftControl)) return;
        if (World.Input.WasPressed(Key.W) && BuildFlags.IsDebugBuild)
        {
            LogUtil.Log("Ask server to finish game.");
            GameServer.GameService.DEBUG_WinGame(new DebugWinGameMsg());
        }
        if (World.Input.WasPressed(Key.U))
        {
            LogUtil.LogWarning("Releasing what is no longer in use.");
            QuietMoment.CollectMemory();
        }
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        sender?.Dispose();
    }

    protected override void OnInitialAnimationEnd()
    {
        if (!HasGameStartEvt) DialogManager.CreateDialog(WaitForOpponentDialog.Path);
    }

    protected override void OnNetworkGameWon(int winnerSeat)
    {
        sender?.Dispose();
        ClearScreen();
        World.Find<GreatMoment>(includeInactive: true)?.Await();
        if (IsVoid)
        {
            RunAfter(HUD.SecondsToLeave, () => ShowEndDialog().SetVoid());
            return;
        }
        if (winnerSeat != gameDataProvider.Data.MySeatId) ShowLoss();
        else if (winAnimation.DidAnimate) RunAfter(MathF.Max(0, WinAnimationSeconds - winAnimation.SecondsSinceStart), ShowWinDialog);
        // What is still leaving the table would stay in sight behind the dialog.
        else RunAfter(HUD.SecondsToLeave, ShowWinDialog);
    }

    protected override void ShowDoublingRequest(int requestedDoubling, int requesterSeatId)
    {
        if (requesterSeatId != gameDataProvider.Data.MySeatId) ShowAnswerDialog(requestedDoubling, secondsAgo: 0);
    }

    protected override void RestoreDoublingRequest()
    {
        if (DoublingManager.RequesterSeatId == gameDataProvider.Data.MySeatId) ShowRequestDialog(requestDouble: false, onNotOffered: null);
        else ShowAnswerDialog(DoublingManager.RequestedDouble, (TimeGetter.UtcNow - DoublingManager.RequestTime).TotalSeconds);
    }

    private void ShowRequestDialog(bool requestDouble, Action? onNotOffered) =>
        DialogManager.CreateDialog<DoubleRequestDialog>(DoubleRequestDialog.Path)!.Set(requestDouble, onNotOffered);

    /// <summary>After a reconnection, the same question may come again.</summary>
    private void ShowAnswerDialog(int requestedDoubling, double secondsAgo)
    {
        if (question.Exists()) return;
        OnDoubleOrNothingShown?.Invoke();
        closableDialogCloser.CloseAllCurrentlyOpenedDialogsWithXBtn();
        question = DialogManager.CreateDialog<DoubleOrNothingDialog>(DoubleOrNothingDialog.Path)!;
        World.Input.Interrupt(question.SceneObject);
        question.Set(requestedDoubling, DoublingManager.CalculateNextUserNewBet(), secondsAgo);
    }

    private void ShowWinDialog()
    {
        ZuvoRun.TryRun("Telling of the win", () => OnWinDialogShown?.Invoke());
        ShowEndDialog().SetWon();
        RunAfter(SecondsFromWinDialogToInvitation, friendInvitation.ShowInvitationAfterGame);
    }

    private void ShowLoss()
    {
        loseAnimation.PlayAnimation(() => ShowEndDialog().SetLost());
        RunAfter(SecondsFromLossToInvitation, friendInvitation.ShowInvitationAfterGame);
    }

    /// <summary>Until then the game stays saved: if the program ends before, the next start says how it ended.</summary>
    private OnlineGameEndDialog ShowEndDialog()
    {
        if (IsVoid) gameDataProvider.RemoveRestorationData();
        else resultRecorder.Record(GameWonEvt!.SeatId);
        return DialogManager.CreateDialogFromPrecreated<OnlineGameEndDialog>(precreatedEndDialog!)!;
    }

    /// <summary>Questions, such as whether to give up, and profiles would be seen behind the end's own dialog.</summary>
    private void ClearScreen()
    {
        foreach (var open in DialogManager.ActiveDialogs)
        {
            if (open.SceneObject.GetComponentInChildren<ConfirmationDialog>() is not null) open.CloseDialog();
        }
        closableDialogCloser.CloseAllCurrentlyOpenedDialogsWithXBtn();
    }
}
