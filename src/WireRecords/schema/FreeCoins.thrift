namespace netstd DataMainServer.FreeCoins

struct GenerateCoinTokenReq {}

struct GenerateCoinTokenRes {
  1: i64 RandomToken
}

struct WatchedRewardedAdReq {
  1: i64 RandomToken
}

struct WatchedRewardedAdRes {
  1: i64 CoinsEarned
}
