namespace netstd DataMainServer.UserStateSharing

enum UserSceneState {
  IN_MENUS = 1
  IN_GAME = 2
  SPECTATING = 3
}

struct UserGameState {
  1: string RoomId
  2: i64 BetCoins
}

struct UserState {
  1: UserSceneState State = UserSceneState.IN_MENUS
  2: UserGameState GameState
}

struct SetUserStateReq {
  1: UserState State
}

struct SetUserStateRes {}

struct FriendStateChangedEvt {
  1: string UserId
  2: UserState State
}

service UserStateSharingService {
  oneway void OnFriendStateChanged(1: FriendStateChangedEvt e) (event = "2001")

  SetUserStateRes SetUserState(1: SetUserStateReq r) (id = "2000")
}
