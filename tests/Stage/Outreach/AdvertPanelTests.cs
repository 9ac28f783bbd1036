/*
 * Checks which pages the menu's advert panel offers and where a click on them leads. Most tests
 * prepare the server with an event, a level or an amount of coins, start an OnlineStage that
 * arrives in the menu, and then read or click the cards found there. The events run on the
 * server's clock, which a test can move on. The choice among pages is tested by itself, on a list
 * made by hand.
 */
using DataMainServer.GameEvents;
using Engine;
using Externals;
using Game;
using LocalServer.Tests;
using Zuvo.Localization;

namespace Tests.Stage;

public sealed class AdvertPanelTests
{
    /// <summary>
    /// The stake on the card is compared with three things in turn: the text of its button, the
    /// room that the server opened, and the match as the game knows it.
    /// </summary>
    [Theory]
    [InlineData(GameEventId.SUMMER_ROOM_1, "Board_074", true)]
    [InlineData(GameEventId.HALLOWEEN, "Board_083", false)]
    public void A_seasonal_page_starts_a_match_at_the_stake_that_it_shows(GameEventId season, string board, bool isFirstRoom)
    {
        using var stage = new OnlineStage(level: 12, coins: 12_000, prepare: (server, _) => server.BetweenClashes().Begin(season));
        var card = (AdvertCard)stage.World.Find<BetRoomPage>()!.Card;
        var rooms = stage.Get<RoomInfosRepresentation>().RoomInfos!.BetRooms!;
        // The numbers follow from the stage above: level 12, and 3000 is a quarter of its 12,000
        // coins. Whoever changes level or coins there must change them here. With a season that
        // has the first room, the stake is simply that room's.
        long stake =
            isFirstRoom ? rooms[0].BetCoins : rooms.Where(room => room.MinLevel <= 12 && room.BetCoins <= 3000).Max(room => room.BetCoins);
        // The space in front makes the whole amount count: a text that ends in "1500" would not
        // pass for 500.
        Assert.EndsWith(" " + CoinFormats.Short(stake), card.Action.Text, StringComparison.Ordinal);

        card.Click();
        stage.RunUntil(() => stage.Scene == "Game", "table", seconds: 60);
        var table = stage.Server.Get<LocalServer.Tables>().LastOf(stage.UserId);
        Assert.Equal(rooms.Find(room => room.BetCoins == stake)!.RoomId, table?.Room.Id);
        var match = stage.Get<NetworkGameDataProvider>().Data.MatchData!;
        // The board comes from the season and not from the player's own choice, so it is checked
        // together with the stake.
        Assert.Equal((stake, board), (match.BetCoins, match.OverrideBoardId));
        Assert.Empty(stage.Errors);
    }

    /// <summary>
    /// Ten coins pay for no room, so the card shows the lowest stake and its click has to end in
    /// the store, with no search for an opponent begun.
    /// </summary>
    [Fact]
    public void Without_the_coins_for_the_cheapest_room_a_seasonal_page_leads_to_the_store()
    {
        using var stage = new OnlineStage(
            level: 12, coins: 10, prepare: static (server, _) => server.BetweenClashes().Begin(GameEventId.HALLOWEEN));
        var card = (AdvertCard)stage.World.Find<BetRoomPage>()!.Card;
        long cheapest = stage.Get<RoomInfosRepresentation>().RoomInfos!.BetRooms!.Min(room => room.BetCoins);
        Assert.EndsWith(" " + CoinFormats.Short(cheapest), card.Action.Text, StringComparison.Ordinal);
        card.Click();
        stage.Settle();
        Assert.NotNull(stage.See(LocText.NOTIFICATION_NOTENOUGHCOINS));
        Assert.NotNull(stage.World.Find<StoreDialog>());
        Assert.Null(stage.World.Find<MatchMakingDialog>());
    }

