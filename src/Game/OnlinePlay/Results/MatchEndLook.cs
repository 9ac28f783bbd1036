/*
 * Builds the screens that close an online game: WithRematch, with an answer to the opponent,
 * InCompetition, with a tournament or arena standing, and Watched, for spectators. The first two
 * go through Build, which makes the shared parts, passes them as Contents to the caller's dialog
 * factory, and stacks them as rows of a stele; Watched fills its own Column. Column makes the
 * stele, and Screen sets it in a dialog screen with the things that float around it. Wide and tall
 * windows share the same objects, which TallPlace and InTallDialog move. That arithmetic rests on
 * the constants here and on the order of the rows.
 */
using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>
/// The stele at the end of an online game. The winner stands crowned in its head, above what he has earned; who lost finds a cup of
/// coffee. Both see the score of the two, and the way to the next game.
/// </summary>
public static partial class MatchEndLook
{
    /// <summary>
    /// Inner is 520 - 64 = 456, the width that the rows and most sums here count with. AboveNews is
    /// the depth of the opponent's bubble, which has to lie over the event notes.
    /// </summary>
    private const float Width = 520, Side = 32, Inner = Width - (2 * Side), ButtonHeight = 62, ButtonRoom = ButtonHeight + 6, AboveNews = 901;

    /// <summary>
    /// In a tall window the score covers its own row, the gap and the row of buttons: 60 +
    /// Theme.Grid + 68. This holds only while the column's spacing is Theme.Grid and the buttons
    /// follow the score directly.
    /// </summary>
    private const float ScoreHeight = 60, TallScoreWidth = 228, TallScoreHeight = ScoreHeight + Theme.Grid + ButtonRoom;

    /// <summary>
    /// The end of a game whose players may go on at once. Usually the two answers stand side by
    /// side, 196 + 244 of the 456. In a tall window they are stacked at the left, and the score
    /// stands beside them at the right.
    /// </summary>
    public static ScreenObject WithRematch()
    {
        var rematch = new GlazedButton { Text = LocText.AGAIN_BUTTON, Sign = Signs.Again };
        var newGame = new GlazedButton { Text = LocText.NEW_GAME_BUTTON };
        var close = new GlazedButton { Sign = Signs.Close };
        // A child of the rematch button, so it goes where the button goes, and juts out over its
        // upper right corner. The dialog gets the same object to switch on while the wish is open.
        var spinner = new ScreenObject("Waiting")
        {
            Active = false, Place = (At.TopRight, 10, 18, 40, 40), Components = [new Panel { Radius = 20 }],
            Children = [new ScreenObject("Spinner") { Place = (At.Center, 0, 0, 28, 28), Components = [new Spinner()] }],
        };
        // The component goes to the dialog, and its object beside the stele, where places count
        // from the stele's corners.
        var (bubble, bubblePlace) = OpponentsWords();
        return Build(
            contents => new GameEndRematchDialog
            {
                View = contents, RematchButton = rematch, NewGameButton = newGame, CloseButton = close, WantRematchSpinner = spinner,
                OpponentSpeechBubble = bubble,
            },
            buttons:
            [
                Answer("NewGame", At.BottomLeft, 196, 0, newGame),
                Answer("Rematch", At.BottomRight, 244, TallScoreHeight - ButtonHeight, rematch, spinner),
            ],
            beside:
            [
                new ScreenObject("Corner")
                {
                    Fill = new(0), Components = [new ReadingOrder()],
                    Children =
                    [
                        // In every language the news of a tall window hang over the left shoulder.
                        new ScreenObject("Close") { Place = (At.TopRight, -16, -Stele.Shoulder - 16, 44, 44), Components = [close] }
                            .InTallDialog(static place => place.Place(
                                Reading.IsFromRight ? At.TopLeft : At.TopRight, Reading.IsFromRight ? 16 : -16, -Stele.Shoulder - 16, 44, 44)),
                    ],
                },
                bubblePlace,
            ],
            isScoreBesideButtons: true);

        // The opponent chooses when the game ends, and in a tall window the player's hand may wait for "Roll" below the right half.
        static ScreenObject Answer(string name, Vector2 corner, float width, float tallY, GlazedButton button, params ScreenObject[] parts)
        {
            // What the score leaves free: 456 - 228 - 12 = 216.
            const float tallWidth = Inner - TallScoreWidth - 12;
            // The rect is placed by its centre: for a width of 196 at the left corner x is 0.5 *
            // 196 = 98, for 244 at the right it is -122. In a tall window "NewGame" keeps to the
            // foot of the row, while "Rematch" is lifted by TallScoreHeight - 62, out of its row,
            // so that its top is level with the top of the score.
            return new(name)
            {
                Rect =
                {
                    AnchorMin = corner, AnchorMax = corner, AnchoredPosition = new((0.5f - corner.X) * width, ButtonHeight / 2),
                    SizeDelta = new(width, ButtonHeight),
                },
                Components =
                [
                    button,
                    new TallPlace(At.BottomLeft, tallWidth / 2, tallY + (ButtonHeight / 2)) { Size = new(tallWidth, ButtonHeight) },
                ],
                Children = parts,
            };
        }
    }

