using System.Numerics;
using Engine;

namespace Externals;

/// <summary>How the player turns pages: by dragging, flinging, the wheel and the arrow keys.</summary>
public abstract partial class ZuvoScrollSnapBase : IBeginDrag, IDrag, IEndDrag, IScroll
{
    private const float HardSwipeSpeed = 350;

    /// <summary>A touchpad sends many notches for one stroke.</summary>
    private const double BetweenWheelTurns = 0.2;

    private float dragStart, notches;
    private double nextWheelTurn;
    private SceneObject? focused;

    /// <summary>A fling turns one page, and everything else snaps at once, instead of running out.</summary>
    public bool UseHardSwipe { get; set; }

    /// <summary>A short drag turns one page.</summary>
    public bool UseFastSwipe { get; set; }

    /// <summary>The shortest such drag.</summary>
    public int FastSwipeThreshold { get; set; } = 100;

    /// <summary>The longest, as a share of a page; what is longer leads to the nearest page. Below a half, some drags lead back.</summary>
    public float FastSwipeReach { get; set; } = 1 / 3f;

    /// <summary>A row that runs out snaps when it has become slower than this.</summary>
    public int SwipeVelocityThreshold { get; set; } = 100;

    public bool IsDragged { get; private set; }

    public void OnBeginDrag(PointerEvent e)
    {
        if (e.Button != PointerButton.Left || screens < 2) return;
        (IsDragged, dragStart) = (true, Travelled);
        StartScreenChange();
    }

    public void OnDrag(PointerEvent e)
    {
        if (IsDragged) lerp = false;
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (e.Button != PointerButton.Left || !IsDragged) return;
        IsDragged = false;
        if (!IsActive || !ScrollRect.Horizontal) return;
        float moved = Travelled - dragStart, distance = MathF.Abs(moved);
        if (UseHardSwipe)
        {
            if (Speed > HardSwipeSpeed && distance <= panelDimensions.X / 2) Turn(MathF.Sign(-Way * ScrollRect.Velocity.X));
        }
        else if (UseFastSwipe && distance >= FastSwipeThreshold && distance < panelDimensions.X)
        {
            if (distance <= childSize * FastSwipeReach) Turn(moved > 0 ? 1 : -1);
        }
        else
        {
            return;
        }
        if (!lerp) ScrollToClosestElement();
    }

    public bool OnScroll(PointerEvent e)
    {
        if (screens < 2 || !ScrollRect.Horizontal) return false;
        if (IsDragged || World.Time.Realtime < nextWheelTurn) return true;
        notches += (Way * e.Scroll.X) - e.Scroll.Y;
        if (MathF.Abs(notches) < 1) return true;
        Turn(MathF.Sign(notches));
        (notches, nextWheelTurn) = (0, World.Time.Realtime + BetweenWheelTurns);
        return true;
    }

    private void Connect(Button? button, Action turn)
    {
        if (button is null) return;
        button.Clicked += turn;
        button.SceneObject.AddComponent(new ArrowKeys(this));
    }

    /// <summary>The arrows turn pages while no control has them; the focus takes the row along to wherever it goes.</summary>
    private void FollowKeyboard()
    {
        var input = World.Input;
        if (input.Selected != focused)
        {
            focused = input.Selected;
            if (focused is not null && input.ShowsFocus) Reveal(focused.Transform);
        }
        int side = input.WasPressed(Key.Right) ? 1 : input.WasPressed(Key.Left) ? -1 : 0;
        if (side != 0 && focused is not { ActiveInHierarchy: true } && MeantByKeys() == this) TurnToward(side);
    }

    private void Reveal(Transform control)
    {
        foreach (var (index, page) in Pages.Index())
        {
            if (control.IsWithin(page.Transform)) GoToScreen(index);
        }
    }

    private void TurnToward(int side) => Turn(side * (int)Way);

    /// <summary>Of the views that nothing covers, the one under the pointer, or else the widest.</summary>
    private ZuvoScrollSnapBase? MeantByKeys() => World.FindAll<ZuvoScrollSnapBase>()
        .Where(static view => view is { IsActive: true, screens: > 1 } && view.IsInReach())
        .MaxBy(view => (view.Holds(World.Input.GetCurrentFocusedSceneObject()), view.Rect.Width));

    private bool IsInReach() =>
        World.Input.IsDragAllowed(SceneObject)
        && World.Input.TryHit(RectTransformUtils.GetRectScreenPosition(Rect, new Vector2(0.5f)), out var hit) && Holds(hit.Object);

    private bool Holds(SceneObject? thing) => thing is not null && thing.Transform.IsWithin(Transform);

    /// <summary>A button that turns pages keeps the focus when it was clicked; the arrows then go on with what it began.</summary>
    private sealed class ArrowKeys(ZuvoScrollSnapBase view) : Component, IMove
    {
        public bool OnMove(MoveDirection direction)
        {
            if (direction is not (MoveDirection.Left or MoveDirection.Right) || !view.IsInReach()) return false;
            view.TurnToward(direction == MoveDirection.Right ? 1 : -1);
            return true;
        }
    }
}
