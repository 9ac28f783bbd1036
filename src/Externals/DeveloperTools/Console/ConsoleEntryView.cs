/*
 * Turns one console entry into a screen object with a control to match: a button, plain text, a
 * switch, a choice or a text box. Build picks the control, and the builder it calls leaves in
 * showValue the step that copies the entry's value to the screen, which Refresh then runs. User
 * input goes the other way, through the entry's Set or TrySet, or through console.Press for a
 * button.
 */
using Engine;

namespace Externals;

/// <summary>The control that suits an entry of the console.</summary>
public sealed class ConsoleEntryView(ConsoleEntry entry, DebugConsole console) : Component
{
    private const float ControlWidth = 170;

    /// <summary>
    /// Stays null for buttons, which have no value, so Refresh does nothing for them.
    /// </summary>
    private Action? showValue;

    /// <summary>Values are read through, and others may have changed them.</summary>
    public void Refresh() => showValue?.Invoke();

    /// <summary>
    /// The order of the cases matters: an entry without a setter is caught first, so a read-only
    /// bool or enum becomes plain text and the later builders can rely on Set.
    /// </summary>
    public ScreenObject Build() => entry.Press is not null ? BuildButton() : new("Entry")
    {
        Components = [this],
        Children =
        [
            new ScreenObject("Name") { Fill = new(10, 0, entry.ValueType == typeof(bool) ? 64 : ControlWidth + 6, 0), Components = [Caption()] },
            entry switch
            {
                { Set: null } => BuildDisplay(),
                { ValueType.IsEnum: true } => BuildChoice(),
                _ when entry.ValueType == typeof(bool) => BuildSwitch(),
                _ => BuildField(),
            },
        ],
    };

    protected override void OnStarted() => Refresh();

    private Label Caption() => new() { Text = entry.Name, Style = Theme.Strong(15), Alignment = At.Left, MaxLines = 2 };

    private ScreenObject BuildButton()
    {
        var button = new GlazedButton { Text = ConsoleShortcuts.TextOf(entry) is { } keys ? $"{entry.Name} · {keys}" : entry.Name };
        button.Clicked += () => console.Press(entry);
        return new ScreenObject(entry.Name) { Components = [button, this] };
    }

    private ScreenObject BuildDisplay()
    {
        var value = Writing.Line("", Theme.Plain(16), At.Right);
        showValue = () => value.Text = entry.Text;
        return Control(value);
    }

    private ScreenObject BuildSwitch()
    {
        var toggle = new Switch();
        toggle.SetQuietly(entry.Get!() is true);
        toggle.ValueChanged += isOn => entry.Set!(isOn);
        showValue = () => toggle.SetQuietly(entry.Get() is true);
        return Control(toggle, width: 56, height: 32);
    }

    private ScreenObject BuildChoice()
    {
        string[] names = Enum.GetNames(entry.ValueType!);
        var choice = new ChoiceBox { Options = names };
        choice.ValueChanged += index =>
        {
            // Refresh assigns choice.Value as well; the comparison keeps a value the entry already
            // has from being written back.
            if (names[index] != entry.Text) entry.Set!(Enum.Parse(entry.ValueType!, names[index]));
        };
        showValue = () => choice.Value = Array.IndexOf(names, entry.Text);
        return Control(choice);
    }

    private ScreenObject BuildField()
    {
        var field = new TextBox();
        field.EditEnded += text =>
        {
            if (text != entry.Text && !entry.TrySet(text)) console.Say($"\"{text}\" is no value for {entry.Name}.");
            // Runs after success and failure alike: refused text, such as "abc" for an int, gives
            // way to the current value, and accepted text to what the entry now reports.
            field.Text = entry.Text;
        };
        showValue = () =>
        {
            // A selected box is left alone, or a refresh would overwrite what is being typed.
            if (!field.IsSelected && field.Text != entry.Text) field.Text = entry.Text;
        };
        return Control(field);
    }

    private ScreenObject Control(Component control, float width = ControlWidth, float height = 42) =>
        new(entry.Name + "Value") { Place = (At.Right, 0, 0, width, height), Components = [control] };
}
