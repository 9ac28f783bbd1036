namespace netstd DataMainServer.Auth

include "ActivatableCollectables.thrift"
include "Arena.thrift"
include "AuthEmail.thrift"
include "AuthFeatures.thrift"
include "BattlePassService.thrift"
include "BoardsForWins.thrift"
include "Charges.thrift"
include "ClubClashService.thrift"
include "ClubService.thrift"
include "CollectablesService.thrift"
include "DataStorage.thrift"
include "FreeRewards.thrift"
include "Friends.thrift"
include "GameEvents.thrift"
include "Giftboxes.thrift"
include "HotBoard.thrift"
include "HourlyBonus.thrift"
include "IAPPricingSegment.thrift"
include "InAppPurchase.thrift"
include "KeyGameEvent.thrift"
include "LeaderboardGameEvent.thrift"
include "LuckyBoxService.thrift"
include "MainServer.thrift"
include "Matchmaking.thrift"
include "PersistentNotifications.thrift"
include "PiggyBank.thrift"
include "Platform.thrift"
include "PrivateChat.thrift"
include "Quests.thrift"
include "RankedTournament.thrift"
include "ScratchCardService.thrift"
include "Sets.thrift"
include "SpinTheWheelService.thrift"
include "User.thrift"
include "WelcomeBonus.thrift"

enum AuthenticationResult {
  SUCCESS = 1
  SERVICE_DEGRADED = 2
  NOT_FOUND_IN_DB = 3
}

struct ClientCapabilities {
  1: bool CanViewJsonPrivateChatMessages = false
  2: bool CanHandlePiggyCoinLimit = false
  3: bool CanHandleAnyNumberOfHourlyBonusStages = false
  4: i32 HighestQuestTypeIntClientCanHandle
}

struct GetUserRepsTokenItem {
  1: string AuthToken (secret)
  2: MainServer.UserRep UserRep
  3: i64 LastOnlineTimeUTC
}

struct AppOpeningLinkInfo {
  1: string Url (secret)
}

struct NewGuestReq {
  1: string AvatarData
}

struct NewGuestRes {
  1: string AuthToken (secret)
}

struct AuthenticateReq {
  1: string AuthToken (secret)
  5: list<string> AuthTokenList (secret)
  2: Platform.ClientPlatform ClientPlatform = Platform.ClientPlatform.UNKNOWN
  3: string ClientVersion
  4: string SetUserLanguageCode
  6: ClientCapabilities ClientCapabilities
  7: list<string> RequestedUserDataStorageKeys
}

struct AuthenticateRes {
  1: AuthenticationResult Result = AuthenticationResult.SUCCESS
  23: string AuthTokenUsed (secret)
  2: MainServer.UserRep UserRep
  3: Matchmaking.RoomInfos RoomInfos // clients read AuthFeatureStructs.RoomInfos
  8: RankedTournament.GetTournamentInfoRes TournamentInfo
  4: User.UserXPInfo UserXPInfo
  5: HourlyBonus.HourlyBonusInfo HourlyBonusInfo
  6: Arena.UserArenaInfo UserArenaInfo
  7: Quests.UserQuestsInfo UserQuestsInfo
  9: i64 FacebookLoginBonusCoins
  10: GameEvents.GameEventsInfo GameEventsInfo
  11: PersistentNotifications.PersistentNotificationsData PersistentNotifications
  12: i32 TotalIAPCount = 0
  13: PiggyBank.PiggyBankInfo PiggyBankInfo
  14: InAppPurchase.UserIAPInfo UserIAPInfo
  15: i64 MaxCoinsReached = 0
  16: list<InAppPurchase.PurchaseItemInfo> IAPInfos
  17: Friends.FriendsInfo FriendsInfo
  18: i32 __OBSOLETE__SpinTheWheelDeluxeTickets = 0 // retired, still travels
  19: PrivateChat.PrivateChatAuthInfo PrivateChatInfo
  20: IAPPricingSegment.IAPPricingSegmentData IAPPricingSegmentData
  21: Charges.ChargesAuthInfo ChargesInfo
  22: Giftboxes.GiftboxAuthInfo GiftboxInfo
  24: FreeRewards.FreeRewardsInfo FreeRewardsInfo
  25: i32 SpinTheWheelBaseSpinTickets = 0
  26: LeaderboardGameEvent.LeaderboardEventInfoPerUser LeaderboardEventInfoPerUser
  27: KeyGameEvent.KeyGameEventInfoPerUser KeyGameEventInfoPerUser
  28: ScratchCardService.ScratchCardFullInfo ScratchCardInfo
  29: bool PromptForVersionUpdate = false
  30: i64 PiggyCoinLimit
  31: SpinTheWheelService.WheelFullInfo SpinTheWheelFullInfo
  32: BattlePassService.BattlePassFullInfo BattlePassFullInfo
  33: ClubService.FullClubInfoForMembers FullClubInfoForMembers
  34: ClubService.UserClubInvitationsData UserClubInvitationsData
  35: ClubService.GeneralClubFeatureInfo GeneralClubFeatureInfo
  36: bool DidEverBelongToClub
  37: HotBoard.HotBoardState HotBoardState
  38: ActivatableCollectables.AllUserActivatableCollectionsState AllUserActivatableCollectionsState
  39: CollectablesService.CollectablesAuthInfo CollectablesAuthInfo
  40: BoardsForWins.BoardsForWinsProgress BoardsForWinsProgress
  41: Sets.ClaimedSetsInfo ClaimedSetsInfo
  42: AuthEmail.EmailLoginInfoForAuth EmailLoginInfoForAuth
  43: i32 HighestPlayedSeasonPassNumber = -1 // from 1; -1: none
  44: map<string, DataStorage.AuthKeyValueItem> RequestedUserDataStorageValues
  45: WelcomeBonus.WelcomeBonusInfo WelcomeBonusInfo
  46: LuckyBoxService.LuckyBoxFullInfo LuckyBoxInfo
  47: ClubClashService.ClubClashGeneralFeatureInfo ClubClashGeneralFeatureInfo
  48: ClubClashService.ClubClashStateOfClub_MediumInfo ClubClashStateOfClub_MediumInfo
  49: i64 DEBUG_DiffFromRealUtcNowTicks = 0
  50: AuthFeatures.AuthFeatureStructs AuthFeatureStructs
  51: AppOpeningLinkInfo AppOpeningLinkInfo
  52: i32 OverrideMediaChatCost = -1 // charges; below 1: not overridden
}

struct UnauthenticateReq {}

struct UnauthenticateRes {}

struct GetUserRepsOfTokensReq {
  1: list<string> AuthTokens (secret)
}

struct GetUserRepsOfTokensRes {
  1: list<GetUserRepsTokenItem> UserReps
}

struct AuthenticatedFromAnotherDeviceEvt {}

service AuthService {
  oneway void OnAuthenticatedFromAnotherDevice(1: AuthenticatedFromAnotherDeviceEvt e) (event = "203")

  NewGuestRes NewGuest(1: NewGuestReq r) (id = "200")
  AuthenticateRes Authenticate(1: AuthenticateReq r) (id = "201")
  UnauthenticateRes Unauthenticate(1: UnauthenticateReq r) (id = "202")
  GetUserRepsOfTokensRes GetUserRepsOfTokens(1: GetUserRepsOfTokensReq r) (id = "204")
}
