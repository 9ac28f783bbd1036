using Engine;
using Externals;
using Game;

namespace Tests.Stage;

/// <summary>
/// What a device knows of a player who has been here before. A feature that would greet every journey with a dialog or a tour adds
/// the line here that says it has been seen; its own tests take that back in <c>prepareDevice</c>.
/// </summary>
public static class ReturningPlayer
{
    public const string WelcomeHistory = $"ssrl_{BonusSteps.WelcomeKey}";
    public const string ClashPromoHistory = $"ssrl_{ClashSteps.IntroductionKey}";

    public static void Prepare(Container services, string token)
    {
        var tokens = services.Resolve<AuthTokenStorage>();
        if (!tokens.Contains(token)) tokens.AddToken(token);

        services.Resolve<LocalStatsService>().Modify(static stats =>
        {
            stats.GDPR_Accepted = true;
            stats.DragAndDropTipShown = true;
        });
        ZuvoPlayerPrefs.SetString(UploadPhotoAvatarPromoDialog.Key, $"{DateTime.MaxValue.Ticks}");
        ZuvoPlayerPrefs.SetString(SaveYourProgressPromoDialog.Key, $"{DateTime.MaxValue.Ticks}");
        ZuvoPlayerPrefs.SetBool(CollectionsPromoDialog.SeenKey, true);
        ZuvoPlayerPrefs.SetBool(PopupSpeechCloud.GetPrefsKey(PopupSpeechCloud.Id.BoardForWins), true);
        MarkLessonsSeen(services);
        ZuvoPlayerPrefs.SetBool(ClubIntroductionDialog.SeenKey, true);
        ZuvoPlayerPrefs.SetString(ClashPromoHistory, """{ "successfulShows": 1 }""");
        foreach (string tour in (string[])["ARENA", "TOURNAMENT", "RESUME_TOURNAMENT_ARENA"]) ZuvoPlayerPrefs.SetBool($"{tour}_TUTORIAL_SHOWN_KEY", true);
        ZuvoPlayerPrefs.SetBool(FirstTimeUserExperienceStarter.GIFTBOXES_TUTORIAL_CLAIM_SHOWN, true);
        ZuvoPlayerPrefs.SetBool(FirstTimeUserExperienceStarter.GIFTBOXES_TUTORIAL_NEW_COLLECTABLES_DIALOG_SHOWN, true);
        ZuvoPlayerPrefs.SetString(WelcomeHistory, $$"""{ "lastShowTimeTicks": {{long.MaxValue}} }""");
    }

    public static void MarkLessonsSeen(Container services) => services.Resolve<LocalStatsService>().Modify(
        static stats => stats.TutorialStarted = stats.TutorialFinished = stats.MenuTutorialStarted = stats.MenuTutorialFinished = 1);
}
