// Times are UTC ticks: 100 ns since 0001-01-01.
namespace netstd DataMainServer.ClubService

include "Leaderboards.thrift"
include "MainServer.thrift"

enum ClubMemberRank {
  NormalMember = 0
  Officer = 1
  Officer_Invites = 2
  Officer_Expels = 3
  Officer_InvitesExpels = 4
  Leader = 5
}

enum MemberAquireMethod {
  Join = 0
  RequestInvitation = 1
}

enum ClubCreateStatus {
  SUCCESS = 0
  FAIL_CLUB_NAME_TAKEN = 1
  FAIL_INVALID_NAME = 2
  FAIL_INVALID_COUNTRY = 3
  FAIL_CREATING_USER_ALREADY_IN_CLUB = 4
  FAIL_INVALID_DESCRIPTION = 5
}

enum EditClubBasicInfoStatus {
  SUCCESS = 0
  FAIL_NOT_IN_CLUB = 1
  FAIL_NO_PERMISSION = 2
  FAIL_INVALID_DESCRIPTION = 3
}

enum DisbandClubStatus {
  SUCCESS = 0
  FAIL_SENDER_DOESNT_BELONG_TO_CLUB = 1
  FAIL_CLUB_HAS_OTHER_MEMBERS = 2
}

enum GetFullClubInfoForOutsidersStatus {
  SUCCESS = 0
  FAIL_CLUB_DOESNT_EXIST = 1
}

enum FilterType {
  RECOMMENDED = 0
  BY_RANKING = 1
  BY_MEMBER_COUNT = 2
}

enum GetClubsResItemStatus {
  CAN_TRY_TO_JOIN = 0
  CANT_TRY_TO_JOIN_CLUB_FULL = 1
  CANT_TRY_TO_JOIN_BLACKLISTED = 2
  CANT_TRY_TO_JOIN_REQUIREMENTS_NOT_MET = 3
}

enum ClubLeaderboardId {
  WEEKLY_COINS = 1
  WEEKLY_COINS_LAST_WEEK = 2
}

enum GetLeaderboardsCountry {
  GLOBAL = 1
  SELF_COUNTRY = 2
  SPECIFIC_COUNTRY = 3
}

enum AddUserStatus {
  SUCCESS = 0
  FAIL_SENDER_DOESNT_BELONG_TO_CLUB = 1
  FAIL_SENDER_NO_PERMISSIONS = 2
  FAIL_INVITE_DOESNT_EXIST = 3
  FAIL_CLUB_FULL = 4
  FAIL_TARGET_DOESNT_MEET_REQUIREMENTS = 5
  FAIL_TARGET_BLACKLISTED = 6
  FAIL_INCORRECT_CLUB_MEMBER_ACQUIRE_METHOD = 7
  FAIL_TARGET_WAS_ALREADY_IN_CLUB = 8
  FAIL_CLUB_NO_LONGER_EXISTS = 9
}

enum AddToBlacklistStatus {
  SUCCESS = 0
  FAIL_SENDER_DOESNT_BELONG_TO_CLUB = 1
  FAIL_SENDER_NO_PERMISSIONS = 2
  FAIL_ALREADY_BLACKLISTED = 3
  FAIL_TARGET_IS_MEMBER = 4
  FAIL_MAX_LIST_CAPACITY_REACHED = 5
}

enum CancelInvitationByClubStatus {
  SUCCESS = 0
  FAIL_SENDER_DOESNT_BELONG_TO_CLUB = 1
  FAIL_SENDER_NO_PERMISSIONS = 2
}

enum ChangeMemberRankStatus {
  SUCCESS = 0
  FAIL_SENDER_NOT_IN_CLUB = 1
  FAIL_SENDER_NO_PERMISSION = 2
  FAIL_TARGET_NOT_IN_CLUB = 3
}

enum DenyInvitationStatus {
  SUCCESS = 0
  FAIL_SENDER_DOESNT_BELONG_TO_CLUB = 1
  FAIL_SENDER_NO_PERMISSIONS = 2
  FAIL_INVITE_DOESNT_EXIST = 3
}

