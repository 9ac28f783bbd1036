/*
 * Connects bonuses, piggies, shop and offers to the rest of the game. Register ties dialog paths
 * and sound names to the code that builds them, while the Bind methods fill one container each:
 * the project's, a scene's, the menu's and a table's. What is bound for the project can serve them
 * all, so stores, trackers and managers are there, and views and purchase handlers are with the
 * place they act in. The bonus and piggy entries also stand in EconomyResources and EconomyBinder,
 * and a change to one list does not reach the other.
 */
using Engine;
using Externals;
using Zuvo.Localization;
using static Game.GameSoundRecipes;

namespace Game;

/// <summary>What players earn and buy: bonuses, piggies, the shop and its offers.</summary>
public sealed class EconomyWing : Wing
{
    public override void Register()
    {
        // The two paths differ only in the flag passed to the shared builder, so whoever opens the
        // dialog picks the variant by its path.
        Dialog(HourlyBonusDialog.ChoicePath, static () => HourlyBonusDialog.Build(hasChoice: true));
        Dialog(HourlyBonusDialog.NoChoicePath, static () => HourlyBonusDialog.Build(hasChoice: false));
        Dialog(WatchAdEarnCoinsDialog.Path, WatchAdEarnCoinsDialog.Build);
        Dialog(WatchAdDialog.Path, WatchAdDialog.Build);
        Dialog(WatchAdToDoubleDialog.Path, WatchAdToDoubleDialog.Build);
        Dialog(WelcomeBonusDialog.Path, WelcomeBonusDialog.Build);

        Dialog(PiggyBankDialog.Path, PiggyBankDialog.Build);
        Dialog(PiggyBankDialog.FullPath, PiggyBankDialog.BuildFull);
        Dialog(PiggyBankDialog.InfoPath, PiggyBankDialog.BuildInfo);
        Dialog(PerfectTimingPiggyDialog.Path, PerfectTimingPiggyDialog.Build);
        Dialog(SecretPiggyEventDialog.Path, SecretPiggyEventDialog.Build);
        Dialog(PiggyBankBreakingDialog.Path, static () => PiggyBankBreakingDialog.Build(Piggies.Plain));
        // The secret piggy breaks in the same dialog as the plain one, with a line of text added.
        Dialog(PiggyBankBreakingDialog.SecretPath, static () => PiggyBankBreakingDialog.Build(Piggies.Secret, LocText.PIGGY_SECRET_FOUND));
        foreach (var tier in PremiumPiggyTiers.All)
        {
            // These lambdas capture tier and so cannot be static like their neighbours. The loop
            // variable is new on each pass, which keeps every path with its own tier.
            Dialog(tier.PiggyDialogTemplate, () => PremiumPiggyDialog.Build(tier));
            Dialog(tier.PiggyBreakingDialogTemplate, () => PiggyBankBreakingDialog.Build(tier.Piggy));
        }

        RewardSoundRecipes.Add("PiggyRattles", 1, Loudness.Usual, static sound => sound
            .Rattle(Body.Coin, 1500, 0, 0.7f, knocks: 16, level: 0.7f).Rattle(Body.Pebble, 700, 0.02f, 0.7f, knocks: 7).Room(0.06f));
        RewardSoundRecipes.Add("PiggyBreaks", 2, Loudness.Strong, static sound => sound
            .Strike(Body.Box, 180).Rattle(Body.Pebble, 1900, 0, 0.3f, knocks: 14)
            .Rattle(Body.Coin, 2300, 0.12f, 1.1f, knocks: 34, level: 0.6f)
            .Ring(0.3f, 0.12f, G5, E6, D6)
            .Room(0.1f));

        Dialog(TestPurchaseDialog.Path, TestPurchaseDialog.Build);
        Dialog(WaitForIAPLoadingSpinnerDialog.Path, WaitForIAPLoadingSpinnerDialog.Build);
        Dialog(StoreDialog.Path, StoreDialog.Build);
        Dialog(NotEnoughChipsDialog.Path, NotEnoughChipsDialog.Build);
        Dialog(SegmentedStoreDialog.Path, SegmentedStoreDialog.Build);
        // The path comes from the pack itself, so a pack added to StarterPackItems gets its dialog
        // without a new line here.
        foreach (var pack in StarterPackManager.StarterPackItems) Dialog(pack.DialogName, () => StarterPackLook.Dialog(pack));
        Purchased<CoinsPurchasedAnimation>(CoinsPurchasedAnimation.Path);
        Purchased<ChargesPurchasedAnimation>(ChargesPurchasedAnimation.Path);
        Purchased<ClubShieldsPurchasedAnimation>(ClubShieldsPurchasedAnimation.Path);

        // Registers a maker for the offers' folder, where the lines around it register single
        // paths.
        Resources.Register(SpecialOfferBase.Folder, KnownOffers.Make);
        Dialog(SpecialOfferDialog.Path, OfferLook.CoinOffer);
        // Both paths open the same kind of dialog; the new one is 760 wide with a picture 300
        // high, the other 600 and 240.
        Dialog(WebImageOfferDialog.Path, static () => OfferLook.PictureOffer(isWide: false));
        Dialog(WebImageOfferDialog.NewPath, static () => OfferLook.PictureOffer(isWide: true));
        Dialog(WebImageFriendInviteDialog.Path, OfferLook.FriendInvite);
        Dialog(WebImagePiggyBankDialog.Path, OfferLook.PiggyOffer);
        // The same stall is sold under two paths. This one gets a SpecialOfferSimpleDialog as an
        // extra component, the next one none.
        Dialog(SpecialOfferSimpleDialog.RemoveAdsPath, static () => OfferLook.NoMoreAds(new SpecialOfferSimpleDialog()));
        // The lambda is needed: NoMoreAds takes a params array, and such a method does not convert
        // to a builder without parameters.
        Dialog(NoMoreAdsOfferDialog.Path, static () => OfferLook.NoMoreAds());
        Dialog(PexaruPromoDialog.Path, OfferLook.OtherGame);
    }

