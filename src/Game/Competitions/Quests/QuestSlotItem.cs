/*
 * Shows one quest slot and carries out what the player chooses to do with it. SetQuest reads the
 * slot afresh from QuestManager, and both the page turn and a failed claim end in it. A claim goes
 * through QuestBonusDialog, which calls back Succeed or Fail, while swap and refill share
 * AskForNewQuest. Answers may come after the slot is destroyed, so the callbacks check IsDestroyed
 * before they touch the view.
 */
using System.Numerics;
using DataMainServer.Quests;
using Engine;
using Externals;
using Zuvo.Localization;
using static Game.QuestManager.RenewType;

namespace Game;

/// <summary>One entry of the logbook, with what can be done about it: claim, swap, invite, or fill it at once.</summary>
public sealed partial class QuestSlotItem(int slotNo) : ZuvoBehaviour
{
    private const float HalfFlip = 0.2f, LookAtFlight = 2.3f;

    [Inject] private readonly QuestManager questManager = null!;
    [Inject] private readonly QuestRefillCost refillCost = null!;
    [Inject] private readonly ChargesManager chargesManager = null!;
    [Inject] private readonly ChargesOfferShower chargesOffer = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly RewardClaims claims = null!;
    [Inject] private readonly EarningAnimations animations = null!;
    [Inject] private readonly BattlePassHelper battlePass = null!;
    /// <summary>
    /// The price last shown on the refill button. Refill charges this one rather than working it
    /// out again, so the player pays what was on display.
    /// </summary>
    private int chargesNeededForRefill;

    public int SlotNo => slotNo;

    /// <summary>Shows what the slot holds now.</summary>
    public void SetQuest()
    {
        var quest = questManager.GetQuest(slotNo);
        // False for an empty slot too, so the lines below need no case of their own for a missing
        // quest.
        bool isComplete = quest?.IsComplete() == true;
        entry.Show(quest);
        rewardCoins.Amount = CoinFormats.Short(quest?.RewardCoins ?? 0);
        passPoints.SceneObject.Active = battlePass.CanDisplayEvent();
        passPoints.Amount = GameUtil.FormatChips(BattlePassHelper.GetPassPointsForChallengeCompletion(slotNo));
        (claimButton.SceneObject.Active, renewButton.SceneObject.Active) = (isComplete, !isComplete);
        inviteButton.SceneObject.Active = quest?.QuestType == QuestType.INVITE_FRIEND_TO_INSTALL && !isComplete;
        // Undoes the lock that Claim or AskForNewQuest has put on a button. After a success this
        // is what frees it.
        claimButton.Interactable = renewButton.Interactable = refillButton.Interactable = true;
        SetRenewPrice(questManager.QuestRenewChargesPrice);
        RefreshRefillCost();
    }

    /// <summary>Like a leaf that is turned. Its buttons stay as they are until the new face is there.</summary>
    public void SetQuestWithAnimation()
    {
        // A turn still under way is stopped first, or two would work on the same rotation. The new
        // one ends at zero wherever the old one stopped.
        Tweens.Kill(this);
        GameSounds.Named("PageTurn").Play();
        // At 90 degrees the slot stands edge-on, so its content changes unseen between the two
        // halves.
        Tweens.Sequence().For(this)
            .Append(Transform.TurnTo(new Vector3(0, 90, 0), HalfFlip).Ease(Ease.InSine))
            .Call(SetQuest)
            .Append(Transform.TurnTo(Vector3.Zero, HalfFlip).Ease(Ease.OutSine));
    }

    /// <summary>
    /// A price of 0 hides the whole tag, so a free swap shows no number. It is public because a
    /// swap in one slot changes the price in the others.
    /// </summary>
    public void SetRenewPrice(int price) => (renewPrice.Amount, renewPriceRoot.Active) = ($"{price}", price > 0);

    protected override void OnStarted()
    {
        claimButton.Clicked += Claim;
        renewButton.Clicked += Renew;
        refillButton.Clicked += Refill;
        inviteButton.Clicked += () => dialogManager.CreateDialog<SharingInviteDialog>(SharingInviteDialog.Path)?.ShowTextFromQuest();
        // The buttons belong to this slot, but refillCost is injected and can hold on to a
        // destroyed slot, so this handler is removed in OnDestroyed.
        refillCost.OnCostChanged += RefreshRefillCost;
    }

