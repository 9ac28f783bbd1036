namespace netstd DataMainServer.PiggySecretPrizeEvent

struct GetRewardReq {
  1: i64 EarnedPiggyCoins
}

struct GetRewardRes {
  1: i64 Coins
  2: bool ContainsGiftbox
}

service PiggySecretPrizeEventService {
  GetRewardRes GetReward(1: GetRewardReq r) (id = "3600")
}
