/*
 * Lays out the invitation card in one of three ways: small over a running game, large at the right
 * edge where there is no table, and large but shorter beside a table whose game is done. Build
 * chooses by the GameController it finds, and the chosen method sets the slide before anything is
 * shown. The dialog is itself a component of the "Invitation" object, which starts at slide.Hidden
 * inside a seat that stays put; OnCreated then moves it to slide.Shown. The labels and buttons
 * made here are filled and wired by the dialog's logic.
 */
using System.Numerics;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class FriendGameInvitationDialog
{
    private const float Width = 360, Height = 372, SmallWidth = 206, SmallHeight = 228;

    /// <summary>Where it slides to and from, across.</summary>
    private (float Shown, float Hidden) slide;

    /// <summary>
    /// One view serves all layouts: SocialLook.Face places its picture, while its name appears only
    /// inside the sentence.
    /// </summary>
    private readonly UserView userView = SocialLook.HeroUser();
    private readonly Label sentence = new()
    {
        Style = Theme.Round(22), Alignment = At.Center, MaxLines = 2, BestFit = true, SmallestSize = 16,
    };
    private readonly Price stake = new() { Thing = Things.Coin, Style = Theme.Round(26), IsCentred = true };
    private readonly GlazedButton
        readyButton = new() { Text = LocText.READY_BUTTON, Kind = ButtonKind.Lemon },
        acceptButton = new() { Text = LocText.ACCEPT_BUTTON, Kind = ButtonKind.Sea },
        declineButton = new() { Text = LocText.DECLINE_BUTTON };

    /// <summary>
    /// SetGameInfo has to follow: until then the sentence and the stake are blank, and the Ready
    /// and Later buttons lie on top of each other.
    /// </summary>
    public static ScreenObject Build()
    {
        var whole = new GroupAlpha();
        var dialog = new FriendGameInvitationDialog();
        // Null where there is no table. A controller that is DONE counts as a table without a
        // running game, which gives the large card its shorter form.
        var game = World.Current.Find<GameController>();
        // From the moment the table is there, also while its board still opens.
        bool isPlaying = game is { GameState: not GameController.State.DONE };
        return new ScreenObject("FriendGameInvitation")
        {
            Components =
            [
                new ScreenCanvas { LeastScale = 0.8f }, whole, new FocusScope { IsOffer = true },
                new DialogSimpleFade { RootCanvasGroup = whole, FadeInTime = 0.1f, FadeOutTime = 0.15f },
            ],
            Children = [isPlaying ? dialog.CardBetweenPlayers() : dialog.Card(isAtTable: game is not null)],
        };
    }

    /// <summary>Small, and in the place of the stake: whoever plays needs all of the board.</summary>
    private ScreenObject CardBetweenPlayers()
    {
        // Negative, so this card comes from the left: 440 is more than twice its width of 206.
        slide = (0, -440);
        (sentence.Style, stake.Style) = (Theme.Caption, Theme.Round(20));
        // The small buttons have room for a sign only. Ready and accept can share one, as
        // SetGameInfo leaves just one of the two active.
        foreach (var (button, sign) in new[] { (readyButton, Signs.Done), (acceptButton, Signs.Done), (declineButton, Signs.Close) })
            (button.Text, button.Sign) = ("", sign);
        var face = SocialLook.Face(userView, At.Top, 0, -12, 62);
        face.AddComponent(new TallPlace(At.TopLeft, 44, -14));
        return new ScreenObject("BesideTable")
        {
            Components = [GameHudLook.LeftColumn()],
            Children =
            [
                new ScreenObject("Seat")
                {
                    // In a tall window the seat becomes a flat strip of 356 by 84, so the face,
                    // the texts and the answers inside each carry a TallPlace of their own. Change
                    // one and the others must still fit: the face is centred at 44, the texts at
                    // 152, and the answers take the right end.
                    Place = (At.Center, 0, 14, SmallWidth, SmallHeight), Components = [new TallPlace(At.TopLeft, 186, -47) { Size = new(356, 84) }],
                    Children =
                    [
                        new ScreenObject("Invitation")
                        {
                            // Opposite insets shift the card by slide.Hidden and leave its width
                            // as it is; the tween to slide.Shown, which is 0, lays it exactly over
                            // its seat.
                            Fill = new(slide.Hidden, 0, -slide.Hidden, 0), Components = [new Panel(), userView, this],
                            Children =
                            [
                                face,
                                new ScreenObject("Sentence")
                                {
                                    Place = (At.Top, 0, -80, SmallWidth - 20, 44),
                                    Components = [sentence, new TallPlace(At.TopLeft, 152, -10) { Size = new(132, 44) }],
                                },
                                new ScreenObject("Stake")
                                {
                                    Place = (At.Top, 0, -126, SmallWidth - 20, 28),
                                    Components = [stake, new TallPlace(At.TopLeft, 152, -54) { Size = new(132, 28) }],
                                },
                                .. Answers(width: 88, height: 48, margin: 12, tallWidth: 60),
                            ],
                        },
                    ],
                },
            ],
        };
    }

    /// <summary>After a game it stands higher than "Roll" and "Double", where the player's hand may still wait.</summary>
    private ScreenObject Card(bool isAtTable)
    {
        // At a table 48 is taken from the sea, which shrinks from 124 to 76, and from the card,
        // which shrinks from 372 to 324. The same 48 is added to the offsets below, so the face,
        // the sentence and the stake move up with the sea's lower edge: the sentence goes from
        // -178 to -130.
        float less = isAtTable ? 48 : 0, height = Height - less, sea = 124 - less;
        // The seat stands BetweenPanels away from the right edge, so the card must travel its
        // width and that margin to be out of sight; 10 more are to spare.
        slide = (0, Width + Theme.BetweenPanels + 10);
        var seat = new ScreenObject("Seat")
        {
            Place = isAtTable ? (At.BottomRight, -Theme.BetweenPanels, 246, Width, height) : (At.Right, -Theme.BetweenPanels, 40, Width, height),
            Children =
            [
                new ScreenObject("Invitation")
                {
                    Fill = new(slide.Hidden, 0, -slide.Hidden, 0),
                    Components = [new Panel { Radius = Theme.DialogRadius, IsHighlighted = true }, userView, this, new ReadingOrder()],
                    Children =
                    [
                        new ScreenObject("Sea")
                        {
                            Place = (At.Top, 0, -14, Width - 28, sea), Components = [new Harbour { Seen = Harbour.Town, Radius = 24 }],
                        },
                        SocialLook.Face(userView, At.Top, 0, less - 52, 116),
                        new ScreenObject("Sentence") { Place = (At.Top, 0, less - 178, Width - 48, 60), Components = [sentence] },
                        new ScreenObject("Stake") { Place = (At.Top, 0, less - 240, Width - 48, 36), Components = [stake] },
                        .. Answers(width: 152, height: 54, margin: 24),
                    ],
                },
            ],
        };
        if (!isAtTable) return seat;
        // The seat hangs by its lower corner, so half its height is taken off: 72 - 324 / 2 = -90
        // puts the card's middle 72 above the middle of the edge.
        seat.AddComponent(new TallPlace(At.Right, -Theme.BetweenPanels, 72 - (height / 2)));
        return new ScreenObject("BesideTable") { Components = [new AroundTable { Part = TablePart.RightOf }], Children = [seat] };
    }

    /// <param name="width">Of each button.</param>
    /// <param name="height">Of each button.</param>
    /// <param name="margin">From the card's edge.</param>
    /// <param name="tallWidth">Beside each other at the right end of a card over the table of a tall window.</param>
    private ScreenObject[] Answers(float width, float height, float margin, float? tallWidth = null)
    {
        // Ready and Later share a corner and a place, since only one of them is active at a time.
        // Place counts from the right in a tall window, which puts Decline to the left of them.
        return [Answer("Decline", At.BottomLeft, 1, declineButton), Answer("Ready", At.BottomRight, 0, readyButton), Answer("Later", At.BottomRight, 0, acceptButton)];

        ScreenObject Answer(string name, Vector2 corner, int place, GlazedButton button)
        {
            var answer = new ScreenObject(name)
            {
                Place = (corner, corner == At.BottomLeft ? margin : -margin, margin, width, height), Components = [button],
            };
            if (tallWidth is not { } narrow) return answer;
            // For Decline with the small card's numbers this is -12 - (60 + 8) = -80, the button's
            // right edge. It hangs by its left corner, though, so its width comes off too: -140.
            // The other answer ends at -12 and begins at -72, which leaves the gap of 8.
            float right = -margin - (place * (narrow + 8));
            answer.AddComponent(new TallPlace(At.BottomRight, corner == At.BottomLeft ? right - narrow : right, 18) { Size = new(narrow, height) });
            return answer;
        }
    }
}
