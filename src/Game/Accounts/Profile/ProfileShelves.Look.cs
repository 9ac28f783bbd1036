/*
 * Builds the look of the profile's shelves: a tab strip above, and below it pages that each hold a
 * scrolling grid and a picture for when there is nothing to show. Build makes only the trophy
 * page. The templates serve the other half of the class, which creates a shelf for each
 * collection, and trophies and items to fill the grids, while a profile is being shown.
 */
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class ProfileShelves
{
    /// <summary>
    /// For the collection tabs. The trophy shelf does not come from here, as it exists from the
    /// start with its own picture and words.
    /// </summary>
    private static readonly Template<Shelf> ShelfTemplate =
        new(static () => BuildShelf(GiftboxArt.Basket.Closed, LocText.PROFILE_NO_ITEMS));
    private static readonly Template<TrophyPreviewButton> TrophyTemplate = new(BuildTrophy);
    private static readonly Template<PlayerProfileDice> ItemTemplate = new(BuildItem);

    public static ScreenObject Build()
    {
        var strip = new Tabs { Names = [LocText.PROFILE_TROPHIES] };
        var trophies = BuildShelf(Things.Amphora, LocText.PROFILE_NO_TROPHIES);
        // Trophies are the one page known in advance and so have index 0. Show relies on this when
        // it selects tab 1 for the first collection.
        var tabs = new TabsUi { Strip = strip, Tabs = [new() { Page = trophies }] };
        return new ScreenObject("Shelves")
        {
            Components = [tabs, new ProfileShelves { Tabs = tabs, Trophies = trophies.GetComponent<Shelf>()! }],
            Children =
            [
                new ScreenObject("Tabs") { Place = (At.Top, 0, 0, 608, 46), Components = [strip] }.InTallDialog(static place => place.Place(At.Top, 0, 0, 544, 56)),
                new ScreenObject("Pages") { Fill = new(0, 58, 0, 0), Children = [trophies] },
            ],
        };
    }

    private static ScreenObject BuildShelf(Thing hope, string whileEmpty)
    {
        // The columns are chosen to fit the tab strip: five cells of 110 with four gaps of 9 make
        // 586 of its 608. In a tall dialog four cells with three gaps of 26 make 518 of 544.
        var grid = new GridLayout { Columns = 5, CellSize = new(110, 150), Spacing = new(9, 4) };
        var items = new ScreenObject("Items")
        {
            Components = [grid, new ReadingOrder(), new TallDialog(isTall => (grid.Columns, grid.Spacing) = (isTall ? 4 : 5, new(isTall ? 26 : 9, 4)))],
        };
        // Starts switched off. Fill turns it on when a shelf gets no things.
        var empty = new ScreenObject("Empty")
        {
            Active = false, Fill = new(0), Components = [new Well { Tone = Theme.Well }],
            Children =
            [
                new ScreenObject("Picture") { Place = (At.Center, 0, 24, 96, 96), Components = [new ThingGraphic { Thing = hope }] },
                new ScreenObject("Words") { Place = (At.Center, 0, -56, 540, 48), Components = [Notice.Text(whileEmpty)] },
            ],
        };
        // The Shelf component carries the two parts that Fill and its callers need, the parent for
        // new things and the empty picture, so nobody has to search the tree for them.
        return new ScreenObject("Shelf")
        {
            Fill = new(0), Components = [new Shelf { Items = items.Rect, Empty = empty }],
            Children = [new ScreenObject("List") { Fill = new(0), Components = [new ScrollList()], Children = [items] }, empty],
        };
    }

    /// <summary>
    /// The component that draws the trophy is not kept in a field. Show finds it among the children
    /// by its type, so it has to stay somewhere below this object.
    /// </summary>
    private static ScreenObject BuildTrophy()
    {
        var trophy = new TrophyPreviewButton { QuantityText = Writing.Line("", Theme.Round(18), At.Center), PreviewButton = new Button() };
        return new ScreenObject("Trophy")
        {
            Components = [trophy, trophy.PreviewButton],
            Children =
            [
                Alcove(Theme.Sea),
                new ScreenObject("Picture") { Place = (At.Top, 0, -14, 88, 88), Components = [new TrophyRenderSingleFrameUI()] },
                new ScreenObject("Quantity") { Place = (At.Top, 0, -110, 110, 28), Components = [trophy.QuantityText] },
            ],
        };
    }

    private static ScreenObject BuildItem()
    {
        // The three niches share one place, and PlayerProfileDice.Set turns on the one for the
        // item's tier. They serve both as the dictionary's values and as children, so a new tier
        // needs an entry only here; without one its items would have no niche.
        var item = new PlayerProfileDice
        {
            Picture = new ItemGraphic(),
            NameText = Writing.Lines(2, "", Theme.Plain(15, Theme.Ink), At.Top),
            TierTags = new Dictionary<SelectableItemTier, SceneObject>
            {
                [SelectableItemTier.Common] = Alcove(Theme.Leaf),
                [SelectableItemTier.Rare] = Alcove(Theme.Aegean),
                [SelectableItemTier.Legendary] = Alcove(Theme.Bloom),
            },
        };
        return new ScreenObject("Item")
        {
            Components = [item],
            Children =
            [
                .. item.TierTags.Values,
                new ScreenObject("Picture") { Place = (At.Top, 0, -22, 78, 78), Components = [item.Picture] },
                new ScreenObject("Name") { Place = (At.Top, 0, -110, 114, 40), Components = [item.NameText] },
            ],
        };
    }

    /// <summary>
    /// Things are laid out around its height of 108: an item's picture ends at 22 + 78 = 100, and
    /// the name begins at 110 and is 40 high, which uses up the cell's 150.
    /// </summary>
    private static ScreenObject Alcove(SKColor tone) =>
        new("Niche") { Place = (At.Top, 0, 0, 100, 108), Components = [new Niche { Tone = tone, Depth = tone.Shade(0.4f) }] };
}
