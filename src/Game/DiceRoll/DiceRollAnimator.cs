using System.Numerics;
using Board;
using Engine;
using Externals;

namespace Game;

/// <summary>Throws the dice that the game has decided on.</summary>
public sealed class DiceRollAnimator : ZuvoBehaviour
{
    /// <summary>Seconds in which the eye finds them.</summary>
    private const float ReadingTime = 0.6f;

    private const float MiddleOfHalf = 4.7f, HalfGap = 0.9f;

    private readonly List<SceneObject> dice = [];
    [Inject] private readonly Container container = null!;

    /// <param name="diceId">How the dice look.</param>
    /// <param name="rolls">Two values.</param>
    /// <param name="direction">Whose throw.</param>
    /// <param name="instant">Shows them lying.</param>
    /// <param name="onDone">They lie still.</param>
    public void PlayRollDice(int diceId, int[] rolls, ControllerDirection direction, bool instant, Action? onDone)
    {
        Clear(instant);
        Put(rolls[0], SideOf(direction) - HalfGap);
        Put(rolls[1], SideOf(direction) + HalfGap);
        Tell(instant, onDone);
    }

    /// <summary>One die, for the opening throw.</summary>
    public void PlayRollDie(int diceId, int roll, ControllerDirection direction, bool instant, Action? onDone)
    {
        Put(roll, SideOf(direction));
        Tell(instant, onDone);
    }

    public void Clear(bool instant)
    {
        dice.ForEach(static die => die.Destroy());
        dice.Clear();
    }

    private void Put(int roll, float x)
    {
        var die = container.CreateTree(Resources.Load<Template>("Views/Dice/dice_0")!, Transform);
        die.Transform.Position = new Vector3(x, DieLook.RestHeight, 0);
        die.Transform.Rotation = Angles.FromEuler(DieLook.Rotations.GetRotation(roll));
        container.Create(DieLook.Shadow, Transform).Target = die.Transform;
        dice.Add(die);
    }

    private void Tell(bool instant, Action? onDone)
    {
        if (onDone is null) return;
        if (instant) onDone();
        else RunAfter(ReadingTime, onDone);
    }

    private static float SideOf(ControllerDirection direction) => direction == ControllerDirection.FORWARD ? MiddleOfHalf : -MiddleOfHalf;
}

/// <summary>The opening throw, repeated while it ties.</summary>
public sealed class DiceRollerInitialRoll : ZuvoBehaviour
{
    private const float TimeBetweenThrows = 1;

    [Inject] private readonly DiceRollAnimator diceRollAnimator = null!;

    /// <param name="rolls">Every throw in order; only the last has two different dice.</param>
    /// <param name="onDone">The last one lies still.</param>
    public void RollInitialDice(List<int[]> rolls, Action onDone) => Roll(rolls, 0, onDone);

    private void Roll(List<int[]> rolls, int index, Action onDone)
    {
        if (index == rolls.Count)
        {
            onDone();
            return;
        }
        diceRollAnimator.Clear(instant: false);
        diceRollAnimator.PlayRollDie(0, rolls[index][0], ControllerDirection.FORWARD, instant: false, null);
        diceRollAnimator.PlayRollDie(0, rolls[index][1], ControllerDirection.REVERSED, instant: false, () => RunAfter(TimeBetweenThrows, () => Roll(rolls, index + 1, onDone)));
    }
}
