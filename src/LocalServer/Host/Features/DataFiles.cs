using System.Collections;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace LocalServer;

/// <summary>Makes a record the contents of a file in assets/server. It is read and checked at the start, for whoever asks for it.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class DataFileAttribute(string path) : Attribute
{
    public string Path => path;
}

/// <summary>Data that can be well-formed and still wrong. It is asked wherever in a file it stands.</summary>
public interface IChecked
{
    void Check(DataCheck check);
}

/// <summary>Stops the start at the first mistake in a file, and says where it stands.</summary>
public sealed class DataCheck(DataFiles files, string path, string place = "")
{
    /// <summary>To look up what an entry names in another file.</summary>
    public DataFiles Files => files;

    public void That(bool holds, string entry, string otherwise)
    {
        if (!holds) throw new StartFailure($"assets/server/{path}, {Within(entry)}: {otherwise}.");
    }

    /// <summary>Checks that no two entries have the same value of this.</summary>
    public void Distinct<T, TKey>(IEnumerable<T> entries, Func<T, TKey> key, string what)
    {
        foreach (var (value, count) in entries.Select(key).GroupBy(value => value, (value, equal) => (value, equal.Count())))
            That(count == 1, $"{what} {value}", "it stands more than once");
    }

    internal void Visit(object? data)
    {
        if (data is IDictionary map)
        {
            foreach (DictionaryEntry entry in map) new DataCheck(files, path, $"{place}[{entry.Key}]").Visit(entry.Value);
        }
        else if (data is IList list)
        {
            for (int i = 0; i < list.Count; i++) new DataCheck(files, path, $"{place}[{i}]").Visit(list[i]);
        }
        else if (data?.GetType() is { IsClass: true } type
            && type.Namespace?.StartsWith(nameof(LocalServer), StringComparison.Ordinal) == true)
        {
            foreach (var property in type.GetProperties().Where(property => property.CanWrite))
                new DataCheck(files, path, Within(property.Name)).Visit(property.GetValue(data));
            (data as IChecked)?.Check(this);
        }
    }

    private string Within(string entry) => place == "" ? entry : $"{place}.{entry}";
}

/// <summary>
/// Reads the JSON in assets/server, strictly: a name that nobody knows is a mistake, and so is a missing value without a default.
/// </summary>
public sealed class DataFiles(ServerOptions options)
{
    public static readonly JsonSerializerOptions Strict = new()
    {
        PropertyNameCaseInsensitive = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
        Converters = { new JsonStringEnumConverter(allowIntegerValues: false) },
        TypeInfoResolver = JsonTypeInfoResolver.Combine(DataFileShapes.Default, new DefaultJsonTypeInfoResolver()),
    };

    private readonly Dictionary<(Type, string), object> known = [];

    public T Read<T>(string path) => (T)Read(typeof(T), path);

    /// <summary>Every JSON file of a folder, by name.</summary>
    public List<T> ReadAll<T>(string folder) =>
        [.. Directory.GetFiles(FullPath(folder), "*.json").Order(StringComparer.Ordinal)
            .Select(file => Read<T>($"{folder}/{Path.GetFileName(file)}"))];

    /// <param name="path">One of our own, never a client's.</param>
    public byte[] Bytes(string path)
    {
        try
        {
            return File.ReadAllBytes(FullPath(path));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            throw new StartFailure($"assets/server/{path} can't be read: {e.Message}", e);
        }
    }

    internal object Read(Type type, string path)
    {
        if (known.TryGetValue((type, path), out object? data)) return data;
        try
        {
            data = JsonSerializer.Deserialize(Bytes(path), type, Strict) ?? throw new JsonException("It is empty.");
        }
        catch (JsonException e)
        {
            throw new StartFailure($"assets/server/{path}, line {e.LineNumber + 1}, {e.Path}: {e.Message.Split(" Path: ")[0]}", e);
        }
        new DataCheck(this, path).Visit(data);
        return known[(type, path)] = data;
    }

    private string FullPath(string path) => Path.Combine(options.Assets, "server", path);
}
