/*
 * Reduces a club message to one line of text by choosing the first case that fits: system event,
 * deletion notice, written words or attachment. The formattable methods return a format string in
 * which {0} still awaits the sender, and GetPreview fills it with the isolated name after working
 * out how many characters the words may take.
 */
using DataMainServer.ClubService;
using DataMainServer.PrivateChat;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>A message of a club's chat in one line. In the texts that are "formattable", {0} is the sender's name.</summary>
public static class MessageDataExtensions
{
    /// <summary>
    /// Shared by the name, the separator and the words. The dots that Cut adds come on top of it.
    /// </summary>
    private const int LongestPreview = 25;

    /// <summary>What a player has written is cut; a sentence of the game is not.</summary>
    public static string GetPreview(this MessageData? message, string? userName) => string.Format(
        message.GetPreviewFormattable(Math.Max(0, LongestPreview - Reading.Between.Length - (userName?.Length ?? 0))), Translator.Isolate(userName ?? ""));

    /// <summary>
    /// Without a limit the words are kept whole. The result must go through string.Format even if
    /// no name is wanted, since braces in it are doubled.
    /// </summary>
    public static string GetPreviewFormattable(this MessageData? message, int longest = int.MaxValue)
    {
        switch (message)
        {
            case null: return "";
            // The order of the cases matters: a system message keeps its sentence even when marked
            // deleted, a deleted one never shows its words, and words win over attachments.
            case { Type: not (MessageType.NORMAL or MessageType.ANNOUCEMENT) }: return message.GetSystemMessageStringFormattable();
            case { MessageDeleted: true }: return LocText.MESSAGE_DELETED_BY_ADMIN_TEXT;
            // A brace that a player has written is a brace.
            case { Text: { Length: > 0 } text }: return Reading.Quote("{0}", Cut(text, longest).Replace("{", "{{").Replace("}", "}}"));
            // Only the first attachment is looked at. One that can't be read has no type and falls
            // to the general sentence.
            case { MediaAttachmentsJson: [{ } first, ..] }:
                string key = ChatMessageJson.FromText(first)?.Type switch
                {
                    CustomJsonType.DEPRECATED_IMAGE or CustomJsonType.IMAGE or CustomJsonType.ANIMATED_EMOTE =>
                        LocKey.USER_SENT_YOU_AN_IMAGE,
                    CustomJsonType.VOICE => LocKey.USER_SENT_YOU_A_VOICE_MESSAGE,
                    _ => LocKey.USER_SENT_YOU_SOMETHING,
                };
                return Translator.T(key);
            default:
                LogUtil.LogError("Shouldnt happen");
                return "";
        }
    }

    public static string GetSystemMessageStringFormattable(this MessageData message)
    {
        string? key = message.Type switch
        {
            MessageType.REQUEST_TO_JOIN => LocKey.CLUB_REQUEST_TO_JOIN,
            MessageType.USER_KICKED => LocKey.CLUB_USER_KICKED,
            MessageType.USER_LEFT => LocKey.CLUB_USER_LEFT,
            MessageType.USER_JOINED => LocKey.CLUB_USER_JOINED,
            MessageType.USER_PROMOTED => LocKey.CLUB_USER_PROMOTED,
            MessageType.USER_DEMOTED => LocKey.CLUB_USER_DEMOTED,
            MessageType.TRANSFER_LEADERSHIP_TARGET => LocKey.CLUB_TRANSFER_LEADERSHIP_TARGET,
            MessageType.TRANSFER_LEADERSHIP_SOURCE => LocKey.CLUB_TRANSFER_LEADERSHIP_SOURCE,
            MessageType.USER_REQUEST_REJECTED => LocKey.X_S_REQUEST_HAS_BEEN_REJECTED,
            _ => null,
        };
        // Reached when a caller passes a player's message or a type that the table lacks; the line
        // then stays empty.
        if (key is null) LogUtil.LogError("Expected system message type, got " + message.Type);
        return key is null ? "" : Translator.T(key);
    }

    /// <summary>
    /// Steps back by one where the cut would split a surrogate pair, which would leave half a
    /// character. With a limit of 3, "abcdef" becomes "abc...", and with 0 only the dots remain.
    /// </summary>
    private static string Cut(string text, int longest) => text.Length <= longest ? text
        : text[..(longest > 0 && char.IsHighSurrogate(text[longest - 1]) ? longest - 1 : longest)] + "...";
}
