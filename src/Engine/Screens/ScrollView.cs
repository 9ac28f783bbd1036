using System.Numerics;

namespace Engine;

public enum ScrollEdge
{
    /// <summary>Pulled beyond its end, the content gives way and springs back.</summary>
    Elastic,

    /// <summary>The content stops at its end.</summary>
    Firm,

    /// <summary>The content can be moved anywhere.</summary>
    Open,
}

/// <summary>
/// Moves a content larger than its view: dragged, thrown, turned with the wheel, or by scroll bars. What stands out of the
/// view is cut off by a <see cref="Mask"/> on the viewport.
/// </summary>
public partial class ScrollView : Component, IPrepareDrag, IBeginDrag, IDrag, IEndDrag, IScroll
{
    private const float LeastSpeed = 8;
    private const double LongestPause = 0.1;
    private const float WheelGlideSeconds = 0.12f;

    private Vector2 dragStart, contentStart, lastPlace, travelled, glideLeft, glideSpeed;
    private Vector2 velocity;
    private bool isDragged, isMoving = true, isStarting;
    private double lastDragTime;
    private Action? reshaped, advance;

    /// <summary>The content moved, by whomever; tells the new <see cref="NormalizedPosition"/>.</summary>
    public event Action<Vector2>? ValueChanged;

    /// <summary>Where the content is seen; the view's own rectangle when not given.</summary>
    public RectTransform Viewport { get => field ??= Rect; set; }

    /// <summary>What is moved: a child of the viewport, the first one when not given.</summary>
    public RectTransform Content { get => field ??= (RectTransform)Viewport.GetChild(0); set; }

    public bool Horizontal { get; set; }

    public bool Vertical { get; set; } = true;

    public ScrollEdge Edge { get; set; }

    /// <summary>Seconds in which the content springs back from beyond its end.</summary>
    public float Elasticity { get; set; } = 0.1f;

    /// <summary>The content goes on when it is let go.</summary>
    public bool Inertia { get; set; } = true;

    /// <summary>The part of its speed that the content keeps after one second.</summary>
    public float DecelerationRate { get; set; } = 0.135f;

    /// <summary>How far one notch of the wheel moves the content.</summary>
    public float ScrollSensitivity { get; set; } = 90;

    public ScrollBar? HorizontalBar { get; set => Exchange(ref field, value, FollowHorizontalBar); }

    public ScrollBar? VerticalBar { get; set => Exchange(ref field, value, FollowVerticalBar); }

    /// <summary>The content's speed, in its own units each second.</summary>
    public Vector2 Velocity
    {
        get => velocity;
        set
        {
            // Endless lists put back the speed they found: that must not end a glide.
            if (velocity == value) return;
            velocity = value;
            glideLeft = glideSpeed = Vector2.Zero;
            KeepMoving();
        }
    }

    /// <summary>The content goes on by itself: thrown, or after the wheel.</summary>
    public bool IsGliding => velocity != Vector2.Zero || glideLeft != Vector2.Zero;

    /// <summary>0 at the left and bottom end, 1 at the right and top.</summary>
    public Vector2 NormalizedPosition
    {
        get => Extent.Position;
        set
        {
            MoveContent(Extent.OffsetTo(value));
            KeepMoving();
        }
    }

    public float HorizontalNormalizedPosition
    {
        get => NormalizedPosition.X;
        set => NormalizedPosition = NormalizedPosition with { X = value };
    }

    public float VerticalNormalizedPosition
    {
        get => NormalizedPosition.Y;
        set => NormalizedPosition = NormalizedPosition with { Y = value };
    }

    public virtual void OnPrepareDrag(PointerEvent e)
    {
        if (e.Button == PointerButton.Left) Rest();
    }

    public virtual void OnBeginDrag(PointerEvent e)
    {
        if (e.Button != PointerButton.Left) return;
        isDragged = true;
        dragStart = Viewport.FromScreen(e.Position);
        contentStart = lastPlace = Content.AnchoredPosition;
        if (Edge == ScrollEdge.Elastic)
        {
            // Caught on its way back from beyond the end, the content must not jump.
            var beyond = Beyond(Vector2.Zero);
            contentStart += Pulled(beyond, Viewport.Size) - beyond;
        }
        travelled = Vector2.Zero;
        KeepMoving();
    }

    public virtual void OnDrag(PointerEvent e)
    {
        if (!isDragged) return;
        // Endless lists shift their content while it is dragged.
        contentStart += Content.AnchoredPosition - lastPlace;
        var wanted = contentStart + Viewport.FromScreen(e.Position) - dragStart - Content.AnchoredPosition;
        var beyond = Beyond(wanted);
        wanted -= beyond;
        if (Edge == ScrollEdge.Elastic) wanted += GiveWay(beyond, Viewport.Size);
        travelled += MoveContent(wanted);
        lastPlace = Content.AnchoredPosition;
        lastDragTime = World.Time.Realtime;
        KeepMoving();
    }

    public virtual void OnEndDrag(PointerEvent e)
    {
        if (e.Button != PointerButton.Left) return;
        isDragged = false;
        // A hand that rests before it lets go throws nothing.
        if (World.Time.Realtime - lastDragTime > LongestPause) velocity = travelled = Vector2.Zero;
        KeepMoving();
    }

    public virtual bool OnScroll(PointerEvent e)
    {
        var notches = e.Scroll;
        if (Horizontal && (!Vertical || World.Input.IsHeld(Key.Shift))) notches = new Vector2(notches.X - notches.Y, 0);
        var left = glideLeft - (notches * Ways * ScrollSensitivity);
        left -= Beyond(left);
        if (left == glideLeft && glideLeft == Vector2.Zero) return false;
        velocity = Vector2.Zero;
        glideLeft = left;
        KeepMoving();
        return true;
    }

