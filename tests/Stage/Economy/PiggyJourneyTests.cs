using DataMainServer;
using DataMainServer.GameEvents;
using Externals;
using Game;
using Zuvo.Localization;

namespace Tests.Stage.Economy;

public sealed class PiggyJourneyTests
{
    private const string BreakButton = "Break it · $2.99";

    [Fact]
    public void A_break_during_the_event_brings_the_secret_prize_and_the_premium_piggies_in_turn()
    {
        using var stage = new OnlineStage(level: 5, coins: 1000);
        OnlineGame.Win(stage);
        stage.Server.Begin(GameEventId.PIGGY_SECRET_PRIZE);
        stage.Exchange();
        Break(stage);
        Await(stage, "+20,025");
        Await(stage, LocText.PIGGY_SECRET_FOUND);
        Assert.InRange(Paid(stage, CoinChangeReason.PIGGY_SECRET_EVENT), 2_002, 10_013);

        // The later prizes would only take their time.
        stage.Server.Do<LocalServer.Shelf<LocalServer.EventCalendar.State>>(static calendar => calendar.Remove(LocalServer.Shelf.House));
        stage.Server.Restart();
        stage.RestartGame();
        stage.RunUntilMenu();
        // The panel turns to the piggy's page by itself, after the starter pack's.
        stage.RunUntil(() => stage.See("GoldenPiggyPage") is { } page && stage.World.Input.TryLocate(page, out var bounds) && bounds.Min.X < 40, "the piggy's page", seconds: 20);
        stage.Tap("GoldenPiggyPage");
        foreach (var (title, price) in new[] { ("golden", "$4.99"), ("diamond", "$9.99"), ("royal", "$19.99"), ("elite", "$49.99") })
        {
            Await(stage, price);
            Assert.NotNull(stage.See($"The {title} piggy"));
            stage.Tap(price);
            stage.ConfirmPurchase();
        }
        Await(stage, "+2,000,000");
        stage.RunUntil(() => stage.See(GameUtil.FormatChips(stage.Account.Coins)) is not null, "the coins");
        Assert.Equal(3_100_000, Paid(stage, CoinChangeReason.IN_APP_PURCHASE));
        Assert.Null(stage.See("PremiumPiggyButton"));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Five_days_after_a_break_the_next_pays_what_the_dialog_shows()
    {
        using var stage = new OnlineStage(level: 5);
        Break(stage);
        Await(stage, "$4.99");
        stage.RestartGame(after: TimeSpan.FromDays(5));
        Await(stage, "23,000");
        Assert.Null(stage.See("PremiumPiggyButton"));
        stage.Tap("Close");
        Assert.NotNull(stage.See("PaysMore"));
        stage.Save("gallery/economy/piggy-pays-more");
        stage.Tap("PiggyBankButton");
        Await(stage, "23,000");
        stage.Tap(BreakButton);
        stage.ConfirmPurchase();
        Await(stage, "+23,000");
        stage.RunUntil(() => stage.See("PaysMore") is null, "the end of the offer", seconds: 2);
        Assert.Equal(43_000, Paid(stage, CoinChangeReason.BROKE_PIGGYBANK));
        Assert.Equal(PiggyBankDialog.Path, stage.Get<PiggyBankDialogName>().Get());
    }

    [Fact]
    public void The_piggy_speaks_up_by_its_weight_against_the_purse()
    {
        using var stage = new OnlineStage();
        var (piggy, stats) = (stage.Get<PiggyBankInfoRepresentation>(), stage.Get<LocalStatsService>());
        piggy.SetPiggyBankInfo(new() { PiggyBankBaseCoins = 100, PiggyBankUserEarnedCoins = 200, PiggyBankTotalCoins = 300 }, 1000);
        Assert.Equal([false, true], [IsDue(level: 4), IsDue()]);

        stats.Modify(static counts => counts.PiggyBankDialogShownCount++);
        Assert.Equal([false, false, true], [IsDue(daysAgo: 99), IsDue(entry: 0, daysAgo: 8), IsDue(entry: 0, daysAgo: 10)]);
        Assert.Equal([false, true], [IsDue(coins: 0, entry: 4), IsDue(coins: 0, entry: 5)]);

        bool IsDue(int level = 5, long coins = 200, int entry = 1, int daysAgo = 0)
        {
            PiggyBankDialog.LastShowTime = TimeGetter.UtcNow.AddDays(-daysAgo);
            return PiggyBankDialog.ShouldShowPiggyBankDialog(new UserRep { Level = level, Coins = coins }, piggy, stats, entry == 0, entry);
        }
    }

    private static void Break(OnlineStage stage)
    {
        stage.Tap("PiggyBankButton");
        Await(stage, BreakButton);
        stage.Tap(BreakButton);
        stage.ConfirmPurchase();
    }

    private static void Await(OnlineStage stage, string text)
    {
        stage.RunUntil(() => stage.See(text) is not null, text, seconds: 20);
        stage.Settle();
    }

    private static long Paid(OnlineStage stage, CoinChangeReason reason) =>
        stage.Server.Get<LocalServer.Ledger>().LogOf(stage.UserId).Where(line => line.Reason == reason).Sum(static line => line.CoinsDiff);
}
