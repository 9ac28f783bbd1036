using DataMainServer;

namespace Game;

/// <summary>What the address of a player's picture says: a picture of the game, one of its bundles, or any other on the web.</summary>
public static class UserRepExtensions
{
    private const string Resource = "res://", AssetBundle = "assetbundle://";

    extension(UserRep user)
    {
        public bool IsUsingPictureUrl() => !string.IsNullOrEmpty(user.PictureURL);

        public bool IsUsingResourceUrl() => user.PictureURL?.StartsWith(Resource, StringComparison.Ordinal) == true;

        public bool IsUsingAssetBundleNameUrl() => user.PictureURL?.StartsWith(AssetBundle, StringComparison.Ordinal) == true;

        public string GetResPatchFromUrl() => user.PictureURL![Resource.Length..];

        public string GetAssetBundleNameFromUrl() => user.PictureURL![AssetBundle.Length..];
    }
}
