/*
 * Shows the stretch of a panorama that holds its first three windows, scaled to the card's width
 * within a rounded frame. A new place goes through ChangeContent, and Paint lays down the sky
 * colour first, so that the card is filled even while the picture is null.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>A place as a picture let into a panel: what its three rooms look at, in one piece.</summary>
public sealed class PanoramaCard : GrownGraphic
{
    /// <summary>
    /// From x 10 to 748, which takes in the window middles at 130, 379 and 628 but not the one at
    /// 877.
    /// </summary>
    private const float From = 10, Width = 738, Top = -12;

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private Panorama panorama = Panorama.HarbourCafe;

    public Panorama Panorama
    {
        get => panorama;
        set
        {
            ChangeContent(ref panorama, value);
            Grow();
        }
    }

    protected override IReadOnlyList<IPrepared> Materials => [panorama.Picture];

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        using var frame = Shape.Round(SKRect.Create(size), Theme.PanelRadius);
        using (canvas.At(0, 0))
        {
            canvas.ClipPath(frame, antialias: true);
            canvas.DrawColor(panorama.Air);
            canvas.Scale(size.Width / Width);
            if (panorama.Picture.Image is { } picture) canvas.DrawImage(picture, Panorama.Whole.Move(-From, -Top), Smooth);
        }
        canvas.Hollow(frame, 3, 4, Theme.Shadow.Alpha(0.35f));
    }
}
