/*
 * Covers the memory behind online play: local statistics, match history, opponents, arena
 * standing, chat waits and the past of a made-up player. Stored data goes to preferences in memory
 * that are new for each test, so a restart is played by creating a second object over the same
 * preferences. Several tests also store damaged text, which must count as nothing stored. Somebody
 * supplies the signed-in player, whose id and level the services read.
 */
using DataGameServer;
using DataLocal;
using DataMainServer;

namespace Game.Tests;

/// <summary>What the device remembers of online games, and what it concludes.</summary>
public sealed class MemoryOfGamesTests : LibraryTest
{
    /// <summary>
    /// It has to come before any service is created, so that none reads what another test stored.
    /// </summary>
    public MemoryOfGamesTests() => ZuvoPlayerPrefs.SetImplementation(new PlayerPrefsInMemory());

    /// <summary>Games from the oldest to the newest: W won, L lost, B lost against a made-up opponent.</summary>
    [Theory]
    [InlineData("LLLL", 5, 400, 10, true)]
    [InlineData("LLL", 5, 50, 1, false)]
    [InlineData("LLLL", 5, 401, 1, false)]
    [InlineData("LLLL", 5, 50, 11, false)]
    [InlineData("LLLLLB", 6, 50, 1, false)]
    [InlineData("LLLBLL", 6, 50, 1, false)]
    [InlineData("LLLBLLL", 7, 50, 1, true)]
    [InlineData("WLLLL", 4, 50, 1, false)]
    [InlineData("LWLWLL", 2, 50, 1, true)]
    [InlineData("WWLWLL", 2, 50, 1, false)]
    public void Only_a_beginner_on_a_losing_run_gets_a_made_up_opponent(string games, int lostInARow, long stake, int level, bool isMadeUp)
    {
        using var project = new Container();
        project.Bind<LocalStatsService>();
        project.BindInstance(Somebody("me", level));
        // The losing streak and the log are set apart, so they needn't agree: "LLL" with a streak
        // of 5 tests a log that is too short. Stake 400 and level 10 are still allowed, 401 and 11
        // aren't. After a game against a made-up opponent, two real losses are too few and three
        // are enough. A streak of 2 suffices when 4 of 6 games were lost, but not when 3 were.
        project.Resolve<LocalStatsService>().Modify(stats => (stats.ConsecutiveLoseCount, stats.NetworkGameLogs) =
            (lostInARow, [.. games.Select(static game => new NetworkGameLog { Won = game == 'W', PlayedWithAI = game == 'B' })]));
        Assert.Equal(isMadeUp, MatchMakingDialog.ShouldMatchmakeWithAI(stake, project));
    }

    /// <summary>Each game is seconds/turns/cube, with b when it ended by bearing off and i when it came from an invitation.</summary>
    [Theory]
    [InlineData("30/20/1 30/20/1", "TooShortMatchTime")]
    [InlineData("30/10/1 100/4/1", "TooShortMatchTimeAndTooFewTurns")]
    [InlineData("200/7/1 200/7/1 300/30/1 200/7/1", "TooFewTurns")]
    [InlineData("30/2/1i 30/2/1i 30/2/1", "NotLosingOnPurpose")]
    [InlineData("300/30/4 300/30/4 300/30/1 300/30/4", "LosingWith4xAndNoBearOffs")]
    [InlineData("300/30/4 300/30/4 300/30/1b 300/30/4", "NotLosingOnPurpose")]
    [InlineData("300/30/2 300/30/2 300/30/2 300/30/2 300/30/2", "LosingWith2xAndNoBearOffs")]
    public void Games_that_are_given_away_are_noticed(string games, string expected)
    {
        var history = new MatchHistory();
        foreach (string game in games.Split(' '))
        {
            // The letter is trimmed first, as int.Parse would throw on "1b".
            int[] numbers = [.. game.TrimEnd('b', 'i').Split('/').Select(int.Parse)];
            var reason = game.EndsWith('b') ? GameWinReason.BEAROFF_ALL_CHECKERS : GameWinReason.OPPONENT_RESIGN;
            history.AddEntry(new("ann", true, reason, numbers[0], game.EndsWith('i'), numbers[1], numbers[2]));
        }
        var judge = new SuspiciousUserBehaviour(history);
        // Invited games don't count: of three short ones only one is left, and that isn't enough.
        // Three games at 4 among four are noticed, unless one game was borne off, even one at 1.
        // The limits may be met by different games, as in 30/10 and 100/4.
        Assert.Equal(expected, judge.Judge("ann").ToString());
        // Someone without any entries isn't suspected.
        Assert.False(judge.IsLosingOnPurpose("ben"));
    }

