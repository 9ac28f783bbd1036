using System.Text.Json;
using Engine;

namespace Externals;

/// <summary>
/// Remote values from a file in the data folder: one JSON object from key to value. Beneath it lies the file of the same name
/// among the assets; where both are silent, the defaults hold.
/// </summary>
public sealed class LocalRemoteConfig : IRemoteConfigService
{
    private const string FileName = "remote-config.json";

    private Dictionary<string, string?> values = [];
    private Dictionary<string, string?>? shipped, own;
    private (string Folder, World? Run) readFor;

    public IReadOnlyCollection<string> Keys => values.Keys;

    /// <summary>The small file is read on the spot: at a start the other threads are busy painting, and the menu would come first.</summary>
    public Task<bool> CheckAndFixDependenciesAsync()
    {
        values = Load(DataFolder.PathOf(FileName));
        return Task.FromResult(true);
    }

    public Task FetchAndActivateAsync() => Task.CompletedTask;

    public string? GetRemoteValue(string key) => values.GetValueOrDefault(key);

    public bool TryGetAtOnce(string key, out string? text)
    {
        shipped ??= Load(Path.Combine(Resources.Folder, FileName));
        if (!shipped.TryGetValue(key, out text)) return false;
        var now = (DataFolder.Path, World.IsRunning ? World.Current : null);
        if (own is null || readFor != now) (own, readFor) = (Load(DataFolder.PathOf(FileName)), now);
        text = own.GetValueOrDefault(key, text);
        return true;
    }

    private static Dictionary<string, string?> Load(string path)
    {
        if (!File.Exists(path)) return [];
        try
        {
            var options = new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };
            using var document = JsonDocument.Parse(File.ReadAllBytes(path), options);
            // Lists and objects are handed on as JSON.
            return document.RootElement.EnumerateObject().ToDictionary(entry => entry.Name, entry => entry.Value.ValueKind switch
            {
                JsonValueKind.Null => null,
                JsonValueKind.String => entry.Value.GetString(),
                _ => entry.Value.GetRawText(),
            });
        }
        catch (Exception exception)
        {
            LogUtil.LogExceptionAsError(exception, $"The remote values in {path} can't be read; the defaults hold.");
            return [];
        }
    }
}
