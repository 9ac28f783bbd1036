// Times are UTC ticks: 100 ns since 0001-01-01.
// Tiers count from 0, as indexes of TiersInfo.
namespace netstd DataMainServer.LuckyBoxService

struct LuckyBoxFullInfo {
  1: list<LuckyBoxTier> TiersInfo
  2: UserLuckyBoxInfo UserInfo
}

struct LuckyBoxTier {
  1: i32 MinCoins
  2: i32 MaxCoins
  3: i32 JackpotCoins
  4: i32 CloverBonusPercent = 50
  5: string ProductId
}

struct LuckyBoxReward {
  1: i64 TotalCoins
  2: i64 BaseCoins
  3: i64 CloverExtraCoins
  4: i64 JackpotExtraCoins
}

struct UserLuckyBoxInfo {
  1: map<i32, i32> TiersToTicketCountMap
  2: i64 LastBoxTimeTicks
  3: i32 LastBoxTier
  4: bool DidEverOpenedBox
}

struct ClaimLuckyBoxReq {
  1: i32 Tier
  2: bool FoundClover
  3: bool DEBUG_ForceJackpot
}

struct ClaimLuckyBoxRes {
  2: LuckyBoxReward Reward
  3: UserLuckyBoxInfo UserInfo
}

struct ClaimTier0TicketReq {}

struct ClaimTier0TicketRes {
  1: UserLuckyBoxInfo UserLuckyBoxInfo
}

struct DEBUG_SetTierReq {
  1: i32 Tier
}

struct DEBUG_SetTierRes {
  1: UserLuckyBoxInfo UserLuckyBoxInfo
}

struct LuckyBoxTicketsEarnedEvt {
  1: UserLuckyBoxInfo UserLuckyBoxInfo
}

service LuckyBoxService {
  oneway void OnLuckyBoxTicketsEarned(1: LuckyBoxTicketsEarnedEvt e) (event = "4702")

  ClaimLuckyBoxRes ClaimLuckyBox(1: ClaimLuckyBoxReq r) (id = "4700")
  ClaimTier0TicketRes ClaimTier0Ticket(1: ClaimTier0TicketReq r) (id = "4701")
  DEBUG_SetTierRes DEBUG_SetTier(1: DEBUG_SetTierReq r) (id = "4703")
}
