using System.Numerics;
using Engine;

namespace Externals;

/// <summary>
/// On a dialog's panel, or a part of it, that has another arrangement for windows hardly wider than high. The narrower panel is then
/// shown larger.
/// </summary>
/// <param name="arrange">Called with true when the window becomes tall, and with false when it is wide again.</param>
public sealed class TallDialog(Action<bool> arrange) : Component
{
    private const float Tall = 1.2f;

    private bool isTall;

    /// <summary>For small letters that the narrowest windows would shrink too much.</summary>
    public static TallDialog Letters(Label label, float size)
    {
        float usual = label.Style.Size;
        return new TallDialog(isTall => label.Style = label.Style with { Size = isTall ? size : usual });
    }

    /// <summary>For a panel that becomes narrower there, and keeps its height.</summary>
    public static TallDialog Width(float tall, float usual)
    {
        TallDialog onPanel = null!;
        return onPanel = new TallDialog(isTall => onPanel.Rect.Width = isTall ? tall : usual);
    }

    /// <summary>For a whole screen that is shown larger there, as its parts need less room.</summary>
    /// <param name="canvas">Of a screen that is usually drawn for the usual size.</param>
    /// <param name="tall">See <see cref="ScreenCanvas.Reference"/>.</param>
    public static TallDialog Reference(ScreenCanvas canvas, Vector2 tall) =>
        new(isTall => canvas.Reference = isTall ? tall : ScreenCanvas.UsualReference);

    /// <summary>As drawn on a design sheet on which screens run from the left.</summary>
    public static void Put(SceneObject part, float x, float y, float width, float height)
    {
        part.Rect.Box(x, y, width, height);
        Reading.TurnRound(part.Rect);
    }

    public static bool IsTall(Display display) => display.Size.Width < display.Size.Height * Tall;

    protected override void OnEnabled()
    {
        World.Display.Resized += Fit;
        Fit();
    }

    protected override void OnDisabled() => World.Display.Resized -= Fit;

    private void Fit()
    {
        if (IsTall(World.Display) == isTall) return;
        isTall = !isTall;
        arrange(isTall);
    }
}
