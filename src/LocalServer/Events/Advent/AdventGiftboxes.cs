/*
 * Keeps a list of arrival times for each player and an errand for the earliest of them. Send adds
 * a time, Run turns the first into a notification when it is due, and Deliver removes the first
 * when a purchase replaces it. All three go through Change, which sets the errand anew after each
 * edit, so the list must not be altered by another way.
 */
using DataMainServer.Giftboxes;
using DataMainServer.InAppPurchase;
using DataMainServer.PersistentNotifications;

namespace LocalServer;

/// <summary>
/// The calendar's giftboxes on their way. One becomes a notification only when it arrives: until then a purchase may take its place.
/// </summary>
public sealed class AdventGiftboxes(
    AdventRules rules, Shelf<AdventGiftboxes.Underway> shelf, Errands errands, Notifications notifications, Sessions sessions,
    ServerClock clock) : Feature, ISeller, IErrandRunner<AdventGiftboxes.Delivery>
{
    private const string Product = "backgammon.personalized.tier2";

    /// <summary>What the client declares when a player buys a better giftbox.</summary>
    private static readonly PersonalizedIapRewards Upgrade = new()
    {
        Coins = 20_000, Giftboxes = new() { [GiftboxType.NORMAL_TIER2] = 1 }, ExtraInfo = new() { IsKeyEventSpecialOffer = true },
    };

    /// <summary>
    /// An empty list doesn't match the pattern and gives null, which means that no giftbox is
    /// underway.
    /// </summary>
    public DateTime? NextFor(string userId) => shelf.Of(userId).Arrivals is [var next, ..] ? next : null;

    /// <summary>
    /// Adding at the end keeps the earliest first as long as GiftboxHours stays the same and the
    /// clock doesn't go back.
    /// </summary>
    public void Send(string userId) => Change(userId, arrivals => arrivals.Add(clock.Now.AddHours(rules.GiftboxHours)));

    public void Run(Delivery errand, DateTime due)
    {
        // Without a giftbox underway there is nothing to deliver, and RemoveAt(0) would throw on
        // the empty list.
        if (NextFor(errand.UserId) is null) return;
        notifications.Leave(errand.UserId, PersistentNotificationType.KeyEventReward, null, new Prize { Giftboxes = { [1] = 1 } });
        Change(errand.UserId, arrivals => arrivals.RemoveAt(0));
    }

    public Verdict Judge(Sale sale) => sale.Is(Product, Upgrade) && NextFor(sale.UserId) is not null ? Verdict.Approved : Verdict.NotMine;

    public void Deliver(Sale sale)
    {
        // The earliest giftbox is the one replaced. There must be one, which Judge asks for before
        // it approves a sale.
        Change(sale.UserId, arrivals => arrivals.RemoveAt(0));
        sessions.Of(sale.UserId).PushScheduledGiftboxesCancelled(new());
    }

    /// <summary>
    /// Of arrivals at 10:00 and 14:00, removing the first moves the errand to 14:00; removing the
    /// second as well cancels it.
    /// </summary>
    private void Change(string userId, Action<List<DateTime>> change)
    {
        shelf.Change(userId, underway => change(underway.Arrivals));
        if (NextFor(userId) is { } next) errands.At(next, new Delivery(userId));
        else errands.Cancel(new Delivery(userId));
    }

    /// <summary>
    /// It holds no time, so Cancel can name a player's errand without knowing when it was due.
    /// </summary>
    [StoredAs("AdventGiftboxes.Delivery")]
    public sealed record Delivery(string UserId);

    [StoredAs("AdventGiftboxes.Underway")]
    public sealed class Underway
    {
        /// <summary>The earliest first.</summary>
        public List<DateTime> Arrivals { get; set; } = [];
    }
}
