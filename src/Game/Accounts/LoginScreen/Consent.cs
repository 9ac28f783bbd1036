using DataMainServer.User;
using Engine;
using Externals;

namespace Game;

/// <summary>Keeps the player's consent on the device, and sees to it that the server learns of it, if need be in a later run.</summary>
public sealed class Consent(MainServerConnection mainServer, LocalStatsService localStatsService) : IInitializable
{
    private const string UnreportedKey = "GDPR_ACCEPT_DATE_UNREPORTED";

    public void Initialize() => mainServer.OnAuthenticated += _ => Report();

    public void Give()
    {
        ZuvoPlayerPrefs.SetBool(UnreportedKey, true);
        localStatsService.Modify(static stats =>
            (stats.GDPR_Accepted, stats.GDPR_Accepted_Time) = (true, TimeGetter.UtcNow.ToFileTimeUtc()));
        Report();
    }

    private void Report()
    {
        if (!mainServer.IsAuthenticated || !ZuvoPlayerPrefs.GetBool(UnreportedKey)) return;
        mainServer.UserService.SetGDPRAcceptDate(new SetGDPRAcceptDateReq()).NotSettingTargetOnPurpose()
            .OnComplete(static _ =>
            {
                ZuvoPlayerPrefs.DeleteKey(UnreportedKey);
                ZuvoPlayerPrefs.Save();
            })
            .OnFailed(static () => LogUtil.Log("The consent will be reported at the next sign-in."));
    }
}
