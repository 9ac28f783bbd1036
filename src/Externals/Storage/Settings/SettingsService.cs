using DataLocal;

namespace Externals;

/// <summary>The player's choices on this device. Every change is saved at once and told to whoever follows it.</summary>
public sealed class SettingsService
{
    public const string Key = "Settings";

    private Settings settings = StoredRecord.Load<Settings>(Key);

    /// <summary>After every change, also one that left all values as they were.</summary>
    public event Action? OnSettingsChanged;

    /// <summary>To be read only: it doesn't notice what others write into it.</summary>
    public Settings Settings => settings;

    public bool MenuMusicEnabled
    {
        get => settings.MenuMusicEnabled;
        set => Modify(settings => settings.MenuMusicEnabled = value);
    }

    public bool SoundFXEnabled
    {
        get => settings.SoundFXEnabled;
        set => Modify(settings => settings.SoundFXEnabled = value);
    }

    public bool GameAmbienceSoundEnabled
    {
        get => settings.GameAmbienceSoundEnabled;
        set => Modify(settings => settings.GameAmbienceSoundEnabled = value);
    }

    public bool LowPowerModeEnabled
    {
        get => settings.LowPowerMode;
        set => Modify(settings => settings.LowPowerMode = value);
    }

    /// <summary>Shows which checkers can be moved.</summary>
    public bool CheckerHighlightEnabled
    {
        get => settings.CheckerHighlight;
        set => Modify(settings => settings.CheckerHighlight = value);
    }

    /// <summary>The player has the white checkers.</summary>
    public bool CheckerColor
    {
        get => settings.CheckerColor;
        set => Modify(settings => settings.CheckerColor = value);
    }

    public bool PersonalizedAds
    {
        get => settings.PersonalizedAds;
        set => Modify(settings => settings.PersonalizedAds = value);
    }

    /// <summary>Tells when a friend comes online.</summary>
    public bool FriendOnlinePopup
    {
        get => settings.FriendOnlinePopup;
        set => Modify(settings => settings.FriendOnlinePopup = value);
    }

    /// <summary>The opponent's choice of a board may change the table's look during a game.</summary>
    public bool AllowSwitchingBoards
    {
        get => settings.AllowSwitchingBoards;
        set => Modify(settings => settings.AllowSwitchingBoards = value);
    }

    public bool HapticFeedbackEnabled
    {
        get => settings.HapticFeedbackEnabled;
        set => Modify(settings => settings.HapticFeedbackEnabled = value);
    }

    public void Modify(Action<Settings> change)
    {
        change(settings);
        StoredRecord.Save(Key, settings);
        OnSettingsChanged?.Invoke();
    }

    /// <summary>Back to the defaults for the next start; until then nobody is told.</summary>
    public void ResetDataCAUTION()
    {
        settings = new Settings();
        StoredRecord.Save(Key, settings);
    }
}
