using Externals;


namespace Game;

/// <summary>
/// The text in which avatars are stored and sent: the marker "2", then one character each for face and glasses, and a "0".
/// A player's own text begins with the code of an older kind of avatar and "|".
/// </summary>
public sealed class AvatarDataParser(AvatarData avatarData)
{
    private const char AVATAR_VERSION = '2', Separator = '|';

    private const string AVATAR_DELIMITER = "|2";

    /// <summary>Servers know no element beyond.</summary>
    private const int LargestElement = 178;

    /// <summary>Null when the text holds no avatar of this kind.</summary>
    public Avatar? ParseAvatar(string? avatarString)
    {
        if (string.IsNullOrEmpty(avatarString)) return null;
        int marker = avatarString.IndexOf(AVATAR_DELIMITER, StringComparison.Ordinal);
        if (marker < 0 && avatarString[0] != AVATAR_VERSION) return null;
        string elements = avatarString[(marker < 0 ? 1 : marker + AVATAR_DELIMITER.Length)..];
        return new Avatar(avatarData.GetFace(ElementAt(elements, 0)).FaceSprite, avatarData.GetGlassesSprite(ElementAt(elements, 1)));
    }

    /// <summary>How a player is shown, whatever his text holds.</summary>
    /// <param name="avatarString">Without one it is the first face of all.</param>
    /// <param name="userID">Chooses the face for accounts that have only the older kind of avatar.</param>
    public Avatar AvatarOf(string? avatarString, string? userID)
    {
        if (string.IsNullOrEmpty(avatarString)) return avatarData.GetDefaultAvatar();
        if (ParseAvatar(avatarString) is { } avatar) return avatar;
        var legacy = LegacyAvatarDataParser.ParseAvatarData(avatarString);
        return avatarData.GetRandomAvatar(userID ?? "", legacy.GenderEnum, legacy.Ethnicity);
    }

    public AvatarDataModel AvatarToModel(Avatar avatar) =>
        new(avatarData.GetFaceIndex(avatar.FaceSprite), avatarData.GetGlassesIndex(avatar.GlassesSprite));

    /// <summary>Null when the avatar's glasses aren't in the catalogue.</summary>
    public string? NewAvatarToString(Avatar avatar)
    {
        int glasses = avatarData.GetGlassesIndex(avatar.GlassesSprite);
        if (glasses == 0 && avatar.GlassesSprite is not null)
        {
            LogUtil.LogError("Passed invalid glasses sprite to NewAvatarToString.");
            return null;
        }
        return $"{AVATAR_VERSION}{IndexToChar(avatarData.GetFaceIndex(avatar.FaceSprite))}{IndexToChar(glasses)}0";
    }

    /// <summary>As a player's own account keeps it.</summary>
    public string FullAvatarToString(LegacyAvatarDataModel legacyAvatar, Avatar avatar) =>
        $"{LegacyAvatarDataParser.AvatarToString(legacyAvatar)}{Separator}{NewAvatarToString(avatar)}";

    /// <summary>Neither U+0000 nor the separator stands for an element.</summary>
    public char IndexToChar(int index)
    {
        if (index > LargestElement) LogUtil.LogError("IndexToChar called with value 179 or larger - this will cause problems on server and should be avoided.");
        return (char)(index + 1 < Separator ? index + 1 : index + 2);
    }

    public int CharToIndex(char character)
    {
        if (character > LargestElement) LogUtil.LogError("CharToIndex called with char value 179 or larger - this will cause problems on server and should be avoided.");
        return character == 0 ? 0 : character <= Separator ? character - 1 : character - 2;
    }

    /// <summary>What is missing reads as 0.</summary>
    private int ElementAt(string elements, int place) =>
        place < elements.Length && !elements.AsSpan(0, place).Contains(Separator) ? CharToIndex(elements[place]) : 0;
}
