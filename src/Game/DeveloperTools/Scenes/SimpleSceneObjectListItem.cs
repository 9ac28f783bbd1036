/*
 * Makes the clickable rows for dice and boards in the test scene. Add builds the whole row round a
 * new button, hangs it in the list and returns the button, so that the caller can attach what a
 * click does.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>An item in a list of the dice test: its picture, name and id, on the colour of its rarity.</summary>
public sealed class SimpleSceneObjectListItem : Button
{
    private const float Height = 52;

    public static SimpleSceneObjectListItem Add(ScrollList list, Collectable item)
    {
        var entry = new SimpleSceneObjectListItem();
        // An item named Oak with id 12, bound to season pass 3, reads "Oak (12) s3"; an unbound
        // one ends after the bracket.
        string text = $"{item.LocalizedName} ({item.Id}){(item.IsBoundToAnySeasonPass ? $" s{item.BoundSeasonPassNumber}" : "")}";
        var row = new ScreenObject(item.LocalizedName)
        {
            Components = [entry, new Well { Tone = ToneOf(item.Tier), Radius = 12 }, new LayoutElement { MinHeight = Height, PreferredHeight = Height }],
            Children =
            [
                new ScreenObject("Icon") { Place = (At.Left, 4, 0, 42, 42), Components = [new ItemGraphic { Item = item }] },
                new ScreenObject("Name")
                {
                    Fill = new(50, 0, 2, 0),
                    Components =
                    [
                        new Label
                        {
                            // A long name is first wrapped to two lines and made smaller, down to
                            // the smallest size the theme allows, because the row's height is
                            // fixed.
                            Text = text, Style = Theme.Plain(15, Theme.Ink), Alignment = At.Left, MaxLines = 2,
                            BestFit = true, SmallestSize = Theme.SmallestLetters,
                        },
                    ],
                },
            ],
        };
        row.Transform.SetParent(list.Content, keepWorldPlace: false);
        return entry;
    }

    /// <summary>
    /// Only two tiers have a tone of their own; any other, also one added later, gets the last.
    /// </summary>
    private static SKColor ToneOf(SelectableItemTier tier) => ColorExtensions.FromHtml(tier switch
    {
        SelectableItemTier.Rare => "#1A5C98FF",
        SelectableItemTier.Legendary => "#7F1998FF",
        _ => "#448E4FFF",
    });
}
