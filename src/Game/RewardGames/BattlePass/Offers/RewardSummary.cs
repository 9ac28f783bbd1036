/*
 * Turns a list of rewards into a single row of tiles, with a scrolling view around it. Row builds
 * the view and keeps the inner row object, so it has to run before Show, which adds tiles to that
 * object. Show takes its entries from Sum, which merges amounts of a kind and fixes the order of
 * the tiles, and then sets the row scrolling towards its last tile. Sum touches no state of the
 * component and can be used without any view.
 */
using DataMainServer.ClaimableReward;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// Many rewards as one row: the amounts added up, every item by itself. A row that is too long shows itself by scrolling.
/// </summary>
public sealed class RewardSummary : ZuvoBehaviour
{
    private const float Height = 104, TileWidth = 88, CoinsWidth = 120, ScrollSeconds = 15;

    [Inject] private readonly Container container = null!;
    private readonly ScrollRectPosition scrollRectPosition = new();
    private readonly LayoutElement leastWidth = new();
    private ScreenObject row = null!;

    /// <summary>Each holds one kind. The wild cards are counted after the first dice, and without dice only if they are wanted.</summary>
    public static IEnumerable<(Reward Reward, int WildCards)> Sum(IReadOnlyList<Reward> rewards, bool countsAllWildCards = false)
    {
        // Counts rewards that carry a wild card, one for each reward, because the flag holds no
        // amount.
        int wild = rewards.Count(static one => one.HasWildCard);
        if (rewards.Sum(static one => one.CoinReward?.CoinAmount ?? 0) is > 0 and var coins)
            yield return (new() { CoinReward = new() { CoinAmount = coins } }, 0);
        if (rewards.Sum(static one => one.Charges) is > 0 and var charges) yield return (new() { Charges = charges }, 0);
        foreach (var ring in rewards.Where(static one => !string.IsNullOrEmpty(one.Trophy))) yield return (new() { Trophy = ring.Trophy }, 0);
        // The index is taken after the filter, so 0 means the first dice and not the first reward.
        // With dice 5 and 7 and three wild cards the entries are 5, the wild card with 3, then 7.
        foreach (var (index, dice) in rewards.Where(static one => one.DiceToUnlock > 0).Index())
        {
            yield return (new() { DiceToUnlock = dice.DiceToUnlock }, 0);
            if (index == 0 && wild > 0) yield return (new() { HasWildCard = true }, wild);
        }
        // Runs only if the loop above found no dice, so wild cards cannot be listed twice. Without
        // the flag they are left out here.
        if (countsAllWildCards && wild > 0 && !rewards.Any(static one => one.DiceToUnlock > 0))
            yield return (new() { HasWildCard = true }, wild);
        if (rewards.Sum(static one => one.GiftboxTier3TicketsReward) is > 0 and var chests)
            yield return (new() { GiftboxTier3TicketsReward = chests }, 0);
        // Adds up tier by tier across the rewards: {1: 2} and {1: 3, 2: 1} become tier 1 with 5
        // and tier 2 with 1. A missing dictionary counts as empty.
        foreach (var tier in rewards.SelectMany(static one => one.ScratchcardTicketsByTiers ?? []).GroupBy(static cards => cards.Key))
            yield return (new() { ScratchcardTicketsByTiers = new() { [tier.Key] = tier.Sum(static cards => cards.Value) } }, 0);
        if (rewards.Sum(static one => one.GiftboxTier2TicketsReward) is > 0 and var caskets)
            yield return (new() { GiftboxTier2TicketsReward = caskets }, 0);
        if (rewards.Sum(static one => one.BaseSpinTheWheelSpinTickets) is > 0 and var spins)
            yield return (new() { BaseSpinTheWheelSpinTickets = spins }, 0);
        if (rewards.Sum(static one => one.GiftboxTier1TicketsReward) is > 0 and var baskets)
            yield return (new() { GiftboxTier1TicketsReward = baskets }, 0);
        // OfType also drops the nulls of rewards without a collectable.
        foreach (var item in rewards.Select(static one => one.CollectableReward).OfType<CollectableReward>())
            yield return (new() { CollectableReward = item }, 0);
    }

    /// <summary>As a row of a <see cref="Notice"/> of this width.</summary>
    public ScreenObject Row(float panelWidth)
    {
        // A short row is stretched to the panel's inner width and centres its tiles; a longer one
        // grows to its preferred width and so overflows the view.
        leastWidth.MinWidth = panelWidth - (2 * Notice.Side);
        row = new ScreenObject("Rewards")
        {
            Rect = { AnchorMin = At.BottomLeft, AnchorMax = At.TopLeft, Pivot = At.Left, SizeDelta = default },
            Components = [new RowLayout { Spacing = 8, Alignment = At.Center }, leastWidth, new SizeFitter { Width = FitMode.Preferred }],
        };
        return new ScreenObject("Summary")
        {
            Components =
            [
                this, new LayoutElement { PreferredHeight = Height }, new Mask(), new Painted { Live = true },
                new ScrollView { Horizontal = true, Vertical = false }, new SideFades(), scrollRectPosition,
            ],
            Children = [row],
        };
    }

    /// <inheritdoc cref="Sum"/>
    public void Show(IReadOnlyList<Reward> rewards, bool countsAllWildCards = false)
    {
        // Stays null if there are no entries, hence the null check when scrolling.
        RewardView? last = null;
        foreach (var (reward, wildCards) in Sum(rewards, countsAllWildCards))
        {
            // Nothing here empties the row, so a second call adds its tiles behind the first ones.
            var tile = new Template<Well>(() => Tile(reward.CoinReward is null ? TileWidth : CoinsWidth));
            last = container.Create(tile, row.Transform).SceneObject.GetComponentInChildren<RewardView>()!;
            last.Set(reward);
            last.SetGenericText(wildCards);
            // Read only after both setters, as either may have given the tile its text.
            if (last.IsDisplayingText) continue;

            // Without a number the thing takes the number's room too.
            last.SceneObject.Find("Things")!.Rect.Stretch(6, 2, 6, 10);
        }
        // Waits a frame, so that the scrolling measures the last tile after the new tiles have
        // been laid out.
        RunNextFrame(() => scrollRectPosition.ScrollToAndBackLooped(last?.Rect, ScrollSeconds));
    }

    private static ScreenObject Tile(float width)
    {
        var reward = RewardViewLook.Compact();
        reward.Rect.Stretch(4, 10, 4, 4);
        return new ScreenObject("Tile")
        {
            Components = [new Well { Tone = Theme.Lemon }, new LayoutElement { PreferredWidth = width, PreferredHeight = Height }],
            Children = [reward],
        };
    }
}
