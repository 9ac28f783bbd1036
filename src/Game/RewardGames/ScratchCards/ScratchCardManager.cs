using DataMainServer.ScratchCardService;
using Externals;

namespace Game;

/// <summary>What the tiers of scratch cards cost and bring, and the free one.</summary>
public sealed class ScratchCardManager(ScratchCardRepresentation cards, MainServerConnection mainServer)
{
    public const int FreeTier = 0;

    public IReadOnlyList<PriceStep> PriceStepList => cards.FullInfo?.TiersInfo?.PriceStepsForTiers ?? [];

    public int CurrentTier => cards.CurrentTier;

    /// <summary>Of a tier that the list has.</summary>
    public long GetMaxCoinPrizeForTier(int tier) => (tier == FreeTier ? 1 : PriceStepList[tier].Multiplier)
        * (cards.FullInfo?.TiersInfo?.BaseRewardsList?.Max(static prize => (long?)prize.Coins) ?? 0);

    /// <summary>Succeeds without a ticket when this event's free card was had already. One that is held isn't asked for again.</summary>
    public void ClaimTier0Ticket(Action onSuccess, Action onFailed)
    {
        if (cards.GetTickets(FreeTier) > 0)
        {
            onFailed();
            return;
        }
        mainServer.ScratchCardService.ClaimTier0Ticket(new ClaimTier0TicketReq()).NotSettingTargetOnPurpose()
            .OnComplete(answer =>
            {
                cards.Set(answer.UserScratchCardInfo);
                onSuccess();
            })
            .OnFailed(() =>
            {
                LogUtil.LogError("_mainServerConnection.ScratchCardService.ClaimTier0Ticket failed");
                onFailed();
            });
    }

    public void DEBUGSetTier(int tier, Action? onDone) =>
        mainServer.ScratchCardService.DEBUG_SetTier(new DEBUG_SetTierReq { Tier = Math.Clamp(tier - 1, 0, 6) }).NotSettingTargetOnPurpose()
            .OnComplete(answer =>
            {
                cards.Set(answer.UserScratchCardInfo);
                onDone?.Invoke();
            })
            .OnFailed(static () => LogUtil.LogError("_mainServerConnection.ScratchCardService.DEBUG_SetTier failed"));
}
