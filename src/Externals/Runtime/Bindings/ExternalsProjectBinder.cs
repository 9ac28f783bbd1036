/*
 * Registers the process-wide services with the container, and is a single pass of registrations
 * whose order is the order of creation, so moving a line can change what already exists when a
 * service starts. Most lines apply to every build; the conditional ones depend on the build, a
 * debug check or the platform, all evaluated once while Bind runs.
 */
using Engine;
using Zuvo.NetworkRpc;

namespace Externals;

/// <summary>The library's services that live as long as the process, in the order in which they are created.</summary>
public static class ExternalsProjectBinder
{
    public static void Bind(Container container)
    {
        container.BindInterfacesAndSelf<ConsoleLog>().Eager();
        container.Bind<SimTimeManager>().ToNewObject().Eager();
        if (BuildFlags.IsDebugBuild) container.BindInterfaces<ScreenshotCapture>();
        container.Bind<ZuvoDebugCheck>().Eager();
        container.Bind<HapticFeedbackUniversal>();
        // Bound under the interface alone, so users have to ask for IEmailAppOpener and not for
        // the class.
        container.Bind<IEmailAppOpener>().To<EmailAppOpener>();
        container.Bind<CustomLogHandler>().Eager();
        if (ZuvoDebugCheck.IsDebugWeakCheck()) container.Bind<UIShiftClickDiagnosis>().ToNewObject().Eager();
        container.Bind<TagAllower>();
        container.Bind<WebContentLoader>().ToNewObject().Eager();
        container.Bind<DialogCameraDepthManager>().Eager();
        container.Bind<DialogManagerBridgeProject>();
        container.BindInterfacesAndSelf<FrameRateControl>().Eager();
        container.Bind<TouchFrameRateController>().ToNewObject().Eager();
        container.Bind<FirebaseInitializer>().Eager();
        container.Bind<ZuvoRpcSocketConnectionFactory>().Eager();
        container.BindInterfacesAndSelf<OfficeIPChecker>().Eager();
        container.BindInterfacesAndSelf<DebugConsoleEnabler>();
        container.Bind<AppsFlyerWrapper>().Eager();
        container.BindInterfacesAndSelf<FeatureFlagManager>();
        container.Bind<IRunTillSuccess>().To<RunTillSuccess_Routines>();
        container.BindInterfacesAndSelf<AudioAndOrientationLimiter>();
        // On other platforms this type stays unbound here, so code that runs everywhere can't
        // count on it.
        if (OperatingSystem.IsAndroid()) container.Bind<ZuvoAnrShieldInitializer>().ToNewObject().Eager();
        container.Bind<MemoryUsageTracker>().ToNewObject().Eager();
        // Not a registration: it runs at once, within Bind, in debug builds.
        if (BuildFlags.IsDebugBuild) SeasonLogoChecker.CheckSeasonLogoConsistency(Resources.Folder);
    }
}
