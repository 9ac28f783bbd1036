using Engine;
using Externals;

namespace Game;

/// <summary>In an open chat: a breath for words that leave, a cup set down on its saucer for those that come.</summary>
public static class ChatSounds
{
    public const string Sent = "Sounds/Chat/MessageSent", Received = "Sounds/Chat/MessageReceived";

    public static void Play(string path) => Resources.Load<AudioUnit>(path)!.Play();

    public static void Register()
    {
        Resources.Register(Sent, static () => GameSoundRecipes.Melody("MessageSent", 1, Loudness.Soft, static sound =>
            sound.Breathe(0, 0.14f, from: 700, to: 2400, level: 0.5f).Strike(Body.Bar, 987.8f, at: 0.11f, level: 0.6f).Room(0.06f)));
        Resources.Register(Received, static () => GameSoundRecipes.Melody("MessageReceived", 1, Loudness.Soft, static sound =>
            sound.Strike(Body.Pebble, 1568, level: 0.4f).Strike(Body.Bar, 784, at: 0.07f).Room(0.06f)));
    }
}
