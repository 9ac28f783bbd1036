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
