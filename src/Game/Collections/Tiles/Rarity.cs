using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>How the three tiers of items are told apart, wherever they are shown.</summary>
public static class Rarity
{
    public static SKColor ColorOf(SelectableItemTier tier) => tier switch
    {
        SelectableItemTier.Legendary => Theme.Bloom,
        SelectableItemTier.Rare => Theme.Aegean.Tint(0.12f),
        _ => Theme.Leaf,
    };

    public static string NameOf(SelectableItemTier tier) => tier switch
    {
        SelectableItemTier.Legendary => LocText.LEGENDARY_DICE,
        SelectableItemTier.Rare => LocText.RARE_DICE,
        _ => LocText.COMMON_DICE,
    };
}
