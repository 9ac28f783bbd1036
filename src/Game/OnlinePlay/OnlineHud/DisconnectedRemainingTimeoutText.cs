using DataGameServer;
using Engine;
using Zuvo.Localization;

namespace Game;

/// <summary>
/// Tells the player when he will have won against an opponent who doesn't come back, unless that one's reserve ends sooner. Whoever has read
/// it may have left his window: so his turn waits for him, until he presses something there. Since the server was off, nobody wins so.
/// </summary>
public sealed class DisconnectedRemainingTimeoutText : Component
{
    /// <summary>Most lines are back by then.</summary>
    private const float ShowDelay = 5, FadeSeconds = 0.25f;

    /// <summary>Who has only just read that he wins after so long is still there.</summary>
    private const double LongWait = 45;

    /// <summary>In seconds of his own time: with less, only a roll can still save the game.</summary>
    private const float TooLate = 20;

    [Inject] private readonly GameServerConnection gameServer = null!;
    [Inject] private readonly TimeoutMultiClock timeoutMultiClock = null!;
    [Inject] private readonly NetworkGameControllerBase gameController = null!;
    [Inject] private readonly IInGameAudioPlayer audioPlayer = null!;
    [Inject] private readonly HUD hud = null!;
    [Inject] private readonly IDoublingDiceManager doublingManager = null!;
    [Inject] private readonly GameLaunchSettings launchSettings = null!;
    private double remainingSecondsBeforeDisconnectionTimeout;
    private double? lastSeen;
    private int displayedSecondsInt = -1;
    private bool shown, hasReturned, isVoidWithoutHim;

    /// <summary>Switched off at first.</summary>
    public required GroupAlpha Fade { get; init; }

    public required Label Text { get; init; }

    private ControllerNetwork Opponent => (ControllerNetwork)gameController.GetControllerByIndex(1);

    /// <summary>Who has come back from the win that he had promised may do so all evening: while the player can play on, he isn't told to wait again.</summary>
    private bool IsPromising =>
        !hasReturned || doublingManager.RequestedDoubling || gameController.GetCurrentController() is not ControllerUser;

    private bool IsPromiseSeen => shown && Fade is { IsActive: true, Alpha: > 0 };

    protected override void OnStarted()
    {
        var atJoin = launchSettings.NetworkGameState;
        isVoidWithoutHim = atJoin?.RunningState == GameRunningState.RUNNING
            && (Opponent.SeatId == 0 ? atJoin.GameSeat0 : atJoin.GameSeat1) is { Ready: false };
        gameServer.GameService.OnSeatDisconnected += OnSeatDisconnected;
        gameServer.GameService.OnGameWon += _ => Hide();
        gameServer.GameService.OnSeatConnected += seat =>
        {
            if (seat.SeatId != Opponent.SeatId) return;
            isVoidWithoutHim = false;
            // Who has read that he wins may be looking elsewhere, and the game goes on.
            if (IsPromiseSeen && remainingSecondsBeforeDisconnectionTimeout < LongWait) audioPlayer.PlayStartGame();
            hasReturned |= IsPromiseSeen;
            Hide();
        };
    }

    protected override void OnUpdated()
    {
        if (shown) Fade.SceneObject.Active = IsPromising;
        if (IsPromiseSeen) lastSeen = World.Time.UnscaledNow;
        hud.AwaitsPlayer = MayPlayerBeAway();
        if (!shown) return;
        if (remainingSecondsBeforeDisconnectionTimeout < 0 || !gameController.HasGameStartEvt) Hide();
        int seconds = (int)remainingSecondsBeforeDisconnectionTimeout;
        remainingSecondsBeforeDisconnectionTimeout -= World.Time.Delta;
        if (seconds == displayedSecondsInt) return;
        Text.Text = Translator.T(
            isVoidWithoutHim ? LocKey.GAMESCENE_INFO_GAME_WAITS_X_SECONDS : LocKey.GAMESCENE_INFO_YOU_WIN_IN_X_SECONDS, displayedSecondsInt = seconds);
    }

    private bool MayPlayerBeAway()
    {
        var (turn, reserve) = timeoutMultiClock.GetTimesLeft(gameController.GetControllerByIndex(0).ControllerId);
        return World.Input.TimeAtRest >= World.Time.UnscaledNow - lastSeen && turn + reserve > TooLate;
    }

    private void OnSeatDisconnected(SeatDisconnectedEvt seat)
    {
        double seconds = seat.RemainingSecondsBeforeDisconnectionTimeout;
        if (seat.SeatId != Opponent.SeatId || seconds <= 0 || seconds > timeoutMultiClock.GetHardTimeLeft(Opponent.ControllerId)) return;
        remainingSecondsBeforeDisconnectionTimeout = seconds;
        if (shown) return;
        Tweens.Kill(Fade);
        (shown, Fade.Alpha, Fade.BlocksPointer, Fade.SceneObject.Active) = (true, 0, false, true);
        Fade.FadeTo(1, FadeSeconds).Ease(Ease.InOutSine).Delay(ShowDelay);
    }

    private void Hide()
    {
        if (!shown) return;
        shown = false;
        Tweens.Kill(Fade);
        Fade.FadeTo(0, FadeSeconds).Ease(Ease.InOutSine).OnComplete(() => Fade.SceneObject.Active = false);
    }
}
