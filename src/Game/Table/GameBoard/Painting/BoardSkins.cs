using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The boards that come with the game. Both colours of checkers must stand out on every point.</summary>
public static class BoardSkins
{
    private static readonly SKColor StoneShade = Hex("#27465E");

    /// <summary>Olive wood and pale lemonwood at noon.</summary>
    public static readonly BoardSkin Terrace = new()
    {
        Frame = new(Materials.Olive), Field = new(Materials.Lemonwood, Scale: 1), PointA = Veneer("#0E97A3"), PointB = Veneer("#DC5F36"), Felt = Hex("#0F7F8C"),
    };

    /// <summary>Under lemon trees: green stained wood and blossom.</summary>
    public static readonly BoardSkin Grove = new()
    {
        Frame = new(Materials.Lemonwood, Hex("#F2DFAE")), Field = new(Materials.Grain, Hex("#C8DD9C"), 1), PointA = Veneer("#3F7D45"), PointB = Blond,
        Felt = Hex("#3F7A3E"), Bed = Hex("#2F5E35"), Band = BoardOrnaments.Vine, Emblems = (Things.Lemon, Emblems.LemonSlice),
    };

    /// <summary>Driftwood, washed white, round a shallow sea.</summary>
    public static readonly BoardSkin Lagoon = new()
    {
        Frame = new(Materials.Lemonwood, Hex("#E9EEF2")), Field = new(Materials.Grain, Hex("#8AD3DE"), 1), PointA = Blond, PointB = Veneer("#F0775A"),
        Felt = Hex("#1F8FA8"), Bed = Hex("#1B6F8C"), Band = BoardOrnaments.Waves, Emblems = (Emblems.Dolphin, Emblems.Starfish),
        Scenery = new(Horizons.Sea, Hex("#5CC3D6"), Patterns.Ripples, Patterns.Ripples),
    };

    /// <summary>A club in the evening: walnut, brass and green felt under one lamp.</summary>
    public static readonly BoardSkin Club = new()
    {
        Frame = new(Materials.Walnut), Field = new(Materials.Felt, Hex("#23684F"), 1),
        PointA = Cloth("#D2B98C"), PointB = Cloth("#0F3B2F"), Felt = Hex("#1D5744"),
        Trim = Trim.Brass, Band = BoardOrnaments.Wire, Ornament = BoardOrnaments.Tooling, Light = BoardLight.Lamp, HasCutPoints = false,
    };

    /// <summary>The villa's library: claret leather, tooled in gold.</summary>
    public static readonly BoardSkin Villa = new()
    {
        Frame = new(Materials.Walnut, Hex("#E8A890")), Field = new(Materials.Leather, Hex("#8E2F3C"), 1),
        PointA = Hide("#E6CCA0"), PointB = Hide("#4B1420"), Felt = Hex("#5F1B28"),
        Trim = Trim.Brass, Band = BoardOrnaments.Wire, Ornament = BoardOrnaments.Tooling, Light = BoardLight.Lamp, HasCutPoints = false,
    };

    /// <summary>An old vase: black glaze on red clay, and a meander round it.</summary>
    public static readonly BoardSkin Amphora = new()
    {
        Frame = new(Materials.Walnut, Hex("#8A7468")), Field = new(Materials.Felt, Hex("#E38B52"), 1),
        PointA = Cloth("#33201C"), PointB = Cloth("#F7D9AC"), Felt = Hex("#7A3A22"),
        Trim = new(Hex("#F6CFA0"), Hex("#C9763F")), Bed = Hex("#241613"), Band = BoardOrnaments.Meander, Ornament = BoardOrnaments.Sun,
    };

    /// <summary>Slate and steel, drawn as if by lightning.</summary>
    public static readonly BoardSkin Storm = new()
    {
        Frame = new(Materials.Grain, Hex("#4A5A68")), Field = new(Materials.Marble, Hex("#B9C7D2"), 1),
        PointA = Stone("#D8397B"), PointB = Stone("#F7FAFC"), Felt = Hex("#34434F"),
        Trim = Trim.Silver, Bed = Hex("#22303B"), Band = BoardOrnaments.Chevrons, Ornament = BoardOrnaments.Bolt, LeafShade = StoneShade,
    };

    /// <summary>White marble, black marble and gold.</summary>
    public static readonly BoardSkin Palace = new()
    {
        Frame = new(Materials.Walnut, Hex("#6C6468")), Field = new(Materials.Marble, Hex("#F4EEE6"), 1),
        PointA = Stone("#3C4550"), PointB = Stone("#D9AE62"), Felt = Hex("#2B3440"),
        Trim = Trim.Brass, Bed = Hex("#1E2630"), Emblems = (Emblems.Gust, Things.Compass), IsSplendid = true, PointPattern = Patterns.Wind,
        LeafShade = StoneShade,
    };

    /// <summary>For the guests of honour: purple velvet in a gilded frame.</summary>
    public static readonly BoardSkin RoyalBox = new()
    {
        Frame = new(Materials.Lemonwood, Hex("#E9B648")), Field = new(Materials.Felt, Hex("#6A2A78"), 1),
        PointA = Hide("#F0C860"), PointB = Cloth("#C2305A"), Felt = Hex("#4A1A58"),
        Trim = Trim.Brass, Bed = Hex("#3A1248"), Band = BoardOrnaments.Beads, Light = BoardLight.Lamp,
        Scenery = new(Horizons.Swags, Hex("#54206A"), Patterns.Tiles, Patterns.Net), Emblems = (Emblems.Sceptre, Things.Crown), IsSplendid = true,
        PointShape = PointShapes.Dome, PointPattern = Patterns.Harlequin,
    };

    private static Surface Blond => new(Materials.Lemonwood, Hex("#FFFDFA"));

    private static Surface Veneer(string color) => new(Materials.Grain, Hex(color), 0.6f);

    private static Surface Cloth(string color) => new(Materials.Felt, Hex(color));

    private static Surface Hide(string color) => new(Materials.Leather, Hex(color));

    private static Surface Stone(string color) => new(Materials.Marble, Hex(color), 0.7f);

    private static SKColor Hex(string hex) => SKColor.Parse(hex);
}
