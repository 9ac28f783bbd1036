// Times are UTC ticks: 100 ns since 0001-01-01.
namespace netstd DataMainServer.HotBoard

include "MainServer.thrift"

struct HotBoardState {
  1: i32 SelfTopWins = 0
  2: map<i32, i32> AllPlayerWinsByTopWinAmount // longest streak -> players
  3: map<i32, double> CoinMultiplierByCurrentWinAmount // streak -> factor on the stake
  4: i32 SelfCurrentWins = 0
  5: i64 CurrentBoardEndTimeTicks
}

struct ClaimWinReq {
  1: i64 BetCoins
}

struct ClaimWinRes {
  1: i32 __OBSOLE__SelfTopWins = 0
  2: i64 CoinsEarned = 0
  3: i32 __OBSOLE__SelfCurrentWins = 0
  4: HotBoardState HotBoardState
}

struct GetStatsReq {}

struct GetStatsRes {
  1: HotBoardState HotBoardState
}

struct ResetWinCountReq {}

struct ResetWinCountRes {
  1: HotBoardState HotBoardState
}

struct HotBoardStateWithUserRep {
  1: HotBoardState HotBoardState
  2: MainServer.UserRep UserRep
} (channel = "hotBoardRewardClaimed1, hotBoardRewardClaimed2, hotBoardRewardClaimed3, hotBoardRewardClaimed4, hotBoardRewardClaimed5")

service HotBoardService {
  ClaimWinRes ClaimWin(1: ClaimWinReq r) (id = "4000")
  GetStatsRes GetStats(1: GetStatsReq r) (id = "4001")
  ResetWinCountRes ResetWinCount(1: ResetWinCountReq r) (id = "4002")
}
