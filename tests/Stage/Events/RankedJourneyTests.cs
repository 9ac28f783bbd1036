/*
 * Follows the ranked events, Board Brawl and Peace and Roll, from the two wins that qualify a
 * player, through scoring in a leaderboard room, to the reward after the end. Both events go
 * through the same menu dialog and LeaderboardGameEventManager, so one must leave nothing behind
 * for the other. Where single points matter, position and dice are laid out in advance and the
 * opponent's first turn is moved by hand, so that hits fall where they are wanted. These tests
 * then compare the points that the client sent. Qualification is played for in the first test and
 * otherwise mostly prepared.
 */
using Board;
using DataMainServer;
using DataMainServer.GameEvents;
using DataMainServer.LeaderboardGameEvent;
using Externals;
using Game;
using LocalServer;
using LocalServer.Tests;
using Tests.Stage.RewardGames;
using Zuvo.Localization;
using static DataMainServer.GameEvents.GameEventId;

namespace Tests.Stage.Events;

public sealed class RankedJourneyTests
{
    /// <summary>The other opens. With 2 and 1 the player can only hit, and the point that he holds then keeps the other out.</summary>
    internal static readonly TableSetup HitAndBlock = new()
    {
        Position = new BoardPreset
        {
            BlackBoardCheckers = [new(0, 2), new(7, 1)], BlackHomeCheckers = 12,
            WhiteBoardCheckers = [new(19, 1), new(5, 14)],
        },
        Dice = [1, 2, 2, 1, 1, 1, 6, 6],
    };

    [Fact]
    public void A_player_qualifies_scores_finds_his_row_and_claims_his_place_once_after_the_end()
    {
        using var stage = EventStage.During(PEACE_AND_ROLL);
        Assert.Null(stage.PageOf(BOARD_BRAWL));
        // The first two games only qualify, 1/2 and then 2/2. The third is the one that scores, so
        // 40 is the result of a single win.
        OnlineGame.Win(stage);
        stage.CloseAll();
        Assert.Equal("1/2", stage.Open<BoardBrawlMenuDialog>(PEACE_AND_ROLL).WinsText.Text);
        var game = OnlineGame.Begin(stage, TestGames.AboutToWin()).PlayToEnd();
        stage.AwaitText(LocText.PEACE_AND_ROLL_QUALIFICATION_SUCCESS);
        game.Leave();

        game = OnlineGame.Begin(stage, TestGames.AboutToWin()).PlayToEnd();
        stage.AwaitText("40");
        game.Leave();
        stage.CloseAll();
        Assert.Equal(1, stage.Get<LeaderboardEventInfoRepresentation>().CurrentRankInRoom);
        var standings = stage.Open<BoardBrawlMenuDialog>(PEACE_AND_ROLL).Standings;
        var rows = standings.List.Content.SceneObject.GetComponentsInChildren<RankingRow>().ToList();
        Assert.Equal((20, true, "40"), (rows.Count, rows[0].IsOwn, rows[0].Score));

        // Written straight into the database, 999 points hold the first place on which the "#1"
        // and the 20,000 below depend.
        stage.Server.Do<Database>(db => db.Run($"UPDATE ranked_places SET points = 999 WHERE user = {stage.UserId}"));
        // Four days later the event is over. The client is started anew as well, and has to learn
        // of its reward from the server.
        stage.Server.Restart(after: TimeSpan.FromDays(4));
        stage.RestartGame();
        var reward = stage.Shown<BoardBrawlRewardsNotificationDialog>();
        Assert.EndsWith("#1", reward.TitleText.Text);
        reward.ClaimButton.Click();
        // The second click must not pay again; the list of payments at the end has to hold exactly
        // one entry.
        reward.ClaimButton.Click();
        stage.OpenBox();
        stage.RunUntil(() => stage.CloseForemostUnless(stage.Wheels is not null), "the wheel", seconds: 30);
        // After another start the claim can no longer be known from the client's memory, so this
        // shows that it was kept.
        stage.RestartGame();
        stage.RunUntilMenu();
        Assert.False(stage.Get<LeaderboardGameEventManager>().HasUnclaimedRewards);
        Assert.Equal([20_000], stage.Paid(CoinChangeReason.LEADERBOARD_GAME_EVENT_REWARD));
    }

