/*
 * Gives the console its entries for the device: server choice, scenes, mail, ads, dialogs,
 * notifications and a few switches. Most entries pass straight through to a service or a static
 * setting, so the value shown is the live one; the others keep their input on this page until a
 * method uses it. Entries that change scene or connection hide the panel first. Load,
 * ExpectOtherWindow and ToastOfSelf hold the steps that several entries share.
 */
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;
using static Zuvo.NetworkRpc.RpcCallManager;

namespace Game;

/// <summary>The console's page of the whole game. Here stands what stays on the device; beside it, what the server is asked for.</summary>
public sealed partial class DebugConsoleProjectOptions : GameOptionPage
{
    private const string NothingOpened = "Debug: Failed to open, please open email urself";

    [Option("Core Game")] public bool MoveCheckersWithNoLerp { get; set; } = true;

    [Option("Core Game")] public bool GrabCheckersInstantly { get; set; }

    [Option("Network")]
    public RpcDebugMode GameServerDebugMode { get => GameServers.DebugMode; set => GameServers.DebugMode = value; }

    [Option("Network")] public RpcDebugMode MainServerDebugMode { get => Server.DebugMode; set => Server.DebugMode = value; }

    /// <summary>
    /// Shows the main server's mode but writes to both connections, so after a change here the two
    /// log alike.
    /// </summary>
    [Option("Network")] public RpcLogMode RPCLogMode { get => Server.LogMode; set => Server.LogMode = GameServers.LogMode = value; }

    [Option("Server")] public ServerKind CurrentServerKind => MainServerConnection.TargetServerKind;

    /// <summary>One server answers as both endpoints, so there is no telling "MS2".</summary>
    [Option("Server")] public string CurrentServer => Server.CurrentUrl?.Contains("127.0.0.1") == true ? "LOCAL" : "MS1";

    private GameServerConnectionManager GameServers => Get<GameServerConnectionManager>();

    /// <summary>
    /// Assigns the target kind only; unlike ConnectMS1 it does not ask for a disconnect itself.
    /// </summary>
    [Option("Server")] public void UseProductionServer() => MainServerConnection.TargetServerKind = ServerKind.PRODUCTION;

    [Option("Server")] public void UseStagingServer() => MainServerConnection.TargetServerKind = ServerKind.STAGING;

    [Option("Server", Shortcut = "F8")]
    public void MainServerDisconnect()
    {
        HidePanel();
        Server.Disconnect();
    }

    [Option("Server")]
    public void ConnectMS1()
    {
        // The choice is made before the disconnect, so that whatever connects next finds it in
        // place.
        Server.ForceMS1();
        MainServerDisconnect();
    }

    [Option("Server")]
    public void ConnectMS2()
    {
        Server.ForceMS2();
        MainServerDisconnect();
    }

    [Option("Scenes")]
    public void MainMenuScene()
    {
        HidePanel();
        Get<SafeMainMenuSceneOpener>().OpenMainMenuOrAuthSceneIfNotAuthenticated();
    }

    [Option("Scenes")] public void FirebaseScene() => Load(FirebaseOverrideUI.SceneName);

    [Option("Scenes")] public void DebugScene() => Load(DebugMenuController.SceneName);

    [Option("Scenes")] public void DiceTestScene() => Load(DiceTestController.SceneName);

    [Option("Scenes")] public void GameLaunchScene() => Load(GameLaunchMenu.SceneName);

    [Option("Scenes")] public void LibraryDemo() => Load(LibraryDemoScene.SceneName);

    [Option("Mails")] public string CustomUrl { get; set; } = "";

    /// <summary>
    /// Opens nothing: the empty action leaves the developer five seconds to switch away by hand,
    /// which tests the focus detection by itself.
    /// </summary>
    [Option("Mails")] public void DetectUnfocus() => ExpectOtherWindow(5, "No unfocus in 5s!", static () => { });

    /// <summary>
    /// The opener is resolved here, as the delegate is made, and not when the delegate runs.
    /// </summary>
    [Option("Mails")] public void OpenGmail() => ExpectOtherWindow(1, NothingOpened, Get<IEmailAppOpener>().OpenGmail);

