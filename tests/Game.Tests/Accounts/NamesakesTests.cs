using DataMainServer;

namespace Game.Tests;

public sealed class NamesakesTests
{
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
