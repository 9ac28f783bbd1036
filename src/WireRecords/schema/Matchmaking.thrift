namespace netstd DataMainServer.Matchmaking

include "MainServer.thrift"

enum GameMode {
  BACKGAMMON = 0
  HYPERGAMMON = 1
  BLITZ = 2
}

enum MatchCancelledReason {
  INTERNAL_ERROR = 1
  OPPONENT_REJECTED = 2
  OPPONENT_ACCEPT_TIMEDOUT = 3
}

// Also kept on the device: ids and types are a stored format.
struct GameJoinData {
  1: string GameServerURL
  2: string GameId
  3: string GameConnectToken (hidden)
  4: i32 SeatId
  5: bool PlayersWereFriendsAtGameStartTime
}

// Also kept on the device: ids and types are a stored format.
struct GameSpectateData {
  1: string GameServerURL
  2: string GameId (secret) // with the watcher's pass
  3: string RoomId
  4: i64 BetCoins
}

struct RoomInfoBet {
  1: string RoomId
  3: i32 GroupId = 0
  4: i32 BetId = 0
  2: i64 BetCoins
  5: i32 MinLevel = 0
}

// Also kept on the device: ids and types are a stored format.
struct RoomInfoArena {
  1: string RoomId
  5: i64 BetCoins
  2: i32 GroupId = 0
  3: i64 EntryCoins
  4: i64 RewardCoins
  6: string RewardTrophyId
  7: i32 MinLevel = 0
}

struct RoomInfoTournamentRank {
  1: string RoomId
  6: i64 BetCoins
  2: i32 RankNo = 1
  3: i32 RequiredPoints = 0
  4: i64 EntryCoins
  5: i64 RewardCoins
}

struct RoomInfos {
  1: list<RoomInfoBet> BetRooms
  2: list<RoomInfoArena> ArenaRooms
  3: list<RoomInfoTournamentRank> TournamentRankRooms
  4: list<RoomInfoBet> HypergammonBetRoomInfos
  5: list<RoomInfoBet> VipMirvensRooms
  6: list<RoomInfoBet> BlitzBetRooms
}

struct StartMatchmakingBetReq {
  1: string RoomId
  2: list<string> DontMatchWithUsers
  3: i32 RequestUID
  4: bool IgnoreAllMatchmakingBlocks = false
  5: bool DebugInstantMatchWithAI = false
  6: string CustomPresetBase64 // a DataGameServer.BoardPreset, compact protocol
  7: GameMode GameMode = GameMode.BACKGAMMON
}

struct StartMatchmakingBetRes {}

struct StartMatchmakingTournamentReq {
  1: string RoomId
  2: list<string> DontMatchWithUsers
  3: i32 RequestUID
  4: bool IgnoreAllMatchmakingBlocks = false
  5: bool DebugInstantMatchWithAI = false
}

struct StartMatchmakingTournamentRes {}

struct StartMatchmakingArenaReq {
  1: string RoomId
  2: list<string> DontMatchWithUsers
  3: i32 RequestUID
  4: bool IgnoreAllMatchmakingBlocks = false
  5: bool DebugInstantMatchWithAI = false
}

struct StartMatchmakingArenaRes {}

struct AcceptMatchReq {
  1: GameMode GameMode = GameMode.BACKGAMMON
}

struct AcceptMatchRes {}

struct CancelMatchmakingReq {}

struct CancelMatchmakingRes {}

struct StartMatchmakingAIReq {
  1: string RoomId
  2: bool EasyAI = true
  3: double MatchDelaySecs
  4: bool DebugInstantMatchWithAI = false
  5: string CustomPresetBase64 // a DataGameServer.BoardPreset, compact protocol
  6: i32 RequestUID
}

struct StartMatchmakingAIRes {}

struct StartMatchmakingHypergammonReq {
  1: string RoomId
  2: list<string> DontMatchWithUsers
  3: i32 RequestUID
  4: bool IgnoreAllMatchmakingBlocks = false
  5: bool DebugInstantMatchWithAI = false
}

struct StartMatchmakingHypergammonRes {}

struct GetRoomInfosReq {}

struct GetRoomInfosRes {
  1: RoomInfos RoomInfos
}

struct MatchFoundEvt {
  1: MainServer.UserRep OpponentUserRep // absent: a bot
  2: i32 RequestUID
  3: bool DontShowOpponent
}

struct MatchCancelledEvt {
  1: MatchCancelledReason Reason
  2: i32 RequestUID
}

struct GameStartEvt {
  1: GameJoinData StartData
  2: i32 RequestUID
}

service MatchmakingService {
  oneway void OnMatchFound(1: MatchFoundEvt e) (event = "110")
  oneway void OnMatchCancelled(1: MatchCancelledEvt e) (event = "111")
  oneway void OnGameStart(1: GameStartEvt e) (event = "112")

  StartMatchmakingBetRes StartMatchmakingBet(1: StartMatchmakingBetReq r) (id = "100")
  StartMatchmakingTournamentRes StartMatchmakingTournament(1: StartMatchmakingTournamentReq r) (id = "101")
  StartMatchmakingArenaRes StartMatchmakingArena(1: StartMatchmakingArenaReq r) (id = "104")
  AcceptMatchRes AcceptMatch(1: AcceptMatchReq r) (id = "102")
  CancelMatchmakingRes CancelMatchmaking(1: CancelMatchmakingReq r) (id = "103")
  StartMatchmakingAIRes StartMatchmakingAI(1: StartMatchmakingAIReq r) (id = "105")
  StartMatchmakingHypergammonRes StartMatchmakingHypergammon(1: StartMatchmakingHypergammonReq r) (id = "106")
  GetRoomInfosRes GetRoomInfos(1: GetRoomInfosReq r) (id = "130")
}
