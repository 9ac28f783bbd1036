using System.Numerics;
using Engine;

namespace Game;

/// <summary>What stands between the arches and the blue band of a tall menu.</summary>
public enum TallMenuCard { Events, Adverts, Bonus, LeftStrip, RightStrip }

/// <summary>
/// How the menu shares a window that is hardly wider than high. Its zones stand below each other: counters and offers, the arches, the
/// name of their place, cards, and the blue band. What can be pressed is then at least 40 points high, also in the smallest window.
/// </summary>
/// <param name="Size">Of the window, in units of the menu.</param>
public readonly record struct TallMenu(Vector2 Size)
{
    public const float Turner = 60, Margin = 12, BesidePage = 8;

    /// <summary>Width by height, from which up the menu is no longer tall.</summary>
    private const float Wide = 1.45f;
    private const float Gap = 8, Strip = 50, Tile = 84, AboveTiles = 28, BetweenTiles = 14;
    private const int ArchesOfPage = 4, Tiles = 7, TilesInFirstOfTwoRows = 4;

    private const float LeastBroad = 1118;

    /// <summary>At least so much is visible; the second is for windows that have its shape, or are wider.</summary>
    private static readonly Vector2 Least = new(600, 716), LeastSquare = new(900, 860);

    /// <summary>Counters and offers share a row, and three cards another.</summary>
    public bool IsBroad => Size.X >= LeastBroad;

    public float TopBar => IsBroad ? MenuMeasures.TopBar : 150;

    /// <summary>There is no room for cards with pictures: all are as low as strips.</summary>
    public bool HasLowCards => Columns == 2 && Size.Y < 900;

    public float CardHeight => IsBroad ? MenuMeasures.Adverts.Y : HasLowCards ? Strip : 104;

    public bool HasNarrowTiles => TileRows == 1 && Columns == 2;

    /// <summary>The height of all cards together, with the gap below them.</summary>
    public float Cards => Gap + CardHeight + (Columns == 2 ? Gap + Strip : 0);

    public float Band => AboveTiles + (TileRows * (Tile + BetweenTiles));

    /// <summary>The width of a card.</summary>
    public float Column => WidthOfEach(Columns, Gap);

    public float ArchWidth => (PageWidth / ArchesOfPage) - (IsBroad ? 26 : 12);

    /// <summary>Of the arches together.</summary>
    public float PageWidth => Size.X - (2 * BesidePage);

    public float StripWidth => IsBroad ? MenuMeasures.Strip.X : Column;

    private int Columns => Size.X >= 760 ? 3 : 2;

    private int TileRows => Columns == 3 || Size.Y < 820 ? 1 : 2;

    /// <param name="window">In pixels.</param>
    /// <returns>Null for a window that is wide enough for the usual menu.</returns>
    public static TallMenu? For(Vector2 window)
    {
        if (window.X >= window.Y * Wide) return null;
        var scale = window / (window.X * LeastSquare.Y >= window.Y * LeastSquare.X ? LeastSquare : Least);
        return new(window / MathF.Min(scale.X, scale.Y));
    }

    /// <summary>Gives a card its place above the band.</summary>
    public void Put(RectTransform place, TallMenuCard card)
    {
        bool isStrip = card is TallMenuCard.LeftStrip or TallMenuCard.RightStrip, isLeft = card is TallMenuCard.LeftStrip;
        if (isStrip && IsBroad)
        {
            // Beside the name of the place, as in a wide menu.
            place.Place(isLeft ? At.BottomLeft : At.BottomRight, isLeft ? Margin : -Margin, Cards + 4, StripWidth, Strip);
            return;
        }
        var (column, y) = (card, Columns) switch
        {
            (TallMenuCard.Events, _) => (0, Columns == 2 ? Strip + Gap : 0),
            (TallMenuCard.Bonus, 2) => (1, Strip + Gap),
            (TallMenuCard.Bonus, _) => (IsBroad ? 2 : 1, 0),
            (TallMenuCard.LeftStrip, 2) => (0, 0),
            (TallMenuCard.LeftStrip, _) => (2, CardHeight - Strip),
            (TallMenuCard.RightStrip, _) => (Columns - 1, 0),
            _ => (1, 0),
        };
        place.Place(At.BottomLeft, Margin + (column * (Column + Gap)), Gap + y, Column, isStrip ? Strip : CardHeight);
    }

    /// <summary>Gives a tile its place in the band: in a row, or in two.</summary>
    public void PutTile(RectTransform place, int index)
    {
        bool isSecondRow = TileRows > 1 && index >= TilesInFirstOfTwoRows;
        int count = TileRows == 1 ? Tiles : isSecondRow ? Tiles - TilesInFirstOfTwoRows : TilesInFirstOfTwoRows;
        int column = isSecondRow ? index - TilesInFirstOfTwoRows : index;
        float gap = TileRows == 1 && !IsBroad ? Gap / 2 : Gap, width = WidthOfEach(count, gap);
        place.Box(Margin + (column * (width + gap)), AboveTiles + (isSecondRow ? Tile + BetweenTiles : 0), width, Tile);
    }

    private float WidthOfEach(int count, float gap) => (Size.X - (2 * Margin) - ((count - 1) * gap)) / count;
}
