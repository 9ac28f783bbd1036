/*
 * Passes what happens to the player on to analytics. Initialize attaches a handler to the main
 * server's coin, experience, notification and disconnection events and to the login state of the
 * Facebook manager, so the injected services must be there before it runs. It belongs to a single
 * call, since a second one would attach the handlers again and count everything twice.
 */
using DataMainServer.PersistentNotifications;
using DataMainServer.User;
using Engine;
using Externals;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>Reports what becomes of the player: coins, experience, levels and the social login.</summary>
public sealed class ProjectAnalytics : IInitializable
{
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly IFacebookManager facebookManager = null!;
    [Inject] private readonly ZuvoApplication application = null!;
    [Inject] private readonly AppsFlyerWrapper appsFlyerWrapper = null!;

    public void Initialize()
    {
        mainServer.UserService.OnCoinsChanged += ReportCoins;
        mainServer.UserService.OnEarnedXP += static earned => Analytics.Event("AddXP", new() { ["XP"] = earned.EarnedXP });
        mainServer.PersistentNotificationsService.OnNewNotification += ReportLevel;
        mainServer.OnUnexpectedDisconnection += () =>
        {
            // A lost connection is reported only if the application has come back from the
            // background; otherwise it leaves no trace here.
            if (application.WentBackFromBackground) Analytics.Event("MainServer_UnexpectedDisconnection");
        };
        facebookManager.OnLoginStateChanged += () => Analytics.Event(facebookManager.IsLoggedIn ? "FacebookLogin" : "FacebookLogout");
    }

    /// <summary>
    /// Sends two events for one change: a CoinsDiff of -50 gives CoinsChanged with -50, then
    /// CoinsSpent with 50. A CoinsDiff of 0 also takes the CoinsSpent way.
    /// </summary>
    private static void ReportCoins(CoinsChangedEvt change)
    {
        Report("CoinsChanged", "CoinsDiff", change.CoinsDiff);
        string way = change.CoinsDiff > 0 ? "CoinsEarned" : "CoinsSpent";
        Report(way, way, Math.Abs(change.CoinsDiff));

        void Report(string name, string parameter, long coins) =>
            Analytics.Event(name, new() { [parameter] = coins, ["CoinsAfter"] = change.CoinsAfter, ["Reason"] = change.Reason });
    }

    private void ReportLevel(NewNotificationEvt news)
    {
        // Notifications of another type or without data end here, and so do those whose data can't
        // be read as a level-up.
        if (news.Notification is not { Type: PersistentNotificationType.LeveledUp, Data: { } data }) return;
        if (NetworkUtil.TryDeserializeThrift<NotificationLeveledUp>(data) is not { LevelAfter: var level }) return;
        Analytics.FBEvent("fb_mobile_level_achieved", new() { ["fb_level"] = level });
        Analytics.Event("LeveledUp", new() { ["Level"] = level });
        // Level 5 is reported as ReachedLevel5 both here and to AppsFlyer below, level 10 only
        // here, level 4 in neither place.
        if (level is 2 or 3 or 5 or 10 or 15 or 20) Analytics.Event($"ReachedLevel{level}");
        appsFlyerWrapper.SendLevelAchievedEvent(level);
        if (level is 5 or 20) appsFlyerWrapper.SendEvent($"ReachedLevel{level}");
    }
}
