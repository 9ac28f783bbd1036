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

service BoardsForWinsService {
  oneway void OnProgressMade(1: ProgressMadeEvt e) (event = "4302")

  ClaimBoardRes ClaimBoard(1: ClaimBoardReq r) (id = "4301")
  DEBUG_GiveProgressRes DEBUG_GiveProgress(1: DEBUG_GiveProgressReq r) (id = "4303")
  DEBUG_ResetRes DEBUG_Reset(1: DEBUG_ResetReq r) (id = "4304")
}
