using System.Globalization;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;
using System.Text.RegularExpressions;
using WireRecords;

namespace LocalServer.Tests;

/// <summary>
/// All names and numbers under which a program stores things, one a line: <c>Quests.Logbook.Swaps: Int32</c>,
/// <c>enum Deed: HitBlot = 2</c>. They are kept in a file; a line there that the code no longer has is something that players lose.
/// </summary>
internal sealed class StoredFormat
{
    private const string Id = "id ", Wire = "wire ";

    private static readonly Lazy<string[]> Schema =
        new(() => [.. Directory.GetFiles(StoredWorlds.PathOf("src/WireRecords/schema"), "*.thrift").Select(File.ReadAllText)]);

    private readonly SortedSet<string> lines = new(StringComparer.Ordinal);
    private readonly SortedSet<string> nameless = [], demanded = [];
    private readonly HashSet<Type> path = [], records = [];
    private readonly JsonSerializerOptions format;
    private readonly string keptAs;

    private StoredFormat(string keptAs, JsonSerializerOptions format, Assembly[] program)
    {
        (this.keptAs, this.format) = (keptAs, format);
        // What waits for a player is a record within a record.
        var waiting = Schema.Value.SelectMany(text => Regex.Matches(text, @"^struct (\w+) \{[^}]*\} \(notification", RegexOptions.Multiline))
            .Select(found => found.Groups[1].Value).Append("PersistentNotification").ToHashSet();
        foreach (var type in typeof(TBase).Assembly.GetTypes().Where(type => waiting.Contains(type.Name))) AddWire(type);
        foreach (var type in program.SelectMany(room => room.GetTypes()))
        {
            if (NameOf(type) is not { } name) continue;
            if (type.IsEnum) AddEnum(type);
            else if (type.BaseType?.Name == "Feature") lines.Add($"{name}: tables");
            else Add(name, type);
        }
    }

    /// <summary>Fails with what to do about each difference from the lines that were kept.</summary>
    /// <param name="file">Where they are.</param>
    /// <param name="format">In which the program writes documents.</param>
    /// <param name="program">Its types with a <see cref="StoredAsAttribute"/> are what it stores.</param>
    /// <param name="ids">Of things that documents name, and what must stay true of them: <c>Dice 7: of set 0</c>.</param>
    public static void Check(string file, JsonSerializerOptions format, Assembly[] program, params IEnumerable<string> ids)
    {
        string keptAs = $"{StoredWorlds.Folder}/{file}", path = StoredWorlds.PathOf(keptAs);
        var now = new StoredFormat(keptAs, format, program);
        now.lines.UnionWith(ids.Select(id => Id + id));
        // No list makes up for these.
        Tell(now.NewDemands(File.ReadAllLines(path)));
        if (StoredWorlds.IsKeeping) File.WriteAllLines(path, now.lines.Union(File.ReadAllLines(path)).Order(StringComparer.Ordinal));
        Tell(now.Complaints(File.ReadAllLines(path)));

        static void Tell(IEnumerable<string> complaints)
        {
            string all = string.Join('\n', complaints);
            Assert.True(all.Length == 0, all);
        }
    }

    private IEnumerable<string> NewDemands(string[] kept)
    {
        // A list stands there only with what is in it.
        var known = kept.Select(KeyOf).SelectMany(key => (string[])[key, Regex.Replace(key, @"(\[\]|\{\w+\})+$", "")]).ToHashSet();
        return from name in demanded
               where !known.Contains(name) && known.Contains(name[..name.LastIndexOf('.')])
               select $"\"{name}\" is new, and what players have stored is without it: let it have a value of its own, or be null.";
    }

    private IEnumerable<string> Complaints(string[] kept)
    {
        var now = lines.ToDictionary(KeyOf, ValueOf);
        foreach (string name in nameless) yield return $"{name} is stored: write [StoredAs(\"{name}\")] above it.";

        string[] gone = [.. kept.Select(KeyOf).Where(key => !now.ContainsKey(key))];
        foreach (string key in gone.Where(key => !gone.Any(other => key != other && Regex.IsMatch(key, $@"^{Regex.Escape(other)}\W"))))
        {
            yield return $"\"{key}\" is stored in players' worlds, and the code no longer knows it. Has it got another name? Then "
                + (key.StartsWith(Id, StringComparison.Ordinal) ? "give it the old one back: what was an id stays one."
                    : key.StartsWith(Wire, StringComparison.Ordinal) ? $"leave it its number in the schema, and write the new name into {keptAs}."
                    : $"write [StoredAs(\"{Regex.Match(key, @"(\w+)(\[\]|\{\w+\})*$").Groups[1]}\")] on it.")
                + $" May players lose it? Then take it out of {keptAs}.";
        }
        foreach (string line in kept)
        {
            if (!now.TryGetValue(KeyOf(line), out string? value) || IsReadAs(value, ValueOf(line))) continue;
            yield return $"\"{KeyOf(line)}\" is {ValueOf(line)} in players' worlds, and {value} in the code, which would misread it."
                + " Leave it as it was, and give what is new a name or number of its own.";
        }
        if (lines.Except(kept).Any() && lines.IsSupersetOf(kept))
            yield return $"New, and not yet kept: {string.Join(", ", lines.Except(kept).Select(KeyOf))}. Run {StoredWorlds.Command}, and commit what it writes.";
    }

