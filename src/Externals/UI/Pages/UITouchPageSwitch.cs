using Engine;

namespace Externals;

/// <summary>Beside a <see cref="UIPagination"/>: a swipe turns one page, however long it is, and so does the wheel.</summary>
public sealed class UITouchPageSwitch : Component, IBeginDrag, IDrag, IScroll
{
    private float downPosition;
    private bool switched;

    /// <summary>In pixels of a screen as wide as <see cref="ReferenceScreenWidth"/>.</summary>
    public float TresholdDistance { get; init; } = 30;

    public float ReferenceScreenWidth { get; init; } = 1920;

    public void OnBeginDrag(PointerEvent e)
    {
        if (e.Button == PointerButton.Left) (downPosition, switched) = (e.Position.X, false);
    }

    public void OnDrag(PointerEvent e)
    {
        if (switched || e.Button != PointerButton.Left) return;
        float treshold = World.Display.Size.Width / ReferenceScreenWidth * TresholdDistance, moved = e.Position.X - downPosition;
        switched = moved <= -treshold || moved > treshold;
        if (switched) Turn(isForward: (moved < 0) != Reading.IsFromRight);
    }

    public bool OnScroll(PointerEvent e)
    {
        float notches = (Reading.IsFromRight ? -e.Scroll.X : e.Scroll.X) - e.Scroll.Y;
        if (notches != 0) Turn(isForward: notches > 0);
        return true;
    }

    private void Turn(bool isForward)
    {
        var pagination = GetComponent<UIPagination>()!;
        if (isForward) pagination.SwitchToNext();
        else pagination.SwitchToPrevious();
    }
}
