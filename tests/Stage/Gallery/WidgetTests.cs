/*
 * Drives single widgets as a player would, by tap, key, wheel and hover, and checks their values,
 * events and visible texts. Each test builds its widget, gives it to Show, which sets it on a bare
 * screen in a fresh stage, and then acts through that stage. Settle or Run stands between an
 * action and a check wherever the widget needs time to move.
 */
using Engine;
using Externals;

namespace Tests.Stage.Gallery;

/// <summary>What widgets do when a player uses them.</summary>
public sealed class WidgetTests
{
    [Fact]
    public void Tabs_open_by_click_and_by_keyboard()
    {
        var chosen = new List<int>();
        var tabs = new Tabs { Names = ["Friends", "Club", "World"] };
        tabs.Changed += chosen.Add;
        using var stage = Show(new ScreenObject("Tabs") { Box = (24, 24, 400, 48), Components = [tabs] });

        // The second tap on the same tab must not report again, which is why the list below holds
        // a single 2.
        stage.Tap("World");
        stage.Tap("World");
        // Tab brings the focus to the first name and Enter chooses it, hence the 0.
        stage.Press(Key.Tab);
        stage.Press(Key.Enter);
        Assert.Equal([2, 0], chosen);
        Assert.Equal(0, tabs.Value);

        // Setting the value in code must stay silent, or a 1 would appear in the list. It also
        // moves the choice off 0, so that the tap on "One" is a real change.
        tabs.Value = 1;
        tabs.Names = ["One", "Two"];
        stage.Tap("One");
        Assert.Equal([2, 0, 0], chosen);
    }

    [Fact]
    public void A_choice_opens_its_list_and_closes_it_again()
    {
        var box = new ChoiceBox { Options = ["English", "Deutsch", "العربية", "Ελληνικά", "Türkçe", "Français", "Български", "Português"] };
        using var stage = Show(new ScreenObject("Language") { Box = (24, 24, 240, 48), Components = [box] });

        stage.Tap("Language");
        Assert.NotNull(stage.See("Deutsch"));
        // Lets the opening come to rest, so that the saved picture shows the finished list.
        stage.Settle();
        stage.Save("gallery/open-choice");
        stage.Tap("Deutsch");
        Assert.Equal(1, box.Value);
        // Asks for an option that is never chosen: only the open list can show it, whereas the
        // chosen one may stand in the closed box.
        Assert.Null(stage.See("Türkçe"));

        stage.Tap("Language");
        stage.Press(Key.Escape);
        Assert.Null(stage.See("Türkçe"));
        Assert.Equal(1, box.Value);
    }

    [Fact]
    public void A_purse_counts_to_its_new_sum()
    {
        var purse = new Purse { Amount = 1000, Format = sum => sum.ToString() };
        using var stage = Show(new ScreenObject("Coins") { Box = (24, 24, 190, 48), Components = [purse] });

        purse.CountTo(5000);
        // Halfway through the count the sum must have left 1000 clearly behind and not yet have
        // reached 5000.
        stage.Run(Theme.Count / 2);
        Assert.InRange(purse.Amount, 1500, 4999);
        // A new goal is set while the first count still runs. The number exceeds 32 bits, and a
        // float could not hold its last digit, so the exact 7 at the end shows that nothing is
        // rounded away.
        purse.CountTo(3_000_000_000_007);
        stage.Settle();
        Assert.Equal(3_000_000_000_007, purse.Amount);
        // In a width of 190 the sum is shortened to millions; once there is room at 260, all its
        // digits come back.
        Assert.NotNull(stage.See("3000000M"));
        purse.Rect.Width = 260;
        stage.Settle();
        Assert.NotNull(stage.See("3000000000007"));
    }

