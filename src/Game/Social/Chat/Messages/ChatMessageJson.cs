using System.Text.Json;
using System.Text.Json.Nodes;
using DataMainServer;
using DataMainServer.PrivateChat;
using Externals;
using WireRecords;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>A message that is data and not words: a marker, and behind it one JSON object.</summary>
public abstract class ChatMessageJsonBase
{
    public const string MESSAGE_WITH_JSON_PREFIX = "%!Z@U#V$O%";

    public static bool StartsWithPrefix(string? text) => text?.StartsWith(MESSAGE_WITH_JSON_PREFIX, StringComparison.Ordinal) == true;

    public string ToMessage() => MESSAGE_WITH_JSON_PREFIX + Serialize();

    public abstract string Serialize();

    /// <summary>What stands for it in a toast or a list.</summary>
    public abstract string GetMessageBody(UserRep? sender);

    /// <summary>Null for plain words, and for whatever a peer has botched.</summary>
    protected static TMessage? Read<TMessage>(string? text, string reader, Func<JsonElement, TMessage> read) where TMessage : class
    {
        if (!StartsWithPrefix(text)) return null;
        try
        {
            using var body = JsonDocument.Parse(text![MESSAGE_WITH_JSON_PREFIX.Length..]);
            return read(body.RootElement);
        }
        catch (Exception exception)
        {
            // The exception's own words would quote the message.
            LogUtil.LogError($"{reader} parse error: {exception.GetType().Name}");
            return null;
        }
    }
}

/// <summary>Of any kind, also of one that only a later version knows.</summary>
public class ChatMessageJson : ChatMessageJsonBase
{
    public required CustomJsonType Type { get; init; }

    public static ChatMessageJson? FromText(string? text) =>
        Read(text, nameof(ChatMessageJson), static body => new ChatMessageJson { Type = TypeOf(body) });

    public override string Serialize() => Members().ToJsonString();

    public override string GetMessageBody(UserRep? sender) => Translator.T(
        Type switch
        {
            CustomJsonType.IMAGE or CustomJsonType.ANIMATED_EMOTE => LocKey.USER_SENT_YOU_AN_IMAGE,
            CustomJsonType.VOICE => LocKey.USER_SENT_YOU_A_VOICE_MESSAGE,
            CustomJsonType.CLUB_JOIN_SUGGESTION => LocKey.USER_SENT_CLUB_INVITATION,
            _ => LocKey.USER_SENT_YOU_SOMETHING,
        },
        sender?.Name ?? "");

    protected static CustomJsonType TypeOf(JsonElement body) => (CustomJsonType)body.GetProperty("type").GetInt32();

    protected virtual JsonObject Members() => new() { ["type"] = (int)Type };
}

/// <summary>A picture or a voice clip, by the address of its upload.</summary>
public sealed class ChatMessageJsonWithUrl : ChatMessageJson
{
    public required string Url { get; init; }

    public static new ChatMessageJsonWithUrl? FromText(string? text) => Read(text, nameof(ChatMessageJsonWithUrl), static body =>
        new ChatMessageJsonWithUrl { Type = TypeOf(body), Url = body.GetProperty("url").GetString() ?? throw new JsonException() });

    protected override JsonObject Members() => new() { ["type"] = (int)Type, ["url"] = Url };
}

/// <summary>An emote or an invitation, as a record of the wire.</summary>
public sealed class ChatMessageJson<T> : ChatMessageJson where T : TBase, new()
{
    public required T DataT { get; init; }

    public byte[] DataRaw => NetworkUtil.SerializeThrift(DataT);

    public static new ChatMessageJson<T>? FromText(string? text) => Read(text, "ChatMessageJson<T>", static body => new ChatMessageJson<T>
    {
        Type = TypeOf(body), DataT = NetworkUtil.DeserializeThrift<T>(body.GetProperty("dataRaw").GetBytesFromBase64()),
    });

    protected override JsonObject Members() => new() { ["type"] = (int)Type, ["dataRaw"] = JsonValue.Create(DataRaw) };
}
