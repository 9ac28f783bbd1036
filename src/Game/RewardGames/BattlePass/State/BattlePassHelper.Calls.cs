/*
 * Sends claims and earned points to the server and stores the progress that comes back. Both forms
 * of ClaimReward end in Apply, but only the one with callbacks holds back a second claim while the
 * first is open. Earned points go through Report, which sends itself again on failure for as long
 * as a season runs and the user is the same.
 */
using DataMainServer.BattlePassService;
using DataMainServer.GameEvents;
using Engine;
using Externals;
using Zuvo.NetworkRpc;

namespace Game;

public sealed record ClaimData(ClaimRewardRes Reward, int LevelNumber, bool IsPaidPass);

public sealed partial class BattlePassHelper
{
    /// <summary>
    /// Belongs to the callback form of ClaimReward; the form that returns a distributor neither
    /// reads nor sets it.
    /// </summary>
    private bool isClaimInFlight;

    /// <summary>
    /// Any number but 2 and 3, so also 0 or 4, counts as the first challenge.
    /// </summary>
    public static int GetPassPointsForChallengeCompletion(int challengeNumber) => challengeNumber switch
    {
        2 => FirebaseRemote.Int(FirebaseRemoteKeys.BP_PointsChallenge2, 200),
        3 => FirebaseRemote.Int(FirebaseRemoteKeys.BP_PointsChallenge3, 300),
        _ => FirebaseRemote.Int(FirebaseRemoteKeys.BP_PointsChallenge1, 100),
    };

    /// <summary>One at a time: while one is on its way, another does nothing. The answer counts also when the target has gone.</summary>
    public void ClaimReward(int level, PassType passType, Action<ClaimData>? onComplete, Action? onFailed, EngineObject? target)
    {
        if (isClaimInFlight) return;
        isClaimInFlight = true;
        mainServer.BattlePassService.ClaimReward(new ClaimRewardReq { LevelToClaim = level, PassType = passType })
            .NotSettingTargetOnPurpose()
            .OnComplete(answer =>
            {
                // Cleared before Apply, so that onComplete can already start the next claim.
                isClaimInFlight = false;
                Apply(answer, level, passType, CallbackWithTarget.Create(onComplete, target).Invoke);
            })
            .OnFailed(() =>
            {
                isClaimInFlight = false;
                CallbackWithTarget.Create(onFailed, target).Invoke();
            });
    }

    /// <summary>For the choice between a reward and its double.</summary>
    public RpcEventDistributor<ClaimData> ClaimReward(int level, PassType passType, bool watchedAd)
    {
        var result = new RpcEventDistributor<ClaimData>(new(), new());
        mainServer.BattlePassService.ClaimReward(new ClaimRewardReq { LevelToClaim = level, PassType = passType, WatchedAd = watchedAd })
            .Insistently()
            .OnComplete(answer => Apply(answer, level, passType, result.OnSuccess.Trigger))
            .OnFailed(result.OnFailed.Trigger);
        return result;
    }

    /// <param name="points">Before the boost.</param>
    public void EarnPoints(int points)
    {
        if (!events.IsEventActive(GameEventId.BATTLE_PASS) || (!DidPurchaseBoost() && AreAllStandardPassPointsCollected())) return;
        // The cast cuts off the fraction, and Max keeps a factor below 1 from taking points away:
        // 15 points become 22 at 1.5 and stay 15 at 0.5.
        int multiplied = Math.Max(points, (int)((pass.UserInfo?.PointEarningMultiplier ?? 1) * points));
        Report(new EarnPointsReq { Points = multiplied, AllowInfiniteLevelUps = true }, user.UserRepData?.UserId);
    }

    /// <summary>Until it is answered. The server knows a repeat, and counts it once.</summary>
    private void Report(EarnPointsReq report, string? userId) => mainServer.BattlePassService.EarnPoints(report)
        .Insistently()
        .OnComplete(answer => pass.Set(answer.UserInfo))
        .OnFailed(() =>
        {
            // userId is the one from the first sending, so points earned under one account are not
            // repeated under another.
            if (pass.RunningSeason is not null && userId == user.UserRepData?.UserId) Report(report, userId);
        });

    /// <summary>
    /// The progress is stored before onComplete runs, so the callback, and whoever listens to the
    /// pass, already sees the new level and claims.
    /// </summary>
    private void Apply(ClaimRewardRes answer, int level, PassType passType, Action<ClaimData> onComplete)
    {
        bool isPaid = passType == PassType.PAID;
        pass.Set(answer.UserInfo);
        onComplete(new ClaimData(answer, level, isPaid));
        Analytics.Event(isPaid ? "BattlePass_PaidRewardClaim" : "BattlePass_FreeRewardClaim", new() { ["Level"] = level });
    }
}
