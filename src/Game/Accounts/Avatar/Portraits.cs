using SkiaSharp;

namespace Game;

/// <summary>Ready-made portraits, for those who have not chosen a picture of their own.</summary>
public static class Portraits
{
    public static readonly Portrait[] All =
    [
        new(Hex("#F3B73B"), Hex("#E9B48C"), Hex("#3B2418"), Hex("#FFFFFF"), PortraitHair.Long, PortraitExtras.Earrings),
        new(Hex("#2FB4BC"), Hex("#D89B70"), Hex("#2B2A2E"), Hex("#1B4C96"), PortraitHair.Parted, PortraitExtras.Beard),
        new(Hex("#E27750"), Hex("#8D5A3C"), Hex("#1F1614"), Hex("#FFD65A"), PortraitHair.Curls, PortraitExtras.Glasses),
        new(Hex("#7FA94D"), Hex("#F0C6A4"), Hex("#5B4334"), Hex("#F5F0E4"), PortraitHair.Cap, PortraitExtras.Moustache, Hex("#1B3D6E")),
        new(Hex("#5FA8DC"), Hex("#EDBE98"), Hex("#4A2D1E"), Hex("#FFF7E8"), PortraitHair.Straw, PortraitExtras.Shades, Hex("#D8397B")),
        new(Hex("#D65A8C"), Hex("#B97B52"), Hex("#2A1A18"), Hex("#13A1AA"), PortraitHair.Bun, PortraitExtras.Earrings),
        new(Hex("#3A78B8"), Hex("#F2CDB0"), Hex("#C9763A"), Hex("#6B9A3A"), PortraitHair.Crop, PortraitExtras.None),
        new(Hex("#F0A45C"), Hex("#C98F66"), Hex("#3A2A26"), Hex("#F7F2E6"), PortraitHair.Scarf, PortraitExtras.None, Hex("#14919B")),
        new(Hex("#35A58F"), Hex("#6F432C"), Hex("#1A1312"), Hex("#DD6139"), PortraitHair.Bald, PortraitExtras.Beard),
        new(Hex("#E8C04A"), Hex("#F3D3BA"), Hex("#B8B2A8"), Hex("#1B4C96"), PortraitHair.Bob, PortraitExtras.Glasses),
        new(Hex("#4FB3D9"), Hex("#E0A77E"), Hex("#8A8680"), Hex("#DD6139"), PortraitHair.Crop, PortraitExtras.Moustache),
    ];

    private static SKColor Hex(string hex) => SKColor.Parse(hex);
}
