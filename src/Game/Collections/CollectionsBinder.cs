using Engine;

namespace Game;

/// <summary>What the player owns besides coins, for the whole program.</summary>
public static class CollectionsBinder
{
    public static void Bind(Container project)
    {
        project.BindInterfacesAndSelf<ChargesManager>().Eager();
        project.Bind<ChargesCostProvider>();
        project.BindInterfacesAndSelf<InstantMarkInitialChargesOfferUsed>().Eager();
        CollectionsResources.Bind(project);
        GiftboxBinder.Bind(project);
    }
}
