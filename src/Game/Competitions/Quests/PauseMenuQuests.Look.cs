using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class PauseMenuQuests
{
    private const float Width = 360;

    private readonly QuestEntry[] questSlots = [.. Enumerable.Range(0, QuestManager.SlotCount).Select(static _ => new QuestEntry())];
    private readonly Label minRequiredLevelText = Notice.Text();

    /// <summary>It stands to the right of its parent.</summary>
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
            Rect =
            {
                AnchorMin = At.TopRight, AnchorMax = At.TopRight, Pivot = At.TopLeft, SizeDelta = new(Width, 0),
                AnchoredPosition = new(Theme.BetweenPanels, 0),
            },
            Components =
            [
                new Panel { Radius = Theme.DialogRadius }, new LayoutElement { Ignore = true },
                new SizeFitter { Height = FitMode.Preferred },
                new ColumnLayout { Padding = new(24, 20, 24, 28), Spacing = 18, ExpandWidth = true }, quests,
            ],
            Children =
            [
                Notice.Room("Head", 48).With(compass, title),
                .. quests.questSlots.Select(Row),
                Notice.Row(quests.minRequiredLevelText),
            ],
        };
    }

    private static ScreenObject Row(QuestEntry slot)
    {
        var row = slot.Build(nicheWidth: 62, active: [], empty: []);
        row.AddComponent(new LayoutElement { PreferredHeight = 70 });
        return row;
    }
}
