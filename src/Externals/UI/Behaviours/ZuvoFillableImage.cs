using System.Numerics;
using Engine;

namespace Externals;

/// <summary>A graphic with a way of its own to show how far something has come.</summary>
public interface IFillable
{
    /// <summary>From 0 to 1.</summary>
    float FillAmount { get; set; }
}

/// <summary>
/// The progress bar behind every bar of the game: it fills the graphic beside it to a fraction. A graphic that is no
/// <see cref="IFillable"/> gets its rectangle shortened, so that its ends keep their shape; nothing else may place it then.
/// </summary>
public sealed class ZuvoFillableImage : Component
{
    /// <summary>Less than this is no change of a rectangle, but the rounding of an earlier one.</summary>
    private const float Tolerance = 0.01f;

    private float fillAmount = 1;
    private Vector2 orgOffsetMax, orgOffsetMin;
    private Vector2 originalSize;
    private Tween? tween;
    private IFillable? image;
    private bool initDone;

    /// <summary>The side from which the bar grows.</summary>
    public enum Origin { Left = 0, Right = 1, Top = 2, Bottom = 3 }

    public Origin From { get; set; }

    /// <summary>Cuts the graphic off instead of shortening it, in the way its <see cref="Graphic.FillWay"/> says.</summary>
    public bool IsFilledType { get; set; }

    /// <summary>As shown at present.</summary>
    public float FillAmount { get => fillAmount; init => fillAmount = value; }

    /// <summary>Goes to a fraction from 0 to 1; within the call when there are no seconds to take.</summary>
    public void Set(float target, float duration)
    {
        if (fillAmount == target) return;
        target = Math.Clamp(target, 0, 1);
        tween?.Kill();
        if (duration > 0)
        {
            GoTo(target, duration, Ease.InOutSine);
            return;
        }
        fillAmount = target;
        LazyInit();
        Apply();
    }

    /// <summary>May leave 0 to 1, for bars that swing beyond their end.</summary>
    public void SetWithoutClamp(float target, float duration, Ease easing)
    {
        if (fillAmount == target) return;
        tween?.Kill();
        if (duration > 0) GoTo(target, duration, easing);
        else fillAmount = target;
    }

    /// <summary>Takes the present rectangle for that of the full bar. To be called when the layout around it changed.</summary>
    /// <param name="resetOffsets">First lets the bar fill the space between its anchors.</param>
    public void RecalcUI(bool resetOffsets)
    {
        if (resetOffsets) Rect.OffsetMin = Rect.OffsetMax = Vector2.Zero;
        orgOffsetMax = Rect.OffsetMax;
        orgOffsetMin = Rect.OffsetMin;
        originalSize = Rect.Size;
    }

    protected override void OnStarted() => LazyInit();

    protected override void OnLateUpdated()
    {
        // A bar that was made during this frame's updates has not been started yet.
        LazyInit();
        Apply();
    }

    protected override void OnDestroyed() => tween?.Kill();

    private void GoTo(float target, float duration, Ease easing) =>
        tween = Tweens.To(this, static bar => bar.fillAmount, static (bar, value) => bar.fillAmount = value, target, duration).Ease(easing);

    private void LazyInit()
    {
        if (initDone) return;
        initDone = true;
        image = GetComponent<IFillable>();
        RecalcUI(resetOffsets: false);
    }

    private void Apply()
    {
        if (image is not null)
        {
            image.FillAmount = fillAmount;
            return;
        }
        if (IsFilledType)
        {
            GetComponent<Graphic>()?.Fill = fillAmount;
            return;
        }
        var missing = originalSize * (1 - fillAmount);
        var (min, max) = (Rect.OffsetMin, Rect.OffsetMax);
        switch (From)
        {
            case Origin.Left: max.X = orgOffsetMax.X - missing.X; break;
            case Origin.Right: min.X = orgOffsetMin.X + missing.X; break;
            case Origin.Top: min.Y = orgOffsetMin.Y + missing.Y; break;
            default: max.Y = orgOffsetMax.Y - missing.Y; break;
        }
        if (Vector2.Distance(min, Rect.OffsetMin) > Tolerance) Rect.OffsetMin = min;
        if (Vector2.Distance(max, Rect.OffsetMax) > Tolerance) Rect.OffsetMax = max;
    }
}
