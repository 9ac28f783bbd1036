/*
 * Plugs rewards into the program as one Wing, split by how long things live. Register fills the
 * resource table, Bind adds services to the project's container, BindScene those of a scene, and
 * BindMenu the one the menu needs. Resources are bound by type name, so the keys in Register and
 * Bind have to agree.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>How rewards are claimed, and how they fly to their counters.</summary>
public sealed class RewardsWing : Wing
{
    public override void Register()
    {
        RewardSoundRecipes.Register();
        // EarningSounds is missing from these lines because RewardSoundRecipes.Register has
        // already registered it, under the same kind of key.
        Resources.Register(nameof(EarningAnimations), static () => new EarningAnimations());
        Resources.Register(nameof(ImageBasedEarningConfig), static () => new ImageBasedEarningConfig());
        Resources.Register(nameof(EasilyAccessableImages), static () => new EasilyAccessableImages());
        Dialog(ClaimRewardsDialog.Path, ClaimRewardsDialog.Build);
        Dialog(ClaimCoinsDialog.Path, ClaimCoinsDialog.Build);
        Dialog(AdminMessageDialog.Path, AdminMessageDialog.Build);
        Dialog(LevelUpDialog.Path, LevelUpDialog.Build);
        Resources.Register(LeaderboardYesterdayRankingDialog.Path,
            static () => new Template<DialogSimple>(LeaderboardYesterdayRankingDialog.Build));
    }

    public override void Bind(Container project)
    {
        project.BindInterfacesAndSelf<PersistentNotificationsManager>().Eager();
        project.Bind<EasilyAccessableImages>().ToResource(nameof(EasilyAccessableImages));
        project.Bind<TrophyRenderManager>();
        project.Bind<EarningKinds>();
        project.Bind<EarningAnimations>().ToResource(nameof(EarningAnimations));
        project.Bind<EarningSounds>().ToResource(nameof(EarningSounds));
        project.Bind<ImageBasedEarningConfig>().ToResource(nameof(ImageBasedEarningConfig));
    }

    /// <summary>
    /// The three marked Eager do not wait for someone to ask for them. TrophyEarningAnimator and
    /// RewardClaims are plain bindings, reached only through whatever requests them.
    /// </summary>
    public override void BindScene(Container scene)
    {
        scene.BindInterfacesAndSelf<ShowQueue_MultipleItems_FitHeight>().Eager();
        scene.BindInterfacesAndSelf<EarningAnimatorManager>().Eager();
        scene.Bind<DefaultEarningAnimationsSetter>().Eager();
        scene.Bind<TrophyEarningAnimator>();
        scene.Bind<RewardClaims>();
    }

    /// <summary>
    /// Consumers ask for the interface; the menu's container answers with a component from the
    /// scene, so that component has to be present there.
    /// </summary>
    public override void BindMenu(Container menu) =>
        menu.Bind<IShowQueueContainerSize>().To<ShowQueueContainerSizeRectTransform>().ToSceneComponent();
}
