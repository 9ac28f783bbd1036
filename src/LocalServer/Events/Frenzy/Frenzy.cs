/*
 * Runs an event in which wheel spins earn points and each full bar of points buys one prize: dice
 * while the player lacks some, coins after that. The Spun event of the wheels notes how much a
 * spin can have brought, AddPoints credits what the client reports up to that limit, and ClaimDice
 * or ClaimCoins takes one bar away through EmptyBar. They share one Progress per player on the
 * shelf, tied to an occurrence. When the event ends, an errand pays for the full bars that were
 * left unclaimed.
 */
using DataMainServer;
using DataMainServer.CollectablesService;
using DataMainServer.GameEvents;
using DataMainServer.SpinningFrenzyEvent;
using static DataMainServer.CollectablesService.CollectablesServiceConstants;

namespace LocalServer;

/// <param name="Points">Of each prize, for the paid wheels from this tier up.</param>
public sealed record FrenzyPoints(int MinTier, List<int> Points);

[DataFile("frenzy.json")]
public sealed record FrenzyRules(int MaxPoints, int CoinsIfAllDiceUnlocked, List<int> FreeSpin, FrenzyPoints[] PaidSpins) : IChecked
{
    /// <summary>
    /// A null tier means a free spin. Otherwise the last wheel whose MinTier isn't above the tier
    /// is taken: with wheels from 0, 3 and 6, tier 4 gets the one from 3. Check makes the first
    /// start at 0, so Last finds one for any tier from 0 up.
    /// </summary>
    public List<int> PointsOf(int? paidTier) => paidTier is null ? FreeSpin : PaidSpins.Last(wheel => wheel.MinTier <= paidTier).Points;

    public void Check(DataCheck check)
    {
        // Run divides by MaxPoints, so a zero would throw there.
        check.That(MaxPoints > 0 && CoinsIfAllDiceUnlocked >= 0, nameof(MaxPoints), "the bar needs a length, and no coins below zero");
        check.That(
            PaidSpins is [{ MinTier: 0 }, ..] && PaidSpins.Zip(PaidSpins.Skip(1)).All(pair => pair.First.MinTier < pair.Second.MinTier),
            nameof(PaidSpins), "their tiers rise from 0");
        // The count is tested first because Max throws on an empty list, here and in Start.
        check.That(
            PaidSpins.Select(wheel => wheel.Points).Append(FreeSpin).All(points => points.Count > 0 && points.Max() <= MaxPoints),
            "points", "each wheel needs some, and no spin may fill more than one bar");
    }
}

