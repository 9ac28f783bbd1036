/*
 * Tracks which keys are down, which object is selected and when the player last wrote, and turns
 * key events into actions on that object. Handle records a key as held and pressed, then Press
 * offers it to the selected object; only a key refused there gets its general meaning: moving the
 * focus, submitting or cancelling. Arrow keys start a routine that repeats until the key is
 * released or LetGo is called. Typed and composed text goes straight to the selection's text
 * entry. BeginFrame has to run before a frame's events are handled, or the presses it clears would
 * be lost.
 */
using System.Collections;

namespace Engine;

/// <summary>The selected object and what keys do to it.</summary>
internal sealed class Keyboard(World world, InputModule input)
{
    /// <summary>In seconds: after so long without a letter, the player has paused.</summary>
    private const double TextPause = 3;

    /// <summary>
    /// Indexed by the value of Key, which is a byte, so 256 bits have room for every possible key.
    /// </summary>
    private readonly BitArray held = new(256), pressedNow = new(256);
    private bool anyPressedNow, showsFocus;
    private SceneObject? selected;
    private Routine? moving;
    private Key movingKey;
    /// <summary>
    /// Negative infinity means "not yet": the time since then is infinite, so IsWriting is false
    /// until something is written.
    /// </summary>
    private double wroteAt = double.NegativeInfinity, submittedAt = double.NegativeInfinity;

    public SceneObject? Selected => selected.OrNull();

    /// <summary>
    /// Only a real change refreshes the selected object, so setting this again and again costs
    /// nothing.
    /// </summary>
    public bool ShowsFocus
    {
        get => showsFocus;
        set
        {
            if (showsFocus == value) return;
            showsFocus = value;
            Selected?.GetComponent<Selectable>()?.Refresh();
        }
    }

    /// <summary>The keys write into a text.</summary>
    public bool HasText => Selected?.GetComponent<ITextEntry>() is not null;

    /// <summary>The player has typed within the last few seconds, and hasn't pressed Enter since.</summary>
    public bool IsWriting => HasText && world.Time.UnscaledNow - wroteAt < TextPause && wroteAt > submittedAt;

    /// <summary>The keys are just going back to where they were before a dialog: a text doesn't mark all its letters then.</summary>
    public bool IsReturning { get; private set; }

    public bool IsHeld(Key key) => held[(int)key];

    /// <summary>
    /// True from the first press until the next BeginFrame, even if the key is released in between.
    /// Repeats don't count.
    /// </summary>
    public bool WasPressed(Key key) => pressedNow[(int)key];

    public void BeginFrame()
    {
        // The flag spares clearing the bits in frames that follow no press.
        if (!anyPressedNow) return;
        pressedNow.SetAll(false);
        anyPressedNow = false;
    }

    /// <summary>
    /// The field changes before anyone is told, so a handler of OnDeselected already finds the new
    /// selection, and may itself call Select. That inner call then tells its own choice, which is
    /// why this one checks again before sending OnSelected. Sleeping components hear of the loss
    /// too, but not of a gain.
    /// </summary>
    public void Select(SceneObject? thing)
    {
        thing = thing.OrNull();
        if (selected == thing) return;
        var before = selected;
        selected = thing;
        Dispatch.Send<ISelectable, bool>(before, true, static (handler, _) => handler.OnDeselected(), evenAsleep: true);
        // Whoever was left may have chosen a successor of its own.
        if (selected == thing) Dispatch.Send<ISelectable, bool>(thing, true, static (handler, _) => handler.OnSelected());
    }

    /// <summary>
    /// The flag is up only while Select runs, so handlers must read it within OnSelected or
    /// OnDeselected and not later.
    /// </summary>
    public void Return(SceneObject thing)
    {
        IsReturning = true;
        Select(thing);
        IsReturning = false;
    }

    /// <summary>The player has put the caret somewhere, or written.</summary>
    public void NoteWriting() => wroteAt = world.Time.UnscaledNow;

    public void Handle(in InputEvent happened)
    {
        switch (happened.Kind)
        {
            case InputKind.KeyPressed:
                var pressed = OfEitherSide(happened.Key);
                // A left key is noted under both names: LeftShift sets LeftShift and Shift, so
                // asking for either works. Components are given only the general one, Shift.
                held[(int)happened.Key] = held[(int)pressed] = true;
                if (!happened.IsRepeat) pressedNow[(int)happened.Key] = pressedNow[(int)pressed] = anyPressedNow = true;
                Press(new KeyPress(pressed, happened.Modifiers, happened.IsRepeat));
                break;
            case InputKind.KeyReleased:
                held[(int)happened.Key] = held[(int)OfEitherSide(happened.Key)] = false;
                // Only the arrow that moves now ends the moving. With Left held and then Right
                // pressed, movingKey is Right, and releasing Left changes nothing.
                if (happened.Key == movingKey) StopMoving();
                break;
            case InputKind.TextTyped:
                NoteWriting();
                Dispatch.Send<ITextEntry, string>(Selected, happened.Text ?? "", static (handler, text) => handler.OnTextTyped(text));
                break;
            case InputKind.TextComposed:
                NoteWriting();
                Dispatch.Send<ITextEntry, InputEvent>(
                    Selected, happened, static (handler, e) => handler.OnTextComposed(e.Text ?? "", e.Marked));
                break;
        }
    }

    /// <summary>The hand went from the keys to the pointer.</summary>
    public void Leave()
    {
        ShowsFocus = false;
        wroteAt = double.NegativeInfinity;
    }

