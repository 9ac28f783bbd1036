namespace netstd DataMainServer.Charges

struct ChargesAuthInfo {
  1: i32 CurrentChargeAmount
  2: i32 FreeChargeLimit
  4: OwnedDicesState OwnedDicesState
  5: i32 ActiveDiceId
}

struct OwnedDicesState {
  1: map<i32, i32> DiceIdToOwnedCardCount
}

struct ChargesIncreasedEvt {
  1: i32 CurrentChargeAmount
}

struct ConsumeChargeReq {
  1: i32 ConsumedChargeCount
}

struct ConsumeChargeRes {
  1: i32 CurrentChargeCount
}

struct ChangeActiveDiceReq {
  1: i32 Dice
}

struct ChangeActiveDiceRes {}

struct GetChargeInfoReq {}

struct GetChargeInfoRes {
  1: i32 CurrentChargeAmount
}

struct AddChargeReq {
  1: i32 ChargeCount
}

struct AddChargeRes {}

service ChargesService {
  oneway void OnChargesIncreased(1: ChargesIncreasedEvt e) (event = "2605")

  ChangeActiveDiceRes ChangeActiveDice(1: ChangeActiveDiceReq r) (id = "2601")
  ConsumeChargeRes ConsumeCharge(1: ConsumeChargeReq r) (id = "2602")
  GetChargeInfoRes GetChargeInfo(1: GetChargeInfoReq r) (id = "2603")
  AddChargeRes DEBUG_AddCharge(1: AddChargeReq r) (id = "2608")
}
