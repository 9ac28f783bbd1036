using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The games of luck and the season's pass.</summary>
public sealed class RewardGamesWing : Wing
{
    public override void Register()
    {
        Dialog(SpinTheWheelContainerDialog.Path, SpinTheWheelContainerDialog.Build);
        Dialog(SpinTheWheelConfirmCloseDialog.Path, SpinTheWheelConfirmCloseDialog.Build);
        foreach (var look in SpinEventLook.All) Dialog(look.DialogPath, () => SpinomaniaDialog.Build(look));
        WheelSounds.Register();
        Dialog(ScratchCardContainerDialog.Path, ScratchCardContainerDialog.Build);
        Dialog(ScratchPopupDialog.Path, ScratchPopupDialog.Build);
        Dialog(LuckyBoxDialog.Path, LuckyBoxDialog.Build);
        CardAndBoxSounds.Register();

        Resources.Register(BattlePassSeasonList.Path, static () => new BattlePassSeasonList());
        Resources.Register(SeasonMusic.Path, SeasonMusic.Compose);
        Dialog(BattlePassEventDialog.Path, BattlePassEventDialog.Build);
        Dialog(BattlePassInfoDialog.Path, BattlePassInfoDialog.Build);
        Dialog(SeasonPassPurchaseDialogName.WithBoost, static () => BattlePassPurchaseDialog.Build(LocText.GET_PREMIUM_TICKET, true));
        Dialog(SeasonPassPurchaseDialogName.NoBoost, static () => BattlePassPurchaseDialog.Build(LocText.GET_PREMIUM_TICKET, false));
        Dialog(SeasonPassPurchaseDialogName.MidSeason, static () =>
            BattlePassPurchaseDialog.Build(LocText.COMPLETE_BATTLE_PASS_DIALOG, true));
        Dialog(BattlePassPurchaseBoostDialog.Path, BattlePassPurchaseBoostDialog.Build);
        Dialog(BattlePassUncollectedRewardsDialog.Path, BattlePassUncollectedRewardsDialog.Build);
    }

    public override void Bind(Container project)
    {
        project.Bind<SpinTheWheelRepresentation>();
        project.BindInterfacesAndSelf<SpinTheWheelManager>();
        project.Bind<SpinTheWheelDeluxeManager>();
        project.Bind<SpinTheWheelClaim>();
        project.Bind<SpinTheWheelBasicNonHourlyClaim>();
        project.BindInterfacesAndSelf<SpinTheWheelDeluxeClaim>().Eager();
        project.BindInterfacesAndSelf<ScratchCardRepresentation>().Eager();
        project.BindInterfacesAndSelf<ScratchCardClaim>().Eager();
        project.Bind<ScratchCardManager>();
        project.BindInterfacesAndSelf<LuckyBoxRepresentation>().Eager();
        project.BindInterfacesAndSelf<LuckyBoxClaim>().Eager();
        project.Bind<SpinTheWheelMusic>().ToTemplate(new Template<SpinTheWheelMusic>(static () => new SceneObject(nameof(SpinTheWheelMusic))
        {
            Components = [new SpinTheWheelMusic { Music = Resources.Borrow<AudioClip>(WheelSounds.Music) }],
        }));

        project.Bind<BattlePassSeasonList>().ToResource(BattlePassSeasonList.Path);
        project.BindInterfacesAndSelf<BattlePassRepresentation>().Eager();
        project.BindInterfacesAndSelf<BattlePassEndedInformer>().Eager();
        project.Bind<BattlePassHelper>();
        project.BindInterfacesAndSelf<BattlePassPointSources>().Eager();
        project.BindInterfacesAndSelf<BattlePassDisplayAfterThresholdsHelper>().Eager();
        project.BindInterfacesAndSelf<BattlePassPurchaseTimeTracker>().Eager();
        project.BindInterfacesAndSelf<PreloadBattlePassAssetBundles>().Eager();
        project.Bind<BattlePassProgressHelperPrefs>();
        project.Bind<BattlePassClosingOffer>();
        project.Bind<BattlePassAdvertPageLogic>();
    }

    public override void BindMenu(Container menu)
    {
        menu.Bind<CurrentVisisbleWheelProvider>();
        menu.Bind<ScratchCardMusic>().ToSceneComponent();
        menu.Bind<SpinTheWheelDeluxeButton>().ToSceneComponent();
        menu.BindInterfacesAndSelf<SpinTheWheelMiniButtonProvider>().Eager();
        menu.BindInterfacesAndSelf<MainMenuTicketPurchaseHandler>().Eager();

        menu.BindInterfacesAndSelf<BattlePassEndedHandler>().Eager();
        menu.BindInterfacesAndSelf<BattlePassPushNotificationScheduler>().Eager();
    }

    public override void BindTable(Container table, GameLaunchSettings settings)
    {
        if (!settings.IsPlayedOnline) return;
        table.BindInterfacesAndSelf<SelfBearOffBroadcaster_NetworkOnly>().Eager();
        table.BindInterfacesAndSelf<BearOffBroadcasterBridge>().Eager();
    }

    /// <summary>Those of the menu's offers that belong to this wing.</summary>
    public static IEnumerable<SpecialOfferBase> Offers() =>
    [
        .. SpinEventLook.All.Select(
            static look => new SpecialOffer(look.Event, new(() => SpinTheWheelDeluxeButton.Build(look)), look.DialogPath)),
        .. CardsAndBoxes.Offers(),
    ];
}
