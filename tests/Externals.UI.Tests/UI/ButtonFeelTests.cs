/*
 * Checks how buttons respond to the pointer, the keyboard and their style. A test puts widgets on
 * the test screen, sends presses or keys, and lets time pass with Wait before it looks at scale,
 * colour or selection. The scaler is a field shared by the helpers: PutButton hangs it on a plain
 * button and Scale reads it back. Waits are chosen to fall inside or after a certain phase of the
 * movement, so changing a duration in the scaler means going through them again.
 */
using System.Numerics;
using SkiaSharp;

namespace Externals.UI.Tests;

public sealed class ButtonFeelTests : WidgetTest
{
    private readonly ButtonClickScaler scaler = new();

    private float Scale => MathF.Round(scaler.Transform.LocalScale.X, 2);

    [Fact]
    public void A_held_button_shrinks_and_grows_back_without_a_pop()
    {
        PutButton();
        Screen.Press(50, 20);
        Wait(0.2);
        Assert.Equal(0.9f, Scale);
        Screen.Release(50, 20);
        // After a full shrink the button only grows back; the second look makes sure that no
        // further shrink follows.
        Wait(0.11);
        Assert.Equal(1, Scale);
        Wait(0.05);
        Assert.Equal(1, Scale);
    }

    [Fact]
    public void A_held_button_shrinks_towards_its_middle_wherever_it_hangs()
    {
        var face = TestScreen.Face();
        Put(new ScreenObject("Button") { Box = (100, 100, 200, 40), Components = [face, new Button(), scaler] });
        Screen.Press(200, 120);
        Wait(0.2);
        var corners = new Vector3[4];
        face.Rect.GetWorldCorners(corners);
        Assert.Equal(180, corners[2].X - corners[0].X, 0.01f);
        // The middle is (200, 120). At 0.9 the face measures 180 by 36, so its left edge is at 110
        // and its lower edge at 138 from the top, which is 720 - 138 counted from below.
        Assert.Equal(new Vector2(110, 720 - 138), Rounded(face.Rect.ToScreen(face.Rect.Bounds.Min)));
    }

    [Fact]
    public void A_quick_tap_pops()
    {
        PutButton();
        Screen.Press(50, 20);
        // Too short for the shrink to finish. It runs on to 0.9 after the release and only then
        // turns back, so that a tap can be seen.
        Wait(0.03);
        Screen.Release(50, 20);
        Assert.InRange(Scale, 0.95f, 1);
        Wait(0.1);
        Assert.Equal(0.9f, Scale, 0.02f);
        Wait(0.1);
        Assert.Equal(1, Scale);
    }

    [Fact]
    public void Leaving_with_the_button_down_grows_it_and_coming_back_shrinks_it()
    {
        PutButton();
        Screen.Press(50, 20);
        Wait(0.2);
        Screen.Move(500, 500);
        // Growing starts with a delay after the pointer leaves: the scale is unchanged after 0.08
        // seconds and back at 1 after 0.23.
        Wait(0.08);
        Assert.Equal(0.9f, Scale);
        Wait(0.15);
        Assert.Equal(1, Scale);
        Screen.Move(50, 20);
        Wait(0.22);
        Assert.Equal(0.9f, Scale);
        // Released outside, so the press is over and coming back must not shrink the button again.
        Screen.Release(500, 500);
        Wait(0.2);
        Screen.Move(50, 20);
        Wait(0.3);
        Assert.Equal(1, Scale);
    }

    [Fact]
    public void A_button_can_tint_all_that_is_drawn_on_it()
    {
        var sign = new Painted { Color = SKColors.Red };
        var words = new Label();
        var button = new ButtonWithAllChildrenImagesAsTargets { PressedColor = SKColors.Blue };
        var face = TestScreen.Face();
        Put(new ScreenObject("Button")
        {
            Box = (0, 0, 100, 40),
            Components = [face, button],
            Children = [new ScreenObject("Sign") { Components = [sign] }, new ScreenObject("Words") { Components = [words] }],
        });
        Screen.Press(50, 20);
        Wait(0.2);
        // The tint replaces the colours of images, the red sign included, but leaves the label
        // white.
        Assert.Equal([SKColors.Blue, SKColors.Blue, SKColors.White], [face.Color, sign.Color, words.Color]);
        Screen.Release(50, 20);
        Screen.Move(300, 300);
        button.Interactable = false;
        Wait(0.2);
        Assert.Equal([SKColors.White, SKColors.White], [face.Color, sign.Color]);
    }

