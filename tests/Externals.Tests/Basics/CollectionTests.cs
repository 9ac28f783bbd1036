/*
 * Pins down the behaviour of the collection helpers: lists, dictionaries, weighted picks, ranking,
 * text output, two-way and bounded dictionaries, and object pools. Most cases are small literals
 * whose expected values show how ties, absent items, empty input and extremes are treated. The
 * pools behind static members keep their counts between calls, so the steps of those tests depend
 * on their order. Log, from the base class, shows which misuses are reported there and not thrown.
 */
namespace Externals.Tests;

public sealed class CollectionTests : LibraryTest
{
    private enum Sides { A = 5, B = -1, C = 2 }

    [Fact]
    public void Lists_lose_elements_fast_and_are_walked_in_circles()
    {
        var list = new List<int> { 10, 20, 30, 40 };
        // The last element fills the gap, so order is lost but nothing is shifted: removing index
        // 1 moves 40 into its place.
        list.RemoveAtFast(1);
        Assert.Equal([10, 40, 30], list);
        list.RemoveAtFast(2);
        // Removing an absent value does nothing; removing 10 then leaves only 40.
        list.RemoveFast(7);
        list.RemoveFast(10);
        Assert.Equal([40], list);
        Assert.Throws<ArgumentOutOfRangeException>(() => list.RemoveAtFast(1));

        list = [1, 2, 3];
        // The index wraps round: 7 modulo 3 is 1, where the 2 stands.
        Assert.Equal((2, true, false, false), (list.GetRoundRobin(7), list.HasIndex(2), list.HasIndex(3), list.HasIndex(-1)));
        // Here the list is empty and the index negative; emptiness is reported first.
        Assert.Equal("List is empty.", Assert.Throws<InvalidOperationException>(() => new List<int>().GetRoundRobin(-1)).Message);
        Assert.Throws<ArgumentOutOfRangeException>(() => list.GetRoundRobin(-1));
        Assert.Equal([1, 2, 3, 9], list.MergeCollections([9]));
        Assert.Equal([1], ((List<int>?)null).MergeCollections([1]));
        Assert.Equal([0, 2], new[] { 2, 1, 2 }.FindAllIndiciesOf(2));
        Assert.Equal([("a", 0), ("b", 1)], new[] { "a", "b" }.WithIndex());

        var (once, again) = (Enumerable.Range(0, 50).ToList(), Enumerable.Range(0, 50).ToList());
        once.Shuffle(new Random(3));
        again.Shuffle(new Random(3));
        Assert.Equal(once, again);
        Assert.NotEqual(Enumerable.Range(0, 50), once);
        // Sorting restores the range, so shuffling lost or doubled nothing.
        Assert.Equal(Enumerable.Range(0, 50), once.Order());
    }

    [Fact]
    public void Dictionaries_are_asked_the_other_way_round()
    {
        var ages = new Dictionary<string, int> { ["a"] = 1, ["b"] = 2, ["c"] = 2 };
        // Both "b" and "c" hold 2, and the first one met is returned. RemoveByValue likewise takes
        // only "b" away.
        Assert.Equal(("b", "-", null), (ages.FindKeyByValue(2), ages.FindKeyByValueDefault(3, "-"), ages.FindKeyByValueDefault(3)));
        Assert.Equal("the value is not found in the dictionary", Assert.ThrowsAny<Exception>(() => ages.FindKeyByValue(3)).Message);
        ages.RemoveByValue(2);
        Assert.Equal(["a", "c"], ages.Keys);
        ages.AddRange(new Dictionary<string, int> { ["d"] = 4 });
        ages.AddRange(null);
        // Pairs are added one by one, so "e" is already in when "a" fails. That makes the count 4:
        // a, c, d and e.
        Assert.Throws<ArgumentException>(() => ages.AddRange(new Dictionary<string, int> { ["e"] = 5, ["a"] = 4 }));
        Assert.Equal(4, ages.Count);
    }

