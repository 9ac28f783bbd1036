using DataMainServer.Auth;
using DataMainServer.CollectablesService;
using Engine;

namespace Game;

/// <summary>
/// Hands what the server tells at a sign-in to the stores, a line for each. The order counts: a store that tells of its change
/// finds those above it new, and those below it still old. Whatever throws here fails the sign-in.
/// </summary>
public sealed class SnapshotFanOut(Container project)
{
    public void Apply(AuthenticateRes snapshot)
    {
        To<UserRepStorage>().SetUserRepData(snapshot.UserRep ?? throw new InvalidDataException("The server names no player."));
        if (snapshot.UserXPInfo is { } xp)
            To<UserExpRepresentation>().SetInitialValues(xp.CurrentLevel, xp.CurrentXP, xp.XPNeededToLevelUp);
        To<BonusInfoRepresentation>().SetHourlyBonusInfo(snapshot.HourlyBonusInfo);
        To<QuestManager>().SetUserQuestsInfo(snapshot.UserQuestsInfo);

        To<FriendsManager>().Replace(snapshot.FriendsInfo?.Friends);
        To<FriendRequestsManager>().Replace(snapshot.FriendsInfo?.FriendRequests);
        To<FriendSentRequestsManager>().Replace(snapshot.FriendsInfo?.SentFriendRequests);

        // Before the events: for whom one is meant depends on what he has bought.
        To<IAPStore>().SetTotalIAPCount(snapshot.TotalIAPCount);
        To<IAPStore>().SetPurchaseCounts(snapshot.UserIAPInfo?.PurchaseCounts);
        To<IAPStore>().SetPurchaseInfos(snapshot.IAPInfos);
        To<IAPStore>().AreGiftboxPurchasesDisabled = snapshot.GiftboxInfo?.DisableGiftboxInAppPurchases ?? false;

        To<GameEventsManager>().SetGameEventsInfo(snapshot.GameEventsInfo);
        To<LeaderboardEventInfoRepresentation>().Set(snapshot.LeaderboardEventInfoPerUser);
        To<PersistentNotificationsManager>().AddOrUpdate(snapshot.PersistentNotifications?.Notifications);

        To<PricingSegmentRepresentation>().SetPricingSegmentData(snapshot.IAPPricingSegmentData);
        To<FreeRewardsInfoRepresentation>().SetFreeRewardsInfo(snapshot.FreeRewardsInfo);
        To<PiggyBankInfoRepresentation>().SetPiggyBankInfo(snapshot.PiggyBankInfo, snapshot.PiggyCoinLimit);
        To<TournamentRepresentation>().SetTournamentInfo(snapshot.TournamentInfo);
        To<SpinTheWheelBasicNonHourlyClaim>().SetTickets(snapshot.SpinTheWheelBaseSpinTickets);
        To<AvatarFreshAccount>().SetRandomAvatarIfEmpty();

        To<UnreadConversationCountStorage>().StorePrivateChatInfo(snapshot.PrivateChatInfo);

        To<WinPointManager>().SetWinPoints(snapshot.GiftboxInfo);
        To<ChargesManager>().SetInfo(snapshot.ChargesInfo);
        To<GiftboxManager>().SetGiftboxInfo(snapshot.GiftboxInfo);

        To<ScratchCardRepresentation>().Set(snapshot.ScratchCardInfo);
        To<SpinTheWheelRepresentation>().SetFullInto(snapshot.SpinTheWheelFullInfo);
        To<BattlePassRepresentation>().SetFullInto(snapshot.BattlePassFullInfo, snapshot.HighestPlayedSeasonPassNumber);
        To<LuckyBoxRepresentation>().Set(snapshot.LuckyBoxInfo);
        To<ClubInfoRepresentation>().SetFullClubInfoForMembers(snapshot.FullClubInfoForMembers);
        To<ClubInfoRepresentation>().SetDidEverBelongToClub(snapshot.DidEverBelongToClub);
        To<ClubInfoRepresentation>().SetUserClubInvitationsData(snapshot.UserClubInvitationsData);
        To<ClubInfoRepresentation>().SetGeneralInfo(snapshot.GeneralClubFeatureInfo);
        To<ClubClashGeneralFeatureInfoRepStorage>().Set(snapshot.ClubClashGeneralFeatureInfo);
        To<ClubClashMediumInfoRepStorage>().Set(snapshot.ClubClashStateOfClub_MediumInfo);

        To<HotBoardRepStorage>().Set(snapshot.HotBoardState);
        To<KeyGameEvent>().Set(snapshot.KeyGameEventInfoPerUser);
        To<PromptForVersionUpdateRepresentation>().Set(snapshot.PromptForVersionUpdate);

        To<EmailLoginInfoForAuthRepStorage>().Set(snapshot.EmailLoginInfoForAuth);
        To<CollectableManagerAuthInfoProvider>().Set(snapshot.CollectablesAuthInfo);
        To<ActivatableCollectablesInfoProvider>().Set(snapshot.AllUserActivatableCollectionsState);
        To<ClaimedSetsInfoRepStorage>().Set(snapshot.ClaimedSetsInfo);
        To<DiceSelectableManager>(CollectablesServiceConstants.DiceCollectablesId).SetDiceAuthInfo(snapshot.ChargesInfo);
        To<BoardsForWinsRepStorage>().Set(snapshot.BoardsForWinsProgress);
        To<WelcomeBonusManager>().Set(snapshot.WelcomeBonusInfo);

        To<DeepLinkHandlerZuvo>().Set(snapshot.AppOpeningLinkInfo);
        To<ChargesCostProvider>().SetOverrideMediaChargesCost(snapshot.OverrideMediaChatCost);
        foreach (var holder in project.ResolveAll<ISettableFromAuthRes>()) holder.Set(snapshot.AuthFeatureStructs);
    }

    private T To<T>(string? id = null) => project.Resolve<T>(id);
}
