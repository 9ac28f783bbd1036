/*
 * Registers the services for links, reminders and adverts, the lasting ones in the project
 * container and three more in the menu's. Bind reads PhoneServices.AreOn once and passes it on, so
 * links and reminders choose their implementations for the same kind of device.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>The services of links, reminders and adverts.</summary>
public static class OutreachBinder
{
    public static void Bind(Container project)
    {
        bool isPhone = PhoneServices.AreOn;
        BindLinks(project, isPhone);
        BindReminders(project, isPhone);
        ExternalsAdsBinder.BindProject(project);
    }

    public static void BindMenu(Container menu)
    {
        // Its Dispose takes it off the events of DeepLinkManager, which belongs to the project
        // container and would otherwise keep calling it.
        menu.BindInterfacesAndSelf<PromoCodeDeeplinkHandler>();
        menu.Bind<PushToasts>().ToNewObject().Eager();
        menu.Bind<AdGdprConsentRequesterAdmob>().ToNewObject().Eager();
    }

    private static void BindLinks(Container project, bool isPhone)
    {
        project.Bind<RedirectLinkGetter>();
        project.Bind<DeepLinkManager>().Eager();
        project.Bind<DeepLinkHandlerZuvo>();
        // Bound by its interfaces too, since its work starts in IInitializable.Initialize, which
        // subscribes to opened links and handles the launch link.
        project.BindInterfacesAndSelf<DeepLinkHandlerEngineGeneric>().Eager();
        project.BindInterfacesAndSelf<InvitationLinkHandler>().Eager();
        project.Bind<FriendInvitationLink>();
        project.Bind<IInvitationLinkSharer>().To(isPhone ? typeof(InvitationLinkSharerAndroid) : typeof(InvitationLinkSharerStandalone));
        // The bindings below exist only with phone services on, so code that also runs on a
        // desktop can't require PhoneLinks.
        if (!isPhone) return;
        project.Bind<PhoneLinks>();
        project.BindInterfacesAndSelf<DeepLinkHandlerFirebase>().Eager();
        // This handler and AppsFlyerIntegration are components and start their work in OnStarted,
        // so each needs a scene object to live on.
        project.Bind<DeepLinkHandlerFacebook>().ToNewObject().Eager();
        project.Bind<AppsFlyerIntegration>().ToNewObject().Eager();
    }

    private static void BindReminders(Container project, bool isPhone)
    {
        // Callers depend on the interface alone; the device decides which requester they get.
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
