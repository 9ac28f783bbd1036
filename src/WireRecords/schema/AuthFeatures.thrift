namespace netstd DataMainServer.AuthFeatures

include "BlitzEvent.thrift"
include "Matchmaking.thrift"
include "VipMirvens.thrift"

struct InitialChargesOffer {
  1: bool OfferPurchased = false
}

// Clients find their feature by its type: give every field a record type of its own.
struct AuthFeatureStructs {
  1: VipMirvens.VipMirvensAuthInfo VipMirvensAuthInfo
  2: Matchmaking.RoomInfos RoomInfos
  3: BlitzEvent.BlitzEventAuthInfo BlitzEventAuthInfo
  4: InitialChargesOffer InitialChargesOffer
}
