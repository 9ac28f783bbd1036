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
    [Inject] private readonly GameLauncher gameLauncher = null!;
    [Inject] private readonly GameLaunchSettings launchSettings = null!;

    /// <summary>In a debug build, and not while he writes to a friend.</summary>
    protected bool HearsDeveloperKeys => BuildFlags.IsDebugBuild && World.Input.Selected?.GetComponent<ITextEntry>() is null;

    [Inject] protected GameLoseAnimController GameLoseAnim { get; private set; } = null!;

    protected override void OnUpdated()
    {
        if (World.Input.WasPressed(Key.R) && HearsDeveloperKeys) gameLauncher.LoadGameScene(launchSettings);
    }

    /// <param name="then">The checkers stand.</param>
    /// <param name="position">In place of the usual one.</param>
    protected void OpenBoard(Action then, BoardPreset? position = null)
    {
        SetupGameBoard(position ?? defaultPreset);
        initialCheckerAnimation.Play(then);
    }

    protected override void OnGameWon(int controllerId)
    {
        base.OnGameWon(controllerId);
        bool isLocalWin = GetController(controllerId) is ControllerUser;
        if (isLocalWin) RunAfter(3, ShowEndDialog);
        else if (AreAlike) RunAfter(0.5f, ShowEndDialog);
        else GameLoseAnim.PlayAnimation(ShowEndDialog);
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
