using DataMainServer;
using DataMainServer.User;
using WireRecords;

namespace LocalServer.Tests;

public class ResidentTests
{
    [Fact]
    public void Every_room_has_an_opponent_of_about_the_players_level_at_every_hour()
    {
        using var server = new TestServer();
        var (residents, rooms) = (server.Get<Residents>(), server.Get<Rooms>());
        foreach (var room in rooms.BetRooms)
        {
            server.Skip(TimeSpan.FromHours(1.6));
            var first = server.Do((Residents town) => town.FindOpponent(room.MinLevel, room, []))!;
            var allOthers = residents.All.Select(one => one.Id).Where(id => id != first.Id);
            var second = server.Do((Residents town) => town.FindOpponent(room.MinLevel, room, allOthers));

            Assert.True(rooms.LetIn(first, room));
            Assert.InRange(first.Level, room.MinLevel, room.MinLevel + 10);
            Assert.Equal(first.Id, second!.Id);
            Assert.InRange(residents.Awake.Count, 30, 90);
        }
        int count = residents.All.Count;
        server.Restart();
        Assert.Equal(count, server.Get<Accounts>().Residents().Count);
    }

    [Fact]
    public void A_resident_hears_what_is_stored_and_takes_what_waits_for_it_also_after_a_restart()
    {
        using var server = new TestServer(options: usual => usual with { MoreFeatures = [typeof(Witness)] });
        var resident = server.Get<Accounts>().Residents().First(account => account.Level == 1);
        Assert.Throws<Refusal>(() => server.Do<Ledger>(ledger =>
        {
            ledger.GiveCoins(resident.Id, 1, CoinChangeReason.ADMIN_MODIFICATION);
            throw new Refusal("Taken back");
        }));
        server.Do<Levels>(levels => levels.RaiseTo(resident.Id, 2));
        server.Run(120);
        Assert.Equal([(resident.Id, 100)], server.Get<Witness>().Coins);

        server.Do<Levels>(levels => levels.RaiseTo(resident.Id, 3));
        server.Restart();
        server.Run(120);
        Assert.Equal([(resident.Id, 200)], server.Get<Witness>().Coins);
    }

    [Fact]
    public void The_town_plays_only_for_a_person_and_then_makes_up_for_the_day_once()
    {
        using var server = new TestServer(options: usual => usual with { ResidentsHaveHabits = true, MoreFeatures = [typeof(Witness)] });
        server.Run(TimeSpan.FromDays(3));
        Assert.Empty(server.Get<Witness>().Drawn);

        var player = server.NewPlayer();
        server.Run(10);
        var drawn = server.Get<Witness>().Drawn;
        Assert.Equal(12 * 20, drawn.Count);
        Assert.All(drawn, game => Assert.Equal((game.Room.Stake, 2), (game.CoinsWon, game.Players.DistinctBy(one => one.UserId).Count())));

        server.Restart(after: TimeSpan.FromMinutes(30));
        player.SignIn();
        server.Run(10);
        Assert.Equal(10, server.Get<Witness>().Drawn.Count);
    }

    private sealed class Witness : Feature
    {
        public List<(string, long)> Coins { get; } = [];

        public List<FinishedGame> Drawn { get; } = [];

        public override void ResidentHears(Session resident, TBase push)
        {
            if (push is CoinsChangedEvt change) Coins.Add((resident.UserId, change.CoinsDiff));
        }

        public override void GameFinished(FinishedGame game)
        {
            if (game.IsDrawn) Drawn.Add(game);
        }
    }
}
