using System.Text.Json;
using System.Text.Json.Serialization;
using WireRecords;

namespace LocalServer;

/// <summary>How shelves and errands are stored: as JSON, under the name of their type. Renaming the type orphans what is stored.</summary>
internal static class Documents
{
    private static readonly JsonSerializerOptions Options = new() { IncludeFields = true, Converters = { new RecordsAsBytes() } };

    public static string NameOf(Type type) => type.DeclaringType is { } outer ? $"{outer.Name}.{type.Name}" : type.Name;

    public static string Write<T>(T document) => JsonSerializer.Serialize(document, Options);

    public static T Read<T>(string json) => (T)Read(typeof(T), json);

    public static object Read(Type type, string json) => JsonSerializer.Deserialize(json, type, Options)!;

    /// <summary>Only their own format knows which fields of a wire record are absent.</summary>
    private sealed class RecordsAsBytes : JsonConverterFactory
    {
        public override bool CanConvert(Type typeToConvert) => typeToConvert.IsAssignableTo(typeof(TBase));

        public override JsonConverter CreateConverter(Type typeToConvert, JsonSerializerOptions options) =>
            (JsonConverter)Activator.CreateInstance(typeof(RecordAsBytes<>).MakeGenericType(typeToConvert))!;
    }

    private sealed class RecordAsBytes<T> : JsonConverter<T> where T : TBase, new()
    {
        public override T Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            Records.Read<T>(reader.GetBytesFromBase64());

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
            writer.WriteBase64StringValue(value.ToBytes());
    }
}
