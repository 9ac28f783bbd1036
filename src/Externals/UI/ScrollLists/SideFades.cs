using System.Numerics;
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>Beside a <see cref="ScrollView"/> that moves sideways: the row fades into the plaster at the ends where it goes on.</summary>
public sealed class SideFades : Component
{
    private const float Width = 36;

    private readonly Fade left = new(isLeft: true), right = new(isLeft: false);
    private ScrollView scroll = null!;

    protected override void OnStarted()
    {
        scroll = GetComponent<ScrollView>()!;
        this.Hang(Strip(left, At.BottomLeft, At.TopLeft, At.Left));
        this.Hang(Strip(right, At.BottomRight, At.TopRight, At.Right));
        scroll.ValueChanged += _ => Follow();
        scroll.Content.Reshaped += Follow;
        Follow();
    }

    private static ScreenObject Strip(Fade fade, Vector2 from, Vector2 to, Vector2 pivot) =>
        new("Fade") { Rect = { AnchorMin = from, AnchorMax = to, Pivot = pivot, SizeDelta = new(Width, 0) }, Components = [fade] };

    private void Follow()
    {
        float hidden = MathF.Max(0, scroll.Content.Width - scroll.Viewport.Width), before = hidden * scroll.HorizontalNormalizedPosition;
        left.Alpha = Math.Clamp(before / (Width / 2), 0, 1);
        right.Alpha = Math.Clamp((hidden - before) / (Width / 2), 0, 1);
    }

    private sealed class Fade : Graphic
    {
        private static readonly SKColor Ground = Theme.Plaster.Mix(Theme.PlasterLow, 0.5f);

        private readonly bool isLeft;

        public Fade(bool isLeft) => (this.isLeft, TakesPointer) = (isLeft, false);

        protected override object? Likeness => isLeft;

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            SKColor[] colors = isLeft ? [Ground, Ground.Alpha(0.8f), Ground.Alpha(0)] : [Ground.Alpha(0), Ground.Alpha(0.8f), Ground];
            using var area = Shape.Rectangle(SKRect.Create(size));
            using var blend = SKShader.CreateLinearGradient(default, new SKPoint(size.Width, 0), colors, SKShaderTileMode.Clamp);
            canvas.Fill(area, blend);
        }
    }
}
