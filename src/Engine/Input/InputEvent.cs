using System.Numerics;

namespace Engine;

public enum InputKind : byte
{
    PointerMoved, PointerPressed, PointerReleased, PointerLeft, Scrolled,
    KeyPressed, KeyReleased, TextTyped, TextComposed, FocusLost,
}

public enum PointerButton : byte { Left, Right, Middle }

/// <summary>
/// Something the player did, as the window tells it. Positions are pixels from the window's upper left corner, y down;
/// everybody behind the <see cref="InputModule"/> sees them turned into screen points.
/// </summary>
public readonly record struct InputEvent(InputKind Kind)
{
    public Vector2 Position { get; init; }

    public PointerButton Button { get; init; }

    /// <summary>When buttons were pressed or released, in seconds of the window's clock; null means just now.</summary>
    public double? Time { get; init; }

    /// <summary>Notches of the wheel: x to the right, y away from the player.</summary>
    public Vector2 Wheel { get; init; }

    public Key Key { get; init; }

    public KeyModifiers Modifiers { get; init; }

    /// <summary>The key is held, and the system sends it again.</summary>
    public bool IsRepeat { get; init; }

    /// <summary>What was typed, or what an input method shows so far.</summary>
    public string? Text { get; init; }

    /// <summary>Where the input method's own caret stands in <see cref="Text"/>, and how much it marks, in UTF-16 units.</summary>
    public (int Start, int Length) Marked { get; init; }

    public static InputEvent Moved(Vector2 position) => new(InputKind.PointerMoved) { Position = position };

    public static InputEvent Pressed(Vector2 position, PointerButton button = PointerButton.Left) =>
        new(InputKind.PointerPressed) { Position = position, Button = button };

    public static InputEvent Released(Vector2 position, PointerButton button = PointerButton.Left) =>
        new(InputKind.PointerReleased) { Position = position, Button = button };

    public static InputEvent Scrolled(Vector2 position, Vector2 wheel) =>
        new(InputKind.Scrolled) { Position = position, Wheel = wheel };

    public static InputEvent KeyDown(Key key, KeyModifiers modifiers = KeyModifiers.None, bool isRepeat = false) =>
        new(InputKind.KeyPressed) { Key = key, Modifiers = modifiers, IsRepeat = isRepeat };

    public static InputEvent KeyUp(Key key, KeyModifiers modifiers = KeyModifiers.None) =>
        new(InputKind.KeyReleased) { Key = key, Modifiers = modifiers };

    public static InputEvent Typed(string text) => new(InputKind.TextTyped) { Text = text };

    public static InputEvent Composed(string text, int start = 0, int length = 0) =>
        new(InputKind.TextComposed) { Text = text, Marked = (start, length) };
}
