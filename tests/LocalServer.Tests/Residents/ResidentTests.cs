/*
 * Checks the residents, the accounts that the server itself plays: whether a fitting opponent can
 * be found, whether they take part in coins and records like people, and whether the town returns
 * to its first state. The tests act through server.Do, let time pass with Run, Skip or Restart,
 * and then read the stored accounts. TownOf takes a picture of all residents for comparison before
 * and after. Witness is a feature added to the server that notes what residents hear and which
 * games were drawn.
 */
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
            // With everybody else excluded, the search can only return the first resident again,
            // which shows that the exclusions are obeyed and that the first choice wasn't a matter
            // of luck.
            var allOthers = residents.All.Select(one => one.Id).Where(id => id != first.Id);
            var second = server.Do((Residents town) => town.FindOpponent(room.MinLevel, room, allOthers));

            Assert.True(rooms.LetIn(first, room));
            Assert.InRange(first.Level, room.MinLevel, room.MinLevel + 10);
            Assert.Equal(first.Id, second!.Id);
            Assert.InRange(residents.Awake.Count, 30, 90);
        }
        int count = residents.All.Count;
        server.Restart();
        // The residents are stored, so a second start must find them and not add another set.
        Assert.Equal(count, server.Get<Accounts>().Residents().Count);
    }

    [Fact]
    public void A_resident_hears_what_is_stored_and_takes_what_waits_for_it_also_after_a_restart()
    {
        using var server = new TestServer(options: usual => usual with { MoreFeatures = [typeof(Witness)] });
        var resident = server.Get<Accounts>().Residents().First(account => account.Level == 1);
        // The exception leaves Do after the coin was given, so the gift has to be undone and its
        // push must not go out. That is why the Witness later hears of 100 coins and not also of
        // 1.
        Assert.Throws<Refusal>(() => server.Do<Ledger>(ledger =>
        {
            ledger.GiveCoins(resident.Id, 1, CoinChangeReason.ADMIN_MODIFICATION);
            throw new Refusal("Taken back");
        }));
        server.Do<Levels>(levels => levels.RaiseTo(resident.Id, 2));
        server.Run(120);
        Assert.Equal([(resident.Id, 100)], server.Get<Witness>().Coins);

        server.Do<Levels>(levels => levels.RaiseTo(resident.Id, 3));
        // The restart comes before the push could be delivered, so it must have been stored. The
        // server then has a new Witness, whose list holds the 200 coins alone.
        server.Restart();
        server.Run(120);
        Assert.Equal([(resident.Id, 200)], server.Get<Witness>().Coins);
    }

    [Fact]
    public void The_town_plays_only_for_a_person_and_then_makes_up_for_the_day_once()
    {
        using var server = new TestServer(options: usual => usual with { ResidentsHaveHabits = true, MoreFeatures = [typeof(Witness)] });
        server.Run(TimeSpan.FromDays(3));
        // Three days without a person bring no games at all, not even late ones.
        Assert.Empty(server.Get<Witness>().Drawn);

        var player = server.NewPlayer();
        server.Run(10);
        var drawn = server.Get<Witness>().Drawn;
        // Both counts fit twenty games an hour: 240 are twelve hours' worth, although three days
        // went by, and the half hour below brings 10.
        Assert.Equal(12 * 20, drawn.Count);
        Assert.All(drawn, game => Assert.Equal((game.Room.Stake, 2), (game.CoinsWon, game.Players.DistinctBy(one => one.UserId).Count())));

        server.Restart(after: TimeSpan.FromMinutes(30));
        player.SignIn();
        server.Run(10);
        Assert.Equal(10, server.Get<Witness>().Drawn.Count);
    }

    /// <summary>Sixty accounts that gave up at once against the beginners once left none for those who began after them.</summary>
    [Fact]
    public void However_often_people_lose_to_residents_the_town_keeps_its_beginners_and_at_midnight_its_coins_and_records_too()
    {
        using var server = new TestServer(lively: true);
        var town = TownOf(server);
        var (ann, troll) = (server.NewPlayer(), server.NewPlayer(coins: 1_000_000));
        var beginners = server.Get<Accounts>().Residents().FindAll(account => account.Level < 5);
        foreach (var beginner in beginners)
        {
            // The troll resigns five games to each beginner with the cube at 64, which is the most
            // a loser can do to push residents up.
            for (int game = 0; game < 5; game++) server.FinishGame(troll.Id, wins: false, against: beginner.Id, resigns: true, cube: 64);
        }
        string richest = beginners[0].Id;
        Assert.Equal((5, true), (server.Get<Shelf<PlayRecord>>().Of(richest).History.TakeWhile(hasWon => hasWon).Count(), CoinsOf(richest) > 10_000));
        // Coins and records may change during the day, but level and XP may not, or the beginners
        // would rise out of reach of new players.
        Assert.Equal(town.Select(one => (one.Id, one.Level, one.Xp)), TownOf(server).Select(one => (one.Id, one.Level, one.Xp)));
        Assert.InRange(server.Do((Residents residents) => residents.FindOpponent(ann.Account.Level, server.Get<Rooms>().BetRooms[0], []))!.Level, 1, 4);

        server.Run(TimeSpan.FromHours(12));
        // Now the whole picture has to match, coins, wins and losses included.
        Assert.Equal(town, TownOf(server));

        long CoinsOf(string id) => server.Get<Accounts>().Get(id).Coins;
    }

    [Fact]
    public void On_a_normal_evening_a_resident_wins_and_loses_like_anybody()
    {
        using var server = new TestServer();
        var ann = server.NewPlayer(level: 6, coins: 50_000);
        var rival = server.Do((Residents town) => town.FindOpponent(6, server.Get<Rooms>().BetRooms[3], []))!;
        server.FinishGame(ann.Id, wins: false, room: "room3", against: rival.Id);
        // Both comparisons need rival to keep the coins from before the first game: 500 more after
        // the win, and the same sum again after the loss. History has the newest game first, hence
        // false before true.
        Assert.Equal(rival.Coins + 500, server.Get<Accounts>().Get(rival.Id).Coins);
        server.FinishGame(ann.Id, room: "room3", against: rival.Id);
        Assert.Equal([false, true], server.Get<Shelf<PlayRecord>>().Of(rival.Id).History.Take(2));
        Assert.Equal(rival.Coins, server.Get<Accounts>().Get(rival.Id).Coins);
    }

    [Fact]
    public void A_town_that_people_have_worn_out_in_an_earlier_build_is_as_new_after_the_start()
    {
        using var server = new TestServer();
        var town = TownOf(server);
        foreach (var resident in server.Get<Residents>().All)
        {
            server.Do<Levels>(levels => levels.RaiseTo(resident.Id, 61));
            server.Do<Ledger>(ledger => ledger.TryTakeCoins(resident.Id, 200, CoinChangeReason.BET_GAME_START));
            server.Do<Shelf<PlayRecord>>(records => records.Put(resident.Id, new() { Wins = 4000, WinsInARow = 4000 }));
        }
        // With the waiting renewal cancelled, the restart alone has to bring the town back.
        server.Do<Errands>(errands => errands.Cancel(new Residents.Renewal()));
        server.Restart();
        Assert.Equal(town, TownOf(server));
    }

    /// <summary>
    /// The list keeps the order of the accounts and its tuples compare by value, so Assert.Equal
    /// finds any change in them. The history of single games isn't part of it.
    /// </summary>
    private static List<(string Id, int Level, int Xp, long Coins, int Wins, int Losses, int WinsInARow)> TownOf(TestServer server) =>
    [
        .. from account in server.Get<Accounts>().Residents()
           let record = server.Get<Shelf<PlayRecord>>().Of(account.Id)
           select (account.Id, account.Level, account.Xp, account.Coins, record.Wins, record.Losses, record.WinsInARow),
    ];

    private sealed class Witness : Feature
    {
        public List<(string, long)> Coins { get; } = [];

        /// <summary>
        /// Drawn doesn't mean a tie: the test of the town's habits expects the stake to be won in
        /// each of these games.
        /// </summary>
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
