using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// The clash's page in a tall window, where all hangs on its middle: the race above it and what is played and told below it grow
/// alike with the page.
/// </summary>
internal static class TallClash
{
    public const float Width = TallSheet.Width - 48, Column = 268;

    /// <summary>Of the season's card, which becomes a strip.</summary>
    public const float CardHeight = 54;

    /// <summary>From the strip's upper edge.</summary>
    public const float TabsTop = CardHeight + 6, TabsHeight = 42, PagesTop = TabsTop + TabsHeight + 4;

    /// <summary>How far above the middle the race ends, and the strip begins.</summary>
    private const float RaceEnd = 79, CardTop = 61;

    /// <summary>From the page's upper edge.</summary>
    public static void PutRace(RectTransform place) => Hang(place, new(0, 0.5f), Vector2.One, At.Top, -RaceEnd);

    /// <summary>From the strip's upper edge to the page's lower one.</summary>
    public static void PutSeason(RectTransform place) => Hang(place, Vector2.Zero, new(1, 0.5f), At.Bottom, CardTop);

    /// <summary>Below the tabs.</summary>
    public static void PutPage(RectTransform place) => Hang(place, Vector2.Zero, new(1, 0.5f), At.Bottom, CardTop - PagesTop);

    /// <summary>Anything else in the page's lower half, from the strip's upper left corner.</summary>
    public static void Put(RectTransform place, float x, float y, float width, float height) =>
        place.Place(At.Left, x, CardTop - y - (height / 2), width, height);

    private static void Hang(RectTransform place, Vector2 from, Vector2 to, Vector2 pivot, float more) =>
        (place.AnchorMin, place.AnchorMax, place.Pivot, place.AnchoredPosition, place.SizeDelta) = (from, to, pivot, default, new(0, more));
}
