using Microsoft.CodeAnalysis.CSharp;

namespace Generators;

/// <summary>All files of the schema together: finds what a name in one of them means.</summary>
internal sealed class Schema
{
    private readonly Dictionary<string, IdlFile> filesByName = [];
    private readonly Dictionary<(IdlFile, string), WireType> definitions = [];

    public Schema(IEnumerable<IdlFile> files)
    {
        Files = files.OrderBy(file => file.Path, System.StringComparer.Ordinal).ToList();
        foreach (var file in Files)
        {
            filesByName[file.Name] = file;
            foreach (var definition in file.Enums)
                definitions[(file, definition.Name)] = WireType.Enum(definition.Name, FullName(file, definition.Name), definition);
            foreach (var definition in file.Structs)
                definitions[(file, definition.Name)] = WireType.Struct(definition.Name, FullName(file, definition.Name), definition);
        }
    }

    public IReadOnlyList<IdlFile> Files { get; }

    /// <summary>The enumeration that `notification` annotations speak of.</summary>
    public WireType? NotificationKinds => definitions.Values.FirstOrDefault(type => type is { Kind: WireKind.Enum, SchemaName: "PersistentNotificationType" });

    /// <summary>A name as C# takes it.</summary>
    public static string Escaped(string name) => SyntaxFacts.GetKeywordKind(name) == SyntaxKind.None ? name : "@" + name;

    public IdlFile? FileNamed(string name) => filesByName.TryGetValue(name, out var file) ? file : null;

    /// <summary>The record or enumeration itself, or null when nothing has that name.</summary>
    public WireType? Find(IdlFile from, string name)
    {
        var dot = name.IndexOf('.');
        if (dot >= 0)
        {
            var fileName = name.Substring(0, dot);
            if (from.Includes.All(include => include.File != fileName) || FileNamed(fileName) is not { } included)
                return null;
            from = included;
        }
        return definitions.TryGetValue((from, name.Substring(dot + 1)), out var found) ? found : null;
    }

    /// <summary>What a type as written means, or null when something in it is unknown.</summary>
    public WireType? Resolve(IdlFile from, IdlType written)
    {
        var parts = written.Parts.Select(part => Resolve(from, part)).ToList();
        if (parts.Contains(null))
            return null;
        return written.Name switch
        {
            "list" => WireType.List(parts[0]!),
            "map" => WireType.Map(parts[0]!, parts[1]!),
            _ => WireType.Basic.TryGetValue(written.Name, out var basic) ? basic : Find(from, written.Name),
        };
    }

    /// <summary>The C# text of a default or constant, or null when the value doesn't suit the type.</summary>
    public string? Literal(IdlFile from, WireType type, IdlValue value)
    {
        switch (type.Kind, value.Kind)
        {
            case (WireKind.Bool, IdlValueKind.Name) when value.Text is "true" or "false":
                return value.Text;
            case (WireKind.Byte, IdlValueKind.Integer) when sbyte.TryParse(value.Text, out _):
            case (WireKind.I16, IdlValueKind.Integer) when short.TryParse(value.Text, out _):
            case (WireKind.I32, IdlValueKind.Integer) when int.TryParse(value.Text, out _):
            case (WireKind.I64, IdlValueKind.Integer) when long.TryParse(value.Text, out _):
                return value.Text;
            case (WireKind.Double, IdlValueKind.Integer or IdlValueKind.Double):
                return value.Text + "D";
            case (WireKind.String, IdlValueKind.Text):
                return SymbolDisplay.FormatLiteral(value.Text, quote: true);
            case (WireKind.List, IdlValueKind.EmptyList):
            case (WireKind.Map, IdlValueKind.EmptyMap):
            case (WireKind.Struct, IdlValueKind.EmptyMap):
                return $"new {type.ClrName}()";
            case (WireKind.Enum, IdlValueKind.Name):
                var dot = value.Text.LastIndexOf('.');
                var member = value.Text.Substring(dot + 1);
                return dot > 0 && Find(from, value.Text.Substring(0, dot)) == type && ((IdlEnum)type.Definition!).Members.Any(m => m.Name == member)
                    ? $"{type.ClrName}.{Escaped(member)}"
                    : null;
            default:
                return null;
        }
    }

    private static string FullName(IdlFile file, string name) => $"global::{file.Namespace}.{Escaped(name)}";
}
