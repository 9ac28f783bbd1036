using System.Numerics;
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>Darkens its rectangle, usually a whole screen, but for one round opening. It lets the pointer through.</summary>
public sealed class CircleHighlight : Component
{
    private const float ShowTime = 0.5f, HideTime = 0.3f, ReferenceHeight = 1080;

    private readonly Cover cover = new() { Alpha = 0, TakesPointer = false };
    private readonly ScreenObject coverPlace;
    private bool shown;

    public CircleHighlight() => coverPlace = new ScreenObject("Cover") { Fill = new(0), Components = [cover] };

    public float GlobalAlpha { get => cover.Alpha; set => cover.Alpha = value; }

    /// <summary>The opening as it is now, in screen points.</summary>
    public (Vector2 Center, float Diameter) Opening => (cover.Look.Center, cover.Look.Diameter);

    /// <summary>The opening closes in on a place; if it is open already, it glides there.</summary>
    /// <param name="screenPos">Its middle.</param>
    /// <param name="diameter">In pixels of a screen 1080 high.</param>
    /// <param name="borderRadius">The width of its rim, in pixels.</param>
    public void Show(Vector2 screenPos, float diameter, float borderRadius)
    {
        float size = diameter / ReferenceHeight * World.Display.Size.Height;
        var start = cover.Look with { Border = borderRadius };
        if (!shown || start.Clearness == 0) start = start with { Center = screenPos, Diameter = 2 * size, Clearness = shown ? 0 : 1 };
        shown = true;
        Move(start, start with { Center = screenPos, Diameter = size, Clearness = 1 }, alpha: 1, ShowTime);
    }

    /// <summary>No opening at all.</summary>
    public void ShowCoverAll()
    {
        var closed = cover.Look with { Clearness = 0 };
        Move(shown ? cover.Look : closed, closed, alpha: 1, HideTime);
        shown = true;
    }

    public void Hide()
    {
        if (!shown) return;
        shown = false;
        Move(cover.Look, cover.Look with { Diameter = World.Display.Size.Width }, alpha: 0, HideTime);
    }

    public void SetProperties(SKColor colorInside, SKColor colorBorder, float borderThickness) =>
        cover.Look = cover.Look with { Inside = colorInside, Rim = colorBorder, Border = borderThickness };

    public void SetDefaultOutsideColor(SKColor colorOutside) => cover.Look = cover.Look with { Outside = colorOutside };

    protected override void OnCreated() => this.Hang(coverPlace, below: true);

    private void Move(CoverLook start, CoverLook to, float alpha, float seconds)
    {
        Tweens.Kill(cover);
        cover.Look = start;
        cover.FadeTo(alpha, seconds).Ease(Ease.OutSine);
        Tweens.Value(0f, 1f, seconds, share => cover.Look = cover.Look with
        {
            Center = Vector2.Lerp(start.Center, to.Center, share),
            Diameter = float.Lerp(start.Diameter, to.Diameter, share),
            Clearness = float.Lerp(start.Clearness, to.Clearness, share),
        }).For(cover).Ease(Ease.OutSine);
    }

    /// <summary>Lengths are in pixels. With a clearness of 0 the opening is as dark as all round it.</summary>
    private readonly record struct CoverLook(
        Vector2 Center, float Diameter, float Border, float Clearness, SKColor Inside, SKColor Rim, SKColor Outside);

    /// <summary>A few flat shapes: drawing them costs less than copying a picture of the whole screen.</summary>
    private sealed class Cover : Graphic
    {
        private CoverLook look = new() { Inside = Theme.Shadow.Alpha(0), Rim = Theme.Lemon, Outside = Theme.Shadow.Alpha(0.8f) };

        public CoverLook Look { get => look; set => Change(ref look, value); }

        protected override bool IsCached => false;

        protected override void Paint(SKCanvas canvas, SKSize size) => Paint(canvas, size, opacity: 1);

        protected override void Paint(SKCanvas canvas, SKSize size, SKPaint brush) => Paint(canvas, size, brush.Color.Alpha / 255f);

        private void Paint(SKCanvas canvas, SKSize size, float opacity)
        {
            var center = Rect.FromScreen(look.Center);
            float unit = Vector2.Distance(center, Rect.FromScreen(look.Center + Vector2.UnitX));
            float x = center.X - Rect.Bounds.Min.X, y = Rect.Bounds.Max.Y - center.Y, radius = look.Diameter / 2 * unit;
            using var opening = Shape.Circle(x, y, radius);
            using var all = Shape.Rectangle(SKRect.Create(size));
            canvas.Save();
            canvas.ClipPath(opening, SKClipOperation.Difference, antialias: true);
            canvas.Fill(all, Faded(look.Outside, opacity));
            canvas.Restore();
            canvas.Fill(opening, Faded(look.Outside, opacity * (1 - look.Clearness)));
            canvas.Fill(opening, Faded(look.Inside, opacity * look.Clearness));
            if (look.Border > 0) canvas.Line(opening, look.Border * unit, Faded(look.Rim, opacity * look.Clearness));
        }

        private static SKColor Faded(SKColor color, float share) => color.Alpha(color.Alpha / 255f * share);
    }
}
