using Engine;
using Externals;

namespace Game;

/// <summary>Where its object stands while the menu is tall. In a wide menu, and elsewhere, the object stays where it was built.</summary>
/// <param name="put">See <see cref="OtherPlace.Take"/>.</param>
public sealed class TallMenuPlace(Action<RectTransform, TallMenu> put) : MenuShapeFollower
{
    private OtherPlace? place;

    protected override void Fit()
    {
        place ??= new OtherPlace(Rect);
        if (Tall is { } tall) place.Take(part => put(part, tall));
        else place.Leave();
    }
}

public static class TallMenuPlaces
{
    /// <summary>Gives it a <see cref="TallMenuPlace"/>.</summary>
    public static ScreenObject InTallMenu(this ScreenObject part, Action<RectTransform, TallMenu> put)
    {
        part.AddComponent(new TallMenuPlace(put));
        return part;
    }

    /// <summary>The same for a tall menu that isn't broad.</summary>
    public static ScreenObject InNarrowMenu(this ScreenObject part, Action<RectTransform> put) => part.InTallMenu((place, tall) =>
    {
        if (!tall.IsBroad) put(place);
    });

    /// <summary>The same for a tall menu whose cards are as low as strips.</summary>
    public static ScreenObject InLowMenu(this ScreenObject part, Action<RectTransform> put) => part.InTallMenu((place, tall) =>
    {
        if (tall.HasLowCards) put(place);
    });

    /// <summary>Gives a card its place above the band.</summary>
    public static ScreenObject InTallMenu(this ScreenObject part, TallMenuCard card) => part.InTallMenu((place, tall) => tall.Put(place, card));

    /// <summary>Gives all tiles their places in the band.</summary>
    public static ScreenObject[] InTallBand(this ScreenObject[] tiles)
    {
        foreach (var (index, tile) in tiles.Index()) tile.InTallMenu((place, tall) => tall.PutTile(place, index));
        return tiles;
    }
}
