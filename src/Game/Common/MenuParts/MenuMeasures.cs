using System.Numerics;

namespace Game;

/// <summary>How the menu shares a window of 1280 × 720 among its zones, and how large their buttons are.</summary>
public static class MenuMeasures
{
    /// <summary>Heights, from the top down.</summary>
    public const float TopBar = 84, Arch = 382, Arches = PageTop + Arch + PageFoot, BelowArches = 68, Band = 154;

    /// <summary>Above and below the arches of a page, for their shadows.</summary>
    public const float PageTop = 8, PageFoot = 22;

    public const float LeftColumn = 236;

    public static readonly Vector2
        Offer = new(68, 70),
        Events = new(LeftColumn, 196), Adverts = new(LeftColumn, 128), Bonus = new(LeftColumn, 104),
        Strip = new(228, 50),
        Tile = new(164, 104);
}
