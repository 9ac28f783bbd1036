/*
 * Shows players the next offers of the blitz and VIP events, recognises their sales and strikes
 * off what was bought. Describe writes what LeftIn finds into the client's data: at sign-in, when
 * an event begins or ends, and after a reported use. A sale goes through Judge and then Deliver,
 * which both rest on ShownIn. Use alone writes the shelf, where each player has, for each kind of
 * event, the offers used in one occurrence.
 */
using DataMainServer.Auth;
using DataMainServer.AuthFeatures;
using DataMainServer.GameEvents;
using DataMainServer.Giftboxes;
using DataMainServer.InAppPurchase;
using static DataMainServer.GameEvents.GameEventId;
using Blitz = DataMainServer.BlitzEvent;
using Vip = DataMainServer.VipMirvens;

namespace LocalServer;

/// <summary>What blitz and the VIP table sell: a few offers in a row, each once in an occurrence.</summary>
public sealed class EventOffers(
    EventRoomRules rules, Shelf<EventOffers.Used> shelf, EventCalendar calendar, Accounts accounts, Sessions sessions,
    BoardsForWinsRules boards, ServerClock clock) : Feature, ISeller, IBlitzEventServiceHandler<Session>, IVipMirvensServiceHandler<Session>
{
    /// <summary>
    /// Charges and gift boxes are sold under this same product, so OfferIn tells them apart by
    /// their contents.
    /// </summary>
    private const string Product = "backgammon.personalized.tier2";

    /// <summary>
    /// A third kind would need more than an entry here: Describe handles whatever isn't blitz as
    /// VIP, and LeftIn whatever isn't VIP as blitz.
    /// </summary>
    private static readonly GameEventId[] Kinds = [BLITZ_GAME, VIP_MIRVENS];

    /// <summary>The share that a piggy may pay on top; as a rule 0.</summary>
    public double PiggyExtraFor(Sale sale) => ShownIn(sale).Any() ? rules.PiggyExtra : 0;

    public override void FillSnapshot(Account account, AuthenticateRes snapshot)
    {
        // Describe fills the given object in place, so its result isn't needed. AuthFeatureStructs
        // must be set before this runs.
        foreach (var kind in Kinds.Where(calendar.IsRunning)) Describe(account.Id, kind, snapshot.AuthFeatureStructs!);
    }

    public override void EventBegan(Occurrence occurrence) => TellEverybody(occurrence.Event);

    /// <summary>Tells everybody that the event has no more offers.</summary>
    public override void EventEnded(Occurrence occurrence) => TellEverybody(occurrence.Event);

    /// <summary>
    /// Has to be asked before Deliver: once the offer is marked, ShownIn no longer finds it and the
    /// answer is NotMine. The same holds for PiggyExtraFor.
    /// </summary>
    public Verdict Judge(Sale sale) => ShownIn(sale).Any() ? Verdict.Approved : Verdict.NotMine;

    /// <summary>Marks the offer as used. The client reports that, too, but its report may be lost.</summary>
    public void Deliver(Sale sale)
    {
        // If both events have shown the offer, it is used up in both. ToList completes the search
        // before Use changes the shelf that it reads.
        foreach (var occurrence in ShownIn(sale).ToList()) Use(sale.UserId, occurrence, OfferIn(sale));
    }

    public Blitz.MarkOfferAsUsedRes MarkOfferAsUsed(Session caller, Blitz.MarkOfferAsUsedReq request)
    {
        // The cast relies on equal numbers in both enumerations. Without a running event, or for
        // an offer that isn't left, Use does nothing.
        Use(caller.UserId, calendar.Running(BLITZ_GAME), (EventOffer)request.OfferToShow);
        // The fresh object carries only the blitz part, now with the offer that follows.
        return new() { NewAuthInfo = Describe(caller.UserId, BLITZ_GAME, new()).BlitzEventAuthInfo };
    }

    public Vip.MarkOfferAsUsedRes MarkOfferAsUsed(Session caller, Vip.MarkOfferAsUsedReq request)
    {
        Use(caller.UserId, calendar.Running(VIP_MIRVENS), (EventOffer)request.OfferToShow);
        return new() { NewAuthInfo = Describe(caller.UserId, VIP_MIRVENS, new()).VipMirvensAuthInfo };
    }

    /// <summary>
    /// Breaking the piggy is recognised by the product alone; the other two need the shared product
    /// with these rewards. None means that the sale isn't an offer of these events.
    /// </summary>
    private EventOffer OfferIn(Sale sale) =>
        sale.Product.BreaksPiggy ? EventOffer.Piggy
        : sale.Is(Product, new() { Charges = rules.Charges }) ? EventOffer.Charges
        : sale.Is(Product, new PersonalizedIapRewards { Giftboxes = new() { [GiftboxType.NORMAL_TIER2] = 2 } }) ? EventOffer.Giftbox
        : EventOffer.None;

    /// <summary>
    /// The events that have shown this offer to the buyer since he ordered. Only the latest of each kind is looked at: what he has bought in earlier ones
    /// isn't stored.
    /// </summary>
    private IEnumerable<Occurrence> ShownIn(Sale sale)
    {
        if (OfferIn(sale) is var offer && offer == EventOffer.None) return [];
        int level = accounts.Get(sale.UserId).Level;
        // Looking back to when the offer was shown lets a purchase go through even if its event
        // has ended meanwhile.
        var since = calendar.Between(sale.ShownAt, clock.Now);
        // The VIP table shows a second offer beside the first once its board is won.
        return Kinds.Select(kind => since.FindLast(occurrence => occurrence.Event == kind)).OfType<Occurrence>().Where(occurrence =>
            level >= occurrence.RequiredLevel && LeftIn(occurrence, sale.UserId).Take(occurrence.Event == VIP_MIRVENS ? 2 : 1).Contains(offer));
    }

    /// <summary>
    /// Except keeps the order of the rules, which decides what is shown next. With Piggy, Charges
    /// and Giftbox on the list and Piggy used, blitz shows Charges, and VIP has Charges and then
    /// Giftbox.
    /// </summary>
    private IEnumerable<EventOffer> LeftIn(Occurrence? occurrence, string userId) => occurrence is null
        ? []
        : (occurrence.Event == VIP_MIRVENS ? rules.VipOffers : rules.BlitzOffers).Except(shelf.Of(userId).In(occurrence));

    private void Use(string userId, Occurrence? occurrence, EventOffer offer)
    {
        // An offer may be marked twice, by Deliver and by the client's report; the second time
        // changes nothing.
        if (occurrence is null || !LeftIn(occurrence, userId).Contains(offer)) return;
        // In gives nothing for an older occurrence, so its list is replaced rather than extended.
        shelf.Change(userId, used => used.ByKind[occurrence.Event] = new(occurrence.Guid, [.. used.In(occurrence), offer]));
    }

    private void TellEverybody(GameEventId kind)
    {
        if (!Kinds.Contains(kind)) return;
        // Each session gets its own description, since the offers left differ from player to
        // player.
        foreach (var session in sessions.All)
            session.PushAuthStructModified(new() { AuthFeatureStructs = Describe(session.UserId, kind, new()) });
    }

    private AuthFeatureStructs Describe(string userId, GameEventId kind, AuthFeatureStructs features)
    {
        var running = calendar.Running(kind);
        // The two None at the end make sure that both places read below exist: one offer left
        // gives that and None, and no running event gives None twice.
        EventOffer[] offers = [.. LeftIn(running, userId), EventOffer.None, EventOffer.None];
        string? occurrence = running?.Guid;
        if (kind == BLITZ_GAME)
        {
            // Blitz leaves the second place at None, which fits the single offer that ShownIn
            // accepts for it. VIP fills both, and ShownIn accepts two, so these must change
            // together.
            features.BlitzEventAuthInfo = new()
            {
                BoundGameEventId = occurrence, PiggyExtraEarningPercentage = rules.PiggyExtra, ChargesOffer = rules.Charges,
                OfferToShow = (Blitz.OfferToShow)offers[0], SecondaryOfferToShow = Blitz.OfferToShow.None,
            };
            return features;
        }
        // The board is that of the goal with the VIP room's group, or 0 if there is no such goal
        // or it has no board.
        features.VipMirvensAuthInfo = new()
        {
            BoundGameEventId = occurrence, PiggyExtraEarningPercentage = rules.PiggyExtra, ChargesOffer = rules.Charges,
            OfferToShow = (Vip.OfferToShow)offers[0], SecondaryOfferToShow = (Vip.OfferToShow)offers[1],
            BoardIdOfWinnableBoard = Array.Find(boards.Goals, goal => goal.Group == rules.VipRoom.Group)?.Board?.Id ?? 0,
        };
        return features;
    }

    public sealed record Bought(string Occurrence, EventOffer[] Offers);

    [StoredAs("EventOffers.Used")]
    public sealed class Used
    {
        public Dictionary<GameEventId, Bought> ByKind { get; set; } = [];

        /// <summary>
        /// An entry of another occurrence counts as empty, so a new event has all its offers again
        /// without any clearing.
        /// </summary>
        public EventOffer[] In(Occurrence occurrence) =>
            ByKind.GetValueOrDefault(occurrence.Event) is { } bought && bought.Occurrence == occurrence.Guid ? bought.Offers : [];
    }
}
