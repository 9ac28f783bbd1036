using Game;

namespace Tests.Stage;

public sealed class PurchaseJourneyTests
{
    [Fact]
    public void APurchaseArrives()
    {
        using var stage = new OnlineStage(coins: 10);
        stage.Buy(IAPProductIdList.CoinsPack1);
        Assert.Equal(20_010, stage.Account.Coins);
        Assert.Equal(1, stage.Get<IAPStore>().TotalIAPCount);
        Assert.Empty(stage.Errors);
    }
}
