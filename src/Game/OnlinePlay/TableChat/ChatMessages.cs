using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>What can be said at a table beside emotes, by the keys that travel.</summary>
public static class ChatMessages
{
    public static readonly IReadOnlyList<(string Key, string TextKey, bool HasButton)> Phrases =
    [
        ("HELLO_1", LocKey.CHAT_PREDEFINED_HELLO, true), ("GOODLUCK_1", LocKey.CHAT_PREDEFINED_GOODLUCK, true),
        ("THANK_YOU_1", LocKey.CHAT_PREDEFINED_THANK_YOU, true), ("WP_1", LocKey.CHAT_PREDEFINED_WP, true),
        ("SORRY_1", LocKey.CHAT_PREDEFINED_SORRY, true), ("GG_1", LocKey.CHAT_PREDEFINED_GG, true),
        ("BYE_1", LocKey.CHAT_PREDEFINED_BYE, false),
    ];

    public static readonly IReadOnlyList<(string Key, Thing Picture)> Reactions =
    [
        ("SPECTATOR_LIKE", ReactionArt.Like), ("SPECTATOR_HEART", EmoteParts.Heart), ("SPECTATOR_LAUGHING", ReactionArt.Laughing),
        ("SPECTATOR_SHOCKED_2", ReactionArt.Shocked), ("SPECTATOR_CRYING", ReactionArt.Crying), ("SPECTATOR_ANGRY_3", ReactionArt.Angry),
    ];

    /// <summary>In the player's language; none for a key that is no phrase.</summary>
    public static string? FindPhrase(string? key) =>
        Phrases.FirstOrDefault(phrase => phrase.Key == key).TextKey is { } textKey ? Translator.T(textKey) : null;

    public static Thing? FindReaction(string? key) => Reactions.FirstOrDefault(reaction => reaction.Key == key).Picture;
}
