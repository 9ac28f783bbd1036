using System.Text.Json;
using Externals;

namespace Game;

public enum BuyButtonColor { GREEN = 0, RED = 1 }

/// <summary>What the server writes into an offer's event. In its JSON the names begin with a small letter.</summary>
public record CommonOfferData
{
    public bool ShowAtStart { get; init; } = true;

    public bool ShowEachTime { get; init; } = true;
}

public record CommonWebImageOfferData : CommonOfferData
{
    /// <summary>A whole address, or a path on the main server.</summary>
    public string? ImageUrl { get; init; }

    public string? AnalyticsOfferName { get; init; } = "?";

    public string? ImageAddress(ServerAddress? server) => ImageUrl is ['/', ..] ? server?.Web(ImageUrl) : ImageUrl;
}

public sealed record WebImageOfferData : CommonWebImageOfferData
{
    /// <summary>Says only that it is a discount: the products are those of the player's pricing segment.</summary>
    public string? ProductIdOld { get; init; }

    public BuyButtonColor BuyButtonColor { get; init; }

    public bool ShowTimer { get; init; } = true;

    public float ExtraCoinsMultiplier { get; init; }
}

public sealed record WebImagePiggyBankData : CommonWebImageOfferData
{
    public BuyButtonColor ButtonColor { get; init; }
}

public sealed record WebImageFriendInviteData : CommonWebImageOfferData;

public static class OfferDataSerialization
{
    private static readonly JsonSerializerOptions Format = new() { PropertyNameCaseInsensitive = true };

    /// <param name="isExpected">False where the text may well be of another kind, and that is worth no word.</param>
    public static T? FromJson<T>(string? json, bool isExpected = true) where T : CommonOfferData
    {
        try
        {
            return string.IsNullOrWhiteSpace(json) ? null : JsonSerializer.Deserialize<T>(json, Format);
        }
        catch (JsonException exception)
        {
            if (isExpected) LogUtil.LogException(exception, "The data of an offer can't be read.");
            return null;
        }
    }
}
