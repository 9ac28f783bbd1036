using DataMainServer.GameEvents;
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class KeyEventDialog
{
    private const int DoorCount = 24, DoorsPerPage = 12, DoorsPerRow = 6;
    private const float SideWidth = 304, StreetWidth = 792, StreetHeight = 484, FirstRow = 56, RowStep = 216;

    private readonly DialogFadeTo dialog = new() { ScaleUpFactor = 0.08f };
    private readonly KeyEventDoorItem[] doors = [.. Enumerable.Range(1, DoorCount).Select(static number => new KeyEventDoorItem(number))];
    private readonly ZuvoHorizontalScrollSnap scrollSnap = new() { UseHardSwipe = true };
    private readonly TutorialHandController hand = new();
    private readonly AdventDiceOffer lastDay = new();
    private readonly EarningAnimatorDiceGiftboxParts pieces = new() { DicePartsText = Count(), GiftboxPartsText = Count() };
    private readonly Label youHaveKeysText = Count(), todayKeysText = Note(), diceInfoText = Note();
    private readonly DateTimeTimer_Above1dayDH_Under1dayHMS arrivesInTimer = new();
    private readonly GlazedButton upgradeTheBoxButton = new() { Text = LocText.UPGRADE_THE_BOX, Kind = ButtonKind.Sea };
    private readonly ScreenObject
        diceImage = DiceImage.Build(),
        diceCheckmark = new("DiceOwned") { Active = false, Place = (At.TopRight, 8, 8, 30, 30), Components = [EventLook.Tick()] };

    private ScreenObject boxInPieces = null!, boxUnderway = null!;

    public static ScreenObject Build() => new KeyEventDialog().BuildLook();

    private ScreenObject BuildLook()
    {
        var (theme, clock) = (EventTheme.Advent, BonusLook.Clock(new KeyEventTimer()));
        clock.Rect.Box(944, 30, 128, 36);
        var street = PagesLook.View(scrollSnap, doors.Chunk(DoorsPerPage).Select(Page));
        var turner = PagesLook.Turner(scrollSnap);
        turner.Rect.Box(344, 596, StreetWidth, 40);
        var screen = DialogScreen.Around(dialog, new ScreenObject(nameof(KeyEventDialog))
        {
            Place = (At.Center, 0, -6, 1160, 656),
            Components =
            [
                new DialogFrame { Title = theme.Name, Thing = theme.Emblem, TitleRoom = 560 }, this, pieces,
                new CloseDialogUponAnyPurchaseSuccess(), new CloseWhenEventEnds(GameEventId.ADVENT_CALENDAR),
            ],
            Children =
            [
                new ScreenObject("Content")
                {
                    Fill = new(0), Components = [new ReadingOrder()],
                    Children =
                    [
                        new ScreenObject("Words")
                        {
                            Box = (530, 30, 396, 36),
                            Components = [Writing.Line(LocText.COLLECT_KEYS_AND_WIN_REWARDS, Theme.Body, At.Right)],
                        },
                        clock,
                        Card("Keys", 100, 136, Theme.Lemon, Picture(Things.Key), Lines(youHaveKeysText, todayKeysText)),
                        Card("Giftbox", 250, 176, Theme.Bloom, Picture(GiftboxArt.Basket.Closed), BoxInPieces(), BoxUnderway()),
                        Card("Dice", 440, 144, Theme.Sea, [diceImage, diceCheckmark], Lines(pieces.DicePartsText, diceInfoText)),
                        new ScreenObject("Street")
                        {
                            Box = (344, 100, StreetWidth, StreetHeight),
                            Components = [new Vignette { Draw = PaintNight, Radius = Theme.PanelRadius }],
                            Children = [street, lastDay.Build(dialog)],
                        },
                        turner,
                    ],
                },
                new ScreenObject("Hand") { Fill = new(0), Components = [hand] },
            ],
        });
        lastDay.Celebration.Transform.SetParent(screen.Transform, keepWorldPlace: false);
        return screen;
    }

    private static ScreenObject Page(KeyEventDoorItem[] onPage) => new("Page")
    {
        Components = [new ReadingOrder()],
        Children =
        [
            .. onPage.Select(static (door, i) => door.Build(
                14 + (i % DoorsPerRow * (KeyEventDoorItem.Width + 4)), FirstRow + (i / DoorsPerRow * RowStep))),
        ],
    };

    private ScreenObject BoxInPieces() => boxInPieces = Lines(pieces.GiftboxPartsText, Note(LocText.ADVENT_GIFTBOX_INFO));

    private ScreenObject BoxUnderway() => boxUnderway = new ScreenObject("BoxUnderway")
    {
        Active = false, Fill = new(0), Components = [new ReadingOrder()],
        Children =
        [
            new ScreenObject("Words") { Box = (108, 24, 184, 26), Components = [Writing.Line(LocText.ARRIVES_IN_TEXT, Theme.Note)] },
            new ScreenObject("Time") { Box = (108, 50, 184, 38), Components = [Writing.Line("", Theme.Round(26)), arrivesInTimer] },
            new ScreenObject("UpgradeBox") { Place = (At.Bottom, 0, 18, SideWidth - 32, 48), Components = [upgradeTheBoxButton] },
        ],
    };

    private static Label Count() => Writing.Line("", Theme.Round(18));

    private static Label Note(string text = "") =>
        new() { Text = text, Style = Theme.Plain(15) with { LineHeight = 0.92f }, Alignment = At.TopLeft, MaxLines = 5 };

    private static ScreenObject[] Picture(Thing thing) =>
        [new("Thing") { Fill = new(0), Components = [new ThingGraphic { Thing = thing }] }];

    /// <summary>The count has a parent of its own, which jumps when a piece arrives.</summary>
    private static ScreenObject Lines(Label count, Label note) => new("Lines")
    {
        Fill = new(108, 22, 8, 6),
        Children =
        [
            new ScreenObject("Count")
            {
                Box = (0, 0, 188, 30), Children = [new ScreenObject("Text") { Fill = new(0), Components = [count] }],
            },
            new ScreenObject("Note") { Fill = new(0, 34, 0, 0), Components = [note] },
        ],
    };

    private static ScreenObject Card(
        string name, float y, float height, SKColor tone, ScreenObject[] picture, params ScreenObject[] words) => new(name)
        {
            Box = (24, y, SideWidth, height), Components = [new Well { Tone = tone }, new ReadingOrder()],
            Children = [new ScreenObject("Picture") { Box = (16, 20, 78, 78), Children = picture }, .. words],
        };

    /// <summary>Two snowy lanes, one above the other, under the stars.</summary>
    private static void PaintNight(SKCanvas canvas, SKSize size)
    {
        using var sky = Shape.Rectangle(SKRect.Create(size));
        canvas.Fill(sky, Paints.Navy.Shade(0.3f), Paints.Blue.Tint(0.15f));
        canvas.Glow(700, 34, 90, Paints.Cream.Alpha(0.35f));
        Emblems.Crescent.Paint(canvas, 700, 32, 40, shadow: false);
        var luck = new Random(24);
        for (int star = 0; star < 110; star++)
            canvas.Disc(luck.Next((int)size.Width), luck.Next(330), 0.6f + (1.4f * luck.NextSingle()), SKColors.White.Alpha(0.75f));
        foreach (int row in (int[])[0, 1])
        {
            float foot = FirstRow + (row * RowStep) + AdventHouse.Height;
            using var lane = Shape.Rectangle(new(0, foot - 8, size.Width, size.Height));
            canvas.Fill(lane, row == 0 ? Paints.Sky.Tint(0.45f) : Paints.Ice, row == 0 ? Paints.Blue.Shade(0.5f) : Paints.Sky.Tint(0.3f));
        }
    }
}
