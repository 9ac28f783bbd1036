namespace Game;

public enum AvatarGender
{
    Male,
    Female,
}

public enum AvatarEthnicity
{
    White,
    Black,
    Asian,
}

/// <summary>How a player looks: a face, with or without glasses.</summary>
/// <param name="FaceSprite">From the catalogue.</param>
/// <param name="GlassesSprite">From the catalogue; null for none.</param>
public sealed record Avatar(Portrait FaceSprite, PortraitExtras? GlassesSprite = null)
{
    public Portrait ToPortrait() => GlassesSprite is { } glasses ? FaceSprite with { Extras = FaceSprite.Extras | glasses } : FaceSprite;
}

/// <summary>The same by places in the catalogue; glasses count from 1, and 0 is none.</summary>
public readonly record struct AvatarDataModel(int Face, int Glasses);
