// Times are UTC ticks: 100 ns since 0001-01-01.
// Ranks are 1 to 5.
namespace netstd DataMainServer.RankedTournament

include "MainServer.thrift"

struct GetTournamentInfoReq {}

// Also kept on the device: ids and types are a stored format.
struct GetTournamentInfoRes {
  1: i32 weekId
  2: string RewardTrophyId
  3: list<string> RankBoardIds // by rank
  4: i64 ResetTimeUTCTicks
}

struct GetSelfRankDataReq {}

// Also kept on the device: ids and types are a stored format.
struct GetSelfRankDataRes {
  1: i32 ActiveRankNo
  2: i32 CompletedRankNo
  3: i32 ActiveRankPoints
  4: bool IsActiveInRank = false
  5: bool CanResume
  6: i32 ResumeChargesPrice
  7: i32 ResumeActiveRankPoints
}

struct StartRankReq {
  1: i32 RankNo
}

struct StartRankRes {}

struct ResumeTournamentReq {}

struct ResumeTournamentRes {
  1: i32 ActiveRankPoins
}

struct DEBUG_SetStageReq {
  1: i32 RankNumber
}

struct DEBUG_SetStageRes {}

struct PointsEarnedEvt {
  1: i32 PointsEarned
  2: i32 ActiveRankPoints
  3: bool RankCompleted
  4: i32 CompletedRankNo
}

struct BroadcastRankEnteredEvt {
  1: MainServer.UserRep UserRep
  2: i32 RankNo
} (channel = "tournamentRankEntered")

service RankedTournamentService {
  oneway void OnPointsEarned(1: PointsEarnedEvt e) (event = "810")

  StartRankRes StartRank(1: StartRankReq r) (id = "800")
  GetSelfRankDataRes GetSelfRankData(1: GetSelfRankDataReq r) (id = "802")
  GetTournamentInfoRes GetTournamentInfo(1: GetTournamentInfoReq r) (id = "803")
  ResumeTournamentRes ResumeTournament(1: ResumeTournamentReq r) (id = "804")
  DEBUG_SetStageRes DEBUG_SetStage(1: DEBUG_SetStageReq r) (id = "805")
}
