using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The seven tiles of the blue band.</summary>
public static class BandTile
{
    /// <summary>Three columns of marble: the rankings.</summary>
    public static readonly Thing Podium = new(pen =>
    {
        var marble = SKColor.Parse("#E4EEF2");
        foreach (var (x, top, color) in new[] { (12, 36, Theme.Sea), (52, 43, Theme.Terracotta), (32, 26, Theme.Lemon) })
        {
            pen.Part($"M{x - 7} {top} h14 V57 h-14 Z", marble, x);
            pen.Line($"M{x - 3} {top + 6} V53 M{x + 3} {top + 6} V53", 1.3f, Theme.Shadow.Alpha(0.25f));
            pen.Part($"M{x - 9} {top - 2} h18 q1.5 0 1.5 2.5 t-1.5 2.5 h-18 q-1.5 0 -1.5 -2.5 t1.5 -2.5 Z", color, x);
        }
        pen.Part("M2 56 H62 V61 H2 Z", Theme.SeaDeep);
        pen.Star(32, 12, 12, 6.5f, Theme.Lemon);
    });

    /// <param name="name">Of its object.</param>
    /// <param name="tile">Its words, thing and badge.</param>
    /// <param name="more">What else stands on its object, such as the behaviour that answers a tap.</param>
    public static ScreenObject Build(string name, TileButton tile, params Component[] more) => new(name)
    {
        Components = [tile, new LayoutElement { PreferredWidth = MenuMeasures.Tile.X, PreferredHeight = MenuMeasures.Tile.Y }, .. more],
    };
}
