using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>One of the piggies that follow a break. It holds the offer's coins times its multiplier.</summary>
public sealed record PremiumPiggyTier(
    int Tier, string OfferName, string ProductId, int Multiplier, Thing Piggy, SKColor Tone, string TitleKey)
{
    public string PiggyDialogTemplate => $"UI/PiggyBank/PremiumPiggy/{OfferName}Dialog";

    public string PiggyBreakingDialogTemplate => $"UI/PiggyBank/PremiumPiggy/{OfferName}BreakingDialog";
}

public static class PremiumPiggyTiers
{
    public static readonly IReadOnlyList<PremiumPiggyTier> All =
    [
        new(0, "GoldenPiggy", IAPProductIdList.PersonalizedTier5, 1, Piggies.Golden, Theme.Sea, LocKey.PREMIUM_PIGGY_GOLDEN),
        new(1, "DiamondPiggy", IAPProductIdList.PersonalizedTier10, 3, Piggies.Diamond, Theme.Aegean, LocKey.PREMIUM_PIGGY_DIAMOND),
        new(2, "RoyalPiggy", IAPProductIdList.PersonalizedTier20, 7, Piggies.Royal, Theme.Bloom, LocKey.PREMIUM_PIGGY_ROYAL),
        new(3, "ElitePiggy", IAPProductIdList.PersonalizedTier50, 20, Piggies.Elite, Theme.Terracotta, LocKey.PREMIUM_PIGGY_ELITE),
    ];

    /// <summary>Those that are on sale, in their order.</summary>
    public static List<PremiumPiggyTier> Get() => [.. All.Take(FirebaseRemote.Int(FirebaseRemoteKeys.PremiumPiggyMaxTier, 4))];
}
