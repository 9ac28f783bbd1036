/*
 * Checks how cards of dice, boards and frames become items that a player owns, shows and is paid
 * for. xUnit builds a new instance for each test, so each has a TestServer of its own, which
 * Dispose ends. Most tests hand out cards through Give, which calls the server's Collectables
 * directly, and then look at the result from the player's side: answers, refusals, pushed events
 * and a new sign-in. Four cards make an item owned, and the tests rest on that edge between three
 * and four.
 */
using DataGameServer;
using DataMainServer.ActivatableCollectables;
using DataMainServer.Charges;
using DataMainServer.CollectablesService;
using DataMainServer.Sets;
using DataMainServer.User;
using static DataMainServer.CollectablesService.CollectablesServiceConstants;

namespace LocalServer.Tests;

public sealed class CollectablesTests : IDisposable
{
    private const string Dice = DiceCollectablesId, Boards = BoardsCollectablesId, Frames = AvatarFramesCollectablesId;

    private readonly TestServer server = new(staging: true);

    public void Dispose() => server.Dispose();

    [Fact]
    public void Nobody_holds_more_than_four_cards_and_only_changes_are_pushed()
    {
        var ann = server.NewPlayer();
        // Three gifts of three cards bring two events: the first makes 3, the second is cut from 6
        // to 4, and the third changes nothing and so stays silent.
        foreach (int cards in (int[])[3, 3, 3]) Give(ann, new ItemCards(Dice, 9, cards));
        Assert.Equal([3, 4], ann.Take<CollectionModifiedEvt>().Select(change => change.CollectionAfterModification!.OwnedPiecesByItemId![9]));
        // A second player asks with Ann's id, so the count must also be readable by others.
        Assert.Equal(4, server.NewPlayer().Call<GetCollectionRes>(new GetCollectionReq { UserId = ann.Id, CollectionId = Dice }).OwnedPiecesByItemId![9]);
    }

    [Fact]
    public void Only_owned_items_become_active_and_they_stay_so_after_a_restart()
    {
        var ann = server.NewPlayer();
        WireRecords.TBase[] choices =
        [
            new ChangeActiveDiceReq { Dice = 9 }, new MarkItemActiveReq { CollectionId = Boards, ItemId = 24 }, new SetAvatarFrameIdReq { AvatarFrameId = 3 },
            new SetAvatarDataReq { AvatarData = "face", AvatarFrameId = 3 },
        ];
        // Three cards of each item are one short, so all four choices must be refused. The single
        // cards given next make the fourth, and the very same requests then pass.
        Give(ann, new(Dice, 9, 3), new(Boards, 24, 3), new(Frames, 3, 3));
        Assert.All(choices, choice => Assert.True(ann.IsRefused(choice)));
        Give(ann, new(Dice, 9, 1), new(Boards, 24, 1), new(Frames, 3, 1));
        Assert.All(choices, choice => Assert.False(ann.IsRefused(choice)));

        server.Restart();
        Assert.Equal((9, 24, 3), ActiveOf(ann));
        // Takes away the dice only: the active die must fall back to 0, while board 24 and frame 3
        // stay active.
        ann.Call<DEBUG_MarkAllAsUncollectedRes>(new DEBUG_MarkAllAsUncollectedReq { CollectionId = Dice });
        Assert.Equal((0, 24, 3), ActiveOf(ann));
    }

    [Fact]
    public void A_set_pays_when_it_is_full_and_only_once()
    {
        var ann = server.NewPlayer(coins: 0);
        var claim = new ClaimRewardForCollectingSetReq { CollectionId = Dice, SetId = 1 };
        // Range(1, 14) yields the ids 1 to 14, which leaves the set one item short. Die 15
        // completes it further down.
        Give(ann, [.. Enumerable.Range(1, 14).Select(id => new ItemCards(Dice, id))]);
        Assert.True(ann.IsRefused(claim));
        Assert.All((int[])[0, -1, 99], set => Assert.True(ann.IsRefused(new ClaimRewardForCollectingSetReq { CollectionId = Dice, SetId = set })));
        Give(ann, new ItemCards(Dice, 15));

        long paid = ann.Call<ClaimRewardForCollectingSetRes>(claim).ClaimedReward!.CoinReward!.CoinAmount;
        // A repeated claim is answered, not refused, but pays nothing more. The player began with
        // 0 coins, so a single coin event whose balance equals the first reward proves that.
        Assert.Equal([1], ann.Call<ClaimRewardForCollectingSetRes>(claim).ClaimedSetsInfo!.SetIdsWithClaimedRewardsByCollectionId![Dice]);
        Assert.Equal(paid, Assert.Single(ann.Take<CoinsChangedEvt>()).CoinsAfter);
        Assert.Equal([1], ann.SignIn().ClaimedSetsInfo!.SetIdsWithClaimedRewardsByCollectionId![Dice]);
    }

