using Engine;
using SkiaSharp;

namespace Game;

/// <summary>
/// Where things are on the painted board: 920 × 686 units, y down from its upper left corner. Points are numbered 1 to 24
/// as the lower player counts them.
/// </summary>
public static class BoardPlan
{
    public const float
        Width = 920, Height = 686, Middle = Height / 2,
        Rail = 30, Pitch = 59, Bar = 58, Rib = 22, Tray = 72, TrayGap = 122,
        Half = Pitch * 6, Top = Rail, Bottom = Height - Rail,
        LeftField = Rail, BarLeft = LeftField + Half, RightField = BarLeft + Bar, RibLeft = RightField + Half, TrayLeft = RibLeft + Rib,
        CheckerRadius = 27.5f, Reach = 252;

    /// <summary>Of a stack that lies flat; more are pushed together.</summary>
    private const int Seats = 5;

    public static bool IsUpper(int point) => point > 12;

    /// <summary>The middle of a point.</summary>
    public static float X(int point)
    {
        int column = IsUpper(point) ? point - 13 : 12 - point;
        return (column < 6 ? LeftField : RightField - Half) + (Pitch * (column + 0.5f));
    }

    /// <summary>The middle of one checker of a stack.</summary>
    public static SKPoint Seat(int point, int index, int count)
    {
        float step = (CheckerRadius * 2) + 0.5f;
        if (count > Seats) step *= (Seats - 1f) / (count - 1);
        float fromRail = CheckerRadius + 1 + (step * index);
        return new SKPoint(X(point), IsUpper(point) ? Top + fromRail : Bottom - fromRail);
    }

    /// <summary>The outline of a point: a ray of a compass rose.</summary>
    public static SKPath Ray(int point)
    {
        float x = X(point), half = (Pitch / 2) - 3, from = IsUpper(point) ? Top : Bottom;
        return Shape.Polygon(new(x - half, from), new(x + half, from), new(x, from + (IsUpper(point) ? Reach : -Reach)));
    }
}
