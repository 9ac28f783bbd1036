/*
 * Shows one checker in the scene, with its skin, flash, layer, shadow and trail. SetChecker picks
 * a plain and a highlighted skin by the checker's colour and keeps both; SetIndicateFlashEffect
 * then switches between them. Flights and GameChecker.PostDrop reach it through ICheckerView when
 * a checker takes off or lands.
 */
using Board;
using Engine;
using Externals;

namespace Game;

/// <inheritdoc/>
public sealed class CheckerView : ZuvoBehaviour, ICheckerView
{
    [Inject] private readonly Container diContainer = null!;
    [Inject] private readonly CheckerViewMaterialVariationStorage materialVariationStorage = null!;
    private CheckerSkin? currentMaterial, currentHighlightedMaterial;
    private bool indicateFlashOn;

    public required CheckerModel MeshRenderer { get; init; }

    /// <summary>Turned by chance, so that no two checkers look the same.</summary>
    public required Transform ModelTransform { get; init; }

    public required Template<ShadowPlane> ShadowPlaneTemplate { get; init; }

    public required TrailController Trail { get; init; }

    /// <summary>
    /// Read when SetChecker runs, so a skin must be set before that call; a later change waits for
    /// the next one.
    /// </summary>
    public CheckerSkin WhiteMaterial { get; set; } = CheckerSkin.Pearl;

    public CheckerSkin BlackMaterial { get; set; } = CheckerSkin.Aegean;

    public Checker? Tile { get; private set; }

    public void SetChecker(Checker tile)
    {
        Tile = tile;
        var (white, black) = materialVariationStorage.CreateVariations(WhiteMaterial, BlackMaterial);
        (currentMaterial, currentHighlightedMaterial) = tile.Color == CheckerColor.White ? (WhiteMaterial, white) : (BlackMaterial, black);
        TryRevertToSharedMaterial();
    }

    public void SetIndicateFlashEffect(bool on)
    {
        indicateFlashOn = on;
        MeshRenderer.Material = on ? currentHighlightedMaterial : currentMaterial;
    }

    public void SetLayer(CheckerLayer layer)
    {
        // An unknown layer throws here, before the scene object or the mesh has changed.
        SceneObject.SetLayerRecursively(LayerNames.Index(layer switch
        {
            CheckerLayer.DEFAULT => Layers.Default,
            CheckerLayer.RAISED => Layers.RaisedTiles,
            _ => throw new ArgumentOutOfRangeException(nameof(layer), layer, "A checker lies on the board or is raised."),
        }));
        MeshRenderer.SetRaised(layer == CheckerLayer.RAISED);
    }

    public void SwitchToHighQuality() { }

    public void SwitchToNormalQuality() => TryRevertToSharedMaterial();

    public SceneObject GetSceneObject() => SceneObject;

    public void StartTrail() => Trail.StartTrail();

    public void StopTrail() => Trail.StopTrail();

    protected override void OnCreated()
    {
        diContainer.Create(ShadowPlaneTemplate).Target = Transform;
        // The turn goes on ModelTransform because flights and GameBoard.PlaceCheckerTo overwrite
        // the rotation of Transform.
        ModelTransform.LocalRotation = Angles.FromEuler(0, SharedRandom.Range(0, 360), 0);
    }

    private void TryRevertToSharedMaterial()
    {
        // PostDrop gets here on landing; without this check it would put out a flash that is still
        // on.
        if (!indicateFlashOn) MeshRenderer.Material = currentMaterial;
    }
}
