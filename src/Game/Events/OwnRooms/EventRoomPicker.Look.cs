/*
 * Builds the look of the room picker: a scroll view of pages, a turner beneath it, and the
 * templates from which rooms are made. Build must run before OnStarted, which spawns rooms through
 * the pageFiller and uses the roomHeight set here.
 */
using Engine;
using Externals;

namespace Game;

public sealed partial class EventRoomPicker
{
    /// <summary>
    /// Four rooms with three gaps of 8 need 4 × 156 + 24 = 648, which fits a hall 680 wide.
    /// </summary>
    private const float TurnerHeight = 40, RoomWidth = 156;

    private static readonly Thing[] CoinPictures =
        [Things.Coin, Wares.Stacks, Wares.Cup, Wares.Bowl, Wares.Jar, Wares.Chest, Wares.Boat, Things.Crown];

    private readonly ZuvoHorizontalScrollSnap scrollSnap = new() { UseHardSwipe = true };
    private DynamicPageFiller pageFiller = null!;
    private float roomHeight;

    /// <summary>Fills its parent, which has this height and room for four side by side.</summary>
    public ScreenObject Build(float height)
    {
        // The turner and a gap of 12 come off: 284 leaves 232 for a room, 248 leaves 196.
        roomHeight = height - TurnerHeight - 12;
        var (view, turner) = (PagesLook.View(scrollSnap), PagesLook.Turner(scrollSnap));
        view.Rect.Stretch(0, 0, 0, TurnerHeight);
        turner.Rect.Place(At.Bottom, 0, 0, 240, TurnerHeight);
        pageFiller = new DynamicPageFiller
        {
            PagesRoot = view.GetComponent<ScrollView>()!.Content,
            PageTemplate = new Template<RowLayout>(static () => new ScreenObject("Page")
            {
                Components = [new RowLayout { Spacing = 8, Alignment = At.Top }],
            }),
        };
        return new ScreenObject("Rooms") { Fill = new(0), Components = [this, pageFiller], Children = [view, turner] };
    }

    /// <summary>Every other room is a little darker.</summary>
    private Template<EventRoomButton> TemplateFor(int index) => new(() =>
    {
        // The index is clamped, so from the eighth room on the last picture repeats.
        var coins = new ThingGraphic { Thing = CoinPictures[Math.Min(index, CoinPictures.Length - 1)] };
        // A room 232 high gets the full 104, one of 196 gets 88. The 108 covers the 84 below the
        // niche, the 10 under the picture and 14 above it.
        float size = MathF.Min(104, roomHeight - 108);
        var picture = new ScreenObject("Coins") { Place = (At.Bottom, 0, 10, size, size), Components = [coins] };
        return new EventRoomButton(mode.MatchType, mode.StoreOrigin).Build(picture, tone.Shade(index % 2 * 0.25f), RoomWidth, roomHeight);
    });
}
