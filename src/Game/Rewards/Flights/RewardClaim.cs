using System.Numerics;
using DataMainServer.ClaimableReward;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// The paused counters of one claim. Each takes one flight, which releases it on landing; a sum of 0 releases it at once. Flights
/// start from the middle of the rectangle that is given, and outlive it.
/// </summary>
public sealed class RewardClaim : IDisposable
{
    private readonly CounterHold coins, charges;
    private readonly TrophyEarningAnimator trophies;

    internal RewardClaim(CounterHold coins, CounterHold charges, TrophyEarningAnimator trophies) =>
        (this.coins, this.charges, this.trophies) = (coins, charges, trophies);

    /// <summary>All of a reward that can fly.</summary>
    public void Fly(Reward? reward, RectTransform from, Template? coinAnimation = null)
    {
        FlyCoins(reward?.CoinReward?.CoinAmount ?? 0, from, coinAnimation);
        FlyCharges(reward?.Charges ?? 0, from);
        FlyTrophy(reward?.Trophy, from);
    }

    public void FlyCoins(long amount, RectTransform from, Template? animation = null, Action? onDone = null) =>
        coins.Earn(amount, Middle(from), animation, onDone);

    /// <param name="amount">What was credited.</param>
    /// <param name="from">Where they set out.</param>
    /// <param name="totalEarned">What was earned before the limit cut it: the rest bounces off.</param>
    /// <param name="onDone">The counter shows the new sum.</param>
    public void FlyCharges(long amount, RectTransform from, int totalEarned = 0, Action? onDone = null) =>
        charges.Earn(amount, Middle(from), animation: null, onDone, totalEarned);

    /// <summary>Does nothing without an id.</summary>
    public void FlyTrophy(string? trophyId, RectTransform from)
    {
        if (!string.IsNullOrEmpty(trophyId)) trophies.EarnedTrophy(trophyId, Middle(from));
    }

    public void SpendCoins(long amount, RectTransform to, Template? animation = null, Action? onDone = null) =>
        coins.Spend(amount, Middle(to), animation, onDone);

    /// <summary>Lets the counters to which nothing flies show the real sums.</summary>
    public void Release()
    {
        coins.Release();
        charges.Release();
    }

    void IDisposable.Dispose() => Release();

    private static Vector2 Middle(RectTransform place) => RectTransformUtils.GetRectCenterScreenPosition(place);
}
