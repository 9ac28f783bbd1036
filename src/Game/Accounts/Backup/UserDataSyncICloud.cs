using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// Keeps a copy of the tokens in a folder that the player has synchronised, so that a new installation finds the accounts again.
/// The copy never overrides a device that has tokens of its own.
/// </summary>
public sealed class UserDataSyncICloud(AuthTokenStorage tokenStorage, MainServerConnection mainServer, ServerAddress server) : IInitializable
{
    private const float WatchSeconds = 5;

    private DateTime seenWrite;
    private bool isRestoring, isReset;

    /// <summary>Without one there is no backup.</summary>
    public static string? Folder { get; set; }

    private string Entry { get; } = Path.Combine(
        Folder!, server.Mark == "-staging" ? "STAGING__userdata" : "userdata" + server.Mark);

    public void Initialize()
    {
        Watch();
        tokenStorage.OnTokensListChanged += () => Run.NextFrame(() => Guarded(Upload));
        Guarded(Upload);
    }

    public void WARNING_ResetICloudBackup()
    {
        isReset = true;
        Guarded(() => SafeFile.Write(Entry, []));
    }

    private static void Guarded(Action access)
    {
        try
        {
            access();
        }
        catch (Exception exception)
            when (exception is IOException or UnauthorizedAccessException or JsonException or InvalidOperationException)
        {
            // Only the type is logged: the message may quote the file.
            LogUtil.LogError($"Exception occured in the backup ({exception.GetType().Name}).");
        }
    }

    private void Watch()
    {
        Guarded(Load);
        Run.After(WatchSeconds, Watch);
    }

    private string Read() => File.Exists(Entry) ? File.ReadAllText(Entry) : "";

    private void Load()
    {
        var written = File.GetLastWriteTimeUtc(Entry);
        if (written == seenWrite || isRestoring || tokenStorage.HasAnyAuthToken) return;
        seenWrite = written;
        if (Read() is not { Length: > 0 } text || JsonNode.Parse(text)?["AuthTokens"] is not JsonArray { Count: > 0 } stored) return;
        string[] tokens = [.. stored.Select(static token => (string?)token).OfType<string>()];
        LogUtil.LogWarning($"Restoring {tokens.Length} AuthTokens from the backup.");
        if (!mainServer.IsConnected)
        {
            tokenStorage.RestoreTokensFromBackup(tokens);
            return;
        }
        // A guest is being made. Its token must not replace the backup.
        isRestoring = true;
        mainServer.RunAfterAuthentication(() =>
        {
            isRestoring = false;
            tokenStorage.RestoreTokensFromBackup(tokens);
            mainServer.Disconnect();
        });
    }

    private void Upload()
    {
        if (isRestoring || isReset || tokenStorage.GetTokensForAuthentication() is not { Count: > 0 } tokens) return;
        string text = new JsonObject { ["AuthTokens"] = new JsonArray([.. tokens.Select(static token => (JsonNode)token)]) }.ToJsonString();
        if (Read() != text) SafeFile.Write(Entry, System.Text.Encoding.UTF8.GetBytes(text));
    }
}
