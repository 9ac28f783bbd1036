namespace netstd DataMainServer.CustomCodeGameService

include "MainServer.thrift"
include "Matchmaking.thrift"

enum JoinGameResult {
  SUCCESS = 1
  INVALID_CODE = 2
  SOMEONE_ALREADY_JOINED = 3
}

struct CreateNewGameReq {
  1: string BetRoomId
}

struct CreateNewGameRes {
  1: i32 GameCode (secret)
}

struct DestroyGameReq {}

struct DestroyGameRes {}

struct JoinGameReq {
  1: i32 GameCode (secret)
}

struct JoinGameRes {
  1: JoinGameResult Result = JoinGameResult.SUCCESS
  2: string BetRoomId
  3: MainServer.UserRep CreatorUserRep
}

struct LeaveGameReq {}

struct LeaveGameRes {}

struct AcceptGameReq {}

struct AcceptGameRes {}

struct OpponentChangedEvt {
  1: MainServer.UserRep OpponentUserRep // absent: the opponent left
}

struct GameDestroyedEvt {
  1: i32 GameCode (secret)
}

struct GameStartEvt {
  1: MainServer.UserRep OpponentUserRep
  2: Matchmaking.GameJoinData GameStartData
}

service CustomCodeGameService {
  oneway void OnOpponentChanged(1: OpponentChangedEvt e) (event = "1105")
  oneway void OnGameDestroyed(1: GameDestroyedEvt e) (event = "1106")
  oneway void OnGameStart(1: GameStartEvt e) (event = "1107")

  CreateNewGameRes CreateNewGame(1: CreateNewGameReq r) (id = "1100")
  DestroyGameRes DestroyGame(1: DestroyGameReq r) (id = "1101")
  JoinGameRes JoinGame(1: JoinGameReq r) (id = "1102")
  LeaveGameRes LeaveGame(1: LeaveGameReq r) (id = "1103")
  AcceptGameRes AcceptGame(1: AcceptGameReq r) (id = "1104")
}
