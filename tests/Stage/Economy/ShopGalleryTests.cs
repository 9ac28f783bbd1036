using DataMainServer.GameEvents;
using Externals;
using Game;
using Tests.Stage.Menu;

namespace Tests.Stage;

public sealed class ShopGalleryTests
{
    [Fact]
    public async Task The_store_and_its_offers_can_be_seen()
    {
        await MenuArt.Prepare();
        using var stage = new OnlineStage(level: 3, prepare: static (server, _) => server.Begin(GameEventId.IAPOFFER_BREAKTHEBANK_V1));
        var dialogs = stage.Get<DialogManager>();
        stage.Settle();
        stage.Save("gallery/economy/shop-menu");
        Show("store", StoreDialog.Path);
        Show("store-segments", SegmentedStoreDialog.Path);
        Show("starter-pack", StarterPackManager.Booster.DialogName);
        Show("no-more-ads", NoMoreAdsOfferDialog.Path);

        GameEventId[] kinds =
        [
            GameEventId.IAPOFFER_BREAKTHEBANK_V1, GameEventId.IAPOFFER_WEBIMAGE_V1,
            GameEventId.IAPOFFER_WEBIMAGE_FRIENDINVITE_V1, GameEventId.IAPOFFER_WEBIMAGE_PIGGYBANK_V1,
        ];
        foreach (var kind in kinds)
        {
            dialogs.OpenOffer(stage.Get<MenuOfferCoordinator>().GetOffer(kind)!.DialogRes!, stage.Server.Begin(kind).ToRecord(stage.Server.Now), "Gallery");
            stage.RunUntilOfferShows();
            SaveAndClose(kind.ToString().ToLowerInvariant());
        }

        stage.Get<IAPStore>().PurchaseProduct(IAPProductIdList.CoinsPack4, "Gallery");
        stage.Settle();
        stage.Save("gallery/economy/test-purchase");
        stage.ConfirmPurchase();
        stage.Settle();
        stage.Save("gallery/economy/purchased");
        Assert.Empty(stage.Errors);

        void Show(string name, string path)
        {
            dialogs.CreateDialog(path);
            SaveAndClose(name);
        }

        void SaveAndClose(string name)
        {
            stage.Settle();
            stage.Save($"gallery/economy/{name}");
            dialogs.ForemostDialog!.CloseDialog();
            stage.Settle();
        }
    }
}
