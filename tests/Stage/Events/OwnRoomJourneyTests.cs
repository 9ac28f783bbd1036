/*
 * Plays whole visits to the events that have rooms of their own, Blitz, the VIP table and
 * Hypergammon, against a test server. A test builds an OnlineStage, directly or through
 * EventStage.During, often with earlier progress already put on the server. It then opens the
 * event's dialog, taps rooms or offers, and checks what is on screen and in the account. Enter
 * taps a room in the open dialog; Win also lays out the next table and plays it to the end. Win
 * leaves the finished game open, so callers leave the table before they open a dialog again.
 */
using DataMainServer.CollectForRewardsEvent;
using DataMainServer.CollectablesService;
using DataMainServer.GameEvents;
using DataMainServer.Matchmaking;
using Engine;
using Externals;
using Game;
using LocalServer.Tests;
using Tests.Stage.Menu;
using Zuvo.Localization;
using static DataMainServer.GameEvents.GameEventId;
using Blitz = DataMainServer.BlitzEvent;

namespace Tests.Stage.Events;

public sealed class OwnRoomJourneyTests
{
    [Fact]
    public void Blitz_begins_during_play_is_won_from_its_dialog_and_takes_the_dialog_along_when_it_ends()
    {
        // The 3000 coins lie between two rooms: too few for room6, which must lead to the shop,
        // and enough for room5, which is won afterwards.
        using var stage = new OnlineStage(level: 6, coins: 3000);
        stage.Server.Begin(BLITZ_GAME, TimeSpan.FromMinutes(4));
        var blitz = stage.OpenAnew<BlitzDialog>(BLITZ_GAME);
        Assert.Equal(1, blitz.SceneObject.GetComponentInChildren<ZuvoHorizontalScrollSnap>()!.CurrentPage);

        Enter(stage, "room6-blitz");
        stage.RunUntil(
            () => stage.See(LocText.NOTIFICATION_NOTENOUGHCOINS) is not null && stage.World.Find<StoreDialog>() is not null, "shop");
        stage.Settle();
        stage.Press(Key.Escape);
        stage.Settle();

        var game = Win(stage, "room5-blitz");
        // The win brings 2,000 on balance, from 3,000 to 5,000, and the same 2,000 is the score in
        // the player's own ranking row below.
        Assert.Equal((GameMode.BLITZ, 5000), (game.Table.Room.Mode, stage.Account.Coins));
        game.Leave();
        blitz = stage.OpenAnew<BlitzDialog>(BLITZ_GAME);
        Assert.Contains(blitz.SceneObject.GetComponentsInChildren<RankingRow>(), static row => row is { IsOwn: true, Score: "2,000" });

        // Skipping the event's full length passes its end however little time the play has used,
        // while the dialog opened above is still on screen.
        stage.Skip(TimeSpan.FromMinutes(4));
        stage.RunUntil(() => stage.World.Find<BlitzDialog>() is null && stage.See($"{BLITZ_GAME}_Page") is null, "end");
        Assert.Empty(stage.Errors);
    }

