using DataMainServer.GameEvents;
using DataMainServer.PersistentNotifications;

namespace LocalServer.Tests;

/// <summary>What anybody can make without end, clubs and logins: it has a bound, and others don't pay for it.</summary>
public sealed class FreeThingsTests
{
    /// <summary>Everybody who has signed in during a season is looked at when it ends.</summary>
    [Fact]
    public void Moves_go_between_while_thousands_get_what_a_season_has_left_over()
    {
        using var server = new TestServer();
        var season = server.Begin(GameEventId.BATTLE_PASS, TimeSpan.FromHours(1));
        var players = Enumerable.Range(0, 45).Select(_ => server.NewPlayer(level: 12)).ToList();
        server.Do<BattlePass>(pass => players.ForEach(player => pass.Change(player.Id, progress => progress.Level = 1)));
        server.Clock.Now = season.End.AddSeconds(6);
        var told = new List<int>();
        while (server.Running.UntilNextTimer <= TimeSpan.Zero)
        {
            server.Running.RunDueTimers(TimeSpan.Zero);
            told.Add(players.Count(IsTold));
            if (told[^1] != 20 || players.Count < 45) continue;
            // The one with whom it would go on is no more, and neither are errands that name him.
            var latest = players.Where(IsTold).MaxBy(player => player.Id, StringComparer.Ordinal)!;
            server.Running.Do(() => server.Get<Accounts>().Delete(latest.Id));
            players.Remove(latest);
            told[^1]--;
        }
        Assert.Equal(players.Count, told[^1]);
        Assert.All(told.Prepend(0).Zip(told), step => Assert.InRange(step.Second - step.First, 0, 10));
        Assert.All(players, player => Assert.Single(
            server.Get<Notifications>().Of(player.Id), news => news.Type == PersistentNotificationType.UncollectedBattlePassRewards));

        bool IsTold(TestPlayer player) => server.Get<Shelf<PassProgress>>().Of(player.Id).IsSettled;
    }
}
