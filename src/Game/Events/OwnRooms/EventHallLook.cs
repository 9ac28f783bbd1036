/*
 * Lays out an event dialog of 1160 by 660 from parts that the caller makes. The scene with its
 * clock, the title, the sentence and the rooms fill the left column, the ranking and the offer
 * cards the right one, and the strip of winners lies below. The given behaviour sits on the root
 * object, while the offers view sits on the column whose cards it builds.
 */
using DataMainServer.Leaderboards;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The dialog that blitz and the VIP table share: scene and rooms on one side, ranking and offers on the other.</summary>
internal static class EventHallLook
{
    /// <summary>
    /// Callers build their rooms to this height. The hall starts at 294 and so ends at 578, level
    /// with the right column (80 + 498) and 18 above the winners at 596.
    /// </summary>
    public const float RoomsHeight = 284;

    /// <summary>
    /// The left column spans 16 to 696, the right one 720 to 1136, which leaves a gap of 24 between
    /// them.
    /// </summary>
    private const float LeftWidth = 680, RightWidth = 416;

    /// <param name="rooms">Fills what lies below the sentence.</param>
    /// <param name="ticker">Made around the feed that it is given.</param>
    public static ScreenObject Build(
        EventTheme theme, Component behaviour, string sentence, ScreenObject rooms, LeaderboardId ranking, EventOffersView offers,
        Func<AutoScrollableContent, Component> ticker)
    {
        var dialog = new DialogFadeTo { ScaleUpFactor = 0.08f };
        var list = LeaderboardDisplay.BuildCompact(ranking);
        // Preferring nothing but stretching, the ranking takes the height that the offer cards,
        // 100 each, leave of the column's 498.
        list.AddComponent(new LayoutElement { PreferredHeight = 0, FlexibleHeight = 1 });
        var scene = new ScreenObject("Scene") { Box = (16, 16, LeftWidth, 184), Components = [theme.Scene(Theme.PanelRadius)] };
        // The clock and CloseWhenEventEnds both take theme.Kind, so they follow the same event.
        var clock = BonusLook.Clock(new GameEventTimer { GameEventId = theme.Kind });
        clock.Rect.Place(At.TopLeft, 14, -14, 128, 36);
        return DialogScreen.Around(dialog, new ScreenObject(behaviour.GetType().Name)
        {
            Place = (At.Center, 0, 0, 1160, 660),
            Components =
            [
                new Panel { Radius = Theme.DialogRadius }, new ReadingOrder(), behaviour, new BlockGiftboxClaim(),
                new CloseWhenEventEnds(theme.Kind),
            ],
            Children =
            [
                scene.With(clock),
                new ScreenObject("Title")
                {
                    Box = (16, 208, LeftWidth, 42), Components = [Writing.Line(theme.Name, Theme.Round(30), At.Center)],
                },
                new ScreenObject("Words")
                {
                    Box = (16, 250, LeftWidth, 28), Components = [Writing.Line(sentence, Theme.Plain(18), At.Center)],
                },
                new ScreenObject("Hall") { Box = (16, 294, LeftWidth, RoomsHeight), Children = [rooms] },
                new ScreenObject("Podium") { Box = (724, 22, 46, 46), Components = [new ThingGraphic { Thing = BandTile.Podium }] },
                new ScreenObject("Heading")
                {
                    Box = (780, 26, 290, 42), Components = [Writing.Line(LocText.LEADERBOARDS_BUTTON, Theme.Round(24))],
                },
                new ScreenObject("Side")
                {
                    Box = (720, 80, RightWidth, 498), Components = [new ColumnLayout { Spacing = 10, ExpandWidth = true }, offers],
                    Children = [list, .. offers.Build()],
                },
                WinnersStrip.Build(ticker, x: 40, y: 596),
                Notice.Close(dialog),
            ],
        });
    }
}
