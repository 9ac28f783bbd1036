using DataMainServer.Matchmaking;

namespace LocalServer;

/// <summary>Seats two who have chosen each other. Any bet room's stake will do, whatever their levels.</summary>
public sealed class PrivateTables(
    Rooms rooms, Accounts accounts, Tables tables, Seating seating, Matchmaker matchmaker, Audience audience, Friendships friendships)
{
    /// <exception cref="Refusal">It is no bet room.</exception>
    public Room RoomOf(string? roomId) =>
        rooms.BetRooms.FirstOrDefault(room => room.Id == roomId) ?? throw new Refusal("There is no such bet room");

    /// <returns>What each client needs to join; null if one has blocked the other, lacks the stake, or has another game.</returns>
    public (GameJoinData Host, GameJoinData Guest)? TryOpen(string roomId, string hostId, string guestId)
    {
        var room = RoomOf(roomId);
        if (friendships.IsBlockBetween(hostId, guestId) || !CanSit(hostId, roomId) || !CanSit(guestId, roomId)) return null;

        // A search that went on would take him to another table.
        matchmaker.Withdraw(hostId);
        matchmaker.Withdraw(guestId);
        return seating.Open(room, new Entrant(hostId), new Entrant(guestId), isPrivate: true);
    }

    public bool CanSit(string userId, string roomId) =>
        accounts.Get(userId) is var account && (account.IsResident || account.Coins >= RoomOf(roomId).Stake)
        && tables.RunningOf(userId) is null && !matchmaker.HasMatch(userId);

    /// <summary>
    /// Gives up the table that was opened for a player while his refusal was on its way, so that the other doesn't wait there.
    /// </summary>
    public void CallOff(string userId) => tables.Change(tables.LastIdOf(userId), table =>
    {
        bool isUntouched = table is { IsPrivate: true, Phase: TablePhase.Created } && audience.SocketOf(table, table.SeatOf(userId)) is null;
        if (isUntouched) table.Phase = TablePhase.Void;
    });
}
