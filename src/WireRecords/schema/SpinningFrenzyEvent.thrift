namespace netstd DataMainServer.SpinningFrenzyEvent

enum AddPointsResult {
  SUCCESS = 1
  EVENT_NOT_ACTIVE = 2
}

enum ClaimResult {
  SUCCESS = 1
  NOT_ENOUGH_POINTS = 2
  DICE_ALREADY_UNLOCKED = 3
}

struct SpinningFrenzyEventInfo {
  1: i32 CoinsIfAllDiceUnlocked
  2: i32 MaxPoints
  3: list<i32> RewardPointsNormalSpin // by slot of the wheel, starting over when shorter; likewise every list of points
  4: list<i32> DEPRECATED__RewardPointsDeluxeSpin
  5: list<RewardPointsWithMinWheelTier> RewardPointsDeluxeSpinWithMinTiers
  6: list<i32> DefaultRewardPointsDeluxeSpin
}

struct RewardPointsWithMinWheelTier {
  1: list<i32> RewardPoints
  2: i32 MinTier
}

struct SpinningFrenzyUserState {
  1: i32 Points
  2: i32 ClaimRewardCount
}

struct GetStateInfoReq {}

struct GetStateInfoRes {
  1: SpinningFrenzyEventInfo EventInfo
  2: SpinningFrenzyUserState UserState
}

struct AddPointsReq {
  1: i32 Points
}

struct AddPointsRes {
  1: AddPointsResult Result
  2: SpinningFrenzyUserState UserState
}

struct ClaimDiceReq {
  1: i32 DiceId
}

struct ClaimDiceRes {
  1: ClaimResult Result
  2: SpinningFrenzyUserState UserState
}

struct ClaimCoinsReq {}

struct ClaimCoinsRes {
  1: ClaimResult Result
  2: SpinningFrenzyUserState UserState
  3: i64 ClaimedCoins
}

struct SetPointsReq {
  1: i32 Points
}

struct SetPointsRes {
  1: SpinningFrenzyUserState UserState
}

service SpinningFrenzyEventService {
  GetStateInfoRes GetStateInfo(1: GetStateInfoReq r) (id = "3200")
  AddPointsRes AddPoints(1: AddPointsReq r) (id = "3201")
  SetPointsRes DEBUG_SetPoints(1: SetPointsReq r) (id = "3202")
  ClaimDiceRes ClaimDice(1: ClaimDiceReq r) (id = "3203")
  ClaimCoinsRes ClaimCoins(1: ClaimCoinsReq r) (id = "3204")
}
