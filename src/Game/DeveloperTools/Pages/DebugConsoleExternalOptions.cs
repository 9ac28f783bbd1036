/*
 * Puts services that need neither a match nor the menu within reach of the debug console: the
 * Option attribute exposes properties as values and parameterless methods as actions. Most actions
 * resolve their service with Get at the moment they run and hand the work over, so no service is
 * cached here. Typed inputs, such as the link or the haptic length, live in this object and are
 * read when the matching action runs. Adverts go through the two Force overloads, which either
 * show a loaded advert or start loading one.
 */
using Engine;
using Externals;
using Zuvo.Localization;
using Zuvo.StressTesting;

namespace Game;

/// <summary>The console's page of the services that any game has: links, bundles, texts, time, adverts, the build.</summary>
public sealed class DebugConsoleExternalOptions : GameOptionPage
{
    /// <summary>
    /// Also read by DebugConsoleExternalSceneOptions through its static using, so both pages show
    /// their adverts under one placement.
    /// </summary>
    public const string Placement = "DebugConsole";

    private const string TestAsset = "Assets/AssetBundleAssets/Boards/Board_010.png";

    /// <summary>
    /// Works without a console too: the read falls back to a fixed text, and the null-conditional
    /// assignment drops the write.
    /// </summary>
    [Option(DebugConsoleEnabler.FilterCategory)]
    public string FilterAll { get => Enabler.Console?.Filter ?? ""; set => Enabler.Console?.Filter = value; }

    [Option("DeepLinks")] public string DeepLinkUrl { get; set; } = "";

    [Option("DeepLinks")] public bool IgnoreProcessedLinks { get; set; }

    /// <summary>
    /// Set the link and the flag first; both are read at the press and passed on as they stand.
    /// </summary>
    [Option("DeepLinks")] public void HandleDeepLink() => Get<DeepLinkManager>().TryHandleLink(DeepLinkUrl, IgnoreProcessedLinks);

    [Option("AUTO TESTING")] public string MonkeyIgnoreErrorsWithThis { get; set; } = "";

    /// <summary>
    /// Three characters is the shortest text accepted: "ab" only logs an error, "abc" is added.
    /// Nothing here looks for duplicates, and the list is reached through MonkeyTester, so its
    /// entries do not depend on this page object.
    /// </summary>
    [Option("AUTO TESTING")]
    public void AddToMonkeyIgnoreList()
    {
        if (MonkeyIgnoreErrorsWithThis.Length < 3) LogUtil.LogError("MonkeyIgnoreErrorsWithThis was too short. At least 3 characters.");
        else MonkeyTester.IgnoreLogsThatCoinsList.Add(MonkeyIgnoreErrorsWithThis);
    }

    [Option("AUTO TESTING")] public void ClearIgnoreList() => MonkeyTester.IgnoreLogsThatCoinsList.Clear();

    [Option("ANR")]
    public void EnableANRShield()
    {
        ZuvoAnrShieldAndroid.EnableANRShield();
        ZuvoAnrShieldAndroid.SetANRShieldChances(1);
    }

    [Option("ANR")] public void DisableANRShield() => ZuvoAnrShieldAndroid.DisableANRShield();

    [Option("ANR")] public void TriggerANR() => ZuvoAnrShieldAndroid.TEST_TriggerANROnPurpose();

    [Option("Dialogs")] public string DialogToShowName { get; set; } = "";

    /// <summary>
    /// Matching may find several paths and the first one is opened. The list pattern also fails on
    /// null or on an empty list, so an unknown name is reported before the build flag is looked at.
    /// </summary>
    [Option("Dialogs")]
    public void ShowDialog()
    {
        if (DialogResNames.Matching(DialogToShowName) is not [var path, ..]) LogUtil.LogError($"Couldnt find the dialog {DialogToShowName}");
        else if (BuildFlags.IsDebugBuild) Open(path);
        else LogUtil.LogError("Not supported for non-editor builds.");
    }

    /// <summary>
    /// Goes by the canvas name alone, in any letter case, so a dialog whose canvas lacks the word
    /// is not printed.
    /// </summary>
    [Option("Dialogs", Shortcut = "Shift+P+D")]
    public void PrintOpenDialogNames()
    {
        foreach (var canvas in World.Current.FindAll<ScreenCanvas>())
        {
            if (canvas.Name.Contains("dialog", StringComparison.OrdinalIgnoreCase)) EngineLog.Info(canvas.Name);
        }
    }

    /// <summary>
    /// The catalog returns a routine, which makes progress only because Run.Routine drives it. The
    /// loaded asset itself is discarded; the outcome shows in the log alone.
    /// </summary>
    [Option("AssetBundles")]
    public void LoadAsset() => Run.Routine(Get<AssetBundleCatalog>().LoadAsset(
        TestAsset, static _ => LogUtil.Log("Successfully loaded board."), static () => LogUtil.Log("Failed to load board")));

    [Option("AssetBundles")] public void UnloadAllAndClearCaches() => Get<AssetBundleCatalog>().DEBUG_UnloadAllAndClearCache();

    [Option("AssetBundle")]
    public bool AssetBundleUseDebugDelay { get => Get<AssetBundleCatalog>().UseDebugDelay; set => Get<AssetBundleCatalog>().UseDebugDelay = value; }

    [Option("Localization")]
    public TranslatorDebugMode TranslatorDebugMode { get => Translator.Instance.DebugMode; set => Translator.Instance.DebugMode = value; }

    [Option("InGameNotifications")] public void SendNotificText() => Toast("Test123");

