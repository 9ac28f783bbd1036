using Engine;
using SkiaSharp;

namespace Game;

/// <summary>A player's frame. It lies over his picture, in the same rectangle, and reaches beyond it.</summary>
public sealed class AvatarFrameGraphic : Graphic
{
    private int frameId;

    /// <summary>One that this program doesn't know changes nothing.</summary>
    public int FrameId
    {
        get => frameId;
        set => ChangeContent(ref frameId, FrameDesigns.IsKnown(value) ? value : frameId);
    }

    protected override object? Likeness => FrameDesigns.Of(frameId);

    protected override float Overhang => Rect.Width * 0.4f;

    protected override void Paint(SKCanvas canvas, SKSize size) => FrameDesigns.Of(frameId)
        .Paint(canvas, size.Width / 2, size.Height / 2, MathF.Min(size.Width, size.Height) * FrameDesigns.Spread, shadow: false);
}
