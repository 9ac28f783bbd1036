using DataMainServer.CollectablesService;
using Engine;
using Externals;

namespace Game;

/// <summary>Boards wait until they are loaded, and until the one before has been seen.</summary>
public sealed partial class BoardSwitcher
{
    private const float TIMEOUT_FOR_SCHEDULED_BOARDS_SECONDS = 5, MINIMUM_TIME_ONE_BOARD_CAN_BE_SHOWN_SECONDS = 2.5f, WipeDelay = 1;

    [Inject(CollectablesServiceConstants.BoardsCollectablesId)] private readonly ICollectableList boardList = null!;
    [Inject] private readonly BoardLoader boardLoader = null!;
    [Inject] private readonly GameSceneSetup gameSceneSetup = null!;
    [Inject] private readonly GameBoardView gameBoardView = null!;
    [Inject] private readonly SettingsService settingsService = null!;
    private readonly Queue<BoardSwitchData> scheduled = [];
    private double lastTransitionTime = double.NegativeInfinity;
    private float timeHeadHasWaited;
    private string? shownPath;

    public event Action? OnSwitch;

    public required SpeechBubble OwnBubble { get; init; }

    public required SpeechBubble OpponentBubble { get; init; }

    /// <summary>Whether choosing this board would change nothing.</summary>
    public bool IsAlreadyQueuedOrDisplayed(int boardId) => IsAlreadyQueuedOrDisplayed(PathOf(boardList.GetItemById(boardId)));

    protected override void OnUpdated()
    {
        // While one of his boards waits, only his latest choice counts: each has to be loaded.
        if (opponentsChoice is { } chosen && !scheduled.Any(static waiting => waiting.LeftToRight))
        {
            opponentsChoice = null;
            TryToScheduleBoard(chosen, leftToRight: true, onShown: null);
        }
        if (!scheduled.TryPeek(out var head)) return;
        World.Invalidate();
        timeHeadHasWaited += World.Time.Delta;
        if (World.Time.Now - lastTransitionTime < MINIMUM_TIME_ONE_BOARD_CAN_BE_SHOWN_SECONDS) return;
        if (head.Loaded is null && timeHeadHasWaited <= TIMEOUT_FOR_SCHEDULED_BOARDS_SECONDS) return;
        scheduled.Dequeue();
        timeHeadHasWaited = 0;
        if (head.Loaded is null) Analytics.Event("ScheduledBoardTimeout" + head.Side);
        if (head.Loaded == AssetLoadingResult.SUCCESS) MakeTransition(head);
    }

    private string? PathOf(Collectable board) =>
        board is SelectableBoard { BoardTexturePathInResources: { Length: > 0 } path } ? path : gameSceneSetup.OriginalBoardResourcePath;

    private bool IsAlreadyQueuedOrDisplayed(string? path) =>
        scheduled.Any(waiting => waiting.Path == path) || path == (shownPath ?? gameSceneSetup.OriginalBoardResourcePath);

    private void TryToScheduleBoard(int boardId, bool leftToRight, Action? onShown)
    {
        if (!settingsService.AllowSwitchingBoards) return;
        var board = boardList.GetItemById(boardId);
        if (!board.IsKnownToClient) LogUtil.LogError($"Cant display board with id {boardId}. Unknown to client.");
        if (!board.IsKnownToClient || PathOf(board) is not { } path || IsAlreadyQueuedOrDisplayed(path)) return;
        var entry = new BoardSwitchData(path, leftToRight, onShown);
        Analytics.Event("ScheduledBoardSwitch" + entry.Side);
        scheduled.Enqueue(entry);
        boardLoader.LoadBoard(path, result => entry.Loaded = result, useLoadingDialog: false, target: null);
    }

    private void MakeTransition(BoardSwitchData entry)
    {
        if (gameSceneSetup.SetBoardByResourcePath(entry.Path, resetOriginalBoardResourcePath: false) is not { } look) return;
        (shownPath, lastTransitionTime) = (entry.Path, World.Time.Now);
        Analytics.Event("BoardTransition" + entry.Side);
        ZuvoRun.TryRun("MakeTransition.OnSwitch", () => OnSwitch?.Invoke());
        ZuvoRun.TryRun("MakeTransition.onSuccess", () => entry.OnShown?.Invoke());
        if (look.GetMaterial() is { } material) (entry.LeftToRight ? OpponentBubble : OwnBubble).ShowBoard(material);
        RunAfter(WipeDelay, () =>
        {
            if (boardManager.SelectableConfig?.Sound1?.Load() is { } sound) SoundManager2D.playOneShotSound(sound);
            look.TryUpdateMaterial(gameBoardView.SceneObject, entry.LeftToRight);
        });
    }

    /// <param name="LeftToRight">As the opponent's board comes; the player's own comes from the right.</param>
    private sealed record BoardSwitchData(string Path, bool LeftToRight, Action? OnShown)
    {
        /// <summary>None while the loader is at work.</summary>
        public AssetLoadingResult? Loaded { get; set; }

        public string Side => LeftToRight ? "FromLeft" : "FromRight";
    }
}