    [Fact]
    public void A_player_is_asked_to_save_the_progress_until_the_account_has_an_address()
    {
        using var stage = new OnlineStage(level: 3);
        // The panel may have turned to another page, so inactive cards are searched too.
        Assert.Single(stage.World.FindAll<AdvertCard>(includeInactive: true), static card => card.Name == "EmailLoginPage").Click();
        stage.Await<SaveYourProgressPromoDialog>();
        stage.Get<EmailLoginInfoForAuthRepStorage>().MarkAsUsing("ann@example.org");
        // No frame runs between the call and this line, so the page has to be absent as soon as
        // the call returns.
        Assert.Null(stage.World.Find<LoginWithFacebookPage>());
    }

    [Fact]
    public void What_leads_to_an_event_goes_with_it_also_when_the_line_was_cut_at_its_end()
    {
        // Both events end after the same hour, so a single skip of the clock ends them together.
        using var stage = new OnlineStage(level: 12, prepare: static (server, _) =>
        {
            server.BetweenClashes().Begin(GameEventId.DICE_MADNESS_COLLECTION, TimeSpan.FromHours(1));
            server.Begin(GameEventId.LUCKY_SEVEN_COLLECTION, TimeSpan.FromHours(1));
        });
        Assert.Equal(2, Adverts());
        stage.Line.Cut();
        // The line is already cut, so the game is not told of the end and has to find it out after
        // the next sign-in.
        stage.Server.Skip(TimeSpan.FromHours(1));
        // The next of the same kind has begun while the game heard nothing.
        var next = stage.Server.Begin(GameEventId.LUCKY_SEVEN_COLLECTION, TimeSpan.FromHours(5));
        stage.Line.Mend();
        stage.RunUntilSignedIn();
        stage.Run(2);
        // The first event's advert is gone, and the second kind has one again, through its
        // successor.
        Assert.Equal(1, Adverts());
        // The kind is the same as before, so a count alone would not notice a button that still
        // shows the old end.
        Assert.Equal(next.End, stage.World.Find<CollectionEventMenuButton>()!.GetComponent<GameEventTimer>()!.EndUtcTime);

        // Counts inactive cards as well, since the panel does not show its pages all at once.
        int Adverts() => stage.World.FindAll<AdvertCard>(includeInactive: true).Count(card => card.Name.EndsWith("_Advert", StringComparison.Ordinal));
    }

    [Fact]
    public void The_four_most_urgent_pages_are_shown_and_equals_keep_their_order()
    {
        // Seven pages at places 0 to 6, where a higher rank is more urgent. The last one has rank
        // 4 but its condition is false, so it must not appear. Left are 1 (rank 4), 5 (rank 3) and
        // then 0 and 2, the first two of the three with rank 2; 4 and 3 find no room.
        AdvertPanel.PriorityPage[] pages =
            [.. new[] { 2, 4, 2, 1, 2, 3, 4 }.Select(
                (rank, index) => new AdvertPanel.PriorityPage((AdvertPanel.Prioryty)rank, _ => index < 6, () => new($"{index}")))];
        Assert.Equal([1, 5, 0, 2], AdvertPanel.Choose(pages, null!).Select(page => Array.IndexOf(pages, page)));
    }

    [Fact]
    public void Every_third_start_invites_friends_and_its_clip_rests_behind_the_dialog()
    {
        using var stage = new OnlineStage(level: 3);
        Assert.Null(stage.World.Find<FriendInvitePage>());
        // The page depends on the count of starts, and it is chosen when the menu is built, so the
        // menu has to be entered again after the change.
        stage.Get<LocalStatsService>().Modify(static stats => stats.AppStartCount = 3);
        stage.ReenterMenu();
        var page = stage.World.Find<FriendInvitePage>()!;
        var clip = page.GetComponent<VideoPlayer>()!;
        stage.TurnTo(page);
        Assert.True(clip.IsPlaying);
        stage.Save("gallery/outreach/panel-friends");

        page.Card.Click();
        stage.Await<SharingInviteDialog>();
        // The clip must stop while the dialog covers it and go on when the dialog is closed,
        // without the page being turned to anew.
        Assert.False(clip.IsPlaying);
        stage.Save("gallery/outreach/invitation");
        stage.Press(Key.Escape);
        stage.Settle();
        Assert.True(clip.IsPlaying);
    }
}
