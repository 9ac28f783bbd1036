using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;
using WireRecords;

namespace LocalServer;

/// <summary>For a type that was renamed after it had been stored.</summary>
[AttributeUsage(AttributeTargets.Class)]
internal sealed class StoredAsAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <summary>
/// How shelves and errands are stored: as JSON, under the name of their type. Who renames the type says the old name with
/// <see cref="StoredAsAttribute"/>, or what is stored is lost.
/// </summary>
internal static class Documents
{
    private static readonly JsonSerializerOptions Options = new() { IncludeFields = true, Converters = { new RecordsAsBytes() } };

    public static string NameOf(Type type) => type.GetCustomAttribute<StoredAsAttribute>()?.Name
        ?? (type.DeclaringType is { } outer ? $"{outer.Name}.{type.Name}" : type.Name);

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
