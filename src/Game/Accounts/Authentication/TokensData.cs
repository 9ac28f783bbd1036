using System.Text.Json.Serialization;

namespace Game;

/// <summary>The accounts that a device knows, as they are stored.</summary>
public sealed class TokensData
{
    /// <summary>The primary one first.</summary>
    public List<AuthTokenData> AuthTokens { get; init; } = [];

    public AuthTokenData? FbAuthToken { get; set; }
}

/// <summary>The key to one account, and its history on this device. Times are ticks of UTC.</summary>
public sealed class AuthTokenData
{
    /// <summary>Never to be logged or shown.</summary>
    [JsonPropertyName("at")] public required string AuthToken { get; init; }

    [JsonPropertyName("fa")] public long FirstAuthenticationUtc { get; init; }

    [JsonPropertyName("la")] public long LastAuthenticationUtc { get; set; }

    [JsonPropertyName("sac")] public long SuccessfulAuthCount { get; set; }

    public override string ToString() => "••••";
}

/// <summary>Written by the build: finding it out at the start would hold up the first screen.</summary>
[JsonSourceGenerationOptions(RespectNullableAnnotations = true)]
[JsonSerializable(typeof(TokensData))]
internal sealed partial class TokensJson : JsonSerializerContext;
