using DataMainServer.CollectablesService;
using Engine;

namespace Game;

/// <summary>One of the dice, by its id. For an id that nobody knows it shows a stand-in.</summary>
public sealed class DiceImage : Component
{
    [Inject] private readonly CollectableProvider collectables = null!;

    public required ItemGraphic Icon { get; init; }

    /// <summary>The die's shape, for effects that keep within it. It may be missing, as may outline and glow.</summary>
    public Image? MaskImg { get; init; }

    public Image? OutlineImg { get; init; }

    public Image? GlowImg { get; init; }

    /// <summary>The die alone, filling its parent.</summary>
    public static ScreenObject Build()
    {
        var icon = new ItemGraphic();
        return new ScreenObject("DiceImage") { Fill = new(0), Components = [icon, new DiceImage { Icon = icon }] };
    }

    public void Set(int diceId)
    {
        var dice = Find(diceId) ?? Find(CollectableManager.DEFAULT_COLLECTABLE_ID);
        Icon.Item = dice;
        MaskImg?.Picture = dice?.MaskSprite;
        OutlineImg?.Picture = dice?.OutlineSprite;
        GlowImg?.Picture = dice?.GlowSprite;
    }

    private Dice? Find(int id) => collectables.Get(id, CollectablesServiceConstants.DiceCollectablesId) as Dice;
}
