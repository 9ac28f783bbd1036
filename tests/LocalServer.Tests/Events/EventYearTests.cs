/*
 * Skips a server that follows its calendar through 365 days, one at a time, and keeps book of what
 * a single client is told about running events. Each pushed change is reduced to a list of event
 * ids, and its difference from the list before shows what began and what ended. The totals at the
 * end bound how often the regular kinds and the feasts come.
 */
using DataMainServer.GameEvents;
using static DataMainServer.GameEvents.GameEventId;

namespace LocalServer.Tests;

public sealed class EventYearTests
{
    private static readonly GameEventId[]
        Regular =
        [
            DICE_MADNESS_COLLECTION, LUCKY_SEVEN_COLLECTION, DOUBLE_BLAST_COLLECTION, SPINNING_FRENZY, HYPERGAMMON, BLITZ_GAME, VIP_MIRVENS,
            HOT_BOARD, BOARD_BRAWL, PEACE_AND_ROLL, ALL_ROOMS_UNLOCKED_WEEKEND,
        ],
        Feasts = [VALENTINES_HEART_COLLECTION, EASTER_EGG_COLLECTION, CHRISTMAS_CANDYCANE_COLLECTION, ADVENT_CALENDAR];

    [Fact]
    public void Over_a_year_a_client_sees_every_kind_begin_and_end_and_no_day_without_one()
    {
        using var server = new TestServer(options: usual => usual with { FollowsCalendar = true });
        var player = server.NewPlayer(level: 25);
        // What runs already at the start is only the baseline: its end is counted later, but not
        // its beginning.
        var running = KindsOf(player.Snapshot.GameEventsInfo!);
        var (begun, ended) = (new List<GameEventId>(), new List<GameEventId>());
        for (int day = 0; day < 365; day++)
        {
            server.Skip(TimeSpan.FromDays(1));
            foreach (var now in player.Take<GameEventInfoChangedEvt>().Select(change => KindsOf(change.Info!)))
            {
                // Both differences need the former list, so it may be replaced only after them.
                begun.AddRange(now.Except(running));
                ended.AddRange(running.Except(now));
                running = now;
            }
            Assert.True(running.Intersect(Regular).Any(), $"Nothing is on at {server.Now:d}.");
            Assert.False(running.Contains(BOARD_BRAWL) && running.Contains(PEACE_AND_ROLL));
        }

        foreach (var changes in new[] { begun, ended })
        {
            Assert.All(Regular, kind => Assert.InRange(changes.Count(changed => changed == kind), 10, 14));
            Assert.All(Feasts, kind => Assert.Single(changes, kind));
        }
    }

    private static List<GameEventId> KindsOf(GameEventsInfo calendar) => calendar.ActiveEvents!.ConvertAll(running => running.EventId);
}
