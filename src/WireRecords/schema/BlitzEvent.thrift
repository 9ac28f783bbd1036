namespace netstd DataMainServer.BlitzEvent

include "MainServer.thrift"

enum OfferToShow {
  Piggy = 1
  Giftbox = 2
  Charges = 3
  None = 4
}

struct BlitzEventAuthInfo {
  2: string BoundGameEventId
  5: OfferToShow OfferToShow
  6: double PiggyExtraEarningPercentage = 0.15 // added share: 0.15 is 15 % more
  7: i32 ChargesOffer = 500
  9: OfferToShow SecondaryOfferToShow
}

struct MarkOfferAsUsedReq {
  1: OfferToShow OfferToShow
}

struct MarkOfferAsUsedRes {
  1: BlitzEventAuthInfo NewAuthInfo
}

struct BlitzWinnerEvt {
  1: MainServer.UserRep UserRep
  2: i64 EarnedCoins
} (channel = "BroadcastChannelBlitzWinner")

service BlitzEventService {
  MarkOfferAsUsedRes MarkOfferAsUsed(1: MarkOfferAsUsedReq r) (id = "5000")
}
