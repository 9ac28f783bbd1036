using Engine;

namespace Game;

/// <summary>The code of an older, layered kind of avatar: one letter for each part, "?" for none.</summary>
public sealed record LegacyAvatarDataModel
{
    public required char Gender { get; init; }
    public required char Head { get; init; }
    public required char Face { get; init; }
    public required char SkinColor { get; init; }
    public required char Hair { get; init; }
    public required char HairColor { get; init; }
    public required char Glasses { get; init; }
    public required char FacialHair { get; init; }
    public required char FemaleAccessory { get; init; }
    public required char Hat { get; init; }

    public AvatarGender GenderEnum => Gender == 'F' ? AvatarGender.Female : AvatarGender.Male;

    public AvatarEthnicity Ethnicity => SkinColor switch
    {
        'B' or 'D' => AvatarEthnicity.Black,
        'C' => AvatarEthnicity.Asian,
        _ => AvatarEthnicity.White,
    };
}

/// <summary>Reads, writes and makes up such codes. Nothing draws them any more, but every account still carries one.</summary>
public static class LegacyAvatarDataParser
{
    private const string DefaultAvatar = "MAAAAA????";
    private const int Length = 10;
    private const int HatChance = 20, GlassesChance = 20, FemaleAccessoryChance = 40, FacialHairChance = 50;

    /// <summary>In percent, where looks count.</summary>
    private const int WhiteChance = 61;

    public static LegacyAvatarDataModel GetDefaultAvatar() => ParseAvatarData(DefaultAvatar);

    /// <summary>Any text gives a code; <see cref="VerifyValidness"/> tells what it is worth.</summary>
    public static LegacyAvatarDataModel ParseAvatarData(string avatarData)
    {
        string code = avatarData.PadRight(Length, '?');
        return new LegacyAvatarDataModel
        {
            Gender = code[0], Head = code[1], Face = code[2], SkinColor = code[3], Hair = code[4], HairColor = code[5],
            Glasses = code[6], FacialHair = code[7], FemaleAccessory = code[8], Hat = code[9],
        };
    }

    public static string AvatarToString(LegacyAvatarDataModel avatar) => string.Concat(
    [
        avatar.Gender, avatar.Head, avatar.Face, avatar.SkinColor, avatar.Hair, avatar.HairColor,
        avatar.Glasses, avatar.FacialHair, avatar.FemaleAccessory, avatar.Hat,
    ]);

    public static bool VerifyValidness(LegacyAvatarDataModel avatar) =>
        avatar is { Gender: 'M' or 'F', Head: >= 'A' and <= 'E', Face: >= 'A' and <= 'E', SkinColor: >= 'A' and <= 'D' };

    /// <param name="gender">"M" or "F".</param>
    /// <param name="generateBeautifulOnly">Leaves out the parts that few people like.</param>
    public static LegacyAvatarDataModel GetRandomAvatar(char gender, bool generateBeautifulOnly)
    {
        bool isMan = gender == 'M';
        var avatar = new LegacyAvatarDataModel
        {
            Gender = gender, Head = Pick("ABCDE"), Face = Pick("ABCDE"), SkinColor = Pick("ABCD"), Hair = Pick("ABCDEF"), HairColor = Pick("ABCDEF"),
            Glasses = Chance(GlassesChance, "?ABCDEFGHIJKLMNOPQRSTUV"),
            FacialHair = isMan ? Chance(FacialHairChance, "?ABCDE") : '?',
            FemaleAccessory = isMan ? '?' : Chance(FemaleAccessoryChance, "?ABCDEF"),
            Hat = Chance(HatChance, isMan ? "?ABCDE" : "?ABCDEFGHI"),
        };
        if (!generateBeautifulOnly) return avatar;
        avatar = avatar with { SkinColor = SharedRandom.Range(0, 100) < WhiteChance ? 'A' : Pick("BCD") };
        return gender == 'F' ? avatar with { Head = 'D', Face = Pick("BC"), Hair = Pick("ABCEF") } : avatar;
    }

    private static char Pick(string letters) => letters[SharedRandom.Range(0, letters.Length)];

    private static char Chance(int percent, string letters) => SharedRandom.Range(0, 100) > percent ? '?' : Pick(letters);
}
