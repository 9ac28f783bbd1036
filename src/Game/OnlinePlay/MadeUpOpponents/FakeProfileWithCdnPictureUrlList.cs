using Engine;

namespace Game;

/// <summary>Made-up players who show a holiday picture. In one country a picture always bears the same name.</summary>
public static class FakeProfileWithCdnPictureUrlList
{
    private const int Women = 16, Men = 27;

    public sealed record FakeProfile(string AssetBundleName, string UserName)
    {
        public string PictureUrl => "assetbundle://" + AssetBundleName;
    }

    public static List<FakeProfile> CreateList(bool isFemale, string? countryCode, Random? random = null) =>
    [
        .. Enumerable.Range(0, isFemale ? Women : Men).Select(i => new FakeProfile(
            AssetName(isFemale, i), isFemale ? FakeUserName.Female(countryCode, i, random) : FakeUserName.Male(countryCode, i, random))),
    ];

    public static bool IsShipped(string assetName) =>
        Enumerable.Range(0, Men).Any(i => assetName == AssetName(false, i) || (i < Women && assetName == AssetName(true, i)));

    /// <summary>The pictures come with the game, so no bundle is fetched for them.</summary>
    internal static void RegisterPictures()
    {
        foreach (int i in Enumerable.Range(0, Women))
            Resources.Register(AssetName(true, i), () => HolidayPicture.Paint(AvatarGender.Female, i));
        foreach (int i in Enumerable.Range(0, Men))
            Resources.Register(AssetName(false, i), () => HolidayPicture.Paint(AvatarGender.Male, i));
    }

    private static string AssetName(bool isFemale, int index) =>
        "Assets/AssetBundleAssets/FakeProfilePictures/"
        + $"{(isFemale ? "Female/Avatar_photo_woman" : "Male/Avatar_photo_man")}_{index + 1:000}.jpg";
}
