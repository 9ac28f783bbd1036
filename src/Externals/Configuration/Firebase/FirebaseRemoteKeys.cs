/*
 * Holds only string constants, in the form that FirebaseRemote takes as its key. There the text is
 * looked up in the service and, with a prefix, names two stored entries: StoreVersion leads to
 * "FirebaseOverride_StoreVersion" for an override and "fbRemote_StoreVersion" for the last known
 * value. Changing a text therefore cuts its readers off from all three, while renaming just the
 * constant does not. The classes share one key space, so a text must not occur twice with
 * different meanings. The keys of feature flags are built at run time as "FeatureFlag_" plus the
 * flag's name and are not listed here.
 */
namespace Externals;

/// <summary>The keys of remote values, each by its own name. Types and defaults stand where the values are read.</summary>
public static class FirebaseRemoteKeys
{
    /// <summary>
    /// Where a key is read with FirebaseRemote.Bool, "1", "true" and "yes" switch it on, in any
    /// case and with spaces around them. Another text such as "on" gives false, not the caller's
    /// default, and logs nothing.
    /// </summary>
    public const string SpinWheelRecentWinnersEnabled = "SpinWheelRecentWinnersEnabled";
    public const string GenerateAuthCodeSettingsEnabled = "GenerateAuthCodeSettingsEnabled";
    /// <summary>
    /// Where a key is read with FirebaseRemote.ListInt, "3|7" gives 3 and 7. One bad piece refuses
    /// the whole list: "3|x", "3|7|" and an empty text all give the default, so an empty text can't
    /// stand for an empty list.
    /// </summary>
    public const string BlitzAllowedRoomIds = "BlitzAllowedRoomIds";
    /// <summary>
    /// A key of its own, although its name only adds a suffix to the next one. FirebaseRemote looks
    /// up the exact text and never falls back to a shorter name, so each of the two needs its own
    /// value and its own override.
    /// </summary>
    public const string TurnCountConsideredCheatingShort = "TurnCountConsideredCheatingShort";
    public const string TurnCountConsideredCheating = "TurnCountConsideredCheating";
    public const string TimeConsideredCheatingSecsShort = "TimeConsideredCheatingSecsShort";
    public const string TimeConsideredCheatingSecs = "TimeConsideredCheatingSecs";
    /// <summary>
    /// FirebaseRemote.String hands text on as it is, without trimming or checking it. An empty text
    /// from the service is a value like any other and replaces the default; only null leads back to
    /// the default.
    /// </summary>
    public const string SupportMailAddress = "SupportMailAddress";
    public const string MoreGamesUrl = "MoreGamesUrl";
    public const string HideWaitForIapLoadingAfterPurchaseProcessed = "HideWaitForIapLoadingAfterPurchaseProcessed";
    public const string DelayWaitForIapLoadingAfterPurchase = "DelayWaitForIapLoadingAfterPurchase";
    public const string HttpClientUseNativeSSLDevicesList = "HttpClientUseNativeSSLDevicesList";
    public const string MinFriendsToShowFriendLimitSuggestion = "MinFriendsToShowFriendLimitSuggestion";
    public const string ShowLoginWithEmailAdvertDelayHours_IfFbOrApple = "ShowLoginWithEmailAdvertDelayHours_IfFbOrApple";
    public const string AllowedPopupsInMenuStartSeq = "AllowedPopupsInMenuStartSeq";
    public const string RequestATTInstantlyUponAppLaunch = "RequestATTInstantlyUponAppLaunch";
    public const string AnimatedEmoteT3HapticVersion = "AnimatedEmoteT3HapticVersion";
    public const string EnableFbElements = "EnableFbElements";
    public const string UseEmailInsteadOfFacebookV2 = "UseEmailInsteadOfFacebookV2";
    /// <summary>
    /// FirebaseRemote checks no range. A number that can't be parsed gives the default, but a
    /// readable "0" or "-5" reaches the caller as it is, so limits belong where the value is read.
    /// </summary>
    public const string AvatarChangeChargesCost = "AvatarChangeChargesCost";
    /// <summary>
    /// The unit stands in the name alone, since FirebaseRemote returns a bare number. Where a name
    /// has none, as with NoMoreAdsOfferInterval, look at the reader before setting a value.
    /// </summary>
    public const string ShowUploadPictureAdvertDelayHours = "ShowUploadPictureAdvertDelayHours";
    public const string ShowLoginWithEmailAdvertDelayHours = "ShowLoginWithEmailAdvertDelayHours";
    public const string NameChangeChargesCost = "NameChangeChargesCost";
    public const string DiceRollChargesCost = "DiceRollChargesCost";
    public const string BasePremiumPiggyLowestPossibleOffer = "BasePremiumPiggyLowestPossibleOffer";
    public const string BoardSwitchMarkInitialAsFirstSwitch = "BoardSwitchMarkInitialAsFirstSwitch";
    public const string BoardSwitchInitialRollChargesCost = "BoardSwitchInitialRollChargesCost";
    /// <summary>
    /// A reader that passes requiredLength to FirebaseRemote.ListInt gets its default for a list of
    /// another length: with 3 required, "5|10" is refused as a whole and not filled up.
    /// </summary>
    public const string BoardSwitchChargesCostList = "BoardSwitchChargesCostList";
    public const string SeasonPassPurchaseDialogVariant = "SeasonPassPurchaseDialogVariant";
    public const string AdInterstitialConfig = "AdInterstitialConfig";
    /// <summary>
    /// Fractions need a point whatever the device's language: FirebaseRemote.Float reads "0.75",
    /// while "0,75" throws inside Read, is logged and gives the default.
    /// </summary>
    public const string CheckerAnimTimeMultiplier = "CheckerAnimTimeMultiplier";
    public const string ShowOffersLevel = "ShowOffersLevel";
    public const string StarterPackLevelBoostActive = "StarterPackLevelBoostActive";
    public const string StarterPackLevelBoostActiveLv12 = "StarterPackLevelBoostActiveLv12";
    /// <summary>
    /// Where a key is read with FirebaseRemote.Int, the text must be a plain whole number: "20"
    /// works, while "20.0" and "1,000" give the default.
    /// </summary>
    public const string DiceRollStatsMinRolls = "DiceRollStatsMinRolls";
    public const string MatchmakeWithAiMaxLevel = "MatchmakeWithAiMaxLevel";
    public const string MatchmakeWithAiMaxCoins = "MatchmakeWithAiMaxCoins";
    public const string ShowOfferBeforeBuyCoins = "ShowOfferBeforeBuyCoins";
    public const string ShowWatchAdBeforeBuyCoins = "ShowWatchAdBeforeBuyCoins";
    public const string ShowWatchAdStoreClose = "ShowWatchAdStoreClose";
    public const string ShowDiceRollStats = "ShowDiceRollStats";
    public const string ShowWatchAdOfferInStore = "ShowWatchAdOfferInStore";
    public const string RewardedAd_DaysToStopPreloading = "RewardedAd_DaysToStopPreloading";
    public const string DiceMatchMakingOfferCooldown = "DiceMatchMakingOfferCooldown";
    public const string AppsFlyer_RevenueMultiplier = "AppsFlyer_RevenueMultiplier";
    public const string PlayDoublesEffectOpponent = "PlayDoublesEffectOpponent";
    public const string PlayDoublesSoundOpponent = "PlayDoublesSoundOpponent";
    public const string PlayCheckerHitEffectOpponent = "PlayCheckerHitEffectOpponent";
    public const string PlayCheckerHitSoundOpponent = "PlayCheckerHitSoundOpponent";
    public const string PlayPlayerBlockedSound = "PlayPlayerBlockedSound";
    public const string RateUsOnStoreDialogVersion = "RateUsOnStoreDialogVersion";
    public const string RateUsShowWhenRated = "RateUsShowWhenRated";
    public const string RateUsStarsToAllowSubmit = "RateUsStarsToAllowSubmit";
    public const string RateUsConsecutiveWinCount = "RateUsConsecutiveWinCount";
    public const string RateUsMinPlayedGames = "RateUsMinPlayedGames";
    public const string RateUsWriteToUsAppStartCountdown = "RateUsWriteToUsAppStartCountdown";
    public const string RateUsBaseAppStartCountdown = "RateUsBaseAppStartCountdown";
    public const string RateUsPerShowAppStartCountdown = "RateUsPerShowAppStartCountdown";
    public const string RateUsRatedAppStartCountdown = "RateUsRatedAppStartCountdown";
    public const string WatchAdDialogShow = "WatchAdDialogShow";
    public const string WatchAdDialogShowEveryStart = "WatchAdDialogShowEveryStart";
    public const string WatchAdDialogCoinsLimit = "WatchAdDialogCoinsLimit";
    public const string SpinTheWheelOffer_MinutesToExpire = "SpinTheWheelOffer_MinutesToExpire";
    public const string SpinTheWheelOffer_AfterPurchaseVersion = "SpinTheWheelOffer_AfterPurchaseVersion";
    public const string PiggyBankButtonColor = "PiggyBankButtonColor";
    public const string PiggyShowDiscountTagMinimalPercentage = "PiggyShowDiscountTagMinimalPercentage";
    public const string AddFriendButtonVersion = "AddFriendButtonVersion";
    public const string WebImageOfferDialogVersion = "WebImageOfferDialogVersion";
    public const string SpinTheWheelConfirmCloseEnabled = "SpinTheWheelConfirmCloseEnabled";
    public const string ScratchcardConfirmCloseEnabled = "ScratchcardConfirmCloseEnabled";
    /// <summary>
    /// This key and the two after it share their beginning with the dialog texts further down, but
    /// do not end in a language, so they are no part of that scheme.
    /// </summary>
    public const string RequestIDFA = "RequestIDFA";
    public const string RequestIDFA_AreYouSure = "RequestIDFA_AreYouSure";
    public const string RequestIDFA_Version = "RequestIDFA_Version";
    public const string ChargesCostChatTranslation = "ChargesCostChatTranslation";
    public const string ChargesCostAnimatedEmoji = "ChargesCostAnimatedEmoji";
    /// <summary>
    /// A value can change during a run. With "2" stored from the last run and "3" in the service, a
    /// read gives 2 before UpdateFromFirebase and 3 after it, unless an override or a value that
    /// the service has at once comes first.
    /// </summary>
    public const string HourlyBonusVersion = "HourlyBonusVersion";
    public const string HourlyBonusVideoBonusMultiplier = "HourlyBonusVideoBonusMultiplier";
    public const string FreeCoinsIntervalMinutes = "FreeCoinsIntervalMinutes";
    public const string WatchAdEarnCoinsDailyAdLimit = "WatchAdEarnCoinsDailyAdLimit";
    public const string ShowGiftboxOfferOpeningDialog = "ShowGiftboxOfferOpeningDialog";
    public const string NoMoreAdsMaxOfferCountPerLaunch = "NoMoreAdsMaxOfferCountPerLaunch";
    public const string NoMoreAdsOfferInterval = "NoMoreAdsOfferInterval";
    public const string StoreVersion = "StoreVersion";
    public const string CrossPromoOfferEnabled = "CrossPromoOfferEnabled";
    public const string AnrShieldActive = "AnrShieldActive";
    public const string AnrShieldReactionChances = "AnrShieldReactionChances";
    public const string SegmentedStoreOffersEnabled = "SegmentedStoreOffersEnabled";
    public const string MaxEnabledScratchTier = "MaxEnabledScratchTier";
    public const string MaxEnabledSpinTheWheelTier_Normal = "MaxEnabledSpinTheWheelTier_Normal";
    public const string MaxEnabledSpinTheWheelTier_Spinomania = "MaxEnabledSpinTheWheelTier_Spinomania";
    public const string PremiumPiggyMaxTier = "PremiumPiggyMaxTier";
    public const string ChatMediaChargesCost = "ChatMediaChargesCost";
    public const string EnableRewardsForInvitingFriends = "EnableRewardsForInvitingFriends";
    /// <summary>
    /// Three separate keys and not a list: a fourth number needs a constant of its own and code
    /// that reads it.
    /// </summary>
    public const string BP_PointsChallenge1 = "BP_PointsChallenge1";
    public const string BP_PointsChallenge2 = "BP_PointsChallenge2";
    public const string BP_PointsChallenge3 = "BP_PointsChallenge3";
    public const string BP_PointsGameWon = "BP_PointsGameWon";
    public const string BP_PointsGameLost = "BP_PointsGameLost";
    public const string BP_PointsForBearOff = "BP_PointsForBearOff";
    public const string CreateClubCostCharges = "CreateClubCostCharges";
    public const string DoneAndUndoButtonPosVariant = "DoneAndUndoButtonPosVariant";
    public const string HypergammonAllowedRoomIds = "HypergammonAllowedRoomIds";
    public const string GDPRDeleteEnabledOnAndroid = "GDPRDeleteEnabledOnAndroid";
    public const string PerfectTimingExtraMultiplier = "PerfectTimingExtraMultiplier";
    public const string PerfectTimingRequiredMinutesAfterBreak = "PerfectTimingRequiredMinutesAfterBreak";
    public const string PerfectTimingMinutesAvailable = "PerfectTimingMinutesAvailable";
    public const string HotBoardSeasonPassPointsPerWin = "HotBoardSeasonPassPointsPerWin";

