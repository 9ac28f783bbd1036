using Engine;
using Externals;

namespace Game;

/// <summary>
/// Fits the menu to the shape of the window. Wider than 16:9, its zones move apart a little and the rest is wall; narrower, the
/// arches grow taller.
/// </summary>
public sealed class MainMenuAspectRatioHandler : Component
{
    private const float Usual = 16 / 9f, Widest = 2.16f, Narrowest = 4 / 3f, Tolerance = 0.03f;
    private const float UsualWidth = 1280, WidestWidth = 1440, MostHeadroom = 120;
    private const int TileCount = 7;

    /// <summary>What is as wide as the menu.</summary>
    public required IReadOnlyList<RectTransform> Rows { get; init; }

    /// <summary>The row of the arches.</summary>
    public required RectTransform ScrollView { get; init; }

    /// <summary>Those of the blue band, which move apart with it.</summary>
    public required RowLayout Tiles { get; init; }

    protected override void OnEnabled()
    {
        World.Display.Resized += UpdateAspectRatio;
        UpdateAspectRatio();
    }

    protected override void OnDisabled() => World.Display.Resized -= UpdateAspectRatio;

    private void UpdateAspectRatio()
    {
        float aspect = (float)World.Display.Size.Width / World.Display.Size.Height;
        if (MathF.Abs(aspect - Usual) < Tolerance) aspect = Usual;
        float width = MathF.Round(float.Lerp(UsualWidth, WidestWidth, Towards(Widest)));
        foreach (var row in Rows) row.Width = width;
        Tiles.Spacing = (width - (2 * Theme.ScreenMargin) - (TileCount * MenuMeasures.Tile.X)) / (TileCount - 1);
        ScrollView.Height = MenuMeasures.Arches + MenuMeasures.BelowArches + MathF.Round(MostHeadroom * Towards(Narrowest));

        float Towards(float end) => Math.Clamp((aspect - Usual) / (end - Usual), 0, 1);
    }
}
