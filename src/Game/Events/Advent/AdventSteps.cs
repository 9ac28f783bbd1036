using DataMainServer.KeyGameEvent;
using DataMainServer.PersistentNotifications;
using Zuvo.Localization;

namespace Game;

/// <summary>What the advent calendar still owes the player when he enters the menu.</summary>
public static class AdventSteps
{
    public static void ShowWonDice(MenuEntry entry)
    {
        if (entry.Get<KeyGameEvent>() is not { HasUnlockedDiceCache: true, UnlockedDiceId: var diceId } advent) return;
        advent.ClearUnlockedDiceCache();
        entry.Queue.AddDialog(entry.Dialog<DicePurchaseReceivedDialog>(
            DicePurchaseReceivedDialog.Path,
            dialog => dialog.Set(diceId, LocText.WINTER_CALENDAR_DICE_EARNED, onShown: null, showCloseButton: true)));
    }

    public static void RepeatDoubledOpening(MenuEntry entry)
    {
        var owed = entry.Get<WatchAdToDoubleDialogStateCacher>();
        if (!owed.Has<OpenLockRes>()) return;
        entry.Queue.AddAction(owed.HandleAdWatchedIfHasTickets<OpenLockRes>);
        entry.Queue.AddDelay(2);
    }

    public static void HandOverGiftboxes(MenuEntry entry)
    {
        foreach (var box in entry.Notifications(PersistentNotificationType.KeyEventReward))
        {
            entry.Queue.AddDialog(
                entry.Dialog<RewardGiftboxDialog>(RewardGiftboxDialog.Path, dialog => dialog.Set(box, LocText.YOU_GOT_WINTER_GITBOX)));
        }
    }
}
