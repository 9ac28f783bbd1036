using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class RoomGroupUnlockedDialog
{
    public static ScreenObject Build()
    {
        var dialog = new DialogSimple();
        var (view, board, name) = (new PanoramaCard(), new TableGraphic { Leans = true }, Notice.Title());
        var next = new GlazedButton { Text = LocText.CONTINUE_BUTTON, Kind = ButtonKind.Lemon };
        var panel = Notice.Panel(
            "RoomGroupUnlocked", 760,
            Notice.Room(
                "Place", 296,
                new ScreenObject("View") { Fill = new(16 - Notice.Side, -4, 16 - Notice.Side, 36), Components = [view] },
                new ScreenObject("Board") { Place = (At.Bottom, 0, 4, 216, 132), Components = [board] }),
            Notice.Row(Writing.Line(LocText.ROOM_GROUP_UNLOCKED_TITLE, Theme.Strong(18, Theme.BloomDeep), At.Center)),
            Notice.Row(name),
            Notice.Row(Notice.Text(LocText.ROOM_GROUP_UNLOCKED_TEXT)),
            Notice.Buttons(next));
        panel.AddComponent(new RoomGroupUnlockedDialog { RoomNameText = name, View = view, BoardPreview = board, ContinueButton = next });
        return DialogScreen.Around(dialog, panel);
    }
}
