using Externals;

namespace Game;

/// <summary>
/// Holds the present online game, and stores it for the case that the program ends before the game does. Each account has a
/// place of its own.
/// </summary>
public sealed class NetworkGameDataProvider(UserRepStorage userRepStorage)
{
    private const string NETWORK_GAME_DATA_KEY = "NETWORK_GAME_DATA_KEY_";

    public NetworkGameData Data { get; private set; } = new();

    public string NetworkGameDataKey => NETWORK_GAME_DATA_KEY + userRepStorage.UserRepData?.UserId;

    public void SaveRestorationData()
    {
        ZuvoPlayerPrefs.SetString(NetworkGameDataKey, Data.ToJson());
        ZuvoPlayerPrefs.Save();
    }

    /// <summary>What can't be read is no game: it is told, and the player goes on without it.</summary>
    public void RestoreData()
    {
        try
        {
            Data = NetworkGameData.FromJson(ZuvoPlayerPrefs.GetString(NetworkGameDataKey));
        }
        catch (Exception exception)
        {
            LogUtil.LogException(exception, "The stored game can't be read.");
            Data = new NetworkGameData();
        }
    }

    public void RemoveRestorationData()
    {
        ZuvoPlayerPrefs.DeleteKey(NetworkGameDataKey);
        ZuvoPlayerPrefs.Save();
    }

    public bool HasRestorationData() => ZuvoPlayerPrefs.HasKey(NetworkGameDataKey);
}
