using System.Diagnostics;
using System.Numerics;
using Engine;

namespace Externals;

/// <summary>The window of items that have views: how long it is, and how it follows the player.</summary>
public partial class QueueObjectPool<TPoolObject>
{
    private const int MostMovesInRefresh = 5;

    /// <summary>At the ends of the list the content gives way; where it only seems to end, it must not.</summary>
    private const float ElasticityAtEnds = 0.1f;

    private int leftIdx, rightIdx, idealDistanceBetweenLeftAndRight;
    private float singleItemLen, sizedForViewport;
    private bool returnsToStart, beginsAtRight;

    /// <summary>Bounds of the length by which rows are counted.</summary>
    public float MinSingleItemLen { get; set; } = 100;

    public float MaxSingleItemLen { get; set; } = 300;

    /// <summary>How many times what is seen has views.</summary>
    public float Overshoot { get; set; } = 5;

    /// <summary>So near to an end of the window, as a share of its length, the player makes it move on.</summary>
    public float ScrollPercentageRequiredForActivation { get; set; } = 0.3f;

    public float ScrollContentLength => Along(ScrollRect.Content.Size);

    public float ScrollViewportLength => Along(ScrollRect.Viewport.Size);

    /// <summary>As scroll views count it: 0 at the left, but 1 at the top.</summary>
    public float ScrollNormalizedPosition => Along(ScrollRect.NormalizedPosition);

    private bool IsHorizontal => ScrollRect.Horizontal;

    /// <summary>How much of the window the player has behind him, from the start of the list: 0 to 1.</summary>
    private float ShareOfWindow
    {
        get => Math.Clamp(FromStart(ScrollNormalizedPosition), 0, 1);
        set
        {
            if (IsHorizontal) ScrollRect.HorizontalNormalizedPosition = FromStart(value);
            else ScrollRect.VerticalNormalizedPosition = FromStart(value);
        }
    }

    /// <summary>From a place as scroll views count it to the share of the way from the list's first item, and back.</summary>
    private float FromStart(float place) => IsHorizontal && !beginsAtRight ? place : 1 - place;

    private float Along(Vector2 vector) => IsHorizontal ? vector.X : vector.Y;

    /// <summary>Done once, and again when the view on the list has another length. False before the first layout.</summary>
    private bool TrySizeWindow()
    {
        if (ScrollViewportLength <= 0) Layouts.RebuildNow(ScrollRect.Viewport);
        float viewport = ScrollViewportLength;
        awaitsLayout = !didInit && viewport <= 0;
        if (awaitsLayout || viewport <= 0) return didInit;
        if (viewport == sizedForViewport) return true;
        sizedForViewport = viewport;
        if (!didInit)
        {
            singleItemLen = Math.Clamp(MeasureView(), MinSingleItemLen, MaxSingleItemLen);
            beginsAtRight = IsHorizontal && Reading.IsFromRight;
            didInit = true;
        }
        int enough = (int)MathF.Ceiling(viewport / singleItemLen);
        // With a single view there would be none that stays while the window moves.
        idealDistanceBetweenLeftAndRight = Math.Max(1, (int)(Overshoot * enough) - 1);
        dirty = true;
        FixLeftAndRightIdx();
        LogUtil.Log_OnlyDebugBuilds(
            "Enough to cover = {0}, _idealDistanceBetweenLeftAndRight={1}, distanceToSet={2}, _singleItemLen={3}",
            args: [enough, idealDistanceBetweenLeftAndRight, rightIdx - leftIdx, singleItemLen]);
        return true;
    }

    private float MeasureView()
    {
        var view = TakeView();
        float asked = Along(Layouts.PreferredSize(view.Rect));
        float length = asked > 0 ? asked : Along(view.Rect.Size);
        GiveBack(view);
        return length;
    }

    private void FullReset()
    {
        long start = Stopwatch.GetTimestamp();
        dirty = false;
        foreach (var view in itemStates.Values) GiveBack(view);
        itemStates.Clear();
        if (items.Count == 0) return;
        ShowWindow(leftIdx, rightIdx);
        if (returnsToStart)
        {
            returnsToStart = false;
            Layouts.RebuildNow(ScrollRect.Content);
            ShareOfWindow = 0;
        }
        LogUtil.Log("Did a full reset in {0}ms", args: [(long)Stopwatch.GetElapsedTime(start).TotalMilliseconds]);
    }

    /// <summary>Views of items that stay in the window are left as they are.</summary>
    private void ShowWindow(int left, int right)
    {
        for (int i = leftIdx; i <= rightIdx; i++)
        {
            if (i < left || i > right) EnsureHidden(items[i]);
        }
        (leftIdx, rightIdx) = (left, right);
        for (int i = left; i <= right; i++) Place(EnsureShown(items[i]), isLast: true);
    }

    private void FollowScroll()
    {
        // Without a layout nobody could tell how far the content has to give way.
        if (!IsActive || items.Count == 0 || ScrollContentLength < ScrollViewportLength) return;
        int moves = 0;
        while (moves < MostMovesInRefresh && TryMoveLeftOrRight()) moves++;
        ShowOnBar();
    }

    private bool TryMoveLeftOrRight()
    {
        float share = ShareOfWindow;
        if (share < ScrollPercentageRequiredForActivation) return TryMove(-1, isAtEnd: leftIdx < 1);
        return share > 1 - ScrollPercentageRequiredForActivation && TryMove(1, isAtEnd: rightIdx >= items.Count - 1);
    }

    /// <summary>Moves the window by one item, and the content by as much the other way: what is seen stays where it is.</summary>
    private bool TryMove(int by, bool isAtEnd)
    {
        ScrollRect.Elasticity = isAtEnd ? ElasticityAtEnds : 0;
        if (isAtEnd) return false;
        var (last, first) = by > 0 ? (rightIdx, leftIdx) : (leftIdx, rightIdx);
        var staying = itemStates[items[last]].Rect;
        var before = staying.LocalPosition;
        EnsureHidden(items[first]);
        ShiftWindow(by);
        Place(EnsureShown(items[last + by]), isLast: by > 0);
        Layouts.RebuildNow(ScrollRect.Content);
        float way = Along((before - staying.LocalPosition).vec2());
        ScrollRect.Content.AnchoredPosition += IsHorizontal ? new Vector2(way, 0) : new Vector2(0, way);
        return true;
    }

    /// <summary>Before or behind all others. Rows are laid out from the left, wherever they are read from.</summary>
    private void Place(ObjectPoolItemView<TPoolObject> view, bool isLast)
    {
        if (isLast != beginsAtRight) view.Transform.SetAsLastSibling();
        else view.Transform.SetAsFirstSibling();
    }

    private void ShiftWindow(int by) => (leftIdx, rightIdx) = (leftIdx + by, rightIdx + by);

    /// <summary>Keeps the window within the list, and as long as it should be; when that changes it, its views are void.</summary>
    private void FixLeftAndRightIdx()
    {
        var (left, right) = (leftIdx, rightIdx);
        int distance = Math.Min(idealDistanceBetweenLeftAndRight, items.Count - 1);
        leftIdx = Math.Max(0, Math.Min(leftIdx, Math.Max(rightIdx - distance, 0)));
        rightIdx = Math.Min(Math.Max(leftIdx + distance, rightIdx), Math.Max(items.Count - 1, 0));
        leftIdx = Math.Min(leftIdx, rightIdx);
        dirty |= (left, right) != (leftIdx, rightIdx);
    }
}
