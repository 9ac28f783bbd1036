using System.Text.Json;
using System.Text.Json.Serialization;
using Externals;
using WireRecords;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>Where the player stood in a competition before his last game, and how that game ended.</summary>
public abstract class Standing
{
    /// <summary>A game has ended since the competition's screen last looked.</summary>
    [JsonPropertyOrder(-2)]
    public bool HasLastMatchResult { get; set; }

    [JsonPropertyOrder(-1)]
    public bool LastMatchWon { get; set; }

    protected static byte[]? Write(TBase? record) => record is null ? null : NetworkUtil.SerializeThrift(record);

    protected static T? Read<T>(byte[]? bytes) where T : class, TBase, new() =>
        bytes is null ? null : NetworkUtil.DeserializeThrift<T>(bytes);
}

/// <summary>Holds a standing, and keeps it on the device while a game is on that a restart may interrupt.</summary>
public abstract class StandingProvider<TData>(string keyPrefix, UserRepStorage userRepresentation) where TData : Standing, new()
{
    private static readonly JsonSerializerOptions Format =
        new JsonSerializerOptions { DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull }.WithStoredNames();

    public TData Data { get; private set; } = new();

    private string Key => keyPrefix + userRepresentation.UserRepData?.UserId;

    public bool HasRestorationData() => ZuvoPlayerPrefs.HasKey(Key);

    public void SaveRestorationData()
    {
        ZuvoPlayerPrefs.SetString(Key, JsonSerializer.Serialize(Data, Format));
        ZuvoPlayerPrefs.Save();
    }

    /// <summary>What can't be read is discarded.</summary>
    public void RestoreData()
    {
        try
        {
            Data = JsonSerializer.Deserialize<TData>(ZuvoPlayerPrefs.GetString(Key), Format) ?? new();
        }
        catch (Exception exception)
        {
            LogUtil.LogException(exception, "The stored standing can't be read.");
            RemoveRestorationData();
        }
    }

    public void RemoveRestorationData()
    {
        ZuvoPlayerPrefs.DeleteKey(Key);
        ZuvoPlayerPrefs.Save();
    }

    /// <summary>A result that no screen has shown yet is newer than what was stored before its game.</summary>
    /// <param name="keep">Its game is still on.</param>
    public void RestoreAtSignIn(bool keep)
    {
        if (!HasRestorationData()) return;
        if (!Data.HasLastMatchResult) RestoreData();
        if (!keep) RemoveRestorationData();
    }
}
