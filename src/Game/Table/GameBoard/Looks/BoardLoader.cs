using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Fetches all that a board's look needs before it is shown.</summary>
public sealed class BoardLoader
{
    [Inject] private readonly Container container = null!;
    [Inject] private readonly BoardResourceMap boardResourceMap = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly GameSceneSetup gameSceneSetup = null!;

    /// <summary>The board of the match's room, unless the match has one of its own.</summary>
    public void LoadBoard(MatchData matchData, Action<AssetLoadingResult> onComplete, bool useLoadingDialog, EngineObject? target) =>
        LoadBoard(boardResourceMap.GetByMatch(matchData), onComplete, useLoadingDialog, target);

    /// <summary>When there is no look at the path the answer is a failure, and the table keeps, or gets, the usual board.</summary>
    public void LoadBoard(string path, Action<AssetLoadingResult> onComplete, bool useLoadingDialog, EngineObject? target)
    {
        if (Resources.TryLoad<BoardViewPreset>(path, out var board))
        {
            LoadBoard(board, onComplete, useLoadingDialog, target);
            return;
        }
        LogUtil.LogError($"There is no board at \"{path}\".");
        onComplete(AssetLoadingResult.FAIL);
    }

    /// <param name="board">What it needs is fetched.</param>
    /// <param name="onComplete">Told once; at once when there is nothing to fetch.</param>
    /// <param name="useLoadingDialog">The player sees what he waits for.</param>
    /// <param name="target">Nothing is told when it is gone by then.</param>
    public void LoadBoard(BoardViewPreset board, Action<AssetLoadingResult> onComplete, bool useLoadingDialog, EngineObject? target)
    {
        if (ZuvoDebugCheck.IsDebugWeakCheck()) LogUtil.Log($"Loading board {board.Name}");
        container.Inject(board);
        var dialog = useLoadingDialog && board.NeedsPreload ? dialogManager.CreateDialog<LoadingProgressDialog>(LoadingProgressDialog.Path) : null;
        dialog?.Set(LocText.DOWNLOADING_BOARD);
        var told = CallbackWithTarget.Create(onComplete, target);
        board.Preload(result =>
        {
            // The download outlives the scene; the dialog doesn't.
            if (dialog.Exists()) dialog.CloseDialog();
            told.Invoke(result);
        });
    }

    public void LoadBoardFromSceneSetup(Action<AssetLoadingResult> onComplete, bool useLoadingDialog, EngineObject? target) =>
        LoadBoard(gameSceneSetup.Board, onComplete, useLoadingDialog, target);
}
