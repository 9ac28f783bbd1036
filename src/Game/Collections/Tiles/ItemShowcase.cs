using Engine;
using Externals;

namespace Game;

/// <summary>An item as the hero of its screen: in a large niche, with its tier on a slip at the foot and its name below.</summary>
public sealed class ItemShowcase : Component
{
    private const float WordsHeight = 66;

    private readonly ScreenObject tile = ItemTiles.Lively(TileStyle.Hero);
    private readonly Label nameText = Writing.Line("", Theme.Round(28), At.Center);
    private readonly ScreenObject[] slips;

    public ItemShowcase() => slips =
    [
        .. Enum.GetValues<SelectableItemTier>().Select(static tier =>
            StallLook.Slip(tier.ToString(), StallLook.SlipWords(Rarity.NameOf(tier), 16), Rarity.ColorOf(tier).Shade(0.25f))),
    ];

    public CollectableMenuItem Item => tile.GetComponent<CollectableMenuItem>()!;

    /// <summary>As a row of a <see cref="Notice"/>.</summary>
    public ScreenObject Row(float nicheWidth = 300) =>
        Notice.Room("Showcase", (nicheWidth * 1.06f) + WordsHeight + 8, Build(nicheWidth));

    /// <summary>Fills its parent, from the top.</summary>
    public ScreenObject Build(float nicheWidth)
    {
        float height = nicheWidth * 1.06f;
        foreach (var slip in slips) slip.Placed(At.Top, 0, 10 - height, 150, 30).Active = false;
        Item.DisableEquipBtn();
        return new ScreenObject("ItemShowcase")
        {
            Fill = new(0), Components = [this],
            Children =
            [
                tile.Placed(At.Top, 0, -8, nicheWidth, height), .. slips,
                new ScreenObject("ItemName") { Fill = new(0, height + 28, 0, 0), Components = [nameText] },
            ],
        };
    }

    public void Show(Collectable item)
    {
        Item.SetSelectable(item, 0, item.IsKnownToClient, item.IsUnlockedByDefault);
        nameText.Text = item.LocalizedName;
        foreach (var slip in slips)
            slip.Active = item is { IsKnownToClient: true, IsUnlockedByDefault: false } && slip.Name == $"{item.Tier}";
    }
}
