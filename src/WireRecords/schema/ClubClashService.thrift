// Times are UTC ticks: 100 ns since 0001-01-01.
// A clash rank is 3 * ClashDivision + tier (1 to 3); 0 is no rank.
namespace netstd DataMainServer.ClubClashService

include "ClaimableReward.thrift"
include "ClubService.thrift"
include "MainServer.thrift"

enum ClashDivision {
  Bronze = 0
  Silver = 1
  Gold = 2
  Platinum = 3
  Diamond = 4
}

enum ContributionInfo {
  NotInClub = 0
  WaitingPhase = 1
  BattlePhase = 2
}

struct RequirementsForOnePlayerToGetRewards {
  1: i32 MinContributedPoints
}

struct RewardInfo {
  1: map<i32, list<ClaimableReward.Reward>> RewardListByDivision // by ClashDivision
  2: RequirementsForOnePlayerToGetRewards RequirementsForOnePlayerToGetRewards
}

struct ClubClashGeneralFeatureInfo {
  1: i64 CurrentSeasonEndTimeUtc
  2: RewardInfo ClashRewardsInfo
  3: RewardInfo SeasonRewardsInfo
  4: i32 ClashPointsLeadRequiredForKnockout = 500
  5: string ShieldIapKey = "backgammon.personalized.tier2"
  6: bool IsFeatureEnabled
}

struct ClubClashStateOfClub_LowInfo {
  1: i32 CurrentDivision
  2: i32 CurrentTier
  3: i32 CurrentRank
}

struct ClashBattleState {
  1: string ClubId1
  2: string ClubId2
  3: i32 ScoreClub1
  4: i32 ScoreClub2
  5: i64 EndTimeTicksUtc
  6: string ClashId
}

struct ClashJoinRequirements {
  1: i32 MinPlayerCount
  2: i32 RequiredQualificationWins
  3: i32 QualificationWinsClubHasNow
}

struct ClashWaitingState {
  1: i64 NextClashStartTimeUtc
  2: ClashJoinRequirements JoinRequirements
  3: i64 TicksUtcAfterWhichTheActualWaitPhaseStarts
  4: bool WillSeasonEndAfterEndOfWaitingPhase
}

struct ClashRoomsPointsInfo {
  1: map<string, i32> EarnablePointsByRoomId
}

struct ClubClashStateOfClub_MediumInfo {
  1: ClubClashStateOfClub_LowInfo LowInfo
  2: ClashBattleState CurrentClashBattleState
  3: ClashWaitingState CurrentClashWaitingState
  4: i32 SeasonNumber
  5: i32 CurrentPhaseIndex // from 0
  6: i32 LastPhaseIndexOfCurrentSeason
  7: ClashRoomsPointsInfo ClashRoomsPointsInfo
  8: i32 YourClubShieldsCount
  9: i64 CurrentSeasonEndTimeTicksUtc
}

struct ClubClashBattleContributionLog {
  1: i64 TimestampUtc
  2: MainServer.UserRep ContributorUserRep
  3: bool ContributedToClub1
  4: i32 ContributedPoints
  5: i32 LeadForClub1After // negative: club 2 leads
}

struct ClubClashStateOfClub_FullInfo {
  1: ClubClashStateOfClub_MediumInfo MediumInfo
  2: list<ClubClashBattleContributionLog> ClubClashBattleContributionLogs
  3: ClubService.BasicClubInfo Club1
  4: ClubService.BasicClubInfo Club2
}

struct NewClashBattleLogAppearedEvt {
  1: ClubClashBattleContributionLog ContributionLog
  2: ClashBattleState BattleStateAfterContribution
} (channel = "ClubClashBattleContributions_*")

struct PnData_ClashBattleFound {
  1: ClubService.BasicClubInfo OpponentClubInfo
  2: ClubService.BasicClubInfo YourClubInfo
} (notification = "ClashBattleFound")

struct PnData_ClashBattleEnded {
  1: ClashBattleState FinalStateOfBattle
  2: i32 RankBefore
  3: i32 RankAfter
  4: i32 ShieldsBefore
  5: i32 ShieldsAfter
  6: ClubService.BasicClubInfo OpponentClubInfo
  7: ClubService.BasicClubInfo YourClubInfo
} (notification = "ClashBattleEnded")

struct PnData_ClashSeasonEnded {
  1: i32 FinalDivision
  2: i32 FinalTier
  3: i32 FinalRank
} (notification = "ClashSeasonEnded")

struct ClubClashSeasonContributionLog {
  1: ClubService.BasicClubInfo OpponentClub
  2: i32 SelfClubScore
  3: i32 OpponentClubScore
  4: i32 SelfClubRankAfter
  5: i64 TimeTicksUtc
  6: i32 SelfClubRankBefore
  7: i32 SelfClubShieldsBefore
  8: i32 SelfClubShieldsAfter
}

struct GetFullClashInfoReq {
  1: string ClubId
}

struct GetFullClashInfoRes {
  1: ClubClashStateOfClub_FullInfo ClubClashStateOfClub_FullInfo
}

struct GetClashSeasonLogsReq {
  1: string ClubId
}

struct GetClashSeasonLogsRes {
  1: list<ClubClashSeasonContributionLog> Logs
}

struct DEBUG_SetRankReq {
  1: i32 RankToSet
  2: string ClubId
}

struct DEBUG_SetRankRes {}

struct GetClubMembersClashBattleContributionsReq {
  1: string ClubId
  2: list<string> UserIds
  3: bool UseCurrentSeasonAndPhase
  4: i32 SeasonStartYear
  5: i32 SeasonStartMonth
  6: i32 PhaseIndex
}

struct GetClubMembersClashBattleContributionsRes {
  1: map<string, i32> PointsPerUserId
}

struct GetClubMembersClashSeasonContributionsReq {
  1: string ClubId
  2: list<string> UserIds
  3: bool UseCurrentSeasonAndPhase
  4: i32 SeasonStartYear
  5: i32 SeasonStartMonth
}

struct GetClubMembersClashSeasonContributionsRes {
  1: map<string, i32> PointsPerUserId
}

struct DEBUG_GiveClashBattlePointsReq {
  1: i32 Diff
  2: string ClubId
}

struct DEBUG_GiveClashBattlePointsRes {}

struct ClashBattleContributionEvt {
  1: i32 ContributedPoints
  2: i32 PointsBeforeContributorsClub
  3: i32 PointsOpponentClub
  4: ContributionInfo ContributionInfo
}

service ClubClashService {
  oneway void OnClashBattleContribution(1: ClashBattleContributionEvt e) (event = "4850")

  GetFullClashInfoRes GetFullClashInfo(1: GetFullClashInfoReq r) (id = "4800")
  GetClashSeasonLogsRes GetClashSeasonLogs(1: GetClashSeasonLogsReq r) (id = "4801")
  DEBUG_SetRankRes DEBUG_SetRank(1: DEBUG_SetRankReq r) (id = "4802")
  GetClubMembersClashBattleContributionsRes GetClubMembersClashBattleContributions(1: GetClubMembersClashBattleContributionsReq r) (id = "4803")
  GetClubMembersClashSeasonContributionsRes GetClubMembersClashSeasonContributions(1: GetClubMembersClashSeasonContributionsReq r) (id = "4804")
  DEBUG_GiveClashBattlePointsRes DEBUG_GiveClashBattlePoints(1: DEBUG_GiveClashBattlePointsReq r) (id = "4806")
}
