/*
 * Opens dialogs over a busy menu and checks how they come, take input, shade what is behind them
 * and go. StartScene builds the menu and the services, from which each test resolves the
 * DialogManager. Dialogs are made from the two templates by PreCreateDialog and then shown by
 * CreateDialogFromPrecreated. Much depends on timing: input is only posted, and has its effect
 * when the stage runs frames, so the waits between the calls are part of what is tested.
 */
using Engine;
using Externals;
using SkiaSharp;
using Tests.Stage.Gallery;

namespace Tests.Stage;

/// <summary>A dialog as players meet it: it comes over a busy screen, is read, and goes.</summary>
public sealed class DialogTests
{
    /// <summary>
    /// The names are part of the tests, which find the button by the path "Rules/Play" and tap it
    /// as "Play".
    /// </summary>
    private static readonly Template<DialogSimple> Rules = new(() => DialogScreen.Around(new DialogSimple(), new ScreenObject("Rules")
    {
        Place = (At.Center, 0, -10, 560, 330),
        Components = [new DialogFrame { Title = "How to win", Thing = Things.Coin }],
        Children =
        [
            new ScreenObject("Text")
            {
                Box = (40, 104, 480, 110),
                Components = [new Label { Text = Words.English.Sentence, Style = Theme.Body }],
            },
            new ScreenObject("Play")
            {
                Place = (At.Bottom, 0, 32, 240, 64),
                Components = [new GlazedButton { Text = "Play", Kind = ButtonKind.Lemon }],
            },
        ],
    }));

    /// <summary>
    /// Small and in the corner, from 20 to 220 across, so that it does not cover the pixel in the
    /// middle that PixelBehind reads.
    /// </summary>
    private static readonly Template<DialogSimple> Note = new(() =>
        DialogScreen.Around(new DialogSimple(), new ScreenObject("Note") { Place = (At.TopLeft, 20, 20, 200, 120), Components = [new Panel()] }));

    [Fact]
    public async Task A_dialog_comes_over_a_busy_screen_and_goes_by_its_cross_or_a_tap_beside_it()
    {
        await Materials.Prepare();
        // Filled by the callback that the stage is built with, so it is set by the time Resolve is
        // called.
        Container services = null!;
        using var stage = new Stage(world => services = StartScene(world));
        var dialogs = services.Resolve<DialogManager>();
        // The point (40, 40) lies beside the window, which is 560 by 330 and stands in the middle.
        foreach (var goOut in new Action[] { () => stage.Tap("Close"), () => TapAt(stage, 40, 40) })
        {
            dialogs.CreateDialogFromPrecreated(dialogs.PreCreateDialog(Rules));
            stage.Settle();
            stage.Save("dialog-coming");
            stage.Settle();
            Assert.Equal(1, dialogs.ShownDialogCount);
            // Once a dialog has come to rest nothing may be painted anew, so the count has to stay
            // the same over another wait.
            int paintings = stage.PaintCount;
            stage.Settle();
            Assert.Equal(paintings, stage.PaintCount);
            goOut();
            stage.Settle();
            // Counts created dialogs rather than shown ones, so one that is merely hidden would
            // fail.
            Assert.Equal(0, dialogs.CreatedDialogCount);
        }
        Assert.Empty(stage.Errors);
    }

    /// <summary>By pointer, and by Enter, which presses the yellow button.</summary>
    [Theory]
    [InlineData("by the player", true)]
    [InlineData("by itself", false)]
    [InlineData("by itself, after the player has closed another", false)]
    public async Task A_dialog_takes_the_first_press_unless_it_has_come_by_itself(string isOpened, bool takesFirst)
    {
        await Materials.Prepare();
        Container services = null!;
        using var stage = new Stage(world => services = StartScene(world));
        var dialogs = services.Resolve<DialogManager>();
        foreach (var press in (Action[])[() => stage.Click("Play"), () => stage.Press(Key.Enter)])
        {
            // Quiet time, so that the press which ended the last round is not taken for the one
            // that opens this dialog.
            stage.Run(2);
            int presses = 0;
            // A tap just before opening marks the dialog as the player's own wish. The third case
            // taps too, but opens through a BehaviourDialog, which must still count as coming by
            // itself.
            if (isOpened != "by itself") TapAt(stage, 40, 40);
            stage.Frames(1);
            if (isOpened.Contains("after")) new BehaviourDialog(Open).Begin();
            else Open();
            // The first press comes 0.25 after the opening, too early for a dialog that nobody
            // asked for. The second comes 0.2 later and must count in all cases, which gives
            // totals of 2 and 1.
            stage.Run(0.25);
            press();
            Assert.Equal(takesFirst ? 1 : 0, presses);
            stage.Run(0.2);
            press();
            Assert.Equal(takesFirst ? 2 : 1, presses);
            dialogs.ForemostDialog!.CloseDialog();

            // The counter belongs to the round, so presses from the click round do not add to
            // those of the Enter round.
            IDialog Open()
            {
                var dialog = dialogs.CreateDialogFromPrecreated(dialogs.PreCreateDialog(Rules));
                dialog.SceneObject.Find("Rules/Play")!.GetComponent<Button>()!.Clicked += () => presses++;
                return dialog;
            }
        }
    }

