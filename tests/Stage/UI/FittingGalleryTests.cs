/*
 * Builds a small room for each way of fitting, puts them all on one stage, lets it settle and
 * saves a single picture. A component that measures against its room gets the room's Rect once the
 * room exists, because the room takes its children when it is made. One room receives its device
 * data through a container before the stage is built. Beyond the picture, the test asserts only
 * that the stage has no errors.
 */
using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;

namespace Tests.Stage;

/// <summary>What gives parts of a screen a size, a shape or a place that follows from others.</summary>
public sealed class FittingGalleryTests
{
    /// <summary>
    /// Composed once and shared. At 200 by 60, fitted into a room 180 wide, it comes to 180 by 54
    /// and leaves bands of ground above and below.
    /// </summary>
    private static readonly Picture Shore = PictureComposer.Compose(new Vector2(200, 60), 2, static canvas =>
    {
        canvas.Clear(Theme.Sea);
        using var sun = Shape.Circle(150, 30, 20);
        canvas.Fill(sun, Theme.Lemon);
    });

    [Fact]
    public void Ways_to_fit()
    {
        var phone = Room(nameof(RectTransformSafeAreaAdjuster), new ScreenObject("Screen")
        {
            Fill = new(0), Components = [new Panel(), new RectTransformSafeAreaAdjuster()],
        });
        // The adjuster gets its SafeAreaHelper by injection. That has to happen before the stage
        // starts the room, and only this room needs it.
        var services = new Container(home: phone);
        services.BindInstance(new SafeAreaHelper([ScreenOrientation.LandscapeLeft], new Phone()));
        services.InjectTree(phone);
        using var stage = BareScreen.With(Cells.Small(
            Room(nameof(ImageAspectRatioFitter), new ScreenObject("Picture")
            {
                Components = [new Image { Picture = Shore }, new ImageAspectRatioFitter { AspectMode = AspectMode.FitInParent }],
            }),
            Room(nameof(RectTransformAspectRatioFitter), new ScreenObject("Square")
            {
                Components = [new Panel(), new RectTransformAspectRatioFitter()],
                Children = [new ScreenObject("Ware") { Place = (At.Center, 0, 0, 80, 80), Components = [Cells.Drawn(Things.Amphora)] }],
            }),
            Scaled(), Bubbles(), List(rows: 2), List(rows: 7), OneSize(), Plates(), Shelves(), Pushed(), phone,
            Cells.Shown(new ChangeScaleBasedOnAspectRatio { ScaleAtMinAspectRatio = 0.4f, ScaleAtMaxAspectRatio = 1.2f }, Cells.Drawn(Things.Amphora)),
            Measured("Without them"), Measured(nameof(CanvasForceUpdater), new CanvasForceUpdater()),
            Measured(nameof(ForceRebuildLayoutAfterStart), new ForceRebuildLayoutAfterStart()), Measured(nameof(ForceLayoutUpdater), new ForceLayoutUpdater())));
        // Several of these components depend on sizes that layout works out first, so the picture
        // waits until the stage has come to rest.
        stage.Settle();
        stage.Save("gallery/widgets/fitting");
        Assert.Empty(stage.Errors);
    }

    /// <summary>
    /// The mask cuts off whatever reaches beyond 180 by 110, so an overlong part looks cropped and
    /// does not spill into the next cell.
    /// </summary>
    private static ScreenObject Room(string name, params ScreenObject[] parts) => new(name)
    {
        Place = (At.Center, 0, 10, 180, 110), Components = [new Well(), new Mask { Radius = Theme.WellRadius }], Children = parts,
    };

