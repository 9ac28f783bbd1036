/*
 * Pairs a Checker with a view from the injected view factory, and removes a piece by destroying
 * the scene object of its view.
 */
using Board;
using Engine;

namespace Game;

/// <inheritdoc/>
public sealed class GameCheckerFactory : IGameCheckerFactory
{
    [Inject] private readonly ICheckerViewFactory viewFactory = null!;

    public GameChecker Create(Checker checker) => new(checker, viewFactory.Create(checker));

    public void Despawn(GameChecker checker) => checker.View.GetSceneObject().Destroy();
}

public interface ICheckerViewFactory
{
    ICheckerView Create(Checker checker);
}
