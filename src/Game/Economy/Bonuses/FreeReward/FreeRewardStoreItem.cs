using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The store's gift of the period.</summary>
public sealed class FreeRewardStoreItem : FreeStoreItem
{
    [Inject] private readonly FreeRewardsInfoRepresentation freeRewards = null!;
    [Inject] private readonly RewardClaims claims = null!;
    [Inject] private readonly EarningAnimations animations = null!;
    private bool isWaitingForClaimResponse;

    protected override TimeSpan? WaitLeft => freeRewards.CanClaim() ? null : freeRewards.GetTimeToReset();

    protected override (long Coins, int Charges) Reward => freeRewards.FreeRewardsInfo is not { } info ? default
        : freeRewards.IsOutDated() ? (info.NextCoins, info.NextCharges)
        : (info.CurrentCoins, info.CurrentCharges);

    public static ScreenObject Build() => new FreeRewardStoreItem().Card(Things.Gift, LocText.CLAIM_BUTTON);

    protected override void Claim()
    {
        if (isWaitingForClaimResponse) return;
        isWaitingForClaimResponse = true;
        var claim = claims.Begin(this);
        freeRewards.ClaimFreeReward(answer =>
        {
            claim.FlyCoins(answer.EarnedCoins, Rect, animations.LargeRectCoinsAnimation);
            claim.FlyCharges(answer.ClaimedDiceChargesAfterFreeLimit, Rect, answer.EarnedCharges);
            End();
        }, End, this);

        void End()
        {
            claim.Release();
            isWaitingForClaimResponse = false;
        }
    }
}
