namespace Game;

/// <summary>Turns the text of an avatar into the portrait. Each portrait is one object for good, so that it is painted once.</summary>
public sealed class AvatarTextureRenderer(AvatarDataParser avatarDataParser)
{
    /// <summary>No more than the catalogue has faces, with and without glasses.</summary>
    private readonly Dictionary<Avatar, Portrait> portraits = [];

    /// <inheritdoc cref="AvatarDataParser.AvatarOf"/>
    public Portrait GetAvatar(string? avatarString, string? userID)
    {
        var avatar = avatarDataParser.AvatarOf(avatarString, userID);
        if (!portraits.TryGetValue(avatar, out var portrait)) portraits.Add(avatar, portrait = avatar.ToPortrait());
        return portrait;
    }
}
