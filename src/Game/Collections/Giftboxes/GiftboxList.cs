using DataMainServer.Giftboxes;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>What a kind of giftbox is called and looks like.</summary>
public sealed record Giftbox(GiftboxType Type, string NameKey, string NameKeyWithoutGiftbox, SKColor Tone, GiftboxArt Art)
{
    public string LocalizedName => Translator.T(NameKey);

    public string LocalizedNameWithoutGiftbox => Translator.T(NameKeyWithoutGiftbox);

    public Thing Icon => Art.Closed;
}

/// <summary>The kinds of giftboxes, from the plainest to the best.</summary>
public sealed class GiftboxList
{
    public static readonly IReadOnlyList<Giftbox> All =
    [
        new(GiftboxType.NORMAL_TIER1, LocKey.CommonGiftbox, LocKey.COMMON_BOX, Theme.Leaf, GiftboxArt.Basket),
        new(GiftboxType.NORMAL_TIER2, LocKey.RareGiftbox, LocKey.RARE_BOX, Theme.Aegean, GiftboxArt.Casket),
        new(GiftboxType.NORMAL_TIER3, LocKey.LegendaryGiftbox, LocKey.LEGENDARY_BOX, Theme.Bloom, GiftboxArt.Chest),
    ];

    /// <summary>None for a kind that only a newer server knows.</summary>
    public Giftbox? GetByType(GiftboxType type) => All.FirstOrDefault(box => box.Type == type);
}
