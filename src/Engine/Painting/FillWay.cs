/*
 * Narrows the canvas's clip to a share of a rectangle, so that what is painted afterwards shows
 * only in part: straight ways move one side of the rectangle, round ones cut a sector. The clip is
 * measured by the matrix set at the time of the call and lasts until the caller restores the
 * canvas.
 */
using SkiaSharp;

namespace Engine;

/// <summary>From where a graphic that is shown in part begins.</summary>
public enum FillWay { FromLeft, FromRight, FromBottom, FromTop, Clockwise, CounterClockwise }

internal static class Fills
{
    /// <summary>Leaves only this share of the rectangle open; round ones begin at the top.</summary>
    public static void ClipTo(SKCanvas canvas, SKRect whole, FillWay way, float share)
    {
        switch (way)
        {
            case FillWay.FromLeft:
                canvas.ClipRect(whole with { Right = whole.Left + (whole.Width * share) }, SKClipOperation.Intersect, antialias: true);
                break;
            case FillWay.FromRight:
                // The right side stays and the left one moves: from 10 to 110 with a share of
                // 0.25, the left side goes to 85.
                canvas.ClipRect(whole with { Left = whole.Right - (whole.Width * share) }, SKClipOperation.Intersect, antialias: true);
                break;
            case FillWay.FromBottom:
                canvas.ClipRect(whole with { Top = whole.Bottom - (whole.Height * share) }, SKClipOperation.Intersect, antialias: true);
                break;
            case FillWay.FromTop:
                canvas.ClipRect(whole with { Bottom = whole.Top + (whole.Height * share) }, SKClipOperation.Intersect, antialias: true);
                break;
            default:
                // A share of 0.25 sweeps 90 degrees. Graphic asks only for shares below 1, so the
                // sweep never becomes a full turn.
                using (var sector = Sector(whole, way == FillWay.Clockwise ? share * 360 : share * -360))
                    canvas.ClipPath(sector, SKClipOperation.Intersect, antialias: true);
                break;
        }
    }

    private static SKPath Sector(SKRect whole, float sweep)
    {
        // Large enough to hold the corners, too.
        float radius = whole.Width + whole.Height;
        using var path = new SKPathBuilder();
        path.MoveTo(whole.MidX, whole.MidY);
        // Zero degrees points right, so -90 is the top. Without a forced move, a line joins the
        // centre to the arc; closing the path draws the way back.
        path.ArcTo(new SKRect(whole.MidX - radius, whole.MidY - radius, whole.MidX + radius, whole.MidY + radius), -90, sweep, false);
        path.Close();
        return path.Detach();
    }
}
