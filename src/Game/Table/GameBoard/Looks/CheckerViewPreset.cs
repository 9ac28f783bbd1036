/*
 * Holds what one look of checkers needs, a view template and a skin for either colour; PostSpawn
 * must run on each spawned view to hand it both skins.
 */
using Engine;

namespace Game;

/// <summary>How a table's checkers look.</summary>
public sealed class CheckerViewPreset
{
    public required Template<CheckerView> View { get; init; }

    public required CheckerSkin WhiteMaterial { get; init; }

    public required CheckerSkin BlackMaterial { get; init; }

    /// <summary>Dresses a new view.</summary>
    public void PostSpawn(CheckerView spawnedView)
    {
        spawnedView.WhiteMaterial = WhiteMaterial;
        spawnedView.BlackMaterial = BlackMaterial;
    }
}
