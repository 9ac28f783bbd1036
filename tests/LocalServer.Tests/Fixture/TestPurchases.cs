/*
 * Buys things for a player by posting orders to the server's web route. Buy declares personalised
 * rewards if there are any, then Order fills in the player's token, posts, and reads the answer,
 * while Post sends an order just as given.
 */
using System.Text.Json;
using DataMainServer.InAppPurchase;
using WireRecords;

namespace LocalServer.Tests;

public static class TestPurchases
{
    /// <summary>
    /// Numbers the orders, so that no two from Buy share a transaction id, even when tests run in
    /// parallel.
    /// </summary>
    private static int transactions;

    /// <param name="rewards">Declared first, for a personalised tier.</param>
    /// <param name="age">It was bought so long ago.</param>
    public static ProcessPurchaseRes Buy(
        this TestPlayer player, string productId, PersonalizedIapRewards? rewards = null, PurchaseExtraData? extra = null,
        TimeSpan age = default)
    {
        if (rewards is not null) player.Declare(rewards);
        return player.Order(new PurchaseOrder(productId, $"test-{Interlocked.Increment(ref transactions)}", extra?.ToBytes()) { Age = age });
    }

    public static void Declare(this TestPlayer player, PersonalizedIapRewards rewards) =>
        player.Call<DeclarePersonalizedIapRewardsRes>(new DeclarePersonalizedIapRewardsReq { RequestedPersonalizedRewards = rewards });

    public static ProcessPurchaseRes Order(this TestPlayer player, PurchaseOrder order)
    {
        var answer = player.Server.Post(order with { Token = player.Token });
        // Any status but 200 fails the test here; to examine a refusal, use Post.
        Assert.Equal(200, answer.Status);
        return Records.Read<ProcessPurchaseRes>(answer.Body);
    }

    public static WebAnswer Post(this TestServer server, PurchaseOrder order) =>
        server.Web(PurchaseOrder.Route, "POST", JsonSerializer.SerializeToUtf8Bytes(order));
}
