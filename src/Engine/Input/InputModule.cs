using System.Numerics;

namespace Engine;

/// <summary>Says whether an object may get a click, or be dragged.</summary>
public delegate bool OnFilterClickHandler(SceneObject target);

/// <summary>
/// The one way by which the player's doings reach the screens and the table. The window posts what happened; each frame
/// begins by handing it out. Two filters can forbid clicks and drags without touching the objects concerned.
/// </summary>
public sealed class InputModule
{
    /// <summary>In seconds: a dialog that opens so soon after a press was opened by it.</summary>
    private const double TimeToRespond = 1;

    /// <summary>In seconds: the player needs so long to see a change, and to stop his hand.</summary>
    private const double TimeToSee = 0.8;

    /// <summary>In seconds: most systems allow so much for a double click. Slow frames, in which something large opens, count too.</summary>
    private const double DoubleClickTime = 0.5;

    /// <summary>In units of the desktop: the hand moves no farther between its two clicks.</summary>
    private const float DoubleClickReach = 8;

    private readonly World world;
    private readonly Queue<InputEvent> queue = new();
    private readonly PointerTracker pointer;
    private readonly Keyboard keyboard;
    private readonly double[] changedAt = new double[3];
    private readonly List<Unseen> unseen = [];
    private int held, pressedNow, releasedNow;
    private double lastAction = double.NegativeInfinity;

    internal InputModule(World world)
    {
        this.world = world;
        pointer = new PointerTracker(world, this);
        keyboard = new Keyboard(world, this);
        Focus = new FocusOrder(this);
        world.OnFrame(FramePhase.Input, HandOut);
        world.OnFrame(FramePhase.Layout, RefreshHover);
    }

    /// <summary>Forbids clicks, Enter and Space included; null allows them all. A refused button still looks pressed.</summary>
    public OnFilterClickHandler? OnFilterClick { get; set; }

    /// <summary>Forbids drags to begin and to drop something; null allows them all. A drag that runs always ends properly.</summary>
    public OnFilterClickHandler? OnFilterDrag { get; set; }

    /// <summary>The window's clipboard and text input.</summary>
    public IInputHost Host { get; set; } = new DetachedInputHost();

    /// <summary>How far the pointer moves before a press becomes a drag, in units of the desktop.</summary>
    public float DragThreshold { get; set; } = 6;

    /// <summary>Seconds from the first move by a held arrow key to the second.</summary>
    public float RepeatDelay { get; set; } = 0.5f;

    /// <summary>Moves by a held arrow key in a second, from the second one on.</summary>
    public float InputActionsPerSecond { get; set; } = 10;

    /// <summary>The player's language runs from right to left: so does Tab, and what is written begins at the right.</summary>
    public bool ReadsFromRight { get; set; }

    /// <summary>The object that gets the keys.</summary>
    public SceneObject? Selected => keyboard.Selected;

    /// <summary>The player steers by keyboard, so the selected control shows where he is.</summary>
    public bool ShowsFocus => keyboard.ShowsFocus;

    /// <summary>In screen points.</summary>
    public Vector2 PointerPosition => pointer.Position;

    internal FocusOrder Focus { get; }

    /// <summary>More has happened than the last frame could hand out.</summary>
    internal bool HasMore => queue.Count > 0;

    /// <summary>Hands in what happened; it takes effect in the next frame.</summary>
    public void Post(in InputEvent happened) => queue.Enqueue(happened);

    /// <summary>The foremost object under the pointer.</summary>
    public SceneObject? GetCurrentFocusedSceneObject() => pointer.Hovered;

    public bool IsClickAllowed(SceneObject? target) => Allows(OnFilterClick, target);

    public bool IsDragAllowed(SceneObject? target) => Allows(OnFilterDrag, target);

    public bool IsHeld(PointerButton button) => (held & Bit(button)) != 0;

    /// <summary>Went down since the last frame.</summary>
    public bool WasPressed(PointerButton button) => (pressedNow & Bit(button)) != 0;

    /// <summary>Went up since the last frame.</summary>
    public bool WasReleased(PointerButton button) => (releasedNow & Bit(button)) != 0;

    /// <summary>
    /// When the button last went down or up, in seconds that are only good to be compared: how long a press took is the
    /// player's doing, however long the frames between took.
    /// </summary>
    public double LastChange(PointerButton button) => changedAt[(int)button];

    public bool IsHeld(Key key) => keyboard.IsHeld(key);

    /// <summary>Went down since the last frame.</summary>
    public bool WasPressed(Key key) => keyboard.WasPressed(key);