    /// <summary>
    /// The end of a game in a tournament or the arena, where the only way leads on, so there is one
    /// button and no rematch. The score keeps its usual place in a tall window too, and the
    /// standing is laid over it there.
    /// </summary>
    public static ScreenObject InCompetition()
    {
        var leave = new GlazedButton { Text = LocText.CONTINUE_BUTTON, Kind = ButtonKind.Lemon };
        // Both cards are made and start inactive; the dialog gets each of them, and the alpha of
        // the group they share, which starts at 0. In a tall window the group sits 99 above the
        // foot of the stele: 30 of padding, the button's 62, and 7 between.
        ScreenObject tournament = TournamentPoints(), arena = ArenaProgress(), standing = Standing(tournament, arena);
        return Build(
            contents => new GameEndDialog
            {
                View = contents, LeaveButton = leave, TournamentPoints = tournament, ArenaProgress = arena,
                Standing = standing.GetComponent<GroupAlpha>()!,
            },
            buttons: [new ScreenObject("Leave") { Place = (At.Bottom, 0, 0, 300, ButtonHeight), Components = [leave] }],
            beside: [standing]);
    }

    /// <summary>
    /// The end for someone who only watched. There are no gains, no score and no loser's coffee, so
    /// it skips Build and fills a column itself: an amphora, the message, the reason, and the two
    /// seats.
    /// </summary>
    public static ScreenObject Watched()
    {
        var leave = new GlazedButton { Text = LocText.CONTINUE_BUTTON, Kind = ButtonKind.Lemon };
        // May take two lines, and shrinks from 30 down to 20 before it is too long, since its row
        // has a fixed height of 72.
        var message = new Label { Style = Theme.Round(30), Alignment = At.Center, MaxLines = 2, BestFit = true, SmallestSize = 20 };
        var reason = Notice.Text();
        // The first seat is at the right and the second at the left. The order in Seats is what
        // the dialog goes by; the order in the row below is from left to right.
        var (first, firstPlace) = WatchedSeat(At.Right);
        var (second, secondPlace) = WatchedSeat(At.Left);
        return Screen(
            Column(
                new SpectatorWinDialog { MessageText = message, Reason = reason, MainMenuButton = leave, Seats = [first, second] },
                Notice.Room("Head", 164, Sun(new ThingGraphic { Thing = Things.Amphora })),
                TableDialogLook.Words("Message", 72, message),
                Notice.Row(reason),
                Notice.Room("Players", 200, secondPlace, firstPlace),
                Notice.Room("Buttons", ButtonHeight + 12,
                    new ScreenObject("Leave") { Place = (At.Bottom, 0, 0, 300, ButtonHeight), Components = [leave] }),
                Beside([GameEndSingleplayerLook.EventNotes(At.BottomRight)])));
    }

