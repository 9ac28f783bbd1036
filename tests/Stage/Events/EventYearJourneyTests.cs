using DataMainServer.GameEvents;
using Externals;
using Game;
using LocalServer;
using LocalServer.Tests;
using Tests.Stage.RewardGames;
using static DataMainServer.GameEvents.GameEventId;

namespace Tests.Stage.Events;

/// <summary>With the calendar as it is shipped. The player is signed in when an event begins, and when it ends.</summary>
public sealed class EventYearJourneyTests
{
    private static readonly TimeSpan Moment = TimeSpan.FromSeconds(40);

    [Theory]
    [InlineData(DICE_MADNESS_COLLECTION)]
    [InlineData(LUCKY_SEVEN_COLLECTION)]
    [InlineData(DOUBLE_BLAST_COLLECTION)]
    [InlineData(VALENTINES_HEART_COLLECTION)]
    [InlineData(EASTER_EGG_COLLECTION)]
    [InlineData(CHRISTMAS_CANDYCANE_COLLECTION)]
    public void A_collecting_event_is_played_and_claimed(GameEventId kind)
    {
        var declared = UniversalEvents.All.Single(one => one.GameEventId == kind);
        LiveThrough(kind, ProgressOf, stage =>
        {
            // A seven and a double; all but the last item for the first tier were collected on other days.
            var match = new MatchData
            {
                RoomId = TestGames.FirstRoom, BetCoins = 50,
                CustomMatchName = kind == EASTER_EGG_COLLECTION ? UniversalEvents.EggMatch : UniversalEvents.HeartMatch,
            };
            stage.Server.Collect(stage.UserId, kind, declared.Tiers[0].Threshold - 1);
            stage.Server.FinishGame(stage.UserId, wins: false);
            stage.Server.Do<Database>(static db => db.Run($"UPDATE played_games SET rolls = 100"));
            OnlineGame.Begin(stage, OnlineGame.Race([(0, 6)], [(5, 15)], 1, 2, 4, 3, 2, 1, 2, 2), match: match).PlayToEnd().Leave();
            stage.CloseAll();
            stage.Open<UniversalEventDialog>(kind);
            stage.Tap("Collect");
            stage.RunUntil(() => stage.Services.Resolve<UniversalEventManager>(kind).CachedState!.HasClaimed(0), "the claim");
            if (declared.Tiers[0].HasWheelSpin) stage.SpinAndLeave();
        });

        int ProgressOf(OnlineStage stage)
        {
            stage.Open<UniversalEventDialog>(kind);
            return stage.Services.Resolve<UniversalEventManager>(kind).CachedState!.TotalCollectedItems;
        }
    }

    [Fact]
    public void The_hot_board_pays_a_win() => LiveThrough(
        HOT_BOARD,
        static stage => int.Parse(stage.Open<HotBoardInfoDialog>(HOT_BOARD).CurrentWinsText.Text),
        static stage =>
        {
            OnlineGame.Win(stage, stage.Get<HotBoardMenu>().HotRoom!.RoomId!);
            Assert.Single(stage.Paid(DataMainServer.CoinChangeReason.HOT_BOARD_BONUS));
        });

    [Theory]
    [InlineData(BOARD_BRAWL)]
    [InlineData(PEACE_AND_ROLL)]
    public void A_ranked_event_takes_the_player_in(GameEventId kind) => LiveThrough(
        kind,
        stage => stage.Open<BoardBrawlMenuDialog>(kind).WinMarks.Stage,
        static stage =>
        {
            OnlineGame.Win(stage);
            OnlineGame.Win(stage);
            Assert.True(stage.Get<LeaderboardEventInfoRepresentation>().IsInAnyRoom);
        });

    [Fact]
    public void The_frenzy_counts_a_spin() => LiveThrough(
        SPINNING_FRENZY,
        static stage => stage.Get<SpinningFrenzyEvent>().UserState!.Points,
        static stage =>
        {
            stage.OpenPaidWheel(0);
            stage.BuySpin();
            stage.AwaitPaidWheel(1);
        });

