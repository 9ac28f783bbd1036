using DataMainServer.GameEvents;
using DataMainServer.Matchmaking;

namespace LocalServer;

[StoredAs("RoomKind")]
public enum RoomKind { Bet, Vip, Arena, Tournament }

/// <summary>A place where games are played for one stake.</summary>
/// <param name="Xp">What a loser gets who has played to the end.</param>
/// <param name="Event">The room is open only while this runs.</param>
[StoredAs("Room")]
public sealed record Room(
    string Id,
    int Group,
    int BetId,
    long Stake,
    int MinLevel,
    int Xp,
    RoomKind Kind = RoomKind.Bet,
    GameMode Mode = GameMode.BACKGAMMON,
    GameEventId? Event = null)
{
    public RoomInfoBet ToInfo() => new() { RoomId = Id, GroupId = Group, BetId = BetId, BetCoins = Stake, MinLevel = MinLevel };
}

/// <param name="EventRooms">So many of the first bet rooms have a blitz and a hypergammon room beside them.</param>
[DataFile("rooms.json")]
public sealed record RoomRules(Room[] BetRooms, int EventRooms) : IChecked
{
    /// <summary>The menu has a page for each group, and an arch for each of its rooms.</summary>
    private const int Groups = 5, RoomsInGroup = 3;

    public void Check(DataCheck check)
    {
        check.That(BetRooms.Length == Groups * RoomsInGroup, nameof(BetRooms), $"the menu shows {Groups} groups of {RoomsInGroup}");
        foreach (var (place, room) in BetRooms.Index())
        {
            var (group, betId) = Math.DivRem(place, RoomsInGroup);
            check.That((room.Group, room.BetId) == (group, betId), room.Id, $"here belongs bet {betId} of group {group}");
            check.That(room is { Stake: > 0, Xp: >= 0 }, room.Id, "it needs a stake, and its XP can't be below zero");
        }
        check.Distinct(BetRooms, room => room.Id, "the id");
        // The menu announces one room for a new level.
        check.Distinct(BetRooms, room => room.MinLevel, "the minimum level");
        check.That(BetRooms[0].MinLevel == 1, BetRooms[0].Id, "the first room must be open from level 1");
        check.That(EventRooms >= 0 && EventRooms <= BetRooms.Length, nameof(EventRooms), "there are not so many bet rooms");
    }
}
