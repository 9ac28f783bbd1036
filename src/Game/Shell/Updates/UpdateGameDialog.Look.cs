/*
 * Builds the dialog that offers an update, with a picture of the harbour, a title, a text, the
 * update button and a way to close it.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class UpdateGameDialog
{
    public static ScreenObject Build()
    {
        var dialog = new DialogSimple();
        var update = new GlazedButton { Text = LocText.UPDATE_NOW, Kind = ButtonKind.Lemon };
        var panel = Notice.Panel(
            "UpdateOffer",
            Notice.View(new Harbour { Seen = Harbour.Town, Radius = Theme.PanelRadius }, 224),
            Notice.Row(Notice.Title(LocText.NEW_VERSION_AVAILABLE)),
            Notice.Row(Notice.Text(LocText.ENJOY_NEW_FEATURES)),
            Notice.Buttons(update),
            Notice.Close(dialog));
        // It gets the same button that is laid out above, so that OnStarted hooks the store page
        // to the one the player sees.
        panel.AddComponent(new UpdateGameDialog { UpdateButton = update });
        return DialogScreen.Around(dialog, panel);
    }
}
