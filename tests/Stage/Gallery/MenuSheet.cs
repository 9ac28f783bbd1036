/*
 * Builds the game's menu as one still picture, with sample names, sums and times written in place.
 * Build lays a wall and a dado that follow the window's size, and centres a block of 1280 by 720
 * on them. Content fills that block from the other methods: the top bar, two panels at the left,
 * four rooms, the paging buttons and a row of modes. Room and Modes derive a widget's look from
 * their arguments, while PaintBoat and PaintRegatta are handed over as delegates for the widgets
 * to draw with.
 */
using Engine;
using Externals;
using Game;
using SkiaSharp;

namespace Tests.Stage.Gallery;

/// <summary>A whole screen out of the kit: the way into the game, as the look's guide draws it.</summary>
public static class MenuSheet
{
    /// <summary>
    /// Just the wall and the dado stretch. Content keeps its size around the centre, so a window
    /// 1600 wide shows 160 more wall on either side of it.
    /// </summary>
    public static SceneObject Build() => new ScreenObject("Menu")
    {
        Fill = new(0),
        Components = [new PlasterWall(), new ReadingOrder()],
        Children =
        [
            new ScreenObject("Dado")
            {
                // The anchors span the parent's bottom edge, so a width delta of 0 means exactly
                // as wide as the parent, and 164 is the height above that edge.
                Rect = { AnchorMax = At.BottomRight, AnchorMin = At.BottomLeft, Pivot = At.Bottom, SizeDelta = new(0, 164) },
                Components = [new Dado()],
            },
            new ScreenObject("Content") { Place = (At.Center, 0, 0, 1280, 720), Children = Content() },
        ],
    };

    /// <summary>Wider windows show more wall, not a wider menu.</summary>
    private static SceneObject[] Content() =>
    [
        .. TopBar(), Event(), Bonus(),
        Room(292, "Harbour Café", 500, 950, BoardSkins.Terrace, PaintBoat),
        Room(542, "Lemon Grove", 2500, 4750, BoardSkins.Grove, Garden.PaintLemons, isNext: true),
        Room(792, "Blue Lagoon", 10000, 19000, BoardSkins.Lagoon, Garden.PaintBougainvillea),
        Room(1042, "Villa Meltemi", 50000, 95000, BoardSkins.Terrace, null, level: 30),
        new ScreenObject("Back") { Box = (701, 504, 36, 34), Components = [new GlazedButton { Sign = Signs.Left, Interactable = false }] },
        new ScreenObject("Pages") { Box = (741, 511, 66, 22), Components = [new PageDots { Pages = 3 }] },
        new ScreenObject("On") { Box = (811, 504, 36, 34), Components = [new GlazedButton { Sign = Signs.Right }] },
        .. Modes(),
    ];

    /// <summary>
    /// Coordinates are those of the 1280 by 720 block. The level seal begins at 59, 41, inside the
    /// portrait that ends at 82, 74, so it follows the portrait in the list and covers its corner.
    /// </summary>
    private static IEnumerable<SceneObject> TopBar() =>
    [
        new ScreenObject("Portrait") { Box = (22, 14, 60, 60), Components = [new PlayerPicture { Portrait = Portraits.All[0] }] },
        new ScreenObject("Level") { Box = (59, 41, 38, 38), Components = [new LevelSeal { Level = 27 }] },
        new ScreenObject("Name") { Box = (100, 16, 180, 32), Components = [Writing.Line("Marina", Theme.Name)] },
        new ScreenObject("Experience") { Box = (100, 48, 150, 12), Components = [new ProgressBar { FillAmount = 0.64f }] },
        new ScreenObject("Coins") { Box = (742, 20, 190, 48), Components = [new Purse { Amount = 128450 }] },
        new ScreenObject("Charges") { Box = (952, 20, 146, 48), Components = [new Purse { Amount = 18, Thing = Things.Bolt }] },
        new ScreenObject("Mail")
        {
            Box = (1138, 18, 50, 50), Components = [new GlazedButton { Sign = Signs.Mail }],
            Children =
            [
                new ScreenObject("New")
                {
                    // Hung from the button's upper right corner, where positive offsets lead
                    // outward: the badge sticks out by 9 both ways. It takes no pointer, which
                    // leaves a press on it to the button.
                    Place = (At.TopRight, 9, 9, 26, 26),
                    Components = [new Badge { Text = "3", TakesPointer = false }],
                },
            ],
        },
        new ScreenObject("Settings") { Box = (1206, 18, 50, 50), Components = [new GlazedButton { Sign = Signs.Gear }] },
    ];

