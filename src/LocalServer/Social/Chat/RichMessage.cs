using System.Text.Json;
using DataMainServer.PrivateChat;

namespace LocalServer;

/// <summary>A message that is data and not words. The server passes it on as it is, and only looks what kind it is.</summary>
public static class RichMessage
{
    public const string Marker = "%!Z@U#V$O%";

    private const CustomJsonType Unreadable = (CustomJsonType)(-1);

    /// <summary>Null for plain words.</summary>
    public static CustomJsonType? KindOf(string text)
    {
        if (!text.StartsWith(Marker, StringComparison.Ordinal)) return null;
        try
        {
            using var body = JsonDocument.Parse(text[Marker.Length..]);
            return (CustomJsonType)body.RootElement.GetProperty("type").GetInt32();
        }
        catch (Exception exception) when (
            exception is JsonException or KeyNotFoundException or InvalidOperationException or FormatException)
        {
            return Unreadable;
        }
    }
}
