using SkiaSharp;

namespace Game;

/// <summary>
/// The faces among which players choose. Stored avatars name a face by its place here: new ones go to the end, none is
/// ever taken out, and there may be 179 at most.
/// </summary>
public static class AvatarFaces
{
    public static readonly IReadOnlyList<AvatarData.AvatarFace> All =
    [
        Woman(AvatarEthnicity.White, "#F3B73B", "#EDBE98", "#5B4334", "#FFFFFF", PortraitHair.Long, PortraitExtras.Earrings),
        Man(AvatarEthnicity.White, "#5FA8DC", "#EDBE98", "#5B4334", "#F5F0E4", PortraitHair.Parted),
        Woman(AvatarEthnicity.Black, "#35A58F", "#8D5A3C", "#1F1614", "#6B9A3A", PortraitHair.Bun, PortraitExtras.Earrings),
        Man(AvatarEthnicity.Black, "#2FB4BC", "#8D5A3C", "#1F1614", "#1B3D6E", PortraitHair.Cap, PortraitExtras.Moustache, "#DD6139"),
        Woman(AvatarEthnicity.Asian, "#D65A8C", "#F0CFA4", "#2B2A2E", "#FFD65A", PortraitHair.Straw, PortraitExtras.Earrings, "#6B9A3A"),
        Man(AvatarEthnicity.Asian, "#E8C04A", "#F0CFA4", "#2B2A2E", "#13A1AA", PortraitHair.Bald, PortraitExtras.Beard),
        Woman(AvatarEthnicity.White, "#7FA94D", "#F2CDB0", "#C9763A", "#1B3D6E", PortraitHair.Bob),
        Man(AvatarEthnicity.White, "#F0A45C", "#F2CDB0", "#C9763A", "#FFD65A", PortraitHair.Crop, PortraitExtras.Beard),
        Woman(AvatarEthnicity.Black, "#F3B73B", "#6F432C", "#1A1312", "#13A1AA", PortraitHair.Curls),
        Man(AvatarEthnicity.Black, "#5FA8DC", "#6F432C", "#1A1312", "#D8397B", PortraitHair.Curls, PortraitExtras.Beard),
        Woman(AvatarEthnicity.Asian, "#35A58F", "#E8BE8E", "#1C1A1E", "#1B4C96", PortraitHair.Scarf, PortraitExtras.None, "#6B9A3A"),
        Man(AvatarEthnicity.Asian, "#2FB4BC", "#E8BE8E", "#1C1A1E", "#DD6139", PortraitHair.Crop, PortraitExtras.Moustache),
        Woman(AvatarEthnicity.White, "#3A78B8", "#E9B48C", "#3B2418", "#D8397B", PortraitHair.Bun, PortraitExtras.Earrings),
        Man(AvatarEthnicity.White, "#4FB3D9", "#E9B48C", "#3B2418", "#1B4C96", PortraitHair.Cap, PortraitExtras.Moustache, "#D8397B"),
        Woman(AvatarEthnicity.Black, "#7FA94D", "#7B4B31", "#2A1A18", "#DD6139", PortraitHair.Straw, PortraitExtras.Earrings, "#14919B"),
        Man(AvatarEthnicity.Black, "#F0A45C", "#7B4B31", "#2A1A18", "#F7F2E6", PortraitHair.Bald, PortraitExtras.Beard),
        Woman(AvatarEthnicity.Asian, "#F3B73B", "#F1D2AE", "#2A2226", "#FFFFFF", PortraitHair.Long, PortraitExtras.Earrings),
        Man(AvatarEthnicity.Asian, "#5FA8DC", "#F1D2AE", "#2A2226", "#F5F0E4", PortraitHair.Parted),
        Woman(AvatarEthnicity.White, "#E8C04A", "#F3D3BA", "#D9A94E", "#F7F2E6", PortraitHair.Curls),
        Man(AvatarEthnicity.White, "#E27750", "#F3D3BA", "#D9A94E", "#FFFFFF", PortraitHair.Curls, PortraitExtras.Beard),
        Woman(AvatarEthnicity.Black, "#3A78B8", "#9C6644", "#3A2A26", "#F5F0E4", PortraitHair.Scarf, PortraitExtras.None, "#14919B"),
        Man(AvatarEthnicity.Black, "#4FB3D9", "#9C6644", "#3A2A26", "#6B9A3A", PortraitHair.Crop, PortraitExtras.Moustache),
        Woman(AvatarEthnicity.Asian, "#7FA94D", "#E3B182", "#3A2A26", "#1B3D6E", PortraitHair.Bob),
        Man(AvatarEthnicity.Asian, "#F0A45C", "#E3B182", "#3A2A26", "#FFD65A", PortraitHair.Crop, PortraitExtras.Beard),
        Woman(AvatarEthnicity.White, "#2FB4BC", "#E0A77E", "#8A8680", "#6B9A3A", PortraitHair.Straw, PortraitExtras.Earrings, "#1B3D6E"),
        Man(AvatarEthnicity.White, "#D65A8C", "#E0A77E", "#8A8680", "#1B3D6E", PortraitHair.Bald, PortraitExtras.Beard),
        Woman(AvatarEthnicity.Black, "#E8C04A", "#74492F", "#1F1614", "#FFD65A", PortraitHair.Long, PortraitExtras.Earrings),
        Man(AvatarEthnicity.Black, "#E27750", "#74492F", "#1F1614", "#13A1AA", PortraitHair.Parted),
        Woman(AvatarEthnicity.Asian, "#3A78B8", "#EBC699", "#1C1A1E", "#D8397B", PortraitHair.Bun, PortraitExtras.Earrings),
        Man(AvatarEthnicity.Asian, "#4FB3D9", "#EBC699", "#1C1A1E", "#1B4C96", PortraitHair.Cap, PortraitExtras.Moustache, "#8A3F8F"),
        Woman(AvatarEthnicity.White, "#5FA8DC", "#F0C6A4", "#4A2D1E", "#13A1AA", PortraitHair.Scarf, PortraitExtras.None, "#1B3D6E"),
        Man(AvatarEthnicity.White, "#35A58F", "#F0C6A4", "#4A2D1E", "#D8397B", PortraitHair.Crop, PortraitExtras.Moustache),
        Woman(AvatarEthnicity.Black, "#2FB4BC", "#84543A", "#5A5550", "#1B4C96", PortraitHair.Bob),
        Man(AvatarEthnicity.Black, "#D65A8C", "#84543A", "#5A5550", "#DD6139", PortraitHair.Crop, PortraitExtras.Beard),
        Woman(AvatarEthnicity.Asian, "#E8C04A", "#DDA878", "#77726C", "#F7F2E6", PortraitHair.Curls),
        Man(AvatarEthnicity.Asian, "#E27750", "#DDA878", "#77726C", "#FFFFFF", PortraitHair.Curls, PortraitExtras.Beard),
    ];

    private static AvatarData.AvatarFace Woman(
        AvatarEthnicity ethnicity, string wall, string skin, string hair, string shirt, PortraitHair style, PortraitExtras extras = PortraitExtras.None, string? hat = null) =>
        Face(AvatarGender.Female, ethnicity, wall, skin, hair, shirt, style, extras, hat);

    private static AvatarData.AvatarFace Man(
        AvatarEthnicity ethnicity, string wall, string skin, string hair, string shirt, PortraitHair style, PortraitExtras extras = PortraitExtras.None, string? hat = null) =>
        Face(AvatarGender.Male, ethnicity, wall, skin, hair, shirt, style, extras, hat);

    private static AvatarData.AvatarFace Face(
        AvatarGender gender, AvatarEthnicity ethnicity, string wall, string skin, string hair, string shirt, PortraitHair style, PortraitExtras extras, string? hat) =>
        new(new Portrait(Hex(wall), Hex(skin), Hex(hair), Hex(shirt), style, extras, hat is null ? null : Hex(hat)), gender, ethnicity);

    private static SKColor Hex(string hex) => SKColor.Parse(hex);
}
