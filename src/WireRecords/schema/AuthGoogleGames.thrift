namespace netstd DataMainServer.AuthGoogleGames

include "MainServer.thrift"

struct FindGoogleGamesAuthReq {
  1: string GoogleGamesToken (secret)
}

struct FindGoogleGamesAuthRes {
  1: bool Found
  2: string AuthToken (secret)
  3: MainServer.UserRep FoundUserRep
}

struct UpgradeToGoogleGamesAuthReq {
  1: string AuthToken (secret)
  2: string GoogleGamesToken (secret)
}

struct UpgradeToGoogleGamesAuthRes {
  1: bool Success
}

service AuthGoogleGamesService {
  FindGoogleGamesAuthRes FindGoogleGamesAuth(1: FindGoogleGamesAuthReq r) (id = "230")
  UpgradeToGoogleGamesAuthRes UpgradeToGoogleGamesAuth(1: UpgradeToGoogleGamesAuthReq r) (id = "231")
}
