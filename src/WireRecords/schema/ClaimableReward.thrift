namespace netstd DataMainServer.ClaimableReward

include "Giftboxes.thrift"
include "MainServer.thrift"

struct Reward {
  1: CoinReward CoinReward
  2: i32 _RESERVED
  3: i32 Charges = 0
  4: string Trophy
  5: i32 GiftboxTier1TicketsReward = 0
  6: i32 GiftboxTier2TicketsReward = 0
  7: i32 GiftboxTier3TicketsReward = 0
  8: i32 DiceToUnlock = 0
  9: i32 BaseSpinTheWheelSpinTickets = 0
  10: map<i32, i32> ScratchcardTicketsByTiers // tier -> tickets
  11: bool HasWildCard = false
  12: CollectableReward CollectableReward
  13: map<i32, i32> LuckyBoxTicketsByTiers // tier -> tickets
}

struct CoinReward {
  1: i64 CoinAmount = 0
  2: MainServer.CoinChangeReason CoinChangeReason
}

struct CollectableReward {
  1: i32 ItemIdToGive
  2: i32 ItemPiecesCount
  3: string CollectionId
}

struct ClaimRewardRes {
  1: list<Giftboxes.BoxRewardItem> WildCardRewards
}
