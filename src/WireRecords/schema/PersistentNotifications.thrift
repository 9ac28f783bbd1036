// Times are UTC ticks: 100 ns since 0001-01-01.
namespace netstd DataMainServer.PersistentNotifications

include "ClaimableReward.thrift"
include "MainServer.thrift"

enum PersistentNotificationType {
  FriendAccepted = 1
  FriendRejected = 2
  LeveledUp = 3
  DailyLeaderboardsYesterdaysRank = 4
  FacebookFriendJoined = 5
  TournamentRankedUp = 6
  ArenaCompleted = 7
  FriendInvitationBonus = 8
  FriendInvitationJoined = 9
  FriendInvitationProcessed = 10
  GiftReceived = 11
  GiftClaimed = 12
  DiceReceived = 13
  AdminMessage = 14
  BoardBrawlReward = 15
  KeyEventReward = 16
  PeaceAndRollReward = 17
  UncollectedBattlePassRewards = 18
  WeeklyClubLeaderboardRank = 19
  FirstClubJoin = 20
  ClashBattleEnded = 21
  ClashSeasonEnded = 22
  ClashBattleFound = 23
}

enum NotificationAdminMessageType {
  Friendly = 1
  Warning = 2
}

// Not interchangeable with ClaimableReward.Reward: the ids differ.
struct PersistentNotificationReward {
  1: bool Claimed = false
  2: i64 Coins
  3: string Trophy
  4: i32 GiftboxTier2Tickets
  5: i32 GiftboxTier3Tickets
  6: i32 GiftboxTier1Tickets
  7: i32 Charges
  8: i32 BaseSpinTheWheelTickets
  9: i32 DiceIdCardCount
  10: i32 DiceIdToGive
  11: i32 CollectableItemIdCardCount
  12: string CollectableCollectionId
  13: i32 CollectableItemId
  14: bool HasWildCard = false
}

struct PersistentNotification {
  1: PersistentNotificationType Type
  2: string Id
  3: binary Data // the payload record of Type, compact protocol
  4: i64 TimestampUTC
  6: bool RewardClaimed = false
  5: PersistentNotificationReward ClaimableReward
  7: i64 ScheduledTimestampUTC
}

struct PersistentNotificationsData {
  1: list<PersistentNotification> Notifications
}

struct NotificationAdminMessage {
  1: NotificationAdminMessageType MessageType = NotificationAdminMessageType.Friendly
  2: string MessageText
} (notification = "AdminMessage")

struct NotificationArenaCompleted {
  1: i32 RoomGroupId
} (notification = "ArenaCompleted")

struct NotificationDailyLeaderboardsYesterdaysRank {
  1: string CountryCode
  2: i32 Rank
  3: i64 Score
} (notification = "DailyLeaderboardsYesterdaysRank")

struct NotificationDiceReceived {
  1: i32 DiceId
} (notification = "DiceReceived")

struct NotificationFacebookFriendJoined {
  2: string FacebookName
  4: string FacebookId
  3: MainServer.UserRep UserRep
} (notification = "FacebookFriendJoined")

struct NotificationFriendInvitationJoined {
  1: MainServer.UserRep FriendUserRep
} (notification = "FriendInvitationJoined, FriendInvitationProcessed")

struct NotificationGiftClaimed {
  1: MainServer.UserRep RecipientUserRep
} (notification = "GiftClaimed")

struct NotificationGiftReceived {
  1: MainServer.UserRep SenderUserRep
  2: string SenderMessage (secret)
  3: i32 PackageId
} (notification = "GiftReceived")

struct NotificationLeaderboardEventFinishedRank {
  1: i32 Rank // from 0
  2: i64 Score
} (notification = "BoardBrawlReward, PeaceAndRollReward")

struct NotificationLeveledUp {
  1: i32 LevelBefore
  2: i32 LevelAfter
} (notification = "LeveledUp")

struct NotificationTournamentRankedUp {
  1: i32 CompletedRankNo
} (notification = "TournamentRankedUp")

struct NotificationWeeklyClubLeaderboardsLastWeekRank {
  1: string CountryCode
  2: i32 Rank
  3: i64 Score
  4: string EarnedClubTrophy
} (notification = "WeeklyClubLeaderboardRank")

struct GetNotificationsReq {}

struct GetNotificationsRes {
  1: list<PersistentNotification> Notifications
}

struct RemoveNotificationReq {
  1: string id
}

struct RemoveNotificationRes {
  1: PersistentNotificationReward ClaimedReward
  2: ClaimableReward.ClaimRewardRes RewardClaimingRes
}

struct DEBUG_GiveSelfPersistentNotificationReq {
  1: PersistentNotification ToScheduleForSelfNotification
  2: i32 InSeconds
  3: list<ClaimableReward.Reward> Rewards
}

struct DEBUG_GiveSelfPersistentNotificationRes {}

struct NewNotificationEvt {
  1: PersistentNotification Notification
}

service PersistentNotificationsService {
  oneway void OnNewNotification(1: NewNotificationEvt e) (event = "1003")

  GetNotificationsRes GetNotifications(1: GetNotificationsReq r) (id = "1000")
  RemoveNotificationRes RemoveNotification(1: RemoveNotificationReq r) (id = "1001")
  DEBUG_GiveSelfPersistentNotificationRes DEBUG_GiveSelfPersistentNotification(1: DEBUG_GiveSelfPersistentNotificationReq r) (id = "1004")
}
