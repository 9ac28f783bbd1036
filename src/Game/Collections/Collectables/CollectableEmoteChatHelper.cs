/*
 * Converts emotes to chat text and back, with one name table for private chats and one for chats
 * in a game. Write and Read do the work for both, and the public methods only choose the table,
 * which must be the same in both directions. Text that leads to no known emote gives false and
 * null.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using DataMainServer.CollectablesService;
using Externals;

namespace Game;

/// <summary>An emote as the text that travels in a chat. The first emotes keep the names by which older programs know them.</summary>
public static class CollectableEmoteChatHelper
{
    public const string EmotePrefix = "Emote_";

    private static readonly Dictionary<int, string> PrivateChatNames = new()
    {
        [10] = "Angry1", [11] = "Crying1", [12] = "Kiss1", [13] = "ROTFL1", [14] = "Shocked1", [15] = "Sleeping1",
    };

    /// <summary>
    /// The place in the array is the emote's id: ANGRY_1 is 0 and ANIM_SLEEPING_1 is 15. Inserting
    /// or moving a name would change the meaning of those after it.
    /// </summary>
    private static readonly Dictionary<int, string> InGameNames = new[]
    {
        "ANGRY_1", "ANGRY_2", "COOL_1", "CRYING_1", "HAPPY_1", "HAPPY_2", "INLOVE_1", "RICH_1", "SHOCKED_1", "SLEEPING_1",
        "ANIM_ANGRY_1", "ANIM_CRYING_1", "ANIM_KISS_1", "ANIM_ROTFL_1", "ANIM_SHOCKED_1", "ANIM_SLEEPING_1",
    }.Index().ToDictionary();

    public static string GetPrivateChatEmoteStringData(CollectableEmote emote) => Write(emote, PrivateChatNames);

    public static string GetInGameChatEmoteStringData(CollectableEmote emote) => Write(emote, InGameNames);

    public static bool TryParseEmotePrivateChat(string? emoteData, CollectableProvider provider,
        [NotNullWhen(true)] out CollectableEmote? emote) =>
        (emote = Read(emoteData, PrivateChatNames, provider)) is not null;

    public static bool TryParseEmoteInGameChat(string? emoteData, CollectableProvider provider,
        [NotNullWhen(true)] out CollectableEmote? emote) =>
        (emote = Read(emoteData, InGameNames, provider)) is not null;

    /// <summary>
    /// Emote 12 becomes Kiss1 in a private chat and ANIM_KISS_1 in a game; 16 is in neither table
    /// and becomes Emote_16 in both.
    /// </summary>
    private static string Write(CollectableEmote emote, Dictionary<int, string> names) =>
        names.GetValueOrDefault(emote.Id) ?? EmotePrefix + emote.Id.ToString(CultureInfo.InvariantCulture);

    private static CollectableEmote? Read(string? text, Dictionary<int, string> names, CollectableProvider provider)
    {
        if (text is null || IdOf(text, names) is not { } id) return null;
        var item = provider.Get(id, CollectablesServiceConstants.EmotesCollectablesId);
        if (!item.IsKnownToClient) return null;
        if (item is not CollectableEmote) LogUtil.LogError($"Unexpected. Emote {id} is known collectable inside emote collection yet is not an emote.");
        return item as CollectableEmote;
    }

    /// <summary>
    /// Names are compared exactly, upper and lower case included. The prefixed form also works for
    /// an id that has a name, so Emote_12 and Kiss1 both give 12.
    /// </summary>
    private static int? IdOf(string text, Dictionary<int, string> names)
    {
        foreach (var (known, name) in names)
        {
            if (name == text) return known;
        }
        return text.StartsWith(EmotePrefix, StringComparison.Ordinal)
            && int.TryParse(text.AsSpan(EmotePrefix.Length), NumberStyles.Integer, CultureInfo.InvariantCulture, out int id) ? id : null;
    }
}
