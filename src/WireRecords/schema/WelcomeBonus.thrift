namespace netstd DataMainServer.WelcomeBonus

enum WelcomeBonusResult {
  SUCCESS = 1
  FAIL = 2
}

struct WelcomeBonusInfo {
  1: i32 NextClaimedTier // from 0
  2: i64 NextBonusTimestampUTC // 100 ns since 0001-01-01
}

struct WelcomeBonusReward {
  1: i64 Coins
  2: i64 Charges
  3: i32 DiceId = -1
  4: i32 BoardId = -1
  5: i32 FrameId = -1
}

struct ClaimWelcomeBonusReq {
  1: i32 RequestedDiceId = -1
  2: i32 RequestedBoardId = -1
  3: i32 RequestedFrameId = -1
  4: i64 ExpectedNextBonusTimestamp // likewise, but in the device's local time
}

struct ClaimWelcomeBonusRes {
  1: WelcomeBonusResult Result
  2: WelcomeBonusReward Reward
  3: WelcomeBonusInfo Info
}

struct DEBUG_SkipTimeToNextTierReq {
  1: i32 SecondsToNextTier = 5
}

struct DEBUG_ResetWelcomeBonusReq {}

struct DEBUG_SkipTimeToNextTierRes {
  1: WelcomeBonusInfo Info
}

struct DEBUG_ResetWelcomeBonusRes {
  1: WelcomeBonusInfo Info
}

service WelcomeBonusService {
  ClaimWelcomeBonusRes ClaimWelcomeBonus(1: ClaimWelcomeBonusReq r) (id = "4601")
  DEBUG_SkipTimeToNextTierRes DEBUG_SkipTimeToNextTier(1: DEBUG_SkipTimeToNextTierReq r) (id = "4602")
  DEBUG_ResetWelcomeBonusRes DEBUG_ResetWelcomeBonus(1: DEBUG_ResetWelcomeBonusReq r) (id = "4603")
}
