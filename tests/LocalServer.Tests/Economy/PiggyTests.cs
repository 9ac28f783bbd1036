/*
 * Checks the piggy bank: how it fills, what breaking it pays, and the two extras that depend on a
 * break, the premium coin offer and the secret prize. Each test case has its own server, and
 * breaks go through the same Buy call as other purchases. A new bank holds 20,000 coins and
 * returns to that after a break, which is the base of most amounts below.
 */
using DataMainServer.GameEvents;
using DataMainServer.InAppPurchase;
using DataMainServer.PiggySecretPrizeEvent;
using WireRecords;
using static DataMainServer.InAppPurchase.ProcessPurchaseResult;

namespace LocalServer.Tests;

public sealed class PiggyTests : IDisposable
{
    private const string Break = "piggybreak1", Diamond = "backgammon.personalized.tier10";

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void Games_fill_it_up_to_its_limit_and_the_break_empties_it()
    {
        var ann = server.NewPlayer();
        server.FinishGame(ann.Id, wins: true);
        server.FinishGame(ann.Id, wins: false);
        Assert.Equal(20_035, Total(ann));
        // Adding long.MaxValue to a bank that already holds 20,035 would overflow a plain sum. The
        // bank must stop at 200,000 instead, and the break pays exactly that.
        server.Do<PiggyBank>(piggy => piggy.Add(ann.Id, long.MaxValue));
        long before = ann.Coins;
        Assert.Equal(200_000, ann.Buy(Break).PurchasedPiggyBankCoinAmount);
        Assert.Equal((before + 200_000, 20_000), (ann.Coins, Total(ann)));
    }

    [Fact]
    public void A_break_pays_more_once_in_five_days_whatever_was_broken_on_another_device_meanwhile()
    {
        var ann = server.NewPlayer();
        Assert.Equal(INVALID_DATA, BreakWith(0.15f).Result);
        ann.Buy(Break);
        server.Skip(TimeSpan.FromDays(4));
        Assert.Equal(INVALID_DATA, BreakWith(0.15f).Result);
        ann.Buy(Break);
        // Five days have now passed since the first break but only one since the second, so a
        // plain break in between must not restart the wait. Only the extra of 0.15 is taken:
        // 20,000 becomes 23,000, and using it closes the offer again.
        server.Skip(TimeSpan.FromDays(1));
        Assert.Equal(INVALID_DATA, BreakWith(0.2).Result);
        Assert.Equal(23_000, BreakWith(0.15f).PurchasedPiggyBankCoinAmount);
        Assert.Equal(INVALID_DATA, BreakWith(0.15f).Result);

        ProcessPurchaseRes BreakWith(double extra) => ann.Buy(Break, extra: new PurchaseExtraData { ExtraPiggyMultiplier = extra });
    }

    [Fact]
    public void Premium_coins_are_bounded_by_the_better_break_of_a_running_offer()
    {
        var ann = server.NewPlayer();
        Assert.Equal(INVALID_DATA, ann.Buy(Diamond, new() { Coins = 300_000 }).Result);
        // The bank now holds 80,000, so the two breaks pay 80,000 and then 20,000. The limit of
        // 480,000 follows from the larger one, although it came first; one coin more, or a single
        // charge added, refuses the purchase.
        server.Do<PiggyBank>(piggy => piggy.Add(ann.Id, 60_000));
        ann.Buy(Break);
        ann.Buy(Break);
        Assert.Equal(INVALID_DATA, ann.Buy(Diamond, new() { Coins = 480_001 }).Result);
        Assert.Equal(INVALID_DATA, ann.Buy(Diamond, new() { Coins = 480_000, Charges = 1 }).Result);
        Assert.Equal(480_000, ann.Buy(Diamond, new() { Coins = 480_000 }).PurchasedCoinAmount);
    }

    /// <summary>
    /// The offer is five times a small break and shrinks to the same amount at 3,000,000. The last
    /// row shows the ceiling: 10,000,000 is offered even though 12,000,000 was paid.
    /// </summary>
    [Theory]
    [InlineData(20_000, 100_000)]
    [InlineData(400_000, 800_000)]
    [InlineData(1_500_000, 2_000_000)]
    [InlineData(3_000_000, 3_000_000)]
    [InlineData(12_000_000, 10_000_000)]
    public void The_premium_offer_follows_from_the_break(long paid, long offered) => Assert.Equal(offered, PiggyMath.PremiumCoins(paid));

    [Fact]
    public void The_secret_prize_is_paid_once_for_a_break_during_its_event()
    {
        var ann = server.NewPlayer(coins: 0);
        ann.Buy(Break);
        server.Begin(GameEventId.PIGGY_SECRET_PRIZE);
        // The break before the event began earns nothing. After one during the event, asking twice
        // returns the same prize but pays it once: two breaks of 20,000 and one prize are in the
        // account. The amount sent with the request has no effect.
        Assert.Equal(0, Secret());
        ann.Buy(Break);
        long prize = Secret();
        Assert.InRange(prize, 2_000, 10_000);
        Assert.Equal((prize, 40_000 + prize), (Secret(), ann.Coins));

        // Her game is closed before it can ask.
        ann.Buy(Break);
        // Signing in pays the prize that was not asked for. A later request must then only repeat
        // the amount, or it would be paid twice.
        ann.SignIn();
        long paid = ann.Coins - 60_000 - prize;
        Assert.InRange(paid, 2_000, 10_000);
        Assert.Equal((paid, 60_000 + prize + paid), (Secret(), ann.Coins));

        long Secret() => ann.Call<GetRewardRes>(new GetRewardReq { EarnedPiggyCoins = 1_000_000_000 }).Coins;
    }

    private static long Total(TestPlayer player) => player.SignIn().PiggyBankInfo!.PiggyBankTotalCoins;
}
