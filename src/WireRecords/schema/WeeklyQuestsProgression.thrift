// Times are UTC ticks: 100 ns since 0001-01-01.
namespace netstd DataMainServer.WeeklyQuestsProgression

include "ClaimableReward.thrift"

struct QuestReward {
  1: ClaimableReward.Reward Reward
  2: i32 QuestCountRequired
}

struct WeeklyQuestsState {
  1: i32 PointsUserHas
  2: list<QuestReward> QuestRewards
  3: i64 NextResetTimeTicksUtc
}

struct GetWeeklyQuestsStateReq {}

struct GetWeeklyQuestsStateRes {
  1: WeeklyQuestsState State
}

struct DEBUG_SetQuestWeeklyPointsReq {
  1: i32 PointsToSet
}

struct DEBUG_SetQuestWeeklyPointsRes {
  1: WeeklyQuestsState State
}

struct DEBUG_ResetQuestWeeklyRewardsReq {}

struct DEBUG_ResetQuestWeeklyRewardsRes {
  1: WeeklyQuestsState State
}

service WeeklyQuestsProgressionService {
  GetWeeklyQuestsStateRes GetWeeklyQuestsState(1: GetWeeklyQuestsStateReq r) (id = "5100")
  DEBUG_SetQuestWeeklyPointsRes DEBUG_SetQuestWeeklyPoints(1: DEBUG_SetQuestWeeklyPointsReq r) (id = "5101")
  DEBUG_ResetQuestWeeklyRewardsRes DEBUG_ResetQuestWeeklyRewards(1: DEBUG_ResetQuestWeeklyRewardsReq r) (id = "5102")
}
