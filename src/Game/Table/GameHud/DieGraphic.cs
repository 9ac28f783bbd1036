using Engine;
using SkiaSharp;

namespace Game;

/// <summary>A die seen from above, among the signs of a screen.</summary>
public sealed class DieGraphic : Graphic
{
    /// <summary>Of the sheet on which dice are painted: the die itself, without its shadow.</summary>
    private const float Die = 56;

    private int value = 1;

    public int Value { get => value; set => ChangeContent(ref this.value, value); }

    protected override object? Likeness => value;

    protected override float Overhang => Rect.Width * (DicePainter.Sheet - Die) / (2 * Die);

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        canvas.Translate(size.Width / 2, size.Height / 2);
        canvas.Scale(size.Width / Die);
        DicePainter.PaintDie(canvas, value, 0);
    }
}
