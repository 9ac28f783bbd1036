/*
 * Shows one remote value in a row and lets a developer override it from there. On start the row
 * prints the present value, sets its boxes and begins to listen to them. Each tick then goes
 * through Change, which stores or clears overrides by key and prints the value anew. The overrides
 * themselves are kept outside the row, which reads them back whenever it writes its text.
 */
using Engine;
using Externals;
using static Externals.FirebaseRemoteConfigOverrideWithPermanenceSupport;

namespace Game;

/// <summary>One remote value. A ticked box puts the typed text in its place: for this run, or until it is reset.</summary>
public sealed class FirebaseOverrideElement(string key) : Component
{
    /// <summary>
    /// Serves as the default for a key without a value, and so also as the sign that there is none.
    /// </summary>
    private const string NoValue = "No value";

    private readonly Label valueText = new() { Style = Theme.Plain(15), Alignment = At.Left, MaxLines = 1, Markup = true };

    public TextBox NewValueInput { get; } = new() { Hint = "New value" };

    public CheckBox CacheSaveToggle { get; } = new() { Text = "This run" };

    public CheckBox PermanentSaveToggle { get; } = new() { Text = "Permanent" };

    private string Value => FirebaseRemote.String(key, NoValue);

    public ScreenObject Build() => new(key)
    {
        Components = [this, new LayoutElement { MinHeight = 48, PreferredHeight = 48 }],
        Children =
        [
            new ScreenObject("Key") { Box = (0, 2, 560, 22), Components = [Writing.Line(key, Theme.Caption)] },
            new ScreenObject("Value") { Box = (0, 24, 560, 22), Components = [valueText] },
            new ScreenObject("NewValue") { Box = (572, 3, 300, 42), Components = [NewValueInput] },
            new ScreenObject("Cache") { Box = (890, 4, 120, 40), Components = [CacheSaveToggle] },
            new ScreenObject("Permanent") { Box = (1020, 4, 150, 40), Components = [PermanentSaveToggle] },
        ],
    };

    public void Reset()
    {
        CacheSaveToggle.SetQuietly(false);
        PermanentSaveToggle.SetQuietly(false);
        ClearMemoryOverride(key);
        ClearPermanentOverride(key);
        SetText();
    }

    protected override void OnStarted()
    {
        SetText();
        HasOverrideForKey(key, out bool isPermanent);
        if (Value != NoValue) (isPermanent ? PermanentSaveToggle : CacheSaveToggle).SetQuietly(true);
        CacheSaveToggle.ValueChanged += isOn => Change(isOn, SetMemoryOverride);
        PermanentSaveToggle.ValueChanged += isOn => Change(isOn, SetPermanentOverride);
    }

    /// <summary>
    /// Ticking with an empty box counts as a reset of both kinds. Otherwise the boxes decide what
    /// stays: unticking "Permanent" while "This run" is ticked clears only the permanent override,
    /// and unticking "This run" while "Permanent" is ticked clears nothing.
    /// </summary>
    private void Change(bool isOn, Action<string, string> set)
    {
        if (isOn && NewValueInput.Text.Length == 0) Reset();
        else if (isOn) set(key, NewValueInput.Text);
        if (!PermanentSaveToggle.IsOn) ClearPermanentOverride(key);
        if (!PermanentSaveToggle.IsOn && !CacheSaveToggle.IsOn) ClearMemoryOverride(key);
        SetText();
    }

    private void SetText()
    {
        // The label reads markup, so signs in the value itself are escaped before the bold tags go
        // round it. A permanent 5 is shown in bold as 5(permanent override).
        string value = TextMarkup.Escape(Value);
        valueText.Text = HasOverrideForKey(key, out bool isPermanent) ? $"<b>{value}({(isPermanent ? "permanent" : "cache")} override)</b>" : value;
    }
}
