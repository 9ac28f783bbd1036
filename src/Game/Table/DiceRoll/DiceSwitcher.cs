using Engine;
using Externals;

namespace Game;

/// <summary>Holds the model of a die, and exchanges it when another look is thrown.</summary>
public sealed class DiceSwitcher : Component
{
    [Inject] private readonly DiceViewProvider diceViewProvider = null!;
    [Inject] private readonly Container container = null!;

    /// <summary>Shown until the first look is set.</summary>
    public SceneObject? PlaceholderDice { get; init; }

    /// <summary>Makes a new model for every throw, also of the same look.</summary>
    public bool DestroyPreviousEachTime { get; init; }

    public SceneObject? CurrentDice { get; private set; }

    public int CurrentDiceId { get; private set; } = -1;

    /// <returns>Whether the model was exchanged.</returns>
    public bool SetDice(int diceId)
    {
        if (diceId == CurrentDiceId && !DestroyPreviousEachTime) return false;
        PlaceholderDice?.Active = false;
        CurrentDice?.Destroy();
        CurrentDice = null;
        if (diceViewProvider.GetTemplate(diceId) is { } template)
        {
            CurrentDice = container.CreateTree(template, Transform);
            CurrentDiceId = diceId;
        }
        else
        {
            LogUtil.LogError($"The model of the dice {diceId} is missing.");
        }
        return true;
    }
}
