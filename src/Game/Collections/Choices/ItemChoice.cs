using Engine;
using Externals;

namespace Game;

/// <summary>
/// A few items of one tier, of which the player chooses one. They are drawn from those that he lacks; who has them all is shown
/// some of his own, is told so, and may go on without a choice.
/// </summary>
public sealed class ItemChoice : Component
{
    private const float TileWidth = 168, TileHeight = 222;

    private readonly Label title = Notice.Title(), allOwned = Notice.Text();
    private readonly ScreenObject row = ItemRow(TileWidth, TileHeight);
    private CollectableMenuItem? selected;
    private bool canObtainNewItem;

    public GlazedButton ClaimButton { get; } = new() { Kind = ButtonKind.Lemon, Interactable = false };

    /// <summary>None while nothing is chosen, and for a player who has them all.</summary>
    public Collectable? Chosen => canObtainNewItem ? selected?.CurrentSelectable : null;

    /// <summary>As a row of a <see cref="Notice"/>: tiles side by side.</summary>
    public static ScreenObject ItemRow(float tileWidth, float tileHeight) => new("Items")
    {
        Components =
        [
            new GridLayout { CellSize = new(tileWidth, tileHeight), Alignment = At.Center },
            new LayoutElement { PreferredHeight = tileHeight },
        ],
    };

    /// <param name="most">Items that must fit side by side.</param>
    public ScreenObject Panel(string name, int most, params ScreenObject[] more)
    {
        var panel = Notice.Panel(
            name, (most * TileWidth) + (2 * Notice.Side) + 2,
            [Notice.Crest(Things.Gift, Theme.Bloom), Notice.Row(title), row, Notice.Row(allOwned), Notice.Buttons(ClaimButton), .. more]);
        ClaimButton.SceneObject.Name = "TakeChosen";
        panel.AddComponent(this);
        return panel;
    }

    /// <param name="addTile">Puts the tile of an item under a parent.</param>
    public void Offer(
        IEnumerable<Collectable> ofTier, ICollectableManager manager, int count, (string CallToAction, string AllOwned) texts,
        Func<Transform, Collectable, CollectableMenuItem> addTile)
    {
        var drawn =
            ofTier.Where(static item => item.DisplayAsIfCanDropFromGiftbox).OrderBy(static _ => SharedRandom.Range(0f, 1f)).ToList();
        var lacking = drawn.FindAll(item => !manager.IsUnlocked(item.Id));
        canObtainNewItem = lacking.Count > 0;
        foreach (var item in (canObtainNewItem ? lacking : drawn).Take(count))
        {
            var tile = addTile(row.Transform, item);
            tile.SelectableButton.AddClickSound();
            tile.Clicked += Select;
        }
        (title.Text, allOwned.Text) = texts;
        allOwned.SceneObject.Active = ClaimButton.Interactable = !canObtainNewItem;
    }

    private void Select(CollectableMenuItem item)
    {
        if (selected is null) ClaimButton.Interactable = true;
        selected?.SetSelected(false);
        (selected = item).SetSelected(true);
    }
}
