/*
 * Keeps a label in step with the number of checkers in one home by comparing the two on each
 * update and writing the text only on a change. When a controller wins, the label fades out.
 */
using Board;
using Engine;
using Externals;

namespace Game;

/// <summary>Tells how many checkers are home, while a game is played.</summary>
public sealed class GameCheckerStackCount : ZuvoBehaviour
{
    [Inject] private readonly Lazy<GameController> gameController = null!;
    [Inject] private readonly BoardHomesAndBars homesAndBars = null!;
    private GameCheckerStack checkersStack = null!;
    /// <summary>
    /// Starts at -1, which no real count equals, so the first update writes the label.
    /// </summary>
    private int count = -1;

    /// <summary>Whose home is counted.</summary>
    public required ControllerDirection Home { get; init; }

    public required Label CheckerCount { get; init; }

    protected override void OnStarted()
    {
        checkersStack = homesAndBars.GetHome(Home);
        CheckerCount.Text = "";
        gameController.Value.OnControllerWon += Leave;
    }

    protected override void OnUpdated()
    {
        if (checkersStack.Count == count) return;
        count = checkersStack.Count;
        CheckerCount.Text = count < 1 ? "" : $"{count}";
    }

    protected override void OnDestroyed()
    {
        // Asking for Value here would create the controller during teardown merely to unsubscribe
        // from it.
        if (gameController.IsValueCreated) gameController.Value.OnControllerWon -= Leave;
    }

    private void Leave(int winner, WinType winType) => CheckerCount.FadeTo(0, 0.25f).Ease(Ease.OutSine);
}
