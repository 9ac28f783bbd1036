namespace netstd DataMainServer.FriendsGame

include "MainServer.thrift"
include "Matchmaking.thrift"

enum InviteFriendResult {
  SENT_ONLINE_INVITE = 1
  SENT_PUSH_NOTIFICATION_INVITE = 2
  FAIL_NOT_ONLINE = 3
  FAIL_NOT_FRIENDS = 4
  FAIL_EXISTING_INVITE_SELF = 5
  FAIL_EXISTING_INVITE_FRIEND = 6
}

enum InviteResponseIntent {
  DECLINE = 1
  ACCEPT = 2
  READY = 3
}

struct InviteFriendReq {
  1: string BetRoomId
  2: string FriendUserId
}

struct InviteFriendRes {
  1: InviteFriendResult Result = InviteFriendResult.SENT_ONLINE_INVITE
}

struct CancelInvitationReq {}

struct CancelInvitationRes {}

struct DeclareIntentReq {
  1: InviteResponseIntent Intent = InviteResponseIntent.READY
  2: string SenderUserId // whose invitation is answered, and for which room; absent: whatever waits
  3: string BetRoomId
}

struct DeclareIntentRes {}

struct IntentReceivedEvt {
  1: InviteResponseIntent Intent = InviteResponseIntent.READY
}

struct InvitationReceivedEvt {
  1: MainServer.UserRep SenderUser
  2: string BetRoomId
}

struct InvitationCancelledEvt {
  1: MainServer.UserRep SenderUser
}

struct GameStartEvt {
  1: MainServer.UserRep OpponentUserRep
  2: Matchmaking.GameJoinData GameStartData
}

service FriendsGameService {
  oneway void OnIntentReceived(1: IntentReceivedEvt e) (event = "1404")
  oneway void OnInvitationReceived(1: InvitationReceivedEvt e) (event = "1405")
  oneway void OnInvitationCancelled(1: InvitationCancelledEvt e) (event = "1406")
  oneway void OnGameStart(1: GameStartEvt e) (event = "1407")

  InviteFriendRes InviteFriend(1: InviteFriendReq r) (id = "1400")
  CancelInvitationRes CancelInvitation(1: CancelInvitationReq r) (id = "1401")
  DeclareIntentRes DeclareIntent(1: DeclareIntentReq r) (id = "1402")
}
