/*
 * Binds the project-wide reward services, four of them to resources whose keys are type names, so
 * those names must match what RewardsResources and RewardSoundRecipes register.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>The services of rewards that live as long as the program.</summary>
public static class RewardsBinder
{
    /// <summary>
    /// RewardsWing.Bind makes the same seven bindings, so a change to one list concerns the other.
    /// </summary>
    public static void Bind(Container project)
    {
        project.BindInterfacesAndSelf<PersistentNotificationsManager>().Eager();
        project.Bind<EasilyAccessableImages>().ToResource(nameof(EasilyAccessableImages));
        project.Bind<TrophyRenderManager>();
        project.Bind<EarningKinds>();
        project.Bind<EarningAnimations>().ToResource(nameof(EarningAnimations));
        project.Bind<EarningSounds>().ToResource(nameof(EarningSounds));
        project.Bind<ImageBasedEarningConfig>().ToResource(nameof(ImageBasedEarningConfig));
    }
}
