namespace netstd DataMainServer.Arena

include "MainServer.thrift"

enum ResumeArenaResult {
  SUCCESS = 1
  ALREADY_ENTERED = 2
}

struct EnterArenaReq {
  1: i32 RoomGroupId
}

struct EnterArenaRes {}

struct GetSelfArenaDataReq {
  1: i32 RoomGroupId
}

// Also kept on the device: ids and types are a stored format.
struct GetSelfArenaDataRes {
  1: bool Entered
  2: i32 ConsecutiveWins
  3: bool CanResume
  4: i32 ResumeChargesPrice
  5: i32 ResumeConsecutiveWins
}

struct ResumeArenaReq {
  1: i32 RoomGroupId
}

struct ResumeArenaRes {
  1: ResumeArenaResult Result = ResumeArenaResult.SUCCESS
  2: bool Entered
  3: i32 ConsecutiveWins
}

struct UserArenaInfo {
  1: list<UserArenaRoomInfo> EnteredRooms
}

struct UserArenaRoomInfo {
  1: i32 RoomGroupId
  3: i32 ConsecutiveWins
}

struct BroadcastPlayerEnteredEvt {
  1: MainServer.UserRep UserRep
  2: i32 RoomGroupId
} (channel = "arenaEnter")

service ArenaService {
  EnterArenaRes EnterArena(1: EnterArenaReq r) (id = "900")
  GetSelfArenaDataRes GetSelfArenaData(1: GetSelfArenaDataReq r) (id = "901")
  ResumeArenaRes ResumeArena(1: ResumeArenaReq r) (id = "902")
}
