/*
 * Checks the static ZuvoPlayerPrefs front against the stores that can be put behind it. Calls go
 * through the front to the implementation set last, and the cached engine passes them on to
 * PreferenceStore.Own, which the tests also read and write directly to see what really got
 * through. Later tests cover the forms built on top of plain values: flags, lists of texts and
 * Thrift records. Failures there show up as a false or empty answer, often with a log entry, and
 * not as an exception.
 */
using DataMainServer.Arena;

namespace Externals.Tests;

public sealed class PlayerPrefsTests : LibraryTest
{
    /// <summary>
    /// The front is static and outlives a test, so each test starts with a new engine whose cache
    /// knows nothing yet.
    /// </summary>
    public PlayerPrefsTests() => ZuvoPlayerPrefs.SetImplementation(new PlayerPrefsEngineCached());

    [Fact]
    public void Both_server_environments_have_values_of_their_own()
    {
        ZuvoPlayerPrefs.SetInt("A", 1);
        // The engine puts its prefix before the key, so both environments share one store: "A" is
        // written there as "__STAGING__A".
        ZuvoPlayerPrefs.SetImplementation(new PlayerPrefsEngineCached("__STAGING__"));
        Assert.False(ZuvoPlayerPrefs.HasKey("A"));
        ZuvoPlayerPrefs.SetInt("A", 2);
        ZuvoPlayerPrefs.Save();
        Assert.Equal((1, 2), (PreferenceStore.Own.GetInt("A"), PreferenceStore.Own.GetInt("__STAGING__A")));

        ZuvoPlayerPrefs.SetImplementation(new PlayerPrefsEngineCached());
        Assert.Equal(1, ZuvoPlayerPrefs.GetInt("A"));
        // Called on the engine without a prefix, this clears the whole store, the prefixed keys
        // included.
        ZuvoPlayerPrefs.DeleteAll();
        Assert.False(PreferenceStore.Own.HasKey("__STAGING__A"));
    }

    [Fact]
    public void Known_values_never_reach_the_engine_again()
    {
        ZuvoPlayerPrefs.SetInt("A", 5);
        Assert.Equal(7, ZuvoPlayerPrefs.GetInt("B", 7));
        // These writes go round the cache. It still holds 5 for A, and has learned from the read
        // above that B is absent.
        PreferenceStore.Own.SetInt("A", 6);
        PreferenceStore.Own.SetInt("B", 6);
        // Equal to the cached value, so nothing is written and the store keeps the 6.
        ZuvoPlayerPrefs.SetInt("A", 5);
        Assert.Equal((5, 6), (ZuvoPlayerPrefs.GetInt("A"), PreferenceStore.Own.GetInt("A")));
        Assert.False(ZuvoPlayerPrefs.HasKey("B"));
        ZuvoPlayerPrefs.DeleteKey("A");
        Assert.False(PreferenceStore.Own.HasKey("A"));
        // The deletion also dropped the cached 5. Had it stayed, this write would be skipped as
        // unchanged and the key would be lost.
        ZuvoPlayerPrefs.SetInt("A", 5);
        Assert.Equal(5, PreferenceStore.Own.GetInt("A"));
    }

    public static TheoryData<IPlayerPrefs> Implementations =>
        [new PlayerPrefsEngineCached("x"), new PlayerPrefsEngine(), new PlayerPrefsInMemory()];

    [Theory]
    [MemberData(nameof(Implementations))]
    public void Every_store_keeps_every_type(IPlayerPrefs store)
    {
        ZuvoPlayerPrefs.SetImplementation(store);
        Assert.Equal((0, 0f, "", null), (store.GetInt("i"), store.GetFloat("f"), store.GetString("s"), store.GetString("s", null)));
        // A stored zero must differ from a missing key: the read with default 7 below has to give
        // 0.
        ZuvoPlayerPrefs.SetInt("i", 0);
        ZuvoPlayerPrefs.SetFloat("f", 0.1f);
        ZuvoPlayerPrefs.SetString("s", "text");
        Assert.Equal((0, 0.1f, "text"), (store.GetInt("i", 7), store.GetFloat("f", 7), store.GetString("s", "other")));
        Assert.True(store.HasKey("i") && store.HasKey("f") && store.HasKey("s"));
        store.DeleteKey("s");
        Assert.False(store.HasKey("s"));
        store.DeleteAll();
        Assert.False(store.HasKey("i"));
    }

