using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>Flies trophies to the player's portrait.</summary>
public sealed class TrophyEarningAnimator(Container container)
{
    /// <summary>From the upper left corner, where the menu has the portrait.</summary>
    private static readonly Vector2 UsualPlace = new(56, -46);

    /// <summary>Where they land; without one, in the corner of the screen.</summary>
    public RectTransform? Target { get; set; }

    public void EarnedTrophy(string trophyId, Vector2 sourceScreenPosition, Action? onDone = null)
    {
        var flight = container.Create(TrophyEarning.Template);
        var home = Target.Exists()
            ? RectTransformUtils.GetRectCenterScreenPosition(Target)
            : flight.Rect.ToScreen((flight.Rect.Size * new Vector2(-0.5f, 0.5f)) + UsualPlace);
        flight.Show(trophyId, sourceScreenPosition, home, fast: false, onDone);
    }
}
