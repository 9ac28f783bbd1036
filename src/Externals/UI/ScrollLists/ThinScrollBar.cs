using System.Diagnostics.CodeAnalysis;
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>A fine line that shows which part of a list is seen. It can be dragged, and hides when all is seen.</summary>
public sealed class ThinScrollBar : ScrollBar
{
    private readonly ScreenObject track;

    [SetsRequiredMembers]
    public ThinScrollBar()
    {
        var handle = new ScreenObject("Handle") { Fill = new(0), Components = [new Bar { Tone = Theme.Sea }] };
        track = new ScreenObject("Track") { Fill = new(0), Components = [new Bar { Tone = Theme.Well }], Children = [handle] };
        Handle = handle.Rect;
        TakesFocus = false;
    }

    protected override void OnCreated() => this.Hang(track);

    protected override void ShowHandle()
    {
        base.ShowHandle();
        track.Active = Shown < 0.999f;
    }

    private sealed class Bar : Graphic
    {
        public SKColor Tone { get; init; }

        protected override bool IsCached => false;

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            using var brush = new SKPaint { IsAntialias = true, Color = Tone };
            canvas.DrawRoundRect(SKRect.Create(size), size.Width / 2, size.Width / 2, brush);
        }
    }
}
