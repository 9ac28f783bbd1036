/*
 * Follows a gift of coins from declaration through purchase to claim, and checks who is paid and
 * who is told. DeclareGiftReq names the receiver and Buy then pays without naming one, so the
 * declaration has to come first. The gift waits as a notification until its receiver removes it,
 * which pays out the coins and normally leaves the sender a GiftClaimed. The constructor makes ann
 * and ben friends directly, since nothing is sold without a friend to receive it.
 */
using DataMainServer.GiftPurchase;
using DataMainServer.InAppPurchase;
using DataMainServer.PersistentNotifications;
using static DataMainServer.PersistentNotifications.PersistentNotificationType;

namespace LocalServer.Tests;

public sealed class GiftTests : IDisposable
{
    private const string Coins = "backgammon.gift.coinpack1";

    private readonly TestServer server = new();
    private readonly TestPlayer ann, ben;

    public GiftTests()
    {
        (ann, ben) = (server.NewPlayer(coins: 100), server.NewPlayer(coins: 100));
        server.Do((Friendships friendships) => friendships.Begin(ann.Id, ben.Id));
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_gift_goes_to_the_friend_last_declared_pays_once_and_tells_its_sender()
    {
        var cleo = server.NewPlayer();
        server.Do((Friendships friendships) => friendships.Begin(ann.Id, cleo.Id));
        Declare(cleo.Id);
        // The second declaration replaces the first, so the purchase goes to Ben and Cleo gets
        // nothing.
        Declare(ben.Id);
        Assert.Equal(ProcessPurchaseResult.SUCCESS_NEW_PURCHASE, ann.Buy(Coins).Result);
        Assert.Empty(Waiting(cleo, GiftReceived));

        var claim = new RemoveNotificationReq { Id = Waiting(ben, GiftReceived).Single().Id };
        ben.Send(claim);
        // The same claim again must pay nothing more: Ben ends with 100 + 20,000 = 20,100.
        ben.Send(claim);
        Assert.Equal((100, 20_100), (ann.Coins, ben.Coins));
        Assert.Single(Waiting(ann, GiftClaimed));
    }

    [Fact]
    public void Nothing_is_sold_without_a_friend_to_receive_it()
    {
        Assert.True(ann.IsRefused(new DeclareGiftReq { RecipientUserId = ann.Id }));
        // One character over a limit of 100 is refused. Neither refused declaration may count, so
        // the purchase that follows finds no receiver.
        Assert.True(ann.IsRefused(new DeclareGiftReq { RecipientUserId = ben.Id, Message = new string('x', 101) }));
        Assert.Equal(ProcessPurchaseResult.INVALID_DATA, ann.Buy(Coins).Result);
        Declare(ben.Id);
        // The declaration was good when it was made, but the friendship has to hold at the time of
        // purchase too.
        server.Do((Friendships friendships) => friendships.Block(ben.Id, ann.Id));
        Assert.Equal(ProcessPurchaseResult.INVALID_DATA, ann.Buy(Coins).Result);
        Assert.Empty(Waiting(ben, GiftReceived));
    }

    [Fact]
    public void Whoever_was_blocked_opens_his_gifts_without_a_word_to_their_giver()
    {
        Declare(ben.Id);
        ann.Buy(Coins);
        // The block comes after the purchase: Ben keeps his claim to the coins, but Ann gets no
        // GiftClaimed.
        server.Do((Friendships friendships) => friendships.Block(ann.Id, ben.Id));
        ben.Send(new RemoveNotificationReq { Id = Waiting(ben, GiftReceived).Single().Id });
        Assert.Equal(20_100, ben.Coins);
        Assert.Empty(Waiting(ann, GiftClaimed));
    }

    [Fact]
    public void Residents_claim_every_gift_and_return_some()
    {
        var friends = server.Get<Residents>().All.Take(20).ToList();
        foreach (var friend in friends)
        {
            server.Do((Friendships friendships) => friendships.Begin(ann.Id, friend.Id));
            // Declared anew before each purchase, because Buy goes by the latest declaration.
            Declare(friend.Id);
            ann.Buy(Coins);
        }
        server.Run(TimeSpan.FromHours(1));
        Assert.Equal(friends.Count, Waiting(ann, GiftClaimed).Count);
        // Of 20 gifts between 1 and 15 may come back, so returning one is neither unknown nor the
        // rule.
        Assert.InRange(Waiting(ann, GiftReceived).Count, 1, friends.Count - 5);
    }

    private void Declare(string recipient) =>
        ann.Call<DeclareGiftRes>(new DeclareGiftReq { RecipientUserId = recipient, Message = "Χρόνια πολλά" });

    /// <summary>
    /// Asks the server anew at each call, so the result shows what is waiting at that moment.
    /// </summary>
    private static List<PersistentNotification> Waiting(TestPlayer player, PersistentNotificationType type) =>
        player.Call<GetNotificationsRes>(new GetNotificationsReq()).Notifications!.FindAll(waiting => waiting.Type == type);
}
