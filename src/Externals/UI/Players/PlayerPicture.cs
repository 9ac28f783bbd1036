using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>A player's portrait in a circle.</summary>
public sealed class PlayerPicture : Graphic
{
    private IPortrait? portrait;
    private SKColor? ring;
    private bool isCrowned;

    public IPortrait? Portrait { get => portrait; set => ChangeContent(ref portrait, value); }

    /// <summary>A rim round the picture: white on colours, lemon for winners.</summary>
    public SKColor? Ring { get => ring; set => ChangeContent(ref ring, value); }

    /// <summary>Stands in a wreath of olive.</summary>
    public bool IsCrowned { get => isCrowned; set => ChangeContent(ref isCrowned, value); }

    protected override object? Likeness => (portrait?.Likeness, ring, isCrowned);

    protected override float Overhang => isCrowned ? Rect.Width * 0.5f : 8;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        float x = size.Width / 2, y = size.Height / 2, radius = MathF.Min(x, y);
        if (isCrowned) Olive.Wreath(canvas, x, y, radius * 1.28f);
        if (ring is { } color)
        {
            using var rim = Shape.Circle(x, y, radius);
            canvas.Drop(rim, 3, 4, Theme.Shadow.Alpha(0.32f));
            canvas.Fill(rim, color.Tint(0.3f), color);
            radius -= MathF.Max(2.5f, radius * 0.075f);
        }
        if (portrait is not null)
        {
            portrait.Paint(canvas, x, y, radius);
            return;
        }
        using var empty = Shape.Circle(x, y, radius);
        Surfaces.Groove(canvas, empty, Theme.Well);
        canvas.Sign(Signs.Person, x, y, Theme.InkSoft.Alpha(0.6f), radius * 1.1f);
    }
}
