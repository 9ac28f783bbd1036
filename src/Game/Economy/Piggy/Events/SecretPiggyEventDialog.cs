/*
 * Builds a notice about the secret prize, with one button that leads on to the piggy's own dialog.
 * Build makes the component first, so that its button can be laid into the panel, and then
 * attaches the component to that same panel. Once started, a click queues the dialog that
 * PiggyBankDialogName picks and closes this one.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Tells of the secret prize, and leads to the piggy.</summary>
public sealed class SecretPiggyEventDialog : SpecialOfferSimpleDialog
{
    public const string Path = "UI/SpecialOffers/Dialogs/PiggysSecretPrizeDialog";

    [Inject] private readonly DialogManager dialogs = null!;
    [Inject] private readonly SequenceRunner queue = null!;
    [Inject] private readonly PiggyBankDialogName dialogName = null!;
    private readonly GlazedButton openButton = new() { Text = LocText.BREAK_AND_EARN_REWARDS, Kind = ButtonKind.Lemon };

    public static ScreenObject Build()
    {
        var (dialog, secret) = (new DialogFadeTo(), new SecretPiggyEventDialog());
        var panel = Notice.Panel(
            "SecretPiggyEvent",
            BonusLook.Hero(new ShowCase { Thing = Piggies.Secret, Tone = Theme.Aegean, Place = IslandPlace.Chapel }),
            Notice.Row(Notice.Title(LocText.WIN_MYSTERIOUS_PRIZE)),
            Notice.Row(Notice.Text(LocText.PIGGY_SECRET_EVENT_TEXT_1)),
            Notice.Buttons(secret.openButton),
            Notice.Close(dialog));
        panel.AddComponent(secret);
        return DialogScreen.Around(dialog, panel);
    }

    /// <summary>For when the piggy's dialog stands below already.</summary>
    public void HideOpenButton() => openButton.SceneObject.Active = false;

    protected override void OnStarted() => openButton.Clicked += () =>
    {
        // The dialog is picked inside the callback, so the choice is made when the queue calls it
        // and not at the click.
        queue.InsertDialog(0, () => dialogName.Open(dialogs, nameof(SecretPiggyEventDialog)));
        CloseDialog();
    };
}