enum RemoveClubMemberStatus {
  SUCCESS = 0
  FAIL_SENDER_DOESNT_BELONG_TO_CLUB = 1
  FAIL_SENDER_NO_PERMISSIONS = 2
  FAIL_TARGET_DOESNT_BELONG_TO_CLUB = 3
  FAIL_TARGET_IS_LEADER = 4
}

enum RemoveFromBlacklistStatus {
  SUCCESS = 0
  FAIL_SENDER_DOESNT_BELONG_TO_CLUB = 1
  FAIL_SENDER_NO_PERMISSIONS = 2
  FAIL_NOT_BLACKLISTED = 3
}

enum RequestInviationStatus {
  SUCCESS = 0
  FAIL_SENDER_ALREADY_IN_CLUB = 1
  FAIL_SENDER_HAS_MAX_INVITATIONS = 2
  FAIL_CLUB_DOES_NOT_EXISTS = 3
  FAIL_SENDER_BLACKLISTED = 4
  FAIL_CLUB_DOESNT_ACCEPT_INVITATION_REQUESTS = 5
  FAIL_SENDER_DOESNT_MEET_REQUIREMENTS = 6
}

enum SendInviationStatus {
  SUCCESS = 0
  FAIL_SENDER_NOT_IN_CLUB = 1
  FAIL_SENDER_NO_PERMISSION = 2
  FAIL_TARGET_ALREADY_HAS_CLUB = 3
  FAIL_TARGET_ALREADY_INVITED = 4
}

enum TransferLeaderRankStatus {
  SUCCESS = 0
  FAIL_SENDER_DOESNT_BELONG_TO_CLUB = 1
  FAIL_SENDER_NO_PERMISSIONS = 2
  FAIL_TARGET_NOT_IN_CLUB = 3
}

enum MessageType {
  NORMAL = 0
  REQUEST_TO_JOIN = 1
  USER_KICKED = 3
  USER_LEFT = 4
  USER_JOINED = 5
  USER_PROMOTED = 6
  USER_DEMOTED = 7
  ANNOUCEMENT = 8
  TRANSFER_LEADERSHIP_TARGET = 9
  TRANSFER_LEADERSHIP_SOURCE = 10
  USER_REQUEST_REJECTED = 11
}

enum SendChatMsgStatus {
  SUCCESS = 0
  FAIL_SENDER_DOESNT_BELONG_TO_CLUB = 1
  FAIL_SENDER_NO_PERMISSIONS = 2
}

struct BasicClubInfo {
  1: string Id
  2: string ClubName
  3: i64 EmblemData
  4: string CountryCode // "??": none
  5: i32 MinRequiredLevelToJoinOrRequestInv
  6: MemberAquireMethod MemberAquireMethod
  7: string Description
  8: i32 ClubClashRank // 0: unknown, then three steps a division
}

struct InvitationRequest {
  1: string ClubId
  2: string Message (secret)
  3: string InvitingUserId
}

struct Invitation {
  1: string InvitedUserId
  2: string InvitingUserId
  3: string ClubId
  4: MainServer.UserRep InvitingUserRep
}

struct ClubMember {
  1: string UserId
  2: ClubMemberRank Rank
  3: i64 JoinTimeTicks
  4: i64 WeeklyLeaderboardPoints = 0
  5: i64 LastOnlineTimeTicks = -1 // the largest i64: online now; negative: unknown
  6: i64 MonthlyLeaderboardPoints = 0
}

struct MessageData {
  1: i64 SendTimestamp
  2: MessageType Type
  3: string UserId
  4: string Text (secret)
  5: list<string> MediaAttachmentsJson (secret)
  6: string Id
  7: bool MessageDeleted = false
}

struct MessageDataWithUserRep {
  1: MessageData MessageData
  2: MainServer.UserRep UserRep
}

struct FullClubInfoForMembers {
  1: BasicClubInfo BasicClubInfo
  2: list<InvitationRequest> RequestsToJoinClub
  3: list<Invitation> UserIdsInvitedToClub
  4: list<ClubMember> MemberList
  5: list<string> BlackListedUserIds
  6: i32 LastWeekRank
  7: ClubMemberRank OfficerPowers
  8: MessageDataWithUserRep LastChatMessage
  9: list<string> TrophyList
  10: i64 LastWeekCoins
  11: i64 EmblemChangeCostCharges = 5
}

