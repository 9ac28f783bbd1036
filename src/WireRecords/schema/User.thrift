// Times are UTC ticks: 100 ns since 0001-01-01.
namespace netstd DataMainServer.User

include "AuthFeatures.thrift"
include "CollectablesService.thrift"
include "MainServer.thrift"

enum GetProfileInfoResult {
  SUCCESS = 1
  USER_NOT_FOUND = 2
}

enum ProfileFrienshipState {
  SELF_PLAYER = 1
  NONE = 2
  ALREADY_FRIENDS = 3
  SENT_FRIEND_REQUEST_PENDING = 4
  RECEIVED_FRIEND_REQUEST = 5
  BLOCKED = 6
}

enum SetDisplayNameResult {
  ACCEPTED = 1
  WAITING_FOR_VERIFICATION = 2
  REJECTED = 3
}

enum PictureDataSource {
  CUSTOM = 0
  FACEBOOK = 1
}

enum SetPictureDataResult {
  SUCCESS = 0
  ADMIN_BLOCKED = 1
}

enum ReportUserReason {
  INAPPROPRIATE_PICTURE = 1
  INAPPROPRIATE_NAME = 2
  TOO_SLOW_IN_GAME = 3
  LEAVES_GAME_WHEN_LOSING = 4
}

enum ReportResult {
  SUCCESS = 1
  FAILED_TOO_FREQUENT = 2
}

struct UserXPInfo {
  1: i32 CurrentXP
  2: i32 XPNeededToLevelUp
  3: i32 CurrentLevel
}

struct CoinLogItem {
  1: i64 Timestamp
  2: i64 CoinsDiff
  3: i64 CoinsAfter
  4: MainServer.CoinChangeReason Reason
}

struct PushNotificationConfig {
  1: bool PrivateMessage
  2: bool FriendRequests
  3: bool FacebookFriendJoined
  4: bool FriendCameOnline
  5: bool ClubClash
}

struct GetCoinLogReq {
  1: i32 SkipItems = 0
  2: i32 LogCount = 30
}

struct GetCoinLogRes {
  1: list<CoinLogItem> Logs
}

struct SetCountryCodeReq {
  1: string CountryCode2Chars // "??": the world
}

struct SetCountryCodeRes {}

struct GetCountryCodeByIpReq {}

struct GetCountryCodeByIpRes {
  1: string CountryCode2Chars
}

struct GetSelfUserRepReq {}

struct GetSelfUserRepRes {
  1: MainServer.UserRep UserRep
}

struct GetCurrentXPReq {}

struct GetCurrentXPRes {
  1: UserXPInfo UserXPInfo
}

struct SetPictureUrlReq {
  1: string PictureUrl
  2: i32 AvatarFrameId = -1
}

struct SetPictureUrlRes {}

struct SetAvatarDataReq {
  1: string AvatarData
  2: i32 AvatarFrameId = -1 // -1: unchanged
}

struct SetAvatarDataRes {}

struct GetAvatarDataReq {}

struct GetAvatarDataRes {
  1: string AvatarData
}

struct SetDisplayNameReq {
  1: string Name
}

struct SetDisplayNameRes {
  1: SetDisplayNameResult Result
}

struct SetPictureDataReq {
  1: binary PictureDataJpg
  2: PictureDataSource Source = PictureDataSource.CUSTOM
}

struct SetPictureDataRes {
  1: string UserPictureURL
  2: SetPictureDataResult Result = SetPictureDataResult.SUCCESS
  3: i64 BlockedUntilUTC
}

struct SetFirebaseInstanceIdReq {
  1: string FirebaseInstanceId (secret)
}

struct SetFirebaseInstanceIdRes {}

struct GetPushNotificationConfigReq {}

struct GetPushNotificationConfigRes {
  1: PushNotificationConfig Config
}

struct SetPushNotificationConfigReq {
  1: PushNotificationConfig Config
}

struct SetPushNotificationConfigRes {}

struct SetUserLanguageReq {
  1: string LanguageCode
}

struct SetUserLanguageRes {}

struct SetGDPRAcceptDateReq {}

struct SetGDPRAcceptDateRes {}

struct GetProfileInfoReq {
  1: string UserId
}

