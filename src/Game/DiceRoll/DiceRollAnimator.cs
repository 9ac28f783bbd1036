using Board;
using Engine;
using Externals;

namespace Game;

/// <summary>Throws the dice that the game has decided on.</summary>
public sealed class DiceRollAnimator : Component
{
    /// <param name="diceId">How the dice look.</param>
    /// <param name="rolls">Two values.</param>
    /// <param name="direction">Whose throw.</param>
    /// <param name="instant">Shows them lying.</param>
    /// <param name="onDone">They lie still.</param>
    public void PlayRollDice(int diceId, int[] rolls, ControllerDirection direction, bool instant, Action? onDone) => throw new NotImplementedException();

    /// <summary>One die, for the opening throw.</summary>
    public void PlayRollDie(int diceId, int roll, ControllerDirection direction, bool instant, Action? onDone) => throw new NotImplementedException();

    public void Clear(bool instant) => throw new NotImplementedException();
}

/// <summary>The opening throw, repeated while it ties.</summary>
public sealed class DiceRollerInitialRoll : ZuvoBehaviour
{
    /// <param name="rolls">Every throw in order; only the last has two different dice.</param>
    /// <param name="onDone">The last one lies still.</param>
    public void RollInitialDice(List<int[]> rolls, Action onDone) => throw new NotImplementedException();
}
