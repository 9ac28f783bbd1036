using Externals;
using SkiaSharp;
using static Game.Paints;

namespace Game;

/// <summary>The things of the regatta.</summary>
public static class ClashThings
{
    /// <summary>The own club's colour, and its rival's.</summary>
    public static readonly SKColor Own = Theme.Sea, Rival = Theme.Terracotta;

    public static readonly Thing OwnBoat = Adorned(Own), RivalBoat = Adorned(Rival);

    /// <summary>With room for a club's pennant on the sail.</summary>
    public static readonly Thing OwnPlainBoat = Boat(Own), RivalPlainBoat = Boat(Rival);

    /// <summary>A point of the clash: a sail on a blue token.</summary>
    public static readonly Thing Point = Thing.Sunlit(static pen => pen.Disc(32, 32, 30, Sky).Disc(32, 32, 25, Theme.Aegean)
        .Flat("M34 12V40H15Q26 29 34 12Z", White).Flat("M37 19Q46 30 48 40H37Z", Yellow)
        .Flat("M17 44H48Q44 51 39 51H25Q20 51 17 44Z", White));

    /// <summary>Two boats bow to bow: the clash as a whole.</summary>
    public static readonly Thing Regatta = new(static pen => pen
        .Put(RivalBoat, 43, 28, 42).Put(OwnBoat, 22, 34, 48).Line("M3 58Q9 54 15 58T27 58T39 58T51 58T61 57", 3.4f, Sky));

    /// <summary>For words about a lead of the own club, which may be below zero.</summary>
    public static SKColor InkOf(int lead) => lead > 0 ? Theme.SeaDeep : lead < 0 ? Theme.TerracottaDeep : Theme.InkSoft;

    private static Thing Adorned(SKColor sail) => new(pen => pen.Put(Boat(sail), 32, 32, 64).Line("M36 31Q45 33 52 30", 4, White));

    private static Thing Boat(SKColor sail) => new(pen => pen
        .Line("M31 3V48", 2, Brown).Flat("M30 1.5L20 4.5L30 7.5Z", Yellow)
        .Part("M29 9V45H5Q21 31 29 9Z", White, edge: 22).Part("M33 5Q58 22 57 45H33Z", sail, edge: 45)
        .Part("M4 48H62Q57 60 47 60H15Q7 58 4 48Z", White).Flat("M5.5 51.5H60.3L58.6 54.2H7Z", sail));
}
