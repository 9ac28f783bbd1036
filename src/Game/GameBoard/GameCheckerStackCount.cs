/*
 * Polls the stack each update and rewrites the label only when the number changes; once the game
 * is won, the label fades out.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>Tells how many checkers a stack holds, while a game is played.</summary>
public sealed class GameCheckerStackCount : ZuvoBehaviour
{
    [Inject] private readonly Lazy<GameController> gameController = null!;
    /// <summary>
    /// No stack holds -1, so the first update always writes the label, even for an empty stack.
    /// </summary>
    private int count = -1;

    public required GameCheckerStack CheckersStack { get; init; }

    public required Label CheckerCount { get; init; }

    protected override void OnStarted()
    {
        CheckerCount.Text = "";
        gameController.Value.OnControllerWon += Leave;
    }

    protected override void OnUpdated()
    {
        if (CheckersStack.Count == count) return;
        count = CheckersStack.Count;
        // An empty stack shows no text rather than "0"; three checkers show "3".
        CheckerCount.Text = count < 1 ? "" : $"{count}";
    }

    protected override void OnDestroyed()
    {
        // Reading Value would create the controller just to unsubscribe from it, so this asks
        // first whether it exists.
        if (gameController.IsValueCreated) gameController.Value.OnControllerWon -= Leave;
    }

    private void Leave(int winner, WinType winType) => CheckerCount.FadeTo(0, 0.25f).Ease(Ease.OutSine);
}
