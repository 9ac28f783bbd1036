namespace netstd DataMainServer.GiftPurchase

struct DeclareGiftReq {
  1: string RecipientUserId
  2: i32 PackageId
  3: string Message (secret)
}

struct DeclareGiftRes {}

service GiftPurchaseService {
  DeclareGiftRes DeclareGift(1: DeclareGiftReq r) (id = "2900")
}
