/*
 * Covers saving values to an encoded file, recovering them from a backup, the in-memory
 * substitute, the ciphers and the plain file helpers. The store tests write with one
 * PersistentFileStore and usually read with a new one, so that the values must have passed through
 * the disk. Failures are mostly shown by a false result and a line in Log, which the tests read as
 * well. The choice of in-memory stores is static and has to be undone by the test that makes it.
 */
namespace Externals.Tests;

public sealed class FileTests : LibraryTest
{
    private const string Codeword = "SomethingLong";
    private static string FilePath => DataFolder.PathOf("values.dat");

    [Fact]
    public void A_store_brings_back_every_plain_value()
    {
        object?[] values = ["text", true, 5, 5L, 0.1f, double.NaN, 0.10m, Clock.Now, new byte[] { 1, 2 }, null];
        var store = new PersistentFileStore(FilePath, Codeword);
        for (var i = 0; i < values.Length; i++) store.SetValue($"{i}", values[i]);
        Assert.True(store.Save());
        // The file starts with seven readable bytes that mark it as encoded.
        Assert.Equal("ZUVOENC"u8, File.ReadAllBytes(FilePath).AsSpan(0, 7));
        store = new PersistentFileStore(FilePath, Codeword);
        Assert.Equal(values, values.Select((_, i) => store.GetValue($"{i}")));
        store.RemoveValue("0");
        // A key saved with null still counts as present; only a removed key is absent.
        Assert.Equal((false, true), (store.HasValue("0"), store.HasValue("9")));
        Assert.Empty(Log);
    }