    /// <summary>
    /// Ends held keys and the moving without any release event. Presses of this frame stay readable
    /// until BeginFrame.
    /// </summary>
    public void LetGo()
    {
        held.SetAll(false);
        StopMoving();
    }

    private static Key OfEitherSide(Key key) => key switch { Key.LeftShift => Key.Shift, Key.LeftControl => Key.Control, _ => key };

    private void Press(KeyPress key)
    {
        bool isEnter = key.Key is Key.Enter or Key.KeypadEnter;
        // Noted before the key is offered. If a text takes the Enter, NoteWriting below sets
        // wroteAt as well; with both at 10.0 the strict comparison in IsWriting still says the
        // player isn't writing.
        if (isEnter) submittedAt = world.Time.UnscaledNow;
        // Enter no longer sends what stands in a text that fades away.
        bool isLeft = isEnter && !GroupAlpha.AllTakePointer(Selected?.Transform);
        if (!isLeft && Dispatch.Offer<IKeyDown, KeyPress>(Selected, key, static (handler, key) => handler.OnKeyDown(key)))
        {
            NoteWriting();
            return;
        }
        // Tab accepts repeats, so holding it walks on through the focus order. The other keys
        // refuse them: arrows repeat by their own routine, and Enter, Space and Escape act once
        // for each press.
        switch (key.Key)
        {
            case Key.Tab:
                MoveFocus(input.Focus.Next(Selected, backwards: key.Shift));
                break;
            case Key.Left or Key.Right or Key.Up or Key.Down when !key.IsRepeat:
                StartMoving(key.Key);
                break;
            case Key.Enter or Key.KeypadEnter or Key.Space when !key.IsRepeat:
                // What fades away can't be clicked any more, and so not pressed either.
                if ((Selected ?? (key.Key == Key.Space ? null : input.Focus.Expected)) is { } pressed
                    && GroupAlpha.AllTakePointer(pressed.Transform) && !input.IsUnseen(pressed, point: null) && input.IsClickAllowed(pressed))
                    Dispatch.Send<ISubmit, bool>(pressed, true, static (handler, _) => handler.OnSubmit());
                // With nothing selected, Enter falls back on the object the focus order expects,
                // while Space does nothing.
                break;
            case Key.Escape when !key.IsRepeat:
                Cancel();
                break;
        }
    }

    /// <summary>
    /// The old routine is stopped first, so no two directions run at once; the last arrow pressed
    /// wins.
    /// </summary>
    private void StartMoving(Key key)
    {
        StopMoving();
        movingKey = key;
        moving = new StepRoutine(KeepMoving(key switch
        {
            Key.Left => MoveDirection.Left,
            Key.Right => MoveDirection.Right,
            Key.Up => MoveDirection.Up,
            _ => MoveDirection.Down,
        }));
        world.Routines.Start(moving);
    }

    private void StopMoving()
    {
        moving?.Stop();
        moving = null;
        movingKey = Key.None;
    }

    /// <summary>
    /// Steps at once, again after RepeatDelay, and then at a steady rate: 10 actions per second
    /// give a wait of 0.1 seconds. It has no end of its own, so StopMoving must stop it.
    /// </summary>
    private IEnumerator<Wait> KeepMoving(MoveDirection direction)
    {
        Move(direction);
        yield return Wait.RealSeconds(input.RepeatDelay);
        while (true)
        {
            Move(direction);
            yield return Wait.RealSeconds(1 / input.InputActionsPerSecond);
        }
    }

    /// <summary>
    /// The selected object may use up the step itself, as a slider might. Otherwise the focus
    /// moves, and stays where it is if nothing lies that way.
    /// </summary>
    private void Move(MoveDirection direction)
    {
        if (Selected is not { } from) return;
        if (Dispatch.Offer<IMove, MoveDirection>(from, direction, static (handler, direction) => handler.OnMove(direction))) return;
        if (input.Focus.Toward(from, direction) is { } next) MoveFocus(next);
    }

    private void MoveFocus(SceneObject? next)
    {
        // Sets the field and not the property, whose refresh would go to the object about to be
        // left. If the selection stays the same, Select would return early, so the refresh is done
        // here. A null clears the selection.
        showsFocus = true;
        if (next == Selected) Selected?.GetComponent<Selectable>()?.Refresh();
        else Select(next);
    }

    /// <summary>Asks from the foremost component down until one closes, goes back, or the like.</summary>
    private void Cancel()
    {
        // The sort is stable and the array is read from its end, so higher layers are asked first
        // and, within one layer, those found later. IsActive is checked just before asking, since
        // a component asked earlier may have changed it.
        var fromBelow = world.FindAll<ICancel>().OfType<Component>().OrderBy(LayerOf).ToArray();
        for (int i = fromBelow.Length - 1; i >= 0; i--)
        {
            if (fromBelow[i].IsActive && Dispatch.Ask((ICancel)fromBelow[i], true, static (handler, _) => handler.OnCancel())) return;
        }
    }

    /// <summary>
    /// The layer's place among the views, or -1 if it isn't among them; such components are asked
    /// last.
    /// </summary>
    private int LayerOf(Component component)
    {
        var layer = component.SceneObject.GetComponentInParent<ScreenLayer>();
        var views = world.Display.Views;
        int index = views.Count - 1;
        while (index >= 0 && views[index] != layer) index--;
        return index;
    }
}