    /// <summary>A whole dialog in a corner.</summary>
    private static ScreenObject Scaled()
    {
        // TargetSize is 40 larger than the dialog's 480 by 320 in both directions, which leaves a
        // margin of 20 on every side before scaling.
        var fit = new ModifyLocalScaleToMatchTargetRTWidth { TargetSize = new(520, 360), PreserveAspect = true };
        var room = Room(nameof(ModifyLocalScaleToMatchTargetRTWidth), new ScreenObject("Dialog")
        {
            Place = (At.Center, 0, 0, 480, 320), Components = [new DialogFrame { Title = "Shop", Thing = Things.Stall }, fit],
            Children =
            [
                new ScreenObject("Buy") { Place = (At.Bottom, 0, 32, 240, 80), Components = [new GlazedButton { Text = "Buy", Kind = ButtonKind.Lemon }] },
            ],
        });
        // The room is built around the dialog, so its Rect can be handed over only now, and it
        // must be before the stage is made.
        fit.ReferenceRect = room.Rect;
        return room;
    }

    /// <summary>As wide as their words, but never narrower than the ground beneath them.</summary>
    private static ScreenObject Bubbles()
    {
        // First among the children, so it lies beneath the bubbles, and its width of 90 is also
        // their lower limit.
        var ground = new ScreenObject("Ground") { Place = (At.Center, 0, 0, 90, 100), Components = [new Well { Tone = Theme.Sea }] };
        return Room(nameof(ContentSizeFitterZuvo), ground, Bubble("Hi!", 24), Bubble("Well played!", -24));

        // The width of 10 is only a start: the fitter replaces it with the words plus padding, or
        // with the ground's 90 if that is more, as for "Hi!". The height of 36 stays, since only
        // the horizontal fit is set.
        ScreenObject Bubble(string text, float y) => new("Bubble")
        {
            Place = (At.Center, 0, y, 10, 36),
            Components =
            [
                new Panel { Radius = 12 }, new RowLayout { Padding = new(14, 0), Alignment = At.Center },
                new ContentSizeFitterZuvo { HorizontalFit = FitMode.Preferred, MinSizeAreaRect = ground.Rect },
            ],
            Children = [new ScreenObject("Words") { Components = [Writing.Line(text, Theme.Body, At.Center)] }],
        };
    }

    /// <summary>
    /// Two rows need 12 + 2 * 20 + 6 = 58 and fit into the room's 110, so they are centred. Seven
    /// need 12 + 7 * 20 + 6 * 6 = 188, so they begin at the top and run out below.
    /// </summary>
    private static ScreenObject List(int rows)
    {
        var column = new ColumnLayout { Spacing = 6, Padding = new(6) };
        var room = Room(nameof(VerticalCenterAndThenDown));
        // Built after the room, whose Rect it needs as its viewport, and hung into it by hand.
        // Without keeping the world place, its Place is read relative to the room.
        new ScreenObject("List")
        {
            Place = (At.Top, 0, 0, 160, 0),
            Components =
            [
                column, new SizeFitter { Height = FitMode.Preferred }, new VerticalCenterAndThenDown { Viewport = room.Rect, Vertical = column },
            ],
            Children =
            [
                .. Enumerable.Range(0, rows).Select(static _ => new ScreenObject("Row")
                {
                    Components = [new Panel { Radius = 8 }, new LayoutElement { PreferredWidth = 148, PreferredHeight = 20 }],
                }),
            ],
        }.Transform.SetParent(room.Transform, keepWorldPlace: false);
        return room;
    }

    /// <summary>
    /// One digit in a small plate against a long number in a wide one. With a margin of 4 the words
    /// have 72 by 42 and 152 by 42 to fill, so each label has to find its own size.
    /// </summary>
    private static ScreenObject OneSize() => Room(nameof(BetterTextBestFit), Plate("9", 0, 28, 80, 50), Plate("9,999,999", 0, -28, 160, 50));

    private static ScreenObject Plate(string text, float x, float y, float width, float height) => new("Plate")
    {
        Place = (At.Center, x, y, width, height), Components = [new Panel { Radius = 10 }],
        Children = [new ScreenObject("Words") { Fill = new(4), Components = [new Label { Text = text, Alignment = At.Center }, new BetterTextBestFit()] }],
    };

