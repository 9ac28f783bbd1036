/*
 * Finds the stake of a match, from the match itself or else from the lists of rooms.
 */
using DataMainServer.Matchmaking;

namespace Game;

public static class MatchStakes
{
    /// <summary>Blitz, hypergammon and VIP matches name only their room.</summary>
    public static long GetStake(this RoomInfosRepresentation rooms, MatchData match)
    {
        if (match.BetCoins > 0 || rooms.RoomInfos is not { } all) return match.BetCoins;
        RoomInfoBet[] betRooms =
            [.. all.BetRooms ?? [], .. all.BlitzBetRooms ?? [], .. all.HypergammonBetRoomInfos ?? [], .. all.VipMirvensRooms ?? []];
        // The first room of that name decides; a name found in none gives 0.
        return Array.Find(betRooms, room => room.RoomId == match.RoomId)?.BetCoins ?? 0;
    }
}
