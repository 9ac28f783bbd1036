using SkiaSharp;

namespace Engine;

/// <summary>How letters look. Lengths that belong to the letters' shape are shares of the size, so that a style can be resized.</summary>
public sealed record TextStyle
{
    public static readonly TextStyle Default = new();

    public string Family { get; init; } = "Manrope";

    /// <summary>400 regular, 600 semi-bold, 800 extra bold.</summary>
    public int Weight { get; init; } = 600;

    public bool Italic { get; init; }

    public float Size { get; init; } = 17;

    public SKColor Color { get; init; } = SKColors.Black;

    /// <summary>Thickens the letters by a line with round joins, which makes them rounder: a share of the size.</summary>
    public float Thickening { get; init; }

    /// <summary>Extra space after each letter: a share of the size.</summary>
    public float Tracking { get; init; }

    /// <summary>A multiple of the font's own distance of lines.</summary>
    public float LineHeight { get; init; } = 1;

    public TextOutline? Outline { get; init; }

    public TextShadow? Shadow { get; init; }
}

/// <summary>A line around the letters, as wide as told, in units.</summary>
public sealed record TextOutline(SKColor Color, float Width);

/// <summary>A shadow of the letters; y runs down.</summary>
public sealed record TextShadow(SKColor Color, float Y, float Blur = 0, float X = 0);
