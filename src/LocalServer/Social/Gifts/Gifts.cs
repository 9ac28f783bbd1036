/*
 * Carries a bought product from one player to a friend as a notification that waits to be claimed.
 * DeclareGift checks a gift and hands it to the store, Judge checks the right to give once more
 * for the sale, and Deliver leaves the notification. When that is removed, TellSender informs the
 * giver and may plan a Repay errand, by which a resident gives something back through the same
 * Leave. The sender's name and message are stored inside the notification, so MakeAnonymous has to
 * rewrite it when he is blocked or forgotten.
 */
using System.Globalization;
using DataMainServer;
using DataMainServer.GiftPurchase;
using DataMainServer.PersistentNotifications;
using static DataMainServer.PersistentNotifications.PersistentNotificationType;

namespace LocalServer;

/// <summary>A gift is declared, bought, and waits as a notification. Claiming it tells the sender; a resident may send one back.</summary>
public sealed class Gifts(
    Store store, ProductList products, Notifications notifications, Friendships friendships, Accounts accounts, Residents residents,
    Errands errands, Quotas quotas, PlayerViews playerViews, ServerOptions options, Random luck)
    : Feature, IGiftPurchaseServiceHandler<Session>, ISeller, IErrandRunner<Gifts.Repay>
{
    /// <summary>Of a gift's message. Letters are counted as a reader does; one of them can consist of several characters.</summary>
    private const int MostLetters = 100, MostCharacters = 400;

    /// <summary>
    /// Random.Next leaves out its upper bound, so a resident's PackageId is 0 to 4.
    /// </summary>
    private const int Wrappings = 5;
    private const double ChanceOfRepaying = 0.6;

    public override void Start()
    {
        notifications.Removed += TellSender;
        // The blocker comes first in the event. Only gifts that wait with him lose their sender's
        // name; those with other players keep it.
        friendships.Blocked += (userId, blockedId) => MakeAnonymous(notifications.From(blockedId).Where(one => one.UserId == userId));
    }

    public override void Forget(string userId) => MakeAnonymous(notifications.From(userId));

    public DeclareGiftRes DeclareGift(Session caller, DeclareGiftReq request)
    {
        if (!MayGive(caller.UserId, request.RecipientUserId)) throw new Refusal("Gifts are for friends");
        // An emoji with a skin tone takes four characters but counts as one letter, so 100 of
        // them, 400 characters, still pass.
        if (request.Message is { } message
            && (message.Length > MostCharacters || new StringInfo(message).LengthInTextElements > MostLetters))
            throw new Refusal("The message is too long");
        if (!notifications.IsRoomFor(request.RecipientUserId!)) throw new Refusal("Too many gifts wait there already");
        // Comes after the checks, so a gift refused by them costs nothing of the quota.
        quotas.Use(Limits.Gifts, caller.UserId);
        store.DeclareGift(caller.UserId, request);
        return new();
    }

    /// <summary>
    /// The friendship can end between declaring and buying, so the right to give is checked again
    /// here.
    /// </summary>
    public Verdict Judge(Sale sale) =>
        sale.Gift is null ? Verdict.NotMine : MayGive(sale.UserId, sale.Gift.RecipientUserId) ? Verdict.Approved : Verdict.Refused;

    public void Deliver(Sale sale) => Leave(sale.UserId, sale.Gift!, sale.Product);

    /// <summary>A resident gives the smallest gift.</summary>
    public void Run(Repay errand, DateTime due)
    {
        // The friendship may be over by the time the errand is due. If no product has a gift,
        // there is no smallest one and nothing is sent.
        if (MayGive(errand.ResidentId, errand.FriendId) && products.Products.Where(product => product.Gift is not null).MinBy(
            product => product.Price) is { } smallest)
        {
            Leave(errand.ResidentId, new() { RecipientUserId = errand.FriendId, PackageId = luck.Next(Wrappings) }, smallest);
        }
    }

    /// <summary>Developers try gifts on themselves.</summary>
    private bool MayGive(string giver, string? recipient) =>
        friendships.AreFriends(giver, recipient) || (options.IsStaging && giver == recipient);

    private void Leave(string giver, DeclareGiftReq gift, Product product) => notifications.Leave(
        gift.RecipientUserId!, GiftReceived,
        new NotificationGiftReceived
        {
            SenderUserRep = accounts.RepOf(giver), SenderMessage = gift.Message ?? "", PackageId = gift.PackageId,
        },
        product.Gift, CoinChangeReason.GIFT_FROM_ANOTHER_PLAYER, sender: giver);

    /// <summary>Takes name and message off gifts that wait, because their sender was blocked or has gone. The gifts themselves stay.</summary>
    private void MakeAnonymous(IEnumerable<(string UserId, PersistentNotification Record)> fromSender)
    {
        // The sender's other notifications, such as GiftClaimed, are passed over.
        foreach (var (userId, waiting) in fromSender.Where(one => one.Record is { Type: GiftReceived, Data.Length: > 0 }))
        {
            var gift = Records.Read<NotificationGiftReceived>(waiting.Data!);
            (gift.SenderUserRep, gift.SenderMessage) = (new() { UserId = "", Name = playerViews.GuestFor(userId) }, "");
            notifications.Reword(waiting, gift);
        }
    }

    private void TellSender(string userId, PersistentNotification claimed)
    {
        // Runs for each removed notification, so it first picks out the gifts. Because GiftClaimed
        // doesn't pass, removing the answer causes no further answer. A sender who has blocked the
        // claimer hears nothing.
        if (claimed is not { Type: GiftReceived, Data: { Length: > 0 } data }
            || accounts.Find(Records.Read<NotificationGiftReceived>(data).SenderUserRep?.UserId) is not { } sender
            || friendships.HasBlocked(sender.Id, userId)) return;
        notifications.Leave(
            sender.Id, GiftClaimed, new NotificationGiftClaimed { RecipientUserRep = accounts.RepOf(userId) }, sender: userId);
        // Only residents repay, after 2 to 30 minutes. With a sociability of 0.5 the chance is 0.5
        // * 0.6 = 0.3.
        if (residents.Find(userId) is { } resident && luck.Chance(resident.Sociability * ChanceOfRepaying))
            errands.After(luck.Seconds(120, 1800), new Repay(userId, sender.Id));
    }

    [StoredAs("Gifts.Repay")]
    public sealed record Repay(string ResidentId, string FriendId);
}