    [Fact]
    public void A_random_pick_follows_the_weights()
    {
        for (var i = 0; i < 20; i++) Assert.Equal("c", new[] { "a", "b", "c" }.GetRandomByWeight(item => item == "c" ? 5 : 0));
        SharedRandom.Seed(1);
        // Weight 3 against 1 should win three quarters of the picks, about 750 of 1000. The seed
        // makes the run repeatable.
        var picks = Enumerable.Range(0, 1000).Select(_ => new[] { 1, 3 }.GetRandomByWeight(item => item)).Count(item => item == 3);
        Assert.InRange(picks, 700, 800);
        // The weights add up to -1, which leaves nothing to draw from.
        var failure = Assert.Throws<ArgumentException>(() => new[] { -1, 0 }.GetRandomByWeight(item => item));
        Assert.Equal("Collection count and weights must be greater than 0", failure.Message);
        Assert.Throws<ArgumentException>(() => Array.Empty<int>().GetRandomByWeight(item => item));
    }

    [Fact]
    public void Numbers_are_ranked_and_stretched()
    {
        // The largest number has rank 1, equal numbers share a rank, and the next rank follows
        // without a gap.
        Assert.Equal([2, 1, 2, 3], new List<int> { 5, 9, 5, int.MinValue }.Rank());
        Assert.Equal([1, 1, 1], new List<int> { 7, 7, 7 }.Rank());
        // Values are stretched to 0..1 before the function sees them. The span from the smallest
        // to the largest int does not fit an int; measured wide enough, -2^30 lies a quarter of
        // the way.
        Assert.Equal([0, 0.25f, 1], new List<int> { int.MinValue, -1 << 30, int.MaxValue }.RemapAll(x => MathF.Round(x, 3)));
        // Equal values have no span and are all passed as 1, hence 3.
        Assert.Equal([3, 3], new List<int> { 7, 7 }.RemapAll(x => x * 3));
        Assert.Equal([0, 4], new List<int> { 0, 10 }.RemapAllToAchieveDesiredCummulativeSum(x => x, 4));
        // When the results add up to 0 there is nothing to scale, and zeros come back instead of a
        // division by zero.
        Assert.Equal([0, 0], new List<int> { 0, 10 }.RemapAllToAchieveDesiredCummulativeSum(x => 0, 4));
    }

    [Fact]
    public void Sequences_are_compared_and_written()
    {
        Assert.True(new[] { 3, 3, 3 }.AreAllSame() && Array.Empty<int>().AreAllSame() && new string?[] { null, null }.AreAllSame());
        Assert.False(new[] { 3, 4 }.AreAllSame() || new[] { null, "a" }.AreAllSame() || new[] { "a", null }.AreAllSame());
        Assert.Equal(("[1, 2, 3]", "[]"), (new[] { 1, 2, 3 }.ToArrayString(), Array.Empty<int>().ToArrayString()));
        Assert.Equal("[, a]", new[] { null, "a" }.ToArrayString());
        Assert.Equal((Sides.A, 5), (EnumExtensions.GetEnumWithMaxValue<Sides>(), EnumHelper.GetMaxEnumValue<Sides>()));

        var visited = new List<string>();
        // The first index runs fastest: 00, 10, then 01. An array with a dimension of length 0 is
        // not visited at all.
        new int[2, 3].ForEach((_, at) => visited.Add($"{at[0]}{at[1]}"));
        new int[2, 0].ForEach((_, _) => visited.Add("never"));
        Assert.Equal(["00", "10", "01", "11", "02", "12"], visited);
    }

    [Fact]
    public void Pairs_are_found_from_both_sides()
    {
        var pairs = new BiDictionary<int, string>();
        pairs.Add(1, "a");
        pairs.Add(2, "b");
        Assert.Equal(("a", 1), (pairs[1], pairs["a"]));
        Assert.Throws<ArgumentException>(() => pairs.Add(3, "a"));
        Assert.Throws<ArgumentException>(() => pairs.Add(1, "c"));
        // A refused pair leaves neither half behind; otherwise the two directions would disagree.
        Assert.False(pairs.ContainsKey(3) || pairs.ContainsValue("c"));
        var copy = new BiDictionary<int, string>(pairs);
        pairs.RemoveValue("a");
        pairs.Remove(2);
        pairs.RemoveKey(7);
        Assert.False(pairs.ContainsKey(1) || pairs.ContainsValue("a") || pairs.ContainsValue("b"));
        Assert.True(copy.ContainsKey(1));
        Assert.Equal(("x", 9), (pairs.GetValueOrDefault(1, "x"), pairs.GetKeyOrDefault("a", 9)));
        Assert.Empty(Log);
        // A miss is logged only on request; the lookups above returned their defaults in silence.
        pairs.GetValueOrDefault(1, printError: true);
        pairs.GetKeyOrDefault("a", printError: true);
        Assert.Equal(["Unknown key: 1", "Unknown value: a"], Log);
    }

