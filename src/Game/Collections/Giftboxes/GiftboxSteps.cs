using DataMainServer.PersistentNotifications;
using Engine;
using Externals;

namespace Game;

/// <summary>What the giftboxes have left over for the next entry into the menu.</summary>
public static class GiftboxSteps
{
    public static void FinishExtraCard(MenuEntry entry)
    {
        int tickets = entry.Get<TicketCache>().Count(GiftboxManager.ExtraRewardsTicket);
        if (tickets == 0) return;
        LogUtil.Log($"StartSequence handled extra rewards ticket. Tickets: {tickets}");
        entry.Queue.AddDialog(entry.Dialog<GiftboxExtraRewardsDialog>(GiftboxExtraRewardsDialog.Path, dialog =>
            dialog.TryClaimRewards(
                entry.Services.TryResolve<Button>(out var diceButton, OpenCollectionsButton.TileId) ? diceButton.Rect : null)));
    }

    public static void OpenWaitingBoxes(MenuEntry entry)
    {
        if (!entry.Get<GiftboxManager>().HasTicket || entry.BattlePassRewardsCancelled) return;
        LogUtil.Log("StartSequence giftbox ticket received.");
        bool receivedDice = entry.Notifications(PersistentNotificationType.DiceReceived).Count > 0;
        entry.Queue.AddDialog(() => entry.Get<MainMenuGiftboxTicketHandler>().OpenAny(showPostOpeningDialogs: !receivedDice));
    }
}
