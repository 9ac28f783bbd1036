using Engine;
using Externals;

namespace Game;

/// <summary>Asks about tracking at once at the start, where the remote values want that and the system can ask.</summary>
public sealed class AppTrackingTransparencyAppLaunchPrompt(IAppTrackingTransparency tracking, FirebaseInitializer remoteValues)
    : IInitializable
{
    public void Initialize() => remoteValues.RunAfterRemoteConfigFetched(() =>
    {
        if (FirebaseRemote.Bool(FirebaseRemoteKeys.RequestATTInstantlyUponAppLaunch, false) && tracking.CanRequestPermission)
            tracking.RequestPermission();
    });
}