    /// <summary>
    /// Makes what the two kinds of player's screen share. The dialog comes as a function, because
    /// it needs the Contents that only exist once the parts below are made, while the caller
    /// supplies the buttons it already knows.
    /// </summary>
    private static ScreenObject Build(
        Func<OnlineGameEndDialog.Contents, Component> dialog, ScreenObject[] buttons, SceneObject[] beside, bool isScoreBesideButtons = false)
    {
        var petals = new ScreenObject("Petals") { Active = false, Fill = new(0), Components = [new Petals()] };
        var counter = CounterLook.Coins();
        counter.Rect.Place(At.TopRight, -Theme.ScreenMargin, -20, CounterLook.CoinsWidth, CounterLook.Height);
        var (piggy, piggyPlace) = Piggy();
        var fireworks = FireworksLook.Build();
        // The piggy and the counter have to exist before the rewards, which keep references to
        // both, although they stand outside the stele.
        ScreenObject crowned = Crowned(), coffee = Sun(new Coffee()), rewards = Rewards(counter.GetComponent<UserCoinsText>()!, piggy);
        // Sun makes an active object, as Watched needs it. Here it shares the head with the
        // crowned picture, which starts inactive as well, so that neither shows before the result
        // is known.
        coffee.Active = false;
        var headerText = Writing.Line("", Theme.Headline, At.Center);
        var ribbon = new ScreenObject("Ribbon") { Active = false, Place = (At.Center, 0, 0, Inner - 72, 56), Components = [headerText] };
        var header = new WinScreenHeader { Ribbon = ribbon, HeaderText = headerText };
        Label reason = Notice.Text(), loserXp = Notice.Text();
        // The row is switched off as a whole, not just its label, so that it can be shown for the
        // loser alone.
        var xpRow = Notice.Row(loserXp);
        xpRow.Active = false;
        var (frame, score) = Score(isScoreBesideButtons);
        // The first list in Contents is for the winner, the second for the loser. Score and
        // buttons must stay neighbours in this order: the tall places of both reach across the gap
        // between their rows.
        var stele = Column(
            dialog(new([crowned, rewards, petals], [coffee], reason, loserXp, header, frame)),
            Notice.Room("Head", 196, crowned, coffee),
            Notice.Room("Header", 48, ribbon),
            Notice.Row(reason), xpRow,
            rewards, score,
            Notice.Room("Buttons", ButtonRoom, buttons).InReadingOrder(),
            Beside([.. beside, LevelUp(), GameEndSingleplayerLook.EventNotes(At.BottomLeft)]));
        stele.AddComponent(new GreatMoment());
        // The dialog already holds this header; it becomes a part of the stele here, which its
        // ribbon and label belong to.
        stele.AddComponent(header);
        stele.AddComponent(new SpecialWinEffect
        {
            Fireworks = fireworks, GammonWinSound = GameSounds.Named("GammonWon"), FireworksSound = GameSounds.Named("Fireworks"),
        });
        var screen = Screen(stele, petals, counter, piggyPlace, fireworks);
        // Screen has added the petals after the stele. Taking the stele's index puts them directly
        // before it, so they fall behind the stele and not over its text.
        petals.Transform.SiblingIndex = stele.Transform.SiblingIndex;
        return screen;
    }

    /// <summary>
    /// The 600 is only a first height: the SizeFitter sets it from the rows, the spacing and the
    /// padding. Rows are stretched to 520 - 2 * 32 = 456. What must not count as a row goes into
    /// Beside, whose layout element is ignored.
    /// </summary>
    private static ScreenObject Column(Component dialog, params SceneObject[] rows) => new("GameEnd")
    {
        Place = (At.Center, 0, 0, Width, 600),
        Components =
        [
            new Stele(), dialog, new ColumnLayout { Padding = new(Side, 0, Side, 30), Spacing = Theme.Grid, ExpandWidth = true },
            new SizeFitter { Height = FitMode.Preferred },
        ],
        Children = rows,
    };

    /// <summary>
    /// Neither a click outside nor Escape closes the screen, so the player leaves by its buttons
    /// and a stray click can't skip the result.
    /// </summary>
    private static ScreenObject Screen(ScreenObject stele, params SceneObject[] around)
    {
        var screen = DialogScreen.Around(new DialogSimple { ClickOutsideToClose = false, AutoEscapeClose = false }, stele);
        // The parts keep their local places, which are then measured from the screen's corners.
        // Parts that come later lie over earlier ones, and all of them over the stele.
        foreach (var part in around) part.Transform.SetParent(screen.Transform, keepWorldPlace: false);
        return screen;
    }

    /// <summary>What is placed by the stele's corners, and not in its column.</summary>
    private static ScreenObject Beside(SceneObject[] parts) =>
        new("Beside") { Fill = new(0), Components = [new LayoutElement { Ignore = true }], Children = parts };

    /// <summary>In a competition, opposite the news; in a tall window over the score, which says nothing new after a single game.</summary>
    private static ScreenObject Standing(params SceneObject[] cards) => new ScreenObject("Standing")
    {
        Place = (At.BottomRight, CardWidth + Theme.BetweenPanels, 0, CardWidth, 300),
        Components = [new ColumnLayout { Alignment = At.Bottom, ExpandWidth = true }, new GroupAlpha { Alpha = 0 }], Children = cards,
    }.InTallDialog(static place => place.Place(At.Bottom, 0, 30 + ButtonHeight + 7, Inner, StripHeight));

