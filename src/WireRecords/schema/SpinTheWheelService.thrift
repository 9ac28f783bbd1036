// Times are UTC ticks: 100 ns since 0001-01-01.
// Paid tiers count from 0, as indexes of PaidWheelPriceStepsForTiers.
namespace netstd DataMainServer.SpinTheWheelService

include "MainServer.thrift"

struct WheelFullInfo {
  1: WheelTiersInfo TiersInfo
  2: UserWheelInfo UserWheelInfo
}

struct WheelTiersInfo {
  1: list<WheelReward> BasePaidWheelRewardsList
  2: list<PriceStep> PaidWheelPersonalizedPriceStepsForTiers
  4: list<PriceStep> PaidWheelPriceStepsForTiers
  3: list<WheelReward> BaseFreeRewardsList
}

struct PriceStep {
  1: i32 Multiplier
  2: string ProductId
}

struct WheelReward {
  1: i64 Coins
}

struct UserWheelInfo {
  1: map<i32, i32> TiersToTicketCountMap
  2: WheelStateInfo PaidWheelState
  3: WheelStateInfo FreeWheelState
  4: SpinsanityState SpinsanityState
}

struct WheelStateInfo {
  1: i64 LastClaimTimeTicks
  2: i32 LastClaimedTier
  3: bool DidEverClaim
  4: map<i32, i32> TiersToTicketCountMap
}

struct SpinsanityState {
  1: string LastKnownSpinsanityEventId
  2: i32 HighestClaimedPaidTier
}

struct ClaimFreeWheelReq {
  1: double EarningsMultiplier = 1.0
}

struct ClaimPaidWheelReq {
  1: i32 Tier
  2: double EarningsMultiplier = 1.0
}

struct ClaimWheelRes {
  1: WheelReward ClaimedReward
  2: WheelReward ChosedBaseReward
  3: UserWheelInfo UserWheelInfo
}

struct DEBUG_SetLastClaimedWheelReq {
  1: i32 tier
}

struct DEBUG_ResetUserWheelReq {}

struct DEBUG_SetLastClaimedWheelRes {
  1: UserWheelInfo UserWheelInfo
}

struct DEBUG_ResetUserWheelRes {
  1: UserWheelInfo UserWheelInfo
}

struct WheelRewardClaimedEvt {
  1: MainServer.UserRep UserRep
  2: i64 RewardCoins
  3: i32 WheelTier
} (channel = "wheelRewardClaimed")

service SpinTheWheelService {
  ClaimWheelRes ClaimPaidWheel(1: ClaimPaidWheelReq r) (id = "3700")
  ClaimWheelRes ClaimFreeWheel(1: ClaimFreeWheelReq r) (id = "3701")
  DEBUG_SetLastClaimedWheelRes DEBUG_SetLastClaimedWheel(1: DEBUG_SetLastClaimedWheelReq r) (id = "3702")
  DEBUG_ResetUserWheelRes DEBUG_ResetUserWheel(1: DEBUG_ResetUserWheelReq r) (id = "3703")
}
