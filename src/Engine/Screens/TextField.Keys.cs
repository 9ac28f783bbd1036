/*
 * Turns key presses into edits and caret moves on the shared editor, and returns true for each key
 * the field keeps to itself. Moves go through GoTo and edits through Write or Changed. Both ways
 * end in Moved, which shows the text again and clears columnX.
 */
namespace Engine;

/// <summary>What the keys do in a text field.</summary>
public partial class TextField
{
    public bool OnKeyDown(KeyPress key)
    {
        if (!IsUsable) return false;
        // An input method uses the keys itself while it composes.
        if (composed.Length > 0) return key.Key is not (Key.Tab or Key.Escape);
        // A shortcut not handled there falls through, so that Home and End can still reach the
        // ends of the whole text.
        if (key.Shortcut && TryShortcut(key.Key)) return true;
        switch (key.Key)
        {
            case Key.Left or Key.Right:
                Step(key.Key == Key.Right, key);
                return true;
            case Key.Up or Key.Down:
                if (IsMultiline) StepLine(key.Key == Key.Down ? 1 : -1, key.Shift);
                return IsMultiline;
            case Key.Home or Key.End:
                GoTo(EndOf(key.Key == Key.End, ofAll: key.Shortcut), key.Shift);
                return true;
            case Key.Backspace or Key.Delete:
                // Kept so that Changed raises TextChanged only if something was deleted, which
                // Backspace at place 0 doesn't do.
                string before = editor.Text;
                editor.Erase(forward: key.Key == Key.Delete, key.ByWord);
                Changed(before);
                return true;
            case Key.Enter or Key.KeypadEnter:
                if (IsMultiline) Write("\n");
                else if (!key.IsRepeat) Submitted?.Invoke(editor.Text);
                return true;
            default:
                // What types a letter must not press a button or turn a page as well.
                return key.Key is not (Key.Tab or Key.Escape or (>= Key.F1 and <= Key.F12)) && !key.Shortcut;
        }
    }

    private bool TryShortcut(Key key)
    {
        var host = World.Input.Host;
        switch (key)
        {
            case Key.A:
                SelectAll();
                return true;
            case Key.C or Key.X or Key.Insert:
                // The key counts as used even when nothing is copied, and the clipboard keeps what
                // it had.
                if (!editor.HasSelection || isPassword) return true;
                host.ClipboardText = editor.Selected;
                if (key == Key.X) Write("");
                return true;
            case Key.V:
                Write(host.ClipboardText);
                return true;
            default:
                return false;
        }
    }

    private void Step(bool right, KeyPress key)
    {
        // In text that runs from the right, the Right key goes back towards place 0.
        bool forward = right != WritingDirection.IsFromRight(editor.Text);
        // Without Shift or a word step, a marked part collapses to its edge: with 2 to 5 marked,
        // forward gives 5 and back gives 2.
        int place = editor.HasSelection && !key.Shift && !key.ByWord
            ? (forward ? editor.End : editor.Start)
            : editor.Next(editor.Caret, forward, key.ByWord && !isPassword);
        GoTo(place, key.Shift);
    }

    private void StepLine(int lines, bool marks)
    {
        // Over a short line, the caret keeps to the column it came from.
        float x = columnX ?? Area.CaretX;
        GoTo(Area.PlaceBeside(editor.Caret, lines, x), marks);
        // Must come after GoTo, which sets columnX to null by way of Show.
        columnX = x;
    }

    private int EndOf(bool last, bool ofAll)
    {
        if (IsMultiline && !ofAll) return Area.EndOfLine(editor.Caret, last);
        return last ? editor.Text.Length : 0;
    }

    private void GoTo(int place, bool marks)
    {
        editor.MoveTo(place, marks);
        Moved();
    }
}
