/*
 * Keeps two chat preferences in the player prefs, both on by default, and ties them to two
 * toggles. The static properties ask the store at each read, so the chat display follows a change
 * from the next message on.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>The two switches by which a player has his peace at the table.</summary>
public sealed class PredefinedChatSettings : Component
{
    private const string RECEIVE_EMOTICONS_KEY = "RECEIVE_EMOTICONS_KEY", EMOTICON_SOUNDS_KEY = "EMOTICON_SOUNDS_KEY";

    /// <summary>What others say is shown.</summary>
    public static bool ReceiveEmoticons
    {
        get => ZuvoPlayerPrefs.GetBool(RECEIVE_EMOTICONS_KEY, true);
        set => Store(RECEIVE_EMOTICONS_KEY, value);
    }

    public static bool EmoticonSounds
    {
        get => ZuvoPlayerPrefs.GetBool(EMOTICON_SOUNDS_KEY, true);
        set => Store(EMOTICON_SOUNDS_KEY, value);
    }

    public required Toggle ReceiveToggle { get; init; }

    public required Toggle SoundsToggle { get; init; }

    protected override void OnStarted()
    {
        // Sounds can be switched only while messages are received. Turning those off locks the
        // second toggle but leaves its stored value as it was.
        ReceiveToggle.SetQuietly(SoundsToggle.Interactable = ReceiveEmoticons);
        SoundsToggle.SetQuietly(EmoticonSounds);
        ReceiveToggle.ValueChanged += isOn => SoundsToggle.Interactable = ReceiveEmoticons = isOn;
        SoundsToggle.ValueChanged += static isOn => EmoticonSounds = isOn;
    }

    private static void Store(string key, bool value)
    {
        ZuvoPlayerPrefs.SetBool(key, value);
        ZuvoPlayerPrefs.Save();
    }
}
