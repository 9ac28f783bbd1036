using Externals;

namespace Game;

/// <summary>Two switches for a developer's experiments. Only a debug build keeps them from one start to the next.</summary>
public sealed class DebugPrefsOptions
{
    private const string InstantMatchmakingKey = "INSTANT_MATCHMAKING_WITH_AI_PREFS_KEY", IgnoreCooldownKey = "IGNORE_SWITCH_CD_KEY_PREFS";

    private readonly Dictionary<string, bool> inMemory = [];

    public bool InstantMatchmakingWithAI { get => Get(InstantMatchmakingKey); set => Set(InstantMatchmakingKey, value); }

    public bool IgnoreBoardSwitchCooldown { get => Get(IgnoreCooldownKey); set => Set(IgnoreCooldownKey, value); }

    private bool Get(string key) => BuildFlags.IsDebugBuild ? ZuvoPlayerPrefs.GetBool(key) : inMemory.GetValueOrDefault(key);

    private void Set(string key, bool value)
    {
        if (BuildFlags.IsDebugBuild) ZuvoPlayerPrefs.SetBool(key, value);
        else inMemory[key] = value;
    }
}