    [Option("Mails")] public void OpenDefaultMail() => ExpectOtherWindow(1, NothingOpened, Get<IEmailAppOpener>().OpenDefault);

    /// <summary>
    /// A lambda, so CustomUrl is read only when the link is opened.
    /// </summary>
    [Option("Mails")] public void OpenCustomUrl() => ExpectOtherWindow(1, NothingOpened, () => ZuvoUrlOpener.Open(CustomUrl));

    [Option("Mails")]
    public void PrintCanOpenGmail() =>
        LogUtil.Log($"Can open gmail: {Get<IEmailAppOpener>().CanOpenGmail_CanFalsePositive_CantFalseNegative()}");

    /// <summary>
    /// Holds nothing itself. The flag is static on MatchMakingDialog, so it applies to whichever
    /// dialog reads it and outlasts this page.
    /// </summary>
    [Option("MatchMaking")]
    public bool IgnoreDontMatchWithUsers
    {
        get => MatchMakingDialog.DebugIgnoreDontMatchWithUsers;
        set => MatchMakingDialog.DebugIgnoreDontMatchWithUsers = value;
    }

    [Option("MatchMaking")]
    public bool CancelMatchMakingAnytime
    {
        get => MatchMakingDialog.DebugCancelMatchMakingAnytime;
        set => MatchMakingDialog.DebugCancelMatchMakingAnytime = value;
    }

    [Option("Reset", Shortcut = "Shift+A+R")] public void ResetAllData() => Get<LocalDataResetter>().WARNING_ResetAndQuit();

    [Option("Reset")] public void ResetWatchAdEarnCoins() => Get<WatchAdEarnCoinsManager>().Reset_DEBUG();

    [Option("Ads")] public int DaysSinceLastRewardedAd => Get<IRewardedAdRequestFilter>().DaysSinceLastRewardedAd();

    [Option("Ads")] public double InterstitialAdAcc => Get<LocalStatsService>().Stats.ShowAdEventAcc;

    [Option("Ads")] public void SetInterstitialAdAccTo1() => Get<LocalStatsService>().Modify(static stats => stats.ShowAdEventAcc = 1);

    [Option("Ads")] public double InterstitialShowAttempts => Get<LocalStatsService>().Stats.InterstitialAdsShowAttempts;

    [Option("Ads")] public double InterstitialAdsCompleted => Get<LocalStatsService>().Stats.InterstitialAdsShowCompletes;

    /// <summary>
    /// Kept on the page and read only when MonkeyTest creates a tester.
    /// </summary>
    [Option("AUTO TESTING")] public MonkeyTester.TestingSpeed TestingSpeed { get; set; } = MonkeyTester.TestingSpeed.X2;

    [Option("AUTO TESTING")] public MonkeyTester.TestingKind TestingKind { get; set; }

    [Option("AUTO TESTING")]
    public void MonkeyTest()
    {
        HidePanel();
        // Has to stand before the component is created, so that no tester comes into being against
        // the production server.
        if (CurrentServerKind == ServerKind.PRODUCTION)
        {
            Toast("MONKEY TESTER is not allowed on PRODUCTION.");
            return;
        }
        // Speed and kind are assigned after creation and just once, so a later change of the
        // options does not reach a tester that already runs.
        var tester = Container.CreateComponent<MonkeyTester>("MONKEY_TESTER");
        (tester.Speed, tester.Kind) = (TestingSpeed, TestingKind);
    }

    [Option("Logs")] public string LogMsg { get; set; } = "";

    /// <summary>
    /// The message goes in as an argument and not as the format, so that braces typed by the
    /// developer are not taken for placeholders.
    /// </summary>
    [Option("Logs")] public void Log1() => LogUtil.Log("{0}", args: [LogMsg]);

    [Option("UiDebug")] public float UiDebugAmount { get; set; } = 1;

    [Option("UiDebug")]
    public void SetScrollRects()
    {
        // Reaches the views found at this moment; one built later keeps its own value. The log
        // line is written before the assignment, so the old value can be read there and typed back
        // in.
        foreach (var view in World.Current.FindAll<ScrollView>())
        {
            LogUtil.Log($"{view.Name}: {view.ScrollSensitivity} -> {UiDebugAmount}");
            view.ScrollSensitivity = UiDebugAmount;
        }
    }

