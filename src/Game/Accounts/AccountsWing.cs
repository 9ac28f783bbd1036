using DataMainServer.AuthFeatures;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Who plays here, and how he signs in.</summary>
public sealed class AccountsWing : Wing
{
    public override void Register()
    {
        RateUsSounds.Register();
        Dialog(GDPRDialog.Path, GDPRDialog.Build);
        Dialog(PlayerProfileUI.Path, PlayerProfileUI.Build);
        Dialog(ProfilePicturePreviewDialog.Path, ProfilePicturePreviewDialog.Build);
        Dialog(TrophyPreviewDialog.Path, TrophyPreviewDialog.Build);
        Dialog(ReportUserDialog.Path, ReportUserDialog.Build);
        Dialog(UserDiceRollStatsDialog.Path, UserDiceRollStatsDialog.Build);
        Dialog(CoinLogDialog.Path, CoinLogDialog.Build);
        Dialog(RecentlyPlayed.Path, RecentlyPlayed.Build);
        Dialog(NameChangeDialog.Path, NameChangeDialog.Build);
        Dialog(CountryChangeDialog.Path, CountryChangeDialog.Build);
        Dialog(CountrySelectDialog.Path, CountrySelectDialog.Build);
        Dialog(AvatarDialog.Path, AvatarDialog.Build);
        Dialog(EquipAvatarFrameDialog.Path, EquipAvatarFrameDialog.Build);
        Dialog(UploadPhotoAvatarDialog.Path, UploadPhotoAvatarDialog.Build);
        Dialog(UploadPhotoAvatarPromoDialog.Path, UploadPhotoAvatarPromoDialog.Build);
        Dialog(SettingsDialog.Path, SettingsDialog.Build);
        Dialog(NotificationsSettingsDialog.Path, NotificationsSettingsDialog.Build);
        Dialog(LanguageSelectDialog.Path, LanguageSelectDialog.Build);
        Dialog(TestNetworkDialog.Path, TestNetworkDialog.Build);
        Dialog(FacebookLogoutButton.WarningPath, FacebookLogoutButton.BuildWarning);
        Dialog(LicenseDialog.Path, LicenseDialog.Build);
        Dialog(DeleteAccountDialog.Path, DeleteAccountDialog.Build);
        Dialog(TicketAuthGeneratorDialog.Path, TicketAuthGeneratorDialog.Build);
        Dialog(TicketAuthInputDialog.Path, TicketAuthInputDialog.Build);
        Dialog(EmailSignInDialog.Path, EmailSignInDialog.Build);
        Dialog(EmailQuestions.SwitchPath, EmailQuestions.BuildWithAccounts);
        Dialog(EmailQuestions.ConfirmPath, EmailQuestions.BuildWithAddress);
        Dialog(EmailQuestions.WarningPath, EmailQuestions.BuildWithAddress);
        Dialog(EmailQuestions.LinkedPath, EmailQuestions.BuildWithAddress);
        Dialog(SaveYourProgressPromoDialog.Path, static () => SaveYourProgressPromoDialog.Build(LocText.SAVE_YOUR_PROGRESS));
        Dialog(SaveYourProgressPromoDialog.LevelUpPath, static () => SaveYourProgressPromoDialog.Build(LocText.NEVER_LOSE_PROGRESS));
        Dialog(RateUsDialog.Path, RateUsDialog.Build);
        Dialog(RequestIDFADialog.Path, RequestIDFADialog.Build);
    }

    public override void RegisterScenes(SceneLoader scenes) => scenes.Register(AuthenticationUI.SceneName, AuthenticationUI.Build);

    public override void Bind(Container project)
    {
        project.Bind<AuthTokenStorage>();
        project.Bind<SnapshotFanOut>();
        project.BindInterfacesAndSelf<AuthenticationManager>();
        project.BindInterfaces<SnapshotRenewal>();
        project.Bind<SafeMainMenuSceneOpener>();
        project.BindInterfacesAndSelf<Consent>();
        project.Bind<EmailLoginInfoForAuthRepStorage>();
        project.Bind<TestMailbox>();
        project.Bind<ServerDiagnosis>();
        BindSocialLogin(project);
        project.BindInterfacesAndSelf<LocalDataResetter>();
        project.Bind<IAppTrackingTransparency>().To<AlwaysAllowedAppTrackingTransparency>();
        project.BindInterfaces<AppTrackingTransparencyAppLaunchPrompt>();
        if (UserDataSyncICloud.Folder is not null) project.BindInterfacesAndSelf<UserDataSyncICloud>();

        BindFeatureAuthState(project, static features => features.VipMirvensAuthInfo);
        BindFeatureAuthState(project, static features => features.RoomInfos);
        BindFeatureAuthState(project, static features => features.BlitzEventAuthInfo);
        BindFeatureAuthState(project, static features => features.InitialChargesOffer);
        project.BindInterfaces<RefreshAuthFeatureStructsAfterEvent>();

        project.Bind<UserRepStorage>().Eager();
        project.Bind<UserExpRepresentation>().Eager();
        project.Bind<UserStateSharing>();
        project.Bind<UnreadConversationCountStorage>();
        project.Bind<TicketCache>();
        project.Bind<FlagLoader>().Eager();
        project.Bind<CountryNameFinder>();

        project.Bind<AvatarData>();
        project.Bind<AvatarDataParser>().Eager();
        project.Bind<AvatarImageProvider>();
        project.Bind<AvatarFreshAccount>();
        project.BindInterfacesAndSelf<PlayerAvatarService>();
        project.Bind<AvatarTextureRenderer>().Eager();
        project.Bind<AvatarPictureRenderManager>().ToNewObject().Eager();
        project.BindInterfaces<AvatarPictureLoggedInUserCacher>();
    }

    public override void BindMenu(Container menu) => menu.BindInterfaces<EmailLoginCodeMainMenuHandler>();

    /// <summary>A desktop has no social login, unless the services of a phone are played.</summary>
    private static void BindSocialLogin(Container project)
    {
        project.Bind<IAppleLoginManager>().To<AppleLoginManagerDummy>();
        if (!PhoneServices.AreOn)
        {
            project.Bind<IFacebookManager>().To<FacebookManagerDummy>();
            return;
        }
        project.BindInterfacesAndSelf<TestSocialNetwork>();
        project.BindInterfacesAndSelf<FacebookManager>();
        project.Bind<FacebookSelfData>();
        project.BindInterfacesAndSelf<FacebookPictureUpdater>();
        project.BindInterfaces<FacebookAuthentication>();
    }

    private static void BindFeatureAuthState<T>(Container project, Func<AuthFeatureStructs, T?> partOf) where T : class =>
        project.BindInterfacesAndSelf<FeatureAuthStateRepStorage<T>>().WithArguments(partOf);
}
