/*
 * Tracks what each player has collected in each kind of event, and pays the tiers reached.
 * EarnItems limits the client's report by what the games allow and passes it to Add, which applies
 * the daily and total limits. ClaimReward pays one stage on request; when an event ends,
 * EventEnded leaves an errand whose Run hands over the stages nobody claimed. Progress records are
 * replaced as a whole through Put, and ProgressOf decides whether a stored one still applies to
 * the running occurrence and to today.
 */
using DataMainServer;
using DataMainServer.CollectForRewardsEvent;
using DataMainServer.GameEvents;

namespace LocalServer;

/// <summary>Hearts, candy canes, eggs, hypergammon wins and the points of rolls: what is collected, and which tiers are paid.</summary>
public sealed class CollectingEvents(
    CollectingRules rules,
    Shelf<CollectingEvents.Collected> shelf,
    EventCalendar calendar,
    PlayedGames games,
    Accounts accounts,
    Ledger ledger,
    EventLeftovers leftovers,
    Outbox outbox,
    Errands errands,
    ServerClock clock) : Feature, ICollectForRewardsEventServiceHandler<Session>, IErrandRunner<CollectingEvents.HandOver>
{
    /// <summary>Adds points, as far as the day's limit and the last tier allow.</summary>
    /// <returns>Whether anything was added.</returns>
    public bool Add(string userId, GameEventId kind, int points)
    {
        var (rule, progress) = (RuleOf(kind), ProgressOf(userId, kind));
        // Whichever is smallest wins. For 50 points with 20 left today and 10 left to the last
        // tier, 10 are added.
        int added = Math.Min(points, Math.Min(rule.DailyLimit - progress.Today, rule.TotalLimit - progress.Total));
        // Zero or negative points end here too, so Add can't lower a total.
        if (added <= 0 || RunningFor(userId, kind) is null) return false;
        Put(userId, kind, progress with { Total = progress.Total + added, Today = progress.Today + added });
        return true;
    }

    public override void EventEnded(Occurrence occurrence)
    {
        // The errand carries the Guid, so Run can tell this occurrence from another of the same
        // kind.
        if (rules.Of(occurrence.Event) is not null) errands.After(TimeSpan.Zero, new HandOver(occurrence.Event, occurrence.Guid));
    }

    public void Run(HandOver errand, DateTime due)
    {
        var rule = RuleOf(errand.Event);
        foreach (var (userId, collected) in shelf.All())
        {
            // The stored record is read directly, because ProgressOf looks at the running
            // occurrence and would show an ended one as empty.
            if (collected.ByEvent.GetValueOrDefault(errand.Event) is not { } progress || progress.Occurrence != errand.Occurrence) continue;
            // If the total reaches stages 0 to 3 and the player claimed 0 and 2, then 1 and 3 are
            // left to pay.
            var stages = rule.StagesWithin(progress.Total).Except(progress.Claimed).ToList();
            if (stages.Count == 0) continue;
            // The stages are marked as claimed before they are handed over, so a second run finds
            // none left.
            Put(userId, errand.Event, progress with { Claimed = [.. progress.Claimed, .. stages] });
            leftovers.HandOver(userId, stages.ConvertAll(stage => rule.TierOf(stage)!.Prize));
        }
    }

    public GetUserStateRes GetUserState(Session caller, GetUserStateReq request) =>
        new() { UserState = StateOf(caller.UserId, request.GameEvent) };

    /// <summary>Adds what the client reports. The answer has only one status for all refusals.</summary>
    public EarnItemsRes EarnItems(Session caller, EarnItemsReq request)
    {
        // For a believed session the report skips the check against played games, but Add's limits
        // still hold.
        int points = caller.IsBelieved ? request.Points : Earned(caller.UserId, request.GameEvent, request.Points);
        bool isAdded = Add(caller.UserId, request.GameEvent, points);
        return new()
        {
            Result = isAdded ? EarnItemResult.SUCCESS : EarnItemResult.DAILY_LIMIT_REACHED,
            UserState = StateOf(caller.UserId, request.GameEvent),
        };
    }

    /// <summary>Pays a tier that was reached, by the server's own table.</summary>
    public ClaimRewardRes ClaimReward(Session caller, ClaimRewardReq request)
    {
        var (userId, kind, stage) = (caller.UserId, request.GameEvent, request.RewardStage);
        var progress = ProgressOf(userId, kind);
        // Thresholds go on rising over the rounds: with tiers at 10 and 30, stage 2 is the first
        // tier again and needs 40 points. An unknown stage, one not reached and one already
        // claimed get the same failed answer, without an exception.
        if (RuleOf(kind).TierOf(stage) is not { } tier || progress.Total < tier.Threshold || progress.Claimed.Contains(stage))
            return new() { ClaimSucceeded = false, UserState = StateOf(userId, kind), ExtraRewards = new() };

        // Stored before the prize is given, so a repeated claim is refused and the state in the
        // answer already includes this stage.
        Put(userId, kind, progress with { Claimed = [.. progress.Claimed, stage] });
        // The client opens a scratch card upon the answer, and must hold its ticket by then.
        var given = tier.Prize.ScratchCards.Count > 0 ? outbox.Ahead(Give) : Give();
        return new()
        {
            ClaimSucceeded = true,
            UserState = StateOf(userId, kind),
            ExtraRewards = new() { WildCardRewards = tier.Prize.WildCard ? given.WildCardRewards : null },
        };

        DataMainServer.ClaimableReward.ClaimRewardRes Give() => ledger.Give(userId, tier.Prize, CoinChangeReason.GAMEEVENT_BONUS_REWARD);
    }

    /// <summary>Of the reported points, as many as the player's games can have brought.</summary>
    private int Earned(string userId, GameEventId kind, int points)
    {
        var rule = RuleOf(kind);
        // Points below 1 must be turned away before the Clamp below, which throws when its upper
        // bound is under 0.
        if (points < 1 || RunningFor(userId, kind) is not { } running) return 0;
        // For rolls, the report is cut to what the games allow beyond the total so far: if they
        // allow 120 and 100 are counted, a report of 50 yields 20. For wins, one suitable win
        // yields one item, whatever number was reported.
        return rule.MostPerRoll > 0
            ? (int)Math.Clamp(games.MostPointsIn(userId, running, rule.MostPerRoll) - ProgressOf(userId, kind).Total, 0, points)
            : games.UseWin(userId, running, win => !rule.InOwnRooms || win.Room.Event == kind) is null ? 0 : 1;
    }

    private CollectingRule RuleOf(GameEventId kind) => rules.Of(kind) ?? throw new Refusal("Nothing is collected in this event");

    private Occurrence? RunningFor(string userId, GameEventId kind) =>
        calendar.IsRunningFor(accounts.Get(userId), kind) ? calendar.Running(kind) : null;

    /// <summary>A player's progress in the running occurrence, with what he has collected today.</summary>
    private Progress ProgressOf(string userId, GameEventId kind)
    {
        // The Guid is null while no such event runs. A record from an ended occurrence then
        // doesn't match, and the progress reads as empty.
        var (running, today) = (calendar.Running(kind)?.Guid, clock.Now.Date);
        var stored = shelf.Of(userId).ByEvent.GetValueOrDefault(kind);
        // Another occurrence starts from nothing, the same day is used as stored, and a new day
        // clears only Today while the total and the claims remain. The result reaches the shelf
        // only if a caller puts it there.
        return stored is null || stored.Occurrence != running ? new Progress(running, Total: 0, today, Today: 0, Claimed: [])
            : stored.Day == today ? stored
            : stored with { Day = today, Today = 0 };
    }

    private void Put(string userId, GameEventId kind, Progress progress) =>
        shelf.Change(userId, collected => collected.ByEvent[kind] = progress);

    private EventUserState StateOf(string userId, GameEventId kind)
    {
        var progress = ProgressOf(userId, kind);
        return new() { TotalCollectedItems = progress.Total, DailyCollectedItems = progress.Today, ClaimedRewardStages = progress.Claimed };
    }

    /// <summary>
    /// Today belongs to Day and means nothing on another date, so read it through ProgressOf.
    /// Claimed holds stages counted from 0 across all rounds.
    /// </summary>
    public sealed record Progress(string? Occurrence, int Total, DateTime Day, int Today, List<int> Claimed);

    [StoredAs("CollectingEvents.HandOver")]
    public sealed record HandOver(GameEventId Event, string Occurrence);

    [StoredAs("CollectingEvents.Collected")]
    public sealed class Collected
    {
        public Dictionary<GameEventId, Progress> ByEvent { get; set; } = [];
    }
}
