using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>Shows what the <see cref="VideoPlayer"/> beside or above it plays, as large as fits and as sharp as the window.</summary>
public sealed class RawImageVideoPlayer : Graphic
{
    private VideoPlayer player = null!;
    private bool wasSeen = true;

    /// <summary>Shown until the video is prepared.</summary>
    public Picture? FirstFrameTexture { get; init; }

    public float Radius { get; init; }

    /// <summary>Of a frame's longer side, in pixels of the window. Where it would be larger, fewer are painted, and stretched.</summary>
    public float MostPixels { get; init; } = float.PositiveInfinity;

    protected override bool IsCached => false;

    protected override void OnCreated()
    {
        player = SceneObject.GetComponentInParent<VideoPlayer>()!;
        player.FrameChanged += () =>
        {
            // On a page that is turned away, a video must not keep the whole screen painting.
            if (wasSeen) Invalidate();
            wasSeen = false;
        };
    }

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        wasSeen = true;
        if (player.Clip is not { } clip)
        {
            FirstFrameTexture?.Paint(canvas, SKRect.Create(size));
            return;
        }
        var place = SKRect.Create(size).AspectFit(new SKSize(clip.Width, clip.Height));
        using var frame = new SKRoundRect(place, Radius);
        canvas.ClipRoundRect(frame, antialias: true);
        float longest = MathF.Max(place.Width, place.Height) * canvas.TotalMatrix.ScaleX;
        if (longest > MostPixels) PaintSmaller(canvas, place, clip, canvas.TotalMatrix.ScaleX * MostPixels / longest);
        else
        {
            canvas.Translate(place.Left, place.Top);
            canvas.Scale(place.Width / clip.Width);
            player.Paint(canvas);
        }
    }

    private void PaintSmaller(SKCanvas canvas, SKRect place, VideoClip clip, float scale)
    {
        var pixels = new SKImageInfo(Math.Max(1, (int)(place.Width * scale)), Math.Max(1, (int)(place.Height * scale)));
        using var surface = SKSurface.Create(pixels);
        surface.Canvas.Scale((float)pixels.Width / clip.Width, (float)pixels.Height / clip.Height);
        player.Paint(surface.Canvas);
        using var frame = surface.Snapshot();
        canvas.DrawImage(frame, place, new SKSamplingOptions(SKFilterMode.Linear));
    }
}