    /// <summary>
    /// Board Brawl sends a request for each thing as it happens: 3 for the hit, 1 for the turn in
    /// which the opponent cannot enter, 15 for the win. Peace and Roll sends one sum, here 30, for
    /// a win in which the player hit but was not hit. Against a friend nothing is sent.
    /// </summary>
    [Theory]
    [InlineData(BOARD_BRAWL, false, new[] { 3, 1, 15 })]
    [InlineData(BOARD_BRAWL, true, new int[0])]
    [InlineData(PEACE_AND_ROLL, false, new[] { 30 })]
    [InlineData(PEACE_AND_ROLL, true, new int[0])]
    public void A_hit_a_blocked_opponent_and_the_win_score_but_not_against_a_friend(GameEventId kind, bool areFriends, int[] points)
    {
        TestPlayer ben = null!;
        using var stage = EventStage.During(kind, (server, me) =>
        {
            server.Qualify(me);
            ben = server.NewPlayer(level: 12, coins: 5000);
            if (areFriends) server.Do((Friendships friends) => friends.Begin(me.Id, ben.Id));
        });
        var game = OnlineGame.Begin(stage, HitAndBlock, opponent: ben).RunUntilRunning();
        stage.RunUntil(() => game.Opponent.IsOnTurn, "his turn");
        // Ben's point 19 is 23 - 19 = 4 as the player counts. His lone checker there is three away
        // from the player's on 7, so 2 and 1 hit it by way of 5 or 6. Ben's double one then cannot
        // enter against the two checkers on 0, and the double six bears off the player's last
        // three.
        game.Opponent.Move(18, 20, 2);
        game.Opponent.Move(18, 19, 1);
        game.Opponent.EndTurn();
        // Set only after the scripted turn, so that Ben does not choose an opening of his own.
        game.Opponent.PlaysByItself = true;
        // A hit that is taken back and made again counts once.
        stage.RunUntil(() => game.Player.Act() == GameController.State.RUNNING && IsHit(), "the hit");
        // Undoes steps until the bar is empty again. PlayToEnd then repeats the hit, and the
        // expected points still hold a single 3.
        while (IsHit())
        {
            game.Player.Undo();
            stage.Settle();
        }
        game.PlayToEnd();

        Assert.Equal(points, stage.Line.Sent<AddLeaderboardEventPointsReq>().Select(static sent => sent.PointsCount));
        Assert.Empty(stage.Errors);

        bool IsHit() => stage.World.Find<BoardHomesAndBars>()!
            .GetBar(game.Controller!.GetControllerBySeat(stage.Get<NetworkGameDataProvider>().Data.OpponentUserSeatId).Direction).Count > 0;
    }

