using System.Diagnostics.CodeAnalysis;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Engine;

/// <summary>
/// Small named values that survive the program: whole numbers, fractions and texts. They reach the disk when
/// <see cref="Save"/> is called. A key holds one value; asked for as another type, it answers the default.
/// </summary>
public sealed class PreferenceStore
{
    private static readonly JsonSerializerOptions Format = new()
    {
        WriteIndented = true,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    private static PreferenceStore? own;

    private readonly string path;
    private readonly Dictionary<string, object> values = new(StringComparer.Ordinal);
    private bool isChanged, isBlocked;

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

    public void DeleteAll()
    {
        isChanged |= values.Count > 0;
        values.Clear();
    }

    /// <summary>Writes the store to the disk if anything changed; false, with a line in the log, when that fails.</summary>
    public bool Save()
    {
        if (!isChanged) return true;
        if (isBlocked)
        {
            EngineLog.Error($"{path} can't be read, so nothing is saved to it.");
            return false;
        }
        try
        {
            var content = new Content(Of<int>(), Of<float>(), Of<string>());
            SafeFile.Write(path, JsonSerializer.SerializeToUtf8Bytes(content, Format));
            isChanged = false;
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

    private SortedDictionary<string, T> Of<T>()
    {
        var chosen = new SortedDictionary<string, T>(StringComparer.Ordinal);
        foreach (var (key, value) in values)
        {
            if (value is T wanted) chosen.Add(key, wanted);
        }
        return chosen;
    }

    private void Load()
    {
        try
        {
            if (!File.Exists(path)) return;
            var content = JsonSerializer.Deserialize<Content>(File.ReadAllBytes(path), Format);
            Take(content?.Int);
            Take(content?.Float);
            Take(content?.String);
        }
        catch (JsonException exception)
        {
            values.Clear();
            KeepDamaged(exception);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            isBlocked = true;
            EngineLog.Error($"The stored values can't be read: {exception.Message}");
        }
    }

    private void Take<T>(IDictionary<string, T>? stored) where T : notnull
    {
        if (stored is null) return;
        foreach (var (key, value) in stored)
        {
            if (value is not null) values[key] = value;
        }
    }

    private void KeepDamaged(Exception damage)
    {
        try
        {
            EngineLog.Error($"The stored values are damaged ({damage.Message}). They are kept as {SafeFile.SetAside(path)}; the program starts with none.");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            isBlocked = true;
            EngineLog.Error($"The stored values are damaged and can't be set aside: {exception.Message}");
        }
    }

    private sealed record Content(SortedDictionary<string, int>? Int, SortedDictionary<string, float>? Float, SortedDictionary<string, string>? String);
}
