using DataMainServer.InAppPurchase;
using Externals;
using Game;

namespace Tests.Stage;

public static class Shopping
{
    /// <summary>Buys without a button, through the window of the test store.</summary>
    public static void Buy(this OnlineStage stage, string productId, PurchaseExtraData? extra = null)
    {
        stage.Get<IAPStore>().PurchaseProduct(productId, "Test", extra);
        stage.ConfirmPurchase();
    }

    /// <summary>Waits for the window of the test store, says yes, and goes on until the answer is there.</summary>
    public static void ConfirmPurchase(this OnlineStage stage) => stage.AnswerPurchase(TestPurchaseDialog.BuyButtonName);

    /// <summary>An offer's picture is stored and decoded on other threads.</summary>
    public static void RunUntilOfferShows(this OnlineStage stage)
    {
        stage.RunUntil(() => stage.Get<DialogManager>().ShownDialogCount > 0, "offer");
        var picture = stage.Get<DialogManager>().ForemostDialog!.SceneObject.GetComponentInChildren<OfferPicture>();
        stage.Await(() => picture is null or { Content.Alpha: 1 });
    }

    public static void AnswerPurchase(this OnlineStage stage, string button)
    {
        stage.RunUntil(
            () => stage.Get<DialogManager>().ForemostDialog is { CurrentState: DialogState.SHOWN } dialog
                && dialog.SceneObject.GetComponentInChildren<TestPurchaseDialog>() is not null,
            "window of the test store");
        stage.Touch(button);
        stage.Exchange();
    }
}
