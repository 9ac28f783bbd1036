using DataMainServer.User;
using Engine;
using Externals;

namespace Game;

/// <summary>Tells the server once in a run how this device is reached: a few seconds after the sign-in, when its rush is over.</summary>
public sealed class SendFirebaseInstanceId(
    MainServerConnection mainServer, PushMessaging messaging, IPushNotificationPermissionRequester permission) : IInitializable
{
    private bool isReported, inProgress;

    public void Initialize() => mainServer.OnAuthenticated += isSignedIn =>
    {
        if (!isSignedIn || isReported || inProgress) return;
        inProgress = true;
        Run.Routine(Report());
    };

    private IEnumerator<Wait> Report()
    {
        yield return Wait.RealSeconds(SharedRandom.Range(2f, 12f));
        while (!permission.IsSafeToCallFirebaseMessagingAPIs || !mainServer.IsAuthenticated) yield return Wait.Seconds(1);
        mainServer.UserService.SetFirebaseInstanceId(new SetFirebaseInstanceIdReq { FirebaseInstanceId = messaging.GetToken() })
            .NotSettingTargetOnPurpose()
            .OnComplete(_ =>
            {
                LogUtil.Log("Sent firebase instance id to server.");
                (isReported, inProgress) = (true, false);
            })
            .OnFailed(() =>
            {
                LogUtil.LogWarning("Sent firebase instance id to server. FAILED");
                inProgress = false;
            });
    }
}