    public override void Bind(Container project)
    {
        // Those who hear of a purchase hear of it in this order.
        project.Bind<IIAPStoreSystem>().To<TestAppStore>();
        project.BindInterfacesAndSelf<IAPStore>().Eager();
        project.BindInterfacesAndSelf<IAPStore_PurchaseExtrasDataTracker>().Eager();
        project.BindInterfacesAndSelf<IAPStore_OfferParticipationTracker>().Eager();
        project.BindInterfacesAndSelf<InAppPurchaseAnalytics>().Eager();
        project.BindInterfacesAndSelf<IAPSuccessHandlerGlobal>().Eager();
        project.Bind<PricingSegmentRepresentation>();
        project.Bind<PersonalizedPurchaseDeclarationHistory>();
        project.Bind<PersonalizedIAPHelper>();
        project.Bind<StarterPackManager>();

        project.Bind<BonusInfoRepresentation>();
        project.Bind<HourlyBonusClaim>();
        project.Bind<WelcomeBonusManager>();
        project.Bind<WatchAdEarnCoinsManager>();
        project.Bind<WatchAdToDoubleDialogStateCacher>();
        project.Bind<FreeRewardsInfoRepresentation>();
        project.BindInterfacesAndSelf<WinPointManager>().Eager();
        project.Bind<PiggyBankInfoRepresentation>().Eager();
        project.BindInterfacesAndSelf<PremiumPiggyManager>().Eager();
        project.BindInterfacesAndSelf<PerfectTimingPiggy>().Eager();
        project.Bind<PiggyBankDialogName>();
    }

    /// <summary>
    /// Bound for each scene rather than once for the project, so these helpers belong to the scene
    /// they serve.
    /// </summary>
    public override void BindScene(Container scene)
    {
        scene.BindInterfacesAndSelf<WaitForIAPLoadingSpinnerDialogShower>().Eager();
        scene.Bind<StoreDialogLauncher>().ToNewObject();
        scene.Bind<PiggyPurchaseFeedback>();
    }

    public override void BindMenu(Container menu)
    {
        menu.Bind<HourlyBonusInfoUI>().ToSceneComponent();
        menu.Bind<WelcomeBonusMainMenuButton>().ToSceneComponent();
        menu.Bind<WatchAdEarnCoinsButton>().ToSceneComponent();
        menu.Bind<PiggyBankButton>().ToSceneComponent();
        menu.Bind<PremiumPiggyMainMenuButton>().ToSceneComponent();
        menu.Bind<SecretPiggyRewardsClaimer>();

        menu.Bind<IAPSuccessHandlerMainMenu>().ToNewObject().Eager();
        // BindTable binds this handler too. What differs is its partner: IAPSuccessHandlerMainMenu
        // here, IAPSuccessHandlerGame at a table.
        menu.Bind<IAPSuccessHandlerScene>().ToNewObject().Eager();
        // Button is too general a type to ask for alone, so the id says which one is meant. The
        // search covers inactive objects, since the store button may be hidden at that moment; the
        // scene must have a Home with an OpenCoinStoreButton below it, or the lookup throws.
        menu.Bind<Button>().WithId(StoreMenuLook.ButtonId)
            .ToMethod(static scene => scene.Home!.GetComponentInChildren<OpenCoinStoreButton>(includeInactive: true)!.Button);
        menu.Bind<MiniOfferOrderer>().ToSceneComponent();
        menu.Bind<MenuEventView>().ToSceneComponent();
        menu.BindInterfacesAndSelf<MenuOfferCoordinator>().Eager();
    }

    /// <summary>
    /// The settings are not read here: these bindings are the same for every kind of launch.
    /// </summary>
    public override void BindTable(Container table, GameLaunchSettings settings)
    {
        table.BindInterfacesAndSelf<IAPSuccessHandlerGame>().Eager();
        table.Bind<IAPSuccessHandlerScene>().ToNewObject().Eager();
    }

    /// <summary>
    /// Two steps are deferred: the outer lambda makes the template, and the inner one makes a fresh
    /// T and builds its object. The new() constraint is what allows new T() here.
    /// </summary>
    private static void Purchased<T>(string path) where T : PurchasedAnimation, new() =>
        Resources.Register(path, static () => new Template<T>(static () => PurchasedAnimation.Build(new T())));
}
