/*
 * Shows or hides a hint while at least one complete quest waits and the player has never claimed
 * one. The quest manager's events lead to Refresh, which decides, and Turn, which animates the
 * change. The first claim is written to the player preferences, and from then on OnStarted builds
 * nothing and listens to nothing.
 */
using DataMainServer.Quests;
using Engine;
using Externals;

namespace Game;

/// <summary>A cloud above the menu's tile that tells of a complete quest, until the player has claimed his first.</summary>
public sealed partial class ClaimChallengeTip : ZuvoBehaviour
{
    private const string WasClaimedKey = "WAS_QUEST_CLAIMED_KEY";
    private const float HiddenScale = 0.4f, Seconds = 0.25f;

    [Inject] private readonly QuestManager questManager = null!;
    private readonly GroupAlpha canvasGroup = new() { Alpha = 0 };
    private readonly Button hideButton = new() { TakesFocus = false };
    private ScreenObject cloud = null!;
    private bool isShown;

    private static bool WasClaimed
    {
        get => ZuvoPlayerPrefs.GetBool(WasClaimedKey);
        set
        {
            ZuvoPlayerPrefs.SetBool(WasClaimedKey, value);
            ZuvoPlayerPrefs.Save();
        }
    }

    protected override void OnStarted()
    {
        // After this return cloud stays null, which does no harm later because no handler is
        // attached that could call Turn. OnDestroyed still detaches, and removing a handler that
        // was never added does nothing.
        if (WasClaimed) return;
        this.Hang(cloud = BuildCloud());
        // A click hides the cloud for now only: the stored flag is untouched, so the next Refresh
        // brings it back if a complete quest is still there.
        hideButton.Clicked += () => Turn(shown: false);
        questManager.OnQuestsUpdated += Refresh;
        questManager.OnQuestComplete += AfterStep;
        questManager.OnQuestsUpdatedAfterClaim += AfterClaim;
        RunAfter(1, Refresh);
    }

    protected override void OnDestroyed()
    {
        questManager.OnQuestsUpdated -= Refresh;
        questManager.OnQuestComplete -= AfterStep;
        questManager.OnQuestsUpdatedAfterClaim -= AfterClaim;
    }

    private void AfterStep(Quest quest) => Refresh();

    private void AfterClaim(int slotNo)
    {
        // The flag must be set before Refresh, which reads it; other complete quests may remain,
        // and they alone would keep the cloud up.
        WasClaimed = true;
        Refresh();
    }

    private void Refresh() => Turn(shown: !WasClaimed && questManager.CompleteQuestCount > 0);

    private void Turn(bool shown)
    {
        // Repeated events with the same outcome end here, so they don't restart the animation. The
        // cloud is made active even for hiding, and OnComplete switches it off once it has shrunk.
        if (isShown == shown) return;
        (isShown, cloud.Active) = (shown, true);
        // Both tweens are tied to this component, so a turn in mid-flight stops the earlier pair
        // before they pull against the new one.
        Tweens.Kill(this);
        canvasGroup.FadeTo(shown ? 1 : 0, Seconds).Ease(Ease.OutCubic).For(this);
        cloud.Transform.ScaleTo(shown ? 1 : HiddenScale, Seconds).Ease(Ease.OutCubic).For(this).OnComplete(() => cloud.Active = shown);
    }
}
