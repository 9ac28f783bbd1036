using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The outline of a ring's crest, or of a cup.</summary>
public enum TrophyForm { Round, Octagon, Shield, Sun, Bowl, Chalice, Krater, Amphora, Lidded }

public enum TrophyMetal { Gold, Silver, Bronze, Clay, Crystal }

/// <summary>A ring or a cup, as "assets/trophies.json" lists it. It bears its emblem on both sides, on a field of enamel.</summary>
public sealed record Trophy(string Id, TrophyForm Form, TrophyMetal Metal, string Enamel)
{
    /// <summary>The side of the square on which it is drawn.</summary>
    internal const float Sheet = 100;

    /// <summary>Of the clash in which it was won. It bears this number in the place of an emblem.</summary>
    public int? Season { get; init; }

    public bool IsCup => Form >= TrophyForm.Bowl;

    internal SKColor MetalColor => Metal switch
    {
        TrophyMetal.Gold => Theme.Lemon,
        TrophyMetal.Silver => new(0xB9, 0xCC, 0xD8),
        TrophyMetal.Bronze => new(0xE2, 0x9A, 0x62),
        TrophyMetal.Crystal => new(0x9F, 0xDC, 0xF7),
        _ => Theme.Terracotta,
    };

    /// <summary>Paints it as large as fits, turned about its upright axis. The light stays where it is.</summary>
    public void Paint(SKCanvas canvas, SKSize size, float degrees)
    {
        canvas.Save();
        canvas.Translate(size.Width / 2, size.Height / 2);
        canvas.Scale(MathF.Min(size.Width, size.Height) / Sheet);
        canvas.Translate(0, -Sheet / 2);
        var painter = new TrophyPainter(canvas, this, degrees);
        if (IsCup) painter.Cup();
        else painter.Ring();
        canvas.Restore();
    }
}
