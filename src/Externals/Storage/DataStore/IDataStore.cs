namespace Externals;

/// <summary>
/// Named values held in memory, and saved and loaded all at once. It can be used from any thread. A value is a text, a
/// truth value, a number, a date, bytes, or null.
/// </summary>
public interface IDataStore
{
    /// <summary>False, with an error in the log, when it failed; what was saved before is kept then.</summary>
    bool Save();

    /// <summary>Takes the values as they are now and writes them in the background.</summary>
    Task<bool> SaveAsync();

    void Load();

    void SetValue(string key, object? value);

    void RemoveValue(string key);

    bool HasValue(string key);

    object? GetValue(string key);

    void Clear();
}
