using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The store's two doors in the menu.</summary>
public static class StoreMenuLook
{
    /// <summary>The button into which the store shrinks is bound under this.</summary>
    public const string ButtonId = "CoinStoreButton";

    private const string Origin = "BuyCoinsButton";

    public static ScreenObject CoinCounter()
    {
        var counter = CounterLook.Coins(hasMore: true);
        counter.AddComponent(
            new OpenCoinStoreButton { Button = counter.GetComponent<Purse>()!.More, Origin = Origin, LeadsToFreeReward = true });
        return counter;
    }

    public static ScreenObject Tile()
    {
        var opener = new OpenCoinStoreButton { Origin = Origin, LeadsToFreeReward = true };
        var tile = BandTile.Build("Shop", new TileButton { Text = LocText.STORE_BUTTON, Thing = Things.Stall }, opener);
        FreeRewardsClaimableIndicator.Build().Transform.SetParent(tile.Transform, keepWorldPlace: false);
        return tile;
    }
}
