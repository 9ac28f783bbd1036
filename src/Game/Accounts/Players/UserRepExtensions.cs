using DataMainServer;
using DataMainServer.User;

namespace Game;

/// <summary>What a player's record says. His picture is one of the game, one of its bundles, or any other on the web.</summary>
public static class UserRepExtensions
{
    private const string Resource = "res://", AssetBundle = "assetbundle://", Facebook = "fb://";

    private static readonly string NobodysId = Guid.Empty.ToString();

    /// <summary>The service that has the pictures of Facebook accounts; without one they can't be fetched.</summary>
    public static string? FacebookPictureService { get; set; }

    private static bool IsOfFacebook(string address) => address.StartsWith(Facebook, StringComparison.Ordinal);

    extension(UserRep user)
    {
        /// <summary>A made-up opponent: the server knows nothing of him.</summary>
        public bool IsFakeProfile() => string.IsNullOrEmpty(user.UserId) || user.UserId == NobodysId;

        /// <summary>Ready to be shown. The text painter finds the direction of its letters.</summary>
        public string GetLocalizationFixedName() => user.Name ?? "";

        public bool IsUsingPictureUrl() => !string.IsNullOrEmpty(user.PictureURL);

        public bool IsUsingResourceUrl() => user.PictureURL?.StartsWith(Resource, StringComparison.Ordinal) == true;

        public bool IsUsingAssetBundleNameUrl() => user.PictureURL?.StartsWith(AssetBundle, StringComparison.Ordinal) == true;

        public string GetResPatchFromUrl() => user.PictureURL![Resource.Length..];

        public string GetAssetBundleNameFromUrl() => user.PictureURL![AssetBundle.Length..];

        /// <summary>From where his picture is fetched in this size.</summary>
        public string? GetFinalPictureUrl(int width, int height) =>
            FacebookPictureService is { } service && user.PictureURL is { } address && IsOfFacebook(address)
                ? $"{service}/{Uri.EscapeDataString(address[(address.LastIndexOf('/') + 1)..])}/picture?width={width}&height={height}"
                : user.PictureURL;

        public PictureDataSource? DeterminePictureSource() => user.PictureURL switch
        {
            null => null,
            var address when address.Contains("/F/") || IsOfFacebook(address) => PictureDataSource.FACEBOOK,
            _ => PictureDataSource.CUSTOM,
        };
    }
}
