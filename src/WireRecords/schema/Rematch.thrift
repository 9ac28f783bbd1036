namespace netstd DataMainServer.Rematch

include "MainServer.thrift"
include "Matchmaking.thrift"

struct RematchInfo {
  1: string RoomId
}

struct DeclareIntentReq {
  1: string OpponentUserId
  2: bool WantRematch
  3: RematchInfo RematchInfo
}

struct DeclareIntentRes {}

struct OpponentIntentChangedEvt {
  1: MainServer.UserRep OpponentUserRep
  2: bool WantRematch
}

struct JoinNewGameEvt {
  1: MainServer.UserRep OpponentUserRep
  2: Matchmaking.GameJoinData GameStartData
}

service RematchService {
  oneway void OnOpponentIntentChanged(1: OpponentIntentChangedEvt e) (event = "601")
  oneway void OnJoinNewGame(1: JoinNewGameEvt e) (event = "602")

  DeclareIntentRes DeclareIntent(1: DeclareIntentReq r) (id = "600")
}
