/*
 * Follows one pointer and keeps an event object for each button, plus one for hovering that sends
 * enter, leave and scroll. Press, Release and Scroll begin with Move, which finds what lies under
 * the pointer, copies it to each button and carries on drags. Press chooses who is pressed and who
 * could be dragged; Release sends the up, then a click or a drop, and ends the drag last. The
 * event objects are shared and changed in place, so the order of these steps decides what a
 * handler reads.
 */
using System.Numerics;

namespace Engine;

/// <summary>Turns the pointer's moves and buttons into presses, clicks, drags and hovering.</summary>
internal sealed class PointerTracker(World world, InputModule input)
{
    /// <summary>Presses that follow each other faster than this count as a double click.</summary>
    private const double ClickInterval = 0.3;

    /// <summary>
    /// The indexer casts a PointerButton to a place in this array, so the order here must match
    /// that enum's values.
    /// </summary>
    private readonly PointerEvent[] buttons = [new(PointerButton.Left), new(PointerButton.Right), new(PointerButton.Middle)];
    /// <summary>
    /// The hovered object and its ancestors that were told of the pointer, outermost first.
    /// </summary>
    private readonly List<SceneObject> entered = [];
    private readonly PointerEvent hover = new(PointerButton.Left);
    private bool isInside;

    public Vector2 Position { get; private set; }

    public SceneObject? Hovered => hover.Hovered.OrNull();

    /// <summary>What the last press was for, if it was ignored because that had just come or changed. Null after the second click of a double click.</summary>
    public SceneObject? Missed { get; private set; }

    public PointerEvent this[PointerButton button] => buttons[(int)button];

    /// <summary>
    /// Hover comes first because Aim copies from it. Delta is taken before Aim overwrites the old
    /// position; where that is unchanged, no drag is sent, so a press or release at rest doesn't
    /// drag.
    /// </summary>
    public void Move(Vector2 position)
    {
        Position = position;
        isInside = true;
        RefreshHover();
        foreach (var e in buttons)
        {
            e.Delta = position - e.Position;
            Aim(e);
            if (e.Dragged is not null && e.Delta != Vector2.Zero) Drag(e);
        }
    }

    public void Press(Vector2 position, PointerButton button)
    {
        Move(position);
        var e = this[button];
        // The release of an earlier press may have got lost.
        SendUp(e);
        EndDrag(e);
        e.PressPosition = position;
        e.MayClick = true;
        var hit = e.Hovered;
        // A press on anything but the selected object, empty ground included, clears the
        // selection. Selecting the new object isn't done here.
        if (Dispatch.Find<ISelectable>(hit) != input.Selected) input.Select(null);

        var taker = Dispatch.Find<IPointerDown>(hit);
        // Who takes the press comes before who takes clicks. The latter is remembered for the
        // release but gets no OnPointerDown.
        e.Pressed = taker ?? Dispatch.Find<IPointerClick>(hit);
        Missed = null;
        if (e.Pressed is { } pressed && input.IsUnseen(pressed, position))
        {
            if (input.IsUnseen(pressed, point: null)) Missed = pressed;
            // With nobody pressed, no click can follow on release, and the next press counts as a
            // first one. The search for something to drag below still goes on.
            taker = e.Pressed = null;
        }
        double now = world.Time.Realtime;
        // Measured from the press before, not from the first: presses on one object at 10.0, 10.2
        // and 10.4 count 1, 2, 3, and one at 10.8 counts 1 again.
        bool goesOn = e.Pressed is not null && e.Pressed == e.LastPressed && now - e.PressTime < ClickInterval;
        e.ClickCount = goesOn ? e.ClickCount + 1 : 1;
        e.PressTime = now;
        e.LastPressed = e.Pressed;
        Dispatch.Send<IPointerDown, PointerEvent>(taker, e, static (handler, e) => handler.OnPointerDown(e));

        var draggable = Dispatch.Find<IDrag>(hit);
        // Only a candidate so far: IsDragging stays false until Drag sees the pointer pass the
        // threshold.
        e.Dragged = input.IsDragAllowed(draggable) ? draggable : null;
        Dispatch.Send<IPrepareDrag, PointerEvent>(e.Dragged, e, static (handler, e) => handler.OnPrepareDrag(e));
    }

    public void Release(Vector2 position, PointerButton button)
    {
        Move(position);
        var e = this[button];
        var clicked = Dispatch.Find<IPointerClick>(e.Hovered);
        // Must be worked out before SendUp, which clears both MayClick and Pressed. The object
        // pressed has to be the very one that takes clicks under the pointer now.
        bool isClick = e.MayClick && e.Pressed.Exists() && e.Pressed == clicked;
        SendUp(e);
        if (isClick)
        {
            if (input.IsClickAllowed(clicked))
                Dispatch.Send<IPointerClick, PointerEvent>(clicked, e, static (handler, e) => handler.OnPointerClick(e));
        }
        else if (e.IsDragging && input.IsDragAllowed(e.Dragged))
        {
            Dispatch.Send<IDrop, PointerEvent>(Dispatch.Find<IDrop>(e.Hovered), e, static (handler, e) => handler.OnDrop(e));
        }
        // Comes after the drop, so that its handler still finds Dragged and IsDragging set.
        EndDrag(e);
    }

