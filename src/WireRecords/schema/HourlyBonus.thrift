// Times are UTC ticks: 100 ns since 0001-01-01.
namespace netstd DataMainServer.HourlyBonus

include "SpinTheWheelService.thrift"

enum ClaimBonusResult {
  SUCCESS = 1
  NOT_READY_YET = 2
}

struct HourlyBonusInfo {
  1: bool CanClaimNow
  2: i32 CurrentStage // from 0
  3: i64 ClaimTimeUTCTicks
  4: i64 ClaimRewardCoins
  6: i32 ClaimRewardDiceCharges
  5: i32 CurrentStageTotalTimeSeconds
  7: i32 FinalStageId // pays by a spin of the wheel
}

struct ClaimBonusReq {
  1: double BonusMultiplier = 1.0
}

struct ClaimBonusRes {
  1: ClaimBonusResult Result = ClaimBonusResult.SUCCESS
  2: HourlyBonusInfo BonusInfo
  3: i64 ClaimedRewardCoins
  4: i32 ClaimedDiceCharges
  5: i32 ClaimedDiceChargesAfterFreeLimit // the part that reached the balance
}

struct ClaimFinalSpinTheWheelReq {
  1: double RewardMultiplier = 1.0
}

struct ClaimFinalSpinTheWheelRes {
  1: ClaimBonusResult Result = ClaimBonusResult.SUCCESS
  2: HourlyBonusInfo BonusInfo
  3: i64 ClaimedRewardCoins
  4: i64 ChosenBaseRewardCoins
  5: SpinTheWheelService.UserWheelInfo SpinTheWheelUserInfo
}

struct GetBonusInfoReq {}

struct GetBonusInfoRes {
  1: HourlyBonusInfo BonusInfo
}

struct SetCurrentStageForTutorialReq {}

struct SetCurrentStageForTutorialRes {
  1: HourlyBonusInfo BonusInfo
}

service HourlyBonusService {
  GetBonusInfoRes GetBonusInfo(1: GetBonusInfoReq r) (id = "1200")
  ClaimBonusRes ClaimBonus(1: ClaimBonusReq r) (id = "1201")
  ClaimFinalSpinTheWheelRes ClaimFinalSpinTheWheel(1: ClaimFinalSpinTheWheelReq r) (id = "1202")
  SetCurrentStageForTutorialRes SetCurrentStageForTutorial(1: SetCurrentStageForTutorialReq r) (id = "1204")
}
