/*
 * Paints mirrored copies of a picture and passes the fitting one to a callback. Set only stores
 * picture and callback; the next OnUpdated compares the switches with the pair last applied and
 * calls back when they differ. Copies are kept per pair until Set or destruction disposes them.
 */
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>Hands a picture on as it is, or mirrored; anew when one of its two switches changed.</summary>
public sealed class Flip : Component
{
    private readonly Dictionary<(bool, bool), Picture> copies = [];
    private Picture? original;
    private Action<Picture>? show;
    /// <summary>
    /// Null after Set, so the next update calls back even with both switches off.
    /// </summary>
    private (bool X, bool Y)? applied;

    /// <summary>Left becomes right.</summary>
    public bool FlipXAxis { get; set; }

    /// <summary>Up becomes down.</summary>
    public bool FlipYAxis { get; set; }

    public void Set(Picture picture, Action<Picture> showPicture)
    {
        ForgetCopies();
        (original, show, applied) = (picture, showPicture, null);
    }

    protected override void OnUpdated()
    {
        var wanted = (FlipXAxis, FlipYAxis);
        if (original is null || applied == wanted) return;
        applied = wanted;
        show!(Mirrored(original, wanted));
    }

    protected override void OnDestroyed() => ForgetCopies();

    private Picture Mirrored(Picture picture, (bool X, bool Y) flip)
    {
        if (flip == (false, false)) return picture;
        if (copies.TryGetValue(flip, out var known)) return known;
        return copies[flip] = PictureComposer.Compose(picture.Size, picture.PixelsPerUnit, canvas =>
        {
            var half = picture.Size / 2;
            // Scaling about the centre keeps the mirrored picture in its own area: at width 100, x
            // = 10 lands on 90.
            canvas.Scale(flip.X ? -1 : 1, flip.Y ? -1 : 1, half.X, half.Y);
            picture.Paint(canvas, SKRect.Create(picture.Size.X, picture.Size.Y));
        });
    }

    private void ForgetCopies()
    {
        foreach (var copy in copies.Values) copy.Dispose();
        copies.Clear();
    }
}
