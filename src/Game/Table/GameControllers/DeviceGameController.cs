using Board;
using Engine;
using Externals;

namespace Game;

/// <summary>A game that is played on this device alone.</summary>
public abstract class DeviceGameController : GameController
{
    [Inject] private readonly IDiceRollGenerator diceRollGenerator = null!;
    [Inject] private readonly BoardPreset defaultPreset = null!;
    [Inject] private readonly DiceRollerInitialRoll diceRollerInitialRoll = null!;
    [Inject] private readonly OpeningBoardAnimController initialCheckerAnimation = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly GameLoseAnimController gameLoseAnim = null!;

    protected void OpenBoard(Action then)
    {
        SetupGameBoard(defaultPreset);
        initialCheckerAnimation.Play(then);
    }

    protected override void OnGameWon(int controllerId)
    {
        base.OnGameWon(controllerId);
        bool isLocalWin = GetController(controllerId) is ControllerUser;
        if (isLocalWin) RunAfter(3, ShowEndDialog);
        else if (AreAlike) RunAfter(0.5f, ShowEndDialog);
        else gameLoseAnim.PlayAnimation(ShowEndDialog);
    }

    /// <summary>One die for each player: the higher one starts, and plays both.</summary>
    protected void RollInitialDice()
    {
        var rolls = diceRollGenerator.RollDiceUntilDistinct();
        var deciding = rolls[^1];
        var starter = GetControllerByIndex(deciding[1] >= deciding[0] ? 1 : 0);
        diceRollerInitialRoll.RollInitialDice(rolls, () => StartGame(isStartTurn: true, starter.ControllerId, deciding));
    }

    private void ShowEndDialog() => dialogManager.CreateDialog<IDialog>("UI/GameEndSingleplayerDialog");
}
