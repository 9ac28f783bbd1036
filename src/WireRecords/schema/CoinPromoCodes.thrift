namespace netstd DataMainServer.CoinPromoCodes

enum UsePromoCodeResult {
  SUCCESS = 1
  INVALID_CODE = 2
  ALREADY_USED = 3
}

struct UsePromoCodeReq {
  1: string PromoCode
}

struct UsePromoCodeRes {
  1: UsePromoCodeResult Result = UsePromoCodeResult.SUCCESS
  2: i64 ClaimedCoins
}

service CoinPromoCodesService {
  UsePromoCodeRes UsePromoCode(1: UsePromoCodeReq r) (id = "750")
}
