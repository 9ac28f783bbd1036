using System.Numerics;
using SkiaSharp;

namespace Game;

/// <summary>
/// Where things are on the painted board, y down from its upper left corner. Fifty of its units are one unit of space, and
/// about one pixel each in the smallest window. Points are numbered 0 to 23, as the rules count them.
/// </summary>
public static class BoardPlan
{
    public const float
        Unit = 50,
        Width = 935, Height = 680, Middle = Height / 2,
        Rail = 30, Pitch = 60, Bar = 60, Rib = 22.5f, Tray = 72.5f, TrayGap = 265, CubeStep = 2 * Unit,
        Half = Pitch * 6, Top = Rail, Bottom = Height - Rail,
        LeftField = Rail, BarLeft = LeftField + Half, BarMiddle = BarLeft + (Bar / 2), RightField = BarLeft + Bar,
        RibLeft = RightField + Half, TrayLeft = RibLeft + Rib, TrayMiddle = TrayLeft + (Tray / 2), TrayHeight = (Bottom - Top - TrayGap) / 2,
        CheckerRadius = 27.75f, CheckerStep = 56, Reach = 252;

    public static bool IsUpper(int point) => point < 12;

    /// <summary>The middle of a point.</summary>
    public static float X(int point)
    {
        int column = IsUpper(point) ? 11 - point : point - 12;
        return (column < 6 ? LeftField : RightField - Half) + (Pitch * (column + 0.5f));
    }

    /// <summary>The middle of one of the five checkers that lie flat on a point.</summary>
    public static SKPoint Seat(int point, int index)
    {
        float fromRail = Pitch / 2 + (CheckerStep * index);
        return new SKPoint(X(point), IsUpper(point) ? Top + fromRail : Bottom - fromRail);
    }

    /// <summary>The same place on the table: the middle of the bar is its origin.</summary>
    public static Vector3 InSpace(float x, float y, float height = 0) => new((x - BarMiddle) / Unit, height, (Middle - y) / Unit);
}
