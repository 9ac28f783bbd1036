using Engine;
using SkiaSharp;

namespace Externals;

public static partial class Theme
{
    private const string Family = "Manrope";

    /// <summary>Nothing is written smaller, however long it is: rather it is cut.</summary>
    public const float SmallestLetters = 15;

    /// <summary>From this size up, round letters are rounder still.</summary>
    private const float Large = 28;

    /// <summary>Great moments: "You win!"</summary>
    public static readonly TextStyle Headline = Round(46);

    /// <summary>Titles of dialogs.</summary>
    public static readonly TextStyle Title = Round(34);

    /// <summary>Titles of cards and sections.</summary>
    public static readonly TextStyle Heading = Round(20);

    /// <summary>Sums, counts, times.</summary>
    public static readonly TextStyle Number = Round(21);

    /// <summary>Players and things.</summary>
    public static readonly TextStyle Name = Strong(19);

    /// <summary>Beside or below a control.</summary>
    public static readonly TextStyle Caption = Strong(16);

    /// <summary>All that is read.</summary>
    public static readonly TextStyle Body = Plain(17);

    /// <summary>What explains something else.</summary>
    public static readonly TextStyle Note = Plain(16);

    /// <summary>Titles, numbers and buttons: letters like pebbles, a light weight thickened by a line with round joins.</summary>
    public static TextStyle Round(float size, SKColor? color = null) => new()
    {
        Family = Family,
        Size = size,
        Color = color ?? Ink,
        Weight = size < Large ? 600 : 500,
        Thickening = size < Large ? 0.052f : 0.070f,
        Tracking = size < Large ? 0.022f : 0.042f,
    };

    public static TextStyle Strong(float size, SKColor? color = null) => new()
    {
        Family = Family,
        Size = size,
        Color = color ?? Ink,
        Weight = 800,
    };

    public static TextStyle Plain(float size, SKColor? color = null) => new()
    {
        Family = Family,
        Size = size,
        Color = color ?? InkSoft,
        Weight = 600,
    };
}
