namespace Game;

/// <summary>
/// What the player is shown on entering the menu, in this order. Only a few capped popups come in one entry, so who stands higher
/// wins. Each step is a method in the wing of its feature.
/// </summary>
public static class StartSteps
{
    public static readonly IReadOnlyList<StartStep> All =
    [
        // The menu opens.
        new("MenuOpeningAnimation", MenuSteps.PlayOpeningAnimation),
        new("OpeningPause", MenuSteps.Pause),
        new("InterstitialWithPostOffer", OutreachSteps.ShowInterstitial),
        new("TutorialState", TutorialSteps.YieldToRunningTutorial),

        // What the last game brought, and the way into the next.
        new("ShowLevelUpElements", LevelUpSteps.ShowLevelUpElements),
        new("ClosestBetRoom", MenuSteps.ShowBetRooms),
        new("MatchmakingResume", MenuSteps.ResumeMatchMaking),
        new("ShowStore", MenuSteps.ReturnToStore),

        // Permissions, updates, introductions.
        new("notificationsPermission", OutreachSteps.AskForPermission),
        new("offerToUpdateGame", MenuSteps.OfferUpdate),
        new("UploadPhotoFeaturePromo", UploadPhotoAvatarPromoDialog.Offer),
        new("SignInWithEmailPromo", SaveYourProgressPromoDialog.Offer),
        new("clubIntroductionDialog", ClubSteps.Introduce),
        new("clubClashIntroductionDialog", ClashSteps.Introduce),

        // Rewards and tickets that were left over.
        new("UncollectedBattlePassRewards", BattlePassSteps.HandOverLeftovers),
        new("KeyGameEventDice", AdventSteps.ShowWonDice),
        new("HourlyTickets", BonusSteps.FinishMultipliedHourlyClaim),
        new("WatchAdToDouble", AdventSteps.RepeatDoubledOpening),
        new("QuestClaim", QuestBonusDialog.RepeatDoubledClaim),
        new("GiftboxExtraRewards", GiftboxSteps.FinishExtraCard),
        new("SpinTheWheelTickets", WheelSteps.SpinBoughtTicket),
        new("SpinTheWheelTickets_NonHourly", WheelSteps.SpinFreeTicket),
        new("SpinTheWheelTickets_Double", WheelSteps.FinishDoubledHourlySpin),
        new("ScratchcardTickets", CardsAndBoxes.ShowWaitingCards),
        new("LuckyBoxTickets", CardsAndBoxes.OpenLeftOverBox),
        new("GiftboxTickets", GiftboxSteps.OpenWaitingBoxes),

        // Links and messages that led here.
        new("ConsumeUrlsAndSubscribe", OutreachSteps.ConsumeUrlsAndSubscribe),
        new("TryOpenChatFromPushNotification", FriendSteps.OpenChatFromPushMessage),

        // What the server has kept for the player.
        new("Persistent notifications", MenuSteps.ShowAdminMessages),
        new("clashBattleEnded", ClashSteps.ShowEndedBattles),
        new("clashSeasonEnded", ClashSteps.ShowEndedSeasons),
        new("clashSeasonBattleFound", ClashSteps.ShowFoundBattle),
        new("giftClaimed", GiftSteps.ShowClaimedGifts),
        new("fbFriendJoined", FriendSteps.ShowKnownPeople),
        new("FriendInvitationJoined", InvitationFriendJoinedDialog.ShowJoined),
        new("FriendInvitationProcessed", InvitationFriendJoinedDialog.ShowAdded),
        new("FriendInvitationBonus", OutreachSteps.ShowInvitationBonuses),
        new("LeaderboardEventRewards", EventSteps.ShowRankedRewards),
        new("KeyEventReward", AdventSteps.HandOverGiftboxes),
        new("clubFirstJoin", ClubSteps.ShowFirstJoinGift),
        new("FriendRequests", FriendSteps.ShowRequests),
        new("PerfectTimingPiggyOffer", PiggySteps.OfferPerfectTiming),

        // What friends, rankings and the club have to say.
        new("ShowClaimGiftDialogs", GiftSteps.ShowGifts),
        new("LeaderboardsYesterdayDialog", LeaderboardsTabsTwo.ShowYesterdaysRanks),
        new("ClubLeaderboardsRewards", ClubSteps.ShowLastWeeksRank),
        new("ClubClashResume", ClashSteps.Resume),

        // Requests and tips.
        new("FriendInv", FriendSteps.SuggestInviting),
        new("WeeklyRing", LadderSteps.ShowWeeklyRing),
        new("RateUs", RateUsDialog.Offer),
        new("IDFA", RequestIDFADialog.Offer),
        new("CheckerHelp", MenuSteps.ShowCheckerTip),

        // Events and offers.
        new("ShowArenaTournament", LadderSteps.ReturnToCompetition),
        new("Events", EventSteps.CollectEvents),
        new("WelcomeBonus", BonusSteps.OfferWelcomeGift),
        new("DiceStorm", DiceStormDialog.Announce),
        new("Offers", OfferSteps.CollectOffers),
        new("EventsAndOffersRoundRobin", OfferSteps.ShowInTurn),
        new("BattlePass", BattlePassSteps.Prompt),
        new("BoardBrawl", EventSteps.ShowRankedEvent),
        new("PiggyBank", PiggySteps.OfferBreak),
        new("StarterPack", OfferSteps.OfferStarterPack),
        new("WatchAdDialog", BonusSteps.OfferAdvert),

        // Lessons and last suggestions.
        new("GiftboxTutorial", TutorialSteps.ExplainFirstGiftbox),
        new("ProfileClickPrompt", ProfileClickPrompt.Offer),
        new("level2BattlePass", BattlePassSteps.ShowTrackAfterThreshold),
        new("HotBoard", EventSteps.ShowHotBoardResult),
        new("AvatarAndNameTutorial", TutorialSteps.AskForPictureAndName),
        new("CollectionsPopupDialog", CollectionsPromoDialog.Offer),
        new("FriendLimitCloseDialog", FriendSteps.SuggestTidying),
    ];
}
