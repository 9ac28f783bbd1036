/*
 * Takes gallery pictures of small widgets and of two dialogs, and checks that no errors were
 * logged on the way. The widgets stand on a bare screen in fixed boxes, and what needs their
 * places or a running stage, such as timers, the hand and the circle, is set going after it is
 * built. The dialogs are opened by their paths on an online stage. The credits are also pressed,
 * and the addresses they open are compared.
 */
using System.Numerics;
using Engine;
using Externals;
using Game;
using SkiaSharp;
using Zuvo.Localization;

namespace Tests.Stage;

public sealed class WidgetGalleryTests
{
    [Theory, InlineData("pages", false), InlineData("pages-from-right", true)]
    public void Pages_feeds_and_countdowns(string name, bool fromRight)
    {
        var snap = new ZuvoHorizontalScrollSnap { StartingScreen = 1 };
        Thing[] things = [Things.Boat, Things.Amphora, Things.Chest, Things.Compass];
        // View and turner are given the same snap, which ties the turner to these pages.
        var (view, turner) = (PagesLook.View(snap, things.Select(thing => Card(thing, new Vector2(300, 220)))), PagesLook.Turner(snap));
        var feedView = AutoScrollableContent.Build(AutoScrollableContent.Direction.LEFT_TO_RIGHT, Theme.Grid, out var feed);
        Countdown[] timers = [new DateTimeTimer(), new DateTimeTimer_Above1dayDH_Under1dayHMS(), new TimedOfferTimer()];
        view.Rect.Box(40, 40, 600, 300);
        turner.Rect.Box(40, 350, 600, 40);
        feedView.Rect.Box(40, 460, 600, 160);
        using var stage = BareScreen.With(fromRight,
        [
            view, turner, feedView,
            .. timers.Select((timer, i) => new ScreenObject
            {
                Box = (760, 80 + (60 * i), 300, 40), Components = [Writing.Line("", Theme.Number), timer],
            }),
        ]);
        // 123.5 hours are 5 days, 3 hours and 30 minutes, so the timer that changes its form at
        // one day shows the longer one.
        foreach (var timer in timers) timer.SetDateTime(TimeGetter.UtcNow.AddHours(123.5));
        // The four things go in twice: eight cards of 130 make 1040, more than the 600 of the
        // feed, so there is something to scroll.
        foreach (var thing in things.Concat(things)) feed.AddItem(Card(thing, new Vector2(130, 110)).Rect, instant: true);
        stage.Settle();
        stage.Save("gallery/widgets/" + name);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void The_hand_the_circle_and_the_effects()
    {
        // The sweep does not start by itself; the call to Highlight below sets it off shortly
        // before the picture.
        var (hand, circle, sweep) = (new TutorialHandController(), new CircleHighlight(), new UIImageHighlighter { AutoHighlight = false });
        // A tile of 12 by 12 whose left half is white, so that repeated it gives stripes 6 wide.
        var stripes = PictureComposer.Compose(new Vector2(12), 1, static canvas =>
        {
            canvas.Clear(Theme.Sea);
            using var half = Shape.Rectangle(SKRect.Create(6, 12));
            canvas.Fill(half, SKColors.White);
        });
        var play = new ScreenObject { Box = (200, 420, 220, 64), Components = [new GlazedButton { Text = "Play", Kind = ButtonKind.Lemon }] };
        using var stage = BareScreen.With(
            Shown(0, null, sweep), Shown(1, null, new ShaderEffect_Scanlines { ScanlineIntensity = 0.4f, ScanlineWidth = 3 }),
            Shown(2, new BendMesh { Amplitude = 6, Frequency = 1.5f }), Shown(3, new UiDropShadowZ { EffectDistance = new(6, -6) }),
            Shown(4, new ColorMapToMaterialProvider(Theme.Terracotta, stripes)),
            new ScreenObject { Box = (1120, 100, 64, 64), Components = [new Image { Picture = new NotificationImages().WatchAd }] },
            play, new ScreenObject { Box = (0, 280, 1280, 440), Components = [circle, hand] });
        // The button's middle on the screen is known only once the stage has laid it out.
        circle.Show(RectTransformUtils.GetRectCenterScreenPosition(play.Rect), diameter: 420, borderRadius: 4);
        hand.PlayClick(play.Rect);
        sweep.Highlight(1.3f);
        stage.Settle();
        stage.Save("gallery/widgets/eye-catchers");
        // The first click ran on while the stage settled, so it is played anew for the sheet,
        // which takes a frame each 0.08 seconds around the button.
        hand.PlayClick(play.Rect);
        ContactSheet.Save(stage, "gallery/widgets/hand", seconds: 0.08, SKRectI.Create(150, 340, 340, 260));
        Assert.Empty(stage.Errors);

        // Places are 210 apart and 190 wide, which leaves gaps of 20. The fifth starts at 880 and
        // ends at 1070, clear of the picture at 1120.
        static ScreenObject Shown(int place, Effect? effect, params Component[] beside) => new()
        {
            Box = (40 + (210 * place), 40, 190, 190),
            Components = [new ThingGraphic { Thing = Things.Amphora, HasShadow = false, Effect = effect }, .. beside],
        };
    }

    [Theory, InlineData(SupportedLanguages.English), InlineData(SupportedLanguages.Arabic)]
    public void Write_us(string language)
    {
        using var stage = new OnlineStage(language: language);
        stage.Get<DialogManager>().CreateDialog(WriteUsDialog.Path);
        stage.Settle();
        stage.Save("gallery/shell/write-us-" + language);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Credits()
    {
        using var browser = new Browser();
        using var stage = new OnlineStage();
        // Comes before the dialog is opened, so that the page's address is already set when the
        // third button is pressed.
        stage.RestartWith("""{ "CommunityPageUrl": "https://example.org/terrace" }""");
        stage.Get<DialogManager>().CreateDialog(CreditsPages.Path);
        stage.Settle();
        stage.Save("gallery/shell/credits");
        foreach (string page in (string[])[LocText.SETTINGS_WEBSITE, LocText.SETTINGS_TWITTER, LocText.SETTINGS_FACEBOOK]) stage.Tap(page);
        // Only paths are compared, in the order of the presses; the last one comes from the
        // setting given at the restart.
        Assert.Equal(["/", "/news", "/terrace"], browser.Opened.Select(static address => address.AbsolutePath));
        Assert.Empty(stage.Errors);
    }

    /// <summary>
    /// The picture is a square of 0.7 of the card's height: 154 for a page 220 high, 77 for a feed
    /// card of 110.
    /// </summary>
    private static ScreenObject Card(Thing thing, Vector2 size) => new()
    {
        Rect = { SizeDelta = size },
        Children =
        [
            new ScreenObject { Rect = { SizeDelta = size }, Components = [new Panel()] },
            new ScreenObject { Rect = { SizeDelta = new(size.Y * 0.7f) }, Components = [new ThingGraphic { Thing = thing }] },
        ],
    };
}
