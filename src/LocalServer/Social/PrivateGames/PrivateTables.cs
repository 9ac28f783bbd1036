using DataMainServer.Matchmaking;

namespace LocalServer;

/// <summary>Seats two who have chosen each other. Any bet room's stake will do, whatever their levels.</summary>
public sealed class PrivateTables(
    Rooms rooms, Accounts accounts, Tables tables, Seating seating, Matchmaker matchmaker, Audience audience, Friendships friendships)
{
    /// <exception cref="Refusal">It is no bet room.</exception>
    public Room RoomOf(string? roomId) =>
        rooms.BetRooms.FirstOrDefault(room => room.Id == roomId) ?? throw new Refusal("There is no such bet room");

    /// <returns>With what each joins; null when one has blocked the other, lacks the stake, or has a game that runs or is found.</returns>
    public (GameJoinData Host, GameJoinData Guest)? TryOpen(string roomId, string hostId, string guestId)
    {
        var room = RoomOf(roomId);
        if (friendships.AreBarred(hostId, guestId) || !CanSit(hostId, roomId) || !CanSit(guestId, roomId)) return null;

        // A search that went on could seat him again, and so give this game up for him.
        matchmaker.Withdraw(hostId);
        matchmaker.Withdraw(guestId);
        return seating.Open(room, new Entrant(hostId), new Entrant(guestId), isPrivate: true);
    }

    public bool CanSit(string userId, string roomId) =>
        accounts.Get(userId) is var account && (account.IsResident || account.Coins >= RoomOf(roomId).Stake)
        && tables.RunningOf(userId) is null && !matchmaker.HasMatch(userId);

    /// <summary>His word has crossed the other's, for whom the table was just set: that one must not be left waiting there.</summary>
    public void CallOff(string userId) => tables.Change(tables.LastIdOf(userId), table =>
    {
        bool isUntouched = table is { IsPrivate: true, Phase: TablePhase.Created } && audience.SocketOf(table, table.SeatOf(userId)) is null;
        if (isUntouched) table.Phase = TablePhase.Void;
    });
}