    [Theory]
    [InlineData(BLITZ_GAME, "room7-blitz", "TakeCharges")]
    [InlineData(VIP_MIRVENS, "vip", "TakePiggy")]
    public void A_win_in_the_rooms_of_an_event_enters_its_ranking(GameEventId kind, string room, string firstOffer) => LiveThrough(
        kind,
        stage =>
        {
            var rows = stage.OpenAnew<EventOfferDialog>(kind).SceneObject.GetComponentsInChildren<RankingRow>();
            Assert.NotNull(stage.See(firstOffer));
            return rows.Any(static row => row is { IsOwn: true, Score: not "0" }) ? 1 : 0;
        },
        stage =>
        {
            stage.OpenAnew<EventOfferDialog>(kind);
            OwnRoomJourneyTests.Win(stage, room).Leave();
        },
        level: 20);

    [Fact]
    public void Hypergammon_counts_a_win() => LiveThrough(
        HYPERGAMMON,
        static stage =>
        {
            stage.Open<HypergammonDialog>(HYPERGAMMON);
            return HypergammonDialog.WinsOfRound(stage.Services.Resolve<UniversalEventManager>(HYPERGAMMON));
        },
        static stage =>
        {
            stage.OpenAnew<HypergammonDialog>(HYPERGAMMON);
            OwnRoomJourneyTests.Win(stage, "room7-hypergammon").Leave();
        });

    [Fact]
    public void In_advent_a_win_opens_a_door() => LiveThrough(
        ADVENT_CALENDAR,
        static stage => stage.OpenAnew<KeyEventDialog>(ADVENT_CALENDAR).SceneObject.GetComponentsInChildren<AdventHouse>()
            .Count(static house => house.Opening > 0),
        static stage =>
        {
            OnlineGame.Win(stage);
            stage.OpenAnew<KeyEventDialog>(ADVENT_CALENDAR);
            AdventJourneyTests.OpenDoor(stage, 1);
            stage.Exchange();
        });

    /// <param name="kind">Two of its occurrences are lived through.</param>
    /// <param name="progressOf">Looks, as a player would, how far he has come.</param>
    /// <param name="play">Gets somewhere in the first.</param>
    /// <param name="level">Of the player.</param>
    private static void LiveThrough(GameEventId kind, Func<OnlineStage, int> progressOf, Action<OnlineStage> play, int level = 12)
    {
        var server = new TestServer(options: static usual => usual with { FollowsCalendar = true });
        if (server.Get<EventCalendar>().Running(kind) is { } running) server.Skip(running.End - server.Now);
        var first = server.Get<EventCalendar>().RunningOrNext(kind)!;
        server.Skip(first.Start - Moment - server.Now);
        using var stage = new OnlineStage(level, coins: 100_000, server: server);

        AwaitChange(isRunning: true);
        Assert.Equal(0, progressOf(stage));
        stage.CloseAll();
        play(stage);
        ComeBackBefore(first.End);
        Assert.NotEqual(0, progressOf(stage));
        AwaitChange(isRunning: false);
        Assert.Null(stage.PageOf(kind));

        ComeBackBefore(server.Get<EventCalendar>().RunningOrNext(kind)!.Start);
        AwaitChange(isRunning: true);
        Assert.Equal(0, progressOf(stage));
        Assert.Empty(stage.Errors);

        void ComeBackBefore(DateTime time)
        {
            stage.RestartGame(after: time - Moment - server.Now);
            stage.RunUntilMenu();
            stage.CloseAll();
        }

        void AwaitChange(bool isRunning)
        {
            stage.CloseAll();
            Assert.NotEqual(isRunning, stage.Get<GameEventsManager>().IsEventActive(kind));
            stage.Skip(2 * Moment);
            // The menu, too, has a moment to hear of it.
            stage.Run(1);
            Assert.Equal(isRunning, stage.Get<GameEventsManager>().IsEventActive(kind));
        }
    }
}
