/*
 * Checks the values that are stored together with their time: a versioned text cache, a cache that
 * fetches its text through a generator, and a typed value bound to an owner. Two caches held in
 * memory follow, one limited by age and one by count. Time comes from Clock.Now, which the tests
 * move by hand, and the callbacks write into one shared list, so that their order can be compared
 * as well as their number.
 */
namespace Externals.Tests;

public sealed class StoredValueTests : LibraryTest
{
    private readonly List<string> calls = [];
    private readonly List<(Action<string> Done, Action<Exception> Fail)> fetches = [];
    private readonly StringPlayerPrefsCache profile = new("FacebookSelfData", 1, TimeSpan.FromDays(1));

    public StoredValueTests()
    {
        ZuvoPlayerPrefs.SetImplementation(new PlayerPrefsEngineCached());
        profile.OnUpdated += () => calls.Add("updated");
    }

    [Fact]
    public void A_text_is_stored_with_its_time_in_a_fixed_form()
    {
        var cache = new PlayerPrefsCache("FacebookSelfData", 1);
        Assert.True(cache.IsExpired(TimeSpan.MaxValue));
        cache.SetData("me");
        Assert.Equal("me", PreferenceStore.Own.GetString("cache_FacebookSelfData_V1_data"));
        // The form of a date that other builds of the program read.
        var stored = long.Parse(PreferenceStore.Own.GetString("cache_FacebookSelfData_V1_expiry"));
        // Despite the key's name this is the time of saving; the age allowed is given by the
        // caller of IsExpired.
        Assert.Equal(Clock.Now, DateTime.FromBinary(stored).ToUniversalTime());
        // DateTime.ToBinary sets the top bit for local times, so a negative number shows that
        // local time was stored and not UTC.
        Assert.True(stored < 0);
        // The version is part of the key, so a new version finds nothing of the old one.
        Assert.Null(new PlayerPrefsCache("FacebookSelfData", 2).GetData());

        Clock.Now += TimeSpan.FromHours(1);
        Assert.False(cache.IsExpired(TimeSpan.FromHours(1)));
        // An age equal to the limit is still good; one tick more is too old.
        Assert.True(cache.IsExpired(TimeSpan.FromHours(1) - TimeSpan.FromTicks(1)));
        // The clock now stands one second before the time of saving. A time in the future counts
        // as expired, or a clock set back would keep the text too long.
        Clock.Now -= TimeSpan.FromHours(1) + TimeSpan.FromSeconds(1);
        Assert.True(cache.IsExpired(TimeSpan.FromDays(1)));
        ZuvoPlayerPrefs.SetString("cache_FacebookSelfData_V1_expiry", "yesterday");
        // An unreadable time makes the text expired but doesn't remove it.
        Assert.Equal((true, true), (cache.IsExpired(TimeSpan.FromDays(1)), cache.HasData()));
        cache.Clear();
        Assert.False(cache.HasData());
    }

    [Fact]
    public void Old_texts_are_answered_and_refreshed()
    {
        profile.SetGenerator((done, fail) => fetches.Add((done, fail)));
        Assert.Throws<InvalidOperationException>(() => profile.SetGenerator((_, _) => { }));
        profile.Get(text => calls.Add("a " + text));
        profile.Get(text => calls.Add("b " + text));
        // Single proves that both requests waited for one fetch. The waiting callbacks run before
        // the update event.
        fetches.Single().Done("old");
        Assert.Equal(["a old", "b old", "updated"], calls);

        calls.Clear();
        Clock.Now += TimeSpan.FromDays(2);
        profile.Get(text => calls.Add("now " + text));
        profile.Get(text => calls.Add("now " + text));
        // The text is two days old and may be one. Get answers with it at once and starts a fetch;
        // GetFresh joins that fetch and waits for its result.
        profile.GetFresh(text => calls.Add("fresh " + text));
        Assert.Equal(2, fetches.Count);
        fetches[1].Done("new");
        profile.GetFresh(text => calls.Add("stored " + text));
        Assert.Equal(["now old", "now old", "fresh new", "updated", "stored new"], calls);
    }

    [Fact]
    public void A_failed_fetch_is_told_to_all_who_wait()
    {
        profile.SetGenerator((_, fail) =>
        {
            fetches.Add(default);
            // A fetch can fail by callback or by throwing, and both must reach the caller. The
            // second request fetches again, so a failed fetch doesn't stay pending.
            if (fetches.Count == 1) fail(new Exception("offline"));
            else throw new Exception("broken");
        });
        profile.GetFresh(null, () => calls.Add("failed"));
        profile.GetFresh(null, () => calls.Add("failed again"));
        Assert.Equal(["failed", "failed again"], calls);
        Assert.False(profile.HasCache());
    }

    [Fact]
    public void A_value_is_good_for_a_time_and_for_those_it_belongs_to()
    {
        // A new wrapper for each call, so that the value must come from the preferences.
        GetSetWrapperWithPrefsAndTimeouting<int> Value(string? owner) =>
            new(TimeSpan.FromDays(30), "Cost", owner, number => number.ToString(), int.Parse);

        Assert.Equal(0, Value("ann").Get());
        Value("ann").Set(5);
        Assert.Equal($$"""{"Data":"5","CreateTimeTicks":{{Clock.Now.Ticks}},"UniqnessString":"ann"}""", ZuvoPlayerPrefs.GetString("Cost"));
        Assert.Equal((5, 0, 0), (Value("ann").Get(), Value("bob").Get(), Value(null).Get()));
        Clock.Now += TimeSpan.FromDays(29);
        Assert.Equal(5, Value("ann").Get());
        // 29 + 2 = 31 days, past the limit of 30.
        Clock.Now += TimeSpan.FromDays(2);
        Assert.Equal(0, Value("ann").Get());

        ZuvoPlayerPrefs.SetString("Cost", """{"Data":"five","CreateTimeTicks":1}""");
        var damaged = Value(null);
        Assert.Equal((0, 0), (damaged.Get(), damaged.Get()));
        // Each of the two reads fails and logs for itself; the next Set replaces the damaged
        // record.
        Assert.Equal(2, Log.Count());
        damaged.Set(6);
        Assert.Equal(6, damaged.Get());
    }

    [Fact]
    public void Short_memories_forget_the_oldest()
    {
        var recent = new RecentItemStorage<string>(TimeSpan.FromSeconds(30));
        recent.Add("a");
        recent.Add("b");
        Clock.Now += TimeSpan.FromSeconds(30);
        recent.Add("c");
        Assert.True(recent.HasItem("a") && recent.HasItem("b"));
        Clock.Now += TimeSpan.FromSeconds(1);
        Assert.Equal((false, true), (recent.HasItem("a"), recent.HasItem("c")));

        var squares = new DeterministicFunctionResultCache<int, int>(
            number =>
            {
                calls.Add($"{number}");
                return calls.Count;
            },
            number => number, 2);
        // With room for two, 3 pushes out 1, the first one added, although 1 was read just before.
        // So 2 is still known and only the last 1 is computed again.
        foreach (var number in new[] { 1, 2, 1, 3, 2, 1 }) squares.Get(number);
        Assert.Equal(["1", "2", "3", "1"], calls);
        BuildFlags.IsDebugBuild = true;
        // In a debug build a known result is computed again and compared. The function returns the
        // number of calls, so 1 gave 4 before and gives 5 now.
        squares.Get(1);
        Assert.Contains("Function might not be determininstic", Log.Single());
    }
}
