using System.Buffers;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Small named values that survive the program: whole numbers, fractions and texts. They reach the disk when
/// <see cref="Save"/> or <see cref="SaveSoon"/> is called. A key holds one value; asked for as another type, it answers
/// the default.
/// </summary>
public sealed class PreferenceStore
{
    private static PreferenceStore? own;

    /// <summary>What is being written, one after the other: whoever reads waits for it.</summary>
    private static Task writing = Task.CompletedTask;

    private readonly string path;
    private readonly Dictionary<string, object> values = new(StringComparer.Ordinal);
    private volatile bool isChanged;
    private bool isBlocked;

    /// <summary>What the next write will hold. Whoever saves again before its turn comes replaces it.</summary>
    private KeyValuePair<string, object>[]? waiting;

    public PreferenceStore(string path)
    {
        this.path = path;
        Load();
    }

    /// <summary>The program's own store, in its data folder. Reading alone leaves no trace on the disk.</summary>
    public static PreferenceStore Own
    {
        get => own ??= new PreferenceStore(Path.Combine(DataFolder.Path, "preferences.json"));
        set => own = value;
    }

    /// <summary>Reads the program's own store again if it couldn't be read so far. While this is false, the store is empty and never saved.</summary>
    public static bool TryOpenOwn()
    {
        if (Own.isBlocked && !SafeFile.IsClosed(Own.path)) own = null;
        return !Own.isBlocked;
    }

    /// <summary>Saves the program's own store, if anybody has used it.</summary>
    internal static void SaveOwn() => own?.Save();

    public bool HasKey(string key) => values.ContainsKey(key);

    public int GetInt(string key, int otherwise = 0) => Get(key, otherwise);

    public float GetFloat(string key, float otherwise = 0) => Get(key, otherwise);

    [return: NotNullIfNotNull(nameof(otherwise))]
    public string? GetString(string key, string? otherwise = "") => Get(key, otherwise);

    public void SetInt(string key, int value) => Set(key, value);

    public void SetFloat(string key, float value) => Set(key, value);

    public void SetString(string key, string value) => Set(key, value);

    public void DeleteKey(string key) => isChanged |= values.Remove(key);

    /// <summary>If this store is new, copies all numbers and the wanted texts of another one into it.</summary>
    public void BeginAs(PreferenceStore other, Predicate<string> isWantedText)
    {
        if (values.Count > 0) return;
        foreach (var (key, value) in other.values)
        {
            if (value is not string || isWantedText(key)) Set(key, value);
        }
    }

    public void ChangeTexts(Func<string, string> change)
    {
        foreach (var (key, value) in values.ToList())
        {
            if (value is string text && change(text) is var changed && changed != text) Set(key, changed);
        }
    }

    public void DeleteAll()
    {
        isChanged |= values.Count > 0;
        values.Clear();
    }

    /// <summary>Writes the store to the disk if anything changed; false, with a line in the log, when that fails.</summary>
    public bool Save()
    {
        writing.Wait();
        if (!isChanged) return true;
        if (!MayWrite() || !TryWrite(Write(values))) return false;
        isChanged = false;
        return true;
    }

    /// <summary>
    /// The same without holding up the frame: a long store takes its time, and a disk even more. What fails is tried again with the
    /// next save.
    /// </summary>
    public void SaveSoon()
    {
        if (!isChanged || !MayWrite()) return;
        isChanged = false;
        if (Interlocked.Exchange(ref waiting, [.. values]) is not null) return;
        writing = writing.ContinueWith(_ =>
        {
            if (!TryWrite(Write(Interlocked.Exchange(ref waiting, null)!))) isChanged = true;
        }, TaskScheduler.Default);
    }

    private bool MayWrite()
    {
        if (isBlocked) EngineLog.Error($"{path} can't be read, so nothing is saved to it.");
        return !isBlocked;
    }

    private bool TryWrite(ReadOnlySpan<byte> content)
    {
        try
        {
            SafeFile.WriteTwice(path, content);
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"The stored values can't be saved: {exception.Message}");
            return false;
        }
    }

    private T Get<T>(string key, T otherwise) => values.TryGetValue(key, out var value) && value is T wanted ? wanted : otherwise;

    private void Set<T>(string key, T value) where T : notnull
    {
        values[key] = value;
        isChanged = true;
    }

    /// <summary>
    /// One JSON object for each type. Written by hand, as it is read: the first use of a serializer would hold up the
    /// program's start.
    /// </summary>
    private static ReadOnlySpan<byte> Write(IReadOnlyCollection<KeyValuePair<string, object>> values)
    {
        var bytes = new ArrayBufferWriter<byte>();
        var format = new JsonWriterOptions { Indented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };
        using (var json = new Utf8JsonWriter(bytes, format))
        {
            json.WriteStartObject();
            Write<int>(json, values, "Int", static (json, value) => json.WriteNumberValue(value));
            Write<float>(json, values, "Float", static (json, value) =>
            {
                if (float.IsFinite(value)) json.WriteNumberValue(value);
                else json.WriteStringValue(value.ToString(CultureInfo.InvariantCulture));
            });
            Write<string>(json, values, "String", static (json, value) => json.WriteStringValue(value));
            json.WriteEndObject();
        }
        return bytes.WrittenSpan;
    }

    private static void Write<T>(
        Utf8JsonWriter json, IReadOnlyCollection<KeyValuePair<string, object>> values, string type, Action<Utf8JsonWriter, T> write)
    {
        json.WriteStartObject(type);
        foreach (var (key, value) in values.OrderBy(static entry => entry.Key, StringComparer.Ordinal))
        {
            if (value is not T wanted) continue;
            json.WritePropertyName(key);
            write(json, wanted);
        }
        json.WriteEndObject();
    }

    private void Load()
    {
        writing.Wait();
        try
        {
            var read = SafeFile.ReadEither(path, content =>
            {
                values.Clear();
                using var json = JsonDocument.Parse(content);
                Read(json, "Int", static value => value.GetInt32());
                Read(json, "Float", static value => value.ValueKind == JsonValueKind.String
                    ? float.Parse(value.GetString()!, CultureInfo.InvariantCulture)
                    : value.GetSingle());
                Read(json, "String", static value => value.GetString() ?? throw new FormatException("A text is missing."));
                return values;
            });
            if (read is null) values.Clear();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            isBlocked = true;
            EngineLog.Error($"The stored values can't be read: {exception.Message}");
        }
    }

    private void Read<T>(JsonDocument json, string type, Func<JsonElement, T> read) where T : notnull
    {
        if (!json.RootElement.TryGetProperty(type, out var stored)) return;
        foreach (var entry in stored.EnumerateObject()) values[entry.Name] = read(entry.Value);
    }
}
