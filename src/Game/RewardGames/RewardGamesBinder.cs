/*
 * Registers the services of the reward games with the dependency container. Bind fills the
 * project's container and BindMenu the menu's, and both end by passing the container on to
 * BattlePassBinder. Types bound with their interfaces can also be found by these, as LuckyBoxClaim
 * by IInitializable and IDisposable.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>The services of the games of luck and of the season's pass.</summary>
public static class RewardGamesBinder
{
    public static void Bind(Container project)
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
        // Both lucky box services subscribe to their events in Initialize. They are eager so that
        // tickets are noticed even if no dialog has asked for them yet.
        project.BindInterfacesAndSelf<LuckyBoxRepresentation>().Eager();
        project.BindInterfacesAndSelf<LuckyBoxClaim>().Eager();
        // The music is a component and needs a scene object to live on, so a template that builds
        // both is bound.
        project.Bind<SpinTheWheelMusic>().ToTemplate(new Template<SpinTheWheelMusic>(static () => new SceneObject(nameof(SpinTheWheelMusic))
        {
            Components = [new SpinTheWheelMusic { Music = Resources.Load<AudioClip>(WheelSounds.Music) }],
        }));
        BattlePassBinder.Bind(project);
    }

    /// <summary>After the shop's: the events' buttons must be there first.</summary>
    public static void BindMenu(Container menu)
    {
        menu.Bind<CurrentVisisbleWheelProvider>();
        menu.Bind<ScratchCardMusic>().ToSceneComponent();
        menu.Bind<SpinTheWheelDeluxeButton>().ToSceneComponent();
        menu.BindInterfacesAndSelf<SpinTheWheelMiniButtonProvider>().Eager();
        menu.BindInterfacesAndSelf<MainMenuTicketPurchaseHandler>().Eager();
        BattlePassBinder.BindMenu(menu);
    }
}