    [Fact]
    public void A_made_up_player_has_one_past_a_game_also_for_who_watches_it()
    {
        // The user "me" sits on neither seat, so he is a watcher, and the made-up player must be
        // found by looking at the seats.
        var game = new NetworkGameDataProvider(Somebody("me", level: 1));
        var past = new GameFakeProfileDataStorage(game);
        (game.Data.SeatUserReps[0], game.Data.SeatUserReps[1]) = (new() { UserId = "eleni" }, new() { UserId = Guid.Empty.ToString(), Level = 3 });
        var shown = past.GetProfileData(diceIdToForceAddIntoCollection: 7)!;
        Assert.Same(game.Data.SeatUserReps[1], shown.UserRep);
        Assert.Contains(7, shown.UserCollectionsAuthInfo!.Collections![0].UserState!.OwnedPiecesByItemId!.Keys);
        // The past is made once and then kept: a later call with 0 returns the same object, still
        // with dice 7.
        Assert.Same(shown, past.GetProfileData(0));
    }

    [Fact]
    public void The_last_ten_opponents_are_kept_each_once_also_after_damage()
    {
        var logs = new PlayLogsStorage();
        // The first write meets a text that breaks off, and must start a new list instead of
        // failing.
        ZuvoPlayerPrefs.SetString("PLAY_LOGS_KEY", "[{\"userRep\": 7");
        foreach (int id in Enumerable.Range(0, 11).Append(3))
            logs.StorePlayLog(new UserRep { UserId = $"{id}", Name = "Öykü", Level = id });
        // Eleven ids push out the oldest, 0. Storing 3 again neither doubles it nor moves it to
        // the end.
        Assert.Equal(Enumerable.Range(1, 10), logs.GetPlayLogs().Select(static log => log.UserRep.Level));
        Assert.Equal("Öykü", logs.GetPlayLogs()[0].UserRep.Name);

        // Read back, he is known as far as he was before, and so is his club.
        var member = new UserRep { UserId = "m", Level = 7, BasicClubInfo = new() { Id = "c", ClubName = "Reds" } };
        logs.StorePlayLog(member);
        // Comparing the texts covers the fields that ToString shows, including the club if it is
        // among them.
        Assert.Equal(member.ToString(), logs.GetPlayLogs()[^1].UserRep.ToString());
    }

    [Fact]
    public void A_standing_outlasts_a_restart_but_never_overwrites_a_newer_result()
    {
        var user = Somebody("me", level: 1);
        var arena = new ArenaDataProvider(user);
        arena.Data.SetArenaData(new() { ConsecutiveWins = 2 }, new() { GroupId = 3 });
        arena.SaveRestorationData();

        // A second provider has nothing in memory, so the values can only come from the
        // preferences.
        var restarted = new ArenaDataProvider(user);
        restarted.RestoreAtSignIn(keep: true);
        Assert.Equal((2, 3), (restarted.Data.SelfArenaData!.ConsecutiveWins, restarted.Data.RoomInfoArena!.GroupId));
        // From here on memory holds a newer result than the store. Signing in with keep false must
        // delete the stored standing and leave this result alone.
        restarted.Data.SetLastMatchResult(didWin: false, groupId: 3);
        restarted.RestoreAtSignIn(keep: false);
        Assert.True(restarted.Data.HasLastMatchResult);
        Assert.False(restarted.HasRestorationData());

        ZuvoPlayerPrefs.SetString("ARENA_DATA_KEY_me", "{\"SelfArenaDataJson\": \"/w==\"}");
        // Text that can't be restored must not throw, and is gone afterwards, so it isn't tried
        // again.
        arena.RestoreData();
        Assert.False(arena.HasRestorationData());
    }

    [Fact]
    public void Who_says_much_waits_ever_longer_and_silence_makes_up_for_it()
    {
        var cooldown = new ChatCooldown();
        // The calls share one cooldown, so their order matters. Without silence the wait doubles
        // from 3 to 6 and 12 and stops at 20; 2 seconds of silence bring it to 18, and 30 bring it
        // back to 3.
        Assert.Equal([3, 6, 12, 20, 20, 18, 3], new[] { 0, 0, 0, 0, 0, 2, 30 }.Select(WaitAfterSilence));

        int WaitAfterSilence(int seconds)
        {
            cooldown.Pass(seconds);
            Assert.True(cooldown.TryBegin(isDeveloper: false));
            // A refused attempt comes before the reading of SecondsLeft, so it would show if it
            // made the wait longer.
            Assert.False(cooldown.TryBegin(isDeveloper: false));
            int wait = cooldown.SecondsLeft;
            // Sitting out the wait itself doesn't count as silence, or the next wait wouldn't
            // grow.
            cooldown.Pass(wait);
            return wait;
        }
    }

    private static UserRepStorage Somebody(string id, int level)
    {
        var storage = new UserRepStorage();
        storage.SetUserRepData(new UserRep { UserId = id, Level = level });
        return storage;
    }
}
