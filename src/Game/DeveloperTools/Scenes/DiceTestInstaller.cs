using Engine;

namespace Game;

/// <summary>A table without a game: the board, the dice and the camera.</summary>
public sealed class DiceTestInstaller(Transform shadowPlaneLightDirTransform) : Installer
{
    [Inject] private readonly GameSceneSetup gameSceneSetup = null!;

    public override void InstallBindings()
    {
        Container.BindInstance(shadowPlaneLightDirTransform).WithId("ShadowPlaneLightDirTransform");
        Container.Bind(typeof(GameBoardView), typeof(IGameBoardPositions)).ToTemplate(gameSceneSetup.Board.View);
        // Dice and trays ask for these, though no checker ever comes.
        Container.Bind<GameBoard>();
        Container.Bind<IGameHeldCheckerControllerStack>().To<GameHeldTileControllerStackDummy>();
        Container.Bind<IGameCheckerFactory>().ToInstance(null);
        Container.Bind<CheckerMover>().ToInstance(null);
        Container.Bind<DiceRollAnimator>().ToSceneComponent();
        Container.Bind<IOpeningAnimationController>().To<OpeningCameraAnimController>().ToSceneComponent();
    }
}
