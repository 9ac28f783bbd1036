/*
 * Builds the look of the hypergammon dialog and holds the controls that its logic changes later.
 * The picker, two covers, the progress box, the claim button and the loading veil are made once,
 * as fields or in BuildLook. ShowProgress and CoverRooms then only switch them on and off or write
 * to them.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class HypergammonDialog
{
    /// <summary>
    /// Passed both to the picker and to the hall around it, so that the rooms fit their frame.
    /// </summary>
    private const float RoomsHeight = 248;

    private readonly FadeInOut loadingPanel = new();
    /// <summary>
    /// Joins the picker's own object in BuildLook, so CoverRooms can hide and disable all the rooms
    /// at once.
    /// </summary>
    private readonly GroupAlpha rooms = new();
    private readonly ZuvoFillableImage progressBar = new() { FillAmount = 0 };
    private readonly Label wonGamesText = Writing.Line("", Theme.Round(18));
    /// <summary>
    /// Can't be clicked until ShowProgress finds a tier whose threshold is reached.
    /// </summary>
    private readonly GlazedButton claimButton = new() { Text = LocText.CLAIM_BUTTON, Kind = ButtonKind.Lemon, Interactable = false };
    /// <summary>
    /// All three start inactive, so none shows before the state is known. Overlay is static because
    /// a field initializer can't call an instance method.
    /// </summary>
    private readonly ScreenObject
        cantStartOverlay = Overlay("CantStart", Things.Hourglass, LocText.HYPERGAMMON_LAST_HOUR),
        claimableOverlay = Overlay("GiftboxWaits", GiftboxArt.Basket.Closed, LocText.HYPERGAMMON_GIFTBOX_WAITS),
        allClaimed = new("AllClaimed") { Active = false, Components = [Notice.Text(LocText.COLLECTED_ALL_REWARDS)] };

    public static ScreenObject Build() => new HypergammonDialog().BuildLook();

    /// <summary>
    /// An instance method, since it places this object's own fields and passes the dialog itself on
    /// as a component.
    /// </summary>
    private ScreenObject BuildLook()
    {
        var theme = EventTheme.Hypergammon;
        var picker = new EventRoomPicker(EventRoomPicker.Hypergammon, theme.Tone).Build(RoomsHeight);
        picker.AddComponent(rooms);
        picker.AddComponent(new CloseWhenEventEnds(theme.Kind));
        // The texts and the bar stop 76 short of the right edge, which clears the giftbox: 56 wide
        // and set in by 10, it takes up 66.
        var progress = new ScreenObject("Progress")
        {
            Components = [new Well { Tone = theme.Tone.Tint(0.35f) }, new LayoutElement { PreferredWidth = 440 }, new ReadingOrder()],
            Children =
            [
                new ScreenObject("Wins") { Fill = new(18, 6, 76, 30), Components = [wonGamesText] },
                new ScreenObject("Bar") { Fill = new(18, 38, 76, 12), Components = [new ProgressBar { Tone = theme.Tone }, progressBar] },
                new ScreenObject("Box")
                {
                    Place = (At.Right, -10, 2, 56, 56), Components = [new ThingGraphic { Thing = GiftboxArt.Basket.Closed }],
                },
            ],
        };
        return EventLook.Dialog(
            theme, (760, 176), new HypergammonTimerUI(), Notice.Text(LocText.PLAY_HYPERGAMMON_TEXT_1), this,
            Notice.Room("Hall", RoomsHeight, picker, cantStartOverlay, claimableOverlay),
            EventLook.Footer([progress], new ScreenObject("ClaimGiftbox") { Components = [claimButton] }, allClaimed),
            EventLook.Veil(loadingPanel));
    }

    /// <summary>Lies over the rooms, and takes their clicks.</summary>
    private static ScreenObject Overlay(string name, Thing thing, string words) => new(name)
    {
        Active = false, Fill = new(0), Components = [new Well { Tone = EventTheme.Hypergammon.Tone }],
        Children =
        [
            new ScreenObject("Thing") { Place = (At.Top, 0, -24, 140, 140), Components = [new ThingGraphic { Thing = thing }] },
            new ScreenObject("Words") { Place = (At.Bottom, 0, 18, 600, 60), Components = [Notice.Text(words)] },
        ],
    };
}
