/*
 * Describes the types of the schema to the emitters, by their names in the schema and in C#.
 * Simple types come ready-made from Basic; enumerations, structs, lists and maps are built by the
 * factory methods, as the constructor is private. Lists and maps put their names together from
 * those of their parts, so nesting works to any depth.
 */
namespace Generators;

/// <summary>
/// Code passes most of these names on as text, so renaming a member changes what is generated.
/// </summary>
internal enum WireKind
{
    Bool,
    Byte,
    I16,
    I32,
    I64,
    Double,
    String,
    Binary,
    Enum,
    Struct,
    List,
    Map,
}

/// <summary>A type of the schema, looked up, with what generated code needs to know of it.</summary>
internal sealed class WireType
{
    public static readonly IReadOnlyDictionary<string, WireType> Basic = new Dictionary<string, WireType>
    {
        ["bool"] = new(WireKind.Bool, "bool", "bool"),
        ["i8"] = new(WireKind.Byte, "i8", "sbyte"),
        ["i16"] = new(WireKind.I16, "i16", "short"),
        ["i32"] = new(WireKind.I32, "i32", "int"),
        ["i64"] = new(WireKind.I64, "i64", "long"),
        ["double"] = new(WireKind.Double, "double", "double"),
        ["string"] = new(WireKind.String, "string", "string"),
        ["binary"] = new(WireKind.Binary, "binary", "byte[]"),
    };

    /// <summary>
    /// With global:: in front, no namespace near the generated code can hide the real one.
    /// </summary>
    private const string Collections = "global::System.Collections.Generic.";

    /// <summary>
    /// Definition stays null except for enumerations and structs. Parts is empty except for a list,
    /// with one, and a map, with two, the key first.
    /// </summary>
    private WireType(WireKind kind, string schemaName, string clrName, IdlNamed? definition = null, params WireType[] parts)
    {
        Kind = kind;
        SchemaName = schemaName;
        ClrName = clrName;
        Definition = definition;
        Parts = parts;
    }

    public WireKind Kind { get; }
    public string SchemaName { get; }
    public string ClrName { get; }

    /// <summary>The record or enumeration.</summary>
    public IdlNamed? Definition { get; }

    /// <summary>A list's element, or a map's key and value.</summary>
    public IReadOnlyList<WireType> Parts { get; }

    /// <summary>
    /// True for the kinds whose C# type is a reference type. A kind added later counts as not
    /// nullable until it is named here.
    /// </summary>
    public bool CanBeNull => Kind is WireKind.String or WireKind.Binary or WireKind.Struct or WireKind.List or WireKind.Map;

    /// <summary>The member of `TType` that stands in headers.</summary>
    public string Code => Kind switch
    {
        WireKind.Enum => "I32",
        WireKind.Binary => "String",
        _ => Kind.ToString(),
    };

    public static WireType Enum(string schemaName, string clrName, IdlEnum definition) => new(WireKind.Enum, schemaName, clrName, definition);

    public static WireType Struct(string schemaName, string clrName, IdlStruct definition) => new(WireKind.Struct, schemaName, clrName, definition);

    /// <summary>
    /// Each call makes a new object, and equality is by reference, so two lists of i32 are not
    /// equal. A list of i32 is "list&lt;i32&gt;" in the schema and
    /// "global::System.Collections.Generic.List&lt;int&gt;" in C#.
    /// </summary>
    public static WireType List(WireType element) =>
        new(WireKind.List, $"list<{element.SchemaName}>", $"{Collections}List<{element.ClrName}>", null, element);

    public static WireType Map(WireType key, WireType value) =>
        new(WireKind.Map, $"map<{key.SchemaName},{value.SchemaName}>", $"{Collections}Dictionary<{key.ClrName}, {value.ClrName}>", null, key, value);
}
