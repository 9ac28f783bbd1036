using System.Text;
using System.Text.Json;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// Where the tokens lie: a file that only the player can read, one for each server, because a sign-in sends them all. They are all
/// that leads to a guest's account, so there are two copies, and what can't be read is never written over.
/// </summary>
public sealed class TokenFile(ServerAddress server)
{
    /// <summary>Under this key they once stood among the preferences.</summary>
    private const string TokensDataKey = "TokensDataKey";

    private bool isInTheWay;

    public string Path { get; } = DataFolder.PathOf($"tokens{server.Mark}.json");

    public TokensData Load()
    {
        LogUtil.Log_OnlyDebugBuilds("AuthTokens: Load");
        try
        {
            MoveOutOfPreferences();
            return SafeFile.ReadEither(Path, static content =>
                JsonSerializer.Deserialize(content, TokensJson.Default.TokensData) is { } tokens
                && tokens.AuthTokens.TrueForAll(static entry => entry is not null) ? tokens : throw new JsonException()) ?? new();
        }
        catch (Exception exception) when (IsOfDisk(exception))
        {
            isInTheWay = true;
            LogUtil.LogExceptionAsError(exception, "The account tokens can't be read, and none are saved until the next start.");
            return new();
        }
    }

    /// <summary>False when they will be gone with the program.</summary>
    public bool Save(TokensData tokens)
    {
        LogUtil.Log_OnlyDebugBuilds("AuthTokens: Save");
        if (isInTheWay) return false;
        try
        {
            SafeFile.WriteTwice(Path, JsonSerializer.SerializeToUtf8Bytes(tokens, TokensJson.Default.TokensData));
            return true;
        }
        catch (Exception exception) when (IsOfDisk(exception))
        {
            LogUtil.LogExceptionAsError(exception, "The account tokens can't be saved.");
            return false;
        }
    }

    private static bool IsOfDisk(Exception exception) => exception is IOException or UnauthorizedAccessException;

    private void MoveOutOfPreferences()
    {
        if (!server.IsOwn || File.Exists(Path) || ZuvoPlayerPrefs.GetString(TokensDataKey) is not { Length: > 0 } text) return;
        SafeFile.WriteTwice(Path, Encoding.UTF8.GetBytes(text));
        ZuvoPlayerPrefs.DeleteKey(TokensDataKey);
        ZuvoPlayerPrefs.Save();
    }
}
