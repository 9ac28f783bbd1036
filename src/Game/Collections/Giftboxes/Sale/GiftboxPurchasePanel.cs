/*
 * Sells two kinds of giftbox for real money and shows the chances of each box. Columns and Wares
 * differ only in the layout they hand to BuildAll, which makes a button, a chances view and a
 * panel for each entry of ForSale and adds the panel to the laid-out object. Once created, a panel
 * asks the shared cache for the chances and fills its view when they are there. Buy sends the
 * purchase to the store, under an origin that whoever shows the panel may set beforehand.
 */
using DataMainServer.Giftboxes;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Sells a giftbox, and tells its chances as soon as they are known.</summary>
public sealed class GiftboxPurchasePanel : PurchaseButton
{
    /// <summary>
    /// The order here is the order on screen, as BuildAll keeps it.
    /// </summary>
    private static readonly (string ProductId, GiftboxType Type)[] ForSale =
        [(IAPProductIdList.DiceGiftboxTier2, GiftboxType.NORMAL_TIER2), (IAPProductIdList.DiceGiftboxTier3, GiftboxType.NORMAL_TIER3)];

    [Inject] private readonly GiftboxChancesCache chancesCache = null!;

    public required Giftbox Giftbox { get; init; }

    public required GiftboxChancesItem ChancesUi { get; init; }

    /// <summary>For an offer: each box above its chances.</summary>
    public static SceneObject[] Columns() => BuildAll(static (box, chances, buy) => chances.UnderBox(box, buy));

    /// <summary>For the stall: each box beside its chances.</summary>
    public static SceneObject[] Wares() => BuildAll(static (box, chances, buy) => new ScreenObject(box.NameKey)
    {
        Components = [new RowLayout { Spacing = 8, Alignment = At.Left }],
        Children =
        [
            StallLook.Ware(box.NameKey, box.Art.Closed, Writing.Line(box.LocalizedNameWithoutGiftbox, Theme.Round(24), At.Center), buy),
            chances.SceneObject,
        ],
    });

    protected override void OnCreated()
    {
        base.OnCreated();
        // Subscribes before asking, so that an answer that comes at once isn't missed. The direct
        // call below covers chances that were cached earlier, for which no event need come.
        chancesCache.OnDownloaded += ShowChances;
        chancesCache.TryDownloadInfo();
        ShowChances();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // Balances OnCreated. Otherwise the cache would go on calling a destroyed panel.
        chancesCache.OnDownloaded -= ShowChances;
    }

    protected override void Buy()
    {
        if (Store.IsSupported) Store.PurchaseProduct(ProductId, $"{Origin}/{Giftbox.NameKey}");
        else InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_IAP_NOT_SUPPORTED);
    }

    private static SceneObject[] BuildAll(Func<Giftbox, GiftboxChancesItem, GlazedButton, ScreenObject> arrange) =>
    [
        .. ForSale.Select(product =>
        {
            // The enum value serves as an index, so GiftboxList.All must keep the order of
            // GiftboxType.
            var box = GiftboxList.All[(int)product.Type];
            var buy = new GlazedButton { Kind = product.Type == GiftboxType.NORMAL_TIER3 ? ButtonKind.Lemon : ButtonKind.Sea };
            var panel = new GiftboxPurchasePanel
            {
                ProductId = product.ProductId, BuyButton = buy, Giftbox = box, ChancesUi = GiftboxChancesItem.Build(box),
            };
            return arrange(box, panel.ChancesUi, buy).AddComponent(panel).SceneObject;
        }),
    ];

    private void ShowChances()
    {
        // Does nothing while there is no response, or when it lacks this type, so it may run early
        // and more than once.
        if (chancesCache.CachedResponse?.GetValueOrDefault(Giftbox.Type) is { } info) ChancesUi.SetItem(info);
    }
}