struct ClubMemberWithUserRepAndClashPoints {
  1: MainServer.UserRep UserRep
  2: ClubMember ClubMember
  3: i32 CurrentClubClashBattleContributedPoints = 0
  4: i32 CurrentClubClashSeasonContributedPoints = 0
}

struct FullClubInfoForOutsiders {
  1: BasicClubInfo BasicClubInfo
  2: list<ClubMemberWithUserRepAndClashPoints> MemberList
  3: i32 LastWeekRank // from 0; negative: none
  4: list<string> TrophyList
  5: i64 LastWeekCoins
  6: i32 LastClashScore
  7: i32 ClashRank
}

struct GeneralClubFeatureInfo {
  1: i32 MaxClubMemberCount
  2: i32 CoinsForFirstJoin
}

struct GetSearchClubsResItem {
  1: BasicClubInfo ClubInfo
  2: i32 MembersCurrently
  3: i32 MembersLimit
  4: MemberAquireMethod MemberAquireMethod
  5: GetClubsResItemStatus Status
}

struct LeaderboardItem {
  1: BasicClubInfo BasicClubInfo
  2: double Score
  3: i32 Rank // from 1
}

struct UserClubInvitationsData {
  1: list<string> __OBSOLETE__ClubIdsThatInvitedYou // retired, still travels
  2: string ClubIdThatYouHaveARequestFor
  3: list<Invitation> ClubInvitationsForUser
}

struct CreateClubReq {
  1: BasicClubInfo BasicClubInfo
  2: ClubMemberRank OfficerPowers
}

struct CreateClubRes {
  1: ClubCreateStatus ClubCreateStatus
  2: string ClubId
}

struct RequestInvitationReq {
  1: InvitationRequest InvitationRequest
}

struct RequestInvitationRes {
  1: RequestInviationStatus RequestInviationStatus
}

struct AcceptInvitationRequestReq {
  1: string UserId
}

struct AcceptInvitationRequestRes {
  1: AddUserStatus Status
}

struct DenyInvitationRequestReq {
  1: string UserId
}

struct DenyInvitationRequestRes {
  1: DenyInvitationStatus Status
}

struct SendInvitationToUserReq {
  1: string TargetUserId
}

struct SendInvitationToUserRes {
  1: SendInviationStatus Status
}

struct LeaveClubReq {}

struct LeaveClubRes {
  1: RemoveClubMemberStatus Status
}

struct DisbandClubReq {}

struct DisbandClubRes {
  -1: DisbandClubStatus Status // the id -1 is what travels
}

struct JoinClubReq {
  1: string ClubId
  2: string LeavingClubId // the member gives it up for this one, in one step; absent: he only joins when he is in none
}

struct JoinClubRes {
  1: FullClubInfoForMembers FullClubInfo
  2: AddUserStatus Status
}

struct ChangeMemberRankReq {
  1: string TargetUserId
  2: ClubMemberRank NewRank
}

struct ChangeMemberRankRes {
  1: ChangeMemberRankStatus Status
}

struct TransferLeaderRankReq {
  1: string TargetUserId
}

struct TransferLeaderRankRes {
  1: TransferLeaderRankStatus Status
}

struct AddToBlacklistReq {
  1: string UserId
}

struct AddToBlacklistRes {
  1: AddToBlacklistStatus Status
}

struct RemoveFromBlacklistReq {
  1: string UserId
}

struct RemoveFromBlacklistRes {
  1: RemoveFromBlacklistStatus Status
}

struct SearchClubReq {
  1: string TextToSearch
}

struct SearchClubRes {
  1: list<GetSearchClubsResItem> ResultList
}

struct GetClubsReq {
  1: FilterType FilterType
  2: bool OrderTypeAscending
  3: string CountryCode
  4: bool OnlyNotFull
  5: i32 MinRequiredLevel
  6: MemberAquireMethod MemberAquireMethod
  7: bool IgnoreMemberAquireMethod
  8: bool OnlyWithLowerMinLevelThanSender
}

