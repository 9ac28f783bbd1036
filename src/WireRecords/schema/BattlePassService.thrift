// Level numbers count from 0; the infinite levels follow the standard ones.
namespace netstd DataMainServer.BattlePassService

include "ClaimableReward.thrift"
include "MainServer.thrift"

enum PassType {
  FREE = 1
  PAID = 2
}

struct BattlePassFullInfo {
  1: BattlePassUserInfo UserInfo
  2: BattlePassEventInfo PassInfo
}

struct BattlePassEventInfo {
  1: string GameEventId // a GameEvent.Guid
  2: list<BattlePassLevel> BattlePassLevelList
  3: i32 SeasonNumber // from 1
  4: double BoostPointEarningMultiplier
  5: i32 BoostAdvanceLevels
  6: i32 InfiniteLevelRequiredPts
}

struct BattlePassLevel {
  1: ClaimableReward.Reward FreeReward
  2: ClaimableReward.Reward PaidReward
  3: i32 RequiredPoints
}

struct BattlePassUserInfo {
  1: list<i32> ClaimedFreeRewardNumbers
  2: list<i32> ClaimedPaidRewardNumbers
  3: bool DidPurchasePaidPass
  4: i32 __OBSOLETE__Points
  5: string GameEventId // a GameEvent.Guid
  6: i32 CurrentLevel
  7: i32 PointsInCurrentLevel
  8: double PointEarningMultiplier = 2.0
  9: i32 CurrentLevelInfinite // levels completed, infinite ones included
  10: i32 PointsInCurrentLevelInfinite
  11: BattlePassLevel VisibleInfiniteLevel
}

struct ClaimRewardReq {
  1: i32 LevelToClaim
  2: PassType PassType
  3: bool WatchedAd = false
}

struct ClaimRewardRes {
  1: BattlePassUserInfo UserInfo
  2: ClaimableReward.Reward ClaimedReward
  3: ClaimableReward.ClaimRewardRes ClaimedRewardRes
  4: BattlePassLevel NextInfiniteLevel
}

struct EarnPointsReq {
  1: i32 Points
  2: bool AllowInfiniteLevelUps = false
}

struct EarnPointsRes {
  1: BattlePassUserInfo UserInfo
}

struct BattlePassPurchaseProcessedEvt {
  1: BattlePassUserInfo UserInfo
}

struct BroadcastRewardClaimedEvt {
  1: MainServer.UserRep UserRep
  2: ClaimableReward.Reward Reward
} (channel = "battlePassRewardClaimed_v2")

struct UncollectedRewardsNotification {
  1: list<ClaimableReward.Reward> Uncollected
  2: i32 SeasonNumber // from 1; 0: another event has left them
} (notification = "UncollectedBattlePassRewards")

service BattlePassService {
  oneway void OnBattlePassPurchaseProcessed(1: BattlePassPurchaseProcessedEvt e) (event = "3802")

  EarnPointsRes EarnPoints(1: EarnPointsReq r) (id = "3800")
  ClaimRewardRes ClaimReward(1: ClaimRewardReq r) (id = "3801")
}
