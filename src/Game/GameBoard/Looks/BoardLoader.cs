using Engine;
using Externals;

namespace Game;

/// <summary>Fetches all that a board's look needs before it is shown.</summary>
public sealed class BoardLoader
{
    [Inject] private readonly Container container = null!;
    [Inject] private readonly GameSceneSetup gameSceneSetup = null!;

    /// <param name="path">Of the look. When there is none the answer is a failure, and the table keeps, or gets, the usual board.</param>
    /// <param name="onComplete">Told once.</param>
    /// <param name="target">Nothing is told when it is gone by then.</param>
    public void LoadBoard(string path, Action<AssetLoadingResult> onComplete, EngineObject? target)
    {
        if (Resources.TryLoad<BoardViewPreset>(path, out var board))
        {
            LoadBoard(board, onComplete, target);
            return;
        }
        LogUtil.LogError($"There is no board at \"{path}\".");
        onComplete(AssetLoadingResult.FAIL);
    }

    public void LoadBoard(BoardViewPreset board, Action<AssetLoadingResult> onComplete, EngineObject? target)
    {
        container.Inject(board);
        board.Preload(CallbackWithTarget.Create(onComplete, target).Invoke);
    }

    public void LoadBoardFromSceneSetup(Action<AssetLoadingResult> onComplete, EngineObject? target) => LoadBoard(gameSceneSetup.Board, onComplete, target);
}
