using DataMainServer.HourlyBonus;
using Engine;
using Externals;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>Sends the claim of the hourly bonus, and remembers the adverts that were watched for one that hasn't succeeded yet.</summary>
public sealed class HourlyBonusClaim(MainServerConnection mainServer, BonusInfoRepresentation bonusInfo)
{
    public const string TicketsKey = "HOURLY_BONUS_TICKETS_KEY";

    public int Tickets
    {
        get => ZuvoPlayerPrefs.GetInt(TicketsKey);
        set
        {
            ZuvoPlayerPrefs.SetInt(TicketsKey, value);
            ZuvoPlayerPrefs.Save();
        }
    }

    public void ClaimBonus(bool multiplyReward, Action<ClaimBonusRes> onComplete, Action onFail, EngineObject target) =>
        mainServer.HourlyBonusService.ClaimBonus(new ClaimBonusReq { BonusMultiplier = multiplyReward ? bonusInfo.BonusMultiplier : 1 })
            .SetTarget(target).SetTimeout(20).DelayUntilAuthenticated().RetryUponFailure(TimeSpan.FromSeconds(1))
            .OnComplete(answer =>
            {
                if (answer.Result == ClaimBonusResult.SUCCESS && multiplyReward && Tickets > 0) Tickets--;
                onComplete(answer);
            })
            .OnFailed(() =>
            {
                LogUtil.LogError("Failed to claim bonus");
                onFail();
            });
}