    private static ScreenObject Plates()
    {
        // A short and a long word on plates of equal size; with one line allowed, the long one
        // cannot escape by wrapping.
        string[] words = ["Play", "Weiterspielen"];
        Label[] texts = [.. words.Select(static word => new Label { Text = word, Alignment = At.Center, MaxLines = 1 })];
        var room = Room(nameof(FontSizeKeepConsistent), [.. texts.Select(static (text, i) => new ScreenObject("Plate")
        {
            Place = (At.Center, 0, 26 - (52 * i), 160, 44), Components = [new Panel { Radius = 10 }],
            Children = [new ScreenObject("Words") { Fill = new(8, 4), Components = [text] }],
        })]);
        // Refers to the same labels that sit on the plates, so that both take one common size,
        // which does not go below 12.
        room.AddComponent(new FontSizeKeepConsistent { Texts = texts, SmallestSize = 12 });
        return room;
    }

    /// <summary>The second has nothing on it, and is gone.</summary>
    private static ScreenObject Shelves() => Room(nameof(DisableIfHasNoActiveChildren), Shelf(28, isFull: true), Shelf(-28, isFull: false));

    /// <summary>
    /// Both shelves have one child; they differ only in whether it is active. The component must
    /// therefore count active children, not children.
    /// </summary>
    private static ScreenObject Shelf(float y, bool isFull) => new("Shelf")
    {
        Place = (At.Center, 0, y, 160, 46), Components = [new Panel { Radius = 10 }, new DisableIfHasNoActiveChildren()],
        Children = [new ScreenObject("Ware") { Active = isFull, Place = (At.Center, 0, 0, 40, 40), Components = [Cells.Drawn(Things.Lemon)] }],
    };

    /// <summary>A quarter of the room to the right, however wide that is.</summary>
    private static ScreenObject Pushed()
    {
        // With the room 180 wide, an offset of 0.25 moves the boat by 45. The room is handed over
        // below, once it exists.
        var push = new AnimationPositionHelper { Side = AnimationPositionHelper.Direction.FromRight, Offset = 0.25f };
        var room = Room(nameof(AnimationPositionHelper), new ScreenObject("Boat")
        {
            Place = (At.Center, 0, 0, 70, 70), Components = [Cells.Drawn(Things.Boat), push],
        });
        push.RelationRect = room.Rect;
        return room;
    }

    /// <summary>The bar is as long as the column was at the start: wrong where nothing has laid it out by then.</summary>
    private static ScreenObject Measured(string name, params Component[] updater)
    {
        // Laid out, the column is 3 * 24 + 2 * 6 = 84 high, but it is made with 20. The bar
        // therefore ends up 84 long if the updater has forced the layout in time, and 20 if it
        // reads too early.
        var column = new ScreenObject("Column")
        {
            Place = (At.Center, -24, 0, 60, 20),
            Components = [new ColumnLayout { Spacing = 6 }, new SizeFitter { Height = FitMode.Preferred }, .. updater],
            Children =
            [
                .. Enumerable.Range(0, 3).Select(static _ => new ScreenObject("Row")
                {
                    Components = [new Panel { Radius = 8 }, new LayoutElement { PreferredWidth = 60, PreferredHeight = 24 }],
                }),
            ],
        };
        var bar = new ScreenObject("Bar") { Place = (At.Center, 34, 0, 10, 0), Components = [new Well { Tone = Theme.Terracotta }, new Measure(column.Rect)] };
        return Room(name, column, bar);
    }

    private sealed class Measure(RectTransform measured) : Component
    {
        /// <summary>
        /// Reads the height once, at the start, and does not follow later changes; that is what
        /// makes the moment of layout visible.
        /// </summary>
        protected override void OnStarted() => Rect.Height = measured.Height;
    }

    /// <summary>An eighth of its screen lies beside the notch.</summary>
    private sealed class Phone : IDeviceScreen
    {
        /// <summary>
        /// Matches the orientation given to the SafeAreaHelper in Ways_to_fit.
        /// </summary>
        public ScreenOrientation Orientation => ScreenOrientation.LandscapeLeft;

        /// <summary>
        /// SKRect takes left, top, right and bottom, so this is an area 1120 wide that begins 160
        /// from the left, not one 1280 wide.
        /// </summary>
        public SKRect SafeArea => new(160, 0, 1280, 720);
    }
}
