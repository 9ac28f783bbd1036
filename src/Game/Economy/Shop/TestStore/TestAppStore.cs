using System.Globalization;
using System.Text.Json;
using DataMainServer.InAppPurchase;
using Engine;
using Externals;
using WireRecords;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>
/// The app store of a desktop, where no money moves: a window asks, and the order goes to the server. An order is stored before
/// it is sent, and sent again, also at every sign-in of its buyer, until the server's word on it is final.
/// </summary>
public sealed class TestAppStore : IIAPStoreSystem
{
    private const string OrdersKey = "OpenPurchaseOrders", Currency = "USD";
    private const int LongestAnswer = 64 << 10;
    private const float SecondsToNextTry = 5;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(15);

    [Inject] private readonly Lazy<IAPStore> shop = null!;
    [Inject] private readonly Lazy<IAPStore_PurchaseExtrasDataTracker> extras = null!;
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly AuthenticationManager authentication = null!;
    [Inject] private readonly ServerAddress server = null!;
    [Inject] private readonly SceneLoader scenes = null!;
    private readonly HashSet<string> underWay = [], toldPending = [];
    private HashSet<string> registered = [];
    private List<OpenOrder> orders = [];
    private IIAPStoreListener listener = null!;

    public void Initialize(IIAPStoreListener listener, List<IAPStoreSystemProductInfo> products)
    {
        this.listener = listener;
        registered = [.. products.Select(static product => product.SKU)];
        orders = StoredList.Load<OpenOrder>(OrdersKey).FindAll(static open => open.Order is not null);
        mainServer.OnAuthenticated += isSignedIn =>
        {
            if (!isSignedIn) return;
            listener.Initialized();
            OwnOrders().ForEach(open => Send(open));
        };
    }

    public IAPProductInfo? GetProductInfo(string sku)
    {
        if (!registered.Contains(sku) || shop.Value.GetPurchaseItemInfo(sku) is null) return null;
        decimal price = (decimal)shop.Value.GetDefaultUSDPriceOfProduct(sku);
        return new IAPProductInfo(price, Currency, string.Create(CultureInfo.InvariantCulture, $"${price:0.00}"));
    }

    public void PurchaseProduct(string sku)
    {
        if (authentication.AuthenticatedUserId is not { } buyer || scenes.Current is not { } scene)
        {
            listener.PurchaseFailed(sku, PurchaseFailureReason.PurchasingUnavailable);
        }
        else if (GetProductInfo(sku) is not { } info)
        {
            listener.PurchaseFailed(sku, PurchaseFailureReason.ProductUnavailable);
        }
        else if (OwnOrders().Find(open => open.Order.Product == sku) is { } earlier)
        {
            listener.PurchaseFailed(sku, PurchaseFailureReason.ExistingPurchasePending);
            Send(earlier);
        }
        else
        {
            scene.Container.Resolve<DialogManager>().CreateDialog<TestPurchaseDialog>(TestPurchaseDialog.Path)!
                .Ask(shop.Value.GetPurchaseItemInfo(sku)!, info.LocalizedPriceText, choice => Obey(choice, buyer, sku));
        }
    }

    private List<OpenOrder> OwnOrders() => orders.FindAll(open => open.Buyer == authentication.AuthenticatedUserId);

    private void Obey(TestPurchaseChoice choice, string buyer, string sku)
    {
        if (choice is TestPurchaseChoice.Cancel or TestPurchaseChoice.Fail)
        {
            listener.PurchaseFailed(
                sku, choice == TestPurchaseChoice.Cancel ? PurchaseFailureReason.UserCancelled : PurchaseFailureReason.PaymentDeclined);
            return;
        }
        byte[]? extra = extras.Value.GetPurchaseExtraData(sku) is { } data ? NetworkUtil.SerializeThrift(data) : null;
        var open = new OpenOrder(buyer, new PurchaseOrder(sku, Guid.NewGuid().ToString("N"), extra), TimeGetter.UtcNow);
        orders.Add(open);
        StoredList.Save(OrdersKey, orders);
        Send(open, isHeldBack: choice == TestPurchaseChoice.LeavePending);
    }

    private void Send(OpenOrder open, bool isHeldBack = false)
    {
        if (!underWay.Add(open.Order.Transaction)) return;
        if (open.Buyer != authentication.AuthenticatedUserId || server.Web(PurchaseOrder.Route) is not { } address)
        {
            Settle(open, null);
            return;
        }
        byte[] body = JsonSerializer.SerializeToUtf8Bytes(open.Order with
        {
            Token = authentication.AuthenticatedToken,
            Age = TimeGetter.UtcNow - (open.PlacedAt ?? TimeGetter.UtcNow),
            IsHeldBack = isHeldBack,
        });
        var request = new HttpRequest(address) { Method = HttpMethod.Post, Body = body, Timeout = Patience, MaxBytes = LongestAnswer };
        request.Send((response, _) =>
            Settle(open, response is { Status: 200 } ? NetworkUtil.TryDeserializeThrift<ProcessPurchaseRes>(response.Body) : null));
    }

    /// <param name="answer">Without one, nobody knows what the server has done, and the order stays.</param>
    private void Settle(OpenOrder open, ProcessPurchaseRes? answer)
    {
        string transaction = open.Order.Transaction;
        underWay.Remove(transaction);
        bool isOwn = open.Buyer == authentication.AuthenticatedUserId;
        if (answer is null)
        {
            if (!isOwn) return;
            Run.After(SecondsToNextTry, () =>
            {
                if (mainServer.IsAuthenticated && orders.Contains(open)) Send(open);
            });
            if (!toldPending.Add(transaction)) return;
        }
        answer ??= new ProcessPurchaseRes { Result = ProcessPurchaseResult.PURCHASE_PENDING };
        if (answer.Result != ProcessPurchaseResult.PURCHASE_PENDING && orders.Remove(open)) StoredList.Save(OrdersKey, orders);
        // The answer to the first attempt was lost: for the player, the purchase succeeds now.
        bool isLate = answer.Result == ProcessPurchaseResult.SUCCESS_ALREADY_PROCESSED;
        if (isLate) answer.Result = ProcessPurchaseResult.SUCCESS_NEW_PURCHASE;
        if (isOwn) listener.ProcessPurchase(open.Order.Product, transaction, answer);
        // The last sign-in may have been before or after the delivery: asks for the present sums.
        if (isLate) authentication.RenewSnapshot();
    }

    /// <param name="PlacedAt">Earlier versions have not kept it.</param>
    [StoredAs("OpenOrder")]
    private sealed record OpenOrder(string Buyer, PurchaseOrder Order, DateTime? PlacedAt = null);
}
