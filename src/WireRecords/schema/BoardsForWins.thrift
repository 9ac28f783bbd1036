namespace netstd DataMainServer.BoardsForWins

struct BoardsForWinsProgress {
  1: map<i32, ProgressInGroup> ProgressInGroupByGroupId
}

struct ProgressInGroup {
  1: map<i32, ProgressInRoom> ProgressInRoomByBetId
  2: ProgressInRoom ProgressInArena
}

struct ProgressInRoom {
  1: i32 RequiredWins
  2: i32 WinsPlayerHasNow = 0
}

struct ProgressMadeEvt {
  1: BoardsForWinsProgress BoardsForWinsProgress
  2: i32 GroupId
}

struct ClaimBoardReq {
  1: i32 GroupId
}

struct ClaimBoardRes {}

struct DEBUG_GiveProgressReq {
  1: i32 GroupId
  2: i32 BetId
}

struct DEBUG_GiveProgressRes {}

struct DEBUG_ResetReq {}

struct DEBUG_ResetRes {}
