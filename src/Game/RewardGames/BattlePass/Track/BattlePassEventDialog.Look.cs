/*
 * Lays out the dialog of the pass and creates the components it is made of. Build makes one
 * instance and puts that instance's fields into the tree, with Harbour giving the season's column
 * and Chart the headings and the scrolling levels. Blocks state their place in the wide dialog
 * first, then the one for a tall window through InTallDialog, or leave it through NotInTallDialog.
 * The content and the update prompt both start inactive, so one of them has to be switched on
 * after Build.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class BattlePassEventDialog
{
    /// <summary>
    /// The chart begins after the column and a margin on either side of it: 388 + 32 = 420.
    /// </summary>
    private const float Width = 1140, Height = 660, Margin = 16, Column = 388, ChartLeft = Column + (2 * Margin), ChartTop = 80;
    /// <summary>
    /// 1140 - 420 - 16 = 704. The tall dialog keeps this width and adds a margin on each side,
    /// which makes 736.
    /// </summary>
    private const float ChartWidth = Width - ChartLeft - Margin;

    /// <summary>In a tall window the chart lies below the season, and the level and the ticket stand beside it.</summary>
    private const float TallWidth = ChartWidth + (2 * Margin), TallBeside = TallWidth - Column + 8, TallHeadings = 296;

    /// <summary>
    /// The same instance goes to DialogScreen.Around and to the close button, so both work on one
    /// dialog.
    /// </summary>
    private readonly DialogFadeTo dialog = new();
    private readonly BattlePassClaimer claimer = new();
    private readonly TicketWelcome welcome = new();
    private readonly ScrollRectPosition scrollRectPosition = new();
    /// <summary>
    /// buyButton and boostButton take the same box in the ticket's panel, and boostBenefit sits
    /// almost exactly there too, so they would overlap if shown together.
    /// </summary>
    private readonly GlazedButton
        buyButton = new() { Text = LocText.ACTIVATE, Kind = ButtonKind.Sea },
        boostButton = new() { Text = LocText.BOOST, Kind = ButtonKind.Sea },
        infoButton = new() { Sign = Signs.Info };

    private readonly SpinOfferTimer timeLeft = new();
    /// <summary>
    /// Two seals, since each has a place of its own: one beside the progress bar, the other inside
    /// the notice of an unlocked level.
    /// </summary>
    private readonly LevelSeal currentLevel = new(), reachedLevel = new();
    private readonly UIImageHighlighter levelShine = new() { AutoHighlight = false }, ticketShine = new() { AutoHighlight = false };
    private readonly ProgressBar progress = new();
    private readonly ThingGraphic ticket = new() { Thing = SeaChart.Ticket };
    private readonly Label
        currentPointsText = Writing.Line("", Theme.Number),
        ticketText = new() { Style = Theme.Strong(17), Alignment = At.Left, BestFit = true },
        boostBenefit = new() { Style = Theme.Note, Alignment = At.Left, BestFit = true };

    private readonly PassingNotice tooLowLevelNotice = new(fadeSeconds: 0.35f), progressNotice = new(fadeSeconds: 0.2f);
    /// <summary>
    /// These views and the screen objects below are assigned while Build puts the tree together,
    /// not by the constructor. An instance made without Build has null here in spite of the types.
    /// </summary>
    private BattlePassLevelView finalLevel = null!, infiniteLevel = null!;
    private ScreenObject content = null!, updateGamePrompt = null!, rows = null!, activeBadge = null!;

    /// <summary>
    /// Use this rather than the constructor, which leaves the fields marked null! unset and the
    /// components without a screen object.
    /// </summary>
    public static ScreenObject Build()
    {
        // Has to exist before the tree, because the initialisers below read its fields and call
        // its methods. It then becomes a component of the very panel it describes.
        var track = new BattlePassEventDialog();
        return DialogScreen.Around(track.dialog, new ScreenObject(nameof(BattlePassEventDialog))
        {
            Place = (At.Center, 0, -4, Width, Height),
            Components =
            [
                new Panel { Radius = Theme.DialogRadius }, track, track.claimer, new TallSheet(TallWidth, 760, 1000),
                new PageMusic { Music = Resources.Borrow<AudioClip>(SeasonMusic.Path) },
            ],
            Children =
            [
                track.content = new ScreenObject("Content")
                {
                    Active = false, Fill = new(0), Components = [new ReadingOrder()], Children = [.. track.Harbour(), .. track.Chart()],
                },
                track.updateGamePrompt = new ScreenObject("UpdateGamePrompt")
                {
                    Active = false,
                    Fill = new(0),
                    Children =
                    [
                        new ScreenObject("Boat")
                        {
                            Place = (At.Center, 0, 60, 220, 220), Components = [new ThingGraphic { Thing = Things.Boat }],
                        },
                        new ScreenObject("Words")
                        {
                            Place = (At.Center, 0, -110, 700, 90), Components = [Notice.Title(LocText.UPDATE_GAME_TO_SEE_THE_CONTENT)],
                        },
                    ],
                },
                Notice.Close(track.dialog),
                track.welcome.Build(),
            ],
        });
    }

    /// <summary>
    /// x counts from the chart's left edge in both shapes: 36 puts the heading at 420 + 36 = 456 in
    /// the wide dialog and at 16 + 36 = 52 in the tall one.
    /// </summary>
    private static ScreenObject Heading(string text, float x, SkiaSharp.SKColor color) => new ScreenObject("Heading")
    {
        Box = (ChartLeft + x, 26, 216, 40), Components = [Writing.Line(text, Theme.Round(24, color), At.Center)],
    }.InTallDialog(Margin + x, TallHeadings, 216, 40);

    /// <summary>The left column: the season, the player's level, the ticket, and what others have claimed.</summary>
    private ScreenObject[] Harbour() =>
    [
        new ScreenObject("Season")
        {
            // TallBeside is 736 - 388 + 8 = 356, where the level and the ticket begin in a tall
            // dialog. The season is then 356 - 32 = 324 wide from 16 on, so it ends at 340 and
            // leaves one margin before them.
            Box = (Margin, Margin, Column, 230),
            Children =
            [
                Hero.Build(),
                BonusLook.Clock(timeLeft).Placed(At.TopLeft, 14, -14, 128, 36),
                new ScreenObject("Info") { Place = (At.TopRight, -12, -10, 44, 44), Components = [infoButton] }
                    .InTallDialog(static place => place.Place(At.TopRight, -12, -10, 50, 50)),
            ],
        }.InTallDialog(Margin, Margin, TallBeside - (2 * Margin), 252),
        new ScreenObject("Level")
        {
            Box = (Margin + 8, 292, Column - 16, 72),
            Children =
            [
                new ScreenObject("Seal") { Box = (0, 0, 72, 72), Components = [currentLevel, levelShine] },
                new ScreenObject("Point")
                {
                    Box = (86, 7, 30, 30), Components = [new ThingGraphic { Thing = SeaChart.Point, HasShadow = false }],
                },
                new ScreenObject("Points") { Box = (122, 6, 246, 32), Components = [currentPointsText] },
                new ScreenObject("Bar") { Box = (86, 44, 282, 18), Components = [progress] },
            ],
        }.InTallDialog(TallBeside, 66, Column - 16, 72),
        new ScreenObject("Premium")
        {
            Box = (Margin + 8, 378, Column - 16, 128),
            Components = [new Well { Tone = Theme.Lemon }],
            Children =
            [
                new ScreenObject("Ticket") { Box = (12, 10, 108, 108), Rect = { Hub = At.Center }, Components = [ticket, ticketShine] },
                activeBadge = new ScreenObject("Active")
                {
                    Box = (8, 8, 34, 34), Components = [new ThingGraphic { Thing = StageMark.Tick }],
                },
                new ScreenObject("Words") { Box = (132, 10, 226, 50), Components = [ticketText] },
                new ScreenObject("BuyPass") { Box = (132, 64, 226, 50), Components = [buyButton] },
                new ScreenObject("BoostPass") { Box = (132, 64, 226, 50), Components = [boostButton] },
                new ScreenObject("Benefit") { Box = (132, 60, 226, 50), Components = [boostBenefit] },
            ],
        }.InTallDialog(TallBeside, 146, Column - 16, 128),
        new ScreenObject("RecentTitle")
        {
            Box = (Margin + 12, 518, Column - 24, 24), Components = [Writing.Line(LocText.RECENT_WINNERS, Theme.Strong(16, Theme.InkSoft))],
        }.NotInTallDialog(),
        BattlePassRecentClaims.Build().Placed(At.TopLeft, Margin + 8, -546, Column - 16, 98).NotInTallDialog(),
    ];

    /// <summary>
    /// Besides returning the headings and the chart, it sets finalLevel, infiniteLevel and rows, so
    /// it must run once for each instance before those are read.
    /// </summary>
    private ScreenObject[] Chart()
    {
        // The builders return screen objects, and the views are fetched from them; the ! relies on
        // each object carrying a BattlePassLevelView.
        ScreenObject final = BattlePassLevelView.BuildFinal(), infinite = BattlePassLevelView.BuildInfinite();
        (finalLevel, infiniteLevel) = (final.GetComponent<BattlePassLevelView>()!, infinite.GetComponent<BattlePassLevelView>()!);
        // Anchored along the parent's top edge with its pivot there, so it takes the parent's
        // width and grows downwards. The fitter sets the height from the stacked children, which
        // is what gives the ScrollView its length when levels are added.
        rows = new ScreenObject("Levels")
        {
            Rect = { AnchorMin = At.TopLeft, AnchorMax = At.TopRight, Pivot = At.Top, SizeDelta = default },
            Components =
                [new ColumnLayout { Padding = new(0, 10, 0, 14), ExpandWidth = true }, new SizeFitter { Height = FitMode.Preferred }],
            Children = [final, infinite],
        };
        // The headings are siblings of the chart and not rows in it, so they stay in place while
        // the levels scroll. In a tall dialog they end at 296 + 40 = 336, and the chart starts
        // just below, at 338.
        return
        [
            Heading(LocText.FREE_TEXT, 36, Theme.SeaDeep),
            Heading(LocText.PREMIUM_RREWARDS, 430, Theme.LemonDeep.Shade(0.4f)),
            new ScreenObject("Chart")
            {
                Box = (ChartLeft, ChartTop, ChartWidth, Height - ChartTop - Margin),
                Components = [new Painted { Draw = SeaChart.Paint }],
                Children =
                [
                    new ScreenObject("Track")
                    {
                        // The mask clips the rows to the chart's rounded shape. The two notices
                        // are added beside the track rather than inside it, so they neither scroll
                        // along nor get cut by this mask.
                        Fill = new(0),
                        Components =
                        [
                            new Mask { Radius = Theme.PanelRadius }, new Painted { Live = true },
                            new ScrollView { Horizontal = false, Vertical = true }, scrollRectPosition,
                        ],
                        Children = [rows],
                    },
                    tooLowLevelNotice.Build(
                        LocText.COLLECT_POINTS_TO_UNLOCK_LVL, new ThingGraphic { Thing = SeaChart.Point }, Theme.Heading, 480, 92),
                    progressNotice.Build(LocText.LEVEL_UNLOCKED, reachedLevel, Theme.Title, 460, 132),
                ],
            }.InTallDialog(static place => place.Stretch(Margin, TallHeadings + 42, Margin, Margin)),
        ];
    }
}
