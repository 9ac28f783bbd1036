/*
 * Tells the containers which bonus and piggy types they can supply: Bind fills the project's
 * container, and BindMenu adds the menu's buttons and views, which are bound to components of the
 * scene. EconomyWing lists the same bindings next to those of the shop, so a change here does not
 * reach it.
 */
using Engine;

namespace Game;

/// <summary>What players earn and buy, for the whole program.</summary>
public static class EconomyBinder
{
    public static void Bind(Container project)
    {
        project.Bind<BonusInfoRepresentation>();
        project.Bind<HourlyBonusClaim>();
        project.Bind<WelcomeBonusManager>();
        project.Bind<WatchAdEarnCoinsManager>();
        project.Bind<WatchAdToDoubleDialogStateCacher>();
        project.Bind<FreeRewardsInfoRepresentation>();
        // Bound by its interfaces as well, since its server subscription starts in Initialize and
        // ends in Dispose.
        project.BindInterfacesAndSelf<WinPointManager>().Eager();
        project.Bind<PiggyBankInfoRepresentation>().Eager();
        project.BindInterfacesAndSelf<PremiumPiggyManager>().Eager();
        project.BindInterfacesAndSelf<PerfectTimingPiggy>().Eager();
        project.Bind<PiggyBankDialogName>();
    }

    public static void BindMenu(Container menu)
    {
        menu.Bind<HourlyBonusInfoUI>().ToSceneComponent();
        menu.Bind<WelcomeBonusMainMenuButton>().ToSceneComponent();
        menu.Bind<WatchAdEarnCoinsButton>().ToSceneComponent();
        menu.Bind<PiggyBankButton>().ToSceneComponent();
        menu.Bind<PremiumPiggyMainMenuButton>().ToSceneComponent();
        menu.Bind<SecretPiggyRewardsClaimer>();
    }
}