    /// <summary>
    /// The wins, the time left and the bar are separate samples. The bar's 0.7 repeats the "7 of
    /// 10" of the text, so change both together.
    /// </summary>
    private static ScreenObject Event() => new("Event")
    {
        Box = (24, 92, 236, 232),
        Components = [new Panel()],
        Children =
        [
            new ScreenObject("Picture")
            {
                // The picture keeps 10 from the panel's edges: 10 + 216 + 10 = 236.
                Box = (10, 10, 216, 112),
                Components = [new Vignette { Draw = PaintRegatta, Of = [SeaView.Picture] }],
            },
            new ScreenObject("Title") { Box = (18, 130, 200, 32), Components = [Writing.Line("Regatta Week", Theme.Heading)] },
            new ScreenObject("Wins") { Box = (18, 158, 110, 28), Components = [Writing.Line("7 of 10 wins", Theme.Note)] },
            new ScreenObject("Clock")
            {
                Box = (138, 162, 20, 20),
                Components = [new SignGraphic { Sign = Signs.Clock, Ink = Theme.BloomDeep }],
            },
            new ScreenObject("Left")
            {
                Box = (160, 158, 62, 28),
                Components = [Writing.Line("2 d 14 h", Theme.Strong(16, Theme.BloomDeep))],
            },
            new ScreenObject("Progress") { Box = (18, 194, 200, 16), Components = [new ProgressBar { FillAmount = 0.7f }] },
        ],
    };

    /// <summary>
    /// Has the signature of Room's garden argument, so a boat can take the place that plants have
    /// in other windows. The boat is set off from the point it is given, not from the canvas's
    /// corner.
    /// </summary>
    private static void PaintBoat(SKCanvas canvas, float x, float y) =>
        SeaView.PaintBoat(canvas, x + 150, y + 128, 58, Theme.Terracotta);

    /// <summary>
    /// Draws within the size it is given, with the boats measured up from the lower edge, so they
    /// stay near it if the picture's height changes.
    /// </summary>
    private static void PaintRegatta(SKCanvas canvas, SKSize size)
    {
        // The sea comes first because it is painted over the whole rectangle and would cover the
        // boats.
        SeaView.Paint(canvas, SKRect.Create(size), 470, 50, 0.8f);
        // The nearer boat: larger and lower. In a picture 112 high it stands at 94, the other at
        // 76.
        SeaView.PaintBoat(canvas, 66, size.Height - 18, 66, Theme.Terracotta);
        SeaView.PaintBoat(canvas, 146, size.Height - 36, 46, Theme.Lemon);
    }

    /// <summary>
    /// The lemon lies in the middle of the ring: the ring's centre is at 16 + 45.5 = 61.5 across,
    /// the lemon's at 34 + 28 = 62. Move one and the other has to follow.
    /// </summary>
    private static ScreenObject Bonus() => new("Bonus")
    {
        Box = (24, 342, 236, 144),
        Components = [new Panel()],
        Children =
        [
            new ScreenObject("Clock") { Box = (16, 26, 91, 91), Components = [new ClockRing { FillAmount = 0.4f }] },
            new ScreenObject("Lemon")
            {
                Box = (34, 44, 56, 56),
                Components = [new ThingGraphic { Thing = Things.Lemon, HasShadow = false }],
            },
            new ScreenObject("Title") { Box = (118, 22, 110, 32), Components = [Writing.Line("Hourly bonus", Theme.Caption)] },
            new ScreenObject("Time") { Box = (118, 50, 110, 44), Components = [Writing.Line("24:18", Theme.Round(28))] },
            new ScreenObject("Sum") { Box = (117, 91, 110, 30), Components = [new Price { Amount = "300" }] },
        ],
    };