    private static string? NameOf(MemberInfo thing) => thing.GetCustomAttribute<StoredAsAttribute>()?.Name;

    private static string KeyOf(string line) => line[..line.LastIndexOf(": ", StringComparison.Ordinal)];

    private static string ValueOf(string line) => line[(KeyOf(line).Length + 2)..];

    private static bool IsReadAs(string newer, string older) => newer == older || newer == older + "?"
        || (newer.TrimEnd('?'), older) is ("Int64", "Int32") or ("Double", "Int32" or "Int64" or "Single");

    /// <summary>A document without it can't be read, or brings null where the code expects none.</summary>
    private static bool IsDemanded(JsonPropertyInfo property) => property.IsRequired
        || (!property.PropertyType.IsValueType && property.AssociatedParameter is { HasDefaultValue: false, IsNullable: false });

    private void Add(string name, Type type)
    {
        string mark = Nullable.GetUnderlyingType(type) is null ? "" : "?";
        type = Nullable.GetUnderlyingType(type) ?? type;
        var shape = format.GetTypeInfo(type);
        if (type.IsEnum) lines.Add($"{name}: {AddEnum(type)}{mark}");
        else if (shape.Kind == JsonTypeInfoKind.Enumerable) Add($"{name}[]", shape.ElementType!);
        else if (shape.Kind == JsonTypeInfoKind.Dictionary)
            Add($"{name}{{{(shape.KeyType!.IsEnum ? AddEnum(shape.KeyType) : shape.KeyType.Name)}}}", shape.ElementType!);
        else if (shape.Kind == JsonTypeInfoKind.Object && path.Add(type))
        {
            lines.Add($"{name}: document");
            foreach (var property in shape.Properties.Where(property => property.Set is not null || property.AssociatedParameter is not null))
            {
                Add($"{name}.{property.Name}", property.PropertyType);
                if (IsDemanded(property)) demanded.Add($"{name}.{property.Name}");
            }
            path.Remove(type);
        }
        else
        {
            lines.Add($"{name}: {type.Name}{mark}");
            AddWire(type);
        }
    }

    /// <summary>A record of the wire is stored by the numbers of its fields, which stand only in the schema.</summary>
    private void AddWire(Type type)
    {
        type = type.GetElementType() ?? type;
        foreach (var part in type.GenericTypeArguments) AddWire(part);
        if (!type.IsAssignableTo(typeof(TBase)) || !records.Add(type)) return;
        string file = Schema.Value.Single(text => Regex.IsMatch(text, $@"^namespace netstd {type.Namespace}\r?$", RegexOptions.Multiline));
        string body = Regex.Match(file, $@"^struct {type.Name} \{{(.*?)^\}}", RegexOptions.Multiline | RegexOptions.Singleline).Groups[1].Value;
        foreach (Match field in Regex.Matches(body, @"^\s*(\d+): ([\w.<>, ]+) (\w+) *(?=$|\r|=|\(|/)", RegexOptions.Multiline))
            lines.Add($"{Wire}{type.Name}.{field.Groups[3]}: {field.Groups[1]} {field.Groups[2]}");
        foreach (var property in type.GetProperties()) AddWire(property.PropertyType);
    }

    private string AddEnum(Type type)
    {
        string name = NameOf(type) ?? type.Name;
        // The wire's own have theirs in the schema.
        if (NameOf(type) is null && type.Assembly != typeof(TBase).Assembly) nameless.Add(name);
        foreach (var member in type.GetFields(BindingFlags.Public | BindingFlags.Static))
            lines.Add($"enum {name}.{NameOf(member) ?? member.Name}: {Convert.ToInt64(member.GetRawConstantValue(), CultureInfo.InvariantCulture)}");
        return name;
    }
}