    protected override void OnDestroyed() => refillCost.OnCostChanged -= RefreshRefillCost;

    private void RefreshRefillCost()
    {
        chargesNeededForRefill = refillCost.GetCostForUsageNow();
        refillPrice.Amount = GameUtil.FormatChips(chargesNeededForRefill);
    }

    private void Claim()
    {
        // Stays locked while the dialog is open, so that a second press cannot begin a second
        // claim.
        claimButton.Interactable = false;
        var claim = claims.Begin(this, Counters.Coins);
        dialogManager.CreateDialog<QuestBonusDialog>(QuestBonusDialog.Path)!.Initialize(
            slotNo, questManager.GetQuest(slotNo), Succeed, Fail);

        void Succeed(Quest? _, long coins)
        {
            if (IsDestroyed) return;
            using (claim) claim.FlyCoins(coins, claimButton.Rect, animations.SmallCircleCoinsAnimation);
            // With coins the turn waits 2.3, leaving the claimed quest in view while they fly.
            // Without coins it starts with no delay.
            RunAfter(coins > 0 ? LookAtFlight : 0, SetQuestWithAnimation);
        }

        void Fail()
        {
            // Comes before the check, so that the claim is released even when the slot is gone.
            claim.Release();
            // A sign-in meanwhile may have told that the claim went through after all.
            if (!IsDestroyed) SetQuest();
        }
    }

    private void Renew()
    {
        // In a debug build, holding the left Control key counts one step for this kind of quest
        // instead of swapping it.
        if (BuildFlags.IsDebugBuild && World.Input.IsHeld(Key.LeftControl) && questManager.GetQuest(slotNo) is { } quest)
            questManager.HandleQuestEvent(quest.QuestType);
        else if (CanPay(questManager.QuestRenewChargesPrice))
            AskForNewQuest(renewButton, RenewNotYetCompleted);
    }

    private void Refill()
    {
        // Copied before the request, as the field may change before the answer comes. The amount
        // checked, charged and stored is thus the same.
        int price = chargesNeededForRefill;
        if (!CanPay(price)) return;
        // The payment is handed over here because RenewSlot charges only for swaps. Renew passes
        // none, or a swap would be paid twice.
        AskForNewQuest(refillButton, RefillAlreadyCompletedEarlier, pay: () =>
        {
            chargesManager.ConsumeCharges(price);
            refillCost.StoreUsage(price);
        });
    }

    /// <summary>
    /// Having exactly the price is enough, and a free swap passes with 0 charges. On false the
    /// player has already been told and shown the offer, so callers just return.
    /// </summary>
    private bool CanPay(int charges)
    {
        if (chargesManager.TotalCharges >= charges) return true;
        InGameNotificationManagerSingleton.DisplayNotification(LocText.DICE_GAME_PANEL_NOT_ENOUGH_CHARGES_TEXT);
        chargesOffer.Show("Quests");
        return false;
    }

    /// <param name="pay">Once the server has agreed, also when the dialog has been closed by then.</param>
    private void AskForNewQuest(Button button, QuestManager.RenewType renewType, Action? pay = null)
    {
        button.Interactable = false;
        questManager.RenewSlot(slotNo, Answered, () => Refused(LocText.NOTIFICATION_ERROR_COMMON), renewType);

        // RenewSlot calls this for a refusal as well, so the result has to be checked before
        // anything is paid.
        void Answered(RenewSlotResult result, Quest? _)
        {
            if (result != RenewSlotResult.SUCCESS)
            {
                Refused(LocText.NOTIFICATION_QUEST_RENEWFAILED);
                return;
            }
            pay?.Invoke();
            if (!IsDestroyed) SetQuestWithAnimation();
        }

        void Refused(string why)
        {
            if (IsDestroyed) return;
            InGameNotificationManagerSingleton.DisplayNotification(why);
            // The slot still holds what it held, so freeing the button is enough to let the player
            // try again.
            button.Interactable = true;
        }
    }
}
