using System.Text;
using System.Text.Json;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// Where the tokens lie: a file that only the player can read, one for each server, because a sign-in sends them all. They are all
/// that leads to a guest's account, so what can't be read is never written over.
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
            if (!File.Exists(Path)) return new();
            var tokens = JsonSerializer.Deserialize(File.ReadAllBytes(Path), TokensJson.Default.TokensData);
            return tokens is not null && tokens.AuthTokens.TrueForAll(static entry => entry is not null)
                ? tokens : throw new JsonException();
        }
        catch (Exception exception) when (exception is JsonException || IsOfDisk(exception))
        {
            // The exception's own words may quote the file.
            LogUtil.LogError($"The account tokens can't be read ({exception.GetType().Name}).");
            SetAside();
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
            SafeFile.Write(Path, JsonSerializer.SerializeToUtf8Bytes(tokens, TokensJson.Default.TokensData));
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
        SafeFile.Write(Path, Encoding.UTF8.GetBytes(text));
        ZuvoPlayerPrefs.DeleteKey(TokensDataKey);
        ZuvoPlayerPrefs.Save();
    }

    private void SetAside()
    {
        try
        {
            LogUtil.LogWarning($"They are kept as {SafeFile.SetAside(Path)}");
        }
        catch (Exception exception) when (IsOfDisk(exception))
        {
            isInTheWay = true;
            LogUtil.LogExceptionAsError(exception, "Nor can they be set aside: no tokens are saved until the next start.");
        }
    }
}
