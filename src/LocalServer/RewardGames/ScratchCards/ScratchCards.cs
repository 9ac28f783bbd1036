using DataMainServer;
using DataMainServer.Auth;
using DataMainServer.GameEvents;
using DataMainServer.ScratchCardService;

namespace LocalServer;

/// <summary>Sells, draws and pays scratch cards. A card is paid when it is drawn: scratching only shows it.</summary>
public sealed class ScratchCards(
    ScratchCardRules rules, Shelf<ScratchCards.State> shelf, Ledger ledger, LastAnswers answers, Accounts accounts, EventCalendar calendar,
    Sessions sessions, ServerClock clock, Random luck) : Feature, ISeller, IScratchCardServiceHandler<Session>
{
    private const int Squares = 9, WinningSquares = 3;

    public override void FillSnapshot(Account account, AuthenticateRes snapshot) => snapshot.ScratchCardInfo = new ScratchCardFullInfo
    {
        TiersInfo = new ScratchCardTiersInfo
        {
            BaseRewardsList = [.. rules.Prizes.Select(prize => new ScratchCardReward { Coins = prize.Coins })],
            PriceStepsForTiers = [.. rules.Tiers.Select(tier => new PriceStep { Multiplier = tier.Multiplier, ProductId = tier.Product })],
        },
        UserScratchCardInfo = InfoOf(account.Id),
    };

    /// <summary>Tells the client how many tickets the player has, after each change.</summary>
    public override void TicketsChanged(string userId, TicketKind kind)
    {
        if (kind == TicketKind.ScratchCard)
            sessions.Of(userId).PushScratchCardTicketsEarned(new ScratchCardTicketsEarnedEvt { UserScratchCardInfo = InfoOf(userId) });
    }

    public Verdict Judge(Sale sale) => TierTickets.Judge(
        sale, sale.Rewards?.ScratchCardTierToTickets, [.. rules.Tiers.Select(tier => tier.Product)],
        static tickets => new() { ScratchCardTierToTickets = tickets });

    /// <summary>Gives the free card, once in each event. Asked again, it only answers what the player has.</summary>
    public ClaimTier0TicketRes ClaimTier0Ticket(Session caller, ClaimTier0TicketReq request)
    {
        string userId = caller.UserId;
        if (calendar.IsRunningFor(accounts.Get(userId), GameEventId.SCRATCH_CARD)
            && calendar.Running(GameEventId.SCRATCH_CARD)!.Guid is var running && shelf.Of(userId).FreeCardEvent != running)
        {
            shelf.Change(userId, state => state.FreeCardEvent = running);
            ledger.GiveTickets(userId, new Ticket(TicketKind.ScratchCard));
        }
        return new ClaimTier0TicketRes { UserScratchCardInfo = InfoOf(userId) };
    }

    public ClaimScratchCardRes ClaimScratchCard(Session caller, ClaimScratchCardReq request)
    {
        string userId = caller.UserId;
        var tier = rules.Tiers.ElementAtOrDefault(request.Tier) ?? throw new Refusal("there is no such card");
        if (!ledger.TryTakeTicket(userId, new Ticket(TicketKind.ScratchCard, request.Tier)))
        {
            var lost = answers.Lost<ClaimScratchCardRes>(userId, request) ?? throw new Refusal("he holds no such card");
            lost.UserScratchCardInfo = InfoOf(userId);
            return lost;
        }
        long won = luck.Pick(rules.Prizes, prize => prize.Weight).Coins;
        ledger.GiveCoins(userId, won * tier.Multiplier, CoinChangeReason.SCRATCH_CARD_REWARD);
        shelf.Change(userId, state => (state.LastTime, state.LastTier) = (clock.Stamp(), request.Tier));
        return answers.Keep(userId, request, new ClaimScratchCardRes
        {
            CardContent = new ScratchCardContent { RewardsInSquares = [.. LayOut(won).Select(Multiplied)] },
            EarnedReward = Multiplied(won),
            UserScratchCardInfo = InfoOf(userId),
        });

        ScratchCardReward Multiplied(long coins) => new() { Coins = coins * tier.Multiplier };
    }

    public DEBUG_SetTierRes DEBUG_SetTier(Session caller, DEBUG_SetTierReq request)
    {
        shelf.Change(caller.UserId, state => state.LastTier = Math.Clamp(request.Tier, 0, rules.PaidTiers.Length));
        return new DEBUG_SetTierRes { UserScratchCardInfo = InfoOf(caller.UserId) };
    }

    /// <summary>The prize three times, and nothing else more than twice.</summary>
    private long[] LayOut(long won)
    {
        long[] others = [.. rules.Prizes.Where(prize => prize.Coins != won).SelectMany(prize => (long[])[prize.Coins, prize.Coins])];
        luck.Shuffle(others);
        long[] squares = [.. Enumerable.Repeat(won, WinningSquares), .. others[..(Squares - WinningSquares)]];
        luck.Shuffle(squares);
        return squares;
    }

    private UserScratchCardInfo InfoOf(string userId)
    {
        var state = shelf.Of(userId);
        return new UserScratchCardInfo
        {
            TiersToTicketCountMap = TierTickets.Of(ledger, userId, TicketKind.ScratchCard, rules.Tiers.Length),
            LastScratchTimeTicks = state.LastTime, LastScratchedTier = state.LastTier, DidEverScratchCard = state.LastTime > 0,
        };
    }

    [StoredAs("ScratchCards.State")]
    public sealed class State
    {
        /// <summary>The last event whose free card he has had.</summary>
        public string? FreeCardEvent { get; set; }

        public long LastTime { get; set; }

        public int LastTier { get; set; }
    }
}
