/*
 * Shows a text field with Cancel and OK, and leaves its result to be polled. A button, or
 * submitting the field, only raises flags and hides the object; the opener watches Done, then
 * reads WasCanceled and Text and destroys the keyboard itself.
 */
using Engine;
using Zuvo.Localization;

namespace Externals;

/// <summary>A field with two buttons at the foot of the screen, where a phone has its keyboard.</summary>
public sealed class FakeTouchScreenKeyboard : Component
{
    public const string Path = "P_FakeTouchScreenKeyboard";

    public required TextField InputField { get; init; }

    public bool Done { get; private set; }

    public bool WasCanceled { get; private set; }

    public string Text { get => InputField.Text; set => InputField.Text = value; }

    public static FakeTouchScreenKeyboard Create(string text, Transform screen)
    {
        var keyboard = Resources.Load<Template<FakeTouchScreenKeyboard>>(Path)!.Create(screen);
        keyboard.Text = text;
        keyboard.InputField.Select();
        return keyboard;
    }

    public static ScreenObject Build()
    {
        var keyboard = new FakeTouchScreenKeyboard { InputField = new TextBox() };
        GlazedButton ok = new() { Text = LocText.OK_BUTTON, Kind = ButtonKind.Lemon }, cancel = new() { Text = LocText.CANCEL_BUTTON };
        ok.Clicked += keyboard.OnBtnOk;
        cancel.Clicked += keyboard.OnBtnCancel;
        keyboard.InputField.Submitted += _ => keyboard.OnBtnOk();
        return new ScreenObject("Keyboard")
        {
            Place = (At.Bottom, 0, Theme.ScreenMargin, 860, 92), Components = [new Panel(), new ReadingOrder(), keyboard],
            Children =
            [
                new ScreenObject("Field") { Box = (20, 20, 520, 52), Components = [keyboard.InputField] },
                new ScreenObject("Cancel") { Box = (552, 20, 156, 52), Components = [cancel] },
                new ScreenObject("OK") { Box = (720, 20, 120, 52), Components = [ok] },
            ],
        };
    }

    /// <summary>
    /// Hides the object but does not destroy it, so the typed text can still be read. Nothing sets
    /// Done back to false, so every edit needs a new keyboard.
    /// </summary>
    public void OnBtnOk() => (Done, SceneObject.Active) = (true, false);

    /// <summary>
    /// Done becomes true after a cancel as well, so it must be read together with WasCanceled. That
    /// flag is set first, and is right by the time Done is seen.
    /// </summary>
    public void OnBtnCancel()
    {
        WasCanceled = true;
        OnBtnOk();
    }
}
