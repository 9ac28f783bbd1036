/*
 * Asks the server for a transfer code as soon as the dialog starts, and shows it with the time
 * until which it holds. Build makes two empty labels and a spinner, places them in the panel and
 * hands the same objects to the component, which fills them when the answer comes. If the request
 * fails, the player gets a notification and the dialog closes.
 */
using System.Globalization;
using DataMainServer.AuthGeneratedTicket;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Shows a code that leads another device to this account.</summary>
public sealed class TicketAuthGeneratorDialog(Label codeText, Label validityText, FadeInOut spinner) : ZuvoBehaviour
{
    public const string Path = "UI/TicketAuthGeneratorDialog";

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly IDialog dialog = null!;

    public static ScreenObject Build()
    {
        // DisableByDefault is off because nothing here fades the spinner in: it has to be seen
        // from the start, until the answer fades it out.
        var (dialog, spinner) = (new DialogSimple(), new FadeInOut { DisableByDefault = false });
        Label code = Writing.Line("", Theme.Round(46, Theme.SeaDeep), At.Center), validity = Writing.Line("", Theme.Plain(16), At.Center);
        var panel = Notice.Panel(
            "TransferCode",
            Notice.Crest(Things.Key),
            Notice.Row(Notice.Title(LocText.TRANSFER_CODE_TITLE)),
            Notice.Row(Notice.Text(LocText.TRANSFER_CODE_HINT)),
            ThisComputerNote.Build(),
            Notice.Room(
                "Code", 100,
                new ScreenObject("Digits") { Place = (At.Top, 0, 0, 480, 68), Components = [code] },
                new ScreenObject("Validity") { Place = (At.Bottom, 0, 0, 480, 26), Components = [validity] },
                new ScreenObject("Loading") { Place = (At.Center, 0, 0, 56, 56), Components = [new GroupAlpha(), spinner, new Spinner()] }),
            Notice.Close(dialog));
        panel.AddComponent(new TicketAuthGeneratorDialog(code, validity, spinner));
        return DialogScreen.Around(dialog, panel);
    }

    protected override void OnStarted() => mainServer.AuthGeneratedTicketService.GenerateTicket(new GenerateTicketReq()).SetTarget(this)
        .OnComplete(answer =>
        {
            spinner.FadeOut(0.3f);
            // Splits the digits into pairs, so 1234567890 reads 12-34-56-78-90. The dashes are
            // only for reading: TicketAuthInputDialog drops them when the code is typed with them.
            codeText.Text = answer.Code.ToString("##-##-##-##-##", CultureInfo.InvariantCulture);
            validityText.Text = Translator.T(LocKey.VALUD_UNTIL, GameUtil.ToLocalTime(answer.ValidUntilUTCTimestamp, DateTimeKind.Utc));
        })
        .OnFailed(() =>
        {
            LogUtil.LogError("Failed to generate the code.");
            InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
            dialog.CloseDialog();
        });
}
