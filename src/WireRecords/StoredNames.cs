/*
 * Hooks into System.Text.Json so that properties and enum members are stored under their
 * attribute's name instead of the one in the code. WithStoredNames installs two things: a modifier
 * that renames properties while a type's contract is built, and a converter factory for enums with
 * renamed members. Both look up attributes through NameIn. Of and Find translate between member
 * and text through one table per enum, and the converter uses them for dictionary keys.
 */
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace WireRecords;

/// <summary>Teaches a serializer the names of <see cref="StoredAsAttribute"/>.</summary>
public static class StoredNames
{
    /// <summary>
    /// Changes the options it is given and returns the same object. Call it before their first use,
    /// since the serializer locks them then.
    /// </summary>
    public static JsonSerializerOptions WithStoredNames(this JsonSerializerOptions options)
    {
        options.TypeInfoResolver = (options.TypeInfoResolver ?? new DefaultJsonTypeInfoResolver()).WithAddedModifier(NameProperties);
        options.Converters.Add(new RenamedMembers());
        return options;
    }

    /// <summary>Of an enum's member, where it is stored as a text.</summary>
    public static string Of<T>(T member) where T : struct, Enum => Members<T>.Names.GetValueOrDefault(member) ?? member.ToString();

    /// <summary>Null for a text that no member is stored as.</summary>
    public static T? Find<T>(string? name) where T : struct, Enum
    {
        foreach (var (member, stored) in Members<T>.Names)
        {
            if (stored == name) return member;
        }
        return null;
    }

    /// <summary>
    /// The attribute may stand on the property or on the constructor parameter bound to it; the
    /// property's own wins. A name set here bypasses the naming policy, so the policy is applied by
    /// hand: under camel case "Logbook" becomes "logbook".
    /// </summary>
    private static void NameProperties(JsonTypeInfo type)
    {
        foreach (var property in type.Properties)
        {
            if ((NameIn(property.AttributeProvider) ?? NameIn(property.AssociatedParameter?.AttributeProvider)) is { } name)
                property.Name = type.Options.PropertyNamingPolicy?.ConvertName(name) ?? name;
        }
    }

    private static string? NameIn(ICustomAttributeProvider? thing) =>
        thing?.GetCustomAttributes(typeof(StoredAsAttribute), inherit: false) is [StoredAsAttribute stored, ..] ? stored.Name : null;

    private static class Members<T> where T : struct, Enum
    {
        /// <summary>
        /// Two members may share one value, which would be a duplicate key; only the first that
        /// reflection returns stays, and Find doesn't know the other's name.
        /// </summary>
        public static readonly Dictionary<T, string> Names = typeof(T).GetFields(BindingFlags.Public | BindingFlags.Static)
            .DistinctBy(field => field.GetValue(null))
            .ToDictionary(field => (T)field.GetValue(null)!, field => NameIn(field) ?? field.Name);
    }

    /// <summary>An enum is a number, but as the key of a dictionary it is a text.</summary>
    private sealed class RenamedMembers : JsonConverterFactory
    {
        /// <summary>
        /// Enums without a renamed member are left to the serializer's other converters.
        /// </summary>
        public override bool CanConvert(Type typeToConvert) =>
            typeToConvert.IsEnum && typeToConvert.GetFields().Any(member => member.IsDefined(typeof(StoredAsAttribute)));

        public override JsonConverter CreateConverter(Type typeToConvert, JsonSerializerOptions options) =>
            (JsonConverter)Activator.CreateInstance(typeof(RenamedMember<>).MakeGenericType(typeToConvert))!;
    }

    private sealed class RenamedMember<T> : JsonConverter<T> where T : struct, Enum
    {
        public override T Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            (T)Enum.ToObject(typeToConvert, reader.GetInt64());

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
            writer.WriteNumberValue(Convert.ToInt64(value, null));

        /// <summary>
        /// A text that no member is stored as fails the whole read.
        /// </summary>
        public override T ReadAsPropertyName(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            Find<T>(reader.GetString()) ?? throw new JsonException($"{typeof(T).Name} has no such member.");

        public override void WriteAsPropertyName(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
            writer.WritePropertyName(Of(value));
    }
}