/// <summary>The spinning frenzy: spins fill a bar, and each full bar is worth dice. What goes beyond it stays for the next.</summary>
public sealed class Frenzy(
    FrenzyRules rules,
    Shelf<Frenzy.Progress> shelf,
    Wheels wheels,
    EventCalendar calendar,
    Collectables collectables,
    Accounts accounts,
    Ledger ledger,
    EventLeftovers leftovers,
    Errands errands) : Feature, ISpinningFrenzyEventServiceHandler<Session>, IErrandRunner<Frenzy.HandOver>
{
    private const GameEventId Kind = GameEventId.SPINNING_FRENZY;

    /// <summary>
    /// Only the kind of wheel is known here, not what the spin hit, so the wheel's largest prize
    /// becomes the limit. A new spin replaces the limit instead of adding to it, so each has to be
    /// reported before the next.
    /// </summary>
    public override void Start() => wheels.Spun += (userId, paidTier) =>
    {
        if (IsRunningFor(userId)) shelf.Put(userId, ProgressOf(userId) with { MostOfLastSpin = rules.PointsOf(paidTier).Max() });
    };

    public override void EventEnded(Occurrence occurrence)
    {
        // The errand carries the Guid because ProgressOf no longer finds this occurrence once it
        // has stopped running.
        if (occurrence.Event == Kind) errands.After(TimeSpan.Zero, new HandOver(occurrence.Guid));
    }

    /// <summary>
    /// Reads the shelf directly, since ProgressOf sees only the running occurrence.
    /// </summary>
    public void Run(HandOver errand, DateTime due)
    {
        foreach (var (userId, progress) in shelf.All().Where(entry => entry.Document.Occurrence == errand.Occurrence))
        {
            // With bars of 100, 250 points make 2 bars and leave 50.
            int bars = progress.Points / rules.MaxPoints;
            if (bars == 0) continue;
            // Only the remainder is stored, so a second run finds no full bar and doesn't pay
            // again.
            shelf.Put(userId, progress with { Points = progress.Points % rules.MaxPoints, Claims = progress.Claims + bars });
            // Each bar gives one missing dice, the lowest tier first, and bars beyond those pay
            // coins: 3 bars with 2 dice lacking give 2 dice and the coins once.
            var dice = LackingDice(userId).Take(bars).Select(static dice => new Prize { Dice = dice.Id }).ToList();
            // The cast makes the product a long, which could overflow an int.
            long coins = (long)rules.CoinsIfAllDiceUnlocked * (bars - dice.Count);
            leftovers.HandOver(userId, coins == 0 ? dice : [.. dice, new Prize { Coins = coins }]);
        }
    }

    /// <summary>
    /// The default for paid spins is the wheel from tier 0, which the list by tiers contains as
    /// well.
    /// </summary>
    public GetStateInfoRes GetStateInfo(Session caller, GetStateInfoReq request) => new()
    {
        UserState = StateOf(caller.UserId),
        EventInfo = new()
        {
            MaxPoints = rules.MaxPoints,
            CoinsIfAllDiceUnlocked = rules.CoinsIfAllDiceUnlocked,
            RewardPointsNormalSpin = rules.FreeSpin,
            DefaultRewardPointsDeluxeSpin = rules.PointsOf(paidTier: 0),
            RewardPointsDeluxeSpinWithMinTiers =
                [
                    .. rules.PaidSpins.Select(
                        wheel => new RewardPointsWithMinWheelTier { MinTier = wheel.MinTier, RewardPoints = wheel.Points }),
                ],
        },
    };

    /// <summary>Adds the points of the last spin, once. The answer has only one status for all refusals.</summary>
    public AddPointsRes AddPoints(Session caller, AddPointsReq request)
    {
        var progress = ProgressOf(caller.UserId);
        // A report of 80 under a limit of 50 counts as 50. Crediting sets the limit to 0, so a
        // repeated report adds nothing.
        int points = Math.Min(request.Points, progress.MostOfLastSpin);
        bool isAdded = points > 0 && IsRunningFor(caller.UserId);
        if (isAdded) shelf.Put(caller.UserId, progress with { Points = progress.Points + points, MostOfLastSpin = 0 });
        // StateOf reads the shelf again, so the answer includes the points just stored.
        return new() { Result = isAdded ? AddPointsResult.SUCCESS : AddPointsResult.EVENT_NOT_ACTIVE, UserState = StateOf(caller.UserId) };
    }

    /// <summary>Gives dice for a full bar: any of the lowest tier from which the player lacks some.</summary>
    public ClaimDiceRes ClaimDice(Session caller, ClaimDiceReq request)
    {
        // The order matters: dice already owned get their own status instead of the refusal, and
        // EmptyBar comes last so that a bar is spent only on dice that qualify. On an empty list
        // Exists is false without reading lacking[0].
        var result = collectables.Owns(caller.UserId, DiceCollectablesId, request.DiceId) ? ClaimResult.DICE_ALREADY_UNLOCKED
            : LackingDice(caller.UserId) is var lacking && lacking.Exists(dice => dice.Id == request.DiceId && dice.Tier == lacking[0].Tier)
                ? EmptyBar(caller.UserId)
                : throw new Refusal("These dice are not the prize");
        if (result == ClaimResult.SUCCESS) collectables.GiveCards(caller.UserId, new ItemCards(DiceCollectablesId, request.DiceId));
        return new() { Result = result, UserState = StateOf(caller.UserId) };
    }

    public ClaimCoinsRes ClaimCoins(Session caller, ClaimCoinsReq request)
    {
        // Mirrors ClaimDice: coins are the prize only when no drawn dice are missing.
        if (LackingDice(caller.UserId).Count > 0) throw new Refusal("The prize is dice");
        var result = EmptyBar(caller.UserId);
        // With too few points the ledger is given 0 and the answer says 0 coins.
        long coins = result == ClaimResult.SUCCESS ? rules.CoinsIfAllDiceUnlocked : 0;
        ledger.GiveCoins(caller.UserId, coins, CoinChangeReason.GAMEEVENT_BONUS_REWARD);
        return new() { Result = result, ClaimedCoins = coins, UserState = StateOf(caller.UserId) };
    }

    public SetPointsRes DEBUG_SetPoints(Session caller, SetPointsReq request)
    {
        // Only the points change; the claims and the limit of the last spin stay.
        shelf.Put(caller.UserId, ProgressOf(caller.UserId) with { Points = Math.Clamp(request.Points, 0, Ledger.MostOfAKind) });
        return new() { UserState = StateOf(caller.UserId) };
    }

    private bool IsRunningFor(string userId) => calendar.IsRunningFor(accounts.Get(userId), Kind);

    /// <summary>
    /// Takes one bar and keeps the surplus: 130 points with bars of 100 leave 30 and add one claim.
    /// With too few points nothing is stored.
    /// </summary>
    private ClaimResult EmptyBar(string userId)
    {
        var progress = ProgressOf(userId);
        if (progress.Points < rules.MaxPoints) return ClaimResult.NOT_ENOUGH_POINTS;
        shelf.Put(userId, progress with { Points = progress.Points - rules.MaxPoints, Claims = progress.Claims + 1 });
        return ClaimResult.SUCCESS;
    }

    /// <summary>The dice that the player lacks, the lowest tier first.</summary>
    private List<CatalogueItem> LackingDice(string userId) =>
    [
        .. ItemCatalogue.Of(DiceCollectablesId).Where(dice => dice.IsDrawn)
            .ExceptBy(collectables.Collected(userId, DiceCollectablesId), dice => dice.Id).OrderBy(dice => dice.Tier),
    ];

    private Progress ProgressOf(string userId)
    {
        string? running = calendar.Running(Kind)?.Guid;
        // Progress of an earlier occurrence counts as none, so each event starts at 0 without any
        // clearing. Reading doesn't remove the old entry, which lets Run still find it.
        return shelf.Find(userId) is { } stored && stored.Occurrence == running ? stored : new Progress(running);
    }

    private SpinningFrenzyUserState StateOf(string userId)
    {
        var progress = ProgressOf(userId);
        return new() { Points = progress.Points, ClaimRewardCount = progress.Claims };
    }

    [StoredAs("Frenzy.HandOver")]
    public sealed record HandOver(string Occurrence);

    /// <param name="MostOfLastSpin">What the last spin can have brought; 0 once it is reported.</param>
    [StoredAs("Frenzy.Progress")]
    public sealed record Progress(string? Occurrence, int Points = 0, int Claims = 0, int MostOfLastSpin = 0);
}
