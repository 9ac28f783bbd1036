using System.Numerics;
using Engine;
using Externals;

namespace Tests.Stage;

public sealed class WidgetGalleryTests
{
    [Fact]
    public void Pages_feeds_countdowns_lights_and_the_hand()
    {
        var snap = new ZuvoHorizontalScrollSnap { StartingScreen = 1 };
        var (view, turner) = (PagesLook.View(snap, Card(Things.Boat), Card(Things.Amphora), Card(Things.Compass)), PagesLook.Turner(snap));
        var strip = AutoScrollableContent.Build(AutoScrollableContent.Direction.LEFT_TO_RIGHT, Theme.Grid, out var feed);
        view.Rect.Box(60, 60, 420, 240);
        turner.Rect.Box(60, 312, 420, 40);
        strip.Rect.Box(60, 420, 560, 120);
        Countdown[] clocks = [new DateTimeTimer(), new DateTimeTimer_Above1dayDH_Under1dayHMS()];
        var (hand, circle, light) = (new UiHandController(), new CircleHighlight(), new UIImageHighlighter { AutoHighlight = false });
        using var stage = new Stage(world => PagesTests.Put(
            world,
            [
                view, turner, strip,
                .. clocks.Select(static (clock, i) => new ScreenObject("Clock") { Box = (560, 80 + (60 * i), 200, 40), Components = [new Label { Style = Theme.Title }, clock] }),
                new ScreenObject("Chest") { Box = (840, 60, 220, 220), Components = [new ThingGraphic { Thing = Things.Chest }, light] },
                new ScreenObject("Button") { Box = (840, 440, 220, 64), Components = [new GlazedButton { Text = "Play", Kind = ButtonKind.Lemon }] },
                new ScreenObject("Pointing") { Fill = new(0), Components = [circle, hand] },
            ]));
        foreach (var clock in clocks) clock.SetDateTime(TimeGetter.UtcNow + new TimeSpan(5, 3, 20, 30));
        foreach (var thing in (Thing[])[Things.Coin, Things.Gift, Things.Crown, Things.Key, Things.Star]) feed.AddItem(Card(thing).Rect, instant: true);
        var button = new Vector2(950, 720 - 472);
        hand.PlayClick(button + new Vector2(80, -60), button);
        light.Highlight(1.2f);
        stage.Run(0.62);
        stage.Save("gallery/widgets/pages-feeds-and-hand");
        circle.Show(button, 440, 4);
        stage.Run(0.6);
        stage.Save("gallery/widgets/circle");
        Assert.Empty(stage.Errors);
    }

    private static ScreenObject Card(Thing thing) => new("Card")
    {
        Components = [new Panel(), new LayoutElement { PreferredWidth = 120, PreferredHeight = 100 }],
        Children = [new ScreenObject("Thing") { Place = (At.Center, 0, 0, 76, 76), Components = [new ThingGraphic { Thing = thing }] }],
    };
}
