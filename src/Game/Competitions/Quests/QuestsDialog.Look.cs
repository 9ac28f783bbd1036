using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class QuestsDialog
{
    public static ScreenObject Build()
    {
        var dialog = new ClaimingDialog();
        QuestSlotItem[] slots = [.. Enumerable.Range(1, QuestManager.SlotCount).Select(static slotNo => new QuestSlotItem(slotNo))];
        var track = WeeklyQuests.Build(dialog, out var clickBlocker);
        track.Rect.Box(574, 26, QuestSlotItem.Width, 428);
        var screen = DialogScreen.Around(dialog, new ScreenObject("QuestsDialog")
        {
            Place = (At.Center, 0, -8, 1140, 652),
            Components =
            [
                new DialogFrame { Title = LocText.CHALLENGES_DIALOG_TITLE, Thing = Things.Compass, TitleRoom = 640 },
                new QuestsDialog { Slots = slots },
                new PageMusic { Music = Resources.Borrow<AudioClip>(CompetitionsMusic.QuestsPath) },
            ],
            Children =
            [
                new ScreenObject("Content")
                {
                    Fill = new(0), Components = [new ReadingOrder()],
                    Children =
                    [
                        new ScreenObject("Hint")
                        {
                            Box = (430, 30, 620, 36), Components = [Writing.Line(LocText.CHALLENGES_DIALOG_HINT, Theme.Body, At.Right)],
                        },
                        new ScreenObject("Book")
                        {
                            Box = (22, 88, 1096, 484), Components = [new Painted { Draw = Logbook.Paint, Reach = 18 }, new ReadingOrder()],
                            Children = [.. slots.Select(static slot => slot.Build(38, 26 + ((slot.SlotNo - 1) * 146))), track],
                        },
                        WinnersStrip.Build(static feed => new QuestsRecentClaims { AutoScrollableContent = feed }, x: 44, y: 590),
                    ],
                },
            ],
        });
        clickBlocker.Transform.SetParent(screen.Transform, keepWorldPlace: false);
        return screen;
    }
}