struct GetClubsRes {
  1: list<GetSearchClubsResItem> ResultList
}

struct GetFullClubInfoForOutsidersReq {
  1: string ClubId
}

struct GetFullClubInfoForOutsidersRes {
  1: FullClubInfoForOutsiders FullClubInfo
  2: GetFullClubInfoForOutsidersStatus Status
}

struct GetFullClubInfoForMembersReq {}

struct GetFullClubInfoForMembersRes {
  1: FullClubInfoForMembers FullClubInfo
}

struct EditClubBasicInfoReq {
  1: i64 EmblemData
  2: string CountryCode
  3: i32 MinRequiredLevelToJoinOrRequestInv
  4: MemberAquireMethod MemberAquireMethod
  5: string Description
  6: ClubMemberRank OfficerPowers
}

struct EditClubBasicInfoRes {
  1: EditClubBasicInfoStatus Status
}

struct AcceptInvitationByUserReq {
  1: string ClubId
}

struct AcceptInvitationByUserRes {
  1: AddUserStatus Status
}

struct DenyInvitationByUserReq {
  1: string ClubId
}

struct DenyInvitationByUserRes {}

struct CancelInvitationByClubReq {
  1: string UserId
}

struct CancelInvitationByClubRes {
  1: CancelInvitationByClubStatus Status
}

struct KickMemberReq {
  1: string UserIdToKick
}

struct KickMemberRes {
  1: RemoveClubMemberStatus Status
}

struct GetSelfClubBlacklistReq {}

struct GetSelfClubBlacklistRes {
  1: list<MainServer.UserRep> UserReps
}

struct GetSelfClubRequestsReq {}

struct GetSelfClubRequestsRes {
  1: list<MainServer.UserRep> UserReps
}

struct SendClubChatMessageReq {
  1: string Text (secret)
  2: list<string> MediaAttachmentsJson (secret)
  3: string Id
  4: bool IsAnnouncement
}

struct SendClubChatMessageRes {
  1: SendChatMsgStatus Status
}

struct GetClubChatMessagesReq {
  1: i64 PaginationStartTimestamp // 0: the newest
  2: i32 ItemsToGet
}

struct GetClubChatMessagesRes {
  1: list<MessageDataWithUserRep> MessageList
}

struct RemovePlayerMessagesFromClubChatReq {
  1: string UserId
}

struct RemovePlayerMessagesFromClubChatRes {}

struct GetClubLeaderboardsReq {
  1: ClubLeaderboardId Id = ClubLeaderboardId.WEEKLY_COINS
  3: GetLeaderboardsCountry Target = GetLeaderboardsCountry.GLOBAL
  6: string TargetCountryCode
  4: i32 AroundCountHalf = 0
  5: i32 TopCount = 50
  7: string ClubId
}

struct GetClubLeaderboardsRes {
  1: list<LeaderboardItem> Scores
  3: i64 ResetTicksUTC = -1
  4: Leaderboards.LeaderboardRewards Rewards
}

struct GetSelfClubRankReq {
  1: ClubLeaderboardId Id = ClubLeaderboardId.WEEKLY_COINS
  2: bool CountrySpecific = false
}

struct GetSelfClubRankRes {
  1: i64 SelfRank
  2: double SelfScore
}

struct MemberUserRepChangedEvt {
  1: MainServer.UserRep UserRep
}

struct ClubInfoChangedEvt {
  1: FullClubInfoForMembers FullClubInfoForMembers
  2: i64 Timestamp
  3: list<string> RankChangedMemberUserIds
}

struct UserClubInvitationsChangedEvt {
  1: string UserId
  2: i64 Timestamp
  3: UserClubInvitationsData UserClubInvitationsData
}

struct MemberCameOnlineEvt {
  1: MainServer.UserRep UserRep
  2: i32 MembersOnlineAfter
  3: i64 Timestamp
}

struct MemberCameOfflineEvt {
  1: MainServer.UserRep UserRep
  2: i32 MembersOnlineAfter
  3: i64 Timestamp
}

struct NewClubChatMessageEvt {
  1: MessageDataWithUserRep NewMessage
}

