/*
 * Sets the device clock an hour off and checks that timed features still follow the server.
 * TimesShown plays through the menu and four screens and collects the labels that look like times;
 * its result for a wrong clock has to equal that for a right one. The bonus test checks the same
 * through what the player can collect. Both install the wrong clock with SetClock while the device
 * is prepared, before the game reads the time.
 */
using System.Text.RegularExpressions;
using DataMainServer.GameEvents;
using Engine;
using Externals;

namespace Tests.Stage.Shell;

/// <summary>The player's clock is wrong, and the server's is right: what counts down ends when it does there.</summary>
public sealed class WrongDeviceClockTests
{
    [Theory]
    [InlineData(-1), InlineData(1)]
    public void Bonus_events_offers_quests_and_rankings_count_down_by_the_servers_clock(int hoursAhead) =>
        Assert.Equal(TimesShown(0), TimesShown(hoursAhead));

    [Theory]
    [InlineData(-1), InlineData(1)]
    public void The_hourly_bonus_is_there_after_an_hour(int hoursAhead)
    {
        using var stage = new OnlineStage(coins: 1000, prepareDevice: _ => SetClock(hoursAhead));
        stage.Settle();
        // With the clock an hour ahead, a game that trusted the device would offer the bonus
        // already now. With it an hour behind, the bonus would still be missing after the real
        // hour below.
        Assert.Null(stage.See("CollectBonus"));
        stage.RestartGame(after: TimeSpan.FromHours(1));
        stage.RunUntilMenu();
        stage.Tap("CollectBonus", "Just collect");
        stage.RunUntil(() => stage.Account.Coins == 1200, "the bonus");
    }

    /// <summary>
    /// Wraps the source in use at the moment, so the stage's own time keeps running underneath, and
    /// a second call would add to the shift.
    /// </summary>
    private static void SetClock(int hoursAhead) => TimeGetter.Source = new Shifted(TimeGetter.Source, TimeSpan.FromHours(hoursAhead));

    private static List<string> TimesShown(int hoursAhead)
    {
        using var stage = new OnlineStage(
            level: 25, coins: 50_000, server: new LocalServer.Tests.TestServer(lively: true),
            prepare: static (server, _) =>
            {
                foreach (var kind in (GameEventId[])[GameEventId.BLITZ_GAME, GameEventId.VIP_MIRVENS, GameEventId.ADVENT_CALENDAR]) server.Begin(kind);
            },
            prepareDevice: _ => SetClock(hoursAhead));
        stage.RunUntilMenu();
        CloseDialogs();
        List<string> shown = [.. Times("menu")];
        foreach (string place in (string[])["Quests", "Shop", "Tournament", "Rankings"])
        {
            stage.Tap(place);
            stage.Settle();
            shown.AddRange(Times(place));
            CloseDialogs();
        }
        return shown;

        void CloseDialogs()
        {
            stage.Settle();
            // Closing one dialog can bring up the next, so this goes on until none is left. It
            // relies on Escape closing whatever is foremost.
            while (stage.Get<DialogManager>().ForemostDialog is not null)
            {
                stage.Press(Key.Escape);
                stage.Settle();
            }
        }

        // The query is lazy and reads the labels only when enumerated. The callers do so at once,
        // while the place is still on the screen. It takes texts such as "5:30" or "2d", and the
        // place in front tells where a difference arose.
        IEnumerable<string> Times(string place) =>
            from label in TextFit.LabelsOf(stage.World)
            where Regex.IsMatch(label.Text, @"\d+(:\d\d|[dhm]\b)")
            select $"{place}: {WithoutSeconds(label.Text)}";

        // "01:23:45" becomes "01:23", while "12:34" has a single colon and stays. Seconds are left
        // out because two runs may reach a screen a few frames apart.
        static string WithoutSeconds(string time) => Regex.Replace(time, @"(:\d\d):\d\d", "$1");
    }

    /// <summary>
    /// Only the time of day is shifted. Timestamps pass through unchanged, so measured durations
    /// stay right, as with a real device whose clock is set wrongly.
    /// </summary>
    private sealed class Shifted(TimeProvider right, TimeSpan ahead) : TimeProvider
    {
        public override TimeZoneInfo LocalTimeZone => right.LocalTimeZone;

        public override long TimestampFrequency => right.TimestampFrequency;

        public override long GetTimestamp() => right.GetTimestamp();

        public override DateTimeOffset GetUtcNow() => right.GetUtcNow() + ahead;
    }
}
