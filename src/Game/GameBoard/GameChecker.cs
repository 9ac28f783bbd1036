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
}