    [Theory]
    [InlineData(1775, 1000, 2.22f, 0.9f)]
    [InlineData(1000, 1000, 2.22f, 1)]
    [InlineData(3000, 1000, 2.22f, 0.8f)]
    [InlineData(3000, 1000, 1.33f, 0.8f)]
    public void A_thing_can_follow_the_shape_of_the_window(int width, int height, float widest, float scale)
    {
        var changer = Put(new ChangeScaleBasedOnAspectRatio { ScaleAtMaxAspectRatio = 0.8f, MaxAspectRatio = widest });
        Screen.Test.World.Display.Resize(width, height);
        Wait(0.02);
        Assert.Equal(scale, changer.Transform.LocalScale.Y, 0.001f);
    }

    [Fact]
    public void A_button_can_get_its_look_from_its_style()
    {
        int clicks = 0;
        var words = new ScreenObject("Words") { Fill = new(0) };
        var button = new StylizableButton { Look = StylizableButton.Style.Positive };
        button.Clicked += () => clicks++;
        Put(new ScreenObject("Buy") { Box = (0, 0, 200, 60), Components = [button], Children = [words] });
        Assert.Equal(ButtonKind.Sea, button.SceneObject.GetComponentInChildren<GlazedButton>()!.Kind);
        // The glazed face is put in as the first child, so the words come after it and are drawn
        // on top.
        Assert.Equal(1, words.Transform.SiblingIndex);
        Screen.Click(100, 30);
        Wait(0.05);
        Assert.Equal(1, clicks);
        Assert.True(button.Transform.LocalScale.X < 1);
        Screen.Hit(Key.Tab);
        Screen.Hit(Key.Enter);
        // One click by pointer and one by Tab and Enter; the disabled button below adds none.
        Assert.Equal(2, clicks);
        button.Interactable = false;
        Screen.Click(100, 30);
        Assert.Equal(2, clicks);
        button.Look = StylizableButton.Style.Invisible;
        button.EnsureProperStyle();
        Assert.Null(button.SceneObject.GetComponentInChildren<GlazedButton>());
        Assert.Equal(2, button.SceneObject.Children.Count());
    }

    /// <summary>Who was offered a double once gave up the game by Tab and Enter.</summary>
    [Theory]
    [InlineData(false, KeyModifiers.None), InlineData(false, KeyModifiers.Shift), InlineData(true, KeyModifiers.None), InlineData(true, KeyModifiers.Shift)]
    public void The_keys_begin_at_no_answer_that_gives_something_up_and_reach_it_all_the_same(bool fromRight, KeyModifiers way)
    {
        Screen.Input.ReadsFromRight = fromRight;
        GlazedButton left = new(), right = new();
        Put(new ScreenObject("Left") { Box = (0, 0, 200, 60), Components = [left] });
        Put(new ScreenObject("Right") { Box = (300, 0, 200, 60), Components = [right] });
        // Each side takes the part of the loss once, so neither position nor direction can explain
        // which button comes first.
        foreach (var (loss, other) in new[] { (left, right), (right, left) })
        {
            (loss.Kind, other.Kind) = (ButtonKind.Terracotta, ButtonKind.Plaster);
            // Without a selection the next Tab has to choose where to begin.
            Screen.Input.Select(null);
            Screen.Hit(Key.Tab, way);
            Assert.True(other.IsSelected);
            Screen.Hit(Key.Tab, way);
            Assert.True(loss.IsSelected);
        }
        // After the last round left is the harmless button. With it disabled only the losing one
        // remains, and then Tab must start there.
        left.Interactable = false;
        Screen.Input.Select(null);
        Screen.Hit(Key.Tab, way);
        Assert.True(right.IsSelected);
    }

    private void PutButton()
    {
        var button = TestWidgets.Button("Button", (0, 0, 100, 40));
        button.AddComponent(scaler);
        Put(button);
    }
}