    [Fact]
    public void What_cannot_be_saved_leaves_the_file_alone()
    {
        var store = new PersistentFileStore(FilePath, Codeword);
        store.SetValue("a", 1);
        store.Save();
        // A type the store cannot write makes the whole save fail, so the file keeps the state of
        // the earlier save.
        store.SetValue("b", new Version(1, 2));
        Assert.False(store.Save());
        Assert.StartsWith("Can not serialize: \"b\" is of the type System.Version", Log.Single());
        Assert.Equal(1, new PersistentFileStore(FilePath, Codeword).GetValue("a"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_damaged_or_missing_file_is_replaced_by_its_backup(bool isMissing)
    {
        var store = new PersistentFileStore(FilePath, Codeword);
        // The second save keeps the first file as backup, so the value recovered below is 1, not
        // 2.
        for (var i = 1; i <= 2; i++)
        {
            store.SetValue("a", i);
            store.Save();
        }
        if (isMissing) File.Delete(FilePath);
        else File.WriteAllText(FilePath, "damaged");
        store.Load();
        Assert.Equal(1, store.GetValue("a"));
        // The backup has taken the main file's place, so no second file is left.
        Assert.Equal([FilePath], Directory.GetFiles(DataFolder.Path));
        Assert.StartsWith("Couldn't load the main file, restored backup: ", Log.Last());

        // The mark is right but the rest is unreadable, and the backup is used up, so the store
        // starts empty.
        File.WriteAllText(FilePath, "ZUVOENCdamaged");
        Assert.False(new PersistentFileStore(FilePath, Codeword).HasValue("a"));
        Assert.Contains("and got no backup", Log.Last());
    }

    [Fact]
    public async Task The_last_of_many_saves_wins()
    {
        var store = new PersistentFileStore(FilePath, Codeword);
        var saves = new List<Task<bool>>();
        for (var i = 0; i < 50; i++)
        {
            // The value changes while earlier saves may still be running. Each of them must
            // succeed, and none may overwrite 49 with an older number.
            store.SetValue("a", i);
            saves.Add(store.SaveAsync());
        }
        Assert.DoesNotContain(false, await Task.WhenAll(saves));
        Assert.Equal(49, new PersistentFileStore(FilePath, Codeword).GetValue("a"));
    }

    [Fact]
    public void Tests_keep_their_stores_in_memory()
    {
        DataStoreService.Codeword = Codeword;
        DataStoreService.SetUseInMemoryService(true);
        var store = DataStoreService.Get(FilePath);
        store.SetValue("a", 1);
        store.Save();
        // Asking for the same path gives the saved value back, while another path has its own,
        // empty store.
        Assert.Equal((1, null), (DataStoreService.Get(FilePath).GetValue("a"), DataStoreService.Get("other").GetValue("a")));
        Assert.False(File.Exists(FilePath));
        DataStoreService.ResetInMemoryService();
        Assert.False(DataStoreService.Get(FilePath).HasValue("a"));
        // The switch is static; left on, it would keep later tests from reaching the disk.
        DataStoreService.SetUseInMemoryService(false);
    }

    [Fact]
    public void Ciphers_give_back_what_they_got()
    {
        byte[] secret = [1, 2, 3];
        var scrambled = new XOR(Codeword).Encrypt(secret);
        // Seven bytes are added to the three given. Decrypt looks for them, so the bare input is
        // refused as a mismatch.
        Assert.Equal(10, scrambled.Length);
        Assert.Equal(secret, new XOR(Codeword).Decrypt(scrambled));
        Assert.Equal("Signature mismatch", Assert.Throws<InvalidDataException>(() => new XOR(Codeword).Decrypt(secret)).Message);
        Assert.Throws<ArgumentException>(() => new XOR(""));

        // Only the first 16 characters make the key, which is why the shorter key below opens the
        // same text.
        var locked = new TripleDes("ABCDEFGH12345678tail").Encrypt(secret);
        Assert.Equal(secret, new TripleDes("ABCDEFGH12345678").Decrypt(locked));
        // DES ignores the lowest bit of each key byte. 8 and 6 (0x38 and 0x36) differ in higher
        // bits, so the keys really are different.
        Assert.NotEqual(locked, new TripleDes("ABCDEFGH12345676").Encrypt(secret));
        // A key made of two equal halves of eight characters is reported as weak.
        Assert.Equal((true, false), (TripleDes.IsWeakKey("ABCDEFGHABCDEFGH"), TripleDes.IsWeakKey("ABCDEFGH")));
    }

    [Fact]
    public void Files_are_written_whole_and_folders_compared()
    {
        var (first, second) = (DataFolder.PathOf("1/sub/a"), DataFolder.PathOf("2/sub/a"));
        // The folders do not exist yet and are made along the way. The text is stored as UTF-8
        // without a leading mark: two bytes for one letter.
        Assert.True(FileUtils.RetryWriteAllText(first, "ä", 5) && FileUtils.TryWriteAllText(second, "ä"));
        Assert.Equal([0xC3, 0xA4], File.ReadAllBytes(first));
        var (left, right) = (DataFolder.PathOf("1"), DataFolder.PathOf("2"));
        Assert.Equal("", DirectoryComparer.CompareDirectories(left, right));

        File.WriteAllText(second, "b");
        File.WriteAllText(Path.Combine(left, "l"), "");
        Directory.CreateDirectory(Path.Combine(right, "r"));
        // Differences seen from the left come first, then what only the right has. Each line ends
        // with a line break, which leaves the empty last entry.
        Assert.Equal(
            [
                $"File {left}/l is missing in {right}",
                $"File contents differ: {first} and {second}",
                $"Directory {right}/r is missing in {left}",
                "",
            ],
            DirectoryComparer.CompareDirectories(left, right).Split(Environment.NewLine));

        Assert.False(FileUtils.RetryWriteAllBytes(first, [], 0));
        Assert.Equal($"Failed to save to {first} after 0 attempts", Log.Single());
        // The target is a folder, so both attempts fail and add three lines to the one already
        // logged.
        Assert.False(FileUtils.RetryWriteAllBytes(left, [], 2));
        Assert.Equal(4, Log.Count());
    }
}
