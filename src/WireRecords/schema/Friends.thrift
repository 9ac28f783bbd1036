namespace netstd DataMainServer.Friends

include "MainServer.thrift"
include "UserStateSharing.thrift"

struct FriendRep {
  1: MainServer.UserRep UserRep
  2: bool Online
  3: UserStateSharing.UserState UserState
}

struct FriendsInfo {
  1: list<FriendRep> Friends
  2: list<MainServer.UserRep> FriendRequests
  3: list<MainServer.UserRep> SentFriendRequests
}

struct SendFriendRequestReq {
  1: string TargetUserId
}

struct SendFriendRequestRes {
  1: bool RequestAdded
}

struct AcceptFriendRequestReq {
  1: string TargetUserId
}

struct AcceptFriendRequestRes {
  1: bool BecameFriends
  2: FriendRep FriendRep
}

struct RejectFriendRequestReq {
  1: string TargetUserId
}

struct RejectFriendRequestRes {}

struct RemoveFriendReq {
  1: string TargetUserId
}

struct RemoveFriendRes {
  1: bool RemovedFriend
}

struct BlockUserReq {
  1: string TargetUserId
}

struct BlockUserRes {}

struct GetFriendsReq {}

struct GetFriendsRes {
  1: list<FriendRep> Friends
}

struct GetFriendRequestsReq {}

struct GetFriendRequestsRes {
  1: list<MainServer.UserRep> FriendRequests
}

struct GetSentFriendRequestsReq {}

struct GetSentFriendRequestsRes {
  1: list<MainServer.UserRep> SentFriendRequests
}

struct CancelFriendRequestReq {
  1: string TargetUserId
}

struct CancelFriendRequestRes {}

struct GetBlockedUsersReq {}

struct GetBlockedUsersRes {
  1: list<MainServer.UserRep> BlockedUsers
}

struct DEBUG_AddFriendReq {
  1: string TargetUserGuid
  2: string FriendName
  3: list<string> AvoidThesesUserIds
}

struct DEBUG_AddFriendRes {
  1: FriendRep Friend
}

struct FriendRequestAcceptedEvt {
  1: FriendRep Friend
}

struct FriendRequestRejectedEvt {
  1: MainServer.UserRep User
}

struct FriendRequestReceivedEvt {
  1: MainServer.UserRep User
}

struct FriendRequestCancelledEvt {
  1: MainServer.UserRep User
}

struct FriendOnlineStateEvt {
  1: string UserId
  2: bool Online = false
}

struct FriendCoinsChangedEvt {
  1: string UserId
  2: i64 CoinsDiff
  3: i64 CoinsAfter
  4: MainServer.CoinChangeReason Reason
}

struct FriendLeveledUpEvt {
  1: string UserId
  2: i32 LevelBefore
  3: i32 LevelAfter
}

struct FriendRemovedEvt {
  1: string UserId
}

struct FriendUserRepChangedEvt {
  1: MainServer.UserRep UserRep
}

service FriendsService {
  oneway void OnFriendRequestAccepted(1: FriendRequestAcceptedEvt e) (event = "420")
  oneway void OnFriendRequestRejected(1: FriendRequestRejectedEvt e) (event = "421")
  oneway void OnFriendRequestReceived(1: FriendRequestReceivedEvt e) (event = "422")
  oneway void OnFriendRequestCancelled(1: FriendRequestCancelledEvt e) (event = "423")
  oneway void OnFriendOnlineState(1: FriendOnlineStateEvt e) (event = "430")
  oneway void OnFriendCoinsChanged(1: FriendCoinsChangedEvt e) (event = "431")
  oneway void OnFriendLeveledUp(1: FriendLeveledUpEvt e) (event = "433")
  oneway void OnFriendRemoved(1: FriendRemovedEvt e) (event = "432")
  oneway void OnFriendUserRepChanged(1: FriendUserRepChangedEvt e) (event = "434")

  SendFriendRequestRes SendFriendRequest(1: SendFriendRequestReq r) (id = "400")
  AcceptFriendRequestRes AcceptFriendRequest(1: AcceptFriendRequestReq r) (id = "401")
  RejectFriendRequestRes RejectFriendRequest(1: RejectFriendRequestReq r) (id = "402")
  RemoveFriendRes RemoveFriend(1: RemoveFriendReq r) (id = "403")
  BlockUserRes BlockUser(1: BlockUserReq r) (id = "404")
  BlockUserRes UnblockUser(1: BlockUserReq r) (id = "405")
  GetFriendsRes GetFriends(1: GetFriendsReq r) (id = "406")
  GetFriendRequestsRes GetFriendRequests(1: GetFriendRequestsReq r) (id = "407")
  GetSentFriendRequestsRes GetSentFriendRequests(1: GetSentFriendRequestsReq r) (id = "408")
  CancelFriendRequestRes CancelFriendRequest(1: CancelFriendRequestReq r) (id = "410")
  GetBlockedUsersRes GetBlockedUsers(1: GetBlockedUsersReq r) (id = "409")
  DEBUG_AddFriendRes DEBUG_AddFriend(1: DEBUG_AddFriendReq r) (id = "411")
}
