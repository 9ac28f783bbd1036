namespace Externals;

/// <summary>The keys of remote values, each by its own name. Types and defaults stand where the values are read.</summary>
public static class FirebaseRemoteKeys
{
    public const string SpinWheelRecentWinnersEnabled = nameof(SpinWheelRecentWinnersEnabled);
    public const string GenerateAuthCodeSettingsEnabled = nameof(GenerateAuthCodeSettingsEnabled);
    public const string BlitzAllowedRoomIds = nameof(BlitzAllowedRoomIds);
    public const string TurnCountConsideredCheatingShort = nameof(TurnCountConsideredCheatingShort);
    public const string TurnCountConsideredCheating = nameof(TurnCountConsideredCheating);
    public const string TimeConsideredCheatingSecsShort = nameof(TimeConsideredCheatingSecsShort);
    public const string TimeConsideredCheatingSecs = nameof(TimeConsideredCheatingSecs);
    public const string SupportMailAddress = nameof(SupportMailAddress);
    public const string MoreGamesUrl = nameof(MoreGamesUrl);
    public const string NoAdsDevicesList = nameof(NoAdsDevicesList);
    public const string HideWaitForIapLoadingAfterPurchaseProcessed = nameof(HideWaitForIapLoadingAfterPurchaseProcessed);
    public const string DelayWaitForIapLoadingAfterPurchase = nameof(DelayWaitForIapLoadingAfterPurchase);
    public const string MaxEnabledLuckyBoxTier = nameof(MaxEnabledLuckyBoxTier);
    public const string HttpClientUseNativeSSLDevicesList = nameof(HttpClientUseNativeSSLDevicesList);
    public const string MinFriendsToShowFriendLimitSuggestion = nameof(MinFriendsToShowFriendLimitSuggestion);
    public const string ShowLoginWithEmailAdvertDelayHours_IfFbOrApple = nameof(ShowLoginWithEmailAdvertDelayHours_IfFbOrApple);
    public const string AllowedPopupsInMenuStartSeq = nameof(AllowedPopupsInMenuStartSeq);
    public const string RequestATTInstantlyUponAppLaunch = nameof(RequestATTInstantlyUponAppLaunch);
    public const string AnimatedEmoteT3HapticVersion = nameof(AnimatedEmoteT3HapticVersion);
    public const string EnableFbElements = nameof(EnableFbElements);
    public const string UseEmailInsteadOfFacebookV2 = nameof(UseEmailInsteadOfFacebookV2);
    public const string AvatarChangeChargesCost = nameof(AvatarChangeChargesCost);
    public const string ShowUploadPictureAdvertDelayHours = nameof(ShowUploadPictureAdvertDelayHours);
    public const string ShowLoginWithEmailAdvertDelayHours = nameof(ShowLoginWithEmailAdvertDelayHours);
    public const string UseEmailInsteadOfFacebook = nameof(UseEmailInsteadOfFacebook);
    public const string NameChangeChargesCost = nameof(NameChangeChargesCost);
    public const string DiceRollChargesCost = nameof(DiceRollChargesCost);
    public const string BasePremiumPiggyLowestPossibleOffer = nameof(BasePremiumPiggyLowestPossibleOffer);
    public const string BoardSwitchMarkInitialAsFirstSwitch = nameof(BoardSwitchMarkInitialAsFirstSwitch);
    public const string BoardSwitchInitialRollChargesCost = nameof(BoardSwitchInitialRollChargesCost);
    public const string BoardSwitchChargesCostList = nameof(BoardSwitchChargesCostList);
    public const string SeasonPassPurchaseDialogVariant = nameof(SeasonPassPurchaseDialogVariant);
    public const string AdInterstitialConfig = nameof(AdInterstitialConfig);
    public const string CheckerAnimTimeMultiplier = nameof(CheckerAnimTimeMultiplier);
    public const string ShowOffersLevel = nameof(ShowOffersLevel);
    public const string StarterPackLevelBoostActive = nameof(StarterPackLevelBoostActive);
    public const string StarterPackLevelBoostActiveLv12 = nameof(StarterPackLevelBoostActiveLv12);
    public const string DiceRollStatsMinRolls = nameof(DiceRollStatsMinRolls);
    public const string MatchmakeWithAiMaxLevel = nameof(MatchmakeWithAiMaxLevel);
    public const string MatchmakeWithAiMaxCoins = nameof(MatchmakeWithAiMaxCoins);
    public const string ShowOfferBeforeBuyCoins = nameof(ShowOfferBeforeBuyCoins);
    public const string ShowWatchAdBeforeBuyCoins = nameof(ShowWatchAdBeforeBuyCoins);
    public const string ShowWatchAdStoreClose = nameof(ShowWatchAdStoreClose);
    public const string ShowDiceRollStats = nameof(ShowDiceRollStats);
    public const string ShowWatchAdOfferInStore = nameof(ShowWatchAdOfferInStore);
    public const string RewardedAd_DaysToStopPreloading = nameof(RewardedAd_DaysToStopPreloading);
    public const string DiceMatchMakingOfferCooldown = nameof(DiceMatchMakingOfferCooldown);
    public const string AppsFlyer_RevenueMultiplier = nameof(AppsFlyer_RevenueMultiplier);
    public const string PlayDoublesEffectOpponent = nameof(PlayDoublesEffectOpponent);
    public const string PlayDoublesSoundOpponent = nameof(PlayDoublesSoundOpponent);
    public const string PlayCheckerHitEffectOpponent = nameof(PlayCheckerHitEffectOpponent);
    public const string PlayCheckerHitSoundOpponent = nameof(PlayCheckerHitSoundOpponent);
    public const string PlayPlayerBlockedSound = nameof(PlayPlayerBlockedSound);
    public const string RateUsOnStoreDialogVersion = nameof(RateUsOnStoreDialogVersion);
    public const string RateUsShowWhenRated = nameof(RateUsShowWhenRated);
    public const string RateUsStarsToAllowSubmit = nameof(RateUsStarsToAllowSubmit);
    public const string RateUsConsecutiveWinCount = nameof(RateUsConsecutiveWinCount);
    public const string RateUsMinPlayedGames = nameof(RateUsMinPlayedGames);
    public const string RateUsWriteToUsAppStartCountdown = nameof(RateUsWriteToUsAppStartCountdown);
    public const string RateUsBaseAppStartCountdown = nameof(RateUsBaseAppStartCountdown);
    public const string RateUsPerShowAppStartCountdown = nameof(RateUsPerShowAppStartCountdown);
    public const string RateUsRatedAppStartCountdown = nameof(RateUsRatedAppStartCountdown);
    public const string WatchAdDialogShow = nameof(WatchAdDialogShow);
    public const string WatchAdDialogShowEveryStart = nameof(WatchAdDialogShowEveryStart);
    public const string WatchAdDialogCoinsLimit = nameof(WatchAdDialogCoinsLimit);
    public const string SpinTheWheelOffer_MinutesToExpire = nameof(SpinTheWheelOffer_MinutesToExpire);
    public const string SpinTheWheelOffer_AfterPurchaseVersion = nameof(SpinTheWheelOffer_AfterPurchaseVersion);
    public const string PiggyBankButtonColor = nameof(PiggyBankButtonColor);
    public const string PiggyShowDiscountTagMinimalPercentage = nameof(PiggyShowDiscountTagMinimalPercentage);
    public const string AddFriendButtonVersion = nameof(AddFriendButtonVersion);
    public const string WebImageOfferDialogVersion = nameof(WebImageOfferDialogVersion);
    public const string SpinTheWheelConfirmCloseEnabled = nameof(SpinTheWheelConfirmCloseEnabled);
    public const string ScratchcardConfirmCloseEnabled = nameof(ScratchcardConfirmCloseEnabled);
    public const string RequestIDFA = nameof(RequestIDFA);
    public const string RequestIDFA_AreYouSure = nameof(RequestIDFA_AreYouSure);
    public const string RequestIDFA_Version = nameof(RequestIDFA_Version);
    public const string RequestIDFA_Title_DE = nameof(RequestIDFA_Title_DE);
    public const string RequestIDFA_Title_EN = nameof(RequestIDFA_Title_EN);
    public const string RequestIDFA_Title_AR = nameof(RequestIDFA_Title_AR);
    public const string RequestIDFA_Description_DE = nameof(RequestIDFA_Description_DE);
    public const string RequestIDFA_Description_EN = nameof(RequestIDFA_Description_EN);
    public const string RequestIDFA_Description_AR = nameof(RequestIDFA_Description_AR);
    public const string RequestIDFA_CallToAction_DE = nameof(RequestIDFA_CallToAction_DE);
    public const string RequestIDFA_CallToAction_EN = nameof(RequestIDFA_CallToAction_EN);
    public const string RequestIDFA_CallToAction_AR = nameof(RequestIDFA_CallToAction_AR);
    public const string RequestIDFA_YesButton_DE = nameof(RequestIDFA_YesButton_DE);
    public const string RequestIDFA_YesButton_EN = nameof(RequestIDFA_YesButton_EN);
    public const string RequestIDFA_YesButton_AR = nameof(RequestIDFA_YesButton_AR);
    public const string ChargesCostChatTranslation = nameof(ChargesCostChatTranslation);
    public const string ChargesCostAnimatedEmoji = nameof(ChargesCostAnimatedEmoji);
    public const string HourlyBonusVersion = nameof(HourlyBonusVersion);
    public const string HourlyBonusVideoBonusMultiplier = nameof(HourlyBonusVideoBonusMultiplier);
    public const string FreeCoinsIntervalMinutes = nameof(FreeCoinsIntervalMinutes);
    public const string WatchAdEarnCoinsDailyAdLimit = nameof(WatchAdEarnCoinsDailyAdLimit);
    public const string ShowGiftboxOfferOpeningDialog = nameof(ShowGiftboxOfferOpeningDialog);
    public const string ShowGiftboxOfferMenuDiceDialog = nameof(ShowGiftboxOfferMenuDiceDialog);
    public const string NoMoreAdsMaxOfferCountPerLaunch = nameof(NoMoreAdsMaxOfferCountPerLaunch);
    public const string NoMoreAdsOfferInterval = nameof(NoMoreAdsOfferInterval);
    public const string ShowMoreThan4SpinTheWheelTiers = nameof(ShowMoreThan4SpinTheWheelTiers);
    public const string StoreVersion = nameof(StoreVersion);
    public const string CrossPromoOfferEnabled = nameof(CrossPromoOfferEnabled);
    public const string AnrShieldActive = nameof(AnrShieldActive);
    public const string AnrShieldReactionChances = nameof(AnrShieldReactionChances);
    public const string SegmentedStoreOffersEnabled = nameof(SegmentedStoreOffersEnabled);
    public const string MaxEnabledScratchTier = nameof(MaxEnabledScratchTier);
    public const string MaxEnabledSpinTheWheelTier_Normal = nameof(MaxEnabledSpinTheWheelTier_Normal);
    public const string MaxEnabledSpinTheWheelTier_Spinomania = nameof(MaxEnabledSpinTheWheelTier_Spinomania);
    public const string GoldenPiggyBankEnabled = nameof(GoldenPiggyBankEnabled);
    public const string PremiumPiggyMaxTier = nameof(PremiumPiggyMaxTier);
    public const string ChatMediaChargesCost = nameof(ChatMediaChargesCost);
    public const string EnableRewardsForInvitingFriends = nameof(EnableRewardsForInvitingFriends);
    public const string BP_PointsChallenge1 = nameof(BP_PointsChallenge1);
    public const string BP_PointsChallenge2 = nameof(BP_PointsChallenge2);
    public const string BP_PointsChallenge3 = nameof(BP_PointsChallenge3);
    public const string BP_PointsGameWon = nameof(BP_PointsGameWon);
    public const string BP_PointsGameLost = nameof(BP_PointsGameLost);
    public const string BP_PointsForBearOff = nameof(BP_PointsForBearOff);
    public const string CreateClubCostCharges = nameof(CreateClubCostCharges);
    public const string DoneAndUndoButtonPosVariant = nameof(DoneAndUndoButtonPosVariant);
    public const string HypergammonAllowedRoomIds = nameof(HypergammonAllowedRoomIds);
    public const string GDPRDeleteEnabledOnAndroid = nameof(GDPRDeleteEnabledOnAndroid);
    public const string PerfectTimingExtraMultiplier = nameof(PerfectTimingExtraMultiplier);
    public const string PerfectTimingRequiredMinutesAfterBreak = nameof(PerfectTimingRequiredMinutesAfterBreak);
    public const string PerfectTimingMinutesAvailable = nameof(PerfectTimingMinutesAvailable);
    public const string HotBoardSeasonPassPointsPerWin = nameof(HotBoardSeasonPassPointsPerWin);
}

/// <summary>The keys that the library's own advertising reads.</summary>
public static class FirebaseRemoteKeysExternal
{
    public const string ZuvoInterstitialAdAccIncrement = nameof(ZuvoInterstitialAdAccIncrement);
    public const string RewardedAdPrimaryLoadMinTime = nameof(RewardedAdPrimaryLoadMinTime);
    public const string VideoAdMaxSize = nameof(VideoAdMaxSize);
}

/// <summary>The keys of addresses.</summary>
public static class FirebaseRemoteKeysOfAddresses
{
    public const string PexaruPromoUrl = nameof(PexaruPromoUrl);
    public const string CommunityPageUrl = nameof(CommunityPageUrl);
    public const string GmailDomain = nameof(GmailDomain);
}