    /// <summary>Moves the content just so far that all of a descendant can be seen.</summary>
    public void Reveal(RectTransform item)
    {
        var (min, max) = ScrollExtent.BoundsIn(Viewport, item);
        var (viewMin, viewMax) = Viewport.Bounds;
        var offset = Vector2.Min(Vector2.Zero, viewMax - max);
        offset += Vector2.Max(Vector2.Zero, viewMin - (min + offset));
        Rest();
        MoveContent(offset - Beyond(offset));
    }

    protected internal override void OnEnabled()
    {
        reshaped ??= OnReshaped;
        Content.Reshaped += reshaped;
        Viewport.Reshaped += reshaped;
        if (HorizontalBar is not null) HorizontalBar.Moved += FollowHorizontalBar;
        if (VerticalBar is not null) VerticalBar.Moved += FollowVerticalBar;
        World.OnFrame(FramePhase.Layout, advance ??= Advance);
        OnReshaped();
    }

    protected internal override void OnDisabled()
    {
        World.RemoveOnFrame(FramePhase.Layout, advance!);
        Content.Reshaped -= reshaped;
        Viewport.Reshaped -= reshaped;
        if (HorizontalBar is not null) HorizontalBar.Moved -= FollowHorizontalBar;
        if (VerticalBar is not null) VerticalBar.Moved -= FollowVerticalBar;
        isDragged = false;
        Rest();
    }

    /// <summary>1 for the directions in which the content moves, 0 for the others.</summary>
    private Vector2 Ways => new(Horizontal ? 1 : 0, Vertical ? 1 : 0);

    /// <summary>How far the content would be past its end after this move, in the directions that count.</summary>
    private Vector2 Beyond(Vector2 move) => Edge == ScrollEdge.Open ? Vector2.Zero : Extent.Beyond(move) * Ways;

    /// <summary>After the layout, so that bars and listeners see the sizes of this very frame.</summary>
    private void Advance()
    {
        if (isMoving) Step(World.Time.UnscaledDelta);
        NoticeMoves();
    }

    private void Step(float seconds)
    {
        if (seconds <= 0) return;
        if (isDragged || travelled != Vector2.Zero)
        {
            velocity = Vector2.Lerp(velocity, travelled / seconds, MathF.Min(1, seconds * 15));
            travelled = Vector2.Zero;
            if (isDragged) return;
        }
        // The time until now was rest.
        if (isStarting) seconds = MathF.Min(seconds, 1 / 60f);
        isStarting = false;
        var beyond = Beyond(Vector2.Zero);
        var way = new Vector2(StepAlong(Axis.X, beyond.X, seconds), StepAlong(Axis.Y, beyond.Y, seconds));
        if (Edge == ScrollEdge.Firm) way -= Beyond(way);
        MoveContent(way);
        isMoving = velocity != Vector2.Zero || glideLeft != Vector2.Zero || Beyond(Vector2.Zero) != Vector2.Zero;
        if (isMoving) World.Invalidate();
    }

    private float StepAlong(Axis axis, float beyond, float seconds)
    {
        float speed = velocity.Along(axis), way;
        if (beyond != 0)
        {
            float left = beyond;
            Spring.Step(ref left, ref speed, Edge == ScrollEdge.Elastic ? Elasticity : 0, seconds);
            if (MathF.Abs(left) < 0.1f) left = speed = 0;
            way = left - beyond;
        }
        else
        {
            speed = Inertia ? speed * MathF.Pow(DecelerationRate, seconds) : 0;
            if (MathF.Abs(speed) < LeastSpeed) speed = 0;
            way = Glide(axis, seconds) + (speed * seconds);
        }
        velocity = velocity.With(axis, speed);
        return way;
    }

    /// <summary>The wheel turns in notches; the content glides after it.</summary>
    private float Glide(Axis axis, float seconds)
    {
        float before = glideLeft.Along(axis), left = before, speed = glideSpeed.Along(axis);
        if (before == 0) return 0;
        Spring.Step(ref left, ref speed, WheelGlideSeconds, seconds);
        if (MathF.Abs(left) < 0.25f) left = speed = 0;
        glideLeft = glideLeft.With(axis, left);
        glideSpeed = glideSpeed.With(axis, speed);
        return before - left;
    }

    /// <summary>The further it is pulled, the harder it goes: never further than the view is long.</summary>
    private static Vector2 GiveWay(Vector2 beyond, Vector2 view) => new(GiveWay(beyond.X, view.X), GiveWay(beyond.Y, view.Y));

    private static float GiveWay(float beyond, float view) =>
        view <= 0 ? 0 : (1 - (1 / ((MathF.Abs(beyond) * 0.55f / view) + 1))) * view * MathF.Sign(beyond);

    /// <summary>The other way round: how far it must have been pulled to stand there.</summary>
    private static Vector2 Pulled(Vector2 given, Vector2 view) => new(Pulled(given.X, view.X), Pulled(given.Y, view.Y));

    private static float Pulled(float given, float view)
    {
        float share = view <= 0 ? 0 : MathF.Min(0.95f, MathF.Abs(given) / view);
        return share / (1 - share) * view / 0.55f * MathF.Sign(given);
    }

    private Vector2 MoveContent(Vector2 way)
    {
        way *= Ways;
        if (way != Vector2.Zero) Content.AnchoredPosition += way;
        return way;
    }

    private void Rest() => velocity = glideLeft = glideSpeed = Vector2.Zero;

    private void KeepMoving()
    {
        isStarting |= !isMoving;
        isMoving = true;
        if (IsActive) World.Invalidate();
    }
}
