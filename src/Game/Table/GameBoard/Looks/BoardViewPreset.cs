using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>How a table's board looks: its view, the materials on it, and the colour of the pip counts beside it.</summary>
public abstract class BoardViewPreset : LoadableAsset
{
    private const float WipeSeconds = 1, WipeWidth = 0.5f;

    public required string Name { get; init; }

    public SKColor PipCountFontColor { get; init; } = Theme.Ink;

    public required Template<GameBoardView> View { get; init; }

    /// <summary>Shows this look elsewhere; null when it has none at present.</summary>
    public abstract BoardSkin? GetMaterial();

    /// <summary>Dresses a new view.</summary>
    public abstract void PostSpawn(SceneObject spawnedView);

    /// <summary>Turns a board in use into this one, from one side to the other.</summary>
    public abstract void TryUpdateMaterial(SceneObject spawnedView, bool leftToRight);

    protected static void SetMaterial(SceneObject root, BoardSkin material, string relativePath) =>
        FindModel(root, relativePath).Material = material;

    protected static void TweenToMaterial(SceneObject root, BoardSkin material, string relativePath, bool leftToRight) =>
        FindModel(root, relativePath).WipeTo(material, WipeSeconds, WipeWidth, leftToRight);

    private static BoardModel FindModel(SceneObject root, string relativePath) =>
        (relativePath.Length == 0 ? root : root.Find(relativePath))?.GetComponent<BoardModel>()
        ?? throw new InvalidOperationException($"{root.Name} shows no material at \"{relativePath}\".");
}

/// <param name="Material">To be shown there.</param>
/// <param name="RelativePath">Below the view's root; empty for the root itself.</param>
public sealed record MaterialPathPair(BoardSkin Material, string RelativePath);

/// <summary>A look that comes with the program.</summary>
public sealed class BoardViewPresetFreeform : BoardViewPreset
{
    [Inject] private readonly PipColorChangeForwarder pipColorChangeForwarder = null!;

    public required IReadOnlyList<MaterialPathPair> MaterialsToSet { get; init; }

    public override bool NeedsPreload => false;

    public override BoardSkin? GetMaterial() => MaterialsToSet.Count > 0 ? MaterialsToSet[0].Material : null;

    public override void PostSpawn(SceneObject spawnedView)
    {
        foreach (var (material, path) in MaterialsToSet) SetMaterial(spawnedView, material, path);
    }

    public override void TryUpdateMaterial(SceneObject spawnedView, bool leftToRight)
    {
        pipColorChangeForwarder.Forward(PipCountFontColor);
        foreach (var (material, path) in MaterialsToSet) TweenToMaterial(spawnedView, material, path, leftToRight);
    }

    protected override void PerformAsyncPreload(Action<AssetLoadingResult> onComplete) { }
}
