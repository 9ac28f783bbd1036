using Engine;

namespace Game;

/// <summary>The services of the season's pass.</summary>
public static class BattlePassBinder
{
    public static void Bind(Container project)
    {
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

    public static void BindMenu(Container menu)
    {
        menu.BindInterfacesAndSelf<BattlePassEndedHandler>().Eager();
        menu.BindInterfacesAndSelf<BattlePassPushNotificationScheduler>().Eager();
    }

    /// <summary>For the player's own online game.</summary>
    public static void BindTable(Container table)
    {
        table.BindInterfacesAndSelf<SelfBearOffBroadcaster_NetworkOnly>().Eager();
        table.BindInterfacesAndSelf<BearOffBroadcasterBridge>().Eager();
    }
}
