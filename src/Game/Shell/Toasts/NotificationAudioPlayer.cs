/*
 * Plays a short tune for each kind of news about other players. Register puts the player and its
 * four tunes into Resources, and each public method loads its tune by name and plays it. Register
 * must therefore have run before the first sound is asked for.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>What is heard when news of other players comes in.</summary>
public interface INotificationAudioPlayer
{
    void ChatMessage();

    void FriendRequest();

    void PlayTogether();

    void FriendOnline();
}

/// <summary>A few bars of rosewood each: the more the news asks of the player, the more of them.</summary>
public sealed class NotificationAudioPlayer : INotificationAudioPlayer
{
    public const string Path = "NotificationAudioPlayer";

    private const string Folder = "Sounds/News/";

    // In swings a second.
    private const float G4 = 392, B4 = 493.9f, D5 = 587.3f, E5 = 659.3f, G5 = 784, A5 = 880;

    public static void Register()
    {
        Resources.Register(Path, static () => new NotificationAudioPlayer());
        // The name of the method serves as the name of the tune both here and in Play, so the two
        // can't drift apart when a method is renamed.
        RegisterTune(nameof(ChatMessage), Loudness.Soft, step: 0.06f, E5, A5);
        RegisterTune(nameof(FriendOnline), Loudness.Soft, step: 0.16f, D5, B4);
        RegisterTune(nameof(FriendRequest), Loudness.Usual, step: 0.11f, B4, D5, G5);
        RegisterTune(nameof(PlayTogether), Loudness.Usual, step: 0.1f, G4, D5, G4, D5, G5);
    }

    public void ChatMessage() => Play(nameof(ChatMessage));

    public void FriendRequest() => Play(nameof(FriendRequest));

    public void PlayTogether() => Play(nameof(PlayTogether));

    public void FriendOnline() => Play(nameof(FriendOnline));

    private static void Play(string name) => Resources.Load<AudioUnit>(Folder + name)!.Play();

    /// <summary>
    /// The length leaves 0.9 s after the last step for the sound to die away: PlayTogether has 5
    /// notes of 0.1 s, so 1.4 s in all.
    /// </summary>
    private static void RegisterTune(string name, float loudness, float step, params float[] notes) =>
        Resources.Register(Folder + name, () => GameSoundRecipes.Melody(name, (notes.Length * step) + 0.9f, loudness, sound =>
        {
            // Notes start one step apart, for FriendRequest at 0, 0.11 and 0.22 s, and the last is
            // struck harder so that the tune comes to rest on it.
            foreach (var (index, note) in notes.Index()) sound.Strike(Body.Bar, note, index * step, index == notes.Length - 1 ? 1 : 0.7f);
            return sound.Room(0.08f);
        }));
}
