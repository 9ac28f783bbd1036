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
    private Panel? panel;

    protected override void OnStarted()
    {
        (scroll, panel) = (GetComponent<ScrollView>()!, SceneObject.GetComponentInParent<Panel>());
        this.Hang(Strip(left, At.BottomLeft, At.TopLeft, At.Left));
        this.Hang(Strip(right, At.BottomRight, At.TopRight, At.Right));
        scroll.ValueChanged += _ => Follow();
        scroll.Content.Reshaped += Follow;
        panel?.Rect.Reshaped += Follow;
        Follow();
    }

    private static ScreenObject Strip(Fade fade, Vector2 from, Vector2 to, Vector2 pivot) =>
        new("Fade") { Rect = { AnchorMin = from, AnchorMax = to, Pivot = pivot, SizeDelta = new(Width, 0) }, Components = [fade] };

    private void Follow()
    {
        float hidden = MathF.Max(0, scroll.Content.Width - scroll.Viewport.Width), before = hidden * scroll.HorizontalNormalizedPosition;
        left.Alpha = Math.Clamp(before / (Width / 2), 0, 1);
        right.Alpha = Math.Clamp((hidden - before) / (Width / 2), 0, 1);
        if (panel is { Rect.Height: > 0 }) left.Ground = right.Ground = (GroundAt(Rect.Bounds.Max.Y), GroundAt(Rect.Bounds.Min.Y));
    }

    /// <summary>A panel darkens a little from its top to its foot.</summary>
    private SKColor GroundAt(float y)
    {
        float fromTop = panel!.Rect.Bounds.Max.Y - panel.Transform.InverseTransformPoint(Transform.TransformPoint(new(0, y, 0))).Y;
        return Theme.Plaster.Mix(Theme.PlasterLow, fromTop / panel.Rect.Height);
    }

    private sealed class Fade : Graphic
    {
        private readonly bool isLeft;
        private (SKColor Top, SKColor Foot) ground = (Theme.Plaster, Theme.PlasterLow);

        public Fade(bool isLeft) => (this.isLeft, TakesPointer) = (isLeft, false);

        public (SKColor Top, SKColor Foot) Ground { get => ground; set => ChangeContent(ref ground, value); }

        protected override object? Likeness => (isLeft, ground);

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            SKColor[] shares = [SKColors.Black, SKColors.Black.Alpha(0.8f), SKColors.Transparent];
            using var area = Shape.Rectangle(SKRect.Create(size));
            using var fade = SKShader.CreateLinearGradient(
                new SKPoint(isLeft ? 0 : size.Width, 0), new SKPoint(isLeft ? size.Width : 0, 0), shares, SKShaderTileMode.Clamp);
            canvas.SaveLayer();
            canvas.Fill(area, ground.Top, ground.Foot);
            canvas.Fill(area, fade, SKBlendMode.DstIn);
            canvas.Restore();
        }
    }
}
