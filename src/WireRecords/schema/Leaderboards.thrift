// Times are UTC ticks: 100 ns since 0001-01-01.
// Places count from 1.
namespace netstd DataMainServer.Leaderboards

include "MainServer.thrift"

enum LeaderboardId {
  DAILY_COINS = 1
  DAILY_COINS_YESTERDAY = 5
  ALLTIME_COINS = 10
  VIP_MIRVENS_COINS = 20
  BLITZ_GAME_COINS = 30
}

enum GetLeaderboardsCountry {
  GLOBAL = 1
  SELF_COUNTRY = 2
  SPECIFIC_COUNTRY = 3
}

struct GetLeaderboardsReq {
  1: LeaderboardId Id = LeaderboardId.ALLTIME_COINS
  3: GetLeaderboardsCountry Target = GetLeaderboardsCountry.GLOBAL
  6: string TargetCountryCode // for SPECIFIC_COUNTRY
  4: i32 AroundCountHalf = 0 // entries on each side of the player's own
  5: i32 TopCount = 50
  7: bool IncludeFriends = false
}

struct GetLeaderboardsRes {
  1: list<LeaderboardItem> Scores
  3: i64 ResetTicksUTC = -1 // -1: none
  4: LeaderboardRewards Rewards
}

struct LeaderboardItem {
  1: MainServer.UserRep User
  2: double Score
  3: i32 Rank
}

struct LeaderboardRewards {
  1: i64 CoinsForRank1
  2: i64 CoinsForRank2
  3: i64 CoinsForRank3
  4: i64 CoinsForRange1
  5: i64 CoinsForRange2
  10: i32 Range1Start
  11: i32 Range1End
  12: i32 Range2Start
  13: i32 Range2End
  14: string TrophyIdForRank1
  15: string TrophyIdForRank2
  16: string TrophyIdForRank3
}

struct GetSelfRankReq {
  1: LeaderboardId Id = LeaderboardId.ALLTIME_COINS
  2: bool CountrySpecific = false
}

struct GetSelfRankRes {
  1: i64 SelfRank
  2: double SelfScore
}

struct AnnounceLeaderboardWinnersEvt {
  1: LeaderboardId Id
  2: list<LeaderboardItem> TopPlayers
}

service LeaderboardsService {
  oneway void OnAnnounceLeaderboardWinners(1: AnnounceLeaderboardWinnersEvt e) (event = "701")

  GetLeaderboardsRes GetLeaderboards(1: GetLeaderboardsReq r) (id = "700")
  GetSelfRankRes GetSelfRank(1: GetSelfRankReq r) (id = "702")
}
