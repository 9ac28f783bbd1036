/*
 * Lays out the letter form and hands its controls to the component that sends the mail. Build
 * makes the subject list, the text box and the button first, because each is used twice: as a
 * component of its own child object and as a property of WriteUsDialog, which reads them when the
 * player sends.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class WriteUsDialog
{
    /// <summary>
    /// The form ends at 332 + 508 = 840, which leaves 40 of the width of 880 free at the right. The
    /// send button is aligned to that same edge: it begins at 840 - 240 = 600.
    /// </summary>
    private const float Width = 880, Height = 520, FormLeft = 332, FormWidth = 508;

    public static ScreenObject Build()
    {
        // The order matters: UI_Send refuses entry 0, which only asks for a choice. SelectTopic
        // finds an entry by its shown text, and the chosen text goes into the subject of the mail.
        var subject = new ChoiceBox
        {
            Options =
            [
                LocText.WRITEUS_DROPDOWN_LABEL, LocText.WRITEUS_MESSAGE_SUBJECT_POSITIVE, LocText.WRITEUS_MESSAGE_SUBJECT_SUGGESTION,
                LocText.WRITEUS_MESSAGE_SUBJECT_ISSUE, LocText.WRITEUS_MESSAGE_SUBJECT_PURCHASE_ISSUE, LocText.WRITEUS_MESSAGE_SUBJECT_OTHER,
            ],
        };
        var message = new TextBox { IsMultiline = true, Hint = LocText.WRITEUS_TEXTFIELD_PLACEHOLDER };
        var send = new GlazedButton { Text = LocText.WRITEUS_SEND_MESSAGE, Sign = Signs.Send, Kind = ButtonKind.Lemon };
        // A click beside it must not throw away a long letter.
        return DialogScreen.Around(new DialogSimple { ClickOutsideToClose = false }, new ScreenObject("WriteUs")
        {
            Place = (At.Center, 0, 0, Width, Height),
            Components =
            [
                new DialogFrame { Title = LocText.WRITEUS_TITLE },
                new WriteUsDialog { SubjectDropdown = subject, Message = message, SendButton = send },
            ],
            Children =
            [
                new ScreenObject("Window") { Box = (48, 104, 244, 368), Components = [new ArchedWindow { Garden = Garden.PaintBougainvillea }] },
                new ScreenObject("Letter")
                {
                    Box = (78, 306, 184, 184),
                    Rect = { Hub = At.Center, LocalEulerAngles = new(0, 0, 6) },
                    Components = [new ThingGraphic { Thing = Things.Letter }],
                },
                new ScreenObject("Message") { Box = (FormLeft, 172, FormWidth, 228), Components = [message] },
                new ScreenObject("Send") { Box = (FormLeft + FormWidth - 240, 420, 240, 64), Components = [send] },
                new ScreenObject("Subject") { Box = (FormLeft, 104, FormWidth, 48), Components = [subject] },
            ],
        });
    }
}
