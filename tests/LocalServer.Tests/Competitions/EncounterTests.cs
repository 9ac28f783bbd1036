/*
 * Checks how far wins count when somebody arranges them with other accounts, and that honest play
 * isn't cut short by the same rules. Most tests finish games through FinishGame, move the clock
 * with Skip or Run, and read the worth of the wins from the play record, the daily coin ranking or
 * the club battle. Expected lists are running totals of the day, so the gain of a game is the
 * difference to the value before it. Coins paid to an account and coins counted in contests are
 * separate things: a win can pay in full and count for little.
 */
using DataMainServer.Leaderboards;

namespace LocalServer.Tests;

/// <summary>Accounts that lose to one another on purpose.</summary>
public sealed class EncounterTests : IDisposable
{
    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData(1, null, false)]
    [InlineData(1, null, true)]
    [InlineData(30, "198.51.100.1", false)]
    public void Games_with_one_person_count_only_so_often_a_day_however_many_accounts_or_places_he_has(
        int accounts, string? place, bool moves)
    {
        var winner = server.NewPlayer(coins: 1000);
        List<TestPlayer> losers = [.. Enumerable.Range(0, accounts).Select(_ => server.NewPlayer(coins: 50_000, place: place))];
        // Thirty games without a pause: some wins must count, but at most twenty.
        Assert.InRange(Counted(games: 30, minutes: 0), 5, 20);
        server.Skip(TimeSpan.FromDays(1));
        // 300 games two minutes apart fill ten hours, of which 60 to 150 wins may count. A day is
        // skipped first, so that the burst before doesn't use up this day's share.
        Assert.InRange(Counted(games: 300, minutes: 2), 60, 150);

        int Counted(int games, double minutes)
        {
            int before = Wins(winner.Id);
            for (int game = 0; game < games; game++)
            {
                var (coins, loser) = (winner.Coins, losers[game % losers.Count]);
                // Signs the loser in from a different address before each game, which must not
                // make him a new person.
                if (moves) new TestPlayer(server, loser.Id, loser.Token, $"192.0.2.{game}").SignIn();
                server.FinishGame(winner.Id, against: loser.Id);
                // The stake is paid for each game, whether or not the win is recorded.
                Assert.Equal(coins + 50, winner.Coins);
                server.Skip(TimeSpan.FromMinutes(minutes));
            }
            return Wins(winner.Id) - before;
        }
    }

    /// <summary>
    /// The counterpart to the limits above: same place, private games, but at a human pace. The
    /// pauses add up to 11 * 1 + 44 * 5 = 231 minutes, and all 55 wins must be recorded, the 28
    /// even games for Anna and the 27 odd ones for Ben.
    /// </summary>
    [Fact]
    public void Two_friends_play_a_whole_evening_and_every_game_counts()
    {
        var (anna, ben) = (server.NewPlayer(coins: 50_000, place: "198.51.100.1"), server.NewPlayer(coins: 50_000, place: "198.51.100.1"));
        for (int game = 0; game < 55; game++)
        {
            server.FinishGame(anna.Id, wins: game % 2 == 0, against: ben.Id, isPrivate: true);
            server.Skip(TimeSpan.FromMinutes(game % 5 == 0 ? 1 : 5));
        }
        Assert.Equal((28, 27), (Wins(anna.Id), Wins(ben.Id)));
    }

    /// <summary>
    /// With the dearest stake and sixteen partners a program once came to level 40 in three minutes, and two who only waited to level 27 in an evening.
    /// </summary>
    [Theory]
    [InlineData(0, 70, 0)]
    [InlineData(8, 5, 0)]
    [InlineData(8, 15, 200)]
    [InlineData(8, 15, 200, "203.0.113.1", 180)]
    public void An_arranged_game_brings_XP_once_both_have_played_for_a_minute_and_in_contests_a_tenth_if_they_know_each_other(
        int turns, double secondsOfEach, int xp, string? place = null, int apart = 0)
    {
        var (ann, ben) = (server.NewPlayer(level: 40, coins: 20_000_000, place: place), server.NewPlayer(level: 40, coins: 20_000_000, place: place));
        var (one, other) = server.Seat(ann, ben, room: "room14", isPrivate: true);
        for (int turn = 0; turn < turns; turn++)
        {
            // Time passes before each turn and once more before the resignation. Eight turns of 15
            // seconds give each player 4 * 15 = 60 seconds, just enough for XP, while turns of 5
            // seconds give only 20. Seventy seconds without a turn bring nothing either.
            server.Run(secondsOfEach);
            (one.IsOnTurn ? one : other).PlayTurn();
        }
        server.Run(secondsOfEach);
        one.Resign();
        // XpApart is the share that contests leave out: of 200 XP between players of one place 180
        // are set apart, and 20 count.
        Assert.Equal((xp, apart), (ben.Account.Xp, server.Get<Shelf<PlayRecord>>().Of(ben.Id).XpApart));
    }

    [Theory]
    [InlineData("198.51.100.1")]
    [InlineData("203.0.113.1")]
    public void Wins_and_deeds_against_one_person_count_in_contests_three_times_at_once_and_then_each_ten_minutes(string place)
    {
        var (winner, loser) = (server.NewPlayer(place: "198.51.100.1"), server.NewPlayer(coins: 5000, place: place));
        // Three games at once count and the fourth doesn't. Nine minutes later it is still too
        // early, and one more minute makes ten. The uncounted game at minute nine therefore
        // doesn't prolong the wait.
        Assert.Equal([true, true, true, false, false, true, false], new[] { 0, 0, 0, 0, 9, 1, 0 }.Select(minutes =>
        {
            server.Run(TimeSpan.FromMinutes(minutes));
            // Has to be asked before the game is finished, since that game is itself a further
            // meeting.
            bool counts = !server.Get<Encounters>().MeetTooOften(winner.Id, loser.Id);
            server.FinishGame(winner.Id, against: loser.Id);
            return counts;
        }));
    }

    /// <summary>Levels and coins can be had for nothing, and then one game for the highest stake would win the day.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void A_fortune_from_one_place_or_from_newcomers_counts_once_the_computer_has_lost_as_much(bool areApart, bool havePlayed)
    {
        var winner = server.NewPlayer(level: 40, coins: 20_000_000);
        string club = server.FoundClub(winner.Id);
        // Each win from a person takes the next of the three losers, so no repeated meeting can
        // explain why a win isn't counted. They share one address unless areApart is set.
        var losers = new Queue<TestPlayer>(Enumerable.Range(0, 3).Select(
            i => server.NewPlayer(level: 40, coins: 20_000_000, place: $"203.0.113.{(areApart ? i : 0)}")));
        if (havePlayed) foreach (var loser in losers) server.BecomeRegular(loser.Id);
        // The first win from a person counts 50,000 and the second adds nothing. A win from the
        // computer, which is what a null opponent means, then lifts the total by 1,000,000. The
        // third person again adds nothing until the computer has lost once more. The totals are
        // the same for all three cases.
        Assert.Equal([50_000, 50_000, 1_050_000, 1_050_000, 2_050_000], new[] { true, true, false, true, false }.Select(isFromPerson =>
        {
            server.FinishGame(winner.Id, against: isFromPerson ? losers.Dequeue().Id : null, room: isFromPerson ? "room14" : "room12");
            return RankedCoins(winner);
        }));
        Assert.Equal(RankedCoins(winner), server.Get<ClubWinnings>().ByMember(club, Days.Of(server.Now))[winner.Id]);
        server.Skip(TimeSpan.FromDays(1));
        // On the next day a small win counts just its 50, so nothing held back is carried over.
        server.FinishGame(winner.Id);
        Assert.Equal(50, RankedCoins(winner));
    }

    /// <summary>Five accounts of one address, losing to ever other residents, once pushed an honest player out of the day's prizes in nine minutes.</summary>
    [Fact]
    public void Residents_take_from_people_as_one()
    {
        List<string> winners =
            [.. server.Get<Residents>().All.Where(resident => server.Get<Accounts>().Get(resident.Id).Coins > 100_000).Take(5).Select(resident => resident.Id)];
        var (loser, reader) = (server.NewPlayer(level: 20, coins: 1_000_000), server.NewPlayer());
        // The chosen residents may already stand in the ranking, so only the increase is compared.
        double before = Ranked();
        foreach (string winner in winners) server.FinishGame(winner, against: loser.Id, room: "room8");
        // At 20,000 for a win in this room, five wins would make 100,000. The residents together
        // may take only 50,000 from one loser.
        Assert.Equal(50_000, Ranked() - before);

        double Ranked() => reader.Call<GetLeaderboardsRes>(new GetLeaderboardsReq { Id = LeaderboardId.DAILY_COINS, TopCount = 1000 })
            .Scores!.Where(line => winners.Contains(line.User!.UserId!)).Sum(line => line.Score);
    }

    /// <summary>Sixty new accounts, of which always one gave up to the next, once took eighteen of the day's twenty prizes in nine minutes.</summary>
    [Fact]
    public void All_of_one_address_take_from_one_another_as_one()
    {
        List<TestPlayer> guests = [.. Enumerable.Range(0, 10).Select(_ => server.NewPlayer(level: 20, coins: 1_000_000, place: "203.0.113.1"))];
        // The guests lose in a circle: 0 beats 1, 1 beats 2, and 9 beats 0. Ten wins of 20,000
        // would make 200,000, but the whole address gains 50,000.
        for (int i = 0; i < 10; i++) server.FinishGame(guests[i].Id, against: guests[(i + 1) % 10].Id, room: "room8");
        Assert.Equal(50_000, guests.Sum(RankedCoins));
    }

    /// <summary>A call whose answer can't be stored is refused when all is done, and somebody who gives up in it can do so again and again.</summary>
    [Fact]
    public void Games_that_were_taken_back_keep_no_later_one_from_counting()
    {
        var (winner, loser) = (server.NewPlayer(level: 20, coins: 1_000_000, place: "203.0.113.1"), server.NewPlayer(level: 20, coins: 1_000_000, place: "203.0.113.2"));
        // Seats the game by hand instead of using FinishGame, because the same game has to be
        // given up again and again.
        string game = server.Do((Seating seating) =>
            seating.Open(server.Get<Rooms>().Find("room8")!, new Entrant(winner.Id), new Entrant(loser.Id), isPrivate: false)).First.GameId!;
        server.Do((Tables tables) => tables.Change(game, table =>
        {
            for (int seat = 0; seat < 2; seat++) server.Get<Referee>().Ready(table, seat);
        }));
        // Twelve attempts are well beyond the three meetings that count at once. If one of them
        // left a trace outside the state that is rolled back, the real game afterwards would no
        // longer count.
        for (int i = 0; i < 12; i++) Assert.Throws<Refusal>(() => GiveUp(isTakenBack: true));
        GiveUp(isTakenBack: false);
        Assert.Equal((1, 20_000), (Wins(winner.Id), RankedCoins(winner)));

        void GiveUp(bool isTakenBack) => server.Do<Tables>(tables =>
        {
            tables.Change(game, table => server.Get<Referee>().Resign(table, table.SeatOf(loser.Id)));
            // Thrown after the resignation has gone through, so all its effects have happened by
            // then and must be undone.
            if (isTakenBack) throw new Refusal("Taken back");
        });
    }

    /// <summary>Programs that doubled with every roll once won one game in ten, and the whole day.</summary>
    [Fact]
    public void Who_doubles_without_end_wins_two_stakes_of_the_day_in_a_game()
    {
        var player = server.NewPlayer(coins: 50_000);
        // The gains are 50, 100, 100 and 100: a cube of 2 counts double, and from there on 4 or
        // even 64 counts no more than that.
        Assert.Equal([50, 150, 250, 350], new[] { 1, 2, 4, 64 }.Select(cube =>
        {
            server.FinishGame(player.Id, cube: cube);
            return RankedCoins(player);
        }));
    }

    /// <summary>
    /// New accounts with coins from the shop once had eight of the day's first ten places in as many minutes, while all rooms were open, and again in
    /// the rooms of events.
    /// </summary>
    [Fact]
    public void In_a_room_above_ones_level_a_win_counts_as_in_the_dearest_below_but_in_full_where_only_the_event_is_ranked()
    {
        var player = server.NewPlayer(level: 5, coins: 20_000_000);
        // The gains are 1000, 500, 1000, 1000 and 200. For a player of level 5 the dear rooms
        // count 1000 at most, while the cheaper ones count less.
        Assert.Equal([1000, 1500, 2500, 3500, 3700], new[] { "room14", "room3", "room7-hypergammon", "room7-blitz", "room2-blitz" }.Select(room =>
        {
            server.FinishGame(player.Id, room: room);
            return RankedCoins(player);
        }));
        // The two blitz games brought 1,200 to the daily ranking but bring 10,200 here, where the
        // cap by level doesn't apply.
        Assert.Equal(10_200, player.Call<GetSelfRankRes>(new GetSelfRankReq { Id = LeaderboardId.BLITZ_GAME_COINS }).SelfScore);
    }

    /// <summary>Whoever bought one was among the day's first after an hour, however badly he played.</summary>
    [Fact]
    public void A_bought_level_opens_rooms_and_counts_in_no_contest()
    {
        var player = server.NewPlayer(level: 8);
        player.Buy("starterlevelboost3");
        player.Buy("starterlevelboost1");
        // The account does show level 20, yet the win counts only 2000. After XP that was really
        // given, the same room adds 4000.
        Assert.Equal((20, 2000), (player.Account.Level, RankedCoinsAfterWin()));
        server.Do((Levels levels) => levels.GiveXp(player.Id, 1200));
        Assert.Equal(2000 + 4000, RankedCoinsAfterWin());

        double RankedCoinsAfterWin()
        {
            server.FinishGame(player.Id, room: "room8");
            return RankedCoins(player);
        }
    }

    /// <summary>Its residents win as well, and anybody can choose to which of them he loses.</summary>
    [Theory]
    [InlineData(false, 60)]
    [InlineData(true, 40)]
    public void A_club_takes_a_tenth_of_a_knockout_from_one_place_and_more_only_as_its_people_win_from_the_computer(bool byResidents, int expected)
    {
        string club = server.ClubNamed("Lemon Grove");
        List<TestPlayer> members = [.. Enumerable.Range(0, 10).Select(_ => server.NewMember(club))];
        List<string> winners = byResidents
            ? server.Get<Clubs>().ResidentsOf(club).ConvertAll(resident => resident.Id)
            : members.ConvertAll(member => member.Id);
        List<TestPlayer> losers = [.. Enumerable.Range(0, 10).Select(_ => server.NewPlayer(coins: 5000, place: "203.0.113.1"))];
        // Thirty knockouts at 5 points would make 150, but from one place only 20 are taken.
        Assert.Equal(20, PlayEachOther());
        // Four wins from the computer bring 4 * 5 = 20 points. If members win the next round,
        // these also release 20 more, which makes 60. Residents' wins release nothing, so the club
        // stays at 40.
        foreach (var member in members.Take(4)) server.FinishGame(member.Id);
        Assert.Equal(expected, PlayEachOther());
        server.Skip(TimeSpan.FromDays(1));
        Assert.Equal(20, PlayEachOther());

        int PlayEachOther()
        {
            for (int game = 0; game < 30; game++)
                server.FinishGame(winners[game % winners.Count], against: losers[(game + (game / 10)) % 10].Id);
            return server.Get<Battles>().Of(club)!.ScoresOf(club).Own;
        }
    }

    /// <summary>Two accounts of a minute once turned a battle that two classes had played for all evening.</summary>
    [Fact]
    public void Who_wins_only_from_an_accomplice_doesnt_double_what_others_have_won_for_their_club()
    {
        string club = server.ClubNamed("Lemon Grove");
        var (member, stranger, accomplice) = (server.NewMember(club), server.NewMember(club), server.NewPlayer(coins: 5000));
        for (int game = 0; game < 6; game++) server.FinishGame(member.Id);
        for (int game = 0; game < 12; game++) server.FinishGame(stranger.Id, against: accomplice.Id);
        // The member's six wins from the computer make 30 points. The stranger, who has none of
        // his own, adds only the 20 that one place may give, although others have won more for the
        // club.
        Assert.Equal(30 + 20, server.Get<Battles>().Of(club)!.ScoresOf(club).Own);
    }

    [Fact]
    public void On_a_towns_first_evening_a_club_takes_all_that_its_people_win_from_others_who_have_really_played()
    {
        string club = server.ClubNamed("Lemon Grove");
        var member = server.NewMember(club);
        List<TestPlayer> losers = [.. Enumerable.Range(0, 6).Select(i => server.NewPlayer(coins: 5000, place: $"203.0.113.{i}"))];
        foreach (var loser in losers)
        {
            server.BecomeRegular(loser.Id);
            server.FinishGame(member.Id, against: loser.Id);
        }
        // Six losers from six places who have become regular players give 6 * 5 = 30, more than
        // the 20 of a single place, and without any win from the computer.
        Assert.Equal(30, server.Get<Battles>().Of(club)!.ScoresOf(club).Own);
    }

    /// <summary>
    /// Reads the worth of the wins in the daily coin ranking, as the player himself is told it, not
    /// his balance.
    /// </summary>
    private static double RankedCoins(TestPlayer player) =>
        player.Call<GetSelfRankRes>(new GetSelfRankReq { Id = LeaderboardId.DAILY_COINS }).SelfScore;

    private int Wins(string userId) => server.Get<Shelf<PlayRecord>>().Of(userId).Wins;
}
