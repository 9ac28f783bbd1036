using System.Text.Json;
using DataMainServer.PrivateChat;
using WireRecords;

namespace LocalServer;

/// <summary>A message that is data and not words. The server passes it on as it is, and only looks what it holds.</summary>
public static class RichMessage
{
    public const string Marker = "%!Z@U#V$O%";

    private const CustomJsonType Unreadable = (CustomJsonType)(-1);

    /// <summary>Null for plain words.</summary>
    public static CustomJsonType? KindOf(string text) => text.StartsWith(Marker, StringComparison.Ordinal)
        ? Read(text, static body => (CustomJsonType?)body.GetProperty("type").GetInt32()) ?? Unreadable
        : null;

    /// <summary>The key of what stands for it in a list or a push message. The sender's name is the text's value.</summary>
    public static string SummaryOf(CustomJsonType kind) => kind switch
    {
        CustomJsonType.IMAGE => "USER_SENT_YOU_AN_IMAGE",
        CustomJsonType.ANIMATED_EMOTE => "USER_SENT_YOU_AN_EMOTE",
        CustomJsonType.VOICE => "USER_SENT_YOU_A_VOICE_MESSAGE",
        CustomJsonType.CLUB_JOIN_SUGGESTION => "USER_SENT_CLUB_INVITATION",
        _ => "USER_SENT_YOU_SOMETHING",
    };

    /// <summary>Its name; null for any other message.</summary>
    public static string? EmoteIn(string text) => KindOf(text) == CustomJsonType.ANIMATED_EMOTE
        ? Read(text, static body => Records.Read<AnimatedEmoteData>(body.GetProperty("dataRaw").GetBytesFromBase64()).EmoteName)
        : null;

    private static T? Read<T>(string text, Func<JsonElement, T> read)
    {
        try
        {
            using var body = JsonDocument.Parse(text[Marker.Length..]);
            return read(body.RootElement);
        }
        catch (Exception exception) when (
            exception is JsonException or KeyNotFoundException or InvalidOperationException or FormatException or TProtocolException)
        {
            return default;
        }
    }
}
