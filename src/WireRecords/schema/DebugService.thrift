namespace netstd DataMainServer.DebugService

struct AddCoinsReq {
  1: i64 CoinChangeAmount
}

struct AddCoinsRes {}

struct AddLevelReq {
  1: i32 LevelChangeAmount // the level to reach
}

struct AddLevelRes {}

struct AddXPReq {
  1: i32 XPChangeAmount
}

struct AddXPRes {}

struct SetHourlyBonusReq {
  1: i32 BonusTier
}

struct SetHourlyBonusRes {}

service DebugService {
  AddCoinsRes DEBUG_AddCoins(1: AddCoinsReq r) (id = "2800")
  AddLevelRes DEBUG_AddLevel(1: AddLevelReq r) (id = "2801")
  AddXPRes DEBUG_AddXP(1: AddXPReq r) (id = "2802")
  SetHourlyBonusRes DEBUG_SetHourlyBonus(1: SetHourlyBonusReq r) (id = "2803")
}
