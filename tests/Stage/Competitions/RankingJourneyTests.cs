/*
 * Checks the rankings from the lists on the screen to the reward of the next day. Each test
 * prepares finished games on the server before the player signs in, so the boards have content
 * when they are first asked for. The requests sent over the line are counted or listed as well, to
 * show when a board is fetched and when it is not.
 */
using DataMainServer.Leaderboards;
using Externals;
using Game;
using LocalServer.Tests;
using Zuvo.Localization;

namespace Tests.Stage;

public sealed class RankingJourneyTests
{
    [Fact]
    public void The_own_row_sticks_to_the_edge_while_it_is_scrolled_away_and_a_failed_list_is_asked_for_again()
    {
        using var stage = new OnlineStage(level: 10, prepare: static (server, me) =>
        {
            server.Do((LocalServer.DrawnGames games) =>
            {
                // Forty residents spread over six rooms give differing scores, enough rows that
                // the player's own is out of view both at the top and at the end of the list.
                foreach (var (i, resident) in server.Get<LocalServer.Accounts>().Residents().Take(40).Index())
                    games.Play(resident.Id, server.Get<LocalServer.Rooms>().BetRooms.ElementAt(i % 6));
            });
            server.FinishGame(me.Id, room: "room3");
        });
        stage.Line.FailNext<GetLeaderboardsReq>();
        stage.Tap(LocText.LEADERBOARDS_BUTTON);
        stage.Save("gallery/competitions/rankings-failed");
        stage.Tap(LocText.RETRY_BUTTON);
        var board = stage.World.Find<LeaderboardDisplay>()!;
        // The pair is top, bottom: the own row lies below the visible part, so its copy sticks to
        // the lower edge. Scrolled to the end, it lies above and the pair turns round.
        Assert.Equal((false, true), PinnedOf(board));
        Assert.Equal(("500", stage.Account.Name), (board.Pinned.Bottom.Row.Score, board.Pinned.Bottom.Row.PlayerName));
        Assert.NotNull(stage.See(LocText.LEADERBOARD_BUTTON_ENDSIN));
        stage.Save("gallery/competitions/rankings");

        board.List.VerticalNormalizedPosition = 0;
        stage.Settle();
        Assert.Equal((true, false), PinnedOf(board));
        stage.Save("gallery/competitions/rankings-scrolled");

        stage.Tap(LocText.LEADERBOARD_BUTTON_ALLTIME);
        Assert.Null(stage.See(LocText.LEADERBOARD_BUTTON_ENDSIN));
        stage.Tap(LocText.LEADERBOARD_BUTTON_TODAY);
        // The three are the failed request, its retry and the one for all time. Going back to
        // today must use the list that is already there.
        Assert.Equal(3, stage.Line.Sent<GetLeaderboardsReq>().Count);
        stage.World.Input.Tap(board.Pinned.Top.SceneObject);
        stage.RunUntil(() => stage.World.Find<PlayerProfileUI>() is { IsProfileLoaded: true }, "profile");

        static (bool, bool) PinnedOf(LeaderboardDisplay board) => (board.Pinned.Top.SceneObject.Active, board.Pinned.Bottom.SceneObject.Active);
    }

    /// <summary>
    /// Runs once for each of the two dialogs that show the rankings, with the same expectations.
    /// </summary>
    [Theory, InlineData(LeaderboardsTabsTwo.Path, "rankings-friend"), InlineData(LeaderboardsTabs.Path, "rankings-older")]
    public void A_friend_stands_out_and_each_tab_asks_for_its_board(string path, string picture)
    {
        // Filled while the stage is being built, because the name is known only once the server
        // has made the player.
        string friend = "";
        using var stage = new OnlineStage(level: 10, prepare: (server, me) =>
        {
            var (ann, stranger) = (server.NewPlayer(), server.NewPlayer());
            server.Do((LocalServer.Friendships friendships) => friendships.Begin(me.Id, ann.Id));
            foreach (var winner in (TestPlayer[])[stranger, ann, me]) server.FinishGame(winner.Id);
            friend = server.Get<LocalServer.Accounts>().Get(ann.Id).Name;
        });
        stage.Get<DialogManager>().CreateDialog(path);
        stage.Settle();
        // Exactly one row may be marked, so neither the stranger nor the player himself counts as
        // a friend.
        Assert.Equal(friend, Assert.Single(stage.World.FindAll<RankingRow>(), static row => row.IsFriend).PlayerName);
        stage.Save("gallery/competitions/" + picture);
        stage.Tap(LocText.LEADERBOARD_BUTTON_YESTERDAY);
        Assert.Equal(
            [LeaderboardId.DAILY_COINS, LeaderboardId.DAILY_COINS_YESTERDAY],
            stage.Line.Sent<GetLeaderboardsReq>().Select(static request => request.Id));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Who_wins_a_day_claims_ring_and_coins_the_next_morning()
    {
        using var stage = new OnlineStage(level: 10, coins: 1000, prepare: static (server, me) => server.FinishGame(me.Id));
        // Read after the prepared win, so that the difference below holds only what the claim
        // pays.
        long before = stage.Account.Coins;
        // Twenty hours lead past midnight, which closes the day that was won.
        stage.RestartGame(after: TimeSpan.FromHours(20));
        // First in the world and in his country: the greater honour is told, and brings the coins of both.
        stage.RunUntil(() => stage.See(Translator.T(LocKey.CLAIM_COINS_YESTERDAY_RANK_GLOBAL, 1)) is not null, "the rank", seconds: 30);
        stage.Settle();
        stage.World.Input.Tap(stage.World.Find<ClaimCoinsDialog>()!.ClaimButton.SceneObject);
        stage.RunUntil(() => stage.World.Find<ClaimCoinsDialog>() is null, "claim");
        Assert.Equal(before + 53_000, stage.Account.Coins);
        Assert.Empty(stage.Errors);
    }
}
