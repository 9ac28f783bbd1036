using DataMainServer;
using DataMainServer.Auth;
using DataMainServer.Charges;
using DataMainServer.ClaimableReward;
using DataMainServer.CollectablesService;
using DataMainServer.DebugService;
using DataMainServer.Giftboxes;
using DataMainServer.User;

namespace LocalServer;

[StoredAs("TicketKind")]
public enum TicketKind { Giftbox = 1, FreeSpin = 2, PaidSpin = 3, ScratchCard = 4, LuckyBox = 5 }

/// <param name="Tier">Giftboxes have 1 to 3, as in a <see cref="Prize"/>.</param>
public readonly record struct Ticket(TicketKind Kind, int Tier = 0);

/// <summary>Implemented by the feature that keeps the collections.</summary>
public interface IItemKeeper
{
    void GiveCards(string userId, ItemCards cards);

    /// <summary>Draws what a wild card turns into, and gives it.</summary>
    List<BoxRewardItem> GiveWildCard(string userId);
}

/// <summary>
/// Gives and takes all that players own; nothing else does. No balance goes below zero, coins are logged with their reason, and the owner is told.
/// </summary>
[StoredAs("Ledger")]
public sealed class Ledger(
    Database db, Accounts accounts, AccountRules rules, Shelf<Ledger.Prepaid> prepaid, Sessions sessions, ServerClock clock, Features features)
    : Feature, IUserServiceHandler<Session>, IChargesServiceHandler<Session>, IDebugServiceHandler<Session>
{
    /// <summary>The highest balances. No player comes near them, and no sum of them overflows.</summary>
    public const long MostCoins = 1_000_000_000_000_000;
    public const int MostOfAKind = 1_000_000_000;

    private const int LongestLogPage = 200, MostLogged = 5000;

    public override string[] Schema =>
    [
        """
        CREATE TABLE coin_log (
            id INTEGER PRIMARY KEY, user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
            at INTEGER NOT NULL, change INTEGER NOT NULL, balance INTEGER NOT NULL, reason INTEGER NOT NULL);
        CREATE INDEX coin_log_by_user ON coin_log (user, id);
        CREATE TABLE tickets (
            user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, kind INTEGER NOT NULL, tier INTEGER NOT NULL,
            count INTEGER NOT NULL CHECK (count >= 0), PRIMARY KEY (user, kind, tier));
        CREATE TABLE trophies (
            user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, trophy TEXT NOT NULL, count INTEGER NOT NULL,
            PRIMARY KEY (user, trophy));
        """,
        "DELETE FROM coin_log WHERE user IN (SELECT id FROM accounts WHERE is_resident)",
    ];

    private IItemKeeper Items => features.All.OfType<IItemKeeper>().Single();

    /// <returns>What a wild card has turned into.</returns>
    public ClaimRewardRes Give(string userId, Prize prize, CoinChangeReason reason)
    {
        GiveCoins(userId, prize.Coins, reason);
        GiveCharges(userId, prize.Charges);
        foreach (var (ticket, count) in prize.Tickets) GiveTickets(userId, ticket, count);
        if (prize.Trophy is { } trophy) GiveTrophy(userId, trophy);
        if (prize.Dice != 0) Items.GiveCards(userId, new ItemCards(CollectablesServiceConstants.DiceCollectablesId, prize.Dice));
        if (prize.Item is { } cards) Items.GiveCards(userId, cards);
        return new ClaimRewardRes { WildCardRewards = prize.WildCard ? Items.GiveWildCard(userId) : [] };
    }

    public void GiveCoins(string userId, long coins, CoinChangeReason reason)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(coins);
        if (coins > 0) Book(userId, Math.Min(coins, MostCoins - accounts.Get(userId).Coins), reason);
    }

    /// <summary>Takes all of it, or nothing.</summary>
    public bool TryTakeCoins(string userId, long coins, CoinChangeReason reason)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(coins);
        if (accounts.Get(userId).Coins < coins) return false;
        Book(userId, -coins, reason);
        return true;
    }

    /// <summary>
    /// Takes charges for something that the server sells. The client also reports them as spent, later; so many of its reported charges are then not taken
    /// again.
    /// </summary>
    public bool TryTakePrice(string userId, int charges)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(charges);
        if (charges == 0) return true;
        if (accounts.Get(userId).Charges < charges) return false;
        accounts.Change(userId, account => account with { Charges = account.Charges - charges });
        prepaid.Put(userId, new((prepaid.Find(userId)?.Charges ?? 0) + charges));
        return true;
    }

    public void GiveCharges(string userId, int charges)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(charges);
        if (charges == 0) return;
        var after =
            accounts.Change(userId, account => account with { Charges = (int)Math.Min((long)account.Charges + charges, MostOfAKind) });
        sessions.Of(userId).PushChargesIncreased(new ChargesIncreasedEvt { CurrentChargeAmount = after.Charges });
    }

    /// <summary>Gives charges that cost nothing. They fill the balance up to a limit.</summary>
    /// <returns>How many have reached the balance.</returns>
    public int GiveFreeCharges(string userId, int charges)
    {
        int given = Math.Clamp(rules.FreeChargeLimit - accounts.Get(userId).Charges, 0, charges);
        GiveCharges(userId, given);
        return given;
    }

    /// <summary>How many tickets of each tier the player has. Tiers without tickets are left out.</summary>
    public Dictionary<int, int> TicketsOf(string userId, TicketKind kind) =>
        db.All<(int, int)>($"SELECT tier, count FROM tickets WHERE user = {userId} AND kind = {kind} AND count > 0").ToDictionary();

    public void GiveTickets(string userId, Ticket ticket, int count = 1)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(count);
        if (count == 0) return;
        db.Run($"""
            INSERT INTO tickets VALUES ({userId}, {ticket.Kind}, {ticket.Tier}, min({count}, {MostOfAKind}))
            ON CONFLICT DO UPDATE SET count = min(count + excluded.count, {MostOfAKind})
            """);
        features.Tell(feature => feature.TicketsChanged(userId, ticket.Kind));
    }

    public bool TryTakeTicket(string userId, Ticket ticket)
    {
        int taken = db.Run(
            $"UPDATE tickets SET count = count - 1 WHERE user = {userId} AND kind = {ticket.Kind} AND tier = {ticket.Tier} AND count > 0");
        if (taken == 0) return false;
        features.Tell(feature => feature.TicketsChanged(userId, ticket.Kind));
        return true;
    }

    public Dictionary<string, int> TrophiesOf(string userId) =>
        db.All<(string, int)>($"SELECT trophy, count FROM trophies WHERE user = {userId}").ToDictionary();

    public void GiveTrophy(string userId, string trophy) =>
        db.Run($"INSERT INTO trophies VALUES ({userId}, {trophy}, 1) ON CONFLICT DO UPDATE SET count = count + 1");

    /// <summary>The newest first.</summary>
    public List<CoinLogItem> LogOf(string userId, int count = int.MaxValue, int skipped = 0) =>
        db.All<(long At, long Change, long Balance, CoinChangeReason Reason)>(
                $"SELECT at, change, balance, reason FROM coin_log WHERE user = {userId} ORDER BY id DESC LIMIT {count} OFFSET {skipped}")
            .ConvertAll(
                row => new CoinLogItem { Timestamp = row.At, CoinsDiff = row.Change, CoinsAfter = row.Balance, Reason = row.Reason });

    public override void AccountCreated(Account account) =>
        Give(account.Id, new Prize { Coins = rules.StartCoins, Charges = rules.StartCharges }, CoinChangeReason.ACCOUNT_CREATION);

    public override void FillSnapshot(Account account, AuthenticateRes snapshot) =>
        (snapshot.ChargesInfo!.CurrentChargeAmount, snapshot.ChargesInfo.FreeChargeLimit) = (account.Charges, rules.FreeChargeLimit);

    public GetCoinLogRes GetCoinLog(Session caller, GetCoinLogReq request) =>
        new() { Logs = LogOf(caller.UserId, Math.Clamp(request.LogCount, 0, LongestLogPage), Math.Max(0, request.SkipItems)) };

    public GetChargeInfoRes GetChargeInfo(Session caller, GetChargeInfoReq request) =>
        new() { CurrentChargeAmount = accounts.Get(caller.UserId).Charges };

    /// <summary>Takes charges that the client reports as spent, as far as there are any. After a refusal it would ask again every second.</summary>
    public ConsumeChargeRes ConsumeCharge(Session caller, ConsumeChargeReq request)
    {
        int reported = Math.Max(0, request.ConsumedChargeCount), taken = Math.Min(reported, prepaid.Find(caller.UserId)?.Charges ?? 0);
        if (taken > 0) prepaid.Put(caller.UserId, new(prepaid.Find(caller.UserId)!.Charges - taken));
        var after = accounts.Change(caller.UserId, account => account with { Charges = Math.Max(0, account.Charges - (reported - taken)) });
        return new ConsumeChargeRes { CurrentChargeCount = after.Charges };
    }

    public AddChargeRes DEBUG_AddCharge(Session caller, AddChargeReq request)
    {
        GiveCharges(caller.UserId, Math.Max(0, request.ChargeCount));
        return new AddChargeRes();
    }

    public AddCoinsRes DEBUG_AddCoins(Session caller, AddCoinsReq request)
    {
        long owned = accounts.Get(caller.UserId).Coins;
        Book(caller.UserId, Math.Clamp(request.CoinChangeAmount, -owned, MostCoins - owned), CoinChangeReason.ADMIN_MODIFICATION);
        return new AddCoinsRes();
    }

    private void Book(string userId, long change, CoinChangeReason reason)
    {
        if (change == 0) return;
        var account = accounts.Get(userId);
        long balance = account.Coins + change;
        if (!account.IsResident) Log(userId, change, balance, reason);
        sessions.Of(userId).PushCoinsChanged(new CoinsChangedEvt { CoinsDiff = change, CoinsAfter = balance, Reason = reason });
        accounts.Change(userId, account => account with { Coins = balance, MaxCoins = Math.Max(account.MaxCoins, balance) });
    }

    private void Log(string userId, long change, long balance, CoinChangeReason reason)
    {
        db.Run($"INSERT INTO coin_log (user, at, change, balance, reason) VALUES ({userId}, {clock.Stamp()}, {change}, {balance}, {reason})");
        db.Run($"""
            DELETE FROM coin_log WHERE user = {userId}
            AND id <= (SELECT id FROM coin_log WHERE user = {userId} ORDER BY id DESC LIMIT 1 OFFSET {MostLogged})
            """);
    }

    /// <summary>Taken from the balance, and not yet reported by the client.</summary>
    [StoredAs("Ledger.Prepaid")]
    public sealed record Prepaid(int Charges);
}
