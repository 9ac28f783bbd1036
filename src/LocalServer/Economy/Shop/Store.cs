using System.Text.Json;
using DataMainServer;
using DataMainServer.Auth;
using DataMainServer.GiftPurchase;
using DataMainServer.InAppPurchase;
using WireRecords;
using static DataMainServer.InAppPurchase.ProcessPurchaseResult;

namespace LocalServer;

/// <summary>Takes orders, asks the features that sell, and delivers each transaction once. No money moves.</summary>
[StoredAs("Store")]
public sealed class Store(
    Database db,
    ProductList products,
    Shelf<Store.Terms> declared,
    Accounts accounts,
    Ledger ledger,
    Levels levels,
    ServerOptions options,
    ServerClock clock,
    Features features) : Feature, IInAppPurchaseServiceHandler<Session>
{
    private const int LongestTransactionId = 64, MostPurchases = 10_000, LongestWish = 1000;

    /// <summary>A buyer's word on when he bought is taken so far back.</summary>
    private static readonly TimeSpan LongestJourney = TimeSpan.FromDays(14);

    public override string[] Schema =>
    [
        """
        CREATE TABLE purchases (
            user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, id TEXT NOT NULL, product TEXT NOT NULL,
            state INTEGER NOT NULL, terms TEXT, PRIMARY KEY (user, id));
        """,
    ];

    /// <summary>Everything is delivered and counted; the result can still be added to.</summary>
    public event Action<Sale>? Sold;

    public Product? Find(string? productId) => products.Find(productId);

    public int CountOf(string userId) => CountsOf(userId).Values.Sum();

    /// <summary>How often the player has bought each product.</summary>
    public Dictionary<string, int> CountsOf(string userId) => db.All<(string, int)>(
        $"SELECT product, count(*) FROM purchases WHERE user = {userId} AND state = {SUCCESS_NEW_PURCHASE} GROUP BY product")
        .ToDictionary();

    /// <summary>Holds for the next gift that the player buys.</summary>
    public void DeclareGift(string userId, DeclareGiftReq gift) => declared.Change(userId, terms => terms.Gift = gift);

    public DeclareDiceRes DeclareDice(Session caller, DeclareDiceReq request)
    {
        declared.Change(caller.UserId, terms => terms.DiceId = request.DiceId);
        return new DeclareDiceRes();
    }

    public DeclarePersonalizedIapRewardsRes DeclarePersonalizedIapRewards(Session caller, DeclarePersonalizedIapRewardsReq request)
    {
        if (request.ToBytes().Length > LongestWish) throw new Refusal("The declaration is too long");
        declared.Change(caller.UserId, terms => terms.Rewards = request.RequestedPersonalizedRewards);
        return new DeclarePersonalizedIapRewardsRes();
    }

    public override void FillSnapshot(Account account, AuthenticateRes snapshot)
    {
        var counts = CountsOf(account.Id);
        snapshot.TotalIAPCount = counts.Values.Sum();
        snapshot.UserIAPInfo = new UserIAPInfo { PurchaseCounts = counts };
        snapshot.IAPInfos = [.. products.Products.Select(product => product.ToInfo())];
    }

    public override void Serve(WebRoutes web) => web.Post(PurchaseOrder.Route, call =>
    {
        var order = ReadOrder(call.Body);
        return accounts.FindByToken(order.Token) is { } buyer
            ? WebAnswer.File(Process(buyer.Id, order).ToBytes())
            : WebAnswer.Text("Nobody is signed in.", 401);
    });

    private static PurchaseOrder ReadOrder(byte[] body)
    {
        try
        {
            return JsonSerializer.Deserialize<PurchaseOrder>(body) is { Transaction.Length: > 0 and <= LongestTransactionId } order
                ? order
                : throw new Refusal("The order names no transaction");
        }
        catch (JsonException)
        {
            throw new Refusal("That is no order");
        }
    }

    private static PurchaseExtraData? ReadExtra(byte[]? bytes)
    {
        try
        {
            return bytes is null ? new PurchaseExtraData() : Records.Read<PurchaseExtraData>(bytes);
        }
        catch (TProtocolException)
        {
            return null;
        }
    }

    private static ProcessPurchaseRes Only(ProcessPurchaseResult result) => new() { Result = result };

    private ProcessPurchaseRes Process(string userId, PurchaseOrder order)
    {
        var known = db.One<Transaction>($"SELECT product, state, terms FROM purchases WHERE user = {userId} AND id = {order.Transaction}");
        if (known is { State: INVALID_DATA }) return Only(INVALID_DATA);
        if (known is { State: not PURCHASE_PENDING })
        {
            var delivered = known.Terms is null ? new ProcessPurchaseRes() : Records.Read<ProcessPurchaseRes>(Convert.FromBase64String(known.Terms));
            delivered.Result = SUCCESS_ALREADY_PROCESSED;
            return delivered;
        }
        if (products.Find(known?.Product ?? order.Product) is not { } product) return Only(INVALID_DATA);
        if (known is null && db.One<int>($"SELECT count(*) FROM purchases WHERE user = {userId}") >= MostPurchases)
            return Only(INVALID_DATA);

        var terms = known is null ? TakeTerms(userId, product, order) : Documents.Read<Terms>(known.Terms!);
        if (order.IsHeldBack && options.IsStaging) return Only(Record(PURCHASE_PENDING, Documents.Write(terms)));
        if (terms.Extra is null) return Only(Record(INVALID_DATA));

        var sale = new Sale(userId, product, terms.Extra)
        {
            OrderedAt = terms.OrderedAt ?? clock.Now, Rewards = terms.Rewards, DiceId = terms.DiceId, Gift = terms.Gift,
        };
        if (SellersOf(sale) is not { } sellers) return Only(Record(INVALID_DATA));

        Deliver(sale);
        sellers.ForEach(seller => seller.Deliver(sale));
        Record(SUCCESS_NEW_PURCHASE);
        Sold?.Invoke(sale);
        // The latest answer is kept, in case it is lost and the client asks again.
        db.Run($"UPDATE purchases SET terms = NULL WHERE user = {userId} AND state = {SUCCESS_NEW_PURCHASE} AND terms IS NOT NULL");
        Record(SUCCESS_NEW_PURCHASE, Convert.ToBase64String(sale.Result.ToBytes()));
        return sale.Result;

        ProcessPurchaseResult Record(ProcessPurchaseResult state, string? kept = null)
        {
            db.Run($"INSERT OR REPLACE INTO purchases VALUES ({userId}, {order.Transaction}, {product.Id}, {state}, {kept})");
            return state;
        }
    }

    /// <summary>What the buyer has declared for this product. It is used up with this transaction.</summary>
    private Terms TakeTerms(string userId, Product product, PurchaseOrder order)
    {
        var age = TimeSpan.FromTicks(Math.Clamp(order.Age.Ticks, 0, LongestJourney.Ticks));
        var taken = new Terms { Extra = ReadExtra(order.Extra), OrderedAt = clock.Now - age };
        declared.Change(userId, waiting =>
        {
            if (product.IsPersonalized) (taken.Rewards, waiting.Rewards) = (waiting.Rewards, null);
            if (product.Level > 0) (taken.DiceId, waiting.DiceId) = (waiting.DiceId, null);
            if (product.Gift is not null) (taken.Gift, waiting.Gift) = (waiting.Gift, null);
        });
        return taken;
    }

    /// <summary>The features that approve the sale; null if it must not take place.</summary>
    private List<ISeller>? SellersOf(Sale sale)
    {
        var (product, extra) = (sale.Product, sale.Extra);
        if ((product.IsPersonalized && sale.Rewards is null) || (product.Gift is not null && sale.Gift is null)) return null;
        if (!(extra.ExtraCoinsMultiplier >= 0 && extra.ExtraPiggyMultiplier >= 0)) return null;
        if (extra.ExtraPiggyMultiplier > 0 && !product.BreaksPiggy) return null;

        var verdicts = features.All.OfType<ISeller>().ToLookup(seller => seller.Judge(sale));
        bool needsApproval = product.NeedsSeller || extra.ExtraCoinsMultiplier > 0;
        return verdicts.Contains(Verdict.Refused) || (needsApproval && !verdicts.Contains(Verdict.Approved))
            ? null
            : [.. verdicts[Verdict.Approved]];
    }

    private void Deliver(Sale sale)
    {
        var (userId, result, wanted, info) = (sale.UserId, sale.Result, sale.Rewards, sale.Product.ToInfo());
        result.PersonalizedIapRewards = wanted;
        result.Gift = info.Gift;
        result.PurchasedCoinAmount = wanted?.Coins ?? PurchaseExtrasMath.MultiplyCoins(info.Coins, sale.Extra.ExtraCoinsMultiplier);
        result.DiceCharges = wanted?.Charges ?? info.DiceCharges;
        result.Giftboxes = wanted?.Giftboxes ?? info.Giftboxes ?? [];
        result.SpinTheWheelPaidTierToTickets = wanted?.SpinTheWheelPaidTierToTickets ?? info.SpinTheWheelPaidTierToTickets ?? [];

        ledger.GiveCoins(userId, result.PurchasedCoinAmount, CoinChangeReason.IN_APP_PURCHASE);
        ledger.GiveCharges(userId, result.DiceCharges);
        Give(TicketKind.Giftbox, result.Giftboxes.ToDictionary(boxes => (int)boxes.Key + 1, boxes => boxes.Value));
        Give(TicketKind.PaidSpin, result.SpinTheWheelPaidTierToTickets);
        Give(TicketKind.ScratchCard, wanted?.ScratchCardTierToTickets);
        Give(TicketKind.LuckyBox, wanted?.LuckyBoxTierToTickets);

        if (accounts.Get(userId).Level >= sale.Product.Level) return;
        levels.RaiseTo(userId, sale.Product.Level);
        result.UserLevelBoostedTo = sale.Product.Level;

        void Give(TicketKind kind, Dictionary<int, int>? byTier)
        {
            foreach (var (tier, count) in byTier ?? []) ledger.GiveTickets(userId, new Ticket(kind, tier), count);
        }
    }

    /// <summary>What is said of a purchase beside its product.</summary>
    [StoredAs("Store.Terms")]
    public sealed class Terms
    {
        public PersonalizedIapRewards? Rewards { get; set; }

        public int? DiceId { get; set; }

        public DateTime? OrderedAt { get; set; }

        public DeclareGiftReq? Gift { get; set; }

        /// <summary>Null in a transaction whose data couldn't be read.</summary>
        public PurchaseExtraData? Extra { get; set; }
    }

    private sealed record Transaction(string Product, ProcessPurchaseResult State, string? Terms);
}
