/*
 * Keeps players' progress on a season's track: reported points, claims, purchases and the
 * hand-over after the end. Methods get a progress through ProgressOf, which also moves a player to
 * a new season, change it, and must then put it on the shelf. Finished games and claimed quests
 * give no points themselves; they set allowances that a later EarnPoints uses up. Deliver relies
 * on Judge having approved the sale. Unclaimed rewards go through Settle, called by the errand
 * after a season, by a change of season or by a late purchase.
 */
using DataMainServer;
using DataMainServer.Auth;
using DataMainServer.BattlePassService;
using DataMainServer.CollectablesService;
using DataMainServer.GameEvents;
using DataMainServer.InAppPurchase;
using DataMainServer.PersistentNotifications;

namespace LocalServer;

/// <summary>The season's track: points, claims, the ticket and the boost, and what is left over at the end.</summary>
public sealed class BattlePass(
    PassRules rules,
    PassSeasons seasons,
    Shelf<PassProgress> shelf,
    Shelf<PassProgress.Earlier> earlier,
    Accounts accounts,
    Ledger ledger,
    Collectables collectables,
    Notifications notifications,
    ProductList products,
    Quests quests,
    EntryTickers ticker,
    Sessions sessions,
    Errands errands,
    Random luck) : Feature, IBattlePassServiceHandler<Session>, ISeller, IErrandRunner<BattlePass.HandOver>
{
    private const string Channel = "battlePassRewardClaimed_v2";

    /// <summary>Unclaimed rewards are given so long after a season's end: clients notice it by their own clocks, and must have done so before.</summary>
    private static readonly TimeSpan BeforeHandOver = TimeSpan.FromSeconds(5);

    private PassTerms Boost => products.Find(rules.BoostOf)!.Pass!;

    /// <summary>Changes a player's progress in the running season. Does nothing if none is open to him.</summary>
    public void Change(string userId, Action<PassProgress> change)
    {
        if (OpenProgressOf(userId) is not { } progress) return;
        change(progress);
        shelf.Put(userId, progress);
    }

    public override void Start()
    {
        // A quest raises the count that Earned draws on. LastReport is cleared because the next
        // report may rightly bring the same number of points as the last one, and would else count
        // as a repeat.
        quests.Claimed += userId =>
            Change(userId, progress => (progress.UnreportedQuests, progress.LastReport) = (progress.UnreportedQuests + 1, null));
        ticker.Keep(Channel, resident => seasons.Running is { } season && resident.Level >= rules.MinLevel
            ? News(resident.Id, rules.RewardOf(seasons.NumberOf(season), luck.Next(rules.Levels.Length), isPaid: luck.Chance(0.3))!)
            : null, isOpen: () => seasons.Running is not null);
    }

    public override void SigningIn(Account account)
    {
        // MinLevel isn't asked here: a player below it also gets his record for the season, and
        // what he left in an earlier one is settled.
        if (seasons.Running is { } season) shelf.Put(account.Id, ProgressOf(account.Id, season));
    }

    public override void FillSnapshot(Account account, AuthenticateRes snapshot)
    {
        snapshot.HighestPlayedSeasonPassNumber = shelf.Of(account.Id).SeasonNumber;
        if (seasons.Latest is not { } season) return;
        var progress = ProgressOf(account.Id, season);
        snapshot.BattlePassFullInfo = new BattlePassFullInfo
        {
            UserInfo = InfoOf(progress),
            PassInfo = new BattlePassEventInfo
            {
                GameEventId = season.Guid,
                SeasonNumber = progress.SeasonNumber,
                BattlePassLevelList = [.. Enumerable.Range(0, rules.Levels.Length).Select(level => LevelOf(progress, level))],
                InfiniteLevelRequiredPts = rules.InfiniteLevelPoints,
                BoostPointEarningMultiplier = Boost.PointsMultiplier,
                BoostAdvanceLevels = Boost.Levels,
            },
        };
    }

    public override void GameFinished(FinishedGame game)
    {
        if (game.IsDrawn || !game.IsMatched) return;
        // The allowance is replaced, not added to, so a game that wasn't reported before the next
        // one ends is lost. At 2 points a checker, a loser who bore off 7 may report 14, before
        // any boost.
        foreach (var (userId, seat, hasWon) in game.Players.Where(player => !accounts.Get(player.UserId).IsResident))
            Change(userId, progress =>
                (progress.UnreportedGame, progress.LastReport) = (hasWon ? rules.MostPointsOfWin : rules.PointsOfLoss(seat), null));
    }

    public override void EventEnded(Occurrence occurrence)
    {
        if (occurrence.Event == GameEventId.BATTLE_PASS) errands.At(occurrence.End + BeforeHandOver, new HandOver(occurrence.Guid));
    }

    public void Run(HandOver errand, DateTime due)
    {
        // Players who have moved on to another season were settled by ProgressOf and don't match
        // the guid. Settle skips a progress that is settled already, so a second run gives nothing
        // twice.
        foreach (var (userId, progress) in shelf.All().Where(entry => entry.Document.Season == errand.Season)) Settle(userId, progress);
    }

    /// <summary>Adds points that the client reports. It is never refused, for the client would repeat it for ever.</summary>
    public EarnPointsRes EarnPoints(Session caller, EarnPointsReq request)
    {
        var answer = new EarnPointsRes();
        Change(caller.UserId, progress =>
        {
            int points = Math.Max(0, request.Points);
            // A believed caller's points count as reported; from others Earned takes no more than
            // the last game or a quest allows. Change stores the progress even if no point was
            // earned, because LastReport must last.
            progress.Climb(rules, caller.IsBelieved ? points : Earned(progress, points), request.AllowInfiniteLevelUps);
            answer.UserInfo = InfoOf(progress);
        });
        return answer;
    }

    public ClaimRewardRes ClaimReward(Session caller, ClaimRewardReq request)
    {
        var (userId, level, isPaid) = (caller.UserId, request.LevelToClaim, request.PassType == PassType.PAID);
        // An undefined pass type must be stopped here, as isPaid would read it as the free side.
        if (!Enum.IsDefined(request.PassType) || OpenProgressOf(userId) is not { } progress) throw new Refusal("No such track is open");
        if (progress.ClaimOf(level, isPaid) is not { } claim)
        {
            if (!progress.CanClaim(rules, level, isPaid)) throw new Refusal("This reward can't be claimed");
            // An advert doubles free rewards below the last level: on a track of 10 levels those
            // are 0 to 8.
            claim = Grant(userId, progress, level, isPaid, isDoubled: request.WatchedAd && !isPaid && level < rules.Levels.Length - 1);
            shelf.Put(userId, progress);
            ticker.Announce(Channel, userId, News(userId, claim.Given));
        }
        var info = InfoOf(progress);
        return new ClaimRewardRes
        {
            UserInfo = info,
            ClaimedReward = claim.Given.ToReward(CoinChangeReason.BATTLE_PASS),
            ClaimedRewardRes = new() { WildCardRewards = claim.WildCard },
            NextInfiniteLevel = info.VisibleInfiniteLevel,
        };
    }

    public Verdict Judge(Sale sale)
    {
        bool isBoostAlone = sale.Is(rules.BoostTier, new PersonalizedIapRewards { BattlePassBoost = true });
        if (sale.Product.Pass is null && !isBoostAlone)
            return sale.Rewards is { BattlePassBoost: true } ? Verdict.Refused : Verdict.NotMine;
        // The boost alone needs a player who has the pass, a pass one who hasn't, and neither may
        // have the boost yet. A null progress fails the pattern and is refused.
        return ProgressFor(sale) is { HasBoost: false } progress && progress.HasPass == isBoostAlone
            ? Verdict.Approved
            : Verdict.Refused;
    }

    public void Deliver(Sale sale)
    {
        var (progress, terms) = (ProgressFor(sale)!, sale.Product.Pass ?? Boost);
        (progress.HasPass, progress.HasBoost) = (true, terms.PointsMultiplier > 1);
        progress.Level += terms.Levels;
        // Even with no new points the climb matters, as points held from before may complete the
        // new level. With 80 points, a jump to a level that needs 50 goes one further and leaves
        // 30, if the next needs more than that.
        progress.Climb(rules, points: 0, goesBeyondTrack: true);
        // If the season's unclaimed rewards have been given already, he gets those of the ticket now.
        bool isLate = progress.IsSettled;
        // Settle returns at once while the flag is set, so it is cleared first. Rewards given
        // earlier are in Claims and aren't given again; Settle stores the progress itself.
        progress.IsSettled = false;
        if (isLate) Settle(sale.UserId, progress);
        else shelf.Put(sale.UserId, progress);
        sessions.Of(sale.UserId).PushBattlePassPurchaseProcessed(new BattlePassPurchaseProcessedEvt { UserInfo = InfoOf(progress) });
    }

    private PassProgress? OpenProgressOf(string userId) =>
        seasons.Running is { } season && accounts.Get(userId).Level >= rules.MinLevel ? ProgressOf(userId, season) : null;

    /// <summary>The progress that a purchase is for. One that was made in the season may arrive in the pause after it.</summary>
    private PassProgress? ProgressFor(Sale sale) =>
        seasons.Latest is { } season && season.End > sale.ShownAt && accounts.Get(sale.UserId).Level >= rules.MinLevel
            ? ProgressOf(sale.UserId, season)
            : null;

    /// <summary>
    /// Finds the stored progress, an earlier one that goes on, or a new one. The caller must store
    /// it; until then the next call takes the same path again, where Settle stops at its flag and
    /// Keep replaces the entry of the same season.
    /// </summary>
    private PassProgress ProgressOf(string userId, Occurrence season)
    {
        var stored = shelf.Of(userId);
        if (stored.Season != season.Guid)
        {
            // As a rule this is done already, see HandOver: unless developers have begun the season, or the clock was wrong.
            if (stored.Season.Length > 0)
            {
                // Settle comes first, so that the kept progress has all its claims. Should its
                // season go on, they keep these rewards from being given again.
                Settle(userId, stored);
                earlier.Change(userId, kept => kept.Keep(stored));
            }
            stored = earlier.Of(userId).Seasons.Find(one => one.Season == season.Guid)
                ?? new PassProgress { Season = season.Guid, SeasonNumber = seasons.NumberOf(season) };
        }
        // If the clock was ahead, the season seemed to be over. It goes on.
        if (season.Guid == seasons.Running?.Guid) stored.IsSettled = false;
        return stored;
    }

    private double MultiplierOf(PassProgress progress) => progress.HasBoost ? Boost.PointsMultiplier : 1;

    /// <summary>
    /// Of the reported points, as many as the last game or a claimed quest can have brought. The report uses that one up: the smaller, if it is enough.
    /// </summary>
    private int Earned(PassProgress progress, int points)
    {
        if (points == 0 || points == progress.LastReport) return 0;
        progress.LastReport = points;
        int game = (int)(progress.UnreportedGame * MultiplierOf(progress));
        int quest = progress.UnreportedQuests > 0 ? (int)(rules.MostPointsOfQuest * MultiplierOf(progress)) : 0;
        // Take an allowance of 60 for the game and 40 for a quest. A report of 30 fits the
        // smaller, so the quest is used up and 30 count; 50 needs the game; 90 also uses the game,
        // and 60 count. With neither left, the result is 0.
        int most = points <= Math.Min(game, quest) ? Math.Min(game, quest) : Math.Max(game, quest);
        if (most == game) progress.UnreportedGame = 0;
        else progress.UnreportedQuests--;
        return Math.Min(points, most);
    }

    /// <summary>
    /// Pays a reward and records it, with no test of its own: callers must have asked CanClaim,
    /// which also rules out the null of a free level beyond the track. They must store the progress
    /// afterwards.
    /// </summary>
    private ClaimedLevel Grant(string userId, PassProgress progress, int level, bool isPaid, bool isDoubled = false)
    {
        var prize = rules.RewardOf(progress.SeasonNumber, level, isPaid)!;
        if (isDoubled) prize = prize with { Coins = 2 * prize.Coins, Charges = 2 * prize.Charges };
        var item = prize.Dice > 0 ? new ItemCards(CollectablesServiceConstants.DiceCollectablesId, prize.Dice) : prize.Item;
        // An item that the player owns turns into coins. The claim below holds this final prize,
        // so a repeated request shows the coins too.
        if (item is not null && collectables.Owns(userId, item.Collection, item.Id)) prize = new Prize { Coins = rules.CoinsForOwnedItem };

        var claim = new ClaimedLevel(level, isPaid, prize, ledger.Give(userId, prize, CoinChangeReason.BATTLE_PASS).WildCardRewards ?? []);
        // Levels beyond the track are claimed in their order, so only the latest claim can be repeated.
        if (level >= rules.Levels.Length) progress.Claims.RemoveAll(before => before.Level >= rules.Levels.Length);
        // Added after the removal, which would take it away as well. NextInfiniteLevel counts on
        // from the highest paid claim: after 12, on a track of 10, comes 13.
        progress.Claims.Add(claim);
        return claim;
    }

    /// <summary>Gives all rewards that the player hasn't claimed in a season, and leaves him a notification that lists them.</summary>
    private void Settle(string userId, PassProgress progress)
    {
        if (progress.IsSettled) return;
        var news = new UncollectedRewardsNotification { SeasonNumber = progress.SeasonNumber, Uncollected = [] };
        // The rising order matters: beyond the track CanClaim allows just the next level, and each
        // grant there makes the following one claimable.
        for (int level = 0; level < progress.Level; level++)
        {
            foreach (bool isPaid in (bool[])[false, true])
            {
                if (progress.CanClaim(rules, level, isPaid))
                    news.Uncollected.Add(Grant(userId, progress, level, isPaid).Given.ToReward(CoinChangeReason.BATTLE_PASS));
            }
        }
        progress.IsSettled = true;
        shelf.Put(userId, progress);
        if (news.Uncollected.Count > 0) notifications.Leave(userId, PersistentNotificationType.UncollectedBattlePassRewards, news);
    }

    private BroadcastRewardClaimedEvt News(string userId, Prize prize) =>
        new() { UserRep = accounts.RepOf(userId), Reward = prize.ToReward(CoinChangeReason.BATTLE_PASS) };

    private BattlePassLevel LevelOf(PassProgress progress, int level) => new()
    {
        RequiredPoints = rules.PointsOf(level),
        FreeReward = rules.RewardOf(progress.SeasonNumber, level, isPaid: false)?.ToReward(CoinChangeReason.BATTLE_PASS),
        PaidReward = rules.RewardOf(progress.SeasonNumber, level, isPaid: true)?.ToReward(CoinChangeReason.BATTLE_PASS),
    };

    /// <summary>
    /// Level 12 with 40 points on a track of 10 is told twice: as level 10 with 0 points, and as
    /// infinite level 12 with 40.
    /// </summary>
    private BattlePassUserInfo InfoOf(PassProgress progress) => new()
    {
        GameEventId = progress.Season,
        ClaimedFreeRewardNumbers = progress.ClaimedLevels(isPaid: false),
        ClaimedPaidRewardNumbers = progress.ClaimedLevels(isPaid: true),
        DidPurchasePaidPass = progress.HasPass,
        // Absent, it would read as the boost.
        PointEarningMultiplier = MultiplierOf(progress),
        CurrentLevel = Math.Min(progress.Level, rules.Levels.Length),
        PointsInCurrentLevel = progress.Level < rules.Levels.Length ? progress.Points : 0,
        CurrentLevelInfinite = progress.Level,
        PointsInCurrentLevelInfinite = progress.Points,
        VisibleInfiniteLevel = LevelOf(progress, progress.NextInfiniteLevel(rules)),
    };

    [StoredAs("BattlePass.HandOver")]
    public sealed record HandOver(string Season);
}
