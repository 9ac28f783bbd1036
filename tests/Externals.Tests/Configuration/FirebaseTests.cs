/*
 * Checks remote settings from fetch to typed value: FirebaseRemote reads and remembers them,
 * overrides outrank them, FirebaseInitializer holds work back until the service is ready, and
 * LocalRemoteConfig serves them from a file. TestService takes the service's place, with values a
 * test can edit and two tasks it completes by hand. Edits to those values reach FirebaseRemote
 * through UpdateFromFirebase, or through the initializer once the fetch has ended. Texts are also
 * copied to ZuvoPlayerPrefs under "fbRemote_" plus the key, which is how they survive
 * ForgetForTest. Service, preferences and overrides are static, so the constructor sets them anew
 * for each test.
 */
namespace Externals.Tests;

public sealed class FirebaseTests : LibraryTest
{
    private readonly TestService service = new();
    private readonly List<string> calls = [];

    public FirebaseTests()
    {
        ZuvoPlayerPrefs.SetImplementation(new PlayerPrefsEngineCached());
        FirebaseRemote.Service = service;
        FirebaseRemote.ForgetForTest();
        // An override left by another test would win over the values set here.
        FirebaseRemoteConfigOverrideStorage.ClearAllOverrides();
    }

    private sealed class TestService : IRemoteConfigService
    {
        public Dictionary<string, string?> Values { get; } = [];
        /// <summary>
        /// Check and Fetch stay pending until a test completes them, so the moment before and after
        /// each gate can be examined.
        /// </summary>
        public TaskCompletionSource<bool> Check { get; } = new();
        public TaskCompletionSource Fetch { get; } = new();
        public IReadOnlyCollection<string> Keys => Values.Keys;
        public Task<bool> CheckAndFixDependenciesAsync() => Check.Task;
        public Task FetchAndActivateAsync() => Fetch.Task;
        /// <summary>
        /// "Broken" always throws, to play a value that can't be read. An unknown key and a key
        /// stored with null both give null.
        /// </summary>
        public string? GetRemoteValue(string key) => key == "Broken" ? throw new IOException("torn") : Values.GetValueOrDefault(key);
    }

    [Fact]
    public void The_last_known_value_holds_until_the_service_is_ready()
    {
        Assert.Equal(5, FirebaseRemote.Int("X", 5));
        // Handing out a default before the service has answered must not store it as if it were a
        // known value.
        Assert.False(ZuvoPlayerPrefs.HasKey("fbRemote_X"));
        service.Values["X"] = "7";
        FirebaseRemote.UpdateFromFirebase();
        Assert.Equal((7, "7"), (FirebaseRemote.Int("X", 5), ZuvoPlayerPrefs.GetString("fbRemote_X")));

        FirebaseRemote.ForgetForTest();
        // After forgetting, no update has run, so the 7 can only come from the preferences.
        Assert.Equal(7, FirebaseRemote.Int("X", 5));
        service.Values["X"] = null;
        service.Values["Y"] = null;
        // A listed key without a value leaves the stored "7" alone during the update. The next
        // read then answers the caller's default and stores that: 6 as "6", true as "1".
        FirebaseRemote.UpdateFromFirebase();
        Assert.Equal("7", ZuvoPlayerPrefs.GetString("fbRemote_X"));
        Assert.Equal((6, true), (FirebaseRemote.Int("X", 6), FirebaseRemote.Bool("Y", true)));
        Assert.Equal(("6", "1"), (ZuvoPlayerPrefs.GetString("fbRemote_X"), ZuvoPlayerPrefs.GetString("fbRemote_Y")));
        service.Values.Remove("X");
        // A key the service no longer lists loses its stored copy, unlike one listed with null.
        FirebaseRemote.UpdateFromFirebase();
        Assert.Equal((5, false), (FirebaseRemote.Int("X", 5), ZuvoPlayerPrefs.HasKey("fbRemote_X")));

        // Another store, chosen late, gets the values too.
        ZuvoPlayerPrefs.SetImplementation(new PlayerPrefsInMemory());
        // Y still has no value, so the read itself writes the default, false as "0", into the new
        // store.
        FirebaseRemote.Bool("Y", false);
        Assert.Equal("0", ZuvoPlayerPrefs.GetString("fbRemote_Y"));
    }

