using DataMainServer.Giftboxes;
using DataMainServer.InAppPurchase;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>How the app store names and pictures a product.</summary>
internal static class ProductFaces
{
    public static (string Name, Thing Picture) Of(PurchaseItemInfo product) => product switch
    {
        { BoostUserLevelTo: > 0 } => (LocText.STORE_STARTER_PACK, Things.Star),
        { PiggyBankBreak: true } => (LocText.PRODUCT_PIGGY_BREAK, Things.Pig),
        { Gift: not null } => (LocText.SEND_GIFT_PACKAGE, Things.Gift),
        { HasBattlePassTicket: true } => (LocText.PREMIUM_TICKET, Things.Ticket),
        _ when IAPProductIdPrefixes.IsNoMoreAds(product.ItemId) => (LocText.PRODUCT_NO_ADS, Things.Shield),
        _ when IAPProductIdPrefixes.IsOfferPack(product.ItemId) => (LocText.SPECIAL_OFFER, Things.Chest),
        { Coins: > 0 } =>
            (Translator.T(LocKey.PRODUCT_COINS_X, GameUtil.FormatChips(product.Coins)), Wares.PictureOf(product.ItemId ?? "") ?? Things.Coin),
        { DiceCharges: > 0 } =>
        (
            Translator.T(LocKey.PRODUCT_CHARGES_X, GameUtil.FormatWithCommas(product.DiceCharges)),
            ChargeWares.PictureOf(product.ItemId ?? "") ?? Things.Bolt
        ),
        { Giftboxes: { Count: > 0 } boxes } =>
            (LocText.PRODUCT_GIFTBOX, boxes.ContainsKey(GiftboxType.NORMAL_TIER3) ? GiftboxArt.Chest.Closed : GiftboxArt.Casket.Closed),
        { SpinTheWheelPaidTierToTickets.Count: > 0 } => (LocText.PRODUCT_SPIN, Things.Wheel),
        _ => (LocText.SPECIAL_OFFER, Things.Stall),
    };
}
