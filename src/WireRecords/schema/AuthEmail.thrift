namespace netstd DataMainServer.AuthEmail

include "MainServer.thrift"

enum SendEmailLoginLinkStatus {
  SUCCESS = 1
  RATE_LIMITED = 2
  FAILED = 3
}

enum ProcessLoginLinkCodeStatus {
  CODE_NOT_FOUND = 1
  REQUIRES_ACCOUNT_LINKING = 2
  FOUND_EXISTING_ACCOUNT = 3
}

struct EmailLoginInfoForAuth {
  1: bool UserAlreadyLoggedInWithEmail = false
  2: string LinkedEmail (secret)
}

struct SendEmailLoginLinkReq {
  1: string Email (secret)
}

struct SendEmailLoginLinkRes {
  1: SendEmailLoginLinkStatus Status = SendEmailLoginLinkStatus.SUCCESS
  2: bool IsProvidedEmailAlreadyLinkedToGameAccount
}

struct ProcessLoginLinkCodeReq {
  1: string LoginCode (secret)
}

struct ProcessLoginLinkCodeRes {
  1: ProcessLoginLinkCodeStatus Status = ProcessLoginLinkCodeStatus.CODE_NOT_FOUND
  2: string AuthToken (secret)
  3: MainServer.UserRep FoundUserRep
  4: string Email (secret)
}

struct LinkAccountWithEmailReq {
  1: string Email (secret)
}

struct LinkAccountWithEmailRes {}

struct TryLinkAccountWithEmailIfNotLinkedReq {
  1: string Email (secret)
}

struct TryLinkAccountWithEmailIfNotLinkedRes {
  1: bool Linked
}

service AuthEmailService {
  SendEmailLoginLinkRes SendEmailLoginLink(1: SendEmailLoginLinkReq r) (id = "210")
  ProcessLoginLinkCodeRes ProcessLoginLinkCode(1: ProcessLoginLinkCodeReq r) (id = "211")
  LinkAccountWithEmailRes LinkAccountWithEmail(1: LinkAccountWithEmailReq r) (id = "212")
  TryLinkAccountWithEmailIfNotLinkedRes TryLinkAccountWithEmailIfNotLinked(1: TryLinkAccountWithEmailIfNotLinkedReq r) (id = "213")
}
