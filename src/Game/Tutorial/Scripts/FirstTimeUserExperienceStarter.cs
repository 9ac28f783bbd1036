using DataMainServer.HourlyBonus;
using Engine;
using Externals;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>Owns the tutorial's scripts, and knows which of them the player has seen. Each scene has one; a script outlives it.</summary>
public sealed partial class FirstTimeUserExperienceStarter : IInitializable
{
    public const string
        AVATAR_AND_NAME_TUTORIAL_KEY = "AVATAR_AND_NAME_TUTORIAL_KEY", SHOW_PROFILE_TUTORIAL_KEY = "SHOW_PROFILE_TUTORIAL_KEY";

    private const int USER_CONTROLLER_ID = 10;

    /// <summary>Who has this many coins needs no bonus to begin with.</summary>
    private const long RichEnough = 10_000;

    [Inject] private readonly Container scene = null!;
    [Inject] private readonly TutorialState tutorialState = null!;
    [Inject] private readonly LocalStatsService localStats = null!;
    [Inject] private readonly SettingsService settings = null!;
    [Inject] private readonly GameAudioMixerGroupsData mixer = null!;
    [Inject] private readonly BonusInfoRepresentation bonusInfo = null!;
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;

    public bool FinishedInGameTutorial => localStats.Stats.TutorialFinished > 0;

    public bool FinishedMainMenuTutorial => localStats.Stats.MenuTutorialFinished > 0;

    public bool AvatarAndNameTutorialScheduled
    {
        get => ZuvoPlayerPrefs.GetBool(AVATAR_AND_NAME_TUTORIAL_KEY);
        set => Store(AVATAR_AND_NAME_TUTORIAL_KEY, value);
    }

    public static void SendAnalyticsEvent(string tag)
    {
        if (BuildFlags.IsDebugBuild) LogUtil.Log($"ANALYTICS: TutorialStage_{tag}");
        else Analytics.Event("TutorialStage_" + tag);
    }

    /// <summary>The menu's tour comes with the menu, until it is seen.</summary>
    public void Initialize()
    {
        if (scene.IsBound<MainMenuUI>() && FinishedInGameTutorial && !FinishedMainMenuTutorial) StartFirstMenuTutorial();
        // On a new device no board is painted yet. It is when the welcome has been read, and the lesson begins on it.
        if (!FinishedInGameTutorial) BoardPictures.Of(BoardSkins.Terrace, BoardPictures.FinenessOn(World.Current.Display)).Prepare();
    }

    /// <summary>The first game needs no server. It only asks that a bonus be waiting afterwards.</summary>
    public void StartGameTutorial()
    {
        if (!FinishedInGameTutorial && userRepStorage.UserRepData is { Coins: < RichEnough })
        {
            var bonus = bonusInfo;
            mainServer.HourlyBonusService.SetCurrentStageForTutorial(new SetCurrentStageForTutorialReq())
                .DelayUntilAuthenticated().RetryUponFailure(TimeSpan.FromSeconds(3))
                .OnComplete(answer => bonus.SetHourlyBonusInfo(answer.BonusInfo)).NotSettingTargetOnPurpose();
        }
        tutorialState.SetTutorialStages(GetFirstGameTutorial(), "GameFirst");
    }

    public void StartFirstMenuTutorial() => tutorialState.SetTutorialStages(GetFirstMenuTutorial(), "MenuFirst");

    private static void Store(string key, bool value = true)
    {
        ZuvoPlayerPrefs.SetBool(key, value);
        ZuvoPlayerPrefs.Save();
    }

    // The scripts' most common stages, by shorter names.
    private static TutorialStage_Delay Wait(float seconds) => new(seconds);

    private static TutorialStage_PlaySound Voice(AudioClip clip) => new(clip);

    private static TutorialStage_Analytics Report(string tag) => new(tag);

    private static TutorialStage_BlockUIClicks Allow(params string[] tags) => new(tags);

    private static TutorialStage_ShowHostess Say(HostessState pose, HostessPosition place, string text) => new(pose, place, text);

    private static TutorialStage_ShowHostessButton Tell(HostessState pose, HostessPosition place, string text, string? answer = null) =>
        new(pose, place, text, answer ?? LocText.OK_BUTTON);
}
