using System.Numerics;
using Engine;

namespace Externals;

/// <summary>
/// Shows a dialog as large as it fits, where the window is smaller than screens are drawn for or has another shape: a panel in the
/// middle needn't shrink with what would stand beside it.
/// </summary>
public sealed class DialogFit : Component
{
    /// <summary>Round the panel, for its shadow and what looks over its edges.</summary>
    private static readonly Vector2 Margin = new(16, 44);

    private ScreenCanvas canvas = null!;

    public required RectTransform Panel { get; init; }

    /// <summary>Of a panel that is as wide as the window allows, and fills it.</summary>
    public static float HeightFor(float width, Display display) =>
        ((width + (2 * Margin.X)) * display.Size.Height / display.Size.Width) - (2 * Margin.Y);

    protected override void OnCreated() => canvas = GetComponent<ScreenCanvas>()!;

    protected override void OnEnabled()
    {
        World.Display.Resized += Fit;
        Panel.Reshaped += Fit;
        Fit();
    }

    protected override void OnDisabled()
    {
        World.Display.Resized -= Fit;
        Panel.Reshaped -= Fit;
    }

    private void Fit()
    {
        // One that fills the screen takes whatever there is.
        if (Panel.AnchorMin != Panel.AnchorMax) return;
        var window = new Vector2(World.Display.Size.Width, World.Display.Size.Height) / World.Display.Density;
        var room = window / (Panel.Size + (2 * Margin));
        canvas.LeastScale = MathF.Min(1, MathF.Min(room.X, room.Y));
    }
}
