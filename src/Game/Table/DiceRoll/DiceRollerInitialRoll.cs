using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The opening throw, repeated while it ties.</summary>
public sealed class DiceRollerInitialRoll : ZuvoBehaviour
{
    private const float TimeBetweenThrows = 1.5f, EffectSeconds = 3;

    [Inject] private readonly DiceRoller diceRoller = null!;
    [Inject] private readonly DiceRollAnimator diceRollAnimator = null!;
    [Inject] private readonly HUD hud = null!;

    public AudioUnit? DiceReRollSound { get; init; }

    public Template? DiceReRollEffectPerDice { get; init; }

    /// <param name="rolls">Every throw in order; only the last has two different dice.</param>
    /// <param name="onDone">The last one lies still.</param>
    public void RollInitialDice(List<int[]> rolls, Action onDone) => diceRoller.RollOneForEachPlayer(rolls[0], instant: false, () =>
    {
        var rest = rolls[1..];
        if (rest.Count == 0)
        {
            onDone();
            return;
        }
        hud.ShowInfoText(LocText.DICE_ROLL_REROLL_TEXT);
        DiceReRollSound?.Play();
        if (DiceReRollEffectPerDice is { } effect)
        {
            foreach (var place in diceRollAnimator.InitialDiceWorldPositions.Take(2)) diceRollAnimator.ShowEffect(effect, place, EffectSeconds);
        }
        RunAfter(TimeBetweenThrows, () => RollInitialDice(rest, onDone));
    });
}
