/*
 * Decides whether the menu should point at the player's card, and queues at most one of two
 * prompts, the profile one first. Saved flags, cleared when a prompt is shown, keep it from
 * returning. ShowProfileTutorial also sets an in-memory flag that PlayerProfileUI takes up and
 * clears.
 */
using Externals;
using Zuvo.Localization;
using static Game.FirstTimeUserExperienceStarter;

namespace Game;

/// <summary>Points a player once to his own card. For a guest a tour follows, through the profile to the frames.</summary>
public sealed class ProfileClickPrompt(UserRepStorage userRepStorage, ProfileClickPromptView view, Engine.Container container)
{
    private const string SHOW_AVATAR_FRAME_TUTORIAL_KEY = "SHOW_AVATAR_FRAME_TUTORIAL_KEY";

    /// <summary>The next profile takes it up.</summary>
    public bool ShouldDisplayPartTwoFrameTutorial { get; set; }

    public static void Offer(MenuEntry entry)
    {
        var prompt = entry.Get<ProfileClickPrompt>();
        if (prompt.ShouldShowProfileTutorial()) entry.Queue.AddAction(prompt.ShowProfileTutorial);
        else if (prompt.ShouldShowAvatarFrameTutorial()) entry.Queue.AddAction(prompt.ShowAvatarFrameTutorial);
    }

    public static void MarkProfileTutorialAsShown() => ZuvoPlayerPrefs.SetBool(SHOW_PROFILE_TUTORIAL_KEY, false);

    /// <summary>
    /// Asking can change the saved flag. At level 3, "Guest12" gets true, while a player with
    /// another name is marked as done and not considered again. At level 2 the flag is kept for
    /// later.
    /// </summary>
    public bool ShouldShowProfileTutorial()
    {
        if (!ZuvoPlayerPrefs.GetBool(SHOW_PROFILE_TUTORIAL_KEY) || userRepStorage.UserRepData is not { Level: > 2 } user) return false;
        if (user.Name?.Contains("guest", StringComparison.OrdinalIgnoreCase) == true) return true;
        MarkProfileTutorialAsShown();
        return false;
    }

    /// <summary>
    /// Level 2 is enough here, so at exactly that level this prompt can come before the profile
    /// one.
    /// </summary>
    public bool ShouldShowAvatarFrameTutorial() =>
        ZuvoPlayerPrefs.GetBool(SHOW_AVATAR_FRAME_TUTORIAL_KEY) && userRepStorage.UserRepData is { Level: >= 2 }
        && container.Resolve<ICollectableManager>("AvatarFrames").IsFeatureActive;

    public void ShowProfileTutorial()
    {
        ShouldDisplayPartTwoFrameTutorial = true;
        MarkProfileTutorialAsShown();
        view.Show(LocText.YOU_CAN_CHANGE_YOUR_AVATAR_FRAME_HERE);
    }

    public void ShowAvatarFrameTutorial()
    {
        ZuvoPlayerPrefs.SetBool(SHOW_AVATAR_FRAME_TUTORIAL_KEY, false);
        view.Show(LocText.PROFILE_PROMPT_TEXT);
    }
}
