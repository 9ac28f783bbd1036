using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class GameReconnectDialog
{
    public static ScreenObject Build()
    {
        var resign = new GlazedButton { Text = LocText.RESIGN_BUTTON, Sign = Signs.Flag, Kind = ButtonKind.Terracotta };
        var text = Notice.Text(LocText.GAME_RECONNECT_DIALOG_TEXT);
        return TableDialogLook.Build("Reconnect", new GameReconnectDialog { ResignButton = resign, ReasonText = text },
        [
            TableDialogLook.Waiting(Things.Boat),
            Notice.Row(Notice.Title(LocText.RECONNECTING_TITLE)),
            Notice.Row(text),
            Notice.Buttons(resign),
        ]);
    }

    /// <summary>Who only watches has nothing to give up, nor has anybody before the game.</summary>
    private void OfferToLeave() =>
        (ResignButton.Text, ResignButton.Sign, ResignButton.Kind) = (LocText.LEAVE_BUTTON, Signs.Exit, ButtonKind.Plaster);
}
