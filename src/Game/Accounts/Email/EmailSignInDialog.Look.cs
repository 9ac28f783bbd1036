/*
 * Lays out the dialog that asks for an email address. Build places the controls held in the
 * fields, and the other half of the class changes them as the player types and the server answers.
 * The same panel serves both stages: after sending, the title and prompt get new words instead of
 * a new dialog opening.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class EmailSignInDialog
{
    private readonly TextBox input = new() { Hint = LocText.ENTER_YOUR_EMAIL_ADDRESS, CharacterLimit = 254 };
    private readonly GlazedButton sendButton = new() { Text = LocText.SEND_BUTTON, Sign = Signs.Send, Kind = ButtonKind.Lemon };
    private readonly GlazedButton mailboxButton = new() { Text = LocText.TEST_MAILBOX, Sign = Signs.Mail, Kind = ButtonKind.Lemon };
    /// <summary>
    /// Covers the whole panel and is ignored by the layout, so the hand can point at the send
    /// button without moving the rows.
    /// </summary>
    private readonly TutorialHandController sendPrompt = new();
    private readonly Label title = Notice.Title(LocText.EMAIL_LOGIN), prompt = Notice.Text(LocText.EMAIL_VERIFICATION_PROMPT);
    private readonly Label invalidText = Writing.Line(LocText.INVALID_EMAIL_ADDRESS, Theme.Strong(16, Theme.TerracottaDeep), At.Center);

    public static ScreenObject Build()
    {
        var (dialog, signIn) = (new DialogFadeTo(), new EmailSignInDialog());
        var panel = Notice.Panel(
            "EmailSignIn",
            Notice.Crest(Things.Letter),
            Notice.Row(signIn.title),
            Notice.Row(signIn.prompt),
            Notice.Room(
                "Address", 84,
                new ScreenObject("Input") { Place = (At.Top, 0, 0, 440, 56), Components = [signIn.input] },
                new ScreenObject("Invalid") { Active = false, Place = (At.Bottom, 0, 0, 480, 24), Components = [signIn.invalidText] }),
            Notice.Buttons(signIn.sendButton, signIn.mailboxButton),
            Notice.Close(dialog),
            new ScreenObject("Hand") { Fill = new(0), Components = [new LayoutElement { Ignore = true }, signIn.sendPrompt] });
        // Hidden until a mail is sent; ShowSent then hides the send button and shows this one if
        // the mailbox has a link for the address.
        signIn.mailboxButton.SceneObject.Active = false;
        panel.AddComponent(signIn);
        return DialogScreen.Around(dialog, panel);
    }
}
