/*
 * Lets the player claim a finished quest's coins once, or twice over after an advert. Initialize
 * must set slot, quest and callbacks before OnStarted, which fills the two choices and hooks them
 * up. Each claim goes to the quest manager and ends in Succeed or Refused, which inform the caller
 * and close the dialog. RepeatDoubledClaim works without a dialog and picks up a doubled claim
 * from the slot noted in UpgradedRewardSlot.
 */
using DataMainServer.Quests;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Offers a complete quest's coins as they are, or doubled for an advert. Leaving takes them as they are.</summary>
public sealed class QuestBonusDialog : ZuvoBehaviour
{
    public const string Path = "UI/QuestBonusChoiceDialog";

    private const int RewardMultiplier = 2;

    [Inject] private readonly QuestManager questManager = null!;
    [Inject] private readonly WaitForAdManager waitForAdManager = null!;
    private readonly ClaimingDialog dialog = new();
    private readonly RewardChoice normal = RewardChoice.Plain(), doubled = RewardChoice.ForAdvert();
    private int questSlot;
    private Quest? quest;
    private Action<Quest?, long>? onSuccess;
    private Action? onFail;

    public static ScreenObject Build()
    {
        var choice = new QuestBonusDialog();
        return RewardChoice.Offer(choice.dialog, choice, choice.normal, choice.doubled);
    }

    /// <summary>The start sequence's step: an advert was watched, but the server never confirmed its claim.</summary>
    public static void RepeatDoubledClaim(MenuEntry entry)
    {
        var (quests, menu) = (entry.Get<QuestManager>(), entry.Get<MainMenuUI>());
        // Goes on only if a slot is noted, and names it slotNo in the same step; NoSlot means
        // nothing is pending.
        if (quests.UpgradedRewardSlot is not (var slotNo and not QuestManager.NoSlot)) return;
        entry.Queue.AddAction(() => quests.ClaimQuest(slotNo, RewardMultiplier, onFail: null, onSuccess: (_, coins) =>
        {
            // The answer may come after the menu is gone, and then there is no place to play the
            // coins.
            if (!menu.Exists() || coins <= 0) return;
            entry.Get<EarningAnimatorManager>().PlayEarning(
                entry.Get<EarningKinds>().Coins, coins, RectTransformUtils.GetRectCenterScreenPosition(menu.MainMenuCanvas.Rect),
                animationToUse: entry.Get<EarningAnimations>().SmallCircleCoinsAnimation);
        }));
        entry.Queue.AddDelay(3);
    }

    /// <summary>Before the dialog starts.</summary>
    public void Initialize(int slotNo, Quest? quest, Action<Quest?, long> onSuccess, Action? onFail) =>
        (questSlot, this.quest, this.onSuccess, this.onFail) = (slotNo, quest, onSuccess, onFail);

    protected override void OnStarted()
    {
        // Returns before any handler is attached, so closing the dialog from Fail can't reach
        // ClaimNormal, which relies on quest being set. A missing onSuccess tells a forgotten
        // Initialize from one that was given no quest.
        if (quest is null)
        {
            LogUtil.LogError(onSuccess is null
                ? "QuestBonusDialog not initialized - please initialize it after spawning the dialog."
                : "Quest not set during initialize.");
            Fail();
            return;
        }
        normal.Show(quest.RewardCoins, 0);
        doubled.Show(quest.RewardCoins * RewardMultiplier, 0);
        doubled.Button.Text = Translator.T(LocKey.DAILY_BONUS_DOUBLE_TEXT_3, RewardMultiplier);
        normal.Button.Clicked += ClaimNormal;
        dialog.Dismissed += ClaimNormal;
        doubled.Button.Clicked += () =>
        {
            EnableButtons(false);
            // The buttons stay locked while the advert runs. If it doesn't lead to the reward,
            // they are released and the player may choose again.
            waitForAdManager.Show("QuestBonusDialog_ChoiceDialog", ClaimDoubled, () => EnableButtons(true), SceneObject);
        };
    }

    private void EnableButtons(bool enabled) => normal.Button.Interactable = doubled.Button.Interactable = enabled;

    private void ClaimNormal()
    {
        // The button's state doubles as the mark of a choice in progress. Without this test, a
        // dismissal during a claim or an advert would send a second claim.
        if (!normal.Button.Interactable) return;
        EnableButtons(false);
        Analytics.Event("QuestRewardNormalClicked", quest!.ToAnalytics());
        questManager.ClaimQuest(questSlot, multiplier: 1, Succeed, Refused);
    }

    private void ClaimDoubled()
    {
        Analytics.Event("QuestRewardRewardedClicked", quest!.ToAnalytics(RewardMultiplier));
        // Noted before the request goes out, so that RepeatDoubledClaim can find the slot if no
        // answer comes.
        questManager.UpgradedRewardSlot = questSlot;
        questManager.ClaimQuest(questSlot, RewardMultiplier, Succeed, Refused);
    }

    private void Succeed(Quest? newQuest, long rewardCoins)
    {
        onSuccess?.Invoke(newQuest, rewardCoins);
        // The dialog may be gone by now, for instance through the callback just called, and must
        // then not be closed again.
        if (!IsDestroyed) dialog.Leave();
    }

    private void Refused()
    {
        InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
        Fail();
    }

    private void Fail()
    {
        onFail?.Invoke();
        if (!IsDestroyed) dialog.Leave();
    }
}
