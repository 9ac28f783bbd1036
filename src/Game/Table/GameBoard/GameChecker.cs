using Board;
using Engine;

namespace Game;

/// <summary>A checker that can be seen and moved: which one it is, its view, and where it rests.</summary>
public sealed class GameChecker(Checker checker, ICheckerView view)
{
    public Checker Checker { get; } = checker;

    public ICheckerView View { get; } = view;

    public Transform Transform { get; } = view.GetSceneObject().Transform;

    public CheckerColor Color => Checker.Color;

    /// <summary>In the player's hand.</summary>
    public bool Dragged { get; set; }

    /// <summary>Null while it is on a bar or at home.</summary>
    public BoardPosition? LastStableBoardPosition { get; set; }

    /// <param name="boardCheckers">Those in the scene.</param>
    /// <param name="checkers">Gets them at its end, in place of a new list.</param>
    public static List<Checker> ToCheckerArray(List<GameChecker> boardCheckers, List<Checker>? checkers = null)
    {
        checkers ??= new(boardCheckers.Count);
        checkers.AddRange(boardCheckers.Select(static inScene => inScene.Checker));
        return checkers;
    }

    /// <summary>Appends the checkers to a list in the order of the reference; what only one of the two has is left out.</summary>
    public static void SortBoardCheckersAccordingToReference(List<GameChecker> boardCheckers, List<Checker> sortReference, List<GameChecker> sortedList) =>
        sortedList.AddRange(InOrder(boardCheckers, sortReference, static (one, other) => one == other));

    /// <summary>The same into a new list, whatever their colours.</summary>
    public static List<GameChecker> SortBoardCheckersAccordingToReferenceUID(List<GameChecker> boardTiles, List<Checker> sortReference) =>
        [.. InOrder(boardTiles, sortReference, static (one, other) => one.SameTileAsWithUID(other))];

    /// <summary>Stops it in the air. Whoever waits for its landing waits in vain.</summary>
    public void StopFlight()
    {
        Tweens.Kill(Transform);
        View.StopTrail();
    }

    /// <summary>It lies on the table again.</summary>
    public void PostDrop()
    {
        View.SetLayer(CheckerLayer.DEFAULT);
        View.SwitchToNormalQuality();
    }

    public override string ToString() => $"{Checker} - dragged: {Dragged}";

    private static IEnumerable<GameChecker> InOrder(List<GameChecker> checkers, List<Checker> reference, Func<Checker, Checker, bool> areSame) =>
        reference.Select(wanted => checkers.Find(inScene => areSame(inScene.Checker, wanted))).OfType<GameChecker>();
}
