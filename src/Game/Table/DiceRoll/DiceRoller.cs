using Board;
using Engine;
using Externals;

namespace Game;

/// <summary>Throws the opening dice, shows which dice of a turn are left, and takes all away when it is done.</summary>
public sealed class DiceRoller : ZuvoBehaviour
{
    [Inject] private readonly DiceRollList diceRollList = null!;
    [Inject] private readonly DiceRollAnimator diceRollAnimator = null!;
    [Inject] private readonly GameController gameController = null!;
    [Inject] private readonly GameBoard gameBoard = null!;
    [Inject] private readonly BoardHomesAndBars homesAndBars = null!;

    /// <summary>The first die is that of who moves forward.</summary>
    /// <param name="rolls">Two values.</param>
    /// <param name="instant">Nobody waits for them.</param>
    /// <param name="onDone">Both lie still.</param>
    public void RollOneForEachPlayer(int[] rolls, bool instant, Action? onDone)
    {
        Roll(rolls[0], ControllerDirection.FORWARD, instant, onDone: null);
        Roll(rolls[1], ControllerDirection.REVERSED, instant, onDone);
    }

    protected override void OnEnabled()
    {
        gameController.OnControllerTurnDone += Clear;
        gameController.OnGamePreStarted += FollowPlayers;
    }

    protected override void OnDisabled()
    {
        gameController.OnControllerTurnDone -= Clear;
        gameController.OnGamePreStarted -= FollowPlayers;
    }

    private void FollowPlayers()
    {
        foreach (var player in gameController.Controllers)
        {
            player.OnDiceRollStateChange += Refresh;
            player.OnDiceRollStateSet += Show;
        }
    }

    private void Show(DiceRollState state)
    {
        var player = gameController.GetCurrentController();
        // Dice that can't be played are never thrown, nor listed.
        bool isBlocked = homesAndBars.GetBar(player.Direction).IsNotEmpty
            && GameBoardRules.AreAllBarExitPointsBlocked(gameBoard, player.CheckerColor, player.Direction);
        if (!isBlocked) Refresh(state);
    }

    private void Refresh(DiceRollState state) => diceRollList.ShowOrRefresh(state, gameController.GetCurrentController());

    private void Roll(int roll, ControllerDirection direction, bool instant, Action? onDone) =>
        diceRollAnimator.PlayRollDie(gameController.GetControllerByDirection(direction)?.GetDiceId() ?? 0, roll, direction, instant, onDone);

    private void Clear(int controllerId)
    {
        diceRollAnimator.Clear(instant: false);
        diceRollList.Hide();
    }
}
