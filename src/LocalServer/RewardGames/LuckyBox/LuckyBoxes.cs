/*
 * Shows the tiers of lucky boxes, judges purchases of their tickets and turns a ticket into coins.
 * ClaimLuckyBox takes the ticket first, then draws, pays, stores the time and tier, and keeps the
 * answer for a repeated request. InfoOf reads the tickets from the ledger and the last box from
 * the shelf, so it must be called after both have changed.
 */
using DataMainServer;
using DataMainServer.Auth;
using DataMainServer.LuckyBoxService;

namespace LocalServer;

/// <summary>Sells and pays lucky boxes. The shuffle is the client's, so only it can say whether the clover was found.</summary>
public sealed class LuckyBoxes(
    LuckyBoxRules rules, Shelf<LuckyBoxes.State> shelf, Ledger ledger, LastAnswers answers, Sessions sessions, ServerOptions options,
    ServerClock clock, Random luck) : Feature, ISeller, ILuckyBoxServiceHandler<Session>
{
    public override void FillSnapshot(Account account, AuthenticateRes snapshot) => snapshot.LuckyBoxInfo = new LuckyBoxFullInfo
    {
        TiersInfo =
        [
            .. rules.Tiers.Select(tier => new LuckyBoxTier
            {
                MinCoins = tier.LeastCoins, MaxCoins = tier.MostCoins, JackpotCoins = tier.Jackpot,
                CloverBonusPercent = rules.CloverBonusPercent, ProductId = tier.Product,
            }),
        ],
        UserInfo = InfoOf(account.Id),
    };

    /// <inheritdoc cref="ScratchCards.TicketsChanged"/>
    public override void TicketsChanged(string userId, TicketKind kind)
    {
        if (kind == TicketKind.LuckyBox)
            sessions.Of(userId).PushLuckyBoxTicketsEarned(new LuckyBoxTicketsEarnedEvt { UserLuckyBoxInfo = InfoOf(userId) });
    }

    public Verdict Judge(Sale sale) => TierTickets.Judge(
        sale, sale.Rewards?.LuckyBoxTierToTickets, [.. rules.Tiers.Select(tier => tier.Product)],
        static tickets => new() { LuckyBoxTierToTickets = tickets });

    /// <summary>No box is free.</summary>
    public ClaimTier0TicketRes ClaimTier0Ticket(Session caller, ClaimTier0TicketReq request) =>
        new() { UserLuckyBoxInfo = InfoOf(caller.UserId) };

    public ClaimLuckyBoxRes ClaimLuckyBox(Session caller, ClaimLuckyBoxReq request)
    {
        const int step = LuckyBoxRules.CoinStep;
        string userId = caller.UserId;
        // A tier outside the list, negative ones included, is refused before a ticket is touched.
        var tier = rules.Tiers.ElementAtOrDefault(request.Tier) ?? throw new Refusal("there is no such box");
        if (!ledger.TryTakeTicket(userId, new Ticket(TicketKind.LuckyBox, request.Tier)))
        {
            // Without a ticket the request may be a repeat whose answer got lost; the kept reward
            // is then sent again and nothing is paid. The user info is made anew, as tickets may
            // have changed since.
            var lost = answers.Lost<ClaimLuckyBoxRes>(userId, request) ?? throw new Refusal("he holds no such box");
            lost.UserInfo = InfoOf(userId);
            return lost;
        }
        // The upper end of Next is exclusive, hence the 1 added. For 1000 to 5000 it draws 10 to
        // 50, times 100.
        long coins = luck.Next(tier.LeastCoins / step, (tier.MostCoins / step) + 1) * (long)step;
        long clover = request.FoundClover ? coins * rules.CloverBonusPercent / 100 : 0;
        // The request's wish for a jackpot counts on staging alone.
        long jackpot = luck.Chance(rules.JackpotChance) || (request.DEBUG_ForceJackpot && options.IsStaging) ? tier.Jackpot : 0;
        var reward = new LuckyBoxReward
        {
            BaseCoins = coins, CloverExtraCoins = clover, JackpotExtraCoins = jackpot, TotalCoins = coins + clover + jackpot,
        };
        ledger.GiveCoins(userId, reward.TotalCoins, CoinChangeReason.LUCKY_BOX_REWARD);
        shelf.Put(userId, new State(clock.Stamp(), request.Tier));
        return answers.Keep(userId, request, new ClaimLuckyBoxRes { Reward = reward, UserInfo = InfoOf(userId) });
    }

    public DEBUG_SetTierRes DEBUG_SetTier(Session caller, DEBUG_SetTierReq request)
    {
        // The time stays as it was, so a player who hasn't opened a box isn't shown as having done
        // so. The tier is clamped to the list: with 3 tiers, 7 becomes 2.
        shelf.Put(caller.UserId, new State(shelf.Find(caller.UserId)?.LastTime ?? 0, Math.Clamp(request.Tier, 0, rules.Tiers.Length - 1)));
        return new DEBUG_SetTierRes { UserLuckyBoxInfo = InfoOf(caller.UserId) };
    }

    private UserLuckyBoxInfo InfoOf(string userId)
    {
        // Without a state the time is 0, which reads as no box opened.
        var (lastTime, lastTier) = shelf.Find(userId) ?? new State(0, 0);
        return new UserLuckyBoxInfo
        {
            TiersToTicketCountMap = TierTickets.Of(ledger, userId, TicketKind.LuckyBox, rules.Tiers.Length),
            LastBoxTimeTicks = lastTime, LastBoxTier = lastTier, DidEverOpenedBox = lastTime > 0,
        };
    }

    [StoredAs("LuckyBoxes.State")]
    public sealed record State(long LastTime, int LastTier);
}