    /// <summary>
    /// A level of 0 means the room is open. Any higher one shuts the window, puts a lock where the
    /// table would be and turns the button off. The name serves as both the object's name and the
    /// heading. Stake and prize are grouped by the current culture, so 2500 reads "2,500" in
    /// English. Rooms start 250 apart, and the last ends at 1042 + 214 = 1256, 24 short of the
    /// block's edge.
    /// </summary>
    private static ScreenObject Room(
        float x, string name, int stake, int prize, BoardSkin skin, Action<SKCanvas, float, float>? garden, bool isNext = false, int level = 0) => new(name)
        {
            Box = (x, 92, 214, 400),
            Children =
        [
            new ScreenObject("Window")
            {
                // The view moves on by as much as the window does: rooms at 292 and 542 look from
                // 92 and 342. Neighbouring windows thus show successive stretches instead of the
                // same one.
                Box = (0, 0, 214, 252),
                Components = [new ArchedWindow { ViewFrom = x - 200, Garden = garden, IsShut = level > 0 }],
            },
            level == 0
                ? new ScreenObject("Table") { Box = (12, 128, 198, 126), Components = [new TableGraphic { Skin = skin, Leans = true }] }
                : new ScreenObject("Lock")
                {
                    Box = (86, 114, 54, 54),
                    Components = [new Panel { Radius = 27 }],
                    Children = [new ScreenObject { Fill = new(12), Components = [new SignGraphic { Sign = Signs.Lock }] }],
                },
            new ScreenObject("Name") { Box = (0, 272, 214, 32), Components = [Writing.Line(name, Theme.Heading, At.Center)] },
            new ScreenObject("StakeText") { Box = (3, 301, 100, 24), Components = [Writing.Line("Stake", Theme.Plain(15), At.Center)] },
            new ScreenObject("Stake") { Box = (3, 320, 100, 30), Components = [new Price { Amount = $"{stake:N0}", IsCentred = true }] },
            new ScreenObject("PrizeText") { Box = (111, 301, 100, 24), Components = [Writing.Line("Prize", Theme.Plain(15), At.Center)] },
            new ScreenObject("Prize") { Box = (111, 320, 100, 30), Components = [new Price { Amount = $"{prize:N0}", IsCentred = true }] },
            new ScreenObject("Play")
            {
                Box = (22, 354, 170, 42),
                Components =
                [
                    new GlazedButton
                    {
                        // For level 30 this gives "Level 30" with a lock and no way to press it;
                        // for level 0, "Play" without a sign. The lemon colour depends on isNext
                        // alone.
                        Text = level == 0 ? "Play" : $"Level {level}",
                        Sign = level == 0 ? "" : Signs.Lock,
                        Interactable = level == 0,
                        Kind = isNext ? ButtonKind.Lemon : ButtonKind.Plaster,
                    },
                ],
            },
        ],
        };

    /// <summary>
    /// Yields the tiles from left to right, each placed by the widths of those before it, so the
    /// order of the array is the order on the screen.
    /// </summary>
    private static IEnumerable<SceneObject> Modes()
    {
        (string Name, Thing? Thing, string Badge)[] modes =
            [("Play with friends", null, ""), ("Tournament", Things.Amphora, ""), ("Arena", Things.Helmet, ""),
                ("Clubs", Things.House, "4"), ("Quests", Things.Compass, "2"), ("Shop", Things.Stall, "")];
        // Left edge of the next tile. It runs through 24, 302, 496, 690, 884 and 1078, and the
        // last tile ends at 1256, level with the last room.
        float x = 24;
        foreach (var (name, thing, badge) in modes)
        {
            // A tile without a thing is the one that shows friends instead, and gets more width
            // for their three portraits.
            float width = thing is null ? 262 : 178;
            yield return new ScreenObject(name)
            {
                Box = (x, 592, width, 108),
                Components = [new TileButton { Text = name, Thing = thing, Badge = badge }],
                Children = thing is null ? [.. Friends()] : [],
            };
            // Has to follow the yield, as the tile's box is made from the old value.
            x += width + 16;
        }
    }

    /// <summary>
    /// Portraits for the wide tile, both outer ones before the middle one, which is larger and
    /// overlaps them.
    /// </summary>
    private static IEnumerable<SceneObject> Friends() =>
    [
        new ScreenObject("Friend")
        {
            // From the tile's top centre this one spans -84 to -24, and the middle one -36 to 36,
            // so they share 12. None takes the pointer, which leaves presses to the tile beneath.
            Place = (At.Top, -54, -2, 60, 60),
            Components = [new PlayerPicture { Portrait = Portraits.All[3], TakesPointer = false }],
        },
        new ScreenObject("Friend")
        {
            Place = (At.Top, 54, -2, 60, 60),
            Components = [new PlayerPicture { Portrait = Portraits.All[4], TakesPointer = false }],
        },
        new ScreenObject("Friend")
        {
            Place = (At.Top, 0, 12, 72, 72),
            Components = [new PlayerPicture { Portrait = Portraits.All[2], TakesPointer = false }],
        },
    ];
}
