using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// Fits the menu to the shape of the window. Wider than 16:9, its zones move apart a little and the rest is wall; narrower, the
/// arches grow taller. In a tall window the zones stand below each other: each has its <see cref="TallMenuPlace"/>.
/// </summary>
public sealed class MainMenuAspectRatioHandler : Component
{
    private const float Usual = 16 / 9f, Widest = 2.16f, Narrowest = 4 / 3f, Tolerance = 0.03f;
    private const float UsualWidth = 1280, WidestWidth = 1440, MostHeadroom = 120;
    private const int TileCount = 7;

    private bool areAdvertsFolded;

    /// <summary>The zones have to find their places.</summary>
    public event Action? Changed;

    /// <summary>What is as wide as the menu.</summary>
    public required IReadOnlyList<RectTransform> Rows { get; init; }

    /// <summary>The row of the arches.</summary>
    public required RectTransform ScrollView { get; init; }

    /// <summary>Those of the blue band, which move apart with it.</summary>
    public required RowLayout Tiles { get; init; }

    /// <summary>The cards beside the arches.</summary>
    public required ColumnLayout Cards { get; init; }

    /// <summary>A tall menu has no room for them unless it is broad; all that they show is reached elsewhere.</summary>
    public required SceneObject Adverts { get; init; }

    /// <summary>Set while the window is tall.</summary>
    public TallMenu? Tall { get; private set; }

    protected override void OnEnabled()
    {
        World.Display.Resized += UpdateAspectRatio;
        UpdateAspectRatio();
    }

    protected override void OnDisabled() => World.Display.Resized -= UpdateAspectRatio;

    private void UpdateAspectRatio()
    {
        var window = new Vector2(World.Display.Size.Width, World.Display.Size.Height);
        Tall = TallMenu.For(window);
        GetComponent<ScreenCanvas>()!.Reference = Tall?.Size ?? ScreenCanvas.UsualReference;
        bool folds = Tall is { IsBroad: false };
        Tiles.Enabled = Cards.Enabled = Tall is null;
        if (folds != areAdvertsFolded) (areAdvertsFolded, Adverts.Active) = (folds, !folds);
        Changed?.Invoke();
        if (Tall is null) FitWideWindow(window.X / window.Y);
    }

    private void FitWideWindow(float aspect)
    {
        if (MathF.Abs(aspect - Usual) < Tolerance) aspect = Usual;
        float width = MathF.Round(float.Lerp(UsualWidth, WidestWidth, Towards(Widest)));
        foreach (var row in Rows) row.Width = width;
        Tiles.Spacing = (width - (2 * Theme.ScreenMargin) - (TileCount * MenuMeasures.Tile.X)) / (TileCount - 1);
        ScrollView.Height = MenuMeasures.Arches + MenuMeasures.BelowArches + MathF.Round(MostHeadroom * Towards(Narrowest));

        float Towards(float end) => Math.Clamp((aspect - Usual) / (end - Usual), 0, 1);
    }
}
