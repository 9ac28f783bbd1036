using DataMainServer.InAppPurchase;
using Engine;
using Externals;

namespace Game;

/// <summary>Sells the end of the adverts.</summary>
public sealed class NoMoreAdsOfferDialog : ZuvoBehaviour
{
    public const string Path = "UI/SpecialOffers/Dialogs/NoMoreAdsOfferDialog";

    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly IAPStore store = null!;

    protected override void OnStarted()
    {
        store.OnPurchaseSuccess += CloseIfBought;
        Analytics.Event("NoMoreAdsOfferDialogShown");
    }

    protected override void OnDestroyed() => store.OnPurchaseSuccess -= CloseIfBought;

    private void CloseIfBought(string productId, ProcessPurchaseRes res)
    {
        if (IAPProductIdPrefixes.IsNoMoreAds(productId)) dialog.CloseDialog();
    }
}

/// <summary>Points to another game of the house, in place of an advert.</summary>
public sealed class PexaruPromoDialog : ZuvoBehaviour
{
    public const string Path = "UI/PexaruPromoDialog";

    /// <summary>Without it there is nothing to promote.</summary>
    public static string URL => FirebaseRemote.String(FirebaseRemoteKeysOfAddresses.PexaruPromoUrl, "") ?? "";

    public required Button OpenButton { get; init; }

    protected override void OnStarted() => OpenButton.Clicked += () => ZuvoUrlOpener.Open(URL);
}
