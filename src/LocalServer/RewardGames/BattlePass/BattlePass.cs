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
    Shelf<Voyage> voyages,
    Accounts accounts,
    Ledger ledger,
    Collectables collectables,
    Notifications notifications,
    ProductList products,
    Quests quests,
    Entrants ticker,
    Sessions sessions,
    Errands errands,
    ServerOptions options,
    Random luck) : Feature, IBattlePassServiceHandler<Session>, ISeller, IErrandRunner<BattlePass.HandOver>
{
    private const string Channel = "battlePassRewardClaimed_v2";

    /// <summary>Clients notice the end by their own clock, and must have done so before the leftovers arrive.</summary>
    private static readonly TimeSpan BeforeHandOver = TimeSpan.FromSeconds(5);

    private PassTerms Boost => products.Find(rules.BoostOf)!.Pass!;

    /// <summary>Nothing happens while no season is open to the player.</summary>
    public void Change(string userId, Action<Voyage> change)
    {
        if (OpenVoyageOf(userId) is not { } voyage) return;
        change(voyage);
        voyages.Put(userId, voyage);
    }

    public override void Start()
    {
        quests.Claimed += userId =>
            Change(userId, voyage => (voyage.UnreportedQuests, voyage.LastReport) = (voyage.UnreportedQuests + 1, null));
        ticker.Keep(Channel, resident => seasons.Running is { } season && resident.Level >= rules.MinLevel
            ? News(resident.Id, rules.RewardOf(seasons.NumberOf(season), luck.Next(rules.Levels.Length), isPaid: luck.Chance(0.3))!)
            : null);
    }

    public override void SigningIn(Account account)
    {
        if (seasons.Running is { } season) voyages.Put(account.Id, VoyageOf(account.Id, season));
    }

    public override void FillSnapshot(Account account, AuthenticateRes snapshot)
    {
        snapshot.HighestPlayedSeasonPassNumber = voyages.Of(account.Id).SeasonNumber;
        if (seasons.Latest is not { } season) return;
        var voyage = VoyageOf(account.Id, season);
        snapshot.BattlePassFullInfo = new BattlePassFullInfo
        {
            UserInfo = InfoOf(voyage),
            PassInfo = new BattlePassEventInfo
            {
                GameEventId = season.Guid,
                SeasonNumber = voyage.SeasonNumber,
                BattlePassLevelList = [.. Enumerable.Range(0, rules.Levels.Length).Select(level => LevelOf(voyage, level))],
                InfiniteLevelRequiredPts = rules.InfiniteLevelPoints,
                BoostPointEarningMultiplier = Boost.PointsMultiplier,
                BoostAdvanceLevels = Boost.Levels,
            },
        };
    }

    public override void GameFinished(FinishedGame game)
    {
        if (game.IsDrawn || !game.IsMatched) return;
        foreach (var (userId, _, hasWon) in game.Players.Where(player => !accounts.Get(player.UserId).IsResident))
            Change(userId, voyage =>
                (voyage.UnreportedGame, voyage.LastReport) = (hasWon ? rules.MostPointsOfWin : rules.MostPointsOfLoss, null));
    }

    public override void EventEnded(Occurrence occurrence)
    {
        if (occurrence.Event == GameEventId.BATTLE_PASS) errands.At(occurrence.End + BeforeHandOver, new HandOver(occurrence.Guid));
    }

    public void Run(HandOver errand, DateTime due)
    {
        foreach (var (userId, voyage) in voyages.All().Where(entry => entry.Document.Season == errand.Season)) Settle(userId, voyage);
    }

    /// <summary>Never refused, since the client repeats a report until it is answered.</summary>
    public EarnPointsRes EarnPoints(Session caller, EarnPointsReq request)
    {
        var answer = new EarnPointsRes();
        Change(caller.UserId, voyage =>
        {
            int points = Math.Max(0, request.Points);
            voyage.Climb(rules, options.IsStaging ? points : Believe(voyage, points), request.AllowInfiniteLevelUps);
            answer.UserInfo = InfoOf(voyage);
        });
        return answer;
    }

    public ClaimRewardRes ClaimReward(Session caller, ClaimRewardReq request)
    {
        var (userId, level, isPaid) = (caller.UserId, request.LevelToClaim, request.PassType == PassType.PAID);
        if (!Enum.IsDefined(request.PassType) || OpenVoyageOf(userId) is not { } voyage) throw new Refusal("No such track is open");
        if (voyage.ClaimOf(level, isPaid) is not { } claim)
        {
            if (!voyage.CanClaim(rules, level, isPaid)) throw new Refusal("This reward can't be claimed");
            claim = Grant(userId, voyage, level, isPaid, isDoubled: request.WatchedAd && !isPaid && level < rules.Levels.Length - 1);
            voyages.Put(userId, voyage);
            ticker.Announce(Channel, userId, News(userId, claim.Given));
        }
        var info = InfoOf(voyage);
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
        return OpenVoyageOf(sale.UserId) is { HasBoost: false } voyage && voyage.HasPass == isBoostAlone
            ? Verdict.Approved
            : Verdict.Refused;
    }

    public void Deliver(Sale sale) => Change(sale.UserId, voyage =>
    {
        var terms = sale.Product.Pass ?? Boost;
        (voyage.HasPass, voyage.HasBoost) = (true, terms.PointsMultiplier > 1);
        voyage.Level += terms.Levels;
        voyage.Climb(rules, points: 0, goesBeyondTrack: true);
        sessions.Of(sale.UserId).PushBattlePassPurchaseProcessed(new BattlePassPurchaseProcessedEvt { UserInfo = InfoOf(voyage) });
    });

    private Voyage? OpenVoyageOf(string userId) =>
        seasons.Running is { } season && accounts.Get(userId).Level >= rules.MinLevel ? VoyageOf(userId, season) : null;

    private Voyage VoyageOf(string userId, Occurrence season)
    {
        var stored = voyages.Of(userId);
        if (stored.Season == season.Guid) return stored;

        // Only a season that is held by hand can follow another before its hand-over.
        if (stored.Season.Length > 0) Settle(userId, stored);
        return new Voyage { Season = season.Guid, SeasonNumber = seasons.NumberOf(season) };
    }

    private double MultiplierOf(Voyage voyage) => voyage.HasBoost ? Boost.PointsMultiplier : 1;

    /// <summary>A report uses up the last game or a claimed quest: the smaller one, if that covers it.</summary>
    private int Believe(Voyage voyage, int points)
    {
        if (points == 0 || points == voyage.LastReport) return 0;
        voyage.LastReport = points;
        int game = (int)(voyage.UnreportedGame * MultiplierOf(voyage));
        int quest = voyage.UnreportedQuests > 0 ? (int)(rules.MostPointsOfQuest * MultiplierOf(voyage)) : 0;
        int most = points <= Math.Min(game, quest) ? Math.Min(game, quest) : Math.Max(game, quest);
        if (most == game) voyage.UnreportedGame = 0;
        else voyage.UnreportedQuests--;
        return Math.Min(points, most);
    }

    private ClaimedLevel Grant(string userId, Voyage voyage, int level, bool isPaid, bool isDoubled = false)
    {
        var prize = rules.RewardOf(voyage.SeasonNumber, level, isPaid)!;
        if (isDoubled) prize = prize with { Coins = 2 * prize.Coins, Charges = 2 * prize.Charges };
        var item = prize.Dice > 0 ? new ItemCards(CollectablesServiceConstants.DiceCollectablesId, prize.Dice) : prize.Item;
        if (item is not null && collectables.Owns(userId, item.Collection, item.Id)) prize = new Prize { Coins = rules.CoinsForOwnedItem };

        var claim = new ClaimedLevel(level, isPaid, prize, ledger.Give(userId, prize, CoinChangeReason.BATTLE_PASS).WildCardRewards ?? []);
        voyage.Claims.Add(claim);
        return claim;
    }

    /// <summary>The notification only reports: the client spends the tickets before it removes it.</summary>
    private void Settle(string userId, Voyage voyage)
    {
        if (voyage.IsSettled) return;
        var news = new UncollectedRewardsNotification { SeasonNumber = voyage.SeasonNumber, Uncollected = [] };
        for (int level = 0; level < voyage.Level; level++)
        {
            foreach (bool isPaid in (bool[])[false, true])
            {
                if (voyage.CanClaim(rules, level, isPaid))
                    news.Uncollected.Add(Grant(userId, voyage, level, isPaid).Given.ToReward(CoinChangeReason.BATTLE_PASS));
            }
        }
        voyage.IsSettled = true;
        voyages.Put(userId, voyage);
        if (news.Uncollected.Count > 0) notifications.Leave(userId, PersistentNotificationType.UncollectedBattlePassRewards, news);
    }

    private BroadcastRewardClaimedEvt News(string userId, Prize prize) =>
        new() { UserRep = accounts.RepOf(userId), Reward = prize.ToReward(CoinChangeReason.BATTLE_PASS) };

    private BattlePassLevel LevelOf(Voyage voyage, int level) => new()
    {
        RequiredPoints = rules.PointsOf(level),
        FreeReward = rules.RewardOf(voyage.SeasonNumber, level, isPaid: false)?.ToReward(CoinChangeReason.BATTLE_PASS),
        PaidReward = rules.RewardOf(voyage.SeasonNumber, level, isPaid: true)?.ToReward(CoinChangeReason.BATTLE_PASS),
    };

    private BattlePassUserInfo InfoOf(Voyage voyage) => new()
    {
        GameEventId = voyage.Season,
        ClaimedFreeRewardNumbers = voyage.ClaimedLevels(isPaid: false),
        ClaimedPaidRewardNumbers = voyage.ClaimedLevels(isPaid: true),
        DidPurchasePaidPass = voyage.HasPass,
        // Absent, it would read as the boost.
        PointEarningMultiplier = MultiplierOf(voyage),
        CurrentLevel = Math.Min(voyage.Level, rules.Levels.Length),
        PointsInCurrentLevel = voyage.Level < rules.Levels.Length ? voyage.Points : 0,
        CurrentLevelInfinite = voyage.Level,
        PointsInCurrentLevelInfinite = voyage.Points,
        VisibleInfiniteLevel = LevelOf(voyage, voyage.NextInfiniteLevel(rules)),
    };

    public sealed record HandOver(string Season);
}
