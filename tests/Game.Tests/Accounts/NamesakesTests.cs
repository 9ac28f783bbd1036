using DataMainServer;

namespace Game.Tests;

public sealed class NamesakesTests
{
    /// <summary>
    /// Greek letters, also with an accent beside a Polish one; Arabic ones that differ only at the end of a word. The last two are in no font.
    /// </summary>
    [Theory]
    [InlineData("Anna von Berg", "Anna νοη Berg", true), InlineData("Koń", "Κοή", true), InlineData("🦁 Koń", "🦁 Κοή", true)]
    [InlineData("فاطمة", "\u08BCاطمة", true), InlineData("نور علي", "\u08BDور علي", true), InlineData("朓", "脁", true)]
    [InlineData("Marko 93", "Marko 98", false), InlineData("Koń", "Koc", false), InlineData("🦁", "🎲", false), InlineData("نور", "تور", false)]
    // An i is no l, but an I is.
    [InlineData("Maria", "Marla", false), InlineData("Neil O’Hara", "Nell O’Hara", false), InlineData("Ava", "Aya", false),
     InlineData("José I. Ruiz", "José L. Ruiz", false)]
    [InlineData("Ella", "EIIa", true), InlineData("Ian", "lan", true), InlineData("Al", "AI", true), InlineData("Maria", "MARlA", true),
     InlineData("Aida", "AlDA", true)]
    [InlineData("Ewa", "Evva", true), InlineData("Peters", "Þeters", true), InlineData("Maria", "Mar1a", true), InlineData("María", "Marĺa", true)]
    [InlineData("王土", "王士", false), InlineData("\U00016A70", "\U00016A71", false)]
    public void Whoever_has_a_name_that_is_drawn_like_a_friends_has_a_number(string known, string name, bool isAlike)
    {
        var user = new UserRep { UserId = "2", Name = name };
        Assert.Equal(isAlike ? $"{GuestWords.Mark(name)} (2)" : name, new Namesakes([("1", known), ("2", name)]).NameOf(user));
        Assert.Equal(isAlike, Namesakes.AreAlike(known, name));
    }

    /// <summary>The third reads like neither, but looks like the second.</summary>
    [Fact]
    public void Nobody_passes_for_a_friend_who_has_a_number_himself()
    {
        (string? Id, string? Name)[] friends = [("1", "KOŃ"), ("2", "Koń"), ("3", "Κοή")];
        var namesakes = new Namesakes(friends);
        Assert.Equal(
            ["KOŃ", $"{GuestWords.Mark("Koń")} (2)", $"{GuestWords.Mark("Κοή")} (3)"],
            friends.Select(friend => namesakes.NameOf(new() { UserId = friend.Id, Name = friend.Name })));
    }

    /// <summary>With 5500 friends whose names took so long to read, the window stood still for half a second after each news of one.</summary>
    [Fact]
    public void However_many_long_names_there_are_only_new_ones_are_read()
    {
        UserRep[] friends = [.. Enumerable.Range(1, 1000).Select(static i => new UserRep { UserId = $"{i}", Name = new string('ﷺ', 100) })];
        string expected = $"{GuestWords.Mark(friends[^1].Name!)} (1000)";
        Assert.Equal(expected, NameOfLast());
        long before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Equal(expected, NameOfLast());
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1_000_000);

        string NameOfLast() => new Namesakes(friends.Select(static friend => (friend.UserId, friend.Name))).NameOf(friends[^1]);
    }
}
