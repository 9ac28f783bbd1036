using DataMainServer.FreeRewards;
using Engine;
using Externals;

namespace Game;

/// <summary>The store's free reward as the server last told it.</summary>
public sealed class FreeRewardsInfoRepresentation(MainServerConnection mainServer, ChargesManager chargesManager)
{
    public event Action? OnInfoChanged;

    public FreeRewardsInfo? FreeRewardsInfo { get; private set; }

    /// <summary>What the next watched advert brings.</summary>
    public long AdvertCoins => FreeRewardsInfo?.NextWatchRewardedAdCoins ?? 0;

    public void SetFreeRewardsInfo(FreeRewardsInfo? info)
    {
        FreeRewardsInfo = info;
        OnInfoChanged?.Invoke();
    }

    public bool CanClaim() => FreeRewardsInfo is { } info && (info.CanClaim || IsOutDated());

    /// <summary>A new period has begun, of which the server hasn't spoken yet.</summary>
    public bool IsOutDated() => GetTimeToReset() < TimeSpan.Zero;

    public TimeSpan GetTimeToReset() => FreeRewardsInfo is { } info ? new(info.ResetTimeUTCTicks - TimeGetter.UtcNow.Ticks) : TimeSpan.Zero;

    /// <summary>The callbacks run only while their target exists.</summary>
    public void ClaimFreeReward(Action<ClaimFreeRewardRes> onComplete, Action onFail, EngineObject target)
    {
        var complete = CallbackWithTarget.Create(onComplete, target);
        var fail = CallbackWithTarget.Create(onFail, target);
        chargesManager.RunAfterReportingConsumedCharges(() => mainServer.FreeRewardsService.ClaimFreeReward(new ClaimFreeRewardReq())
            .NotSettingTargetOnPurpose()
            .OnComplete(answer =>
            {
                var info = answer.RewardsInfo;
                Analytics.Event("FreeStoreRewardClaimed", new() { ["Coins"] = info?.CurrentCoins ?? 0, ["Charges"] = info?.CurrentCharges ?? 0 });
                SetFreeRewardsInfo(info);
                complete.Invoke(answer);
            })
            .OnFailed(fail.Invoke), fail.Invoke, target);
    }
}
