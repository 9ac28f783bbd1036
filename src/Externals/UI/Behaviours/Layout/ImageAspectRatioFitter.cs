using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Keeps the rectangle in the shape of the picture that the image beside it shows.</summary>
public sealed class ImageAspectRatioFitter : Component
{
    private const float Narrowest = 0.001f, Widest = 1000;

    private AspectFitter? fitter;
    private Image? image;
    private Picture? known;

    /// <summary>Null leaves the rectangle as it is.</summary>
    public AspectMode? AspectMode
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (IsActive) UpdateRect();
        }
    }

    /// <summary>Width divided by height; without a picture that of the rectangle.</summary>
    public float AspectRatio { get; private set; } = 1;

    protected override void OnEnabled()
    {
        image = GetComponent<Image>();
        fitter ??= SceneObject.GetOrAddComponent<AspectFitter>()!;
        UpdateRect();
    }

    protected override void OnDisabled() => fitter?.Enabled = false;

    protected override void OnLateUpdated()
    {
        if (image?.Picture != known) UpdateRect();
    }

    private void UpdateRect()
    {
        known = image?.Picture;
        var size = known?.Size ?? Rect.Size;
        // Before the first layout there may be neither a picture nor a size.
        if (size != Vector2.Zero) AspectRatio = Math.Clamp(size.X / size.Y, Narrowest, Widest);
        fitter!.Enabled = AspectMode is not null;
        fitter.Ratio = AspectRatio;
        if (AspectMode is { } mode) fitter.Mode = mode;
    }
}
