using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>What a part of a board is made of.</summary>
/// <param name="Material">Woods as they are; felt, leather and fibres in white.</param>
/// <param name="Stain">Multiplied with the material.</param>
/// <param name="Scale">How large its grain is.</param>
public sealed record Surface(Material Material, SKColor? Stain = null, float Scale = 0.8f)
{
    /// <summary>Its grain runs along the longer side.</summary>
    public SKShader Plank(SKRect r, float seed) => Stained(Material.Plank(r, seed, Scale));

    public SKShader Paint(float degrees, float dx, float dy) => Stained(Material.Paint(degrees, dx, dy, Scale));

    private SKShader Stained(SKShader plain)
    {
        if (Stain is not { } stain) return plain;
        using var color = SKShader.CreateColor(stain);
        using (plain) return SKShader.CreateCompose(plain, color, SKBlendMode.Multiply);
    }
}

/// <summary>What edges and ornaments are made of: pearl, or a metal that is light above and dark below.</summary>
public sealed record Trim(SKColor Light, SKColor Dark, bool IsPearl = false)
{
    public static readonly Trim
        Pearl = new(SKColor.Parse("#FFF8EA"), SKColor.Parse("#A9743C"), IsPearl: true),
        Brass = new(SKColor.Parse("#FFE9A8"), SKColor.Parse("#B8822E")),
        Silver = new(SKColor.Parse("#FFFFFF"), SKColor.Parse("#8795A0"));
}

public enum BoardLight
{
    /// <summary>The sun from the upper left, and the shadow of the olive tree.</summary>
    Terrace,

    /// <summary>A lamp above the middle; the corners lie in dusk.</summary>
    Lamp,
}

/// <summary>The material of a board: all that distinguishes it from others.</summary>
public sealed record BoardSkin
{
    /// <summary>Rails, bar and planks.</summary>
    public required Surface Frame { get; init; }

    public required Surface Field { get; init; }

    public required Surface PointA { get; init; }

    public required Surface PointB { get; init; }

    /// <summary>Lines the trays.</summary>
    public required SKColor Felt { get; init; }

    public Trim Trim { get; init; } = Trim.Pearl;

    /// <summary>Under the inlaid band along the frame.</summary>
    public SKColor Bed { get; init; } = SKColor.Parse("#14475A");

    public BandPainter Band { get; init; } = BoardOrnaments.Lozenges;

    /// <summary>In the middle of each half.</summary>
    public OrnamentPainter Ornament { get; init; } = BoardOrnaments.Rose;

    /// <summary>Stand between the rows of points, in place of the ornament.</summary>
    public (Thing Left, Thing Right)? Emblems { get; init; }

    /// <summary>Makes a place of the field, which then is its sky.</summary>
    public BoardScenery? Scenery { get; init; }

    /// <summary>One of the <see cref="PointShapes"/>.</summary>
    public string PointShape { get; init; } = PointShapes.Plain;

    /// <summary>Inlaid in the points.</summary>
    public Pattern? PointPattern { get; init; }

    /// <summary>Its emblems stand on the bar and in the trays as well, and rays go out from them.</summary>
    public bool IsSplendid { get; init; }

    public BoardLight Light { get; init; }

    /// <summary>Of the olive tree's shadow.</summary>
    public SKColor LeafShade { get; init; } = SKColor.Parse("#5A3340");

    /// <summary>Lies over both halves, in place of their ground and points.</summary>
    public Picture? Cloth { get; init; }

    /// <summary>Points are cut like rays: one half lit, the other in shade.</summary>
    public bool HasCutPoints { get; init; } = true;

    public IReadOnlyList<IPrepared> Materials =>
        [Frame.Material, Field.Material, PointA.Material, PointB.Material, Engine.Materials.Pearl, Engine.Materials.Felt];
}