struct AnnounceClubLeaderboardWinnersEvt {
  1: ClubLeaderboardId Id
  2: list<LeaderboardItem> TopPlayers
}

service ClubService {
  oneway void OnMemberUserRepChanged(1: MemberUserRepChangedEvt e) (event = "3924")
  oneway void OnClubInfoChanged(1: ClubInfoChangedEvt e) (event = "3927")
  oneway void OnUserClubInvitationsChanged(1: UserClubInvitationsChangedEvt e) (event = "3928")
  oneway void OnMemberCameOnline(1: MemberCameOnlineEvt e) (event = "3929")
  oneway void OnMemberCameOffline(1: MemberCameOfflineEvt e) (event = "3930")
  oneway void OnNewClubChatMessage(1: NewClubChatMessageEvt e) (event = "3952")
  oneway void OnAnnounceClubLeaderboardWinners(1: AnnounceClubLeaderboardWinnersEvt e) (event = "3977")

  CreateClubRes CreateClub(1: CreateClubReq r) (id = "3900")
  RequestInvitationRes RequestInvitation(1: RequestInvitationReq r) (id = "3901")
  AcceptInvitationRequestRes AcceptInvitationRequest(1: AcceptInvitationRequestReq r) (id = "3902")
  DenyInvitationRequestRes DenyInvitationRequest(1: DenyInvitationRequestReq r) (id = "3903")
  SendInvitationToUserRes SendInvitationToUser(1: SendInvitationToUserReq r) (id = "3904")
  LeaveClubRes LeaveClub(1: LeaveClubReq r) (id = "3905")
  DisbandClubRes DisbandClub(1: DisbandClubReq r) (id = "3906")
  JoinClubRes JoinClub(1: JoinClubReq r) (id = "3907")
  ChangeMemberRankRes ChangeMemberRank(1: ChangeMemberRankReq r) (id = "3908")
  TransferLeaderRankRes TransferLeaderRank(1: TransferLeaderRankReq r) (id = "3909")
  AddToBlacklistRes AddToBlacklist(1: AddToBlacklistReq r) (id = "3910")
  RemoveFromBlacklistRes RemoveFromBlacklist(1: RemoveFromBlacklistReq r) (id = "3911")
  SearchClubRes SearchClub(1: SearchClubReq r) (id = "3912")
  GetClubsRes GetClubs(1: GetClubsReq r) (id = "3913")
  GetFullClubInfoForOutsidersRes GetFullClubInfoForOutsiders(1: GetFullClubInfoForOutsidersReq r) (id = "3914")
  GetFullClubInfoForMembersRes GetFullClubInfoForMembers(1: GetFullClubInfoForMembersReq r) (id = "3915")
  EditClubBasicInfoRes EditClubBasicInfo(1: EditClubBasicInfoReq r) (id = "3916")
  AcceptInvitationByUserRes AcceptInvitationByUser(1: AcceptInvitationByUserReq r) (id = "3917")
  DenyInvitationByUserRes DenyInvitationByUser(1: DenyInvitationByUserReq r) (id = "3918")
  CancelInvitationByClubRes CancelInvitationByClub(1: CancelInvitationByClubReq r) (id = "3919")
  KickMemberRes KickMember(1: KickMemberReq r) (id = "3920")
  GetSelfClubBlacklistRes GetSelfClubBlacklist(1: GetSelfClubBlacklistReq r) (id = "3921")
  GetSelfClubRequestsRes GetSelfClubRequests(1: GetSelfClubRequestsReq r) (id = "3922")
  SendClubChatMessageRes SendClubChatMessage(1: SendClubChatMessageReq r) (id = "3950")
  GetClubChatMessagesRes GetClubChatMessages(1: GetClubChatMessagesReq r) (id = "3951")
  RemovePlayerMessagesFromClubChatRes RemovePlayerMessagesFromClubChat(1: RemovePlayerMessagesFromClubChatReq r) (id = "3953")
  GetClubLeaderboardsRes GetClubLeaderboards(1: GetClubLeaderboardsReq r) (id = "3975")
  GetSelfClubRankRes GetSelfClubRank(1: GetSelfClubRankReq r) (id = "3976")
}
