/*
 * Takes a search through its stages. OnStarted subscribes to the server's news and has the board
 * loaded; BeginSearch waits, FindMatch gives out a number and sends the request, OnMatchFound
 * shows the opponent, Accept confirms, and OnServerGameStart hands over to GameLauncher. A
 * cancelled match or a failed step leads to SearchAgain or to CloseDialog. Two fields hold it
 * together: currentRequestUID says which news counts, and pending is the wait that ResetSearch
 * stops before a new search or the end.
 */
using DataMainServer;
using DataMainServer.Matchmaking;
using Engine;
using Externals;
using NetworkClient.MainServer;
using Zuvo.Localization;

namespace Game;

/// <summary>
/// One search for an opponent, from the request to the seat at the table. Every search has a number, by which what the server
/// still says of an earlier one is told apart. Whoever opens the dialog gives it its match before the first frame.
/// </summary>
public sealed partial class MatchMakingDialog : ZuvoBehaviour, IKeyInputHandler
{
    public const string Path = "UI/MatchMakingDialog";

    private const int BackKeyPriority = 10, NOT_SET = -1;
    /// <summary>
    /// In seconds: from the loaded board to the request, from the found match to its acceptance,
    /// and from the accepted match to giving up.
    /// </summary>
    private const float FIND_MATCH_DELAY = 2, AcceptDelay = 4, StartTimeout = 13;

    /// <summary>
    /// Shared by all dialogs, so that searches in two of them get different numbers, as the news of
    /// the service reaches each open dialog.
    /// </summary>
    private static int nextRequestUID = 1;

    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly KeyInputHandler keyInputHandler = null!;
    [Inject] private readonly BoardLoader boardLoader = null!;
    [Inject] private readonly BoardSwitchEnablerPopup boardSwitchEnablerPopup = null!;
    [Inject] private readonly GameLauncher gameLauncher = null!;
    [Inject] private readonly FakeUserRep fakeUserRep = null!;
    [Inject] private readonly NetworkGameDataProvider gameDataProvider = null!;
    [Inject] private readonly RoomInfosRepresentation roomInfos = null!;
    [Inject] private readonly MainMenuStartMatchMaking mainMenuStartMatchMaking = null!;
    /// <summary>
    /// Two separate locks: disallowCanceling is set from outside, canCancel follows the stage of
    /// the search. Cancelling needs both open. isClosing is never taken back.
    /// </summary>
    private bool disallowCanceling, canCancel = true, isClosing;
    private int currentRequestUID = NOT_SET;
    private double? matchMakingStartTime;
    private UserRep? opponentUserData;

    /// <summary>What the search waits for: its start, the moment to accept, or the end of its patience.</summary>
    private Routine? pending;

    /// <summary>The game is about to be joined.</summary>
    public event Action<MatchData>? OnGameStart;

    /// <summary>For developers, as is the next.</summary>
    public static bool DebugIgnoreDontMatchWithUsers { get; set; }

    public static bool DebugCancelMatchMakingAnytime { get; set; }

    public required MatchMakingView View { get; init; }

    public required Button CancelButton { get; init; }

    /// <summary>Everything beside the dialog.</summary>
    public required Button ClickOutsideButton { get; init; }

    /// <summary>For developers.</summary>
    public required Button MatchmakeWithAiInstead { get; init; }

    /// <summary>No search starts without it.</summary>
    public MatchData? MatchData { get; set; }

    private bool MatchmakingInProgress => currentRequestUID != NOT_SET;

    private IServiceMatchmakingService Service => mainServer.MatchmakingService;

    public void SetDisallowCanceling(bool disallowCanceling)
    {
        this.disallowCanceling = disallowCanceling;
        SetCanCancel(canCancel);
    }

    public void CloseDialog()
    {
        // Set first, and for good: FindMatch refuses to start once it is true, whatever answer
        // still comes in. No cancel goes to the server from here; OnCancelClick and GiveUpWaiting
        // send theirs before.
        isClosing = true;
        ResetSearch();
        dialog.CloseDialog();
    }

    public bool KeyDown(Key key)
    {
        // A message may have led to a chat above the search.
        if (key != Key.Escape || dialogManager.ForemostDialog != dialog) return false;
        OnCancelClick();
        return true;
    }

