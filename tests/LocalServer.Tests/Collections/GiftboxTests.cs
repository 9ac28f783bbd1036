/*
 * Checks what gift boxes hold, what tickets and extra cards are worth, and when an opened box is
 * told again. Open is the usual way in: it adds a ticket of the wanted kind and spends it at once,
 * and ItemOf turns a reward line back into its catalogue item. The tests on chances open hundreds
 * of boxes and compare them with what the server itself announces, whereas the others send the
 * requests one by one, because there the order decides the outcome.
 */
using DataMainServer.CollectablesService;
using DataMainServer.Giftboxes;

namespace LocalServer.Tests;

public sealed class GiftboxTests : IDisposable
{
    private readonly TestServer server = new(staging: true);

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData(GiftboxType.NORMAL_TIER1)]
    [InlineData(GiftboxType.NORMAL_TIER2)]
    [InlineData(GiftboxType.NORMAL_TIER3)]
    public void Many_boxes_match_the_chances_that_are_shown(GiftboxType type)
    {
        // Starting from 0 coins lets the last assertion compare the balance with the sum of all
        // coin rewards.
        var ann = server.NewPlayer(coins: 0);
        var shown = ann.Call<GetGiftboxTypeInfoRes>(new GetGiftboxTypeInfoReq()).BoxTypeInfo![type];
        var boxes = Enumerable.Range(0, 400).Select(_ => Open(ann, type).Rewards!).ToList();

        // Each box begins with its coins, followed by one to six lines of cards, no two of the
        // same item.
        Assert.All(boxes, box =>
        {
            Assert.Equal(GiftboxRewardType.COINS, box[0].Type);
            Assert.InRange(box[0].Count, shown.CoinDropRangeStart, shown.CoinDropRangeEnd);
            Assert.InRange(box.Count - 1, 1, 6);
            Assert.All(box[1..], cards => Assert.True(ItemOf(cards).IsDrawn));
            Assert.Distinct(box[1..].Select(ItemOf));
        });
        double[] chances = [shown.Tier1CardChance, shown.Tier2CardChance, shown.Tier3CardChance];
        foreach (var (index, chance) in chances.Index())
        {
            var counts = boxes.Select(box => box[1..].Where(cards => ItemOf(cards).Tier == index + 1).Sum(cards => cards.Count));
            // A chance of 1 or more is a fixed number of cards that each box must hold. A smaller
            // one is compared with the average, within three standard errors: for 0.25 and 400
            // boxes that is 3 * sqrt(0.1875 / 400), about 0.065.
            if (chance >= 1) Assert.All(counts, count => Assert.Equal(chance, count));
            else Assert.Equal(chance, counts.Average(), tolerance: 3 * Math.Sqrt(chance * (1 - chance) / boxes.Count));
        }
        Assert.Equal(boxes.Sum(box => (long)box[0].Count), server.Get<Accounts>().Get(ann.Id).Coins);
    }

    [Fact]
    public void The_first_box_completes_a_common_die_and_about_every_second_one_after_it_unlocks_something()
    {
        int unlocking = 0, players = 12, boxesEach = 30;
        for (int i = 0; i < players; i++)
        {
            var ann = server.NewPlayer();
            var die = Open(ann).Rewards![1];
            Assert.Equal(("Dice", 1, 4), (die.CollectionId, ItemOf(die).Tier, die.Count));
            // A box unlocks something if at least one card of a line was no duplicate and the item
            // is owned right afterwards. With three cards held, two more give one duplicate and
            // count. Ownership must be asked before the next box is opened, which the lazy Count
            // ensures.
            unlocking += Enumerable.Range(0, boxesEach).Count(_ => Open(ann).Rewards![1..].Any(cards =>
                cards.Count > cards.DuplicateCardsCount && server.Get<Collectables>().Owns(ann.Id, cards.CollectionId!, ItemOf(cards).Id)));
        }
        // Of 360 boxes, 152 to 216 have to unlock an item.
        Assert.InRange(unlocking / (double)(players * boxesEach), 0.42, 0.6);
    }

    [Fact]
    public void A_ticket_opens_one_box_of_its_own_kind_and_waits_through_a_restart()
    {
        var ann = server.NewPlayer();
        ann.Call<AddGiftboxTicketRes>(new AddGiftboxTicketReq { TypeToGive = GiftboxType.NORMAL_TIER2, BoxCount = 1 });
        Assert.Equal([0, 1, 0], Assert.Single(ann.Take<GiftboxTicketCountChangedEvt>()).GiftboxTicketInfo!.BoxTypeToTicketCount!.Values);
        server.Restart();
        Assert.Equal([0, 1, 0], ann.SignIn().GiftboxInfo!.GiftboxTicketInfo!.BoxTypeToTicketCount!.Values);

        // In turn: a kind without a ticket, a value outside the enum, the right kind, and the
        // right kind once its ticket is spent.
        GiftboxType[] tries = [GiftboxType.NORMAL_TIER3, (GiftboxType)7, GiftboxType.NORMAL_TIER2, GiftboxType.NORMAL_TIER2];
        Assert.Equal(
            [false, false, true, false],
            tries.Select(type => ann.Call<OpenBoxRes>(new OpenBoxReq { TypeToOpen = type }).Status == OpenBoxStatus.SUCCESS));
    }

    [Fact]
    public void Only_the_last_box_has_an_extra_card_which_is_paid_once_and_to_its_opener()
    {
        var (ann, ben) = (server.NewPlayer(), server.NewPlayer());
        string? older = Open(ann).ExtraRewardsSecurityGuid, last = Open(ann).ExtraRewardsSecurityGuid;
        // Removes the events of the two boxes, so that the one found at the end can only come from
        // the extra card.
        ann.Take<CollectionModifiedEvt>();

        (TestPlayer Who, string? Guid)[] claims = [(ann, older), (ben, last), (ann, last), (ann, last), (ann, null)];
        // The older box's id and another player's claim bring nothing. The opener gets the card,
        // and the same answer when asking twice, though only one event follows. A null id brings
        // nothing.
        Assert.Equal(
            [0, 0, 1, 1, 0],
            claims.Select(claim => claim.Who.Call<ClaimExtraRewardsRes>(new ClaimExtraRewardsReq { Guid = claim.Guid }).Rewards!.Count));
        Assert.Equal(CollectionModifiedReason.GIFTBOX_OPEN, Assert.Single(ann.Take<CollectionModifiedEvt>()).CollectionModifiedReason);
    }

    [Fact]
    public void Who_may_have_lost_the_answer_gets_it_again_and_nothing_is_paid_for_it()
    {
        var ann = server.NewPlayer();
        // The tuple is evaluated from left to right, so the coins are read after the box has paid.
        var (told, coins) = (Open(ann), ann.Coins);
        Assert.Equal(OpenBoxStatus.NO_TICKETS, Again().Status);

        server.Restart();
        ann.SignIn();
        Assert.Equal(OpenBoxStatus.NO_TICKETS, Again(GiftboxType.NORMAL_TIER2).Status);
        ann.SignIn();
        // Only after a sign-in, and for the kind that was opened, does the old answer come back,
        // with the same id and number of rewards and unchanged coins. The next try is refused
        // again.
        var repeated = Again();
        Assert.Equal(
            (told.ExtraRewardsSecurityGuid, told.Rewards!.Count, coins), (repeated.ExtraRewardsSecurityGuid, repeated.Rewards!.Count, ann.Coins));
        Assert.Equal(OpenBoxStatus.NO_TICKETS, Again().Status);

        OpenBoxRes Again(GiftboxType type = GiftboxType.NORMAL_TIER1) => ann.Call<OpenBoxRes>(new OpenBoxReq { TypeToOpen = type });
    }

    private static CatalogueItem ItemOf(BoxRewardItem cards) => ItemCatalogue.Find(cards.CollectionId, int.Parse(cards.TypeItemId!))!;

    private static OpenBoxRes Open(TestPlayer player, GiftboxType type = GiftboxType.NORMAL_TIER1)
    {
        player.Call<AddGiftboxTicketRes>(new AddGiftboxTicketReq { TypeToGive = type, BoxCount = 1 });
        return player.Call<OpenBoxRes>(new OpenBoxReq { TypeToOpen = type });
    }
}
