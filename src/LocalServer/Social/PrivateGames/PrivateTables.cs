using DataMainServer.Matchmaking;

namespace LocalServer;

/// <summary>Seats two who have chosen each other. Any bet room's stake will do, whatever their levels.</summary>
public sealed class PrivateTables(Rooms rooms, Accounts accounts, Tables tables, Seating seating)
{
    /// <exception cref="Refusal">It is no bet room.</exception>
    public Room RoomOf(string? roomId) =>
        rooms.BetRooms.FirstOrDefault(room => room.Id == roomId) ?? throw new Refusal("There is no such bet room");

    /// <returns>With what each joins; null when one of them lacks the stake, or would have to give up a running game.</returns>
    public (GameJoinData Host, GameJoinData Guest)? TryOpen(string roomId, string hostId, string guestId)
    {
        var room = RoomOf(roomId);
        return CanSit(hostId) && CanSit(guestId) ? seating.Open(room, new Entrant(hostId), new Entrant(guestId), isPrivate: true) : null;

        bool CanSit(string userId) =>
            accounts.Get(userId) is var account && (account.IsResident || account.Coins >= room.Stake) && tables.RunningOf(userId) is null;
    }
}