    [Fact]
    public void Only_one_means_true()
    {
        Assert.Equal((false, true), (ZuvoPlayerPrefs.GetBool("A"), ZuvoPlayerPrefs.GetBool("A", true)));
        Assert.True(ZuvoPlayerPrefs.SetBool("A", false));
        Assert.False(ZuvoPlayerPrefs.GetBool("A", true));
        // The default counts only when the key is missing; a stored 2 is false even if the default
        // is true.
        ZuvoPlayerPrefs.SetInt("A", 2);
        Assert.Equal((false, false), (ZuvoPlayerPrefs.GetBool("A"), ZuvoPlayerPrefs.GetBool("A", true)));
    }

    /// <summary>
    /// Fails on each write as a full disk would, while reads behave as if nothing were stored.
    /// </summary>
    private sealed class FullStore : IPlayerPrefs
    {
        public void DeleteAll() { }
        public void DeleteKey(string key) { }
        public float GetFloat(string key, float defaultValue) => defaultValue;
        public int GetInt(string key, int defaultValue) => defaultValue;
        public string? GetString(string key, string? defaultValue) => defaultValue;
        public bool HasKey(string key) => false;
        public void Save() { }
        public void SetFloat(string key, float value) => throw new IOException();
        public void SetInt(string key, int value) => throw new IOException();
        public void SetString(string key, string value) => throw new IOException();
    }

    [Fact]
    public void A_store_that_takes_nothing_more_is_told_by_the_answer()
    {
        ZuvoPlayerPrefs.SetImplementation(new FullStore());
        // Both calls must return false; the exception of the store may not reach the caller.
        Assert.False(ZuvoPlayerPrefs.SetBool("A", true) || ZuvoPlayerPrefs.SetStringArray("A", ["a"]));
    }

    [Theory]
    [InlineData("AwIB|abc", "ab", "c")]
    [InlineData("Aw==|")]
    [InlineData("AwAB|x", "", "x")]
    [InlineData("AwEC||a|", "|", "a|")]
    public void Lists_of_texts_have_a_fixed_form(string stored, params string[] texts)
    {
        Assert.True(ZuvoPlayerPrefs.SetStringArray("A", texts));
        Assert.Equal(stored, ZuvoPlayerPrefs.GetString("A"));
        Assert.Equal(texts, ZuvoPlayerPrefs.GetStringArray("A"));
    }

    [Fact]
    public void What_a_list_of_texts_cannot_hold_is_refused_whole()
    {
        Assert.True(ZuvoPlayerPrefs.SetStringArray("A", [new string('x', 255)]));
        Assert.False(ZuvoPlayerPrefs.SetStringArray("A", [new string('x', 256)]));
        Assert.False(ZuvoPlayerPrefs.SetStringArray("A", ["a", null]));
        // Both refused writes left the earlier list of one 255-character text in place.
        Assert.Equal(255, Assert.Single(ZuvoPlayerPrefs.GetStringArray("A")).Length);
        Assert.Equal(
            [
                "Strings cannot be longer than 255 characters when setting A",
                "Can't save null entries in the string array when setting A",
            ],
            Log);
        Assert.Equal(["-", "-"], ZuvoPlayerPrefs.GetStringArray("B", "-", 2));
        Assert.Empty(ZuvoPlayerPrefs.GetStringArray("B"));
    }

    [Theory]
    [InlineData("Aw|x", "Corrupt preference file for A")]
    [InlineData("none", "Corrupt preference file for A")]
    [InlineData("AwIB|ab", "Corrupt preference file for A")]
    [InlineData("§§§§§|ab", "Corrupt preference file for A")]
    [InlineData("AQIB|abc", "A is not a string array")]
    [InlineData("    |abc", "A is not a string array")]
    public void Damaged_lists_are_empty_and_told(string stored, string error)
    {
        ZuvoPlayerPrefs.SetString("A", stored);
        Assert.Empty(ZuvoPlayerPrefs.GetStringArray("A"));
        Assert.Equal(error, Assert.Single(Log));
    }

    [Fact]
    public void Records_survive_and_damaged_ones_count_as_none()
    {
        ZuvoPlayerPrefs.SetThrift("A", new ResumeArenaReq { RoomGroupId = 3 });
        Assert.Equal(3, ZuvoPlayerPrefs.GetThrift<ResumeArenaReq>("A")!.RoomGroupId);
        Assert.Null(ZuvoPlayerPrefs.GetThrift<ResumeArenaReq>("B"));
        // A missing record is no error and logs nothing; only text that can't be read does.
        Assert.Empty(Log);
        ZuvoPlayerPrefs.SetString("A", "???");
        Assert.Null(ZuvoPlayerPrefs.GetThrift<ResumeArenaReq>("A"));
        Assert.Contains("Exception occured", Log.First());
    }
}
