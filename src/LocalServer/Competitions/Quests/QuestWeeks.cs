using DataMainServer;
using DataMainServer.ClaimableReward;
using DataMainServer.WeeklyQuestsProgression;

namespace LocalServer;

/// <summary>Counts a week's claimed quests, and grants each step of the track with the claim that reaches it.</summary>
public sealed class QuestWeeks(
    QuestRules rules, Shelf<QuestWeeks.Tally> shelf, QuestDealer dealer, Accounts accounts, Ledger ledger, ServerClock clock)
    : Feature, IWeeklyQuestsProgressionServiceHandler<Session>
{
    private const CoinChangeReason Reason = CoinChangeReason.QUEST_WEEKLY_PROGRESSION;
    private const int GiftboxTier = 2;

    private int Week => TournamentRules.WeekAt(clock.Now);

    /// <returns>What the step that was reached has paid; null between the steps.</returns>
    public Reward? CountClaim(string userId)
    {
        int claims = ClaimsOf(userId) + 1;
        shelf.Put(userId, new Tally(Week, claims));
        if (Array.Find(rules.Week, step => step.Claims == claims) is not { } reached) return null;
        var prize = PrizeOf(reached, userId);
        ledger.Give(userId, prize, Reason);
        return prize.ToReward(Reason);
    }

    public WeeklyQuestsState StateOf(string userId) => new()
    {
        PointsUserHas = ClaimsOf(userId),
        NextResetTimeTicksUtc = TournamentRules.EndOf(Week).Ticks,
        QuestRewards =
        [
            .. rules.Week.Select(step => new QuestReward
            {
                QuestCountRequired = step.Claims, Reward = PrizeOf(step, userId).ToReward(Reason),
            }),
        ],
    };

    public GetWeeklyQuestsStateRes GetWeeklyQuestsState(Session caller, GetWeeklyQuestsStateReq request) =>
        new() { State = StateOf(caller.UserId) };

    public DEBUG_SetQuestWeeklyPointsRes DEBUG_SetQuestWeeklyPoints(Session caller, DEBUG_SetQuestWeeklyPointsReq request)
    {
        shelf.Put(caller.UserId, new Tally(Week, Math.Clamp(request.PointsToSet, 0, Ledger.MostOfAKind)));
        return new() { State = StateOf(caller.UserId) };
    }

    public DEBUG_ResetQuestWeeklyRewardsRes DEBUG_ResetQuestWeeklyRewards(Session caller, DEBUG_ResetQuestWeeklyRewardsReq request)
    {
        shelf.Remove(caller.UserId);
        return new() { State = StateOf(caller.UserId) };
    }

    private int ClaimsOf(string userId) => shelf.Find(userId) is { } tally && tally.Week == Week ? tally.Claims : 0;

    private Prize PrizeOf(WeeklyQuestStep step, string userId) => step.Giftboxes > 0
        ? new() { Giftboxes = { [GiftboxTier] = step.Giftboxes } }
        : new() { Coins = dealer.CoinsFor(step.Stakes, accounts.Get(userId).Level) };

    [StoredAs("QuestWeeks.Tally")]
    public sealed record Tally(int Week, int Claims);
}