    /// <inheritdoc cref="Keyboard.HasText"/>
    internal bool HasText => keyboard.HasText;

    /// <inheritdoc cref="Keyboard.IsWriting"/>
    public bool IsWriting => keyboard.IsWriting;

    /// <inheritdoc cref="Keyboard.IsReturning"/>
    internal bool IsReturning => keyboard.IsReturning;

    /// <summary>
    /// Whether a text in this part of the screen may take the keys back: no other text has them, the player isn't moving by keyboard, his last
    /// press wasn't ignored outside of it, and no dialog lies in front.
    /// </summary>
    public bool AreKeysFree(SceneObject part) =>
        !HasText && !ShowsFocus && held == 0 && pointer.Missed?.Transform.IsWithin(part.Transform) != false
        && (Focus.Covering is not { } dialog || part.Transform.IsWithin(dialog.Transform));

    /// <summary>Gives the keys to an object, or to none.</summary>
    public void Select(SceneObject? thing) => keyboard.Select(thing);

    internal void Return(SceneObject thing) => keyboard.Return(thing);

    /// <summary>The foremost object that takes the pointer at a screen point.</summary>
    public bool TryHit(Vector2 screenPoint, out PointerHit hit)
    {
        var views = world.Display.Views;
        for (int i = views.Count - 1; i >= 0; i--)
        {
            if (views[i] is IPointerSurface surface && surface.TryHit(screenPoint, out hit)) return true;
        }
        hit = default;
        return false;
    }

    /// <summary>The part of the screen that an object takes, in screen points.</summary>
    public bool TryLocate(SceneObject thing, out (Vector2 Min, Vector2 Max) bounds)
    {
        var views = world.Display.Views;
        for (int i = views.Count - 1; i >= 0; i--)
        {
            if (views[i] is IPointerSurface surface && surface.TryLocate(thing, out bounds)) return true;
        }
        bounds = default;
        return false;
    }

    /// <summary>
    /// Taps in the middle of an object, as a player would who has seen it: whatever covers it gets the tap instead. It takes
    /// effect in the next frame. False when the object can't be seen anywhere.
    /// </summary>
    public bool Tap(SceneObject thing)
    {
        if (!TryLocate(thing, out var bounds)) return false;
        var place = InWindow((bounds.Min + bounds.Max) / 2);
        unseen.Clear();
        Post(InputEvent.Pressed(place));
        Post(InputEvent.Released(place));
        return true;
    }

    /// <summary>
    /// To be called when this part of the screen appears or changes without the player's doing. It takes no press until he can have seen that, for
    /// he may mean what stood there before.
    /// </summary>
    public void Interrupt(SceneObject part, double seconds = TimeToSee) =>
        unseen.Add(new(part, null, world.Time.UnscaledNow + seconds));

    /// <summary>To be called when Enter begins to press this button without the player's doing. The button goes on taking clicks.</summary>
    public void InterruptEnter(SceneObject button) =>
        unseen.Add(new(button, null, world.Time.UnscaledNow + TimeToSee) { IsForKeysAlone = true });

    /// <summary>
    /// To be called when a press opens this part of the screen. It doesn't take the second click of a double click, which meant what stood there
    /// before.
    /// </summary>
    public void InterruptDoubleClick(SceneObject part)
    {
        var (place, reach) = (pointer[PointerButton.Left].PressPosition, new Vector2(DoubleClickReach * world.Display.Density));
        unseen.Add(new(part, (place - reach, place + reach), world.Time.UnscaledNow + DoubleClickTime));
    }

    /// <summary>To be called before this part goes without the player's doing: what lies beneath takes no press there for as long.</summary>
    public void InterruptPlaceOf(SceneObject part)
    {
        if (TryLocate(part, out var place)) unseen.Add(new(null, place, world.Time.UnscaledNow + TimeToSee));
    }

    /// <summary>The player has pressed a key or a button within the last second: what opens now is his own doing.</summary>
    public bool HasJustActed => world.Time.UnscaledNow - lastAction < TimeToRespond;

    /// <summary>Whether the player can't have seen yet what he is about to press.</summary>
    /// <param name="thing">Would be pressed.</param>
    /// <param name="point">Where; null for the keys.</param>
    internal bool IsUnseen(SceneObject thing, Vector2? point) => unseen.Exists(one => one.Holds(thing, point));

