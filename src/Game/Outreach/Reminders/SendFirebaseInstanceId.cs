using DataMainServer.User;
using Engine;
using Externals;

namespace Game;

/// <summary>Tells the server how each player of this device is reached: a few seconds after the sign-in, when its rush is over.</summary>
public sealed class SendFirebaseInstanceId(
    MainServerConnection mainServer, PushMessaging messaging, IPushNotificationPermissionRequester permission, UserRepStorage user)
    : IInitializable
{
    private string? reportedUserId;
    private bool inProgress;

    public void Initialize() => mainServer.OnAuthenticated += isSignedIn =>
    {
        if (!isSignedIn || inProgress || user.UserRepData?.UserId == reportedUserId) return;
        inProgress = true;
        Run.Routine(Report());
    };

    private IEnumerator<Wait> Report()
    {
        yield return Wait.RealSeconds(SharedRandom.Range(2f, 12f));
        while (!permission.IsSafeToCallFirebaseMessagingAPIs || !mainServer.IsAuthenticated) yield return Wait.Seconds(1);
        string? userId = user.UserRepData?.UserId;
        mainServer.UserService.SetFirebaseInstanceId(new SetFirebaseInstanceIdReq { FirebaseInstanceId = messaging.GetToken() })
            .NotSettingTargetOnPurpose()
            .OnComplete(_ =>
            {
                LogUtil.Log("Sent firebase instance id to server.");
                (reportedUserId, inProgress) = (userId, false);
            })
            .OnFailed(() =>
            {
                LogUtil.LogWarning("Sent firebase instance id to server. FAILED");
                inProgress = false;
            });
    }
}