struct GetProfileInfoRes {
  3: GetProfileInfoResult Result = GetProfileInfoResult.SUCCESS
  1: MainServer.UserRep UserRep
  2: ProfileFrienshipState FrienshipState
  10: i32 GameWinCount
  11: i32 GameLoseCount
  14: i32 GameConsecutiveWinCount
  12: i32 GameWinCount_Gammon
  13: i32 GameWinCount_Backgammon
  20: list<bool> GameWinHistory
  30: map<string, i32> EarnedTrophies
  40: map<i32, i32> DiceIdToOwnedCardCount
  41: CollectablesService.CollectablesAuthInfo UserCollectionsAuthInfo
}

struct GetDiceRollStatsReq {}

struct GetDiceRollStatsRes {
  1: map<i32, i32> RollCounts // first die * 10 + second die -> times rolled
}

struct ReportUserReq {
  1: string TargetUserId
  2: ReportUserReason Reason = ReportUserReason.INAPPROPRIATE_PICTURE
}

struct ReportUserRes {
  1: ReportResult Result = ReportResult.SUCCESS
}

struct GDPRDeleteAccountReq {}

struct GDPRDeleteAccountRes {}

struct SetAvatarFrameIdReq {
  1: i32 AvatarFrameId
}

struct SetAvatarFrameIdRes {}

struct CoinsChangedEvt {
  1: i64 CoinsDiff
  2: i64 CoinsAfter
  3: MainServer.CoinChangeReason Reason
}

struct EarnedXPEvt {
  1: i32 EarnedXP
  2: i32 LevelBefore
  4: UserXPInfo UserXPInfo
}

struct AuthStructModifiedEvt {
  1: AuthFeatures.AuthFeatureStructs AuthFeatureStructs
}

service UserService {
  oneway void OnCoinsChanged(1: CoinsChangedEvt e) (event = "301")
  oneway void OnEarnedXP(1: EarnedXPEvt e) (event = "305")
  oneway void OnAuthStructModified(1: AuthStructModifiedEvt e) (event = "350")

  GetCoinLogRes GetCoinLog(1: GetCoinLogReq r) (id = "300")
  SetCountryCodeRes SetCountryCode(1: SetCountryCodeReq r) (id = "302")
  GetCountryCodeByIpRes GetCountryCodeByIp(1: GetCountryCodeByIpReq r) (id = "304")
  GetSelfUserRepRes GetSelfUserRep(1: GetSelfUserRepReq r) (id = "303")
  GetCurrentXPRes GetCurrentXP(1: GetCurrentXPReq r) (id = "306")
  SetPictureUrlRes SetPictureUrl(1: SetPictureUrlReq r) (id = "310")
  SetAvatarDataRes SetAvatarData(1: SetAvatarDataReq r) (id = "311")
  GetAvatarDataRes GetAvatarData(1: GetAvatarDataReq r) (id = "312")
  SetDisplayNameRes SetDisplayName(1: SetDisplayNameReq r) (id = "313")
  SetPictureDataRes SetPictureData(1: SetPictureDataReq r) (id = "334")
  SetFirebaseInstanceIdRes SetFirebaseInstanceId(1: SetFirebaseInstanceIdReq r) (id = "314")
  GetPushNotificationConfigRes GetPushNotificationConfig(1: GetPushNotificationConfigReq r) (id = "315")
  SetPushNotificationConfigRes SetPushNotificationConfig(1: SetPushNotificationConfigReq r) (id = "316")
  SetUserLanguageRes SetUserLanguage(1: SetUserLanguageReq r) (id = "317")
  SetGDPRAcceptDateRes SetGDPRAcceptDate(1: SetGDPRAcceptDateReq r) (id = "318")
  GetProfileInfoRes GetProfileInfo(1: GetProfileInfoReq r) (id = "320")
  GetDiceRollStatsRes GetDiceRollStats(1: GetDiceRollStatsReq r) (id = "321")
  ReportUserRes ReportUser(1: ReportUserReq r) (id = "330")
  GDPRDeleteAccountRes GDPRDeleteAccount(1: GDPRDeleteAccountReq r) (id = "332")
  SetAvatarFrameIdRes SetAvatarFrameId(1: SetAvatarFrameIdReq r) (id = "333")
}
