using System.Text.Json;
using Engine;

namespace Externals;

/// <summary>
/// Remote values from a file in the data folder: one JSON object from key to value. Where it is missing, all defaults hold.
/// </summary>
public sealed class LocalRemoteConfig : IRemoteConfigService
{
    private const string FileName = "remote-config.json";

    private Dictionary<string, string?> values = [];

    public IReadOnlyCollection<string> Keys => values.Keys;

    public Task<bool> CheckAndFixDependenciesAsync() => Task.Run(() =>
    {
        Load();
        return true;
    });

    public Task FetchAndActivateAsync() => Task.CompletedTask;

    public string? GetRemoteValue(string key) => values.GetValueOrDefault(key);

    private void Load()
    {
        var path = DataFolder.PathOf(FileName);
        if (!File.Exists(path)) return;
        try
        {
            var options = new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };
            using var document = JsonDocument.Parse(File.ReadAllBytes(path), options);
            // Lists and objects are handed on as JSON.
            values = document.RootElement.EnumerateObject().ToDictionary(entry => entry.Name, entry => entry.Value.ValueKind switch
            {
                JsonValueKind.Null => null,
                JsonValueKind.String => entry.Value.GetString(),
                _ => entry.Value.GetRawText(),
            });
        }
        catch (Exception exception)
        {
            LogUtil.LogExceptionAsError(exception, $"The remote values in {path} can't be read; the defaults hold.");
        }
    }
}
