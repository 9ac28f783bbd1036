using Engine;
using Externals;

namespace Game;

/// <summary>Links, reminders and adverts.</summary>
public sealed class OutreachWing : Wing
{
    public override void Register()
    {
        Dialog(SharingInviteDialog.Path, SharingInviteDialog.Build);
        Dialog(WaitForAdDialog.Path, WaitForAdDialog.Build);
        Dialog(ZuvoVideoAdDialog.DIALOG_RESOURCE_PATH, ZuvoVideoAdDialog.Build);

        Resources.Register(Film.Folder + "cube", static () => new Film(LessonFilms.Cube));
        Resources.Register(Film.Folder + "gammon", static () => new Film(LessonFilms.Gammon));
        Resources.Register(Film.Folder + "bearingoff", static () => new Film(LessonFilms.BearingOff));
        Resources.Register(Film.Folder + "collections", static () => new Film(FeatureFilms.Collections));
        Resources.Register(Film.Folder + "giftboxes", static () => new Film(FeatureFilms.Giftboxes));
        Resources.Register(Film.Folder + "voyage", static () => new Film(FeatureFilms.Voyage));
        Resources.Register(Film.Folder + "friends", static () => new Film(FeatureFilms.Friends));
    }

    public override void Bind(Container project)
    {
        bool isPhone = PhoneServices.AreOn;
        BindLinks(project, isPhone);
        BindReminders(project, isPhone);
        ExternalsAdsBinder.BindProject(project);
    }

    public override void BindScene(Container scene) => ExternalsAdsBinder.BindScene(scene);

    public override void BindMenu(Container menu)
    {
        menu.BindInterfacesAndSelf<PromoCodeDeeplinkHandler>();
        menu.Bind<PushToasts>().ToNewObject().Eager();
        menu.Bind<AdGdprConsentRequesterAdmob>().ToNewObject().Eager();
    }

    public override void BindTable(Container table, GameLaunchSettings settings) =>
        table.BindInterfacesAndSelf<AdInterstitialGameHandler>().Eager();

    private static void BindLinks(Container project, bool isPhone)
    {
        project.Bind<RedirectLinkGetter>();
        project.Bind<DeepLinkManager>().Eager();
        project.Bind<DeepLinkHandlerZuvo>();
        project.BindInterfacesAndSelf<DeepLinkHandlerEngineGeneric>().Eager();
        project.BindInterfacesAndSelf<InvitationLinkHandler>().Eager();
        project.Bind<FriendInvitationLink>();
        project.Bind<IInvitationLinkSharer>().To(isPhone ? typeof(InvitationLinkSharerAndroid) : typeof(InvitationLinkSharerStandalone));
        if (!isPhone) return;
        project.Bind<PhoneLinks>();
        project.BindInterfacesAndSelf<DeepLinkHandlerFirebase>().Eager();
        project.Bind<DeepLinkHandlerFacebook>().ToNewObject().Eager();
        project.Bind<AppsFlyerIntegration>().ToNewObject().Eager();
    }

    private static void BindReminders(Container project, bool isPhone)
    {
        project.Bind<IPushNotificationPermissionRequester>()
            .To(isPhone ? typeof(PushNotificationPermissionRequesterAndroid) : typeof(PushNotificationPermissionRequester));
        project.BindInterfacesAndSelf<PushMessaging>().Eager();
        project.BindInterfacesAndSelf<PushNotificationHandler>().Eager();
        project.BindInterfacesAndSelf<FirebasePushNotificationHelper>().Eager();
        project.BindInterfacesAndSelf<SendFirebaseInstanceId>().Eager();
        project.Bind<AndroidNotificationsCenter>().ToNewObject().Eager();
        project.Bind<LocalPushNotificationScheduler>().ToNewObject().Eager();
    }
}
