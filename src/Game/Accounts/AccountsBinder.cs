using DataMainServer.AuthFeatures;
using Engine;

namespace Game;

/// <summary>Who plays here, and how he signs in: for the whole program.</summary>
public static class AccountsBinder
{
    public static void Bind(Container project)
    {
        project.Bind<AuthTokenStorage>();
        project.Bind<SnapshotFanOut>();
        project.BindInterfacesAndSelf<AuthenticationManager>();
        project.Bind<SafeMainMenuSceneOpener>();
        project.BindInterfacesAndSelf<Consent>();
        project.Bind<EmailLoginInfoForAuthRepStorage>();
        project.Bind<TestMailbox>();
        SocialLoginBinder.Bind(project);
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

    private static void BindFeatureAuthState<T>(Container project, Func<AuthFeatureStructs, T?> partOf) where T : class =>
        project.BindInterfacesAndSelf<FeatureAuthStateRepStorage<T>>().WithArguments(partOf);
}
