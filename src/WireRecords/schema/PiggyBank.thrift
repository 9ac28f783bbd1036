namespace netstd DataMainServer.PiggyBank

struct PiggyBankInfo {
  1: i64 PiggyBankUserEarnedCoins
  2: i64 PiggyBankBaseCoins
  3: i64 PiggyBankTotalCoins
}

struct GetPiggyBankDataReq {}

struct GetPiggyBankDataRes {
  1: PiggyBankInfo Info
}

struct PiggyBankInfoChangedEvt {
  1: PiggyBankInfo Info
}

struct DEBUG_AddPiggyBankCoinsReq {
  1: i64 CoinsAmount
}

struct DEBUG_AddPiggyBankCoinsRes {}

struct DEBUG_BreakPiggyBankReq {}

struct DEBUG_BreakPiggyBankRes {}

service PiggyBankService {
  oneway void OnPiggyBankInfoChanged(1: PiggyBankInfoChangedEvt e) (event = "2102")

  GetPiggyBankDataRes GetPiggyBankData(1: GetPiggyBankDataReq r) (id = "2100")
  DEBUG_BreakPiggyBankRes DEBUG_BreakPiggyBank(1: DEBUG_BreakPiggyBankReq r) (id = "2101")
  DEBUG_AddPiggyBankCoinsRes DEBUG_AddPiggyBankCoins(1: DEBUG_AddPiggyBankCoinsReq r) (id = "2103")
}
