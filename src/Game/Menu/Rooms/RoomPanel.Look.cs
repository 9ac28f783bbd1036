using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

public sealed partial class RoomPanel
{
    private const float PlaqueWidth = 236;

    /// <summary>Of the titles on the dark plaque: places are written in gold, other ways to play in the colour of the sea.</summary>
    private static readonly SKColor GroupColor = Theme.Lemon.Tint(0.35f), ExtraModesColor = Theme.Sea.Tint(0.65f);

    /// <param name="light">Lies on the wall, in the colour of the place that is shown.</param>
    /// <param name="tilt">Sways the views behind the arches.</param>
    /// <param name="title">The plaque with the name of the page.</param>
    public static ScreenObject Build(Graphic light, Transform tilt, out ScreenObject title)
    {
        ScreenObject[] pages = [ExtraModesPage.Build(), .. Enumerable.Range(0, BetRoomButton.Groups).Select(GroupPage)];
        var snap = new ZuvoHorizontalScrollSnap
        {
            StartingScreen = 1, UseFastSwipe = true, FastSwipeThreshold = 60, FastSwipeReach = 0.5f, SwipeVelocityThreshold = 600, TransitionSpeed = 10, Spacing = 20,
            PrevButton = new GlazedButton { Sign = Signs.Left }, NextButton = new GlazedButton { Sign = Signs.Right },
            Pagination = new PageDots(),
            // Only the neighbours are awake: the pictures of far places are not painted before somebody goes there.
            MaskBuffer = 1 / 3f,
        };
        var view = PagesLook.View(snap, pages);
        snap.MaskArea = view.Rect;
        var name = Writing.Line("", Theme.Round(19), At.Center);
        title = new ScreenObject("Plaque")
        {
            Place = (At.Top, 0, -2, PlaqueWidth, 36), Components = [new Painted { Draw = PaintPlaque, Reach = 14 }],
            Children = [new ScreenObject("RoomName") { Fill = new(26, 0), Components = [name] }],
        };
        return new ScreenObject("BetRooms")
        {
            Fill = new(0),
            Components =
            [
                new RoomPanel
                {
                    RoomPages = [.. pages.Select(page => page.GetComponent<RoomPage>()!)],
                    HorizontalScrollSnap = snap, BackgroundImage = light, RoomNameText = name,
                },
                new PanoramaParallax { Window = view.Rect, Tilt = tilt }, new OpenTablesNews(),
            ],
            Children = [view, Turner(snap, title)],
        };
    }

    private static ScreenObject GroupPage(int groupId) => new($"Page{groupId}")
    {
        Components = [new RoomPage { DifficultyName = RoomGroupName.Get(groupId), BackgroundColor = Panorama.Of(groupId).Light }],
        Children =
        [
            .. Enumerable.Range(0, BetRoomButton.RoomsOfGroup).Select(betId => RoomArch.Put(betId, BetRoomButton.Build(groupId, betId))),
            ArenaButton.Build(groupId, index: BetRoomButton.RoomsOfGroup),
        ],
    };

    /// <summary>It hangs below the pages, and goes when they do.</summary>
    private static ScreenObject Turner(ZuvoHorizontalScrollSnap snap, ScreenObject title) => new ScreenObject("PageTurner")
    {
        Place = (At.Bottom, 0, -MenuMeasures.BelowArches, PlaqueWidth + 104, MenuMeasures.BelowArches),
        Children =
        [
            title,
            Arrow("PreviousPage", At.TopLeft, snap.PrevButton!), Arrow("NextPage", At.TopRight, snap.NextButton!),
            new ScreenObject("PageDots") { Place = (At.Top, 0, -42, PlaqueWidth, 20), Components = [snap.Pagination!] }
                .InTallMenu(static (dots, _) => dots.AnchoredPosition = new(0, -38)),
            new ScreenObject("OfPage") { Place = (At.TopRight, 60, 2, 46, 44), Children = OfPage() }
                .InTallMenu(static (button, _) => button.Place(At.TopRight, 62, 0, 50, 50)),
        ],
    }.InTallMenu(static (turner, _) => turner.Place(At.Bottom, 0, 8 - TallMenu.Turner, PlaqueWidth + 124, TallMenu.Turner));

    private static ScreenObject Arrow(string name, Vector2 side, Component button) =>
        new ScreenObject(name) { Place = (side, 0, 0, 40, 38), Components = [button] }.InTallMenu(static (arrow, _) => arrow.SizeDelta = new(50));

    /// <summary>A round button of 46 × 44 that belongs to the page shown.</summary>
    private static SceneObject[] OfPage() =>
    [
        ShowBoardsForWinsProgressDialog.Build(),
    ];

    private static void PaintPlaque(SKCanvas canvas, SKSize size)
    {
        using var plaque = Shape.Round(SKRect.Create(size), 10);
        canvas.Drop(plaque, 3, 3, Theme.Shadow.Alpha(0.35f));
        canvas.Fill(plaque, Theme.Ink.Tint(0.08f), Theme.Ink);
        using var border = Shape.Round(SKRect.Create(size).Grow(-3.5f), 7);
        canvas.Line(border, 1, Theme.Plaster.Alpha(0.45f));
        foreach (float x in (float[])[15, size.Width - 15])
        {
            using var pearl = Shape.Star(x, size.Height / 2, 5, 3.5f, rays: 4);
            canvas.Fill(pearl, Theme.Plaster);
        }
    }
}
