// Kept on this device as Thrift JSON; never sent. Field ids and types are the stored format.
namespace netstd DataLocal

struct Settings {
  1: i32 Version = 8
  2: bool LowPowerMode = false
  3: bool MenuMusicEnabled = true
  7: bool SoundFXEnabled = true
  5: bool SpeechBubbleEnabled = true
  9: bool GameAmbienceSoundEnabled = true
  8: bool HourlyBonusNotificationsEnabled = true
  10: bool CheckerHighlight = true
  11: bool ComeBackNotificationsEnabled = true
  12: bool CheckerColor = true
  13: bool PersonalizedAds = true
  14: bool FriendOnlinePopup = true
  15: bool AllowSwitchingBoards = true
  16: bool HapticFeedbackEnabled = true
}

struct NetworkGameLog {
  1: i32 Version = 3
  2: i64 GameEndTimestampUTC
  3: i64 BetCoins
  4: bool Won
  5: bool PlayedWithAI
  6: string OpponentUserId
}

struct LocalStats {
  1: i32 Version = 4
  2: i32 AppStartCount = 0
  11: i32 TutorialStarted = 0
  12: i32 TutorialFinished = 0
  22: i32 MenuTutorialStarted = 0
  23: i32 MenuTutorialFinished = 0
  15: double ShowAdEventAcc = 0.0
  30: i32 InterstitialAdsShowAttempts
  31: i32 InterstitialAdsShowCompletes
  32: i32 RewardedAdStartCount
  33: i32 RewardedAdCompleteCount
  14: i32 ConsecutiveLoseCount = 0
  16: i32 ConsecutiveWinCount = 0
  17: i32 TotalWinCount = 0
  18: i32 TotalLoseCount = 0
  20: i16 RateUsShowAppStartCountdown = 0
  21: bool RateUsAppRated = false
  34: i16 RateUsShowCount = 0
  24: bool GDPR_Accepted = false
  25: i64 GDPR_Accepted_Time // 100 ns since 1601-01-01, unlike other times
  26: i32 PiggyBankDialogShownCount = 0
  27: list<NetworkGameLog> NetworkGameLogs = []
  40: i32 TapCount
  41: i32 DragAndDropCount
  42: bool DragAndDropTipShown
  51: i32 RequestIDFAShowCount = 0
  52: i32 RequestIDFAShowAppStartCountdown = 0
}
