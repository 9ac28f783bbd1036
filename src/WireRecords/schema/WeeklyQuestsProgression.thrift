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
