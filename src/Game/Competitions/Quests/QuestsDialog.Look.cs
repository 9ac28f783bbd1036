/*
 * Puts the dialog together: three quest slots, the week's track, the tabs and the strip of recent
 * claims. In a wide window the quests and the track lie side by side. In a tall one they share the
 * same place, and Turn decides which of them is seen. Fold, handed to TallDialog, switches between
 * the two layouts.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class QuestsDialog
{
    private const float TallWidth = 604, TallHeight = 660;

    public static ScreenObject Build()
    {
        var dialog = new ClaimingDialog();
        // Slot numbers start at 1, and GetQuest looks the quests up by them.
        QuestSlotItem[] slots = [.. Enumerable.Range(1, QuestManager.SlotCount).Select(static slotNo => new QuestSlotItem(slotNo))];
        var track = WeeklyQuests.Build(dialog, out var clickBlocker);
        track.Rect.Box(574, 26, QuestSlotItem.Width, 428);
        track.InTallDialog(38, 26, QuestSlotItem.Width, 428);
        // The tops lie at 26, 172 and 318. With a height of 136 that leaves gaps of 10, and the
        // last slot ends at 454, level with the track.
        ScreenObject[] quests = [.. slots.Select(static slot => slot.Build(38, 26 + ((slot.SlotNo - 1) * 146)))];
        var pages = new Tabs { Names = [LocText.CHALLENGES_DIALOG_TITLE, LocText.WEEKLY_REWARDS] };
        var pagesPlace = new ScreenObject("Pages") { Active = false, Box = (22, 92, TallWidth - 44, 48), Components = [pages] };
        var screen = DialogScreen.Around(dialog, new ScreenObject("QuestsDialog")
        {
            Place = (At.Center, 0, -8, 1140, 652),
            Components =
            [
                new DialogFrame { Title = LocText.CHALLENGES_DIALOG_TITLE, Thing = Things.Compass, TitleRoom = 640, TallTitleRoom = 0 },
                new QuestsDialog { Slots = slots, TurnToWeek = () => Turn(1) }, new TallDialog(Fold),
                new TallSheet(TallWidth, TallHeight, TallHeight),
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
                        }.NotInTallDialog(),
                        pagesPlace,
                        new ScreenObject("Book")
                        {
                            Box = (22, 88, 1096, 484), Components = [new Painted { Draw = Logbook.Paint, Reach = 18 }, new ReadingOrder()],
                            Children = [.. quests, track],
                        }.InTallDialog(22, 152, TallWidth - 44, 484),
                        WinnersStrip.Build(static feed => new QuestsRecentClaims { AutoScrollableContent = feed }, x: 44, y: 590).NotInTallDialog(),
                    ],
                },
            ],
        });
        // The blocker is made along with the track but belongs directly under the screen, which
        // exists only from here on.
        clickBlocker.Transform.SetParent(screen.Transform, keepWorldPlace: false);
        pages.Changed += Turn;
        return screen;

        // In a tall window the book lies open at one page, and the other is turned to.
        void Fold(bool isTall)
        {
            pagesPlace.Active = isTall;
            // Turns to the page already chosen, because the scales depend on the layout that has
            // just changed.
            Turn(pages.Value);
        }

        // Called by the tabs, by Fold and through TurnToWeek. Page 0 holds the quests and page 1
        // the track. Setting the value keeps the tabs in step when the call comes from elsewhere.
        void Turn(int page)
        {
            pages.Value = page;
            foreach (var quest in quests) Show(quest, page == 0);
            Show(track, page == 1);
        }

        // The active state of the tabs tells whether the window is tall. If it is not, both pages
        // get scale 1 whatever the page. A closed page is scaled to 0 but stays active, so its
        // components are not disabled by the turn.
        void Show(ScreenObject part, bool isOpen) => part.Rect.LocalScale = new(isOpen || !pagesPlace.Active ? 1 : 0);
    }
}
