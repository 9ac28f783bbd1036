using System.Globalization;
using DataMainServer.Giftboxes;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>What one kind of giftbox may hold.</summary>
public sealed partial class GiftboxChancesItem : Component
{
    public required Label CoinsRangeText { get; init; }

    /// <summary>Common, rare, legendary.</summary>
    public required IReadOnlyList<Label> CardChanceTexts { get; init; }

    /// <summary>From 1 a number of cards; below, a percentage that is as round as it truly is.</summary>
    public static string GetChancesText(double chance)
    {
        double percent = chance * 100;
        return chance >= 1 ? string.Create(CultureInfo.InvariantCulture, $"{chance:0}X")
            : Percentage.Of(percent, Math.Abs(percent - Math.Round(percent)) <= 0.01 ? "0" : "0.00");
    }

    public void SetItem(GiftboxTypeInfo info)
    {
        CoinsRangeText.Text = Reading.Range(GameUtil.FormatChips(info.CoinDropRangeStart), GameUtil.FormatChips(info.CoinDropRangeEnd));
        foreach (var (text, chance) in CardChanceTexts.Zip([info.Tier1CardChance, info.Tier2CardChance, info.Tier3CardChance]))
            text.Text = GetChancesText(chance);
    }
}
