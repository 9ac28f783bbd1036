// Times are UTC ticks: 100 ns since 0001-01-01.
// Locks count from 1.
namespace netstd DataMainServer.KeyGameEvent

struct KeyGameEventInfoPerUser {
  1: KeyGameEventInfo EventInfo
  2: KeyGameEventUserState UserState
}

struct KeyGameEventInfo {
  1: i64 LastMomentWhenCanUnlockTicks
  2: i32 MaxKeysEarnablePerDay
  3: i32 UnlockableElementsCount
  4: i32 GiftboxPiecesRequiredToGetGiftbox
  5: EarnableDice EarnableDice
  6: i64 TimePlayersHaveToWaitForGiftboxTicks // a duration
}

struct EarnableDice {
  1: i32 DiceId
  2: i32 RequiredDiceParts
}

struct KeyGameEventUserState {
  1: i32 KeysCount
  2: i32 KeysEarnedTodayCount
  3: i32 GiftboxPiecesCount
  4: bool HasIncomingGiftboxDelivery
  5: i64 NextGiftboxDeliveryTimeTicks
  6: list<i32> UnlockedItemNumbers
  7: i32 DicePiecesCount
  8: list<RewardWithCost> RewardsInEachItem // by lock
  9: i64 LastSaveTimeTicks
}

struct RewardWithCost {
  1: Reward Reward
  2: i32 KeysCost
}

struct Reward {
  1: i64 Coins
  2: i64 Charges
}

struct AddKeyReq {}

struct AddKeyRes {
  1: KeyGameEventUserState UserState
}

struct OpenLockReq {
  1: i32 LockNumber
  2: bool doubleRewards
}

struct OpenLockRes {
  1: KeyGameEventUserState UserState
  2: i64 EarnedCoins
  3: i64 EarnedCharges
  4: i32 EarnedDiceId // below 1: none
}

struct ClaimDiceForChargesReq {}

struct ClaimDiceForChargesRes {}

struct DEBUG_GiveKeysReq {
  1: i32 KeysCount
}

struct DEBUG_GiveKeysRes {
  1: KeyGameEventUserState UserState
}

struct ScheduledGiftboxesCancelledEvt {}

service KeyGameEventService {
  oneway void OnScheduledGiftboxesCancelled(1: ScheduledGiftboxesCancelledEvt e) (event = "3304")

  AddKeyRes AddKey(1: AddKeyReq r) (id = "3300")
  OpenLockRes OpenLock(1: OpenLockReq r) (id = "3301")
  DEBUG_GiveKeysRes DEBUG_GiveKeys(1: DEBUG_GiveKeysReq r) (id = "3302")
  ClaimDiceForChargesRes ClaimDiceForCharges(1: ClaimDiceForChargesReq r) (id = "3303")
}
