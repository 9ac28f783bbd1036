/*
 * Builds the look of the dialog in which a friend is challenged: friends on the left, seats,
 * stakes and the play button on the right, and a waiting card over both. Build wraps a new
 * instance's Sheet in a dialog frame. Sheet hangs up the controls held in fields, which the other
 * half of the class fills and listens to. Blocks get their usual place first, and a second one for
 * tall windows through InTallDialog or the tray's own folding.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class PlayWithFriendsDialog
{
    /// <summary>
    /// RightWidth is what remains for the game: 1040 - 380 - 64 - 12 = 584. The choice begins at 24
    /// and not at Side, so the gap between the columns comes to 20.
    /// </summary>
    private const float Width = 1040, Height = 640, Side = 32, ListWidth = 380, RightWidth = Width - ListWidth - (2 * Side) - 12;

    /// <summary>In a tall window the friends stand above the game.</summary>
    private const float TallWidth = TallSheet.Width - 48, TallGame = 396, TallSeats = 0.8f, TallStakesTop = 176, TallStakes = 156;

    private readonly UserView opponentView = PrivateGameLook.SeatedUser();
    private readonly ScrollList friendList = new();
    private readonly ScreenObject
        stakeGrid = new("Stakes") { Components = [new StakeTray()] },
        noFriendsMessage = SocialLook.Nobody(LocText.FRIENDLIST_IS_EMPTY, ListWidth - 48)
            .InTallDialog(static place => (place.AnchoredPosition, place.LocalScale) = (default, new(0.85f)));
    private readonly Label stakeText = PrivateGameLook.StakeText(), waitingText = SocialLook.Sentence();
    private readonly GlazedButton
        playButton = new() { Text = LocText.PLAY_BUTTON, Sign = Signs.Die, Kind = ButtonKind.Lemon },
        cancelWaitingButton = new() { Text = LocText.PLAYWITHFRIENDS_CANCEL };
    private readonly GroupAlpha panelGroup = new();
    /// <summary>
    /// Null until Sheet has run, since PrivateGameLook.Waiting creates the group along with its
    /// card.
    /// </summary>
    private GroupAlpha waitingGroup = null!;

    public static ScreenObject Build() =>
        DialogScreen.Around(new DialogSimple { ClickOutsideToClose = false }, new PlayWithFriendsDialog().Sheet());

    private ScreenObject Sheet()
    {
        var waiting = PrivateGameLook.Waiting(waitingText, cancelWaitingButton);
        waiting.Rect.Stretch(0, 92);
        waitingGroup = waiting.GetComponent<GroupAlpha>()!;
        // The usual column adds up by hand: seats to 212, the hint from 226 to 254, stakes from
        // 262 to 426, and the button at the foot of 512. A change to one height means moving the
        // rest.
        stakeGrid.Rect.Box(0, 262, RightWidth, PrivateGameLook.StakesHeight);
        // Folding goes through the tray because its stakes must be arranged anew, with another
        // line height, once its size has changed.
        stakeGrid.GetComponent<StakeTray>()!.FoldWhereTall(static place => place.Box(0, TallStakesTop, TallWidth, TallStakes));
        return new ScreenObject("PlayWithFriends")
        {
            Place = (At.Center, 0, 0, Width, Height),
            Components =
            [
                new DialogFrame { Title = LocText.PLAYWITHFRIENDS_DIALOG_TITLE, Thing = CafeArt.TwoCups }, this,
                new TallSheet(TallSheet.Width, 690, 900),
            ],
            Children =
            [
                new ScreenObject("Choice")
                {
                    // The waiting card is a sibling of this group and not a child, so it stays
                    // bright and pressable while the choice is dimmed and blocked.
                    Fill = new(Side - 8, 100, Side, 28), Components = [panelGroup],
                    Children =
                    [
                        new ScreenObject("Friends")
                        {
                            Place = (At.Left, 0, 0, ListWidth, Height - 128),
                            Children = [new ScreenObject("List") { Fill = new(0), Components = [friendList] }, noFriendsMessage],
                        }.InTallDialog(static place => place.Stretch(0, 0, 0, TallGame + 10)),
                        new ScreenObject("Game")
                        {
                            Place = (At.Right, 0, 0, RightWidth, Height - 128),
                            Children =
                            [
                                PrivateGameLook.Seats(opponentView, stakeText, RightWidth).InTallDialog(static place =>
                                {
                                    // Laid out wider by 1 / 0.8 and then shrunk to 0.8, the seats
                                    // fill TallWidth exactly. Their height becomes 212 * 0.8 =
                                    // 169.6, which ends just above the stakes at 176.
                                    place.Place(At.Top, 0, 0, TallWidth / TallSeats, PrivateGameLook.SeatsHeight);
                                    place.LocalScale = new(TallSeats);
                                }),
                                new ScreenObject("Hint")
                                {
                                    Box = (0, 226, RightWidth, 28),
                                    Components = [Writing.Line(LocText.PLAYWITHFRIENDS_DIALOG_FOOTER, Theme.Body, At.Center)],
                                }.NotInTallDialog(),
                                stakeGrid,
                                new ScreenObject("SendChallenge") { Place = (At.Bottom, 0, 6, 300, 64), Components = [playButton] }
                                    .InTallDialog(static place => place.Place(At.Bottom, 0, 4, 300, 50)),
                            ],
                        }.InTallDialog(static place => place.Place(At.Bottom, 0, 0, TallWidth, TallGame)),
                    ],
                }.InTallDialog(static place => place.Stretch(24, 94, 24, 20)),
                waiting,
            ],
        };
    }
}
