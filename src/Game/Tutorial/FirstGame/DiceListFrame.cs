using Engine;

namespace Game;

/// <summary>Frames the dice of the player's turn: one row, or the two of a double.</summary>
public sealed class DiceListFrame : Component
{
    [Inject] private readonly HUD hud = null!;

    public required SceneObject OneRow { get; init; }

    public required SceneObject TwoRows { get; init; }

    protected override void OnEnabled()
    {
        bool isDouble = hud.DiceRollList.Player.Items[^1].IsShown;
        (OneRow.Active, TwoRows.Active) = (!isDouble, isDouble);
    }
}
