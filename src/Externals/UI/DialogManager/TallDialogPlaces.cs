using System.Numerics;
using Engine;

namespace Externals;

/// <summary>What a part of a dialog says beside its usual place, if it has another one in windows hardly wider than high.</summary>
public static class TallDialogPlaces
{
    /// <summary>As drawn on a design sheet on which screens run from the left.</summary>
    public static ScreenObject InTallDialog(this ScreenObject part, float x, float y, float width, float height) =>
        part.InTallDialog(place => place.Box(x, y, width, height));

    /// <param name="part">Gets its usual place back when the window is wide again.</param>
    /// <param name="put">Places it, as if screens ran from the left.</param>
    public static ScreenObject InTallDialog(this ScreenObject part, Action<RectTransform> put)
    {
        var place = part.Rect;
        (Vector2 Min, Vector2 Max, Vector2 Pivot, Vector2 Place, Vector2 Size, Vector3? Scale) usual = default;
        part.AddComponent(new TallDialog(isTall =>
        {
            if (isTall)
            {
                usual = (place.AnchorMin, place.AnchorMax, place.Pivot, place.AnchoredPosition, place.SizeDelta, null);
                var scale = place.LocalScale;
                put(place);
                if (place.LocalScale != scale) usual.Scale = scale;
                if (Reading.IsFromRight) Reading.TurnRound(place);
            }
            else
            {
                (place.AnchorMin, place.AnchorMax, place.Pivot) = (usual.Min, usual.Max, usual.Pivot);
                (place.AnchoredPosition, place.SizeDelta) = (usual.Place, usual.Size);
                if (usual.Scale is { } scale) place.LocalScale = scale;
            }
        }));
        return part;
    }

    /// <summary>For what a tall window has no room for, and nobody misses.</summary>
    public static ScreenObject NotInTallDialog(this ScreenObject part) => part.InTallDialog(static place => place.LocalScale = Vector3.Zero);
}