    public void Scroll(Vector2 position, Vector2 wheel)
    {
        Move(position);
        if (wheel == Vector2.Zero) return;
        hover.Scroll = wheel;
        Dispatch.Offer<IScroll, PointerEvent>(Hovered, hover, static (handler, e) => handler.OnScroll(e));
        // The hover event also serves enter and leave, which mustn't carry an old wheel turn.
        hover.Scroll = Vector2.Zero;
    }

    /// <summary>
    /// Ends hovering only. Presses and drags go on until Release or LetGo.
    /// </summary>
    public void Leave()
    {
        isInside = false;
        RefreshHover();
    }

    /// <summary>Ends every press and drag without a click.</summary>
    public void LetGo()
    {
        foreach (var e in buttons)
        {
            SendUp(e);
            EndDrag(e);
        }
    }

    /// <summary>Looks again at what lies under the pointer: things move beneath a resting hand, too.</summary>
    public void RefreshHover()
    {
        var hit = default(PointerHit);
        bool met = isInside && input.TryHit(Position, out hit);
        hover.Delta = Position - hover.Position;
        hover.Position = Position;
        hover.WorldPoint = met ? hit.WorldPoint : default;
        // Position and WorldPoint are already up to date here; only enter and leave are skipped.
        if (met && hit.Object == hover.Hovered) return;
        if (!met && entered.Count == 0) return;
        hover.Hovered = met ? hit.Object : null;

        // Runs from the innermost outwards, and keeps what also contains the new object. From A to
        // B within one Panel, only A is left.
        for (int i = entered.Count - 1; i >= 0; i--)
        {
            var left = entered[i];
            if (hover.Hovered?.Transform.IsWithin(left.Transform) == true) continue;
            entered.RemoveAt(i);
            Dispatch.Send<IPointerLeave, PointerEvent>(left, hover, static (handler, e) => handler.OnPointerLeave(e), evenAsleep: true);
        }
        int known = entered.Count;
        for (var at = hover.Hovered; at is not null; at = at.Parent)
        {
            if (entered.Contains(at)) continue;
            // Inserting at the same place while climbing puts each parent before its child:
            // [Panel] becomes [Panel, C] and then [Panel, B, C] for C within B.
            entered.Insert(known, at);
            Dispatch.Send<IPointerEnter, PointerEvent>(at, hover, static (handler, e) => handler.OnPointerEnter(e));
        }
    }

    private void Aim(PointerEvent e)
    {
        e.Position = Position;
        e.Hovered = Hovered;
        e.WorldPoint = hover.WorldPoint;
    }

    private void Drag(PointerEvent e)
    {
        if (!e.IsDragging)
        {
            // With a DragThreshold of 10 and a Density of 2, the drag begins 20 pixels from the
            // press. Delta holds just the latest step, so the way up to the threshold isn't in the
            // sum of the deltas; handlers that need it can use PressPosition.
            float threshold = input.DragThreshold * world.Display.Density;
            if (Vector2.DistanceSquared(e.Position, e.PressPosition) < threshold * threshold) return;
            e.IsDragging = true;
            e.MayClick = false;
            Dispatch.Send<IBeginDrag, PointerEvent>(e.Dragged, e, static (handler, e) => handler.OnBeginDrag(e));
            // A list that starts to scroll takes the press away from the button under the finger.
            if (e.Pressed != e.Dragged) SendUp(e);
        }
        Dispatch.Send<IDrag, PointerEvent>(e.Dragged, e, static (handler, e) => handler.OnDrag(e));
    }

    /// <summary>
    /// Pressed is cleared after the handler has run, so it can still read it, and a second call has
    /// nobody left to tell.
    /// </summary>
    private static void SendUp(PointerEvent e)
    {
        e.MayClick = false;
        Dispatch.Send<IPointerUp, PointerEvent>(e.Pressed, e, static (handler, e) => handler.OnPointerUp(e), evenAsleep: true);
        e.Pressed = null;
    }

    /// <summary>
    /// A candidate that never passed the threshold is dropped without OnEndDrag, just as it never
    /// got OnBeginDrag.
    /// </summary>
    private static void EndDrag(PointerEvent e)
    {
        if (e.IsDragging)
            Dispatch.Send<IEndDrag, PointerEvent>(e.Dragged, e, static (handler, e) => handler.OnEndDrag(e), evenAsleep: true);
        e.IsDragging = false;
        e.Dragged = null;
    }
}
