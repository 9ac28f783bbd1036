using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>A photo under a window in the middle of this rectangle. It is dragged and zoomed, and always covers the window.</summary>
public sealed class ImageCropper : Graphic, IDrag
{
    private const float MaxScale = 1.2f;

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    private Picture? photo;

    /// <summary>The photo's size at a scale of 1: its pixels, evenly enlarged if they wouldn't fill the window.</summary>
    private Vector2 fullSize;
    private float scale, minScale;
    private bool allowChanges = true;

    public event Action? OnImageDragged;

    /// <summary>The side of the square that is kept.</summary>
    public required float Window { get; init; }

    /// <summary>From 0, where the photo just fills the window, to 1.</summary>
    public required Slider Zoom { get; init; }

    /// <summary>From the window's middle to the photo's; y counts upwards.</summary>
    public Vector2 Offset { get; private set; }

    /// <summary>How far an oblong photo can move when it isn't zoomed.</summary>
    public float MaxPossibleOffsetFromMiddleOnFullScale => MathF.Abs(fullSize.X - fullSize.Y) * minScale / 2;

    protected override bool IsCached => false;

    public void Show(Picture picture)
    {
        photo = picture;
        var pixels = new Vector2(picture.Image.Width, picture.Image.Height);
        fullSize = pixels * MathF.Max(1, Window / MathF.Min(pixels.X, pixels.Y));
        scale = minScale = Window / MathF.Min(fullSize.X, fullSize.Y);
        Zoom.SetQuietly(0);
        MoveTo(Vector2.Zero);
    }

    public void StopAllowingChanges() => (allowChanges, Zoom.Interactable) = (false, false);

    /// <summary>What the window shows, with this many pixels a side.</summary>
    public Picture GetClippedTexture(int side) => PictureComposer.Compose(new Vector2(side), 1, canvas =>
    {
        canvas.Scale(side / Window);
        PaintPhoto(canvas, Window / 2, Window / 2);
    });

    public void OnDrag(PointerEvent e)
    {
        if (!allowChanges) return;
        MoveTo(Offset + Rect.FromScreen(e.Position) - Rect.FromScreen(e.Position - e.Delta));
        OnImageDragged?.Invoke();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Zoom.ValueChanged += ZoomTo;
    }

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        using var room = Shape.Round(SKRect.Create(size), Theme.PanelRadius);
        using var window = Shape.Circle(size.Width / 2, size.Height / 2, Window / 2);
        canvas.Save();
        canvas.ClipPath(room, antialias: true);
        canvas.DrawColor(Theme.SeaDeep);
        PaintPhoto(canvas, size.Width / 2, size.Height / 2);
        canvas.ClipPath(window, SKClipOperation.Difference, antialias: true);
        canvas.Fill(room, Theme.Shadow.Alpha(0.62f));
        canvas.Restore();
        canvas.Line(window, 3, SKColors.White);
    }

    private void PaintPhoto(SKCanvas canvas, float middleX, float middleY)
    {
        if (photo is null) return;
        var size = fullSize * scale;
        canvas.DrawImage(
            photo.Image, Shape.Box(middleX + Offset.X - (size.X / 2), middleY - Offset.Y - (size.Y / 2), size.X, size.Y), Smooth);
    }

    /// <summary>What is in the middle of the window stays there.</summary>
    private void ZoomTo(float share)
    {
        if (photo is null) return;
        float before = scale;
        scale = float.Lerp(minScale, MaxScale, share);
        MoveTo(Offset * scale / before);
    }

    private void MoveTo(Vector2 offset)
    {
        var play = Vector2.Max(Vector2.Zero, ((fullSize * scale) - new Vector2(Window)) / 2);
        Offset = Vector2.Clamp(offset, -play, play);
        Repaint();
    }
}
