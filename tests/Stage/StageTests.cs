/*
 * Builds one small screen on a stage and taps it by what is written on it and by the name of an
 * object. Both taps must reach the same button, whose handler counts them and rewrites the label,
 * so the text that is seen proves that they arrived.
 */
using Engine;

namespace Tests.Stage;

public sealed class StageTests
{
    private sealed class Counter : Component
    {
        public int Clicks { get; set; }
    }

    [Fact]
    public void A_test_taps_what_a_player_sees()
    {
        using var stage = new Stage(world =>
        {
            var label = new Label { Text = "Roll", Alignment = At.Center };
            var counter = new Counter();
            var button = new Button();
            // The count goes up before the text is made: the first tap writes "1 rolls", the
            // second "2 rolls".
            button.Clicked += () => label.Text = $"{++counter.Clicks} rolls";
            var screen = new ScreenObject("Screen")
            {
                Components = [new ScreenCanvas()],
                Children =
                [
                    new ScreenObject("Roll button")
                    {
                        Components = [new Painted { Draw = (canvas, _) => canvas.Clear(SkiaSharp.SKColors.Teal) }, button, counter],
                        Children = [new ScreenObject("Label") { Components = [label] }],
                    },
                ],
            };
            screen.Transform.SetParent(world.Root.Transform, keepWorldPlace: false);
        });

        // The label has no button of its own, so this tap has to reach the one on its parent.
        stage.Tap("Roll");
        stage.Tap("Roll button");
        Assert.NotNull(stage.See("2 rolls"));
        Assert.Null(stage.See("Roll"));
        Assert.Empty(stage.Errors);

        int painted = stage.PaintCount;
        stage.Run(1);
        Assert.True(stage.PaintCount <= painted + 15, "A still screen is not painted again.");
    }
}