    /// <summary>
    /// Peace and Roll pays 25 when the player was hit but hit nobody, and 15 when both happened.
    /// Board Brawl pays 3 for the hit back and 1 for the shut-out that follows it. The last case
    /// must give the same 15 although the connection breaks in between.
    /// </summary>
    [Theory]
    [InlineData(BOARD_BRAWL, true, new[] { 3, 1, 15 })]
    [InlineData(BOARD_BRAWL, false, new[] { 15 })]
    [InlineData(PEACE_AND_ROLL, true, new[] { 15 })]
    [InlineData(PEACE_AND_ROLL, false, new[] { 25 })]
    [InlineData(PEACE_AND_ROLL, true, new[] { 15 }, true)]
    public void Being_hit_costs_the_peace_and_a_hit_from_the_bar_counts_like_any_other(
        GameEventId kind, bool hitsBack, int[] points, bool isLineLost = false)
    {
        TestPlayer ben = null!;
        using var stage = EventStage.During(kind, (server, me) =>
        {
            server.Qualify(me);
            ben = server.NewPlayer(level: 12, coins: 5000);
        });
        // Ben opens with a hit. The player's fives enter on 19, and take that checker home.
        var setup = new TableSetup
        {
            Position = new BoardPreset
            {
                BlackBoardCheckers = [new(0, 2), new(7, 1)], BlackHomeCheckers = 12,
                WhiteBoardCheckers = [new(18, 1), new(5, 14)],
            },
            Dice = [1, 2, 5, 5, 1, 1, 6, 6],
        };
        var game = OnlineGame.Begin(stage, setup, opponent: ben).RunUntilRunning();
        stage.RunUntil(() => game.Opponent.IsOnTurn, "his turn");
        // The 2 hits the player's lone checker on 7. A 1 from 18 to 19 then leaves a checker alone
        // where the player's five has to enter, so the hit back is forced; 7 to 8 leaves 19 empty.
        // Either way the double five runs over 19, 14 and 9 to 4, and the double six bears off the
        // rest.
        game.Opponent.Move(5, 7, 2);
        if (hitsBack) game.Opponent.Move(18, 19, 1);
        else game.Opponent.Move(7, 8, 1);
        game.Opponent.EndTurn();
        game.Opponent.PlaysByItself = true;
        if (isLineLost)
        {
            // The line is lost only after the player's turn, when both hits have already happened
            // and have to be remembered.
            game.PlayTurn();
            game.LoseLine();
        }
        game.PlayToEnd();

        Assert.Equal(points, stage.Line.Sent<AddLeaderboardEventPointsReq>().Select(static sent => sent.PointsCount));
        // The server's total must equal the sum of what was sent, for instance 3 + 1 + 15 = 19.
        Assert.Equal(points.Sum(), stage.Server.Get<Database>().One<int>($"SELECT points FROM ranked_places WHERE user = {stage.UserId}"));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void A_join_that_failed_is_made_up_for_at_the_next_start()
    {
        using var stage = EventStage.During(BOARD_BRAWL, static (server, me) => server.FinishGame(me.Id));
        // One win is already noted, so the next game is the second, qualifies the player and
        // triggers the join that is made to fail.
        stage.Get<LeaderboardGameEventManager>().QualificData = new(Wins: 1);
        stage.Line.FailNext<JoinLeaderboardEventReq>();
        OnlineGame.Win(stage);
        Assert.False(stage.Get<LeaderboardEventInfoRepresentation>().IsInAnyRoom);

        stage.RestartGame();
        stage.RunUntilMenu();
        stage.RunUntil(() => stage.Get<LeaderboardEventInfoRepresentation>().IsInAnyRoom, "a room");
    }

    [Fact]
    public void The_next_event_begins_during_play_without_the_wins_and_the_room_of_the_last()
    {
        using var stage = new OnlineStage(level: 12, coins: 50_000, prepare: static (server, me) =>
        {
            // Fifteen seconds let the event run out during the test, and the wait below allows 20
            // for it.
            server.Begin(BOARD_BRAWL, TimeSpan.FromSeconds(15));
            server.Qualify(me);
        });
        var ranked = stage.Get<LeaderboardGameEventManager>();
        ranked.QualificData = new(Wins: 2);
        stage.CloseAll();
        stage.Open<BoardBrawlMenuDialog>(BOARD_BRAWL);
        stage.RunUntil(() => !ranked.IsAnyEventActiveNow, "the end", seconds: 20);
        stage.CloseAll();

        stage.Server.Begin(PEACE_AND_ROLL);
        Assert.Equal("0/2", stage.Open<BoardBrawlMenuDialog>(PEACE_AND_ROLL).WinsText.Text);
        Assert.NotNull(stage.See(LocText.BOARD_BRAWL_QUALIFICATION_TEXT_1));
        Assert.Null(stage.PageOf(BOARD_BRAWL));

        // A day later the stage of the event still runs, but this player, who stands at 0/2, no
        // longer gets it shown as active.
        stage.Skip(TimeSpan.FromDays(1));
        Assert.True(ranked is { IsActiveStageNow: true, ShouldPlayerSeeEventAsActive: false });
    }
}
