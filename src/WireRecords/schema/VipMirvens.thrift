namespace netstd DataMainServer.VipMirvens

include "MainServer.thrift"

enum OfferToShow {
  Piggy = 1
  Giftbox = 2
  Charges = 3
  None = 4
}

struct VipMirvensAuthInfo {
  1: string _obsolete_RoomId
  2: string BoundGameEventId
  4: i32 _obsolete_WinsClientHasDuringCurrentEvent = 0
  5: OfferToShow OfferToShow
  6: double PiggyExtraEarningPercentage = 0.15 // added share: 0.15 is 15 % more
  7: i32 ChargesOffer = 500
  8: i32 BoardIdOfWinnableBoard
  9: OfferToShow SecondaryOfferToShow
}

struct ClaimBoardReq {}

struct ClaimBoardRes {}

struct MarkOfferAsUsedReq {
  1: OfferToShow OfferToShow
}

struct MarkOfferAsUsedRes {
  1: VipMirvensAuthInfo NewAuthInfo
}

struct VipWinnerEvt {
  1: MainServer.UserRep UserRep
} (channel = "BroadcastChannelVipWinner")

service VipMirvensService {
  ClaimBoardRes ClaimBoard(1: ClaimBoardReq r) (id = "4900")
  MarkOfferAsUsedRes MarkOfferAsUsed(1: MarkOfferAsUsedReq r) (id = "4901")
}