    [Option("Other~Tech")] public void RunStessTests_10secs() => Run.Routine(StressTestUtil.RunAll(StressTestUtil.GetTests(), seconds: 10));

    /// <summary>
    /// The token passes through DeveloperLook.Masked before it reaches the log; keep that call when
    /// changing the message.
    /// </summary>
    [Option("Other~Tech")]
    public void PrintFirebaseTokenToConsole() => EngineLog.Info($"FIREBASE TOKEN: {DeveloperLook.Masked(Get<PushMessaging>().GetToken())}");

    /// <summary>
    /// Needs a console to exist, as the pin alignment below does: the exclamation mark only quiets
    /// the compiler, while FilterAll copes with null.
    /// </summary>
    [Option("Other~Tech")] public void DisableDebugButton() => Enabler.Console!.Trigger.IsEnabled = false;

    [Option("Other~Tech")]
    public PinAlignment DebuggerPinAlignment { get => Enabler.Console!.Trigger.Position; set => Enabler.Console!.Trigger.Position = value; }

    [Option("SimulationTime", Shortcut = "F10")] public void TimeSlowdown() => Get<SimTimeManager>().Slowdown();

    [Option("SimulationTime", Shortcut = "Shift+F10")] public void TimeSpeedup() => Get<SimTimeManager>().Speedup();

    [Option("SimulationTime", Shortcut = "F12")] public void TimeSetDefault() => Get<SimTimeManager>().SetDefault();

    /// <summary>
    /// Deletes the stored shortcuts before quitting, because no statement after Quit can be relied
    /// on to run.
    /// </summary>
    [Option("Shortcuts", Shortcut = "Shift+C+S")]
    public void CleanupShortcutPrefs()
    {
        PreferenceStore.Own.DeleteKey(ConsoleShortcuts.StoreKey);
        ApplicationQuit.Quit();
    }

    [Option("EasyTweak", Shortcut = "Shift+F5")] public void ReloadEasyTweakFromResources() => EasyTweak.Instance?.ReloadFromResources();

    [Option("Ads")] public void OpenAdInspector() => Toast("There is no advert network to inspect on a desktop.");

    /// <summary>
    /// The key selects the fallback registration of the controller. The Admob actions below ask for
    /// the same types without a key and so get the default registration.
    /// </summary>
    [Option("Ads")] public void ForceShowZuvoInterstitialAd() => Force(Get<InterstitialAdController>(AdInjectIds.AdControllerFallback));

    [Option("Ads")] public void ForceShowZuvoRewardedAd() => Force(Get<RewardedAdController>(AdInjectIds.AdControllerFallback));

    [Option("Ads")] public void ForceShowAdmobInterstitialAd() => Force(Get<InterstitialAdController>());

    [Option("Ads")] public void ForceShowAdmobRewardedAd() => Force(Get<RewardedAdController>());

    [Option("Ads")] public void ShowMediationTestSuite() => EngineLog.Warning("Mediation Test Suite works only on mobile platforms.");

    /// <summary>
    /// Only the reset happens here; the toast leaves the restart to the tester.
    /// </summary>
    [Option("Ads")]
    public void ResetGDPRConsentCMP()
    {
        ConsentPlatform.Reset();
        Toast("Restart the app to test Google CMP/UMP");
    }

    /// <summary>
    /// The build values have no setter, so the console can only show them, and each read asks
    /// ZuvoBuildInfoJSON again.
    /// </summary>
    [Option("Build Info")] public string BuildBranch => ZuvoBuildInfoJSON.Get().SvnBranchPath;

    [Option("Build Info")] public string BuildRevision => ZuvoBuildInfoJSON.Get().SvnRevisionNo;

    [Option("Build Info")] public string BuildNo => ZuvoBuildInfoJSON.Get().BuildNo;

    [Option("Build Info")] public string BuildDate => ZuvoBuildInfoJSON.Get().BuildDate;

    [Option("Build Info")] public string BuildLastCommitAuthor => ZuvoBuildInfoJSON.Get().LastCommitAuthor;

    [Option("Build Info")] public int AndroidApiLevel => AndroidBuild.SDKInt;

    [Option("HapticAndroid")] public int HapticTimeMs { get; set; } = 100;

    [Option("HapticAndroid")] public int HapticAmplitude { get; set; } = 100;

    /// <summary>
    /// Neither number is clamped here, so a zero or negative duration reaches Vibrate as typed.
    /// </summary>
    [Option("HapticAndroid")] public void PlayHapticAndroid() => HapticFeedbackAndroid.Vibrate(HapticTimeMs, HapticAmplitude);

    /// <summary>
    /// Internal rather than private, like LogCancelled, because the scene page hands the same
    /// callbacks to its advert helpers.
    /// </summary>
    internal static void LogShown() => LogUtil.Log("Shown ad");

    internal static void LogCancelled() => LogUtil.Log("Cancelled ad");

    /// <summary>An advert that isn't there yet is only asked for: press again later.</summary>
    private static void Force(InterstitialAdController adverts)
    {
        // The last callback is deliberately empty, so that outcome leaves no trace in the log; the
        // rewarded overload passes LogCancelled in the same place.
        if (adverts.IsLoaded()) adverts.ShowAd(Placement, LogShown, static () => { });
        else adverts.LoadAd();
    }

    /// <summary>
    /// Kept as its own overload because this controller loads through RequestAd, not LoadAd. The
    /// type given to Get picks the overload at compile time.
    /// </summary>
    private static void Force(RewardedAdController adverts)
    {
        if (adverts.IsLoaded()) adverts.ShowAd(Placement, LogShown, LogCancelled);
        else adverts.RequestAd();
    }
}