    protected override void OnStarted()
    {
        // The wish is fulfilled by this search and must not start another one in the menu.
        mainMenuStartMatchMaking.Clear();
        keyInputHandler.AddListener(BackKeyPriority, this);
        CancelButton.Clicked += OnCancelClick;
        ClickOutsideButton.Clicked += () =>
        {
            // The second click of who opened it is not meant to close it.
            if (dialog.CurrentState == DialogState.SHOWN) OnCancelClick();
        };
        MatchmakeWithAiInstead.Clicked += OnMatchmakeWithAiClick;
        mainServer.OnConnectionStateChanged += OnConnectionStateChanged;
        Service.OnMatchFound += OnMatchFound;
        Service.OnMatchCancelled += OnMatchCancelled;
        Service.OnGameStart += OnServerGameStart;
        // One that was opened in the same frame, by a hasty second click, has ended this one before it began.
        if (isClosing || MatchData is not { } match) return;
        // Fails if an older search has found its match; then that one stays and this one closes.
        if (!TryEndOtherSearches())
        {
            CloseDialog();
            return;
        }
        boardSwitchEnablerPopup.Show(View.Transform, match);
        dialog.OnFadingOut += boardSwitchEnablerPopup.Hide;
        View.ShowStake(roomInfos.GetStake(match));
        bool isInstant = ZuvoDebugCheck.IsDebugWeakCheck() && World.Input.IsHeld(Key.LeftShift);
        boardLoader.LoadBoard(match, _ => BeginSearch(isInstant), useLoadingDialog: false, this);
    }

    protected override void OnDestroyed()
    {
        keyInputHandler.RemoveListener(this);
        // The connection can outlive the dialog and would go on calling it. The handlers of the
        // dialog's own buttons need no removal.
        mainServer.OnConnectionStateChanged -= OnConnectionStateChanged;
        Service.OnMatchFound -= OnMatchFound;
        Service.OnMatchCancelled -= OnMatchCancelled;
        Service.OnGameStart -= OnServerGameStart;
    }

    /// <summary>A toast can lead from a search to other rooms. The earlier search gives way, unless it has found its match.</summary>
    private bool TryEndOtherSearches()
    {
        MatchMakingDialog[] others = [.. World.FindAll<MatchMakingDialog>().Where(search => search != this)];
        foreach (var other in others) other.OnCancelClick();
        // A search that refused the click is still not closing, which shows that it has to be left
        // alone. With no other search, All gives true.
        return others.All(static other => other.isClosing);
    }

    private void BeginSearch(bool isInstant)
    {
        if (isInstant) FindMatch(instantWithAi: true);
        else pending = RunAfter(FIND_MATCH_DELAY, () =>
        {
            FindMatch(instantWithAi: false);
            MatchmakeWithAiInstead.SceneObject.Active = ZuvoDebugCheck.IsDebugWeakCheck();
        });
    }

    private void FindMatch(bool instantWithAi)
    {
        // Also reached from waits and answers that come late. A running search blocks a second
        // one, so SearchAgain clears the number first.
        if (isClosing || MatchmakingInProgress || MatchData is not { } match) return;
        currentRequestUID = nextRequestUID++;
        LogUtil.Log($"FindMatch RequestUID: {currentRequestUID}");
        opponentUserData = null;
        View.ShowSearch();
        SetCanCancel(true);
        matchMakingStartTime = World.Time.Realtime;
        SendStartRequest(match, instantWithAi);
    }

    private void OnStartAnswered(MatchData match, bool instantWithAi)
    {
        if (BuildFlags.IsDebugBuild && instantWithAi && !isFake) Toast("Instantly matched with AI (debug notification)");
        // Stored only when the server has answered, so a failed request leaves the previous match
        // data in place.
        gameDataProvider.Data.MatchData = match;
    }

    private void OnMatchFound(MatchFoundEvt found)
    {
        if (!IsCurrent("OnMatchFound", found.RequestUID, numberName: "RequestUID")) return;
        LogUtil.Log($"OnMatchFound RequestUID: {found.RequestUID}");
        // No user from the server means a computer opponent, which gets a random made-up identity.
        // It is kept so that the table is given the same person whom the search showed.
        var opponent = opponentUserData = found.OpponentUserRep ?? fakeUserRep.CreateFakeRandomly();
        View.ShowFound(opponent, found.DontShowOpponent);
        // From here on the player is bound to the match, unless the debug switch is on.
        SetCanCancel(DebugCancelMatchMakingAnytime);
        // The wait leaves room for the picture and the strip's glide of two seconds: a picture
        // that comes within the first two has come to rest by the time of acceptance.
        pending = RunAfter(AcceptDelay, () => Accept(opponent));
        Report("MatchMaking_MatchFound", new() { ["IsAI"] = found.OpponentUserRep is null });
    }

    private void Accept(UserRep opponent)
    {
        View.StopStripAtLatest(opponent);
        if (BuildFlags.IsDebugBuild && World.Input.IsHeld(Key.LeftShift))
        {
            Toast("DEBUG: Not sending Accept on purpose.");
            return;
        }
        int request = currentRequestUID;
        Service.AcceptMatch(new AcceptMatchReq { GameMode = GameModeOf(MatchData!) }).SetTarget(this)
            .OnComplete(_ =>
            {
                LogUtil.Log($"AcceptedMatch RequestUID: {request}");
                // The start of the game can overtake this answer. Without the check of IsLoading
                // the timer would then be set after OnServerGameStart had stopped the wait, and
                // would close the dialog while the game is being joined.
                if (request == currentRequestUID && !View.IsLoading) pending = RunAfter(StartTimeout, GiveUpWaiting);
            })
            .OnFailed(() =>
            {
                if (request == currentRequestUID) SearchAgain();
                else LogUtil.LogError($"AcceptMatch.OnFailed with RequestUID: {request}, but {currentRequestUID} was expected.");
            });
    }

