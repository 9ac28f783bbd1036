/*
 * Turns a JSON resource into a record of build details. Get loads and parses the text on each
 * call, keeping no copy in this type, and falls back to a record of defaults when the resource is
 * missing or can't be parsed.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using Engine;

namespace Externals;

/// <summary>Which build of the program this is. The build writes it beside the program, as the resource "build_info".</summary>
public sealed record ZuvoBuildInfoJSON
{
    private const string Unknown = "?";

    /// <summary>
    /// Lets "targetplatform" be a name such as "IOS" or its number, 1. A name that the enum lacks
    /// throws, and Get then returns defaults for the other fields too.
    /// </summary>
    private static readonly JsonSerializerOptions Format = new() { Converters = { new JsonStringEnumConverter() } };

    public enum Platform
    {
        UNKNOWN = 0,
        IOS = 1,
        ANDROID_GOOGLEPLAY = 2,
        ANDROID_GENERIC = 3,
        WEBGL_WEBSITE = 4,
        WEBGL_FACEBOOKCANVAS = 5,
        ANDROID_HUAWEI = 6,
    }

    [JsonPropertyName("buildno")]
    public string BuildNo { get; init; } = Unknown;

    [JsonPropertyName("builddate")]
    public string BuildDate { get; init; } = Unknown;

    [JsonPropertyName("targetplatform")]
    public Platform TargetPlatform { get; init; }

    [JsonPropertyName("svnrevisionno")]
    public string SvnRevisionNo { get; init; } = Unknown;

    [JsonPropertyName("lastcommitauthor")]
    public string LastCommitAuthor { get; init; } = Unknown;

    [JsonPropertyName("svnbranchpath")]
    public string SvnBranchPath { get; init; } = Unknown;

    public static ZuvoBuildInfoJSON Get()
    {
        try
        {
            // JSON that is just the word null gives no object, so it ends in the defaults as well.
            return Resources.TryLoad<string>("build_info", out var json) ? JsonSerializer.Deserialize<ZuvoBuildInfoJSON>(json, Format) ?? new() : new();
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception);
            return new();
        }
    }
}
