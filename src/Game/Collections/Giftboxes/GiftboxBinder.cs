using Engine;

namespace Game;

/// <summary>The services of the giftboxes.</summary>
public static class GiftboxBinder
{
    public static void Bind(Container project)
    {
        project.BindInterfacesAndSelf<GiftboxManager>().Eager();
        project.Bind<GiftboxList>();
        project.Bind<GiftboxChancesCache>();
        project.Bind<GiftboxOpeningObserver>();
        project.Bind<GiftboxFollowUps>();
        project.Bind<GiftReceivedObserver>();
    }

    public static void BindMenu(Container menu)
    {
        menu.BindInterfacesAndSelf<MainMenuGiftboxTicketHandler>().Eager();
        menu.BindInterfacesAndSelf<GiftboxStopper>();
        menu.BindInterfacesAndSelf<GiftReceivedNotificationShower>().Eager();
    }

    public static void BindTable(Container table) => table.BindInterfacesAndSelf<GiftReceivedNotificationShower>().Eager();
}
