using DataMainServer.GameEvents;
using Engine;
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

    [Fact]
    public async Task In_half_a_screen_the_packs_stand_on_two_shelves_and_can_be_pressed()
    {
        await MenuArt.Prepare();
        using var stage = new OnlineStage(level: 9);
        stage.Tap("Shop");
        stage.World.Display.Resize(640, 716);
        stage.Settle();
        stage.Save("gallery/economy/store-640");
        var prices = stage.World.FindAll<StoreDialogPurchaseButton>().Select(static pack => pack.BuyButton).ToList();
        Assert.True(prices.Count > 6);
        AssertAllIsLarge();
        stage.World.Display.Resize(1280, 720);
        stage.Settle();
        Assert.Single(prices.Take(6).Select(static price => price.Transform.Position.Y).Distinct());

        stage.World.Display.Resize(640, 716);
        stage.Get<DialogManager>().CreateDialog(SegmentedStoreDialog.Path);
        stage.Settle();
        AssertAllIsLarge();

        void AssertAllIsLarge() => Assert.Empty(TextFit.SmallOnesOf(
            stage.World, stage.Get<DialogManager>().ForemostDialog!.SceneObject.GetComponent<ScreenCanvas>()));
    }
}
