namespace netstd DataMainServer.FreeCoins

struct GenerateCoinTokenReq {}

struct GenerateCoinTokenRes {
  1: i64 RandomToken
}

struct WatchedRewardedAdReq {
  1: i64 RandomToken // as just received
}

struct WatchedRewardedAdRes {
  1: i64 CoinsEarned
}

service FreeCoinsService {
  GenerateCoinTokenRes GenerateCoinToken(1: GenerateCoinTokenReq r) (id = "1900")
  WatchedRewardedAdRes WatchedRewardedAd(1: WatchedRewardedAdReq r) (id = "1901")
}
