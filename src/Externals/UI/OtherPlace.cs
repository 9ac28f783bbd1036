using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Lets a part leave its usual place for another, as in a tall window, and return there.</summary>
public sealed class OtherPlace(RectTransform part)
{
    private (Vector2 Min, Vector2 Max, Vector2 Pivot, Vector2 Place, Vector2 Size)? usual;
    private (Transform Parent, int Index)? home;
    private bool isScaled;

    /// <param name="put">Places it, as if screens ran from the left. It can also scale what elsewhere has its own size.</param>
    /// <param name="within">Another parent; it comes last there.</param>
    public void Take(Action<RectTransform> put, Transform? within = null)
    {
        Leave();
        if (within is not null)
        {
            home = (part.Parent!, part.SiblingIndex);
            part.SetParent(within, keepWorldPlace: false);
        }
        usual = (part.AnchorMin, part.AnchorMax, part.Pivot, part.AnchoredPosition, part.SizeDelta);
        var scale = part.LocalScale;
        Reading.TurnRound(part);
        put(part);
        Reading.TurnRound(part);
        isScaled = part.LocalScale != scale;
    }

    public void Leave()
    {
        if (home is { } before)
        {
            part.SetParent(before.Parent, keepWorldPlace: false);
            part.SiblingIndex = before.Index;
        }
        if (usual is { } place) (part.AnchorMin, part.AnchorMax, part.Pivot, part.AnchoredPosition, part.SizeDelta) = place;
        if (isScaled) part.LocalScale = Vector3.One;
        (usual, home, isScaled) = (null, null, false);
    }
}
