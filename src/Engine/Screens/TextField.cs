using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A field in which the player writes. Its look is around it; the text itself stands in a <see cref="TypedText"/>.</summary>
public partial class TextField : Selectable, IDrag, IPointerClick, IKeyDown, ITextEntry
{
    private const float BlinkSeconds = 0.53f;

    private readonly TextEditor editor = new();
    private Routine? blinking;
    private bool isPassword;
    private string composed = "";
    private int composedCaret;
    private float? columnX;

    public event Action<string>? TextChanged;

    /// <summary>Enter, in a field of one line.</summary>
    public event Action<string>? Submitted;

    /// <summary>The player left the field.</summary>
    public event Action<string>? EditEnded;

    /// <summary>Not all that was typed or pasted found room.</summary>
    public event Action? LimitExceeded;

    /// <summary>Setting it tells nobody, and no limit holds for it.</summary>
    public string Text
    {
        get => editor.Text;
        set
        {
            if (editor.Text == value) return;
            editor.Reset(value);
            Show();
        }
    }

    /// <summary>Where the text stands: the first one below the field when not given.</summary>
    public TypedText Area
    {
        get => field ??= SceneObject.GetComponentInChildren<TypedText>(includeInactive: true)
            ?? throw new InvalidOperationException($"The field {Name} has no {nameof(TypedText)}.");
        set;
    }

    /// <summary>Seen while the field is empty.</summary>
    public SceneObject? Placeholder { get; set; }

    /// <summary>The longest text, in UTF-16 units; 0 for no limit. A character is never cut in two.</summary>
    public int CharacterLimit { get => editor.MaxLength; set => editor.MaxLength = value; }

    public bool IsMultiline
    {
        get => editor.IsMultiline;
        set
        {
            editor.IsMultiline = value;
            Show();
        }
    }

    /// <summary>Shows dots, and gives nothing to the clipboard.</summary>
    public bool IsPassword
    {
        get => isPassword;
        set
        {
            isPassword = value;
            Show();
        }
    }

    public override PointerShape PointerShape => IsUsable ? PointerShape.Text : PointerShape.Arrow;

    /// <summary>The marked part, between two places in the text.</summary>
    public (int Start, int End) Selection
    {
        get => (editor.Start, editor.End);
        set
        {
            editor.Mark(value.Start, value.End);
            Show();
        }
    }

    public void SelectAll() => Selection = (0, editor.Text.Length);

    public override void OnPointerDown(PointerEvent e)
    {
        // Selecting may scroll the text to its caret: the press means what was seen before.
        int place = PlaceUnder(e);
        base.OnPointerDown(e);
        if (e.Button != PointerButton.Left || !IsUsable) return;
        if (e.ClickCount == 2) editor.MarkWord(place);
        else if (e.ClickCount > 2) editor.Mark(0, editor.Text.Length);
        else editor.MoveTo(place, marks: World.Input.IsHeld(Key.Shift));
        Moved();
    }

    // Taking clicks keeps them from what lies below.
    public void OnPointerClick(PointerEvent e) { }

    public void OnDrag(PointerEvent e)
    {
        if (e.Button != PointerButton.Left || !IsSelected) return;
        editor.MoveTo(PlaceUnder(e), marks: true);
        Moved();
    }

    public override void OnSelected()
    {
        base.OnSelected();
        if (ShowsFocus && !World.Input.IsReturning) editor.Mark(0, editor.Text.Length);
        Moved();
    }

    public override void OnDeselected()
    {
        blinking?.Stop();
        (composed, composedCaret) = ("", 0);
        editor.MoveTo(editor.Caret, marks: false);
        Area.ShowsCaret = false;
        World.Input.Host.StopTextInput();
        Show();
        base.OnDeselected();
        EditEnded?.Invoke(editor.Text);
    }

    public void OnTextTyped(string text)
    {
        (composed, composedCaret) = ("", 0);
        Write(text);
    }

    public void OnTextComposed(string text, (int Start, int Length) marked)
    {
        if (!IsUsable) return;
        if (editor.HasSelection && text.Length > 0) Write("");
        (composed, composedCaret) = (text, marked.Start + marked.Length);
        Moved();
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        Show();
    }

    private int PlaceUnder(PointerEvent e)
    {
        var rect = Area.Rect;
        var (min, max) = rect.Bounds;
        var at = rect.FromScreen(e.Position);
        return Area.PlaceAt(new Vector2(at.X - min.X, max.Y - at.Y));
    }

    private void Write(string text)
    {
        if (!IsUsable) return;
        string before = editor.Text;
        bool hasRoom = editor.Write(text);
        Changed(before);
        if (!hasRoom) LimitExceeded?.Invoke();
    }

    private void Changed(string before)
    {
        Moved();
        if (editor.Text != before) TextChanged?.Invoke(editor.Text);
    }

    /// <summary>The caret stands elsewhere, and is seen at once.</summary>
    private void Moved()
    {
        Show();
        if (!IsSelected) return;
        blinking?.Stop();
        blinking = StartRoutine(Blink());
        World.Input.Host.StartTextInput(CaretInWindow());
    }

    private void Show()
    {
        columnX = null;
        if (!IsCreated) return;
        Area.Show(editor, IsSelected, isPassword, composed, composedCaret);
        if (Placeholder is { } placeholder) placeholder.Active = editor.Text.Length == 0 && composed.Length == 0;
    }

    private IEnumerator<Wait> Blink()
    {
        while (true)
        {
            Area.ShowsCaret = true;
            yield return Wait.RealSeconds(BlinkSeconds);
            Area.ShowsCaret = false;
            yield return Wait.RealSeconds(BlinkSeconds);
        }
    }

    private SKRect CaretInWindow()
    {
        var rect = Area.Rect;
        var (min, max) = rect.Bounds;
        var caret = Area.Caret;
        var input = World.Input;
        var from = input.InWindow(rect.ToScreen(new Vector2(min.X + caret.Left, max.Y - caret.Top)));
        var to = input.InWindow(rect.ToScreen(new Vector2(min.X + caret.Right, max.Y - caret.Bottom)));
        return new SKRect(from.X, from.Y, to.X, to.Y);
    }
}
