/*
 * Builds the parts of the match-end screen that show what a game has brought: the winner's gains,
 * the piggy bank, and the two cards of a competition. Build asks for the piggy first and hands it
 * to Rewards, whose display component gets it along with the coins, the experience and the tokens;
 * InCompetition takes the two cards. The behaviour components and the objects on screen share the
 * same instances of labels, graphics and rects, so what a behaviour changes is what the player
 * sees. The panels start inactive, and marks and sums start at alpha 0, to be revealed later.
 */
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public static partial class MatchEndLook
{
    /// <summary>
    /// CardWidth follows the event notes, so that both are equally wide. A step of 39 leaves 9
    /// between hollows of 30.
    /// </summary>
    private const float TokenSize = 30, TokenStep = 39, CardWidth = GameEndSingleplayerLook.NotesWidth, StripHeight = 74;
    private const int ArenaStages = 3;

    /// <summary>
    /// Three bands add up to the preferred height of 182: the gains from 0 to 84, the experience
    /// from 92 to 136, the win points from 138 to 182. Whoever changes one band must move those
    /// below it, and the sum. The object starts inactive, and Build lists it among the winner's
    /// things.
    /// </summary>
    private static ScreenObject Rewards(UserCoinsText counter, GameEndPiggy piggy)
    {
        var coins = new Gain { Thing = Things.Coin, Tone = Theme.Lemon, ThingSide = At.Right, What = LocText.MATCH_GAIN_COINS };
        var xp = new Gain { Thing = Things.Star, Tone = Theme.Bloom, ThingSide = At.Left, What = LocText.MATCH_GAIN_XP };
        var bar = new UserXpBar
        {
            ExpSlider = new ProgressBar(), LevelSeal = new LevelSeal(), PercentageProgressText = Writing.Line("", Theme.Caption, At.Center),
        };
        var (tokens, tokensPlace) = Tokens();
        var drumRoll = new AudioSource();
        return new ScreenObject("Rewards")
        {
            Active = false,
            Components =
            [
                new LayoutElement { PreferredHeight = 182 }, new ReadingOrder(), drumRoll,
                new MatchWinRewardsDisplay
                {
                    SourceCoins = coins, SourceXp = xp, UserCoinText = counter, UserXpBar = bar, Tokens = tokens, Piggy = piggy,
                    DrumRoll = drumRoll,
                },
            ],
            Children =
            [
                new ScreenObject("Gains")
                {
                    Box = (0, 0, Inner, 84), Components = [new RowLayout { Spacing = Theme.BetweenPanels, Alignment = At.Center }, new FixedOrder()],
                    // In every language the coins leave by the right side, where their counter is, and the stars by the left.
                    Children = [Source("XpWon", xp), Source("CoinsWon", coins)],
                },
                new ScreenObject("Experience")
                {
                    Box = (0, 92, Inner, 44), Components = [bar],
                    Children =
                    [
                        new ScreenObject("Bar")
                        {
                            // Starts at 52, after the seal of 44, and is 456 - 110 = 346 long. It
                            // ends at 398, and the share, 52 wide at the right, begins at 404.
                            Place = (At.Left, 52, 0, Inner - 110, 18), Components = [bar.ExpSlider, new DisplayTooltipUponTouch()],
                        },
                        new ScreenObject("Level")
                        {
                            Rect = { AnchorMin = At.Left, AnchorMax = At.Left, AnchoredPosition = new(22, 0), SizeDelta = new(44) },
                            Components = [bar.LevelSeal],
                        },
                        new ScreenObject("Share") { Place = (At.Right, 0, 0, 52, 24), Components = [bar.PercentageProgressText] },
                    ],
                },
                tokensPlace,
            ],
        };

        // Half of Inner less the gap, so that the two gains and the spacing between them fill the
        // row exactly.
        static ScreenObject Source(string name, Gain gain) =>
            new(name)
            {
                Components = [gain, new LayoutElement { PreferredWidth = (Inner - Theme.BetweenPanels) / 2, PreferredHeight = 84 }],
            };
    }

    /// <summary>Ten hollows for lemons, and the giftbox that they lead to.</summary>
    private static (WinPointTokens, ScreenObject) Tokens()
    {
        // Collected into an array, because the lemons are used twice: their rects go to
        // WinPointTokens, the objects into the picture. Row is lazy, and a second enumeration
        // would make other lemons, which the component doesn't know.
        ScreenObject[] lemons = [.. Row("Token", 4, static () => new ThingGraphic { Thing = Things.Lemon })];
        var tokens = new WinPointTokens { WinTokens = [.. lemons.Select(static lemon => lemon.Rect)] };
        // The hollows come before the lemons among the children, so that the lemons lie on top. No
        // component needs the hollows, so their sequence is spread right here.
        return (tokens, new ScreenObject("WinPoints")
        {
            Box = (0, 138, Inner, 44), Components = [tokens],
            Children =
            [
                .. Row("Hollow", 0, static () => new Well { Tone = Theme.Well.Tint(-0.3f) }),
                new ScreenObject("Giftbox") { Place = (At.Right, -4, 2, 44, 44), Components = [new ThingGraphic { Thing = Things.Gift }] },
                .. lemons,
            ],
        });

        // Puts item i at 22 + 39 * i from the left: 22, 61, 100, and 373 for the tenth, which ends
        // before the giftbox at 408. Hollow and lemon have the same centres, and a lemon that is 4
        // larger covers its hollow by 2 on each side.
        static IEnumerable<ScreenObject> Row(string name, float larger, Func<Graphic> make) =>
            Enumerable.Range(0, WinPointManager.MaxWinPoints).Select(i => new ScreenObject(name)
            {
                Rect =
                {
                    AnchorMin = At.Left, AnchorMax = At.Left, AnchoredPosition = new(22 + (i * TokenStep), 0),
                    SizeDelta = new(TokenSize + larger),
                },
                Components = [make()],
            });
    }

    /// <summary>Below the counter of coins.</summary>
    private static (GameEndPiggy, ScreenObject) Piggy()
    {
        // Made before the component, which takes its Rect, and placed further down as a child of
        // the component's own object.
        var pig = new ScreenObject("Pig") { Place = (At.Center, 0, 0, 76, 76), Components = [new ThingGraphic { Thing = Things.Pig }] };
        var piggy = new GameEndPiggy
        {
            Pig = pig.Rect, CoinsText = Writing.Line("", Theme.Number, At.Center), Coins = new() { Alpha = 0 },
            FullText = new() { Alpha = 0 },
            Glow = new SunGraphic { Alpha = 0 },
        };
        // The glow reaches 14 beyond each edge, and the sum ends 8 to the left of the piggy. Sum,
        // glow and the notice that it is full have an alpha of their own, so each can appear apart
        // from the rest once the object is active.
        return (piggy, new ScreenObject("Piggy")
        {
            Active = false, Place = (At.TopRight, -Theme.ScreenMargin, -80, 84, 84), Components = [piggy],
            Children =
            [
                new ScreenObject("Glow") { Fill = new(-14), Components = [piggy.Glow] },
                new ScreenObject("Sum")
                {
                    Place = (At.Right, -92, 0, 120, 44), Components = [piggy.Coins, new Panel()],
                    Children = [new ScreenObject("Text") { Fill = new(10, 0), Components = [piggy.CoinsText] }],
                },
                pig,
                new ScreenObject("Full")
                {
                    Place = (At.BottomRight, 0, -60, 260, 48), Components = [piggy.FullText, new Bubble { Text = LocText.PIGGY_FULL }],
                },
            ],
        });
    }

    /// <summary>
    /// The card for points in a tournament. Its row of boxes starts empty, because the number of
    /// points is not known here: the dialog gets the row as a container and a template that makes
    /// one starred box at a time.
    /// </summary>
    private static ScreenObject TournamentPoints()
    {
        var boxes = Boxes([]);
        var effect = Glints.Around(radius: 130, count: 10);
        // The dialog holds the effect and the card contains it, so it has to be off until there is
        // something to celebrate.
        effect.Active = false;
        var points = new TournamentPointsDialog
        {
            HeaderText = Writing.Line("", Theme.Round(24), At.Center), DescriptionText = TableDialogLook.Paragraph(""),
            PointsContainer = boxes.Transform, PointWinEffect = effect,
            PointTemplate = new(static () => Box(new ThingGraphic { Thing = Things.Star })),
        };
        return Card("TournamentPoints", points, Things.Amphora, points.HeaderText, points.DescriptionText, boxes, effect);
    }

    /// <summary>
    /// The card for progress in the arena, with one box for each of the three stages. Each box
    /// holds a checkmark and a cross in the same spot, both invisible, so that showing a result
    /// means raising the alpha of one of them.
    /// </summary>
    private static ScreenObject ArenaProgress()
    {
        var progress = new ArenaProgressDialog
        {
            Checkmarks = Marks(Signs.Done, Theme.LeafDeep), XMarks = Marks(Signs.Close, Theme.Terracotta),
        };
        // Zip pairs the marks by index: box 0 gets Checkmarks[0] and XMarks[0]. Both arrays have
        // ArenaStages entries; if one were shorter, Zip would drop the boxes beyond it without a
        // word.
        return Card(
            "ArenaProgress", progress, Things.Helmet, Writing.Line(LocText.ARENA_PROGRESS_TITLE, Theme.Round(24), At.Center),
            TableDialogLook.Paragraph(LocText.ARENA_PROGRESS_TEXT),
            Boxes([.. progress.Checkmarks.Zip(progress.XMarks, static (won, lost) => Box(won, lost))]).InReadingOrder());

        // An array and not a lazy sequence, for the dialog and the boxes must hold the same
        // graphics.
        static Graphic[] Marks(string sign, SKColor ink) =>
            [.. Enumerable.Range(0, ArenaStages).Select(_ => new SignGraphic { Sign = sign, Ink = ink, Weight = 4, Alpha = 0 })];
    }

    /// <summary>
    /// The standing in a competition: at the right, for the table's news fill the left. A tall window has no room there; it is a strip
    /// then, which ends with the boxes.
    /// </summary>
    private static ScreenObject Card(
        string name, Component behaviour, Thing emblem, Label header, Label sentence, ScreenObject boxes, params SceneObject[] parts)
    {
        // In the strip the emblem ends at 60, the words run from 64 to 224, and the boxes take
        // what remains of Inner.
        const float usualHeight = 240, stripWords = 160;
        var height = new LayoutElement { PreferredHeight = usualHeight };
        // Needs the row that Boxes puts on its object; any other object passed as boxes would fail
        // when the window's shape is applied.
        var row = boxes.GetComponent<RowLayout>()!;
        return new ScreenObject(name)
        {
            Active = false,
            Components =
            [
                new Panel(), behaviour, height,
                new TallDialog(isTall =>
                {
                    // Both shapes are set on each call, so that a window which is turned back
                    // regains its usual card.
                    height.PreferredHeight = isTall ? StripHeight : usualHeight;
                    row.Alignment = !isTall ? At.Center : Reading.IsFromRight ? At.Left : At.Right;
                }),
            ],
            Children =
            [
                new ScreenObject("Emblem") { Place = (At.Top, 0, 36, 88, 88), Components = [new ThingGraphic { Thing = emblem }] }
                    .InTallDialog(static place => place.Place(At.Left, 6, 0, 54, 54)),
                new ScreenObject("Header") { Place = (At.Top, 0, -58, CardWidth - 32, 36), Components = [header] }
                    .InTallDialog(static place => place.Place(At.TopLeft, 64, -4, stripWords, 26)),
                new ScreenObject("Sentence") { Place = (At.Bottom, 0, 14, CardWidth - 44, 52), Components = [sentence] }
                    .InTallDialog(static place => place.Place(At.BottomLeft, 64, 4, stripWords, 40)),
                boxes.InTallDialog(static place =>
                {
                    // Scaled by 0.72, the 300 become 216: with 8 left free at the right, the boxes
                    // begin at 232 in a strip of 456, just after the words. A wider row or scale
                    // would run into them.
                    place.Place(At.Right, -8, 0, 300, 64);
                    place.LocalScale = new(0.72f);
                }),
                .. parts,
            ],
        };
    }

    /// <summary>
    /// From 104 to 168 below the top of the card: under the header, which ends at 94, and above the
    /// sentence, which begins at 174 in the usual height of 240.
    /// </summary>
    private static ScreenObject Boxes(SceneObject[] boxes) => new("Boxes")
    {
        Place = (At.Top, 0, -104, CardWidth - 32, 64), Components = [new RowLayout { Spacing = 6, Alignment = At.Center }],
        Children = boxes,
    };

    /// <summary>
    /// The marks are centred on one another, so a box with two of them is meant to show one at a
    /// time.
    /// </summary>
    private static ScreenObject Box(params Graphic[] marks) => new("Box")
    {
        Components =
        [
            new Well { Tone = Theme.Well.Tint(-0.3f), IsArched = true, Radius = 10 },
            new LayoutElement { PreferredWidth = 54, PreferredHeight = 62 },
        ],
        Children = [.. marks.Select(static mark => new ScreenObject("Mark") { Place = (At.Center, 0, -3, 38, 38), Components = [mark] })],
    };
}
