// Times are UTC ticks: 100 ns since 0001-01-01.
// Slots count from 1.
namespace netstd DataMainServer.Quests

include "ClaimableReward.thrift"
include "MainServer.thrift"
include "WeeklyQuestsProgression.thrift"

// The names are text keys too: "WIN_GAMES_QUEST".
// Both sides count the steps of each kind: QuestFacts on the server, which is believed, and NetworkGameQuestObserver in the game, which
// shows them.
enum QuestType {
  WIN_GAMES = 1
  HIT_CHECKERS = 2
  OFFER_DOUBLES = 3
  ROLL_DOUBLE = 4
  USE_EMOTICONS = 5
  BLOCK_OPPONENT = 6
  PLAY_GAMES = 7
  WIN_GAMES_GAMMON = 8
  WIN_GAMES_BACKGAMMON = 9
  WIN_WITHOUT_GETTING_HIT = 10
  ROLL_66 = 11
  PLAY_ARENA_GAME = 12
  PLAY_TOURNAMENT_GAME = 13
  PLAY_WITH_A_FRIEND = 14
  WIN_WITHOUT_HITTING = 15
  INVITE_FRIEND_TO_INSTALL = 16
}

enum ClaimQuestResult {
  SUCCESS = 1
  FAIL = 2
}

enum RenewSlotResult {
  SUCCESS = 1
  CANT_RENEW = 2
}

struct Quest {
  1: i32 SlotNo
  2: QuestType QuestType
  3: i32 ProgressTarget
  4: i64 RewardCoins
  5: i32 ProgressCurrent
  6: i64 AcquireTimestamp
  7: bool Claimed = false
}

struct UserQuestsInfo {
  1: list<Quest> Slots
  2: i64 NextRefillTimeUTC
  3: bool CanRenewForFree
  4: i32 RenewChargesCost
}

struct SetSlotProgressReq {
  1: i64 SlotNo
  2: i32 Progress // the new count, not a step
}

struct SetSlotProgressRes {
  1: bool Completed
}

struct GetActiveQuestsReq {}

struct GetActiveQuestsRes {
  1: UserQuestsInfo QuestsInfo
}

struct RenewSlotReq {
  1: i32 SlotNo
  2: bool PaidRenew
  3: bool AllowModifyRenewPriceTier = true
  4: bool AllowModifyLastRenewDate = true
}

struct RenewSlotRes {
  1: RenewSlotResult Result
  2: Quest quest
  3: i32 NextRenewChargesCost
}

struct ClaimQuestReq {
  1: i32 SlotNo
  2: i32 RewardMultiplier = 1
  3: bool CanHandleWeeklyQuests = false
}

struct ClaimQuestRes {
  1: ClaimQuestResult Result
  2: i64 RewardCoins
  3: Quest NewQuest
  4: UserQuestsInfo QuestsInfo
  5: WeeklyQuestsProgression.WeeklyQuestsState WeeklyQuestState
  6: ClaimableReward.Reward ClaimedWeeklyProgressionReward
}

struct QuestsUpdatedEvt {
  1: UserQuestsInfo QuestsInfo
}

struct BroadcastQuestClaimedEvt {
  1: MainServer.UserRep UserRep
  2: QuestType QuestType
  3: i64 RewardCoins
} (channel = "questsClaimed")

service QuestsService {
  oneway void OnQuestsUpdated(1: QuestsUpdatedEvt e) (event = "1604")

  SetSlotProgressRes SetSlotProgress(1: SetSlotProgressReq r) (id = "1600")
  GetActiveQuestsRes GetActiveQuests(1: GetActiveQuestsReq r) (id = "1601")
  RenewSlotRes RenewSlot(1: RenewSlotReq r) (id = "1602")
  ClaimQuestRes ClaimQuest(1: ClaimQuestReq r) (id = "1603")
}
