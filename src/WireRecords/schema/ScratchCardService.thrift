// Times are UTC ticks: 100 ns since 0001-01-01.
// Tiers count from 0, as indexes of PriceStepsForTiers.
namespace netstd DataMainServer.ScratchCardService

struct ScratchCardFullInfo {
  1: ScratchCardTiersInfo TiersInfo
  2: UserScratchCardInfo UserScratchCardInfo
}

struct ScratchCardTiersInfo {
  1: list<ScratchCardReward> BaseRewardsList
  2: list<PriceStep> PriceStepsForTiers
}

struct PriceStep {
  1: i32 Multiplier
  2: string ProductId
}

struct ScratchCardReward {
  1: i64 Coins
}

struct UserScratchCardInfo {
  1: map<i32, i32> TiersToTicketCountMap
  2: i64 LastScratchTimeTicks
  3: i32 LastScratchedTier
  4: bool DidEverScratchCard
}

struct ClaimScratchCardReq {
  1: i32 Tier
}

struct ClaimScratchCardRes {
  1: ScratchCardContent CardContent
  2: ScratchCardReward EarnedReward
  3: UserScratchCardInfo UserScratchCardInfo
}

struct ScratchCardContent {
  1: list<ScratchCardReward> RewardsInSquares // by square
}

struct ClaimTier0TicketReq {}

struct ClaimTier0TicketRes {
  1: UserScratchCardInfo UserScratchCardInfo
}

struct DEBUG_SetTierReq {
  1: i32 Tier
}

struct DEBUG_SetTierRes {
  1: UserScratchCardInfo UserScratchCardInfo
}

struct ScratchCardTicketsEarnedEvt {
  1: UserScratchCardInfo UserScratchCardInfo
}

service ScratchCardService {
  oneway void OnScratchCardTicketsEarned(1: ScratchCardTicketsEarnedEvt e) (event = "3402")

  ClaimScratchCardRes ClaimScratchCard(1: ClaimScratchCardReq r) (id = "3400")
  ClaimTier0TicketRes ClaimTier0Ticket(1: ClaimTier0TicketReq r) (id = "3401")
  DEBUG_SetTierRes DEBUG_SetTier(1: DEBUG_SetTierReq r) (id = "3403")
}
