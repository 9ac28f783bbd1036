using Board;
using Engine;

namespace Game;

/// <summary>Makes checkers in the look that was chosen for the table.</summary>
public sealed class CheckerViewFactory : ICheckerViewFactory
{
    [Inject] private readonly Container instantator = null!;
    [Inject] private readonly GameSceneSetup gameSceneSetup = null!;

    public ICheckerView Create(Checker checker)
    {
        var view = instantator.Create(gameSceneSetup.Checker.View);
        gameSceneSetup.Checker.PostSpawn(view);
        view.SetChecker(checker);
        return view;
    }
}
