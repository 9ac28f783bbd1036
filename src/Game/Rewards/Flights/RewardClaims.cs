using Engine;
using Externals;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>Which counters a claim concerns.</summary>
[Flags]
public enum Counters { None = 0, Coins = 1, Charges = 2, Both = Coins | Charges }

/// <summary>
/// The one way to get something from the server and show it: the counters wait, the reward flies, and no ending leaves one frozen.
/// <code>claims.Ask(this, server.Quests.Claim(request), (answer, claim) => claim.Fly(answer.Reward, button.Rect), ShowFailure);</code>
/// </summary>
public sealed class RewardClaims(EarningAnimatorManager earnings, EarningKinds kinds, TrophyEarningAnimator trophies)
{
    /// <summary>Pauses the counters for the time of a call that was just made.</summary>
    /// <param name="owner">Once it is gone, the counters are free and neither callback runs. The call itself goes on.</param>
    /// <param name="call">Without a target and without handlers.</param>
    /// <param name="onAnswer">Starts the flights. Counters that get none are released when it returns.</param>
    /// <param name="onFailed">The counters are released by then.</param>
    /// <param name="counters">Those that the answer may change.</param>
    public void Ask<TAnswer>(
        Component owner, RpcCall<TAnswer> call, Action<TAnswer, RewardClaim> onAnswer, Action? onFailed = null,
        Counters counters = Counters.Both)
    {
        var claim = Begin(owner, counters);
        call.NotSettingTargetOnPurpose()
            .OnComplete(answer =>
            {
                using (claim)
                {
                    if (owner.Exists()) onAnswer(answer, claim);
                }
            })
            .OnFailed(() =>
            {
                claim.Release();
                if (owner.Exists()) onFailed?.Invoke();
            });
    }

    /// <summary>Pauses the counters for what takes longer than a call: a wheel that spins first, several calls in a row.</summary>
    /// <param name="owner">When its object is switched off or destroyed, the counters are released by themselves.</param>
    /// <param name="counters">Those that may change.</param>
    public RewardClaim Begin(Component owner, Counters counters = Counters.Both) => new(
        earnings.Hold(kinds.Coins, owner, pauses: counters.HasFlag(Counters.Coins)),
        earnings.Hold(kinds.Charges, owner, pauses: counters.HasFlag(Counters.Charges)),
        trophies);
}