    [Fact]
    public void A_list_takes_its_rows_scrolls_by_wheel_and_hides_its_bar_when_all_is_seen()
    {
        var list = new ScrollList();
        using var stage = Show(new ScreenObject("List")
        {
            Box = (24, 24, 400, 300),
            Components = [list],
            Children = [.. Enumerable.Range(1, 20).Select(Row)],
        });
        Assert.Equal(20, list.Content.ChildCount);
        Assert.True(list.SceneObject.Find("Bar/Track")!.Active);
        // The position is 1 at the top of the list and 0 at its end.
        Assert.Equal(1, list.VerticalNormalizedPosition);

        stage.World.Input.Post(InputEvent.Scrolled(new(200, 200), new(0, -20)));
        stage.Settle();
        Assert.Equal(0, list.VerticalNormalizedPosition, 3);
        Assert.False(list.SceneObject.Find("Fade")!.Active);

        // Three rows of 50 fit into the height of 300, so the bar has nothing left to do. The rows
        // are copied to an array first, because destroying them may change the collection being
        // walked.
        foreach (var row in list.Content.SceneObject.Children.Skip(3).ToArray()) row.Destroy();
        stage.Settle();
        Assert.False(list.SceneObject.Find("Bar/Track")!.Active);

        static SceneObject Row(int number) => new ScreenObject($"Row {number}")
        {
            Components = [new Label { Text = $"Row {number}" }, new LayoutElement { PreferredHeight = 50 }],
        };
    }

    [Fact]
    public void A_button_answers_to_hand_and_state()
    {
        int clicks = 0;
        var button = new GlazedButton { Text = "Done", Kind = ButtonKind.Lemon };
        button.Clicked += () => clicks++;
        using var stage = Show(new ScreenObject("Button") { Box = (24, 24, 160, 50), Components = [button] });
        // The face is not among the components given above, so it is fetched once the button
        // stands on the stage.
        var face = button.GetComponent<ButtonFace>()!;

        stage.Hover("Done");
        Assert.Equal(ButtonMood.Hover, face.Mood);
        // The moods have a rank: waiting beats hover although the pointer is still there, and
        // disabled beats waiting, which is never switched off. A waiting button still takes
        // clicks.
        button.IsWaiting = true;
        Assert.Equal(ButtonMood.Waiting, face.Mood);
        stage.Tap("Done");
        Assert.Equal(1, clicks);
        button.Interactable = false;
        stage.Tap("Done");
        Assert.Equal(1, clicks);
        Assert.Equal(ButtonMood.Disabled, face.Mood);
    }

    /// <summary>
    /// One press moves the value by 0.05, upwards when reading from the left and downwards when
    /// reading from the right. In both cases the knob itself must travel to the right on the
    /// screen.
    /// </summary>
    [Theory]
    [InlineData(false, 0.55f)]
    [InlineData(true, 0.45f)]
    public void A_knob_goes_where_the_arrow_points(bool fromRight, float value)
    {
        var bar = new SlideBar { Value = 0.5f };
        using var stage = Show(new ScreenObject("Volume") { Box = (24, 24, 300, 32), Components = [bar] }, fromRight);
        float before = PlaceOfKnob();
        stage.Press(Key.Tab);
        stage.Press(Key.Right);
        Assert.Equal(value, bar.Value, 0.001f);
        Assert.True(PlaceOfKnob() > before);

        float PlaceOfKnob()
        {
            stage.World.Input.TryLocate(stage.See("Knob")!, out var place);
            return place.Min.X;
        }
    }

    /// <summary>
    /// The reading direction is set before the widget joins the world, so it never stands there
    /// under the wrong one. The caller owns the stage and disposes of it.
    /// </summary>
    private static Stage Show(SceneObject widget, bool fromRight = false) => new(world =>
    {
        world.Input.ReadsFromRight = fromRight;
        var screen = new ScreenObject("Screen")
        {
            Components = [new ScreenCanvas(), new PlasterWall { IsShaded = false }],
            Children = [widget],
        };
        screen.Transform.SetParent(world.Root.Transform, keepWorldPlace: false);
    });
}