    /// <summary>
    /// Shares the "Head" row with the coffee; both hang from its top and are centred, so one can
    /// take the other's place.
    /// </summary>
    private static ScreenObject Crowned() => new("Crowned")
    {
        Active = false, Place = (At.Top, 0, -42, 128, 128),
        Components = [new PlayerPicture { Ring = Theme.Lemon, IsCrowned = true }, new ShowSelfAvatarImage()],
    };

    /// <summary>
    /// A graphic of 106 in the middle of a sun of 144. It is active from the start; a caller that
    /// wants it hidden has to switch it off.
    /// </summary>
    private static ScreenObject Sun(Graphic thing) => new("Sun")
    {
        Place = (At.Top, 0, -30, 144, 144), Components = [new SunGraphic()],
        Children = [new ScreenObject("Thing") { Place = (At.Center, 0, 0, 106, 106), Components = [thing] }],
    };

    /// <summary>The opponent at the left, the player at the right; the winner's half is lit.</summary>
    /// <param name="isBesideButtons">In a tall window, as high as two of them.</param>
    private static (WinnerFrameOverlay, ScreenObject) Score(bool isBesideButtons)
    {
        // Lies under the names and pictures, and must let the pointer through to the players. It
        // starts over the right half, from the middle to the top right corner, and the overlay
        // holds it as its Frame.
        var light = new Well { Tone = Theme.Lemon, Radius = ScoreHeight / 2, TakesPointer = false };
        var overlay = new WinnerFrameOverlay { Frame = light };
        var (me, myPlace) = Half("Me", At.Right, -1);
        var (opponent, opponentPlace) = Half("Opponent", At.Left, 1);
        var score = new ScreenObject("Both")
        {
            Fill = new(0), Components = [new Well { Tone = Theme.Well.Tint(-0.2f), Radius = ScoreHeight / 2 }],
            Children =
            [
                new ScreenObject("WinnerFrame")
                {
                    Fill = new(0), Components = [overlay],
                    Children = [new ScreenObject("Light") { Rect = { AnchorMin = At.Bottom, AnchorMax = At.TopRight, SizeDelta = default }, Components = [light] }],
                },
                new ScreenObject("Players")
                {
                    Fill = new(0), Components = [new MatchPlayersDisplay { Me = me, Opponent = opponent }], Children = [opponentPlace, myPlace],
                },
            ],
        };
        if (isBesideButtons)
        {
            // The centre moves down by half of what the height gains, so the top edge stays where
            // it was and the foot reaches the end of the buttons' row. The width is half of Inner.
            score.AddComponent(new TallPlace(At.Right, -TallScoreWidth / 2, (ScoreHeight - TallScoreHeight) / 2)
            {
                Size = new(TallScoreWidth, TallScoreHeight),
            });
        }
        return (overlay, Notice.Room("Score", ScoreHeight, score));

        ((UserView, Label), ScreenObject) Half(string name, Vector2 end, float inwards)
        {
            // The name is aligned to the outer end, next to the picture. Only the view at the
            // left, the opponent's, offers to add a friend, for nobody adds himself.
            var user = new UserView
            {
                AvatarImage = new PlayerPicture { Ring = SKColors.White }, UsernameText = Writing.Line("", Theme.Caption, end),
                CanAdd = end == At.Left,
            };
            var wins = Writing.Line("", Theme.Round(26), At.Center);
            // Anchors split the row by the end: X = 0 gives 0 to 0.5, X = 1 gives 0.5 to 1. In a
            // half of 228 the picture takes 5 to 55, the name 62 to 182, the wins 182 to 220,
            // counted from the outer end. In a tall window they are stacked: picture from 10 to
            // 60, wins from 62 to 98, name from 98 to 128.
            return ((user, wins), new ScreenObject(name)
            {
                Rect = { AnchorMin = new(end.X / 2, 0), AnchorMax = new((end.X + 1) / 2, 1), SizeDelta = default }, Components = [user],
                Children =
                [
                    Part("Portrait", 5, 50, 50, -10, user.AvatarImage), Part("Name", 62, 120, 30, -98, user.UsernameText),
                    Part("Wins", 182, 38, 36, -62, wins),
                ],
            });

            // The sign of inwards mirrors one set of numbers: x = 62 becomes 62 from the left for
            // the opponent and -62 from the right for the player.
            ScreenObject Part(string part, float x, float width, float height, float tallTop, Component shown)
            {
                var place = new ScreenObject(part) { Place = (end, x * inwards, 0, width, height), Components = [shown] };
                if (!isBesideButtons) return place;
                // A half is only 114 wide in a tall window, so the name's 120 are cut to 104, with
                // 5 free on each side.
                float tallWidth = MathF.Min(width, 104);
                // The part is still held by its outer edge, so it is centred by moving that edge
                // half a width outwards: -52 for the opponent's name, 52 for the player's. In
                // height it is held by its middle, hence half the height below tallTop.
                var tall = place.AddComponent(
                    new TallPlace(At.Top, -inwards * tallWidth / 2, tallTop - (height / 2)) { Size = new(tallWidth, height) });
                // The usual alignment is read once, now, and comes back when the window is wide
                // again. A name that leans to the outer end would look crooked under a centred
                // picture.
                if (shown is Label { Alignment: var usual } label) tall.Changed += isTall => label.Alignment = isTall ? At.Center : usual;
                return place;
            }
        }
    }

