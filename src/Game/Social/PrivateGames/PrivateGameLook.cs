/*
 * Builds the pieces that show two players with a stake between them, and the card shown while one
 * waits. Seats makes and fills the player's own view itself, while the other's view and the stake
 * label come from the caller, who keeps them to fill later. AwaitedRing shares its constants with
 * Seats and fits round the right-hand face if both get the same width. Waiting starts inactive and
 * transparent, ready for SocialLook.Fade.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>What the dialogs of private games share.</summary>
internal static class PrivateGameLook
{
    public const float SeatsHeight = 212, StakesHeight = 164;

    /// <summary>
    /// FromMiddle is a share of the width. At 584 each seat's centre lies about 169 from the
    /// middle, which leaves about 139 between two seats of 200, enough for the stake's 130.
    /// </summary>
    private const float FromMiddle = 0.29f, Face = 120, FaceTop = 50;

    /// <summary>The player and another one before the harbour, and the stake between them.</summary>
    public static ScreenObject Seats(UserView other, Label stake, float width)
    {
        // Needs no caller: SetSelfUserView below fills this view with the player's own data.
        var own = SeatedUser();
        return new ScreenObject("Seats")
        {
            Place = (At.Top, 0, 0, width, SeatsHeight), Components = [new SetSelfUserView { UserView = own, AlsoSetIfNoPic = true }],
            Children =
            [
                new ScreenObject("Sea")
                {
                    // Anchored to both top corners, so the 0 in SizeDelta means the full width.
                    // The harbour thus follows when a tall dialog widens the seats.
                    Rect = { AnchorMin = At.TopLeft, AnchorMax = At.TopRight, Pivot = At.Top, SizeDelta = new(0, 136) },
                    Components = [new Harbour { Seen = Shape.Box(420, 232, 860, 190), Radius = Theme.PanelRadius }],
                },
                Seat("Left", own, -FromMiddle * width), Seat("Right", other, FromMiddle * width),
                new ScreenObject("Coins") { Place = (At.Top, 0, -96, 80, 72), Components = [new CoinHeap()] },
                new ScreenObject("Stake") { Place = (At.Bottom, 0, 0, 130, 34), Components = [stake] },
            ],
        };
    }

    /// <summary>Around the other's face while he is awaited. To be put beside the <see cref="Seats"/>.</summary>
    public static ScreenObject AwaitedRing(float width) => new("Awaited")
    {
        Place = (At.Top, FromMiddle * width, -FaceTop + 7, Face + 14, Face + 14), Components = [new Spinner()],
    };

    public static UserView SeatedUser() => SocialLook.HeroUser(22);

    /// <summary>Covers a dialog while the player can only wait. It is switched off.</summary>
    public static ScreenObject Waiting(Label text, GlazedButton? cancel = null) => new("Waiting")
    {
        Active = false, Fill = new(0), Components = [new GroupAlpha { Alpha = 0 }, new Painted { Live = true }],
        Children =
        [
            new ScreenObject("Card")
            {
                // The card grows by 70 to make room for a cancel button of 52.
                Place = (At.Center, 0, -10, 440, cancel is null ? 220 : 290),
                Components = [new Panel { Radius = Theme.DialogRadius, IsHighlighted = true }],
                Children =
                [
                    new ScreenObject("Spinner") { Place = (At.Top, 0, -24, 108, 108), Components = [new Spinner()] },
                    new ScreenObject("Cups")
                    {
                        Place = (At.Top, 0, -46, 62, 62), Components = [new ThingGraphic { Thing = CafeArt.TwoCups }],
                    },
                    new ScreenObject("Text") { Place = (At.Top, 0, -140, 392, 56), Components = [text] },
                    .. cancel is null
                        ? (ScreenObject[])[]
                        : [new ScreenObject("StopWaiting") { Place = (At.Bottom, 0, 28, 220, 52), Components = [cancel] }],
                ],
            },
        ],
    };

    /// <summary>
    /// Begins empty, and the dialog empties it again when no stake is payable.
    /// </summary>
    public static Label StakeText() => Writing.Line("", Theme.Round(24), At.Center);

    /// <summary>
    /// The face reaches from 50 to 170 of the 212, which leaves 42 at the foot for a name of 34.
    /// </summary>
    private static ScreenObject Seat(string name, UserView user, float x) => new(name)
    {
        Place = (At.Top, x, 0, 200, SeatsHeight), Components = [user],
        Children =
        [
            SocialLook.Face(user, At.Top, 0, -FaceTop, Face),
            new ScreenObject("Name") { Place = (At.Bottom, 0, 0, 200, 34), Components = [user.UsernameText!] },
        ],
    };
}