    /// <summary>Presses, releases and clicks an object at once, whatever covers it. The click filter still has its say.</summary>
    public void Click(SceneObject thing, Vector2 screenPoint)
    {
        var e = new PointerEvent(PointerButton.Left)
        {
            Position = screenPoint, PressPosition = screenPoint, Hovered = thing, Pressed = thing, ClickCount = 1,
        };
        Dispatch.Send<IPointerDown, PointerEvent>(thing, e, static (handler, e) => handler.OnPointerDown(e));
        Dispatch.Send<IPointerUp, PointerEvent>(thing, e, static (handler, e) => handler.OnPointerUp(e), evenAsleep: true);
        if (IsClickAllowed(thing)) Dispatch.Send<IPointerClick, PointerEvent>(thing, e, static (handler, e) => handler.OnPointerClick(e));
    }

    /// <summary>From screen points to the window's pixels, which run down from the upper left, and back.</summary>
    public Vector2 InWindow(Vector2 point) => point with { Y = world.Display.Size.Height - point.Y };

    private void HandOut()
    {
        pressedNow = releasedNow = 0;
        keyboard.BeginFrame();
        if (unseen.Count > 0) unseen.RemoveAll(one => one.Until <= world.Time.UnscaledNow);
        // Who looks at the buttons once a frame must see each press, and the pointer where it was pressed and released: what a
        // slow frame has gathered beyond one release, or beyond the beginning of a drag, waits for the next.
        while (releasedNow == 0 && queue.TryDequeue(out var happened))
        {
            // Of many moves in one frame only the last is worth a look.
            if (happened.Kind == InputKind.PointerMoved && queue.TryPeek(out var next) && next.Kind == InputKind.PointerMoved) continue;
            Handle(happened);
            if (happened.Kind == InputKind.PointerPressed && queue.TryPeek(out next) && next.Kind == InputKind.PointerMoved) break;
        }
    }

    private void Handle(in InputEvent happened)
    {
        var point = InWindow(happened.Position);
        if (happened.Kind is not (InputKind.PointerMoved or InputKind.PointerLeft or InputKind.FocusLost)) lastAction = world.Time.UnscaledNow;
        switch (happened.Kind)
        {
            case InputKind.PointerMoved:
                pointer.Move(point);
                break;
            case InputKind.PointerPressed:
                held |= Bit(happened.Button);
                pressedNow |= Bit(happened.Button);
                NoteTime(Bit(happened.Button), happened);
                keyboard.Leave();
                pointer.Press(point, happened.Button);
                if (keyboard.HasText) keyboard.NoteWriting();
                break;
            case InputKind.PointerReleased:
                held &= ~Bit(happened.Button);
                releasedNow |= Bit(happened.Button);
                NoteTime(Bit(happened.Button), happened);
                pointer.Release(point, happened.Button);
                break;
            case InputKind.PointerLeft:
                pointer.Leave();
                break;
            case InputKind.Scrolled:
                pointer.Scroll(point, happened.Wheel);
                break;
            case InputKind.FocusLost:
                releasedNow |= held;
                NoteTime(held, happened);
                held = 0;
                pointer.LetGo();
                keyboard.LetGo();
                break;
            default:
                keyboard.Handle(happened);
                break;
        }
    }

    private void NoteTime(int buttons, in InputEvent happened)
    {
        for (int i = 0; i < changedAt.Length; i++)
        {
            if ((buttons & (1 << i)) != 0) changedAt[i] = happened.Time ?? world.Time.UnscaledNow;
        }
    }

    /// <summary>A filter is never asked about nothing, and one that fails forbids nothing.</summary>
    private static bool Allows(OnFilterClickHandler? filter, SceneObject? target) =>
        target is null || filter is null || Dispatch.Ask(filter, target, static (filter, target) => filter(target));

    private void RefreshHover()
    {
        if (world.NeedsPainting) pointer.RefreshHover();
    }

    private static int Bit(PointerButton button) => 1 << (int)button;

    /// <param name="Part">Null when it is gone, and only its place counts.</param>
    /// <param name="Place">Null for all of the part, by pointer and by keys.</param>
    /// <param name="Until">In unscaled time.</param>
    private readonly record struct Unseen(SceneObject? Part, (Vector2 Min, Vector2 Max)? Place, double Until)
    {
        public bool IsForKeysAlone { get; init; }

        public bool Holds(SceneObject thing, Vector2? point) =>
            (Part is null || thing.Transform.IsWithin(Part.Transform))
            && (Place is not { } place || (point is { } at && at == Vector2.Clamp(at, place.Min, place.Max)))
            && (point is null || !IsForKeysAlone);
    }
}