    /// <summary>
    /// Shares UiDebugAmount with SetScrollRects, but here the number is a distance, so a value that
    /// suits one entry may not suit the other.
    /// </summary>
    [Option("UiDebug")]
    public void SetScrollRectsWithFinger()
    {
        foreach (var view in World.Current.FindAll<ScrollRectWithMinFingerDist>())
        {
            LogUtil.Log($"{view.Name}: {view.MinimumScrollDistance} -> {UiDebugAmount}");
            view.MinimumScrollDistance = UiDebugAmount;
        }
    }

    [Option("Dialogs")] public void ShowAllDialogs() => Open(DialogPreviewerDialog.Path);

    [Option("Dialogs")] public void VipDialog() => Open(VipMirvensDialog.Path);

    [Option("Dialogs", Shortcut = "Shift+A+V")] public void ZuvoVideoAd() => Open(ZuvoVideoAdDialog.DIALOG_RESOURCE_PATH);

    [Option("Dialogs", Shortcut = "Shift+F4")]
    public void CleanupStartSequenceAndCloseAllOpenDialogs()
    {
        // Scheduled tasks go first, so that closing the dialog can't let the next one of the start
        // sequence follow. Without a StartSequence, a dialog manager or an open dialog, the step
        // concerned does nothing.
        World.Current.Find<StartSequence>()?.WARNING_RemoveAllScheduledTasks();
        Dialogs?.ForemostDialog?.CloseDialog();
    }

    [Option("Notifications")]
    public void ScheduleAllNotifications10s()
    {
        // Added to the one-based position to get the id: the first pair gets 697, the third 699.
        // The ids differ within one run and come out the same on the next as long as the pairs
        // keep their order.
        const int IdBeforeFirst = 696;
        // The pairs hold localization keys. The log prints the keys, and the scheduler gets their
        // translations.
        foreach (var (index, (title, body)) in NotificationPairsFinder.FindNotificationPairs().Index())
        {
            LogUtil.Log($"{index + 1}: {title}\n{body}");
            Get<LocalPushNotificationScheduler>().TEST_ScheduleSoon(IdBeforeFirst + index + 1, Translator.T(title), Translator.T(body));
        }
    }

    [Option("Other~Main")]
    public void ScheduleNotificationIn10Seconds() => Get<LocalPushNotificationScheduler>().TEST_ScheduleNotification(
        "Free coins are ready to be collected! 🎡", "💰 Come and collect your bonus.", TimeGetter.UtcNow.AddSeconds(10));

    [Option("InGameNotifications")] public void SendNotificUserRepChat() => ToastOfSelf("(chat type)", InGameNotificationType.CHAT);

    [Option("InGameNotifications")] public void SendNotificUserRepNormal() => ToastOfSelf("(normal type)", InGameNotificationType.NORMAL);

    [Option("InGameNotifications")]
    public void SendNotificUserRepBlack() => ToastOfSelf("(BLACK)", InGameNotificationType.NORMAL, SKColors.Black);

    /// <summary>
    /// Takes the scene's name, hides the panel so that it doesn't cover the new scene, then leaves
    /// the change to SceneTransition.
    /// </summary>
    private void Load(string scene)
    {
        HidePanel();
        Get<SceneTransition>().Load(scene);
    }

    /// <summary>
    /// Shows the failure text if the app still has focus after the given seconds, since losing
    /// focus is the sign that another app came up. The action is handed over and not run here, so
    /// the watcher decides when it starts.
    /// </summary>
    private void ExpectOtherWindow(float seconds, string otherwise, Action open) =>
        Get<ShowInGameNotificIfAppNotUnfocused>().TryShowAfter(seconds, InGameNotificationType.NEGATIVE, otherwise, open);

    /// <summary>
    /// Uses the player's own data as the sender, so no second account is needed. A null color sets
    /// no panel color of its own.
    /// </summary>
    private void ToastOfSelf(string kind, InGameNotificationType type, SKColor? color = null) =>
        InGameNotificationManagerSingleton.DisplayNotification(
            "Test123 with user! " + kind, notificationType: type, panelColor: color, extraData: Get<UserRepStorage>().UserRepData);
}
