using System.Text.Json;
using System.Text.Json.Serialization;

namespace Externals;

/// <summary>The published catalogue: which bundle holds which assets.</summary>
public sealed class CatalogJSON
{
    /// <summary>In the order in which they are searched.</summary>
    public SortedDictionary<string, CatalogueBundleItemJSON> BundlesByAssetBundleName
    {
        get;
        init => field = new(value, StringComparer.Ordinal);
    } = [];

    /// <exception cref="JsonException">It is damaged, or something else.</exception>
    internal static CatalogJSON Read(ReadOnlySpan<byte> json) => Checked(JsonSerializer.Deserialize(json, CatalogFormat.Default.CatalogJSON));

    /// <summary>Refuses what the reader lets pass: a bundle that is null.</summary>
    internal static CatalogJSON Checked(CatalogJSON? catalog) =>
        catalog?.BundlesByAssetBundleName.ContainsValue(null!) == false ? catalog : throw new JsonException("The catalogue is empty in part.");
}

public sealed class CatalogueBundleItemJSON
{
    /// <summary>Of the bundle's archive; see <see cref="AssetBundle.HashOf"/>.</summary>
    public string Hash { get; init; } = "";

    /// <summary>With their endings, in lower case.</summary>
    public string[] AssetPaths { get; init; } = [];
}

/// <summary>A downloaded catalogue as it is stored.</summary>
internal sealed class CatalogCacheJSON
{
    public required string Hash { get; init; }

    public required DateTime Timestamp { get; init; }

    public required CatalogJSON CatalogData { get; init; }

    /// <exception cref="JsonException">It is damaged.</exception>
    public static CatalogCacheJSON Read(string json)
    {
        var stored = JsonSerializer.Deserialize(json, CatalogFormat.Default.CatalogCacheJSON) ?? throw new JsonException("Nothing is stored.");
        CatalogJSON.Checked(stored.CatalogData);
        return stored;
    }

    public string Write() => JsonSerializer.Serialize(this, CatalogFormat.Default.CatalogCacheJSON);
}

[JsonSourceGenerationOptions(RespectNullableAnnotations = true)]
[JsonSerializable(typeof(CatalogCacheJSON))]
internal sealed partial class CatalogFormat : JsonSerializerContext;