    // RequestIDFADialog reads these: it puts their names together from the part and the language.
    public const string RequestIDFA_Title_DE = "RequestIDFA_Title_DE";
    /// <summary>
    /// Since the reader builds the name, a search for uses of this constant may miss it, and the
    /// compiler won't notice a changed text. Keep the pattern of part, then language: "Title" and
    /// "EN" end in "Title_EN". Four parts in three languages make twelve keys.
    /// </summary>
    public const string RequestIDFA_Title_EN = "RequestIDFA_Title_EN";
    public const string RequestIDFA_Title_AR = "RequestIDFA_Title_AR";
    public const string RequestIDFA_Description_DE = "RequestIDFA_Description_DE";
    public const string RequestIDFA_Description_EN = "RequestIDFA_Description_EN";
    public const string RequestIDFA_Description_AR = "RequestIDFA_Description_AR";
    public const string RequestIDFA_CallToAction_DE = "RequestIDFA_CallToAction_DE";
    public const string RequestIDFA_CallToAction_EN = "RequestIDFA_CallToAction_EN";
    public const string RequestIDFA_CallToAction_AR = "RequestIDFA_CallToAction_AR";
    public const string RequestIDFA_YesButton_DE = "RequestIDFA_YesButton_DE";
    public const string RequestIDFA_YesButton_EN = "RequestIDFA_YesButton_EN";
    public const string RequestIDFA_YesButton_AR = "RequestIDFA_YesButton_AR";

