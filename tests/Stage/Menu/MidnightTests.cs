/*
 * Checks that a menu part left open across the end of a week shows the same texts as one opened
 * afterwards. The stage starts shortly before Monday, opens the part, runs past midnight, then
 * re-enters the menu and opens it again for comparison. The texts must also differ from last
 * week's, or a part that shows nothing weekly would pass.
 */
using System.Text.RegularExpressions;
using DataMainServer.GameEvents;
using Externals;
using Game;
using LocalServer.Tests;
using Tests.Stage.Events;

namespace Tests.Stage;

public sealed partial class MidnightTests
{
    private const GameEventId Event = GameEventId.CHRISTMAS_CANDYCANE_COLLECTION;

    private static readonly DateTime Monday = new(2026, 6, 8, 0, 0, 0, DateTimeKind.Utc);

    [GeneratedRegex(@"\d+:\d+:\d+")]
    private static partial Regex Clock { get; }

    [Theory]
    [InlineData("TournamentTile")]
    [InlineData("QuestsTile")]
    [InlineData("Leaderboards")]
    [InlineData("Leaderboards", "Yesterday")]
    [InlineData("Leaderboards", "Clubs")]
    [InlineData(null)]
    public void What_stands_open_when_a_week_ends_shows_what_it_would_if_opened_anew(params string[]? way)
    {
        // Ninety seconds remain until Monday, and opening must fit into them. The finished games
        // and collected items give the old week something to show.
        using var stage = new OnlineStage(level: 30, coins: 500_000, server: new TestServer(start: Monday.AddMinutes(-1.5)), prepare: (server, me) =>
        {
            for (int i = 0; i < 3; i++) server.FinishGame(me.Id, room: "room0");
            server.Begin(Event);
            server.Collect(me.Id, Event, 3);
        });
        stage.CloseAll();
        var lastWeek = Open();
        Assert.True(TimeGetter.UtcNow < Monday, "It was opened too late.");
        stage.Run((Monday - TimeGetter.UtcNow).TotalSeconds + 10);
        var nowShown = Texts();
        stage.CloseAll();
        stage.ReenterMenu();
        stage.CloseAll();
        Assert.Equal(Open(), nowShown);
        Assert.NotEqual(lastWeek, nowShown);

        List<string> Open()
        {
            if (way is null) stage.Open<CandyCaneEventDialog>(Event);
            else stage.Tap(way);
            stage.Settle();
            return Texts();
        }

        // Running clocks differ between two readings, so each is replaced by one word before
        // comparing.
        List<string> Texts() => [.. TextFit.LabelsOf(stage.World).Select(static label => Clock.Replace(label.Shown, "clock"))];
    }
}