    [Fact]
    public void A_full_dictionary_forgets_what_came_first()
    {
        // With room for two, adding "c" drops "a", the oldest; adding "d" then drops "b".
        var latest = new DictionaryWithCapacity<string, int>(2) { { "a", 1 }, { "b", 2 }, { "c", 3 } };
        Assert.Equal((2, 2), (latest.Count, latest["b"]));
        latest.Add(new("d", 4));
        Assert.Equal(["c", "d"], latest.Keys.Order());
        Assert.True(latest.Contains(new("c", 3)) && !latest.Contains(new("c", 4)));
        Assert.Throws<ArgumentException>(() => latest.Add("d", 5));
        // Clearing must also forget the order of arrival, or the next additions would try to drop
        // keys that are gone.
        latest.Clear();
        latest.Add("e", 5);
        latest.Add("f", 6);
        Assert.Equal(2, latest.Count);
        Assert.Throws<NotImplementedException>(() => latest["e"] = 1);
        Assert.Throws<NotImplementedException>(() => latest.Remove("e"));
        Assert.Throws<NotImplementedException>(() => latest.CopyTo([], 0));
    }

    [Fact]
    public void Pools_lend_what_came_back()
    {
        var list = ListPool<short>.Get();
        Assert.Equal(1, ListPool<short>.ActiveCount);
        list.AddRange(Enumerable.Repeat((short)1, 200));
        var (same, capacity) = (list, list.Capacity);
        // Takes the variable by reference and sets it to null, so the caller cannot go on using a
        // list that was given back.
        ListPool<short>.Release(ref list!);
        Assert.Null(list);
        list = ListPool<short>.GetWithCapacity(100);
        Assert.Same(same, list);
        // The list comes back empty but keeps its grown capacity, although only 100 was asked for.
        Assert.Equal((0, capacity), (list.Count, list.Capacity));
        Assert.Equal([1, 2], ListPool<short>.Clone([1, 2]));
        ListPool<short>.Release(null);
        Assert.Equal("ObjectPool.Release is called with NULL object.", Assert.Single(Log));

        var pool = new ObjectPool<List<int>>(made => made.Add(1), made => made.Clear()) { WarningLimit = 3, StackLimit = 4 };
        pool.AllocateAhead(2);
        // Fills up to two spare objects and does not add two more, so the total stays 2.
        pool.AllocateAhead(2);
        Assert.Equal((2, 2, 0), (pool.countAll, pool.countInactive, pool.countActive));
        var lent = Enumerable.Range(0, 3).Select(_ => pool.Get()).ToList();
        Assert.All(lent, made => Assert.Single(made));
        // Three are out, which is the warning limit, so the counts begin again and this one is
        // counted as the first.
        lent.Add(pool.Get());
        Assert.Equal((1, 1), (pool.countAll, pool.countActive));
        // Five lists are given back, one of which the pool never made; the stack keeps four, its
        // limit.
        foreach (var made in lent.Append([])) pool.Release(made);
        Assert.Equal(4, pool.StackItems.Count);
    }

    [Fact]
    public void Lost_dictionaries_are_noticed()
    {
        for (var i = 0; i < 50; i++) DictionaryPool<int, string>.Get();
        Assert.Empty(Log);
        // The check looks at what is out before lending, so the 51st request reports 50.
        DictionaryPool<int, string>.Get();
        Assert.Equal("Probably a DictionaryPool leak. System.Int32,System.String - countActive 50", Assert.Single(Log));
        for (var i = 51; i <= 500; i++) SortedDictionaryPool<int, string>.Get();
        // With the 51 requests above these 450 make 501, and the last of them finds 500 out.
        for (var i = 51; i <= 500; i++) DictionaryPool<int, string>.Get();
        Assert.Equal("Definitely a DictionaryPool leak. System.Int32,System.String - countActive 500", Log.Last());
    }
}