    [Fact]
    public void One_value_that_cannot_be_read_does_not_hold_up_the_others()
    {
        Assert.Equal((5, 5), (FirebaseRemote.Int("Broken", 5), FirebaseRemote.Int("X", 5)));
        service.Values["Broken"] = service.Values["X"] = "7";
        FirebaseRemote.UpdateFromFirebase();
        Assert.Equal((5, 7), (FirebaseRemote.Int("Broken", 5), FirebaseRemote.Int("X", 5)));
        // The failure is logged during the update; reading "Broken" afterwards adds no second
        // line.
        Assert.Equal("IOException: torn", Log.Single());
    }

    [Fact]
    public void Texts_are_read_as_what_the_caller_wants()
    {
        // Each text serves as its own key, so Bool("2", true) reads the text "2".
        foreach (var text in new[] { " YES ", "true", "1", "2", "on", "", "abc", "-12", "1.5", "1|2,3/4", "1||2" })
            service.Values[text] = text;
        FirebaseRemote.UpdateFromFirebase();
        // The default is true, so the two false results show that "2" and "on" are read as off and
        // don't fall back. Blanks and capitals around yes are ignored.
        var switches = new[] { " YES ", "true", "1", "2", "on" }.Select(key => FirebaseRemote.Bool(key, true));
        Assert.Equal([true, true, true, false, false], switches);
        Assert.Equal((-12, -12L), (FirebaseRemote.Int("-12", 0), FirebaseRemote.Long("-12", 0)));
        Assert.Equal((1.5f, 1.5), (FirebaseRemote.Float("1.5", 0), FirebaseRemote.Double("1.5", 0)));
        // The three separators may be mixed: "1|2,3/4" gives four numbers.
        Assert.Equal([1, 2, 3, 4], FirebaseRemote.ListInt("1|2,3/4", null)!);
        Assert.Null(FirebaseRemote.ListInt("missing", null));
        // An empty text is a value in its own right for String, so the default isn't used.
        Assert.Equal("", FirebaseRemote.String("", "default"));
        Assert.Empty(Log);

        // Four numbers where three are required: the whole list gives way to the default instead
        // of being cut.
        Assert.Equal([9], FirebaseRemote.ListInt("1|2,3/4", [9], requiredLength: 3));
        Assert.Equal("Not correct length: 1|2,3/4 = 1|2,3/4", Log.Single());
        Assert.Equal((4, 4), (FirebaseRemote.Int("abc", 4), FirebaseRemote.Int("1.5", 4)));
        Assert.Equal([9], FirebaseRemote.ListInt("1||2", [9]));
        Assert.Equal([9], FirebaseRemote.ListInt("", [9]));
        // One line from the wrong length above, plus one for each of the four texts since then
        // that couldn't be read as numbers.
        Assert.Equal(5, Log.Count());
    }

    [Fact]
    public void Overrides_win_and_stored_ones_win_over_them()
    {
        service.Values["X"] = "7";
        FirebaseRemote.UpdateFromFirebase();
        FirebaseRemoteConfigOverrideWithPermanenceSupport.SetMemoryOverride("X", "1");
        Assert.True(FirebaseRemoteConfigOverrideWithPermanenceSupport.HasOverrideForKey("X", out var isPermanent));
        Assert.Equal((1, false), (FirebaseRemote.Int("X", 5), isPermanent));
        FirebaseRemoteConfigOverrideWithPermanenceSupport.SetPermanentOverride("X", "0");
        Assert.Equal("0", PreferenceStore.Own.GetString("FirebaseOverride_X"));
        // The permanent "0" beats the "1" still held in memory.
        Assert.Equal(0, FirebaseRemote.Int("X", 5));
        FirebaseRemoteConfigOverrideWithPermanenceSupport.ClearPermanentOverride("X");
        // Both overrides have to go before the service's 7 shows again; clearing the permanent one
        // alone would leave the "1" in memory.
        FirebaseRemoteConfigOverrideWithPermanenceSupport.SetMemoryOverride("X", null);
        Assert.Equal(7, FirebaseRemote.Int("X", 5));
    }

