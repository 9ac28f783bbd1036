using System.Text.Json;
using Engine;

namespace Externals;

/// <summary>Where the asset bundles are published: the file "AssetBundleProjectSettings.json" among the program's own.</summary>
public sealed class AssetBundleProjectSettings
{
    private const string ResourceName = nameof(AssetBundleProjectSettings);

    static AssetBundleProjectSettings() => Resources.AddReader([".json"], Read);

    /// <summary>
    /// A web address or the full path of a folder, without a "/" at its end. Empty for the bundles that come with the program.
    /// </summary>
    public string BaseURL { get; init; } = "";

    public static AssetBundleProjectSettings Load() =>
        TryLoad() ?? throw new InvalidOperationException("Couldn't load AssetBundleProjectSettings.");

    public static AssetBundleProjectSettings? TryLoad() =>
        Resources.TryLoad<AssetBundleProjectSettings>(ResourceName, out var settings) ? settings : null;

    private static AssetBundleProjectSettings Read(string file)
    {
        using var document = JsonDocument.Parse(File.ReadAllBytes(file));
        return new() { BaseURL = document.RootElement.GetProperty(nameof(BaseURL)).GetString() ?? "" };
    }
}