    /// <summary>Outside the stele, and pointing at his face, which in every language is at the left.</summary>
    private static (RematchSpeechBubble, ScreenObject) OpponentsWords()
    {
        // The bubble is 264 wide, which leaves 4 between it and the stele. As the stele is
        // centred, the same room is needed on both sides: 520 + 2 * 268 = 1056 is the width from
        // which the bubble fits beside it.
        const float outside = 268;
        var bubble = new RematchSpeechBubble
        {
            MessageText = TableDialogLook.Paragraph(""), CanvasGroup = new(), Ground = new(), Front = new() { Depth = AboveNews },
            RoomyWidth = Width + (2 * outside),
            PutBeside = static place => place.Place(At.BottomLeft, -outside, 98, 264, 76),
            // On the stele's shoulder.
            PutAbove = static place => place.Place(At.TopLeft, -14, 94 - Stele.Shoulder, 148, 80),
        };
        // Replaces the style that Paragraph gave, for these are a few spoken words and not a text
        // to read.
        bubble.MessageText.Style = Theme.Round(22);
        return (bubble, new ScreenObject("OpponentSays")
        {
            Active = false, Components = [bubble, bubble.CanvasGroup, bubble.Ground, bubble.Front],
            Children = [new ScreenObject("Words") { Fill = new(16, 8), Components = [bubble.MessageText] }],
        });
    }

    /// <summary>
    /// The badge for a new level, near the upper right of the stele.
    /// </summary>
    private static ScreenObject LevelUp()
    {
        var seal = new LevelSeal();
        var content = new ScreenObject("NewLevel")
        {
            Active = false, Place = (At.Top, 176, -20, 132, 132), Rect = { Hub = At.Center, LocalEulerAngles = new(0, 0, -8) },
            Children =
            [
                new ScreenObject("Seal") { Place = (At.Top, 0, 0, 104, 104), Components = [seal] },
                new ScreenObject("Words")
                {
                    Place = (At.Bottom, 0, 8, 132, 26), Components = [new Badge { Text = LocText.MATCH_NEW_LEVEL }],
                },
                Glints.Around(radius: 84, count: 8),
            ],
        };
        // The component stands on an outer object that stays active, while the content below it is
        // off; on the content itself it would be asleep when it has to show it.
        return new ScreenObject("LevelUp")
        {
            Fill = new(0), Components = [new GameEndLevelUp { Content = content, Level = seal }], Children = [content],
        };
    }

    /// <summary>
    /// One of the two watched players. Two seats of 216 leave 24 between them in a row of 456. The
    /// crown is returned with the view, so that the dialog can switch it on for the winner.
    /// </summary>
    private static ((UserView, SceneObject), ScreenObject) WatchedSeat(Vector2 end)
    {
        var user = new UserView
        {
            AvatarImage = new PlayerPicture { Ring = SKColors.White }, UsernameText = Writing.Line("", Theme.Name, At.Center),
        };
        // Drawn after the portrait and around it: 126 wide from 24 below the top, against 100 from
        // 38, so their centres differ by only 1.
        var crown = new ScreenObject("Crown")
        {
            Active = false, Place = (At.Top, 0, -24, 126, 126), Components = [new WreathGraphic()],
            Children = [Glints.Around(radius: 80, count: 8)],
        };
        return ((user, crown), new ScreenObject("Seat")
        {
            Place = (end, 0, 0, 216, 200), Components = [new Well { Tone = Theme.Well.Tint(-0.2f), IsArched = true }, user],
            Children =
            [
                new ScreenObject("Portrait") { Place = (At.Top, 0, -38, 100, 100), Components = [user.AvatarImage] },
                crown,
                new ScreenObject("Name") { Place = (At.Bottom, 0, 10, 192, 30), Components = [user.UsernameText] },
            ],
        });
    }
}
