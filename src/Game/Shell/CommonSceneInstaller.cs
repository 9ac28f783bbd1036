using Engine;
using Externals;

namespace Game;

/// <summary>The services that every scene has, whatever it shows. It stands before the scene's own installer.</summary>
public sealed class CommonSceneInstaller : Installer
{
    public override void InstallBindings()
    {
        ExternalsSceneBinder.Bind(Container);
        Container.Bind<SequenceRunner>().ToNewObject();
        ExternalsAdsBinder.BindScene(Container);
        DeveloperToolsBinder.BindScene(Container);
        Container.Bind<IOperationSmoothouter>().To<OperationSmoothouter>().ToNewObject();
        Container.Bind<IInstantiationSmoothouter>().To<InstantiationSmoothouter>().ToNewObject();
        Container.Bind<RoutineContext>().ToNewObject("RoutineSceneContext").Transient();
        if (FindMainCamera() is { } mainCamera) Container.BindInstance(mainCamera).WithId("MainCamera");
        Container.Bind<IconSpawner>().ToNewObject().Eager();
        Container.Bind<TooltipManager>().ToNewObject().Eager();
        Container.Bind<TooltipWithOptionsManager>().ToNewObject().Eager();
        Container.Bind<ITransformProvider>().To<TransformProvider>();
        Container.Bind<BoardLoader>();
        Container.Bind<BoardMiniatureLoader>();
        Container.BindInterfacesAndSelf<ShowQueue_MultipleItems_FitHeight>().Eager();
        Container.BindInterfacesAndSelf<EarningAnimatorManager>().Eager();
        Container.Bind<DefaultEarningAnimationsSetter>().Eager();
        Container.Bind<TrophyEarningAnimator>();
        Container.Bind<RewardClaims>();
        CollectionsBinder.BindScene(Container);
        TutorialBinder.BindScene(Container);
        ShopBinder.BindScene(Container);
    }

    private Camera? FindMainCamera() =>
        Container.Home!.GetComponentsInChildren<Camera>(includeInactive: true).FirstOrDefault(camera => camera.SceneObject.Tag == Camera.MainTag);
}
