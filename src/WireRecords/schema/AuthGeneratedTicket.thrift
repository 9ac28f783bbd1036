// Times are UTC ticks: 100 ns since 0001-01-01.
namespace netstd DataMainServer.AuthGeneratedTicket

include "MainServer.thrift"

enum FindTicketResult {
  FOUND = 1
  NOT_FOUND = 2
  RATE_LIMITED = 3
}

struct GenerateTicketReq {}

struct GenerateTicketRes {
  1: i64 Code (secret)
  2: i64 ValidUntilUTCTimestamp
}

struct FindTicketReq {
  1: i64 Code (secret)
}

struct FindTicketRes {
  1: FindTicketResult Result = FindTicketResult.NOT_FOUND
  2: string AuthToken (secret)
  3: MainServer.UserRep FoundUserRep
}

service AuthGeneratedTicketService {
  GenerateTicketRes GenerateTicket(1: GenerateTicketReq r) (id = "240")
  FindTicketRes FindTicket(1: FindTicketReq r) (id = "241")
}
