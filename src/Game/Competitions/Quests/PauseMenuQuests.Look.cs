/*
 * Lays out the quest part of the pause menu as a column: a heading with a compass, one row per
 * quest slot, and the line about the required level. Build creates the component and its rows
 * together; Refresh in the other half later switches between rows and line.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class PauseMenuQuests
{
    /// <summary>
    /// One entry per slot, made once and reused. The position matters: Refresh fills entry 0 from
    /// slot 1, and the rows are laid out in the same order.
    /// </summary>
    private readonly QuestEntry[] questSlots = [.. Enumerable.Range(0, QuestManager.SlotCount).Select(static _ => new QuestEntry())];
    private readonly Label minRequiredLevelText = Notice.Text();

    /// <summary>A part of the sheet, as wide as it is told.</summary>
    public static ScreenObject Build()
    {
        var quests = new PauseMenuQuests();
        var title = new ScreenObject("Title")
        {
            Fill = new(60, 0, 0, 0), Components = [Writing.Line(LocText.QUESTS_LABEL, Theme.Round(24))],
        };
        var compass = new ScreenObject("Compass")
        {
            Place = (At.Left, 0, 0, 48, 48), Components = [new ThingGraphic { Thing = Things.Compass }],
        };
        return new ScreenObject("Quests")
        {
            Components = [new ColumnLayout { Spacing = 14, ExpandWidth = true }, quests],
            Children =
            [
                Notice.Room("Head", 44).With(compass, title),
                .. quests.questSlots.Select(Row),
                Notice.Row(quests.minRequiredLevelText),
            ],
        };
    }

    private static ScreenObject Row(QuestEntry slot)
    {
        // Build also creates the parts that Show writes to, so it must run before the first
        // Refresh. The entry fills its parent and has no height of its own, hence the layout
        // element.
        var row = slot.Build(nicheWidth: 56, active: [], empty: []);
        row.AddComponent(new LayoutElement { PreferredHeight = 62 });
        return row;
    }
}
