namespace Externals;

/// <summary>Gives the store of a file; in tests one that touches no disk.</summary>
public static class DataStoreService
{
    private static readonly Dictionary<string, byte[]> inMemoryBytes = [];
    private static bool useInMemoryService;

    /// <summary>Scrambles the files of all stores. It comes from the program's configuration.</summary>
    public static string Codeword { get; set; } = "";

    public static void SetUseInMemoryService(bool isUsed) => useInMemoryService = isUsed;

    public static void ResetInMemoryService()
    {
        lock (inMemoryBytes) inMemoryBytes.Clear();
    }

    public static IDataStore Get(string filePath)
    {
        if (!useInMemoryService) return new PersistentFileStore(filePath, Codeword);
        var store = new InMemoryDataStore(Codeword, new InMemoryDataStorePlug(filePath));
        store.Load();
        return store;
    }

    private sealed class InMemoryDataStorePlug(string filePath) : SaveLoadPlug
    {
        public override void Saved(byte[] bytes)
        {
            lock (inMemoryBytes) inMemoryBytes[filePath] = bytes;
        }

        public override byte[]? Load()
        {
            lock (inMemoryBytes) return inMemoryBytes.GetValueOrDefault(filePath);
        }
    }
}
