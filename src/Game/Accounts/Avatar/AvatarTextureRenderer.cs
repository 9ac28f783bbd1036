namespace Game;

/// <summary>Turns the text of an avatar into the portrait. Each portrait is one object for good, so that it is painted once.</summary>
public sealed class AvatarTextureRenderer(AvatarDataParser avatarDataParser, AvatarData avatarData)
{
    /// <summary>No more than the catalogue has faces, with and without glasses.</summary>
    private readonly Dictionary<Avatar, Portrait> portraits = [];

    /// <param name="avatarString">Without one it is the first face of all.</param>
    /// <param name="userID">Chooses the face for accounts that have only the older kind of avatar.</param>
    public Portrait GetAvatar(string? avatarString, string? userID)
    {
        var avatar = Find(avatarString, userID);
        if (!portraits.TryGetValue(avatar, out var portrait)) portraits.Add(avatar, portrait = avatar.ToPortrait());
        return portrait;
    }

    private Avatar Find(string? avatarString, string? userID)
    {
        if (string.IsNullOrEmpty(avatarString)) return avatarData.GetDefaultAvatar();
        if (avatarDataParser.ParseAvatar(avatarString) is { } avatar) return avatar;
        var legacy = LegacyAvatarDataParser.ParseAvatarData(avatarString);
        return avatarData.GetRandomAvatar(userID ?? "", legacy.GenderEnum, legacy.Ethnicity);
    }
}
