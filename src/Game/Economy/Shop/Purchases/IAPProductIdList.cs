using System.Reflection;

namespace Game;

/// <summary>All that is sold. A constant here is registered with the app store, as a consumable unless it is marked.</summary>
public static class IAPProductIdList
{
    public const string CoinsPack1 = "coinpack1";
    public const string CoinsPack2 = "coinpack2";
    public const string CoinsPack3 = "coinpack3";
    public const string CoinsPack4 = "coinpack4";
    public const string CoinsPack5 = "coinpack5";
    public const string CoinsPack6 = "coinpack6";

    public const string StarterPackLevelBoost1 = "starterlevelboost1";
    public const string StarterPackLevelBoost2 = "starterlevelboost2";
    public const string StarterPackLevelBoost3 = "starterlevelboost3";

    public const string PiggyBreak1 = "piggybreak1";

    public const string DeluxeSpinTicket1 = "deluxespinticket1";
    public const string DeluxeSpinTicket2 = "deluxespinticket2";
    public const string DeluxeSpinTicket3 = "deluxespinticket3";
    public const string DeluxeSpinTicket4 = "deluxespinticket4";
    public const string DeluxeSpinTicket5 = "deluxespinticket5";
    public const string DeluxeSpinTicket6 = "deluxespinticket6";

    public const string CoinsOffer01 = "offer01";
    public const string CoinsOffer02 = "offer02";
    public const string CoinsOffer1 = "offer1";
    public const string CoinsOffer2 = "offer2";
    public const string CoinsOffer3 = "offer3";

    public const string DiceCharges1 = "backgammon.charges1";
    public const string DiceCharges2 = "backgammon.charges2";
    public const string DiceCharges3 = "backgammon.charges3";
    public const string DiceCharges4 = "backgammon.charges4";

    public const string DiceGiftboxTier2 = "backgammon.giftbox_tier2";
    public const string DiceGiftboxTier3 = "backgammon.giftbox_tier3";

    public const string GiftCoinsPack1 = "backgammon.gift.coinpack1";
    public const string GiftCoinsPack2 = "backgammon.gift.coinpack2";
    public const string GiftDiceGiftboxTier2 = "backgammon.gift.giftbox_tier2";
    public const string GiftDiceGiftboxTier3 = "backgammon.gift.giftbox_tier3";

    public const string NoMoreAds1 = "backgammon.nomoreads1";
    public const string NoMoreAds2 = "backgammon.nomoreads2";

    public const string PersonalizedTier1 = "backgammon.personalized.tier1";
    public const string PersonalizedTier2 = "backgammon.personalized.tier2";
    public const string PersonalizedTier5 = "backgammon.personalized.tier5";
    public const string PersonalizedTier10 = "backgammon.personalized.tier10";
    public const string PersonalizedTier20 = "backgammon.personalized.tier20";
    public const string PersonalizedTier50 = "backgammon.personalized.tier50";
    public const string PersonalizedTier100 = "backgammon.personalized.tier100";

    public const string BattlePass = "backgammon.battlepassticket";
    public const string BattlePassWithBoost = "backgammon.battlepassticket_withboost";

    public static List<string> GetAllProductIds(ProductType? typeFilter = null) =>
    [
        .. typeof(IAPProductIdList).GetFields(BindingFlags.Public | BindingFlags.Static)
            .Where(constant => typeFilter is null || TypeOf(constant) == typeFilter)
            .Select(static constant => (string)constant.GetRawConstantValue()!),
    ];

    private static ProductType TypeOf(FieldInfo constant) =>
        constant.IsDefined(typeof(NonConsumableAttribute)) ? ProductType.NonConsumable
        : constant.IsDefined(typeof(SubscriptionAttribute)) ? ProductType.Subscription
        : ProductType.Consumable;

    [AttributeUsage(AttributeTargets.Field)]
    public sealed class NonConsumableAttribute : Attribute;

    [AttributeUsage(AttributeTargets.Field)]
    public sealed class SubscriptionAttribute : Attribute;
}

/// <summary>Names the product that a button or an offer sells.</summary>
public readonly record struct IAPProductId(string ProductId)
{
    public static implicit operator IAPProductId(string productId) => new(productId);

    public static implicit operator string(IAPProductId product) => product.ProductId;
}
