// Reward stages count from 0.
namespace netstd DataMainServer.CollectForRewardsEvent

include "GameEvents.thrift"
include "Giftboxes.thrift"

enum EarnItemResult {
  SUCCESS = 1
  DAILY_LIMIT_REACHED = 2
}

enum LoseItemResult {
  SUCCESS = 1
  LOWER_LIMIT_REACHED = 2
}

struct EventUserState {
  1: i32 TotalCollectedItems
  2: i32 DailyCollectedItems
  3: list<i32> ClaimedRewardStages = []
}

struct ExtraEventRewards {
  1: list<Giftboxes.BoxRewardItem> WildCardRewards
}

struct GetUserStateReq {
  1: GameEvents.GameEventId GameEvent
}

struct GetUserStateRes {
  1: EventUserState UserState
}

struct EarnItemsReq {
  1: GameEvents.GameEventId GameEvent
  2: i32 Points = 1
}

struct EarnItemsRes {
  1: EventUserState UserState
  2: EarnItemResult Result = EarnItemResult.SUCCESS
}

struct LoseItemReq {
  1: GameEvents.GameEventId GameEvent
}

struct LoseItemRes {
  1: EventUserState UserState
  2: LoseItemResult Result = LoseItemResult.SUCCESS
}

struct ClaimRewardReq {
  1: GameEvents.GameEventId GameEvent
  2: i32 RewardStage
  3: i64 RewardCoinAmount
  4: string RewardTrophyId
  5: double RewardMultiplier = 1.0
  6: bool HasRewardSpin = false
  7: i32 RewardGiftboxTier1Tickets = 0
  8: bool HasFreeScratchCard = false
  9: bool HasWildCard = false
}

struct ClaimRewardRes {
  1: EventUserState UserState
  2: bool ClaimSucceeded
  3: ExtraEventRewards ExtraRewards
}

service CollectForRewardsEventService {
  GetUserStateRes GetUserState(1: GetUserStateReq r) (id = "2400")
  EarnItemsRes EarnItems(1: EarnItemsReq r) (id = "2401")
  LoseItemRes LoseItem(1: LoseItemReq r) (id = "2402")
  ClaimRewardRes ClaimReward(1: ClaimRewardReq r) (id = "2403")
}
