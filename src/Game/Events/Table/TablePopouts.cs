using Engine;
using Externals;

namespace Game;

/// <summary>
/// The column at the left of an online table in which small news slide in, a line for each. It lies above the end dialog, for much
/// of that news comes with the end.
/// </summary>
public sealed class TablePopouts : Component
{
    private const float Depth = 900, Width = 380, PointsHeight = 92;

    /// <summary>The show queue measures this, and lets in as many as fit.</summary>
    public static readonly Template<ShowQueueContainerSizeRectTransform> Room = new(static () => new ScreenObject("PopoutRoom")
    {
        Components = [new ScreenCanvas { Depth = Depth }], Children = [Column(new ShowQueueContainerSizeRectTransform())],
    });

    public static readonly Template<TablePopouts> Template = new(static () =>
    {
        var column = Column(new ColumnLayout { Alignment = At.Left, ExpandWidth = true });
        foreach (var (behaviour, place) in All())
        {
            column.AddComponent(behaviour);
            place.Transform.SetParent(column.Transform, keepWorldPlace: false);
        }
        return new ScreenObject(nameof(TablePopouts))
        {
            Components = [new ScreenCanvas { Depth = Depth }, new GroupAlpha { BlocksPointer = false }, new TablePopouts()],
            Children = [column],
        };
    });

    /// <summary>A line for the usual panel of points.</summary>
    public static (Component, ScreenObject) Points(GamePointsLook look, Func<GamePointsLook, GamePointsDisplay> display)
    {
        look.Root.AddComponent(new LayoutElement { PreferredHeight = PointsHeight });
        return (display(look), look.Root);
    }

    /// <summary>The behaviour stands on the column; its place is switched on while it shows, and names its height.</summary>
    private static (Component Behaviour, ScreenObject Place)[] All() =>
    [
        Rolls<DiceMadnessPointEarnedReporter>(EventTheme.DiceMadness),
        Rolls<LuckySevenPointEarnedReporter>(EventTheme.LuckySeven),
        Rolls<DoubleBlastPointEarnedReporter>(EventTheme.DoubleBlast),
        Ranked(EventTheme.BoardBrawl),
        Ranked(EventTheme.PeaceAndRoll),
        Points(new(Things.Key, EventTheme.Advent.Name), static look => new KeyGameEvent_GamePointsDisplay
        {
            Panel = look.Panel, FullPointsText = look.FullPointsText, NewPointsText = look.NewPointsText,
        }),
        HotBoardCoinsDisplay.Build(),
        BattlePassPointsDisplay.Build(),
        ClubClashPostGamePointsCounterView.Build(),
        BoardsForWinsInGamePopoutShower.Build(),
    ];

    private static (Component, ScreenObject) Rolls<TReporter>(EventTheme theme) where TReporter : DiceRollBasedEventPointEarnedReporter =>
        Points(new(theme.Emblem, theme.Name), static look => new DiceRollBasedEventGamePointsDisplay<TReporter>
        {
            Panel = look.Panel, FullPointsText = look.FullPointsText, NewPointsText = look.NewPointsText,
        });

    private static (Component, ScreenObject) Ranked(EventTheme theme) =>
        Points(new(theme.Emblem, theme.Name), look => new LeaderboardEventGamePointsDisplay(theme.Kind)
        {
            Panel = look.Panel, FullPointsText = look.FullPointsText, NewPointsText = look.NewPointsText,
        });

    private static ScreenObject Column(Component part) => new("Column")
    {
        Rect = { AnchorMin = At.BottomLeft, AnchorMax = At.TopLeft, Pivot = At.Left, SizeDelta = new(Width, -2 * Theme.ScreenMargin) },
        Components = [part],
    };
}