    [Fact]
    public void Work_waits_for_its_gate()
    {
        var starter = new FirebaseInitializer();
        // Its exception is to be logged without stopping the action queued after it.
        starter.RunAfterInitialized(() => throw new InvalidOperationException("oh"));
        starter.RunAfterInitialized(() => calls.Add("initialized"));
        // Kept in a variable because removal needs an equal delegate, and a second lambda with the
        // same text wouldn't be one.
        Action removed = () => calls.Add("removed");
        starter.RunAfterRemoteConfigFetched(removed);
        starter.RunAfterRemoteConfigFetched(() => calls.Add($"fetched {FirebaseRemote.Int("X", 0)}"));
        // Registers from inside a running callback. The gate is open by then, so the inner action
        // runs at once and "instant" follows "fetched 7".
        starter.RunAfterRemoteConfigFetched(() => starter.RunAfterRemoteConfigFetched(() => calls.Add("instant")));
        // Returns false and forgets the action: "never" must not turn up once the start succeeds.
        Assert.False(starter.RunIfInitialized(() => calls.Add("never")));
        Frames(3);
        Assert.Empty(calls);

        service.Check.SetResult(true);
        // Completing the task must not run waiting work on the spot; that happens in a later
        // frame.
        Assert.Empty(calls);
        FramesUntil(() => calls.Count > 0);
        Assert.True(FirebaseInitializer.IsInitialized && starter.RunIfInitialized(() => calls.Add("now")));
        starter.RemoveRunAfterRemoteConfigFetched(removed);
        service.Values["X"] = "7";
        // A failed fetch still opens the gate, and the values the service has by then are taken
        // over: X reads 7, not the default 0.
        service.Fetch.SetException(new IOException("offline"));
        FramesUntil(() => calls.Count > 2);
        Assert.Equal(["initialized", "now", "fetched 7", "instant"], calls);
        Assert.Equal(["InvalidOperationException: oh", "IOException: offline"], Log);
    }

    [Fact]
    public void After_a_failed_start_waiting_work_is_dropped_and_counted()
    {
        var starter = new FirebaseInitializer();
        starter.RunAfterInitialized(() => calls.Add("never"));
        starter.RunAfterRemoteConfigFetched(() => calls.Add("never"));
        service.Check.SetResult(false);
        FramesUntil(() => Log.Any());
        // Two is one action from each queue, those for the start and for the fetch.
        Assert.Contains("2 actions that waited for them were dropped", Log.Single());
        // Work handed in after the failure is neither run nor kept for later.
        starter.RunAfterInitialized(() => calls.Add("never"));
        starter.RunAfterRemoteConfigFetched(() => calls.Add("never"));
        Assert.False(starter.RunIfInitialized(() => calls.Add("never")));
        Frames(3);
        Assert.Empty(calls);
    }

    [Fact]
    public async Task A_file_takes_the_place_of_the_service()
    {
        var local = new LocalRemoteConfig();
        Assert.True(await local.CheckAndFixDependenciesAsync());
        Assert.Empty(local.Keys);
        // The comment and the trailing comma must be tolerated. Values keep their text as written:
        // 1.50 stays "1.50", and an object comes back as its raw JSON.
        const string values = """{ "A": "text", "B": 1.50, "C": true, "D": null, "E": { "x": [1] }, /* note */ }""";
        File.WriteAllText(DataFolder.PathOf("remote-config.json"), values);
        // The file is read during this call, so it has to be repeated after each change to the
        // file.
        await local.CheckAndFixDependenciesAsync();
        Assert.Equal(["text", "1.50", "true", null, """{ "x": [1] }"""], "ABCDE".Select(key => local.GetRemoteValue($"{key}")));
        // Valid JSON, but an array has no keys. The check still reports success and the problem
        // goes to the log.
        File.WriteAllText(DataFolder.PathOf("remote-config.json"), "[1]");
        Assert.True(await local.CheckAndFixDependenciesAsync());
        Assert.Contains("can't be read; the defaults hold", Log.Single());
    }
}
