using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>How far something has come. What was gained just now can be shown in lemon at its end.</summary>
public sealed class ProgressBar : Graphic, IFillable
{
    private float fillAmount, gained;
    private SKColor tone = Theme.Bloom;

    /// <summary>From 0 to 1, the gain included.</summary>
    public float FillAmount { get => fillAmount; set => ChangeContent(ref fillAmount, Math.Clamp(value, 0, 1)); }

    public float Gained { get => gained; set => ChangeContent(ref gained, Math.Clamp(value, 0, 1)); }

    public SKColor Tone { get => tone; set => ChangeContent(ref tone, value); }

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        float height = size.Height;
        using var track = Shape.Round(SKRect.Create(size), height / 2);
        canvas.Fill(track, Theme.Well.Tint(-0.06f), Theme.Well);
        canvas.Hollow(track, 1.5f, 1.5f, Theme.Shadow.Alpha(0.30f));
        if (fillAmount <= 0) return;
        // A bar shorter than it is high would not be round any more: it comes out of the end of the track instead.
        float end = size.Width * fillAmount;
        using var done = Shape.Round(new SKRect(MathF.Min(0, end - height), 0, end, height), height / 2);
        canvas.Save();
        canvas.ClipPath(track, antialias: true);
        if (Reading.IsFromRight) canvas.Scale(-1, 1, size.Width / 2, 0);
        canvas.Fill(done, tone.Tint(0.22f), tone);
        if (gained > 0)
        {
            canvas.Save();
            var news = new SKRect(size.Width * (fillAmount - gained), 0, size.Width, height);
            canvas.ClipRect(news, SKClipOperation.Intersect, antialias: true);
            canvas.Fill(done, Theme.Lemon.Tint(0.2f), Theme.Lemon);
            canvas.Restore();
        }
        canvas.Rim(done, 1.2f, SKColors.White.Alpha(0.6f), SKColors.White.Alpha(0));
        canvas.Restore();
    }
}
