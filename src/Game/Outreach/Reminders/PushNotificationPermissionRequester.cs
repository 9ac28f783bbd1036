using Externals;

namespace Game;

public interface IPushNotificationPermissionRequester
{
    /// <summary>The permission has been asked for, where that is needed.</summary>
    bool IsSafeToCallFirebaseMessagingAPIs { get; }

    void TryRequestPermission();
}

/// <summary>A desktop asks nobody.</summary>
public sealed class PushNotificationPermissionRequester : IPushNotificationPermissionRequester
{
    public bool IsSafeToCallFirebaseMessagingAPIs => true;

    public void TryRequestPermission() { }
}

/// <summary>Stands in for a phone, which must ask once before it takes messages. Here the request is always granted.</summary>
public sealed class PushNotificationPermissionRequesterAndroid : IPushNotificationPermissionRequester
{
    private const string WAS_REQUEST_MADE_KEY = "MobileNotificationPermissionRequester_Key";

    public bool IsSafeToCallFirebaseMessagingAPIs => ZuvoPlayerPrefs.GetBool(WAS_REQUEST_MADE_KEY);

    public void TryRequestPermission()
    {
        if (IsSafeToCallFirebaseMessagingAPIs) return;
        ZuvoPlayerPrefs.SetBool(WAS_REQUEST_MADE_KEY, true);
        LogUtil.Log("Asked for android.permission.POST_NOTIFICATIONS");
    }
}
