using Engine;

namespace Externals;

/// <summary>
/// Buttons that scroll a view, and marks that show where there is more. Forward leads to the bottom of a column, but to the left
/// end of a row: to its right end where screens run from the right. It stands on the scroll view's object.
/// </summary>
public sealed class ScrollHelperButtons : ZuvoBehaviour, IBeginDrag
{
    /// <summary>In seconds: a screen at rest has few frames.</summary>
    private const double CheckInterval = 1 / 3.0;

    /// <summary>Nearer to an end than this, there is nothing more.</summary>
    private const float Margin = 0.02f;

    private bool initialTimeWaited, isMirrored;
    private double nextCheck;

    public enum ScrollBtnClickBehaviour { ScrollAllTheWay = 0, ScrollPercent = 1, ScrollConstantValue = 2 }

    public enum Direction { Forward = 0, Backward = 1 }

    /// <summary>The one on the same object unless set.</summary>
    public ScrollView ScrollRect { get => field ??= GetComponent<ScrollView>()!; set; }

    public FadeInOutBase? ScrollForwardIndicator { get; init; }

    public FadeInOutBase? ScrollBackwardIndicator { get; init; }

    public Button? ScrollForwardBtn { get; init; }

    public Button? ScrollBackwardBtn { get; init; }

    public ScrollBtnClickBehaviour BtnClickBehaviour { get; set; }

    /// <summary>Units of content for each click.</summary>
    public float ScrollConstantValueFactor { get; set; } = 100;

    /// <summary>Share of the whole way for each click.</summary>
    public float ScrollPercentFactor { get; set; } = 0.1f;

    public float ScrollTimeSecs { get; set; } = 0.35f;

    public float IndicatorsFadeInTimeSecs { get; set; } = 0.1f;

    public float IndicatorsFadeOutTimeSecs { get; set; } = 0.5f;

    public float OnlyShowAfterSecs { get; set; }

    private bool IsHorizontal => ScrollRect.Horizontal;

    /// <summary>0 at the end to which forward leads.</summary>
    private float Position
    {
        get => IsHorizontal ? Mirrored(ScrollRect.HorizontalNormalizedPosition) : ScrollRect.VerticalNormalizedPosition;
        set
        {
            if (IsHorizontal) ScrollRect.HorizontalNormalizedPosition = Mirrored(value);
            else ScrollRect.VerticalNormalizedPosition = value;
        }
    }

    private float ContentLength => IsHorizontal ? ScrollRect.Content.Width : ScrollRect.Content.Height;

    private float ViewportLength => IsHorizontal ? ScrollRect.Viewport.Width : ScrollRect.Viewport.Height;

    /// <summary>The hand wins.</summary>
    public void OnBeginDrag(PointerEvent e) => Tweens.Kill(this);

    protected override void OnStarted()
    {
        isMirrored = Reading.IsFromRight;
        if (ScrollRect is { Horizontal: true, Vertical: true })
            LogUtil.LogError("This component doesnt support scroll rect being both horiz and vertical!");
        ScrollForwardBtn?.Clicked += () => Scroll(Direction.Forward);
        ScrollBackwardBtn?.Clicked += () => Scroll(Direction.Backward);
    }

    protected override void OnEnabled() => RunAfter(OnlyShowAfterSecs, () => initialTimeWaited = true);

    protected override void OnUpdated()
    {
        if (!initialTimeWaited || World.Time.UnscaledNow < nextCheck) return;
        nextCheck = World.Time.UnscaledNow + CheckInterval;
        RefreshIndicators();
    }

    private void Scroll(Direction direction)
    {
        if (BtnClickBehaviour == ScrollBtnClickBehaviour.ScrollConstantValue)
            ScrollUnits(ScrollConstantValueFactor, direction, ScrollTimeSecs, RefreshIndicators);
        else
            ScrollPercentage(
                BtnClickBehaviour == ScrollBtnClickBehaviour.ScrollPercent ? ScrollPercentFactor : 1, direction, ScrollTimeSecs, RefreshIndicators);
    }

    private void ScrollUnits(float units, Direction direction, float seconds, Action onDone) =>
        ScrollPercentage(units / ContentLength, direction, seconds, onDone);

    private void ScrollPercentage(float percentage, Direction direction, float seconds, Action onDone)
    {
        if (ScrollRect is { Horizontal: false, Vertical: false }) return;
        float target = Math.Clamp(Position + (direction == Direction.Forward ? -percentage : percentage), 0, 1);
        Tweens.Kill(this);
        ScrollRect.Velocity = default;
        if (seconds > 0)
        {
            Tweens.To(this, static b => b.Position, static (b, place) => b.Position = place, target, seconds).Ease(Ease.InSine).OnComplete(onDone);
            return;
        }
        Position = target;
        onDone();
    }

    private float Mirrored(float place) => isMirrored ? 1 - place : place;

    private void RefreshIndicators()
    {
        float passed = 1 - Math.Clamp(Position, 0, 1);
        bool hasMore = ContentLength > ViewportLength;
        Show(ScrollForwardIndicator, hasMore && passed < 1 - Margin);
        Show(ScrollBackwardIndicator, hasMore && passed > Margin);
    }

    private void Show(FadeInOutBase? indicator, bool isShown)
    {
        if (isShown) indicator?.FadeIn(IndicatorsFadeInTimeSecs);
        else indicator?.FadeOut(IndicatorsFadeOutTimeSecs);
    }
}
