namespace Externals;

/// <summary>Takes and gives the saved image of an <see cref="InMemoryDataStore"/>.</summary>
public abstract class SaveLoadPlug
{
    public abstract void Saved(byte[] bytes);

    /// <summary>The image to load; null when there is none.</summary>
    public abstract byte[]? Load();
}

/// <summary>A store whose file is a piece of memory, for tests.</summary>
public sealed class InMemoryDataStore(string codeword, SaveLoadPlug? saveLoadPlug = null) : IDataStore
{
    private readonly XOR encryption = new(codeword);
    private readonly DataStoreValues values = new();
    private readonly Lock savedBytesLock = new();
    private byte[]? savedBytes;

    public bool Save()
    {
        if (values.Serialize() is not { } bytes) return false;
        lock (savedBytesLock)
        {
            savedBytes = encryption.Encrypt(bytes);
            saveLoadPlug?.Saved(savedBytes);
        }
        return true;
    }

    public Task<bool> SaveAsync() => Task.FromResult(Save());

    public void Load()
    {
        lock (savedBytesLock)
        {
            savedBytes = saveLoadPlug?.Load() ?? savedBytes;
            if (savedBytes == null) values.Clear();
            else values.Deserialize(encryption.Decrypt(savedBytes));
        }
    }

    public void SetValue(string key, object? value) => values[key] = value;

    public void RemoveValue(string key) => values.Remove(key);

    public bool HasValue(string key) => values.Has(key);

    public object? GetValue(string key) => values[key];

    public void Clear() => values.Clear();
}
