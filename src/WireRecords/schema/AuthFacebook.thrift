namespace netstd DataMainServer.AuthFacebook

include "MainServer.thrift"

enum FacebookFriendState {
  NOT_FRIENDS = 1
  FRIENDS = 2
  RECEIVED_FRIEND_REQUEST = 3
  SENT_FRIEND_REQUEST = 4
  BLOCKED = 5
}

struct FacebookFriend {
  1: string FullName
  2: string FacebookId
  3: MainServer.UserRep UserRep
  4: i64 LastLoginTimestampUTC
  5: FacebookFriendState FriendState = FacebookFriendState.NOT_FRIENDS
}

struct FindFacebookAuthReq {
  1: string FacebookToken (secret)
}

struct FindFacebookAuthRes {
  1: bool Found
  2: string AuthToken (secret)
  3: MainServer.UserRep FoundUserRep
}

struct UpgradeToFacebookAuthReq {
  1: string AuthToken (secret)
  2: string FacebookToken (secret)
}

struct UpgradeToFacebookAuthRes {
  1: bool Success
  2: i64 EarnedBonusCoins
}

struct FindFacebookFriendsReq {
  1: string FacebookToken (secret)
}

struct FindFacebookFriendsRes {
  1: list<FacebookFriend> Friends
}

service AuthFacebookService {
  FindFacebookAuthRes FindFacebookAuth(1: FindFacebookAuthReq r) (id = "220")
  UpgradeToFacebookAuthRes UpgradeToFacebookAuth(1: UpgradeToFacebookAuthReq r) (id = "221")
  FindFacebookFriendsRes FindFacebookFriends(1: FindFacebookFriendsReq r) (id = "222")
}
