using SkiaSharp;

namespace Engine;

/// <summary>Something drawn by code: <c>new Painted { Draw = Kit.Panel }</c>.</summary>
public sealed class Painted : Graphic
{
    private Action<SKCanvas, SKSize>? draw;
    private float reach;

    /// <summary>Draws in the rectangle's units; y runs down from its upper left corner.</summary>
    public Action<SKCanvas, SKSize>? Draw { get => draw; set => ChangeContent(ref draw, value); }

    /// <summary>How far the drawing's shadows reach beyond the rectangle.</summary>
    public float Reach { get => reach; set => ChangeContent(ref reach, value); }

    /// <summary>Draws anew in each frame instead of copying a picture: for flat colours, and for what never stands still.</summary>
    public bool Live { get; set; }

    protected override float Overhang => reach;

    protected override bool IsCached => !Live;

    protected override void Paint(SKCanvas canvas, SKSize size) => draw?.Invoke(canvas, size);
}
