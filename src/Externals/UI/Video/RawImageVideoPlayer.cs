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
        canvas.Translate(place.Left, place.Top);
        canvas.Scale(place.Width / clip.Width);
        player.Paint(canvas);
    }
}
