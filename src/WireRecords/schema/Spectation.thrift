namespace netstd DataMainServer.Spectation

include "MainServer.thrift"
include "Matchmaking.thrift"

enum SpectateUserGameResult {
  FOUND = 1
  NO_ACTIVE_GAME = 2
}

struct GameSeatData {
  1: MainServer.UserRep UserRep
}

struct GameToSpectate {
  1: Matchmaking.GameSpectateData SpectateData
  3: GameSeatData Seat0
  4: GameSeatData Seat1
  5: i32 StartedSecsAgo = 0
}

struct GetGamesToSpectateReq {
  1: i32 GameCount = 0
}

struct GetGamesToSpectateRes {
  1: list<GameToSpectate> Games
}

struct SpectateUserGameReq {
  1: string UserId
}

struct SpectateUserGameRes {
  1: SpectateUserGameResult Result
  2: Matchmaking.GameSpectateData SpectateData
  3: GameSeatData Seat0
  4: GameSeatData Seat1
}

struct GetGamesToSpectateForOfficeReq {}

struct GetGamesToSpectateForOfficeRes {
  1: list<GameToSpectate> Games
}

service SpectationService {
  GetGamesToSpectateRes GetGamesToSpectate(1: GetGamesToSpectateReq r) (id = "120")
  SpectateUserGameRes SpectateUserGame(1: SpectateUserGameReq r) (id = "121")
  GetGamesToSpectateForOfficeRes GetGamesToSpectateForOffice(1: GetGamesToSpectateForOfficeReq r) (id = "122")
}
