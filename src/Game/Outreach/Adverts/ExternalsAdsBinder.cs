/*
 * Registers the advert services in two containers, one for the project and one for the scene.
 * PhoneServices.AreOn decides whether the plain controller bindings lead to the network or to the
 * unsupported variants. The game's own adverts are bound to the same controller types under the
 * fallback id, so that AdInterstitialHelper can hold both kinds side by side.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>Decides, once for the process, where adverts come from.</summary>
public static class ExternalsAdsBinder
{
    public static void BindProject(Container project)
    {
        project.Bind<IRewardedAdRequestFilter>().To<RewardedAdRequestFilter>();
        // The interfaces are needed too: AdInterstitialHelper asks for this object as
        // IAdInterstitialShowPredicate.
        project.BindInterfacesAndSelf<AdInterstitialShowCoordinator>().Eager();
        project.Bind<NoMoreAdsOffer>();
        // Both branches must supply IAdManager and the two controllers without an id, because
        // their users inject them whichever branch was taken.
        if (PhoneServices.AreOn) BindNetwork(project);
        else BindNoNetwork(project);

        // Both loaders have the same type and differ only by id, folder and limits. The limit in
        // bytes is for a single file, so five videos may come to 50,000,000 bytes together.
        BindFolder(AdInjectIds.ZuvoVideoAdsContentLoader, "ZuvoVideoAds", files: 5, mostBytes: 10_000_000);
        BindFolder(AdInjectIds.ZuvoAdIconLoader, "ZuvoAdIcons", files: 20, mostBytes: 1_048_576);
        project.Bind<OwnAdPlayer>();
        project.Bind<RewardedAdController>().To<RewardedAdControllerZuvo>().WithId(AdInjectIds.AdControllerFallback);
        project.Bind<InterstitialAdController>().To<InterstitialAdControllerZuvo>().WithId(AdInjectIds.AdControllerFallback);
        project.Bind<ZuvoAdDataFetcher>().ToNewObject(nameof(ZuvoAdDataFetcher)).Eager();

        void BindFolder(string id, string name, int files, long mostBytes) => project.Bind<WebContentLoaderDisk>().WithId(id).WithArguments(
            new WebContentLoaderDisk.ConstructorOptions
            {
                RelativeTargetPath = name, Capacity = files, MaxSingleFileByteSizeSavableOnDisk = mostBytes,
            });
    }

    public static void BindScene(Container scene)
    {
        scene.Bind<WaitForAdManager>();
        scene.Bind<AdInterstitialHelper>();
        scene.BindInterfacesAndSelf<AdRewardedHelper>().Eager();
        scene.Bind<CrossPromoOffer>();
        // ZuvoVideoAdDialog asks for the interface, so binding the class alone would not be
        // enough.
        scene.BindInterfacesAndSelf<ZuvoInGameFeatureAdHandler>();
    }

    private static void BindNetwork(Container project)
    {
        project.Bind<AdNetwork>();
        project.Bind<ConsentPlatform>();
        project.Bind<IZuvoGoogleUMP>().To<ZuvoGoogleUMPDefault>();
        project.BindInterfacesAndSelf<AdManagerAdmob>().Eager();
        project.Bind<RewardedAdController>().To<RewardedAdControllerAdmob>();
        project.Bind<InterstitialAdController>().To<InterstitialAdControllerAdmob>();
    }

    /// <summary>
    /// Here IAdManager is not an AdManagerAdmob, so AdGdprConsentRequesterAdmob finds nobody to ask
    /// for consent.
    /// </summary>
    private static void BindNoNetwork(Container project)
    {
        project.Bind<IAdManager>().To<AdManagerUnsupported>();
        project.Bind<RewardedAdController>().To<RewardedAdControllerUnsupported>();
        project.Bind<InterstitialAdController>().To<InterstitialAdControllerUnsupported>();
    }
}
