// Times are UTC ticks: 100 ns since 0001-01-01.
namespace netstd DataMainServer.FreeRewards

struct FreeRewardsInfo {
  1: bool CanClaim
  2: i64 ResetTimeUTCTicks
  3: i64 CurrentCoins
  4: i32 CurrentCharges
  5: i64 NextCoins
  6: i32 NextCharges
  7: i64 NextWatchRewardedAdCoins
}

struct ClaimFreeRewardReq {}

struct ClaimFreeRewardRes {
  1: FreeRewardsInfo RewardsInfo
  2: i32 ClaimedDiceChargesAfterFreeLimit // the part of EarnedCharges that reached the balance
  3: i64 EarnedCoins
  4: i32 EarnedCharges
}

struct DEBUG_ResetRewardReq {}

struct DEBUG_ResetRewardRes {
  1: FreeRewardsInfo RewardsInfo
}

service FreeRewardsService {
  ClaimFreeRewardRes ClaimFreeReward(1: ClaimFreeRewardReq r) (id = "3000")
  DEBUG_ResetRewardRes DEBUG_ResetReward(1: DEBUG_ResetRewardReq r) (id = "3001")
}
