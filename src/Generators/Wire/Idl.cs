namespace Generators;

/// <summary>One schema file as it is written, before anything in it is looked up.</summary>
internal sealed class IdlFile(string path)
{
    public string Path { get; } = path;

    /// <summary>The name by which other files speak of this one: `Auth` for `Auth.thrift`.</summary>
    public string Name { get; } = System.IO.Path.GetFileNameWithoutExtension(path);

    public string? Namespace { get; set; }
    public List<IdlInclude> Includes { get; } = [];
    public List<IdlConst> Constants { get; } = [];
    public List<IdlEnum> Enums { get; } = [];
    public List<IdlStruct> Structs { get; } = [];
    public List<IdlService> Services { get; } = [];
    public List<IdlError> Errors { get; } = [];
}

internal readonly record struct IdlPlace(string Path, int Start, int Length, int Line, int Column);

internal sealed record IdlError(IdlPlace Place, string Message);

internal sealed record IdlInclude(string File, IdlPlace Place);

internal abstract class IdlNamed(string name, IdlPlace place)
{
    public string Name { get; } = name;
    public IdlPlace Place { get; } = place;
    public Dictionary<string, IdlAnnotation> Annotations { get; } = [];

    public string? Annotation(string key) => Annotations.TryGetValue(key, out var found) ? found.Value : null;

    /// <summary>The parts of an annotation that lists several things.</summary>
    public IEnumerable<string> AnnotationList(string key) =>
        (Annotation(key) ?? "").Split(',').Select(part => part.Trim()).Where(part => part.Length > 0);
}

internal sealed record IdlAnnotation(string Value, IdlPlace Place);

internal sealed class IdlConst(string name, IdlPlace place, IdlType type, IdlValue value) : IdlNamed(name, place)
{
    public IdlType Type { get; } = type;
    public IdlValue Value { get; } = value;
}

internal sealed class IdlEnum(string name, IdlPlace place) : IdlNamed(name, place)
{
    public List<IdlEnumMember> Members { get; } = [];
}

internal sealed class IdlEnumMember(string name, IdlPlace place, int value) : IdlNamed(name, place)
{
    public int Value { get; } = value;
}

internal sealed class IdlStruct(string name, IdlPlace place) : IdlNamed(name, place)
{
    /// <summary>In the order written, which need not be that of the ids.</summary>
    public List<IdlField> Fields { get; } = [];
}

internal sealed class IdlField(string name, IdlPlace place, short id, IdlType type, IdlValue? defaultValue) : IdlNamed(name, place)
{
    public short Id { get; } = id;
    public IdlType Type { get; } = type;
    public IdlValue? Default { get; } = defaultValue;
}

internal sealed class IdlService(string name, IdlPlace place) : IdlNamed(name, place)
{
    public List<IdlMethod> Methods { get; } = [];
}

internal sealed class IdlMethod(string name, IdlPlace place, IdlType? returnType, IdlType? argument) : IdlNamed(name, place)
{
    /// <summary>None for a one-way message or an event.</summary>
    public IdlType? ReturnType { get; } = returnType;
    public IdlType? Argument { get; } = argument;
}

/// <summary>A type as written: a basic type, a container with its parts, or the name of a record or enumeration.</summary>
internal sealed class IdlType(string name, IdlPlace place, params IdlType[] parts)
{
    public string Name { get; } = name;
    public IdlPlace Place { get; } = place;
    public IReadOnlyList<IdlType> Parts { get; } = parts;

    public override string ToString() => Parts.Count == 0 ? Name : $"{Name}<{string.Join(", ", Parts)}>";
}

internal enum IdlValueKind
{
    Integer,
    Double,
    Text,
    Name,
    EmptyList,
    EmptyMap,
}

internal sealed record IdlValue(IdlValueKind Kind, string Text, IdlPlace Place);
