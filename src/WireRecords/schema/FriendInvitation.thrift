namespace netstd DataMainServer.FriendInvitation

include "MainServer.thrift"

enum ProcessFriendInviteV1Result {
  SUCCESS = 1
  FAIL = 2
}

enum ProcessFriendInviteV2Result {
  SUCCESS_BECAME_FRIENDS = 1
  SUCCESS_WILL_GET_BONUS = 2
  FAIL = 3
}

struct ProcessFriendInviteV1Req {
  1: string InvitedByUserId
}

struct ProcessFriendInviteV1Res {
  1: ProcessFriendInviteV1Result Result = ProcessFriendInviteV1Result.FAIL
  2: MainServer.UserRep InviterFriend
}

struct ProcessFriendInviteV2Req {
  1: string InvitationId
}

struct ProcessFriendInviteV2Res {
  1: ProcessFriendInviteV2Result Result = ProcessFriendInviteV2Result.FAIL
  2: MainServer.UserRep InviterFriend
}

struct CreateFriendInvitationLinkReq {
  1: bool ShouldGetRewards = true
}

struct CreateFriendInvitationLinkRes {
  1: string InvitationURL
}

service FriendInvitationService {
  ProcessFriendInviteV1Res ProcessFriendInviteV1(1: ProcessFriendInviteV1Req r) (id = "2200")
  ProcessFriendInviteV2Res ProcessFriendInviteV2(1: ProcessFriendInviteV2Req r) (id = "2202")
  CreateFriendInvitationLinkRes CreateFriendInvitationLink(1: CreateFriendInvitationLinkReq r) (id = "2201")
}
