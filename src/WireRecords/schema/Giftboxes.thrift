namespace netstd DataMainServer.Giftboxes

enum GiftboxType {
  NORMAL_TIER1 = 0
  NORMAL_TIER2 = 1
  NORMAL_TIER3 = 2
}

enum GiftboxRewardType {
  COLLECTABLE = 1
  COINS = 2
  CHARGE = 3
}

enum OpenBoxStatus {
  SUCCESS = 0
  NO_TICKETS = 1
}

enum ClaimWinPointBoxResult {
  SUCCESS = 0
  NOT_ENOUGH_POINTS = 1
}

enum ClaimExtraRewardsStatus {
  SUCCESS = 0
  REWARD_UNAVAILABLE = 1
}

struct GiftboxAuthInfo {
  1: GiftboxTicketInfo GiftboxTicketInfo
  2: WinPointsInfo WinPointsInfo
  3: bool DisableGiftboxInAppPurchases
}

struct GiftboxTicketInfo {
  1: map<GiftboxType, i32> BoxTypeToTicketCount
}

struct WinPointsInfo {
  1: i32 CurrentWinPointCount
}

struct GiftboxTicketCountChangedEvt {
  1: GiftboxTicketInfo GiftboxTicketInfo
}

struct WinPointsChangedEvt {
  1: i32 CurrentWinPointCount
}

struct GetGiftboxTypeInfoReq {}

struct GetGiftboxTypeInfoRes {
  1: map<GiftboxType, GiftboxTypeInfo> BoxTypeInfo
}

struct GiftboxTypeInfo {
  1: double Tier1CardChance // below 1 a probability, from 1 a multiple; likewise the next two
  2: double Tier2CardChance
  3: double Tier3CardChance
  4: i32 CoinDropRangeStart
  5: i32 CoinDropRangeEnd
}

struct OpenBoxReq {
  1: GiftboxType TypeToOpen
}

struct OpenBoxRes {
  1: OpenBoxStatus Status = OpenBoxStatus.SUCCESS
  2: list<BoxRewardItem> Rewards
  3: GiftboxTicketInfo PostOpenTicketInfo
  4: string ExtraRewardsSecurityGuid
  5: i32 ExtraRewardCount
}

struct BoxRewardItem {
  1: GiftboxRewardType Type
  2: string TypeItemId // an i32 as text
  3: i32 Count
  4: i32 DuplicateCardsConvertedChargesCount
  5: string CollectionId
  6: i32 DuplicateCardsCount
  7: i32 ActuallyEarnedCharges // after the limit on free charges
}

struct ClaimExtraRewardsReq {
  1: string Guid
}

struct ClaimExtraRewardsRes {
  1: ClaimExtraRewardsStatus Status = ClaimExtraRewardsStatus.SUCCESS
  2: list<BoxRewardItem> Rewards
}

struct ClaimWinPointBoxReq {}

struct ClaimWinPointBoxRes {
  1: ClaimWinPointBoxResult Result = ClaimWinPointBoxResult.SUCCESS
  2: GiftboxType EarnedBoxType
}

struct AddWinPointsReq {
  1: i32 WinPointCount
}

struct AddWinPointsRes {}

struct AddGiftboxTicketReq {
  1: GiftboxType TypeToGive
  2: i32 BoxCount
}

struct AddGiftboxTicketRes {}

service GiftboxesService {
  oneway void OnGiftboxTicketCountChanged(1: GiftboxTicketCountChangedEvt e) (event = "2700")
  oneway void OnWinPointsChanged(1: WinPointsChangedEvt e) (event = "2703")

  GetGiftboxTypeInfoRes GetGiftboxTypeInfo(1: GetGiftboxTypeInfoReq r) (id = "2701")
  OpenBoxRes OpenBox(1: OpenBoxReq r) (id = "2702")
  ClaimWinPointBoxRes ClaimWinPointBox(1: ClaimWinPointBoxReq r) (id = "2704")
  AddWinPointsRes DEBUG_AddWinPoints(1: AddWinPointsReq r) (id = "2705")
  AddGiftboxTicketRes DEBUG_AddGiftboxTicket(1: AddGiftboxTicketReq r) (id = "2706")
  ClaimExtraRewardsRes ClaimExtraRewards(1: ClaimExtraRewardsReq r) (id = "2707")
}