    /// <summary>It would close or answer the dialog before it can be read.</summary>
    [Theory]
    [InlineData(1), InlineData(2)]
    public async Task The_second_click_of_a_double_click_is_not_for_the_dialog_that_the_first_has_opened(float density)
    {
        await Materials.Prepare();
        Container services = null!;
        using var stage = new Stage(world => services = StartScene(world), density: density);
        var dialogs = services.Resolve<DialogManager>();
        int presses = 0;
        var dialog = Open();
        stage.Settle();
        // Measured on a dialog that is closed again, because the first click has to hit this place
        // before the button is there.
        var place = stage.MiddleOf("Play");
        dialog.CloseDialog();
        stage.Settle();

        ClickAt(0);
        Open();
        stage.Run(0.25);
        // Close to the first click, so it is taken for the second half of a double click and
        // dropped. At 12 aside it is a click of its own and counts.
        ClickAt(7);
        Assert.Equal(0, presses);
        ClickAt(12);
        Assert.Equal(1, presses);
        stage.Run(0.3);
        // The same place as the first click, but by now too late to belong to it.
        ClickAt(0);
        Assert.Equal(2, presses);

        // The distance grows with the density: 7 aside is 14 pixels at density 2 and must still be
        // judged as near.
        void ClickAt(float aside)
        {
            TapAt(stage, place.X + (aside * density), place.Y);
            stage.Frames(2);
        }

        IDialog Open()
        {
            var opened = dialogs.CreateDialogFromPrecreated(dialogs.PreCreateDialog(Rules));
            opened.SceneObject.Find("Rules/Play")!.GetComponent<Button>()!.Clicked += () => presses++;
            return opened;
        }
    }

    [Fact]
    public async Task What_lies_behind_a_dialog_forgets_the_one_that_closes_below_it()
    {
        await Materials.Prepare();
        Container services = null!;
        using var stage = new Stage(world => services = StartScene(world));
        var dialogs = services.Resolve<DialogManager>();
        Open(Note);
        // The reference: the screen as it looks behind the note when no other dialog is open.
        var alone = PixelBehind();
        dialogs.ForemostDialog!.CloseDialog();
        stage.Settle();

        var below = Open(Rules);
        Open(Note);
        // Proves that the lower dialog does show at this pixel; otherwise the last comparison
        // would hold even if nothing were forgotten.
        Assert.NotEqual(alone, PixelBehind());
        below.CloseDialog();
        stage.Settle();
        Assert.Equal(alone, PixelBehind());
        Assert.Empty(stage.Errors);

        IDialog Open(Template<DialogSimple> template)
        {
            var dialog = dialogs.CreateDialogFromPrecreated(dialogs.PreCreateDialog(template));
            stage.Settle();
            return dialog;
        }

        SKColor PixelBehind()
        {
            using var picture = stage.Capture();
            return picture.GetPixel(640, 330);
        }
    }

    [Fact]
    public void An_impatient_second_click_presses_nothing_on_a_dialog_that_leaves()
    {
        Container services = null!;
        using var stage = new Stage(world => services = StartScene(world));
        var dialogs = services.Resolve<DialogManager>();
        var dialog = dialogs.CreateDialogFromPrecreated(dialogs.PreCreateDialog(Rules));
        int clicks = 0;
        // Closes from within its own click, so the touches and the Enter that follow meet a dialog
        // that is already leaving.
        dialog.SceneObject.Find("Rules/Play")!.GetComponent<Button>()!.Clicked += () =>
        {
            clicks++;
            dialog.CloseDialog();
        };
        stage.Settle();
        stage.Touch("Play");
        stage.Touch("Play");
        stage.Press(Key.Enter);
        Assert.Equal(1, clicks);
        stage.Settle();
        Assert.Equal(0, dialogs.CreatedDialogCount);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public async Task A_dialog_that_takes_the_place_of_another_shows_nothing_of_it_behind_itself()
    {
        await Materials.Prepare();
        Container services = null!;
        using var stage = new Stage(world => services = StartScene(world)) { UnseenPaintings = 0 };
        var dialogs = services.Resolve<DialogManager>();
        var first = dialogs.CreateDialogFromPrecreated(dialogs.PreCreateDialog(Rules));
        stage.Settle();
        using var alone = stage.Capture();

        // No frame runs between closing and opening, so the new dialog comes while the old one is
        // still on its way out.
        first.CloseDialog();
        dialogs.CreateDialogFromPrecreated(dialogs.PreCreateDialog(Rules));
        stage.Settle();
        using var after = stage.Capture();
        // The point lies to the left of the window, where only the shaded menu is seen. A trace of
        // the first dialog or a double shade would change its colour.
        Assert.Equal(alone.GetPixel(200, 360), after.GetPixel(200, 360));
    }

    /// <summary>
    /// The scene is hung into the world before the container takes it as its home, and everything
    /// is bound before Start.
    /// </summary>
    private static Container StartScene(World world)
    {
        var scene = new SceneObject("Scene")
        {
            Children = [new ScreenObject("Menu") { Components = [new ScreenCanvas()], Children = [KitSheet.Build()] }],
        };
        scene.Transform.SetParent(world.Root.Transform, keepWorldPlace: false);
        var services = new Container(home: scene);
        services.Bind<DialogCameraDepthManager>();
        services.Bind<DialogManagerBridgeProject>();
        ExternalsSceneBinder.Bind(services);
        services.Start();
        return services;
    }

    /// <summary>
    /// Posts press and release together without running a frame, so the caller has to run some
    /// before the tap has any effect.
    /// </summary>
    private static void TapAt(Stage stage, float x, float y)
    {
        stage.World.Input.Post(InputEvent.Pressed(new(x, y)));
        stage.World.Input.Post(InputEvent.Released(new(x, y)));
    }
}
