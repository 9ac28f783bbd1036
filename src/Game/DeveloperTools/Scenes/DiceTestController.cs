/*
 * Runs a bench where a click in one list throws dice and a click in the other swaps the board.
 * OnStarted fills both lists and ties each row to its item. A dice row first clears the table and
 * then throws once for each side that is ticked, with values that are typed, doubled or random. A
 * board row fetches a preset and hands it to the board loader, with a fade drawn over the change.
 * The toggles and the typed text are read at the moment of the throw, so a change counts from the
 * next click on.
 */
using Board;
using Engine;
using Externals;
using static DataMainServer.CollectablesService.CollectablesServiceConstants;

namespace Game;

/// <summary>Throws any dice on any board, with the game's own motions and effects.</summary>
public sealed partial class DiceTestController : Component
{
    public const string SceneName = "Scenes/test/DiceTest";

    private const float FadeSeconds = 0.25f;

    [Inject(DiceCollectablesId)] private readonly ICollectableList diceList = null!;
    [Inject(BoardsCollectablesId)] private readonly ICollectableList boardList = null!;
    [Inject] private readonly GameBoardView boardView = null!;
    [Inject] private readonly IOpeningAnimationController initialCameraAnimation = null!;
    [Inject] private readonly DiceRollAnimator diceRollAnimator = null!;
    [Inject] private readonly BoardLoader boardLoader = null!;
    [Inject] private readonly Container container = null!;

    /// <summary>What was typed, as a face of a die.</summary>
    private int? ForcedRoll => forceRollInput.Text is { Length: > 0 } text ? Math.Clamp(int.TryParse(text, out int roll) ? roll : 0, 1, 6) : null;

    /// <summary>
    /// Takes the values from GenerateRolls and leaves the showing to the animator. With the single
    /// toggle on, only the first value is used. The log names the dice by side: for 2 and 5,
    /// REVERSED reports 2 as the upper die, and otherwise 5 is the upper.
    /// </summary>
    public void ThrowDice(int diceId, ControllerDirection direction)
    {
        int[] rolls = GenerateRolls();
        if (throwSingleDiceToggle.IsOn)
        {
            LogUtil.Log($"Rolled {Red(rolls[0])}");
            diceRollAnimator.PlayRollDie(diceId, rolls[0], direction, instant: false, onDone: null);
            return;
        }
        diceRollAnimator.PlayRollDice(diceId, rolls, direction, instant: false, onDone: null);
        var (upper, lower) = direction == ControllerDirection.REVERSED ? (rolls[0], rolls[1]) : (rolls[1], rolls[0]);
        LogUtil.Log($"Rolled {Red(upper)}(upper die), {Red(lower)}(lower die)");

        static string Red(int roll) => $"<b><color=red>{roll}</color></b>";
    }

    public void ClearAllEffectsAndDice() => diceRollAnimator.Clear(instant: true);

    protected override void OnStarted()
    {
        // The handler is given its own toggle, so that OnRollToggleChanged can switch on again the
        // very one that was just switched off.
        foreach (var side in new[] { rollFromLeftToggle, rollFromRightToggle }) side.ValueChanged += _ => OnRollToggleChanged(side);
        boardView.WhenSeen(() =>
        {
            boardView.PlayOpenAnimation();
            initialCameraAnimation.Play();
        });
        foreach (var dice in diceList.GetAllItems().OfType<Dice>().OrderByDescending(static dice => dice.Id))
            SimpleSceneObjectListItem.Add(diceListRoot, dice).Clicked += () => ThrowFromChosenSides(dice.Id);
        foreach (var board in boardList.GetAllItems().OfType<SelectableBoard>().OrderByDescending(static board => board.Id))
        {
            // A board without a texture path has no preset for Load to fetch, so it gets no row.
            if (board.BoardTexturePathInResources.Length > 0) SimpleSceneObjectListItem.Add(boardsListRoot, board).Clicked += () => Load(board);
        }
    }

    private int[] GenerateRolls()
    {
        // A typed value wins over chance and over the doubles toggle, and counts for both dice: 4
        // gives 4 and 4, 9 is clamped to 6, and text that is no number becomes 1. Only an empty
        // box leaves the choice to the toggle and to chance.
        int first = ForcedRoll ?? SharedRandom.Range(1, 7);
        return [first, ForcedRoll ?? (alwaysDoubleToggle.IsOn ? first : SharedRandom.Range(1, 7))];
    }

    /// <summary>Somebody has to throw.</summary>
    private void OnRollToggleChanged(Toggle changed)
    {
        // Setting IsOn may call this handler again, but then one side is on and nothing more
        // happens.
        if (!rollFromLeftToggle.IsOn && !rollFromRightToggle.IsOn) changed.IsOn = true;
    }

    private void ThrowFromChosenSides(int diceId)
    {
        // PlayRollDie only adds a die, so without this clearing single dice would pile up from
        // click to click.
        ClearAllEffectsAndDice();
        if (rollFromRightToggle.IsOn) ThrowDice(diceId, ControllerDirection.FORWARD);
        if (rollFromLeftToggle.IsOn) ThrowDice(diceId, ControllerDirection.REVERSED);
    }

    private void Load(SelectableBoard board)
    {
        // A path that leads to no preset ends here, before the screen or the board has been
        // touched.
        if (Resources.Load<BoardViewPreset>(board.BoardTexturePathInResources) is not { } preset) return;
        container.Inject(preset);
        pipCount.Style = pipCount.Style with { Color = preset.PipCountFontColor };
        // The fade must begin before the load, because Loaded ends it, and does so after a failure
        // too, so that the screen never stays covered.
        boardLoadingFade.FadeIn(FadeSeconds);
        boardLoader.LoadBoard(preset, Loaded, useLoadingDialog: false, this);

        void Loaded(AssetLoadingResult result)
        {
            boardLoadingFade.FadeOut(FadeSeconds);
            // The preset finishes its work on the board's scene object only once the load has
            // succeeded.
            if (result == AssetLoadingResult.SUCCESS) preset.PostSpawn(boardView.SceneObject);
            else EngineLog.Error($"Failed to load the board {board.LocalizedName}.");
        }
    }
}