    [Fact]
    public void A_wild_card_is_one_that_the_player_lacks_and_when_he_lacks_none_it_brings_charges()
    {
        var ann = server.NewPlayer();
        // Fills up every item that can be drawn and leaves board 24 at three cards. That is then
        // the only card lacking, so the first wild card has just one possible result.
        Give(ann, [.. ItemCatalogue.CollectionIds.SelectMany(ItemCatalogue.Of).Where(item => item.IsDrawn)
            .Select(item => new ItemCards(item.CollectionId, item.Id, item is { CollectionId: Boards, Id: 24 } ? 3 : 4))]);
        server.Do<Collectables>(collectables =>
        {
            var last = Assert.Single(collectables.GiveWildCard(ann.Id));
            Assert.Equal((Boards, "24", 1, 0), (last.CollectionId, last.TypeItemId, last.Count, last.DuplicateCardsCount));
            // ToList is needed here: the query is lazy and gives cards as it runs, so without it
            // each assertion below would give sixty more.
            var spares = Enumerable.Range(0, 60).SelectMany(_ => collectables.GiveWildCard(ann.Id)).ToList();
            Assert.All(spares, spare => Assert.True(spare is { DuplicateCardsCount: 1, DuplicateCardsConvertedChargesCount: > 0 }));
            // The first spare card still earns charges and the last earns none, because the
            // balance has reached the free limit by then, as the sign-in below confirms.
            Assert.Equal((true, 0), (spares[0].ActuallyEarnedCharges > 0, spares[^1].ActuallyEarnedCharges));
        });
        var charges = ann.SignIn().ChargesInfo!;
        Assert.Equal(charges.FreeChargeLimit, charges.CurrentChargeAmount);
    }

    [Fact]
    public void Residents_show_what_they_own()
    {
        var town = server.Get<Accounts>().Residents();
        // The bounds are inclusive and use whole-number division: a town of 100 would need 25 to
        // 75 residents with a die.
        Assert.InRange(town.Count(resident => resident.ActiveDiceId != 0), town.Count / 4, town.Count * 3 / 4);
        Assert.InRange(town.Count(resident => resident.AvatarFrameId != 0), town.Count / 5, town.Count * 3 / 4);
        // Residents without a die or frame are checked too, so Owns has to be true for id 0.
        server.Do<Collectables>(collectables => Assert.All(town, resident =>
            Assert.True(collectables.Owns(resident.Id, Dice, resident.ActiveDiceId) && collectables.Owns(resident.Id, Frames, resident.AvatarFrameId))));
    }

    [Fact]
    public void The_change_leaves_before_its_answer()
    {
        var ann = server.NewPlayer();
        ann.Pushes.Clear();
        ann.Call<DEBUG_MarkAllAsCollectedRes>(new DEBUG_MarkAllAsCollectedReq { CollectionId = Boards, SetId = 2 });
        Assert.Equal(1, ann.PushesBeforeAnswer);
        var change = Assert.Single(ann.Take<CollectionModifiedEvt>());
        Assert.Equal(CollectionModifiedReason.ADMIN_MODIFICATION, change.CollectionModifiedReason);
        Assert.Equal([7, 8, 9, 10, 11, 12], change.CollectionAfterModification!.OwnedPiecesByItemId!.Keys.Order());
    }

    [Fact]
    public void A_table_shows_only_dice_and_boards_that_the_seat_owns()
    {
        var (ann, bob) = (server.NewPlayer(), server.NewPlayer());
        // Die 9 and board 24 are owned, while die 10 and board 25 have three cards and are not.
        Give(ann, new(Dice, 9), new(Boards, 24), new(Dice, 10, 3), new(Boards, 25, 3));
        var (first, second) = server.Seat(ann, bob);
        // The owned die comes last, after one that is incomplete and one that is unknown. A single
        // event at the other seat thus shows that the refused ones were dropped and that the seat
        // could still send afterwards.
        foreach (int dice in (int[])[10, 4711, 9]) first.Send(new ChangeActiveDiceIdMsg { ActiveDiceId = dice });
        foreach (int board in (int[])[25, -1, 24]) first.Send(new ChangeActiveBoardIdMsg { ActiveBoardId = board });
        Assert.Equal(9, Assert.Single(second.Take<ActiveDiceIdChangedEvt>()).ActiveDiceId);
        Assert.Equal(24, Assert.Single(second.Take<ActiveBoardIdChangedEvt>()).ActiveBoardId);
    }

    [Fact]
    public void A_resident_brings_out_a_board_of_his_own_now_and_then_and_once_in_a_game()
    {
        var ann = server.NewPlayer(level: 40, coins: 10_000_000);
        // Whether a resident switches is left to chance, so up to forty games are played and the
        // first with a switch decides. Single then proves that it happened once in that game.
        for (int game = 0; game < 40; game++)
        {
            var seat = server.FindGame(ann);
            seat.PlayToEnd();
            if (seat.Take<ActiveBoardIdChangedEvt>() is not { Count: > 0 } switches) continue;
            Assert.NotEqual(seat.Number, Assert.Single(switches).SeatId);
            Assert.True(ItemCatalogue.Find(Boards, switches[0].ActiveBoardId)!.IsDrawn);
            return;
        }
        Assert.Fail("No resident has switched the board.");
    }

    /// <summary>
    /// Signs in anew on each call, so the three values are what the server tells a returning client
    /// and not what the test remembers.
    /// </summary>
    private static (int Dice, int Board, int Frame) ActiveOf(TestPlayer player)
    {
        var snapshot = player.SignIn();
        return (snapshot.ChargesInfo!.ActiveDiceId, snapshot.AllUserActivatableCollectionsState!.ActiveItemIdByCollectionId![Boards], snapshot.UserRep!.AvatarFrameId);
    }

    private void Give(TestPlayer player, params ItemCards[] cards) =>
        server.Do<Collectables>(collectables => collectables.Give(player.Id, cards, CollectionModifiedReason.DEFAULT));
}
