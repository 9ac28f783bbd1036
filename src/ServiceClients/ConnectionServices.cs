using Externals;
using NetworkClient.MainServer;
using Zuvo.NetworkRpc;
using static Zuvo.NetworkRpc.RpcCallManager;

namespace MainServer;

/// <summary>Everything that the game can ask of the main server, on one connection. They live as long as the process.</summary>
public abstract class ConnectionServices : ZuvoBehaviour
{
    private const float CallTimeoutSeconds = 10;

    private readonly RpcCallManager callManager = new(CallTimeoutSeconds);

    protected ConnectionServices()
    {
        MatchmakingService = new ServiceMatchmakingService(callManager);
        AuthService = new ServiceAuthService(callManager);
        AuthFacebookService = new ServiceAuthFacebookService(callManager);
        AuthEmailService = new ServiceAuthEmailService(callManager);
        AuthGoogleGamesService = new ServiceAuthGoogleGamesService(callManager);
        AuthGeneratedTicketService = new ServiceAuthGeneratedTicketService(callManager);
        AuthAppleSignInService = new ServiceAuthAppleSignInService(callManager);
        UserService = new ServiceUserService(callManager);
        FriendsService = new ServiceFriendsService(callManager);
        PrivateChatService = new ServicePrivateChatService(callManager);
        SpectationService = new ServiceSpectationService(callManager);
        RematchService = new ServiceRematchService(callManager);
        LeaderboardsService = new ServiceLeaderboardsService(callManager);
        CoinPromoCodesService = new ServiceCoinPromoCodesService(callManager);
        RankedTournamentService = new ServiceRankedTournamentService(callManager);
        ArenaService = new ServiceArenaService(callManager);
        PersistentNotificationsService = new ServicePersistentNotificationsService(callManager);
        CustomCodeGameService = new ServiceCustomCodeGameService(callManager);
        HourlyBonusService = new ServiceHourlyBonusService(callManager);
        DataStorageService = new ServiceDataStorageService(callManager);
        FriendsGameService = new ServiceFriendsGameService(callManager);
        InAppPurchaseService = new ServiceInAppPurchaseService(callManager);
        QuestsService = new ServiceQuestsService(callManager);
        WeeklyQuestsProgressionService = new ServiceWeeklyQuestsProgressionService(callManager);
        EventBroadcastService = new ServiceEventBroadcastService(callManager);
        GameEventsService = new ServiceGameEventsService(callManager);
        FreeCoinsService = new ServiceFreeCoinsService(callManager);
        UserStateSharingService = new ServiceUserStateSharingService(callManager);
        PiggyBankService = new ServicePiggyBankService(callManager);
        FriendInvitationService = new ServiceFriendInvitationService(callManager);
        CollectForRewardsEventService = new ServiceCollectForRewardsEventService(callManager);
        SystemService = new ServiceSystemService(callManager);
        ChargesService = new ServiceChargesService(callManager);
        GiftboxesService = new ServiceGiftboxesService(callManager);
        DebugService = new ServiceDebugService(callManager);
        GiftPurchaseService = new ServiceGiftPurchaseService(callManager);
        FreeRewardsService = new ServiceFreeRewardsService(callManager);
        LeaderboardGameEventService = new ServiceLeaderboardGameEventService(callManager);
        SpinningFrenzyEventService = new ServiceSpinningFrenzyEventService(callManager);
        KeyGameEventService = new ServiceKeyGameEventService(callManager);
        ScratchCardService = new ServiceScratchCardService(callManager);
        DataUploadService = new ServiceDataUploadService(callManager);
        PiggySecretPrizeEventService = new ServicePiggySecretPrizeEventService(callManager);
        SpinTheWheelService = new ServiceSpinTheWheelService(callManager);
        BattlePassService = new ServiceBattlePassService(callManager);
        ClubService = new ServiceClubService(callManager);
        HotBoardService = new ServiceHotBoardService(callManager);
        CollectablesService = new ServiceCollectablesService(callManager);
        ActivatableCollectablesService = new ServiceActivatableCollectablesService(callManager);
        BoardsForWinsService = new ServiceBoardsForWinsService(callManager);
        SetsService = new ServiceSetsService(callManager);
        WelcomeBonusService = new ServiceWelcomeBonusService(callManager);
        LuckyBoxService = new ServiceLuckyBoxService(callManager);
        ClubClashService = new ServiceClubClashService(callManager);
        VipMirvensService = new ServiceVipMirvensService(callManager);
        BlitzEventService = new ServiceBlitzEventService(callManager);
    }

