namespace netstd DataMainServer.InAppPurchase

include "Giftboxes.thrift"
include "SpinTheWheelService.thrift"

enum ProcessPurchaseResult {
  SUCCESS_NEW_PURCHASE = 1
  INVALID_DATA = 2
  SUCCESS_ALREADY_PROCESSED = 3
  PURCHASE_PENDING = 4
}

struct PurchaseItemInfo {
  1: string ItemId
  7: double DefaultUSDPrice
  2: i64 Coins
  3: bool PiggyBankBreak
  4: double PiggyBankExtraBonusPercentage
  5: i32 BoostUserLevelTo = 0 // 0: none
  6: string AddTrophy
  8: i32 __OBSOLETE__SpinTheWheelDeluxeTickets = 0
  9: i32 DiceCharges = 0
  10: map<Giftboxes.GiftboxType, i32> Giftboxes = {}
  11: GiftContent Gift
  12: map<i32, i32> SpinTheWheelPaidTierToTickets = {}
  13: bool HasBattlePassTicket = false
  14: i32 BattlePassAdvanceLevels = 0
  15: double BattlePassPointsEarningMultiplier = 1.0
}

struct UserIAPInfo {
  1: map<string, i32> PurchaseCounts = {}
}

struct PersonalizedIapRewards {
  1: i64 Coins
  2: i32 Charges
  3: bool PiggyBreak
  4: map<Giftboxes.GiftboxType, i32> Giftboxes = {}
  5: map<i32, i32> DiceCards = {} // dice -> cards
  6: map<i32, i32> ScratchCardTierToTickets
  7: map<i32, i32> SpinTheWheelPaidTierToTickets = {}
  8: AllItemsFromSet AllItemsFromSet
  9: SpecificItemFromCollection SpecificItemFromCollection
  10: map<i32, i32> LuckyBoxTierToTickets
  11: bool BattlePassBoost
  100: ExtraInfo ExtraInfo
  12: i32 ClubClashShields = 0
  13: bool MarkChargesInitialOfferUsed = false
}

struct ExtraInfo {
  1: bool IsKeyEventSpecialOffer
}

struct AllItemsFromSet {
  1: string CollectionId
  2: i32 SetId
}

struct SpecificItemFromCollection {
  1: string CollectionId
  2: i32 CollectableId
}

struct GiftContent {
  1: i32 Coins
  2: i32 GiftboxTier2Tickets
  3: i32 GiftboxTier3Tickets
}

struct DeclareDiceReq {
  1: i32 DiceId
}

struct DeclareDiceRes {}

struct DeclarePersonalizedIapRewardsReq {
  1: PersonalizedIapRewards RequestedPersonalizedRewards
  2: ExtraInfo __DEPRACATED__ExtraInfo
}

struct DeclarePersonalizedIapRewardsRes {}

struct ProcessPurchaseRes {
  1: ProcessPurchaseResult Result = ProcessPurchaseResult.SUCCESS_NEW_PURCHASE
  2: i64 PurchasedCoinAmount
  3: i64 PurchasedPiggyBankCoinAmount
  4: i32 UserLevelBoostedTo
  5: string AddedTrophy
  6: i32 __OBSOLETE__SpinTheWheelDeluxeTickets = 0
  7: i32 DiceCharges = 0
  8: map<Giftboxes.GiftboxType, i32> Giftboxes = {}
  9: GiftContent Gift
  10: PersonalizedIapRewards PersonalizedIapRewards
  11: ProcessPurchaseResExtraInfo ExtraInfo
  12: map<i32, i32> SpinTheWheelPaidTierToTickets = {}
}

struct ProcessPurchaseResExtraInfo {
  1: SpinTheWheelService.UserWheelInfo UserWheelInfoAfterPurchase
}

// Also kept on the device: ids and types are a stored format.
struct PurchaseExtraData {
  1: double ExtraCoinsMultiplier = 0.0 // added share: 0.5 is 50 % more
  2: double ExtraPiggyMultiplier = 0.0 // added share: 0.5 is 50 % more
}

service InAppPurchaseService {
  DeclareDiceRes DeclareDice(1: DeclareDiceReq r) (id = "1530")
  DeclarePersonalizedIapRewardsRes DeclarePersonalizedIapRewards(1: DeclarePersonalizedIapRewardsReq r) (id = "1531")
}
