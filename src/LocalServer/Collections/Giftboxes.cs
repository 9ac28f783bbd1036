/*
 * Opens giftboxes for tickets and hands out one extra card for each offer made by an opened box.
 * OpenBox takes the ticket, draws coins and cards, gives them through the Ledger and Collectables,
 * and stores the id of the extra card. ClaimExtraRewards accepts that id once. Both keep their
 * answers, so that a repeated request can get the earlier result instead of a second reward. The
 * stored State also tells whether a player has opened a box before.
 */
using DataMainServer;
using DataMainServer.Auth;
using DataMainServer.CollectablesService;
using DataMainServer.Giftboxes;

namespace LocalServer;

/// <summary>Opens giftboxes, by the very chances that it tells. Their tickets lie in the <see cref="Ledger"/>.</summary>
public sealed class Giftboxes(
    Shelf<Giftboxes.State> shelf, GiftboxRules rules, Collectables collectables, Ledger ledger, LastAnswers answers, Sessions sessions,
    Outbox outbox, Random luck) : Feature, IGiftboxesServiceHandler<Session>
{
    private const int CommonTier = 1;

    /// <summary>
    /// Grouped once, and shared by all draws, which therefore copy a tier's items before removing
    /// any.
    /// </summary>
    private static readonly ILookup<int, CatalogueItem> DrawnByTier =
        ItemCatalogue.CollectionIds.SelectMany(ItemCatalogue.Of).Where(item => item.IsDrawn).ToLookup(item => item.Tier);

    /// <summary>
    /// The info object is created only if it isn't there yet, so what others have put into it is
    /// kept.
    /// </summary>
    public override void FillSnapshot(Account account, AuthenticateRes snapshot) =>
        (snapshot.GiftboxInfo ??= new()).GiftboxTicketInfo = TicketsOf(account.Id);

    public override void TicketsChanged(string userId, TicketKind kind)
    {
        if (kind == TicketKind.Giftbox) PushTickets(userId);
    }

    /// <summary>
    /// The box types serve as indexes into the rules, so the order of the boxes there must match
    /// the enum.
    /// </summary>
    public GetGiftboxTypeInfoRes GetGiftboxTypeInfo(Session caller, GetGiftboxTypeInfoReq request) =>
        new() { BoxTypeInfo = Enum.GetValues<GiftboxType>().ToDictionary(type => type, type => rules.Boxes[(int)type].ToInfo()) };

    public OpenBoxRes OpenBox(Session caller, OpenBoxReq request)
    {
        string userId = caller.UserId;
        // The ticket is taken before anything is drawn, so no reward is given without one.
        if (!ledger.TryTakeTicket(userId, TicketFor(request.TypeToOpen)))
        {
            // A player without a ticket may be repeating a request that spent his last one. The
            // kept answer is returned then, with the ticket count brought up to date.
            if (answers.Lost<OpenBoxRes>(userId, request) is { } lost)
            {
                lost.PostOpenTicketInfo = TicketsOf(userId);
                return lost;
            }
            // Tells the client how many tickets it has, or it would try again and again.
            outbox.Ahead(() => PushTickets(userId));
            return new OpenBoxRes { Status = OpenBoxStatus.NO_TICKETS, Rewards = [], PostOpenTicketInfo = TicketsOf(userId) };
        }

        var box = rules.Boxes[(int)request.TypeToOpen];
        // The draw is in steps of 50 and Next excludes its upper bound, hence the 1 added. A box
        // of 100 to 250 coins draws 2 to 5 steps, so that 250 can come up too.
        int coins = luck.Next(box.LeastCoins / GiftboxContents.CoinStep, (box.MostCoins / GiftboxContents.CoinStep) + 1)
            * GiftboxContents.CoinStep;
        outbox.Ahead(() => ledger.GiveCoins(userId, coins, CoinChangeReason.GIFTBOX_DROP));
        List<BoxRewardItem> rewards = [new() { Type = GiftboxRewardType.COINS, Count = coins, TypeItemId = "0", CollectionId = "" }];
        // Whether it is the first box must be asked before the Put below. All cards are drawn
        // before the first is given, so the gifts don't alter the weights of this box.
        foreach (var (item, count) in DrawCards(userId, box, isFirstBox: shelf.Find(userId) is null))
            rewards.Add(collectables.GiveDrawn(userId, item, count, CollectionModifiedReason.GIFTBOX_OPEN));

        // The new id replaces the former one, so an extra card that wasn't claimed lapses with the
        // next box.
        string extraCardId = luck.NewId();
        shelf.Put(userId, new State(extraCardId));
        return answers.Keep(userId, request, new OpenBoxRes
        {
            Status = OpenBoxStatus.SUCCESS, Rewards = rewards, PostOpenTicketInfo = TicketsOf(userId),
            ExtraRewardsSecurityGuid = extraCardId, ExtraRewardCount = 1,
        });
    }

    public ClaimExtraRewardsRes ClaimExtraRewards(Session caller, ClaimExtraRewardsReq request)
    {
        string userId = caller.UserId;
        // No offer, an offer already taken and a wrong id all end here. A repeated claim gets its
        // kept answer, if there is one.
        if (shelf.Find(userId)?.ExtraCardId is not { } offered || offered != request.Guid)
            return answers.To<ClaimExtraRewardsRes>(userId, request)
                ?? new ClaimExtraRewardsRes { Status = ClaimExtraRewardsStatus.REWARD_UNAVAILABLE, Rewards = [] };
        // The id is cleared before the card is given, so it can't be used twice. The record itself
        // stays, or the next box would count as the first.
        shelf.Put(userId, new State(ExtraCardId: null));
        return answers.Keep(userId, request, new ClaimExtraRewardsRes
        {
            Status = ClaimExtraRewardsStatus.SUCCESS,
            Rewards = collectables.GiveLackingCard(userId, CollectionModifiedReason.GIFTBOX_OPEN),
        });
    }

    public AddGiftboxTicketRes DEBUG_AddGiftboxTicket(Session caller, AddGiftboxTicketReq request)
    {
        if (!Enum.IsDefined(request.TypeToGive)) throw new Refusal("there is no such giftbox");
        ledger.GiveTickets(caller.UserId, TicketFor(request.TypeToGive), Math.Max(0, request.BoxCount));
        return new AddGiftboxTicketRes();
    }

    /// <summary>
    /// Ticket numbers begin at 1 and box types at 0, so type 0 needs ticket 1. TicketsOf uses the
    /// same shift.
    /// </summary>
    private static Ticket TicketFor(GiftboxType type) => new(TicketKind.Giftbox, (int)type + 1);

    private GiftboxTicketInfo TicketsOf(string userId)
    {
        var held = ledger.TicketsOf(userId, TicketKind.Giftbox);
        return new()
        {
            BoxTypeToTicketCount = Enum.GetValues<GiftboxType>().ToDictionary(type => type, type => held.GetValueOrDefault((int)type + 1)),
        };
    }

    private void PushTickets(string userId) =>
        sessions.Of(userId).PushGiftboxTicketCountChanged(new GiftboxTicketCountChangedEvt { GiftboxTicketInfo = TicketsOf(userId) });

    /// <summary>Draws a box's cards. The common ones stand first, so that the best comes out last.</summary>
    private List<(CatalogueItem Item, int Count)> DrawCards(string userId, GiftboxContents box, bool isFirstBox)
    {
        var held = ItemCatalogue.CollectionIds.ToDictionary(id => id, id => collectables.CardsOf(userId, id));
        List<(CatalogueItem, int)> drawn = [];
        for (int tier = CommonTier; tier <= box.Cards.Length; tier++)
        {
            var (chance, items) = box.Cards[tier - 1];
            // A chance of 12 means exactly 12 cards, while 0.3 means one card in about three boxes
            // of ten and otherwise none.
            int cards = chance >= 1 ? (int)chance : luck.Chance(chance) ? 1 : 0;
            List<CatalogueItem> pool = [.. DrawnByTier[tier]];
            // A first box completes a die that the player lacks, if there is one among the common
            // items. If 10 cards unlocked it, 14 cards for 3 items would leave 4 cards for 2
            // others.
            if (isFirstBox && tier == CommonTier && pool.FindAll(IsLackingDie) is { Count: > 0 } dice)
            {
                Take(pool, luck.Pick(dice), ItemCatalogue.CardsToUnlock);
                (cards, items) = (cards - ItemCatalogue.CardsToUnlock, Math.Max(1, items - 1));
            }
            // Take removes the item from the pool, so an item comes up at most once in a box.
            foreach (int count in Deal(cards, items)) Take(pool, luck.Pick(pool, Weight), count);
        }
        return drawn;

        void Take(List<CatalogueItem> pool, CatalogueItem item, int count)
        {
            pool.Remove(item);
            drawn.Add((item, count));
        }

        int Held(CatalogueItem item) => held[item.CollectionId].GetValueOrDefault(item.Id);

        // Complete items weigh no more than untouched ones; their cards would be spare.
        double Weight(CatalogueItem item) => Held(item) is > 0 and < ItemCatalogue.CardsToUnlock ? rules.BegunItemWeight : 1;

        bool IsLackingDie(CatalogueItem item) =>
            item.CollectionId == CollectablesServiceConstants.DiceCollectablesId && Held(item) < ItemCatalogue.CardsToUnlock;
    }

    /// <summary>Divides cards into piles for several items. None is empty, and none holds more than unlocks an item.</summary>
    private int[] Deal(int cards, int mostPiles)
    {
        // Each pile starts with one card, so fewer cards than piles make fewer piles, and no cards
        // make none. Five cards for 3 piles start as 1, 1, 1, and two random additions may make 2,
        // 1, 2.
        int[] piles = [.. Enumerable.Repeat(1, Math.Min(cards, mostPiles))];
        // Full piles are left out of the pick. The check in GiftboxRules limits the cards to what
        // the items can hold, so there is a pile with room while cards remain.
        while (piles.Sum() < cards)
            piles[luck.Pick([.. Enumerable.Range(0, piles.Length).Where(pile => piles[pile] < ItemCatalogue.CardsToUnlock)])]++;
        return piles;
    }

    /// <summary>Stored once a player has opened a box.</summary>
    /// <param name="ExtraCardId">Names the card that the last box offers for an advert, until it is taken.</param>
    [StoredAs("Giftboxes.State")]
    public sealed record State(string? ExtraCardId);
}