    /// <summary>
    /// The list selects but does not sort: "3|1" shows room 1 before room 3. Bars and commas both
    /// separate. 99 matches no room and is dropped, so a list of nothing else leaves the event
    /// without rooms instead of falling back to all of them.
    /// </summary>
    [Theory]
    [InlineData(BLITZ_GAME, FirebaseRemoteKeys.BlitzAllowedRoomIds, "3|1", new[] { "room1-blitz", "room3-blitz" })]
    [InlineData(HYPERGAMMON, FirebaseRemoteKeys.HypergammonAllowedRoomIds, "0,99", new[] { "room0-hypergammon" })]
    [InlineData(BLITZ_GAME, FirebaseRemoteKeys.BlitzAllowedRoomIds, "99", new string[0])]
    public void A_remote_list_chooses_among_the_rooms_of_an_event(GameEventId kind, string key, string list, string[] rooms)
    {
        using var stage = EventStage.During(kind);
        // The override has to be in place before the dialog opens, because the check reads the
        // room buttons that the dialog shows.
        FirebaseRemoteConfigOverrideStorage.SetOverride(key, list);
        stage.OpenAnew<EventOfferDialog>(kind);
        Assert.Equal(rooms, stage.World.FindAll<EventRoomButton>().Select(static button => button.Name));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void The_last_offer_of_blitz_is_its_piggy_which_pays_its_extra_once()
    {
        // Marking the charges and the giftbox as used, in the player's name, leaves the piggy as
        // the offer to show.
        using var stage = EventStage.During(BLITZ_GAME, static (_, me) =>
        {
            foreach (var offer in (Blitz.OfferToShow[])[Blitz.OfferToShow.Charges, Blitz.OfferToShow.Giftbox])
                me.Send(new Blitz.MarkOfferAsUsedReq { OfferToShow = offer });
        });
        stage.OpenAnew<BlitzDialog>(BLITZ_GAME);
        Assert.Equal(BlitzEventOffers.PiggyPath, stage.Get<PiggyBankDialogName>().Get());
        // Read before the purchase, as the expected balance rests on what the piggy held then.
        long piggy = stage.Get<PiggyBankInfoRepresentation>().PiggyBankInfo!.PiggyBankTotalCoins;
        stage.Tap("TakePiggy");
        var piggyDialog = stage.Await<EventPiggyDialog<BlitzEventOffers>>();
        stage.Save("gallery/events/blitz-piggy");
        stage.World.Input.Tap(piggyDialog.BuyButton.Button!.SceneObject);
        stage.ConfirmPurchase();
        // While Terms is null the comparison is false, so the wait ends only on terms that say no
        // offer is left.
        stage.RunUntil(() => stage.Get<BlitzEventOffers>().Terms?.First == EventOffer.None, "the end of the offers");

        // The piggy pays 115 percent on top of the 50,000 held before. Multiplying first means
        // that only the last fraction of a coin is dropped: 1,010 would give 116,150 / 100 =
        // 1,161. An extra paid twice would miss this sum.
        Assert.Equal(50_000 + (piggy * 115 / 100), stage.Account.Coins);
        Assert.Equal(PiggyBankDialog.Path, stage.Get<PiggyBankDialogName>().Get());
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void A_bought_offer_of_the_VIP_table_gives_way_to_the_next_until_none_is_left()
    {
        using var stage = AtVipTable();
        stage.OpenAnew<VipMirvensDialog>(VIP_MIRVENS);
        Assert.Equal(VipMirvensOffers.PiggyPath, stage.Get<PiggyBankDialogName>().Get());
        long piggy = stage.Get<PiggyBankInfoRepresentation>().PiggyBankInfo!.PiggyBankTotalCoins;
        stage.Tap("TakePiggy");
        var piggyDialog = stage.Await<ExtraPiggyDialog>();
        stage.Save("gallery/events/vip-piggy");
        stage.World.Input.Tap(piggyDialog.BuyButton.Button!.SceneObject);
        Buy(next: "TakeGiftbox");
        Assert.Equal(100_000 + (piggy * 115 / 100), stage.Account.Coins);
        Assert.Equal(PiggyBankDialog.Path, stage.Get<PiggyBankDialogName>().Get());

        // Counted before the giftbox is bought, so the 500 are what the giftbox and the charges
        // bring together.
        int charges = stage.Get<ChargesManager>().TotalCharges;
        stage.Tap("TakeGiftbox");
        Buy(next: "TakeCharges");
        stage.Tap("TakeCharges");
        Buy(next: null);
        Assert.Equal((2, charges + 500), (stage.Get<GiftboxManager>().GetSummedTicketCount(), stage.Get<ChargesManager>().TotalCharges));

        stage.Press(Key.Escape);
        stage.Await<GiftboxOpeningDialog>();
        Assert.Empty(stage.Errors);

        // Confirms the purchase in progress, presses Escape until at most one dialog is left, and
        // checks which offer is then on screen. SingleOrDefault gives null when there is none,
        // which is what a null next asks for, and throws if two offers show at once. The limit of
        // 20 presses keeps a dialog that will not close from hanging the test.
        void Buy(string? next)
        {
            stage.ConfirmPurchase();
            stage.Settle();
            // Whatever celebrates the purchase, or follows it up.
            for (int i = 0; i < 20 && stage.Get<DialogManager>().CreatedDialogCount > 1; i++)
            {
                stage.Press(Key.Escape);
                stage.Settle();
            }
            Assert.Equal(next, new[] { "TakePiggy", "TakeGiftbox", "TakeCharges" }.SingleOrDefault(offer => stage.See(offer) is not null));
        }
    }

    [Fact]
    public void The_fifth_win_at_the_VIP_table_brings_its_board_and_a_second_offer()
    {
        // Four wins are counted on the server without play, so that the game played below is the
        // fifth.
        using var stage = AtVipTable(static (server, me) =>
        {
            for (int win = 0; win < 4; win++) server.Do<LocalServer.BoardsForWins>(boards => boards.Count(me.Id, 100, 0));
        });
        stage.OpenAnew<VipMirvensDialog>(VIP_MIRVENS);
        Assert.Equal((true, false), (stage.See("BoardForWins") is not null, stage.See("TakeGiftbox") is not null));
        Win(stage, "vip").Leave();
        stage.OpenAnew<VipMirvensDialog>(VIP_MIRVENS);
        stage.Save("gallery/events/vip-board-won");
        Assert.Equal((false, true), (stage.See("BoardForWins") is not null, stage.See("TakeGiftbox") is not null));
    }

    [Fact]
    public void A_board_that_comes_after_the_dialog_was_opened_is_seen_there()
    {
        using var stage = AtVipTable();
        stage.OpenAnew<VipMirvensDialog>(VIP_MIRVENS);
        Assert.Equal((true, false), (stage.See("BoardForWins") is not null, stage.See("TakeGiftbox") is not null));
        // The board is booked straight into the ledger while the dialog stays open. Nothing
        // reopens it, so the change has to reach it by itself. Value throws if there is no board
        // to win.
        int board = stage.Get<VipMirvensOffers>().WinnableBoardId!.Value;
        stage.Server.Do<LocalServer.Ledger>(ledger => ledger.Give(stage.UserId, new() { Item = new(CollectablesServiceConstants.BoardsCollectablesId, board) }, default));
        stage.Settle();
        Assert.Equal((false, true), (stage.See("BoardForWins") is not null, stage.See("TakeGiftbox") is not null));
    }

    [Fact]
    public void The_tenth_win_at_hypergammon_brings_a_giftbox_and_the_next_round()
    {
        // Nine wins are collected beforehand, the played game makes the tenth, and the claim
        // starts the count again at 0/10.
        using var stage = WithHypergammonWins(9);
        stage.OpenAnew<HypergammonDialog>(HYPERGAMMON);
        Assert.NotNull(stage.See("Games won: 9/10"));
        var game = Win(stage, "room7-hypergammon");
        Assert.Equal(GameMode.HYPERGAMMON, game.Table.Room.Mode);
        game.Leave();

        stage.OpenAnew<HypergammonDialog>(HYPERGAMMON);
        Assert.NotNull(stage.See("GiftboxWaits"));
        stage.Tap("ClaimGiftbox");
        stage.RunUntil(() => stage.See("Games won: 0/10") is not null, "next round");
        Assert.Single(stage.Line.Sent<ClaimRewardReq>());
        // Escape is pressed only if the opening is not there yet, to close what still lies before
        // it; otherwise it would go to the opening itself.
        if (stage.World.Find<GiftboxOpeningDialog>() is null) stage.Press(Key.Escape);
        stage.Await<GiftboxOpeningDialog>();
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void The_page_of_hypergammon_shows_a_waiting_giftbox_although_its_dialog_was_never_opened()
    {
        // One that has been taken part in doesn't greet the player.
        string guid = "";
        // Both lambdas share the captured guid: prepare gets it from the server and prepareDevice
        // stores it, so prepare has to run first.
        using var stage = new OnlineStage(
            level: 12,
            prepare: (server, me) =>
            {
                guid = server.Begin(HYPERGAMMON).Guid;
                server.Collect(me.Id, HYPERGAMMON, 10);
            },
            prepareDevice: _ => ZuvoPlayerPrefs.SetStringArray("PARTICIPATED_EVENTS_KEY", [guid]));
        stage.AwaitText("10 / 10");
        Assert.Equal(("1", null), (stage.PageOf(HYPERGAMMON)!.GetComponent<EventCard>()!.Badge, stage.World.Find<HypergammonDialog>()));
    }

    [Fact]
    public void Hypergammon_says_when_it_cannot_be_loaded_and_starts_no_game_in_its_last_hour()
    {
        using var stage = new OnlineStage(level: 10, coins: 100_000);
        // The change of the calendar asks, the page, and the dialog.
        for (int request = 0; request < 3; request++) stage.Line.FailNext<GetUserStateReq>();
        // With 62 minutes, about two are left before the last hour. The clock first counts down to
        // that hour and reads 00:01 and some seconds. After the skip it counts to the end of the
        // event: 62 - 3 = 59 minutes, less the seconds already gone, gives 00:58.
        stage.Server.Begin(HYPERGAMMON, TimeSpan.FromMinutes(62));
        // Two of the three failures are used up here. The third is left for the dialog that the
        // tap opens, and the opening after that one loads.
        stage.RunUntil(() => stage.Line.Sent<GetUserStateReq>().Count == 2, "the page's request");
        stage.Tap($"{HYPERGAMMON}_Page");
        stage.RunUntil(
            () => stage.See(LocText.NOTIFICATION_ERROR_COMMON) is not null && stage.World.Find<HypergammonDialog>() is null, "apology");

        var clock = stage.OpenAnew<HypergammonDialog>(HYPERGAMMON).SceneObject.GetComponentInChildren<HypergammonTimerUI>()!;
        Assert.StartsWith("00:01:", clock.TimeLeftText.Text);
        Assert.Null(stage.See("CantStart"));
        stage.Skip(TimeSpan.FromMinutes(3));
        stage.Settle();
        Assert.StartsWith("00:58:", clock.TimeLeftText.Text);
        Enter(stage, "room7-hypergammon");
        stage.Settle();
        Assert.Equal((true, null), (stage.See("CantStart") is not null, stage.World.Find<MatchMakingDialog>()));
    }

    /// <summary>
    /// Saves pictures of each event's dialog and of the page behind it, without comparing them to
    /// anything. The wins matter to Hypergammon alone, with a round under way and a full one; for
    /// the others the number only goes into the file name.
    /// </summary>
    [Theory]
    [InlineData(BLITZ_GAME, 0)]
    [InlineData(VIP_MIRVENS, 0)]
    [InlineData(HYPERGAMMON, 3)]
    [InlineData(HYPERGAMMON, 10)]
    public async Task Gallery(GameEventId kind, int wins)
    {
        await MenuArt.Prepare();
        if (kind == VIP_MIRVENS) await TablePictures.Of(Resources.Load<BoardViewPreset>("Views/Boards/BoardView_102")!.GetMaterial()!).Prepare();
        using var stage = kind == HYPERGAMMON ? WithHypergammonWins(wins) : EventStage.During(kind, level: 20, coins: 100_000);
        stage.OpenAnew<EventOfferDialog>(kind);
        stage.Save($"gallery/events/{kind}-{wins}");
        stage.Press(Key.Escape);
        stage.Settle();
        stage.Save($"gallery/events/{kind}-page");
    }

    /// <summary>
    /// The 100,000 coins are the base of the balance checked after the piggy is bought.
    /// </summary>
    private static OnlineStage AtVipTable(Action<TestServer, TestPlayer>? prepare = null) =>
        EventStage.During(VIP_MIRVENS, prepare, level: 20, coins: 100_000);

    private static OnlineStage WithHypergammonWins(int wins) =>
        EventStage.During(HYPERGAMMON, (server, me) => server.Collect(me.Id, HYPERGAMMON, wins));

    /// <summary>
    /// Needs the event's dialog to be open. Single throws if no room, or more than one, has this
    /// name.
    /// </summary>
    private static void Enter(OnlineStage stage, string room) => stage.World.Input.Tap(
        stage.World.FindAll<EventRoomButton>().Single(button => button.Name == room).MatchmakeButton.SceneObject);

    /// <summary>
    /// Wins a game in this room and returns it finished but not yet left. The table is laid out
    /// before the room is entered, since entering starts the search that leads to it. Controller
    /// stays null until the table is there, so play waits for it.
    /// </summary>
    internal static OnlineGame Win(OnlineStage stage, string room)
    {
        stage.Server.NextTable(TestGames.AboutToWin());
        Enter(stage, room);
        var game = new OnlineGame(stage);
        stage.RunUntil(() => game.Controller is not null, "table", 40);
        return game.RunUntilRunning().PlayToEnd();
    }
}
