/*
 * Tries two kinds of tooltip on plain things in a small world: a bubble that explains and fades,
 * and a menu that asks which of several uses is meant. Open sets up both managers in a container
 * and injects the things, which the tests then press. The options write their texts into a shared
 * list, so the second test can tell from it which were used, how often and in what order.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Tests.Stage;

public sealed class TooltipTests
{
    /// <summary>
    /// The test framework makes a new instance for each test, so the list starts out empty.
    /// </summary>
    private readonly List<string> done = [];

    private Stage Open(params SceneObject[] things)
    {
        return new Stage(world =>
        {
            var scene = new SceneObject("Scene");
            scene.Transform.SetParent(world.Root.Transform, keepWorldPlace: false);
            var services = new Container(home: scene);
            services.Bind<TooltipManager>().ToNewObject().Eager();
            services.Bind<TooltipWithOptionsManager>().ToNewObject().Eager();
            // Makes the eager managers before the tree is injected, so they are there when the
            // things are first pressed.
            services.Start();
            var screen = new ScreenObject("Screen") { Components = [new ScreenCanvas(), new PlasterWall()], Children = things };
            // Injected while still outside the world, so that the components have their services
            // when they come into it.
            services.InjectTree(screen);
            screen.Transform.SetParent(scene.Transform, keepWorldPlace: false);
        });
    }

    private static ScreenObject Thing(string name, Vector2 at, Component explains) => new(name)
    {
        Place = (at, 0, 0, 120, 50),
        Components = [new Panel(), explains],
        Children =
        [
            new ScreenObject("Text")
            {
                // The label fills the whole thing and would catch the press itself if it took the
                // pointer.
                Fill = new(0), Components = [new Label { Text = name, Style = Theme.Body, Alignment = At.Center, TakesPointer = false }],
            },
        ],
    };

    private OptionButtonItem.OptionData Option(string text, OptionButtonItem.ButtonColor color = OptionButtonItem.ButtonColor.Blue) =>
        new(color, text, () => done.Add(text));

    [Fact]
    public async Task Things_explain_themselves_until_the_next_press()
    {
        await Materials.Prepare();
        const string explanation = "A ticket opens the wheel once. You get one each day, and one more for every third game that you win.";
        using var stage = Open(
            Thing("Ticket", At.Center, new DisplayTooltipUponTouch { Text = explanation }),
            Thing("Corner", At.TopRight, new DisplayTooltipUponTouch { Text = "SETTINGS_TITLE" }),
            Thing("Nothing", At.Left, new DisplayTooltipUponTouch { Text = "" }));
        stage.Tap("Ticket");
        stage.Save("tooltip");
        Assert.NotNull(stage.See(explanation));
        stage.Tap("Corner");
        Assert.Null(stage.See(explanation));
        // The text given was a key, "SETTINGS_TITLE", and the bubble shows its translation.
        Assert.NotNull(stage.See("Settings"));
        var bubble = stage.See("Bubble")!;
        stage.World.Input.TryLocate(bubble, out var place);
        // The thing sits in the top right corner, so these ranges hold the bubble to a narrow band
        // there.
        Assert.InRange(place.Max.X, 1240, 1270);
        Assert.InRange(place.Max.Y, 650, 710);
        // Caught in the middle of fading: still there at 2.7 seconds, half seen, and gone 0.4
        // seconds later.
        stage.Run(2.7);
        Assert.InRange(stage.World.FindAll<Tooltip>().Single().CanvasGroup.Alpha, 0.1f, 0.9f);
        stage.Run(0.4);
        Assert.Null(stage.See("Bubble"));
        stage.Tap("Nothing");
        Assert.Null(stage.See("Bubble"));

        var manager = stage.World.Find<TooltipManager>()!;
        manager.DisplayTooltip(new(300, 300), "One");
        // With hideAllTooltips off the first bubble stays, which makes two. A press on the thing
        // without a text then clears both and opens none.
        manager.DisplayTooltip(new(600, 300), "Two", hideAllTooltips: false);
        stage.Frames(2);
        Assert.Equal(2, stage.World.FindAll<Tooltip>().Count());
        stage.Tap("Nothing");
        Assert.Empty(stage.World.FindAll<Tooltip>());
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public async Task A_thing_with_several_uses_asks_which()
    {
        await Materials.Prepare();
        var thing = new DisplayTooltipWithOptionsOnTouch();
        using var stage = Open(Thing("Member", At.Center, thing));
        // Without options the touch logs one error that names the thing. The log is cleared so
        // that the last assertion counts only what comes later.
        stage.Touch("Member");
        Assert.Contains("Member", Assert.Single(stage.Errors));
        stage.Log.Clear();

        OptionButtonItem.OptionData[] options =
        [
            Option("Profile"),
            Option("Make leader", OptionButtonItem.ButtonColor.Green),
            Option("Send away", OptionButtonItem.ButtonColor.Red),
        ];
        thing.Set(() => options, "What about this member?");
        stage.Touch("Member");
        stage.Settle();
        stage.Save("tooltip-options");
        stage.Touch("Make leader");
        // Comes at once after the first touch, with no settling between, yet the option is used
        // only once.
        stage.Touch("Make leader");
        Assert.Equal(["Make leader"], done);
        stage.Settle();
        Assert.Empty(stage.World.FindAll<TooltipWithOptions>());

        var beside = new Vector2(20);
        // Three ways to leave without choosing: the close button, the escape key and a press
        // beside the menu, done as a drag that ends where it starts. None may add to the list.
        foreach (var close in new Action[] { () => stage.Touch("Close"), () => stage.Press(Key.Escape), () => stage.Drag(beside, beside) })
        {
            stage.Touch("Member");
            stage.Settle();
            Assert.NotNull(stage.See("Send away"));
            close();
            stage.Settle();
            Assert.Null(stage.See("Send away"));
        }
        thing.Set(() => [Option("Only")]);
        stage.Touch("Member");
        stage.Settle();
        stage.Save("tooltip-one-option");
        stage.Touch("Only");
        stage.Settle();
        // A lone option normally still waits in its menu, as just seen; with this flag the touch
        // on the thing uses it directly. An empty list, set next, opens nothing and adds nothing.
        thing.Set(() => [Option("At once") with { AllowDirectUseIfThisIsOnlyOption = true }]);
        stage.Touch("Member");
        thing.Set(() => []);
        stage.Touch("Member");
        Assert.Equal(["Make leader", "Only", "At once"], done);
        Assert.Empty(stage.World.FindAll<TooltipWithOptions>());
        Assert.Empty(stage.Errors);
    }
}
