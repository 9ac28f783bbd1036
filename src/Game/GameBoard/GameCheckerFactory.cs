/*
 * Pairs a Checker with a view to make a GameChecker; the injected ICheckerViewFactory decides
 * which view, so the mock factory gives invisible checkers through the same path.
 */
using Board;
using Engine;

namespace Game;

/// <inheritdoc/>
public sealed class GameCheckerFactory : IGameCheckerFactory
{
    [Inject] private readonly ICheckerViewFactory viewFactory = null!;

    public GameChecker Create(Checker checker) => new(checker, viewFactory.Create(checker));

    /// <summary>
    /// Destroys only the view's scene object; a stack holding the checker isn't told here.
    /// </summary>
    public void Despawn(GameChecker checker) => checker.View.GetSceneObject().Destroy();
}

public interface ICheckerViewFactory
{
    ICheckerView Create(Checker checker);
}

/// <summary>Checkers that can't be seen, for games that nobody watches.</summary>
public sealed class CheckerViewFactoryMock : ICheckerViewFactory
{
    [Inject] private readonly Container container = null!;

    public ICheckerView Create(Checker checker) => container.CreateComponent<CheckerViewMock>($"Checker {checker}");
}
