/*
 * Reads a JSON catalogue of adverts in one language and draws from it at random by weight. Read
 * drops null entries, lays the language's texts over each advert, then fills in its id and root
 * address; the constructor adds the weights stored by an earlier run. Draw and MarkShown work on
 * the same CurrentRandomWeight: MarkShown sets it to zero and stores all weights, and Draw picks
 * among those above zero. Draw itself marks nothing, so the caller must report what was shown, or
 * the same advert can be drawn again.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using Externals;
using WireRecords;

namespace Game;

/// <summary>What a language may replace in an advert.</summary>
public record AdTexts
{
    public string? Title { get; init; }

    public string? Subtitle { get; init; }

    public string? ButtonText { get; init; }

    /// <summary>Where its button leads, on every platform.</summary>
    public string? UrlAndroid { get; init; }

    public string? Video { get; init; }
}

/// <summary>One of our own adverts.</summary>
public sealed record AdData : AdTexts
{
    public string Id { get; init; } = "";

    public string? Icon { get; init; }

    public float RandomWeight { get; init; } = 1;

    public Dictionary<string, AdTexts?>? Localizations { get; init; }

    /// <summary>None once it has been shown, until all have.</summary>
    [JsonIgnore]
    public float CurrentRandomWeight { get; set; }

    [JsonIgnore]
    public string RootUrl { get; init; } = "";

    public string VideoUrl => RootUrl + Video;

    public string IconUrl => RootUrl + Icon;

    /// <summary>
    /// Gives the advert itself when the language has no entry, else a copy. A text that is null or
    /// empty there falls back to the advert's own: with Title "Spiel" and ButtonText "", only the
    /// title changes. Id, Icon and RandomWeight stay as they are.
    /// </summary>
    public AdData In(string language) => Localizations?.GetValueOrDefault(language) is not { } own ? this : this with
    {
        Title = Or(own.Title, Title),
        Subtitle = Or(own.Subtitle, Subtitle),
        ButtonText = Or(own.ButtonText, ButtonText),
        UrlAndroid = Or(own.UrlAndroid, UrlAndroid),
        Video = Or(own.Video, Video),
    };

    internal static string? Or(string? text, string? otherwise) => string.IsNullOrEmpty(text) ? otherwise : text;
}

/// <summary>Our own adverts, drawn by weight. None comes again before all have been shown, also across restarts.</summary>
public sealed class AdCatalogue
{
    private const string PersistentAdWeightsKey = "PersistentAdWeights_V1";

    private static readonly JsonSerializerOptions Format =
        new JsonSerializerOptions { PropertyNamingPolicy = JsonNamingPolicy.SnakeCaseLower }.WithStoredNames();

    private AdCatalogue(List<AdData> ads)
    {
        Ads = ads;
        // The default "{}" decodes to a record without weights, so a first run starts with an
        // empty map and logs no error.
        var stored = Decode<PersistentAdWeights>(ZuvoPlayerPrefs.GetString(PersistentAdWeightsKey, "{}")!)?.AdWeights ?? [];
        // A stored 0 stays 0, which keeps a shown advert out after a restart. An id that isn't
        // stored starts with its weight from the catalogue.
        foreach (var ad in ads) ad.CurrentRandomWeight = stored.GetValueOrDefault(ad.Id, ad.RandomWeight);
    }

    public IReadOnlyList<AdData> Ads { get; }

    /// <summary>Null, and an error in the log, for what is no catalogue.</summary>
    public static AdCatalogue? Read(string json, string rootUrl, string language) => Decode<AdDataContainer>(json) is { } file
        ? new([
            .. (file.Ads ?? []).OfType<AdData>().Select(ad => ad.In(language))
                .Select(ad => ad with { Id = AdData.Or(ad.Id, ad.Video) ?? "", RootUrl = rootUrl }),
        ])
        : null;

    public AdData? Draw()
    {
        if (!Ads.Any(IsLeft))
        {
            foreach (var ad in Ads) ad.CurrentRandomWeight = ad.RandomWeight;
            StorePersistentAdWeights();
        }
        // Asked again because the refill can leave nothing: the list may be empty, or each
        // RandomWeight zero or less.
        return Ads.Any(IsLeft) ? Ads.GetRandomByWeight(static ad => ad.CurrentRandomWeight) : null;

        static bool IsLeft(AdData ad) => ad.CurrentRandomWeight > 0;
    }

    /// <summary>
    /// The advert must be one of this catalogue's own objects, as Draw returns them: marking a copy
    /// would leave the weight in the list unchanged.
    /// </summary>
    public void MarkShown(AdData ad)
    {
        ad.CurrentRandomWeight = 0;
        StorePersistentAdWeights();
    }

    private static T? Decode<T>(string json) where T : class
    {
        try
        {
            // The JSON text "null" decodes to null without an exception; throwing here sends it
            // down the same path as malformed text.
            return JsonSerializer.Deserialize<T>(json, Format) ?? throw new JsonException("It is empty.");
        }
        catch (JsonException exception)
        {
            LogUtil.LogError($"{typeof(T).Name} can't be read: {exception.Message}");
            return null;
        }
    }

    private void StorePersistentAdWeights()
    {
        // ToDictionary throws on a repeated key, and ids can repeat, for instance "" for adverts
        // with neither id nor video. The first of each id is stored.
        var weights = Ads.DistinctBy(static ad => ad.Id).ToDictionary(static ad => ad.Id, static ad => ad.CurrentRandomWeight);
        ZuvoPlayerPrefs.SetString(PersistentAdWeightsKey, JsonSerializer.Serialize(new PersistentAdWeights(weights), Format));
    }

    private sealed record AdDataContainer(List<AdData?>? Ads);

    [StoredAs("AdWeights")]
    private sealed record PersistentAdWeights(Dictionary<string, float>? AdWeights);
}
