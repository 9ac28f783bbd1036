/*
 * Checks a store of settings that lives in memory and is written to a JSON file: what survives,
 * who may read it, and what happens when reading or writing fails. Reopening a second
 * PreferenceStore on the same path shows what has reached the disk, while the first store shows
 * what is in memory. A fresh temporary folder is made for each test, but DataFolder.Path is
 * static, so the constructor must set it before it asks for a path. Obstacles are real ones:
 * broken text in the file, or a plain file where the folder should be.
 */
namespace Engine.Tests;

public sealed class PreferenceStoreTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("preferences-").FullName;
    private readonly TestWorld test = new();
    private readonly string path;

    public PreferenceStoreTests()
    {
        DataFolder.Path = Path.Combine(folder, "game");
        path = DataFolder.PathOf("preferences.json");
    }

    public void Dispose()
    {
        test.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Values_of_all_types_survive()
    {
        // The key "retyped" changes from a number to text, so the later GetInt must find no number
        // and return its default, 7.
        var store = new PreferenceStore(path);
        store.SetInt("i", int.MinValue);
        store.SetFloat("f", 0.1f);
        store.SetFloat("nan", float.NaN);
        store.SetString("s", "ünï \"code\" \n \u0001 🎲");
        store.SetInt("gone", 1);
        store.DeleteKey("gone");
        store.SetInt("retyped", 1);
        store.SetString("retyped", "text");
        // Setting values touches memory alone; the file appears with Save.
        Assert.False(File.Exists(path));
        Assert.True(store.Save());

        store = new PreferenceStore(path);
        // The tuples are compared with Equals, by which NaN equals NaN; the operator == would say
        // no.
        Assert.Equal((int.MinValue, 0.1f, float.NaN), (store.GetInt("i"), store.GetFloat("f"), store.GetFloat("nan")));
        Assert.Equal("ünï \"code\" \n \u0001 🎲", store.GetString("s"));
        Assert.Equal((7, "text"), (store.GetInt("retyped", 7), store.GetString("retyped")));
        Assert.False(store.HasKey("gone"));
        store.DeleteAll();
        store.Save();
        Assert.False(new PreferenceStore(path).HasKey("i"));
    }

    [Fact]
    public void Only_the_player_can_read_them()
    {
        if (OperatingSystem.IsWindows()) return;
        // A leftover with ordinary rights must not pass them on to the saved file. It must also be
        // gone afterwards, as the folder may hold just the file and its copy.
        File.WriteAllText(path + ".new", "left over from a crash, readable by all");
        var store = new PreferenceStore(path);
        store.SetString("token", "secret");
        store.Save();
        Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(path));
        Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute, File.GetUnixFileMode(DataFolder.Path));
        Assert.Equal([path, path + ".copy"], Directory.GetFiles(DataFolder.Path).Order());
    }

    /// <summary>
    /// The cases are an empty file, one cut off in the middle, a number where text belongs, and a
    /// list instead of an object.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("{\"Int\":{\"a\":1},\"String\":{\"b\":")]
    [InlineData("{\"Int\":{\"a\":1},\"String\":{\"b\":2}}")]
    [InlineData("[]")]
    public void A_damaged_file_is_kept_and_its_copy_serves(string damaged)
    {
        // In round 1 there is no copy yet, so "a" is 0, even where the damaged text holds a
        // readable "a":1. Saving 1 then makes the copy that serves in round 2, where 1 is
        // expected. Each round keeps its damaged file under a name of its own.
        for (int i = 1; i <= 2; i++)
        {
            File.WriteAllText(path, damaged);
            var store = new PreferenceStore(path);
            Assert.Contains("damaged", test.Log.Last().Text);
            Assert.Equal(i - 1, store.GetInt("a"));
            store.SetInt("a", i);
            Assert.True(store.Save());
            Assert.Equal(i, new PreferenceStore(path).GetInt("a"));
        }
        Assert.Equal(damaged, File.ReadAllText(path + ".damaged"));
        Assert.Equal(damaged, File.ReadAllText(path + ".damaged2"));
    }

    [Fact]
    public void A_failed_save_is_told_and_can_be_repeated()
    {
        var store = new PreferenceStore(path);
        store.SetInt("a", 1);
        // Delete without recursion works because nothing has been saved yet and the folder is
        // empty. The file put in its place makes the save fail, and the value must stay in memory
        // for the second try.
        Directory.Delete(DataFolder.Path);
        File.WriteAllText(DataFolder.Path, "in the way of the folder");
        Assert.False(store.Save());
        Assert.Contains("can't be saved", test.Log.Last().Text);
        File.Delete(DataFolder.Path);
        Assert.True(store.Save());
        Assert.Equal(1, new PreferenceStore(path).GetInt("a"));
    }

    [Fact]
    public void The_last_of_many_quick_saves_wins()
    {
        var store = new PreferenceStore(path);
        for (int i = 1; i <= 20; i++)
        {
            store.SetInt("a", i);
            store.SaveSoon();
        }
        // The test doesn't wait after the last SaveSoon, so a new store has to see the 20 even if
        // that write was still pending.
        Assert.Equal(20, new PreferenceStore(path).GetInt("a"));

        Directory.Delete(DataFolder.Path, recursive: true);
        File.WriteAllText(DataFolder.Path, "in the way of the folder");
        store.SetInt("a", 21);
        store.SaveSoon();
        Assert.False(store.Save());
        File.Delete(DataFolder.Path);
        // Nothing has changed since the failed save, yet this call must write: a failure may not
        // mark the 21 as saved.
        store.SaveSoon();
        Assert.Equal(21, new PreferenceStore(path).GetInt("a"));
    }

    [Fact]
    public void Without_a_place_to_write_the_program_runs_all_the_same()
    {
        File.WriteAllText(Path.Combine(folder, "file"), "no folder");
        // A folder can't be made below a plain file, so neither reading nor writing can succeed
        // here.
        DataFolder.Path = Path.Combine(folder, "file", "game");
        var store = new PreferenceStore(DataFolder.PathOf("window.json"));
        store.SetInt("a", 1);
        Assert.False(store.Save());
        Assert.All(test.Log, line => Assert.Contains("can't be read", line.Text));
        Assert.Equal(1, store.GetInt("a"));
    }
}