    public IServiceMatchmakingService MatchmakingService { get; }

    public IServiceAuthService AuthService { get; }

    public IServiceAuthFacebookService AuthFacebookService { get; }

    public IServiceAuthEmailService AuthEmailService { get; }

    public IServiceAuthGoogleGamesService AuthGoogleGamesService { get; }

    public IServiceAuthGeneratedTicketService AuthGeneratedTicketService { get; }

    public IServiceAuthAppleSignInService AuthAppleSignInService { get; }

    public IServiceUserService UserService { get; }

    public IServiceFriendsService FriendsService { get; }

    public IServicePrivateChatService PrivateChatService { get; }

    public IServiceSpectationService SpectationService { get; }

    public IServiceRematchService RematchService { get; }

    public IServiceLeaderboardsService LeaderboardsService { get; }

    public IServiceCoinPromoCodesService CoinPromoCodesService { get; }

    public IServiceRankedTournamentService RankedTournamentService { get; }

    public IServiceArenaService ArenaService { get; }

    public IServicePersistentNotificationsService PersistentNotificationsService { get; }

    public IServiceCustomCodeGameService CustomCodeGameService { get; }

    public IServiceHourlyBonusService HourlyBonusService { get; }

    public IServiceDataStorageService DataStorageService { get; }

    public IServiceFriendsGameService FriendsGameService { get; }

    public IServiceInAppPurchaseService InAppPurchaseService { get; }

    public IServiceQuestsService QuestsService { get; }

    public IServiceWeeklyQuestsProgressionService WeeklyQuestsProgressionService { get; }

    public IServiceEventBroadcastService EventBroadcastService { get; }

    public IServiceGameEventsService GameEventsService { get; }

    public IServiceFreeCoinsService FreeCoinsService { get; }

    public IServiceUserStateSharingService UserStateSharingService { get; }

    public IServicePiggyBankService PiggyBankService { get; }

    public IServiceFriendInvitationService FriendInvitationService { get; }

    public IServiceCollectForRewardsEventService CollectForRewardsEventService { get; }

    public IServiceSystemService SystemService { get; }

    public IServiceChargesService ChargesService { get; }

    public IServiceGiftboxesService GiftboxesService { get; }

    public IServiceDebugService DebugService { get; }

    public IServiceGiftPurchaseService GiftPurchaseService { get; }

    public IServiceFreeRewardsService FreeRewardsService { get; }

    public IServiceLeaderboardGameEventService LeaderboardGameEventService { get; }

    public IServiceSpinningFrenzyEventService SpinningFrenzyEventService { get; }

    public IServiceKeyGameEventService KeyGameEventService { get; }

    public IServiceScratchCardService ScratchCardService { get; }

    public IServiceDataUploadService DataUploadService { get; }

    public IServicePiggySecretPrizeEventService PiggySecretPrizeEventService { get; }

    public IServiceSpinTheWheelService SpinTheWheelService { get; }

    public IServiceBattlePassService BattlePassService { get; }

    public IServiceClubService ClubService { get; }

    public IServiceHotBoardService HotBoardService { get; }

    public IServiceCollectablesService CollectablesService { get; }

    public IServiceActivatableCollectablesService ActivatableCollectablesService { get; }

    public IServiceBoardsForWinsService BoardsForWinsService { get; }

    public IServiceSetsService SetsService { get; }

    public IServiceWelcomeBonusService WelcomeBonusService { get; }

    public IServiceLuckyBoxService LuckyBoxService { get; }

    public IServiceClubClashService ClubClashService { get; }

    public IServiceVipMirvensService VipMirvensService { get; }

    public IServiceBlitzEventService BlitzEventService { get; }

    public RpcDebugMode DebugMode
    {
        get => callManager.DebugMode;
        set => callManager.DebugMode = value;
    }

    public RpcLogMode LogMode
    {
        get => callManager.LogMode;
        set => callManager.LogMode = value;
    }

    protected RpcCallManager CallManager => callManager;

    protected override void OnUpdated() => callManager.Update(World.Time.Delta);
}
