/*
 * Shows every button style, three ways to draw a bar that is 0.6 full, and short texts popping up
 * over a panel. Build makes a button for each value of the style enum, so a new style appears by
 * itself. Bar pairs a graphic with the component that fills it, and Gains asks for a new text
 * every twelve frames while the scene runs. The resources are registered in the static
 * constructor, ahead of all this.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Tests.Stage.Gallery;

/// <summary>Buttons whose look is that of their style, bars in three ways, and texts that pop up for a moment.</summary>
public static class StyleSheet
{
    /// <summary>
    /// Runs once, before the first call of Build. If it throws, each later use of the class fails
    /// with a TypeInitializationException.
    /// </summary>
    static StyleSheet() => WidgetResources.Register();

    public static SceneObject Build()
    {
        // Injected on its own, before it joins the tree, as the rest of the tree is not injected
        // here.
        var counter = new BrieflyShownText();
        new Container().Inject(counter);
        return new ScreenObject("Styles")
        {
            Fill = new(0),
            Components = [new PlasterWall()],
            Children =
            [
                .. Enum.GetValues<StylizableButton.Style>().Select((style, i) => Button(style, 60 + (i * 195))),
                new ScreenObject("Bars")
                {
                    Box = (60, 180, 560, 200),
                    Components = [new Panel()],
                    Children =
                    [
                        Bar("Painted by itself", 40, new ProgressBar()),
                        Bar("Shortened", 90, new Well { Tone = Theme.Sea, Radius = 8 }),
                        Bar("Cut off", 140, new Well { Tone = Theme.Leaf, Radius = 8 }, isCut: true),
                    ],
                },
                new ScreenObject("Counter") { Box = (680, 180, 300, 200), Components = [new Panel(), counter, new Gains()] },
            ],
        };
    }

    /// <summary>
    /// Close has no words and is a square of 44. Its top is at 66 instead of 60, which puts its
    /// middle at 88 like that of the others: 60 + 28.
    /// </summary>
    private static ScreenObject Button(StylizableButton.Style style, float x)
    {
        if (style == StylizableButton.Style.Close) return new("Close")
        {
            Box = (x, 66, 44, 44),
            Components = [new StylizableButton { Look = style }],
        };
        // Words on these three are white, and on the others in ink.
        bool isDark = style is StylizableButton.Style.Warning or StylizableButton.Style.Positive or StylizableButton.Style.Negative;
        // The label lies over the button and takes no pointer, so presses reach the button.
        var words = new Label
        {
            Text = style.ToString(),
            Style = Theme.Round(20, isDark ? SKColors.White : Theme.Ink),
            Alignment = At.Center,
            TakesPointer = false,
        };
        return new(style.ToString())
        {
            Box = (x, 60, 170, 56),
            Components = [new StylizableButton { Look = style }],
            Children = [new ScreenObject("Text") { Fill = new(8), Components = [words] }],
        };
    }

    /// <summary>
    /// All bars get the same share on a track of 316, so each should end at about 190 and can be
    /// compared with the others. With isCut the image is filled in part; without it, the graphic is
    /// left to show the share in another way.
    /// </summary>
    private static ScreenObject Bar(string name, float y, Graphic look, bool isCut = false)
    {
        var bar = new ZuvoFillableImage { IsFilledType = isCut };
        bar.SetWithoutClamp(0.6f, 0, Ease.Linear);
        return new(name)
        {
            Box = (32, y, 496, 16),
            Children =
            [
                new ScreenObject("Name") { Box = (0, -4, 170, 24), Components = [Writing.Line(name, Theme.Caption, At.Left)] },
                new ScreenObject("Track")
                {
                    Box = (180, 0, 316, 16),
                    Children = [new ScreenObject("Bar") { Fill = new(0), Components = [look, bar] }],
                },
            ],
        };
    }

    /// <summary>
    /// Has to sit on the same object as the BrieflyShownText, which it looks up there without a
    /// check for null.
    /// </summary>
    private sealed class Gains : Component
    {
        protected override void OnUpdated()
        {
            // True in frames 3, 15, 27 and so on. The point is the middle of the panel of 300 by
            // 200, with y counted upward and so negative.
            if (World.Time.FrameCount % 12 == 3)
                GetComponent<BrieflyShownText>()!.ShowWorldPos("+1", Transform.TransformPoint(new(150, -100, 0)));
        }
    }
}
