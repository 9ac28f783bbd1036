/*
 * Finds rooms by id in the list of their kind, reading the storage anew on each call, so a result
 * reflects the data held at that moment. Missing data, a missing list or an unknown id gives null.
 */
using DataMainServer.Matchmaking;

namespace Game;

/// <summary>The rooms that the server offers. Before the first sign-in nothing is found.</summary>
public sealed class RoomInfosRepresentation(FeatureAuthStateRepStorage<RoomInfos> storage)
{
    public RoomInfos? RoomInfos => storage.Data;

    public RoomInfoBet? FindBetRoomInfo(string roomId) => RoomInfos?.BetRooms?.Find(room => room.RoomId == roomId);

    public RoomInfoBet? FindVipRoomInfo(string roomId) => RoomInfos?.VipMirvensRooms?.Find(room => room.RoomId == roomId);

    public RoomInfoArena? FindArenaInfo(string roomId) => RoomInfos?.ArenaRooms?.Find(room => room.RoomId == roomId);

    public RoomInfoTournamentRank? FindTournamentRankInfo(string roomId) => RoomInfos?.TournamentRankRooms?.Find(room => room.RoomId == roomId);
}