    private void OnServerGameStart(GameStartEvt start)
    {
        if (!IsCurrent("OnGameStart", start.RequestUID) || MatchData is not { } match) return;
        LogUtil.Log($"OnGameStart RequestUID: {start.RequestUID}");
        // Otherwise GiveUpWaiting could still cancel the match that is just starting.
        pending?.Stop();
        OnGameStart?.Invoke(match);
        SetCanCancel(false);
        View.ShowLoading();
        gameLauncher.JoinNetworkGame(start.StartData ?? new(), opponentUserData, match, _ =>
        {
            if (this.Exists()) SearchAgain();
        });
    }

    private void OnMatchCancelled(MatchCancelledEvt cancelled)
    {
        if (!IsCurrent("OnMatchCancelled", cancelled.RequestUID)) return;
        LogUtil.Log($"OnMatchCancelled: {cancelled.Reason}, RequestUID: {cancelled.RequestUID}");
        Analytics.Event("MatchMaking_ServerCancelled", new() { ["Reason"] = cancelled.Reason.ToString() });
        // An internal error ends the dialog, while other reasons lead to a new search at once,
        // without the initial delay.
        if (cancelled.Reason == MatchCancelledReason.INTERNAL_ERROR) CloseWith(LocText.MATCH_MAKING_INTERNAL_SERVER_ERROR);
        else SearchAgain();
    }

    private void OnCancelClick()
    {
        if (!canCancel || disallowCanceling || isClosing) return;
        if (MatchmakingInProgress) SendCancel();
        Report("MatchMaking_Canceled", []);
        CloseDialog();
    }

    /// <summary>
    /// Doesn't go through OnCancelClick, which would normally refuse: canCancel has been false
    /// since the match was found.
    /// </summary>
    private void GiveUpWaiting()
    {
        SendCancel();
        CloseDialog();
    }

    /// <summary>It must reach the server even if the dialog is gone by then.</summary>
    private void SendCancel()
    {
        int request = currentRequestUID;
        Service.CancelMatchmaking(new CancelMatchmakingReq()).NotSettingTargetOnPurpose()
            .OnComplete(_ => LogUtil.Log($"Cancelled matchmaking. RequestUID: {request}"))
            .OnFailed(() => LogUtil.Log($"Cancel matchmaking failed! RequestUID: {request}"));
    }

    private void OnMatchmakeWithAiClick()
    {
        // Keeps a second click from sending a second cancel. The new search waits for the answer,
        // so that the old one is gone first.
        MatchmakeWithAiInstead.Interactable = false;
        Service.CancelMatchmaking(new CancelMatchmakingReq()).SetTarget(this)
            .OnComplete(_ => SearchAgain(instantWithAi: true))
            .OnFailed(CloseDialog);
    }

    private void OnConnectionStateChanged(bool isConnected)
    {
        // Closes even when cancelling is locked, and sends no cancel.
        if (!isConnected) CloseDialog();
    }

    private void SearchAgain(bool instantWithAi = false)
    {
        ResetSearch();
        FindMatch(instantWithAi);
    }

    private void ResetSearch()
    {
        pending?.Stop();
        // News and failures of the old request no longer match from here on.
        currentRequestUID = NOT_SET;
    }

    private void CloseWith(string message)
    {
        Toast(message);
        CloseDialog();
    }

    private void SetCanCancel(bool can)
    {
        canCancel = can;
        CancelButton.Interactable = ClickOutsideButton.Interactable = can && !disallowCanceling;
    }

    private bool IsCurrent(string news, int requestUID, string numberName = "id")
    {
        // With 4 running, news numbered 3 is logged and refused; with none running, any number is.
        if (MatchmakingInProgress && requestUID == currentRequestUID) return true;
        LogUtil.LogError(MatchmakingInProgress
            ? $"Received {news} with {numberName}: {requestUID}, but {currentRequestUID} was expected."
            : $"Received {news} without matchmaking being in progress. RequestUID: {requestUID}");
        return false;
    }

    private void Report(string name, Dictionary<string, object> parameters)
    {
        var match = MatchData ?? new();
        (parameters["Bet"], parameters["RoomId"], parameters["MatchType"]) = (match.BetCoins, match.RoomId ?? "", match.MatchType);
        // Subtraction binds tighter than ??, so a missing start time makes the whole difference
        // null and the duration 0. A start at 100 and a click at 107.5 give 7.5.
        parameters["MatchMakingDuration"] = World.Time.Realtime - matchMakingStartTime ?? 0;
        Analytics.Event(name, parameters);
    }

    private static void Toast(string text) => InGameNotificationManagerSingleton.DisplayNotification(text);
}
