using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>What a set of dice is made of.</summary>
/// <param name="Grain">Multiplied with the faces; none leaves them smooth.</param>
/// <param name="Gloss">How much of the sky they mirror, 0 to 1.</param>
/// <param name="Voice">What they sound like when struck.</param>
public sealed record DieMaterial(Material? Grain, float Gloss, Body Voice);

/// <summary>All that tells special dice from others.</summary>
/// <param name="Body">The colour of the edges.</param>
/// <param name="Face">The ground of the inlay on each side.</param>
/// <param name="Ink">Of the pattern on it.</param>
/// <param name="Emblem">Stands for the one.</param>
public sealed record DieDesign(DieMaterial Material, SKColor Body, SKColor Face, Pattern Pattern, SKColor Ink, SKColor Pips, Thing Emblem)
{
    /// <summary>The outline of a pip, as path data about (0, 0) with a radius of about 10; none is round.</summary>
    public string? PipShape { get; init; }

    /// <summary>Silver round the inlays of rare dice, gold round those of legendary ones.</summary>
    public Trim? Trim { get; init; }
}
