using System.Text.Json;

namespace Externals;

/// <summary>A feature that can be switched off from afar. Each is a file below "FeatureFlags", which bears the flag's name.</summary>
public sealed class FeatureFlagDefinition
{
    public required string FlagName
    {
        get;
        init
        {
            field = value;
            RemoteKey = "FeatureFlag_" + value;
        }
    }

    /// <summary>Under which the flag is switched from afar.</summary>
    public string RemoteKey { get; private init; } = "";

    public bool EnabledByDefault { get; init; }

    /// <summary>For those who switch it.</summary>
    public string Description { get; init; } = "";

    public static FeatureFlagDefinition Read(string file)
    {
        using var document = JsonDocument.Parse(File.ReadAllBytes(file));
        return new FeatureFlagDefinition
        {
            FlagName = Path.GetFileNameWithoutExtension(file),
            EnabledByDefault = document.RootElement.GetProperty(nameof(EnabledByDefault)).GetBoolean(),
            Description = document.RootElement.TryGetProperty(nameof(Description), out var text) ? text.GetString() ?? "" : "",
        };
    }
}
