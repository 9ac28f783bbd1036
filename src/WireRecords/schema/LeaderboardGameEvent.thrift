// Times are UTC ticks: 100 ns since 0001-01-01.
// Places in a room count from 0.
namespace netstd DataMainServer.LeaderboardGameEvent

include "GameEvents.thrift"
include "MainServer.thrift"

struct LeaderboardEventInfo {
  1: i64 QualificationEndTimeTicks
  2: i64 EventEndTimeTicks
  3: i64 EventStartTimeTicks
  4: i32 MaxRoomSize
  5: list<RewardStep> SortedRewardSteps
  6: GameEvents.GameEventId GameEventId
}

struct RewardStep {
  1: i32 MinimalRequiredRank // the last place rewarded
  2: i64 CoinsReward = 0
  3: i32 GiftboxTier1TicketsReward = 0
  4: i32 BaseSpinTheWheelSpins = 0
}

struct LeaderboardEventRoomInfo {
  1: list<LeaderboardEventParticipantInfo> ParticipantsSortedByPoints
}

struct LeaderboardEventParticipantInfo {
  1: MainServer.UserRep UserRep
  2: i64 Score
}

struct LeaderboardEventInfoPerUser {
  1: LeaderboardEventInfo EventInfo
  2: LeaderboardEventRoomInfo SelfRoomInfo
}

struct JoinLeaderboardEventReq {
  1: i32 InitialPointsCount = 0
}

struct JoinLeaderboardEventRes {
  1: LeaderboardEventRoomInfo SelfRoomInfo
}

struct GetSelfLeaderboardEventRoomInfoReq {}

struct GetSelfLeaderboardEventRoomInfoRes {
  1: LeaderboardEventRoomInfo SelfRoomInfo
}

struct AddLeaderboardEventPointsReq {
  1: i32 PointsCount
}

struct AddLeaderboardEventPointsRes {}

service LeaderboardGameEventService {
  JoinLeaderboardEventRes JoinLeaderboardEvent(1: JoinLeaderboardEventReq r) (id = "3100")
  GetSelfLeaderboardEventRoomInfoRes GetSelfLeaderboardEventRoomInfo(1: GetSelfLeaderboardEventRoomInfoReq r) (id = "3101")
  AddLeaderboardEventPointsRes AddLeaderboardEventPoints(1: AddLeaderboardEventPointsReq r) (id = "3102")
}
