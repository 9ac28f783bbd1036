using System.Text.Json;
using System.Text.Json.Serialization;
using Engine;

namespace Externals;

/// <summary>
/// The values of a store. They are saved as JSON, each with the name of its type. Only these plain types can be read
/// back, so a file made by somebody else can do no harm.
/// </summary>
internal sealed class DataStoreValues
{
    private static readonly Dictionary<string, Type> Types = new Type[]
    {
        typeof(string), typeof(bool), typeof(int), typeof(long), typeof(float), typeof(double), typeof(decimal), typeof(DateTime),
        typeof(byte[]),
    }.ToDictionary(type => type.Name);

    private static readonly JsonSerializerOptions Format = new() { NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals };

    private readonly Lock valuesLock = new();
    private Dictionary<string, object?> values = [];

    public object? this[string key]
    {
        get
        {
            lock (valuesLock) return values.GetValueOrDefault(key);
        }
        set
        {
            lock (valuesLock) values[key] = value;
        }
    }

    public bool Has(string key)
    {
        lock (valuesLock) return values.ContainsKey(key);
    }

    public void Remove(string key)
    {
        lock (valuesLock) values.Remove(key);
    }

    public void Clear()
    {
        lock (valuesLock) values = [];
    }

    /// <summary>The saved form; null, with an error in the log, when a value is of a type that can't be saved.</summary>
    public byte[]? Serialize()
    {
        try
        {
            lock (valuesLock)
            {
                var written = values.ToDictionary(entry => entry.Key, entry => Write(entry.Key, entry.Value));
                return JsonSerializer.SerializeToUtf8Bytes(written, Format);
            }
        }
        catch (Exception exception)
        {
            EngineLog.Error("Can not serialize: " + exception.Message);
            return null;
        }
    }

    public void Deserialize(byte[] saved)
    {
        var read = JsonSerializer.Deserialize<Dictionary<string, Dictionary<string, JsonElement>>>(saved)!
            .ToDictionary(entry => entry.Key, entry => Read(entry.Value));
        lock (valuesLock) values = read;
    }

    private static object? Read(Dictionary<string, JsonElement> value) =>
        value.Select(entry => entry.Value.Deserialize(Types[entry.Key], Format)).SingleOrDefault();

    private static Dictionary<string, object> Write(string key, object? value)
    {
        if (value == null) return [];
        var type = value.GetType().Name;
        return Types.GetValueOrDefault(type) == value.GetType()
            ? new Dictionary<string, object> { [type] = value }
            : throw new NotSupportedException($"\"{key}\" is of the type {value.GetType()}, which can't be saved.");
    }
}
