using Engine;
using SkiaSharp;

namespace Game;

/// <summary>A small checker among the words of a screen: whose it is, is seen by its colour.</summary>
public sealed class CheckerGraphic : Graphic
{
    private CheckerSkin skin = CheckerSkin.Pearl;

    public CheckerSkin Skin { get => skin; set => ChangeContent(ref skin, value); }

    protected override object? Likeness => skin;

    protected override float Overhang => Rect.Width * 0.5f;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        canvas.Translate(size.Width / 2, size.Height / 2);
        canvas.Scale(size.Width / (2 * BoardPlan.CheckerRadius));
        CheckerPainter.Paint(canvas, skin);
    }
}
