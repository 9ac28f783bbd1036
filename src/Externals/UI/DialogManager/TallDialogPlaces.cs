using System.Numerics;
using Engine;

namespace Externals;

/// <summary>What a part of a dialog says beside its usual place, if it has another one in windows hardly wider than high.</summary>
public static class TallDialogPlaces
{
    /// <summary>As drawn on a design sheet on which screens run from the left.</summary>
    public static ScreenObject InTallDialog(this ScreenObject part, float x, float y, float width, float height) =>
        part.InTallDialog(place => place.Box(x, y, width, height));

    /// <param name="part">Must have been arranged for the language before it is first seen.</param>
    /// <param name="put">See <see cref="OtherPlace.Take"/>.</param>
    public static ScreenObject InTallDialog(this ScreenObject part, Action<RectTransform> put)
    {
        var place = new OtherPlace(part.Rect);
        part.AddComponent(new TallDialog(isTall =>
        {
            if (isTall) place.Take(put);
            else place.Leave();
        }));
        return part;
    }

    /// <summary>For what a tall window has no room for, and nobody misses.</summary>
    public static ScreenObject NotInTallDialog(this ScreenObject part) => part.InTallDialog(static place => place.LocalScale = Vector3.Zero);
}
