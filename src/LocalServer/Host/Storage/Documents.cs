using System.Collections.Concurrent;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;
using WireRecords;

namespace LocalServer;

/// <summary>Writes and reads shelves, errands and other documents, as JSON. Their type says its name with <see cref="StoredAsAttribute"/>.</summary>
internal static class Documents
{
    internal static readonly JsonSerializerOptions Format =
        new JsonSerializerOptions { IncludeFields = true, Converters = { new RecordsAsBytes() } }.WithStoredNames();

    private static readonly ConcurrentDictionary<Type, string> Names = [];

    /// <exception cref="InvalidOperationException">It has none. That is a mistake in the code, and shows at the start.</exception>
    public static string NameOf(Type type) => Names.GetOrAdd(
        type, static type => type.GetCustomAttribute<StoredAsAttribute>()?.Name ?? throw new InvalidOperationException(
            $"{type} is stored, so it needs a name that outlives any renaming. Write one above it: [StoredAs(\"{Suggested(type)}\")]"));

    public static string Write<T>(T document)
    {
        _ = NameOf(typeof(T));
        return JsonSerializer.Serialize(document, Format);
    }

    /// <exception cref="UnreadableDocument">Another build has written it, or it is damaged.</exception>
    public static T Read<T>(string json) => (T)Read(typeof(T), json);

    /// <summary>Reads a document. If this build can't, it logs that and returns null; a later build may, so keep the document.</summary>
    public static T? Find<T>(string json, ServerLog log) where T : class => (T?)Find(typeof(T), json, log);

    /// <inheritdoc cref="Find{T}"/>
    public static object? Find(Type type, string json, ServerLog log)
    {
        try
        {
            return Read(type, json);
        }
        catch (UnreadableDocument e)
        {
            log.Fault(e.Message);
            return null;
        }
    }

    private static object Read(Type type, string json)
    {
        try
        {
            return JsonSerializer.Deserialize(json, type, Format) ?? throw new JsonException("It is empty.");
        }
        catch (Exception e)
        {
            throw new UnreadableDocument(NameOf(type), e);
        }
    }

    private static string Suggested(Type type) => type.DeclaringType is { } outer ? $"{outer.Name}.{type.Name}" : type.Name;

    /// <summary>Writes wire records in their own format, which knows a field that is absent.</summary>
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

/// <summary>Names the kind of document and of failure. Its content is left out, and so is the cause's message, which may quote it.</summary>
internal sealed class UnreadableDocument(string name, Exception cause)
    : Exception($"A stored {name} can't be read ({cause.GetType().Name}). It is kept for a build that can.");