    // These belong to the game on phones. Nothing here reads them, so setting them does nothing.
    public const string NoAdsDevicesList = "NoAdsDevicesList";
    /// <summary>
    /// An override can still be set for such a key, because the override classes accept any text
    /// and don't compare it with this list.
    /// </summary>
    public const string MaxEnabledLuckyBoxTier = "MaxEnabledLuckyBoxTier";
    /// <summary>
    /// Easily taken for UseEmailInsteadOfFacebookV2, which is a different key: an override of one
    /// leaves the other untouched.
    /// </summary>
    public const string UseEmailInsteadOfFacebook = "UseEmailInsteadOfFacebook";
    public const string ShowGiftboxOfferMenuDiceDialog = "ShowGiftboxOfferMenuDiceDialog";
    public const string ShowMoreThan4SpinTheWheelTiers = "ShowMoreThan4SpinTheWheelTiers";
    public const string GoldenPiggyBankEnabled = "GoldenPiggyBankEnabled";
}

/// <summary>The keys that the library's own advertising reads.</summary>
public static class FirebaseRemoteKeysExternal
{
    /// <summary>
    /// These go through the same store and the same prefixes as the keys above; standing in another
    /// class gives them no separate space.
    /// </summary>
    public const string ZuvoInterstitialAdAccIncrement = "ZuvoInterstitialAdAccIncrement";
    public const string RewardedAdPrimaryLoadMinTime = "RewardedAdPrimaryLoadMinTime";
    public const string VideoAdMaxSize = "VideoAdMaxSize";
}

/// <summary>The keys of addresses.</summary>
public static class FirebaseRemoteKeysOfAddresses
{
    /// <summary>
    /// An address is plain text to FirebaseRemote: a malformed one is returned like a good one and
    /// does not bring back the default.
    /// </summary>
    public const string PexaruPromoUrl = "PexaruPromoUrl";
    public const string CommunityPageUrl = "CommunityPageUrl";
    public const string GmailDomain = "GmailDomain";
}
