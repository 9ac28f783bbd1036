using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>Beside a button: opens the ladder of the hot board.</summary>
public sealed class HotBoardInfoDialogOpener : Component
{
    public const string OverlayPath = "UI/Misc/HotBoardOverlay";

    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly HotBoardMenu hotBoardMenu = null!;

    /// <summary>For a room's arch: flames on its sill, and a sign that leads to the ladder.</summary>
    public static ScreenObject BuildOverlay() => new("HotBoardOverlay")
    {
        Fill = new(0, 0, 0, RoomArch.BelowSill),
        Children =
        [
            new ScreenObject("Flames")
            {
                Place = (At.Bottom, 0, 0, RoomArch.Width, 90),
                Components = [new Painted { Draw = PaintFlames, Reach = 24, TakesPointer = false }],
            }.InTallMenu(static (flames, tall) => flames.LocalScale = new(MathF.Min(1, tall.ArchWidth / RoomArch.Width))),
            new ScreenObject("HotBoardInfo")
            {
                Place = (At.Top, 0, -46, 176, 40),
                Components =
                [
                    new GlazedButton { Text = LocText.HOT_BOARD, Sign = Signs.Info, Kind = ButtonKind.Terracotta },
                    new HotBoardInfoDialogOpener(),
                ],
            }.InTallMenu(static (button, tall) => button.Place(At.Top, 0, -30, tall.ArchWidth - 4, 50)),
        ],
    };

    protected override void OnStarted() => GetComponent<Button>()!.Clicked += Click;

    private static void PaintFlames(SKCanvas canvas, SKSize size)
    {
        canvas.Glow(size.Width / 2, size.Height - 16, 104, Paints.Orange.Alpha(0.3f));
        foreach (var (aside, height) in new[] { (92f, 62f), (70, 38), (46, 26) })
        {
            foreach (int side in (int[])[-1, 1])
                EventEmblems.Flame.Paint(canvas, (size.Width / 2) + (side * aside), size.Height - (height * 0.42f), height, shadow: false);
        }
    }

    private void Click()
    {
        if (hotBoardMenu.HotRoom is { } room) dialogManager.CreateDialog<HotBoardInfoDialog>(HotBoardInfoDialog.Path)!.Set(room);
    }
}

/// <summary>The hot board's page in the menu; it names the stake of the room that is hot.</summary>
public sealed class HotBoardPage(EventCard card) : Component
{
    public static readonly EventPage Page = new(
        EventTheme.HotBoard.Kind, static menu => menu.Resolve<HotBoardMenu>().IsOfferActive(out _), Build);

    [Inject] private readonly HotBoardMenu hotBoardMenu = null!;

    protected override void OnStarted() =>
        card.Note.Text = $"{LocText.EVENT_UNIVERSAL_PLAY_BET} {CoinFormats.Short(hotBoardMenu.HotRoom?.BetCoins ?? 0)}";

    private static ScreenObject Build()
    {
        var page = EventPages.Card(EventTheme.HotBoard, out var card);
        page.AddComponent(new HotBoardPage(card));
        page.AddComponent(new HotBoardInfoDialogOpener());
        return page;
    }
}
