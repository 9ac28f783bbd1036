using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>What a row of a list lies on: plaster with a hairline below it, or the slab of one's own row.</summary>
public sealed class RowGround : Graphic
{
    private bool isOwn;

    public bool IsOwn { get => isOwn; set => ChangeContent(ref isOwn, value); }

    /// <summary>An own row that scrolls with the others keeps within their width, or the list would cut its ends.</summary>
    public bool IsInList { get; init; }

    /// <summary>Where the hairline begins and ends, from the row's edges.</summary>
    public (float Start, float End) Margins { get; init; } = (100, 12);

    // A hairline is quickly drawn; a picture as wide as the row is not quickly copied.
    protected override bool IsCached => isOwn;

    protected override object? Likeness => (isOwn, IsInList, Reading.IsFromRight);

    protected override float Overhang => isOwn ? 60 : 1;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        if (isOwn)
        {
            // It covers the scroll bar's lane too, so that it stands in the middle of the dialog.
            var (before, after) = IsInList ? (0f, 0f) : Reading.IsFromRight ? (12 + ScrollList.Lane, 12f) : (12f, 12 + ScrollList.Lane);
            using var slab = Shape.Round(new SKRect(-before, 0, size.Width + after, size.Height), Theme.WellRadius);
            if (!IsInList) canvas.Drop(slab, -3, 6, Theme.Shadow.Alpha(0.22f));
            canvas.Fill(slab, Theme.SeaDeep.Mix(Theme.Sea, 0.55f), Theme.SeaDeep);
            canvas.Rim(slab, 1.5f, SKColors.White.Alpha(0.6f), SKColors.White.Alpha(0));
            return;
        }
        var (left, right) = Reading.IsFromRight ? (Margins.End, Margins.Start) : Margins;
        using var brush = new SKPaint { IsAntialias = true, Color = Theme.Shadow.Alpha(0.12f) };
        canvas.DrawRect(new SKRect(left, size.Height - 0.75f, size.Width - right, size.Height + 0.75f), brush);
    }
}
