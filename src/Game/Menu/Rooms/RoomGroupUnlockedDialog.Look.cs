/*
 * Builds the dialog's tree in code and hands the finished widgets to a RoomGroupUnlockedDialog
 * component, which fills them later when a group is set. The component goes on the panel last,
 * because its required properties need widgets that already exist.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class RoomGroupUnlockedDialog
{
    public static ScreenObject Build()
    {
        // Used twice below, to scale the progress view and to reserve the height of its row, so
        // both uses have to keep the same value.
        const float ProgressScale = 1.12f;
        var dialog = new DialogSimple();
        var (view, board, name, hint) = (new PanoramaCard(), new TableGraphic { Leans = true }, Notice.Title(), Notice.Text());
        var occasion = Writing.Line(LocText.BOARD_UNLOCK_PROGRESS, Theme.Strong(18, Theme.BloomDeep), At.Center);
        var next = new GlazedButton { Text = LocText.CONTINUE_BUTTON, Kind = ButtonKind.Lemon };
        // The hint label is handed over here, though it sits in a row of its own above the
        // progress.
        var progress = WinOnGroupToUnlockBoardUi.Build(hint, ProgressScale);
        var panel = Notice.Panel(
            "RoomGroupUnlocked", 760,
            Notice.Room(
                "Place", 228,
                new ScreenObject("View") { Fill = new(16 - Notice.Side, -4, 16 - Notice.Side, 24), Components = [view] },
                new ScreenObject("Board") { Place = (At.Bottom, 0, 0, 190, 116), Components = [board] }),
            Notice.Row(occasion),
            Notice.Row(name),
            Notice.Row(hint),
            Notice.Room("Progress", WinOnGroupToUnlockBoardUi.Height * ProgressScale, progress),
            Notice.Buttons(next),
            Notice.Close(dialog));
        panel.GetComponent<ColumnLayout>()!.Spacing = Theme.Grid;
        panel.Rect.AnchoredPosition = default;
        panel.AddComponent(new RoomGroupUnlockedDialog
        {
            OccasionText = occasion, RoomNameText = name, View = view, BoardPreview = board, ContinueButton = next,
            Progress = progress.GetComponent<WinOnGroupToUnlockBoardUi>()!,
        });
        return DialogScreen.Around(dialog, panel);
    }
}
