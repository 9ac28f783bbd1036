using DataMainServer.GameEvents;
using DataMainServer.PiggySecretPrizeEvent;
using Externals;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>While its event runs, a broken piggy has a smaller one inside. Only the menu has one of these.</summary>
public sealed class SecretPiggyRewardsClaimer(
    MainServerConnection mainServer, GameEventsManager events, SequenceRunner queue, DialogManager dialogs)
{
    public void TryHandlePurchase(long declaredEarnedCoins, Action onSuccess, Action onFailed)
    {
        if (!events.IsEventActive(GameEventId.PIGGY_SECRET_PRIZE))
        {
            onFailed();
            return;
        }
        mainServer.PiggySecretPrizeEventService.GetReward(new GetRewardReq { EarnedPiggyCoins = declaredEarnedCoins })
            .NotSettingTargetOnPurpose().DelayUntilAuthenticated().RetryUponFailure(TimeSpan.FromSeconds(2))
            .OnComplete(prize =>
            {
                LogUtil.Log($"Successfully got piggy res. Coins: {prize.Coins}, Giftbox: {prize.ContainsGiftbox}");
                // The prize is paid also when the player has left the menu meanwhile.
                if (prize.Coins < 1 || queue.IsDestroyed) return;
                queue.InsertDialog(0, () => PiggyBankBreakingDialog.Open(dialogs, PiggyBankBreakingDialog.SecretPath, prize.Coins));
                onSuccess();
            })
            .OnFailed(() =>
            {
                LogUtil.LogError("ServicePiggySecretPrizeEventService.GetReward rpc failed.");
                if (!queue.IsDestroyed) onFailed();
            });
    }
}
