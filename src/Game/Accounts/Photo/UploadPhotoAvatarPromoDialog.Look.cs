/*
 * Builds the promo's panel from the Notice helpers and attaches the logic to it.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class UploadPhotoAvatarPromoDialog
{
    public static ScreenObject Build()
    {
        // Created first because the close button and the surrounding screen must share one dialog.
        var dialog = new DialogSimple();
        var next = new GlazedButton { Text = LocText.CHOOSE_A_PHOTO_BUTTON, Kind = ButtonKind.Lemon };
        var panel = Notice.Panel(
            "PhotoPromo", Notice.Crest(PhotoArt.Camera, Theme.Lemon), Notice.Row(Notice.Title(LocText.PHOTO_AVATAR_HEADER)),
            Notice.Row(Notice.Text(LocText.USE_PHOTO_AVATAR_PROMPT)), Notice.Buttons(next), Notice.Close(dialog));
        // Receives the very button shown in the panel, so OnStarted can react to its clicks.
        panel.AddComponent(new UploadPhotoAvatarPromoDialog { ContinueButton = next });
        return DialogScreen.Around(dialog, panel);
    }
}
