using Board;
using Engine;
using Externals;

namespace Game;

/// <summary>Throws the opening dice, and clears the board of dice when a turn is done.</summary>
public sealed class DiceRoller : ZuvoBehaviour
{
    [Inject] private readonly DiceRollAnimator diceRollAnimator = null!;
    [Inject] private readonly GameController gameController = null!;

    /// <summary>The first die is that of who moves forward.</summary>
    /// <param name="rolls">Two values.</param>
    /// <param name="instant">Nobody waits for them.</param>
    /// <param name="onDone">Both lie still.</param>
    public void RollOneForEachPlayer(int[] rolls, bool instant, Action? onDone)
    {
        Roll(rolls[0], ControllerDirection.FORWARD, instant, onDone: null);
        Roll(rolls[1], ControllerDirection.REVERSED, instant, onDone);
    }

    protected override void OnEnabled() => gameController.OnControllerTurnDone += Clear;

    protected override void OnDisabled() => gameController.OnControllerTurnDone -= Clear;

    private void Roll(int roll, ControllerDirection direction, bool instant, Action? onDone) =>
        diceRollAnimator.PlayRollDie(gameController.GetControllerByDirection(direction)?.GetDiceId() ?? 0, roll, direction, instant, onDone);

    private void Clear(int controllerId) => diceRollAnimator.Clear(instant: false);
}
