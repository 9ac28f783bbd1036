/*
 * Puts small worlds side by side in one saved picture, each seen by its own flat camera through
 * its own window, to show components that lead cameras or place things by them. Builder methods
 * return a View, which joins window, camera and world; the test lays the windows out as cells,
 * spreads the worlds under the stage's root and lets them settle. What needs a world in its final
 * place comes after that: the Begun callbacks and the name plates. A second settling precedes the
 * picture, and the assertion is that the stage has logged no errors.
 */
using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;

namespace Tests.Stage;

/// <summary>What leads cameras, and things in space: each cell is a window of the screen, with a small world of its own behind it.</summary>
public sealed class SpaceGalleryTests
{
    /// <summary>
    /// The step from one world to the next: the world with index i stands at x = 100 * i. The
    /// things in a world lie within a few units of its middle, so a camera over one world does not
    /// catch the things of its neighbour.
    /// </summary>
    private static readonly Vector3 BetweenWorlds = new(100, 0, 0);

    [Fact]
    public void Ways_through_space()
    {
        // Kept in locals because other cells lean on them: the usual camera is the source for
        // Copied, and both the boat and that camera go into the attached point's Initialize.
        var boat = Ware(Things.Boat, 0, 0, 2);
        var usual = new View(nameof(CameraViewFitUI), boat);
        var (followed, marked) = (Named(nameof(SetScreenSpacePositionToRectTransform), 0.6f), Named(nameof(SetPositionToWorldSpaceTransform), -0.6f));
        var (attached, follower) = (new AttachCameraPoint(), new View(nameof(AttachCameraPoint), Ware(Things.Star, 0, 0)));
        View[] views =
        [
            usual, Wide(), Mapped(), Copied(usual.Camera), follower, followed.View, marked.View, Lit(), Raised(), Gondolas(),
            Comet(new TrailRendererYAxisOverride()), Comet(new TrailRendererOrientationFixer()),
            Frozen(), Enlarged(), Petals(), Aside(), Notched(),
        ];
        using var stage = BareScreen.With(Cells.Small([.. views.Select(static view => view.Window)]));
        // The index in the list decides the place, so the first world stands at 0 and the
        // seventeenth at 1600. With keepWorldPlace off, the position set just before counts as
        // local to the root.
        foreach (var (i, view) in views.Index())
        {
            view.World.Transform.LocalPosition = BetweenWorlds * i;
            view.World.Transform.SetParent(stage.World.Root.Transform, keepWorldPlace: false);
        }
        // The last child is the star, since a View puts its camera first and its things after it.
        follower.World.Children.Last().AddComponent(attached);
        attached.Initialize(boat.Transform, usual.Camera, follower.Camera);
        // Must come before the callbacks: Enlarged reads its world's position in one, and the safe
        // area adjusters join cameras that are already in the scene. Views without such work leave
        // Begun null.
        stage.Settle();
        foreach (var view in views) view.Begun?.Invoke();
        // A plate needs the camera of the very view whose window holds it. These two worlds stand
        // at 500 and 600, so with the cameras swapped each would be looked at from 100 units
        // aside.
        Write("Argo", followed.View, new SetScreenSpacePositionToRectTransform { CameraTarget = followed.View.Camera, ObjectToTrack = followed.Mast });
        Write("Argo", marked.View, new SetPositionToWorldSpaceTransform { MainCamera = marked.View.Camera, WorldLocator = marked.Mast });
        stage.Settle();
        stage.Save("gallery/widgets/space");
        Assert.Empty(stage.Errors);
    }

    /// <summary>
    /// Things lie at z = 0 unless moved, and the cameras at z = -10, so a greater z is farther
    /// away.
    /// </summary>
    private static SceneObject Ware(Thing thing, float x, float y, float size = 1) => new("Ware")
    {
        Transform = { LocalPosition = new(x, y, 0) }, Components = [new SpacePicture { Picture = thing.ToPicture(), Size = new(size) }],
    };

    /// <summary>A boat whose name stands above it, on the screen.</summary>
    private static (View View, Transform Mast) Named(string name, float x)
    {
        // An empty object that serves as the point to follow: one unit above the boat's own point
        // (0.7 against -0.3) and at the same x.
        var mast = new SceneObject("Mast") { Transform = { LocalPosition = new(x, 0.7f, 0) } };
        return (new View(name, Ware(Things.Boat, x, -0.3f, 1.4f), mast), mast.Transform);
    }

    /// <summary>
    /// The plate hangs in the window and not in the world, so it keeps its 60 by 26 pixels whatever
    /// the camera does; the given component is there to move it. A radius of 13 is half the height,
    /// which makes the ends round.
    /// </summary>
    private static void Write(string text, View view, Component place) => new ScreenObject("Name")
    {
        Place = (At.Center, 0, 0, 60, 26), Components = [new Panel { Radius = 13 }, place],
        Children = [new ScreenObject("Words") { Fill = new(0), Components = [Writing.Line(text, Theme.Note, At.Center)] }],
    }.Transform.SetParent(view.Window.Transform, keepWorldPlace: false);

    /// <summary>As wide as its four things, whatever the window's shape.</summary>
    private static View Wide()
    {
        // The things stand at x = -1.5, -0.5, 0.5 and 1.5, each one unit wide, so they reach from
        // -2 to 2. That is the Width of 4 below; a fifth thing would need another offset and
        // another width.
        Thing[] things = [Things.Boat, Things.Lemon, Things.Amphora, Things.Star];
        var view = new View(nameof(CameraFitWidth), [.. things.Select(static (thing, i) => Ware(thing, i - 1.5f, 0))]);
        view.Camera.SceneObject.AddComponent(new CameraFitWidth { Width = 4 });
        return view;
    }

    /// <summary>From the left lemon to the right one, and down from the boat.</summary>
    private static View Mapped()
    {
        // The component is handed nothing but the map's transform, so the tree below it, names
        // included, is what tells it the bounds: -3 on the left, 3 on the right and 2 at the top.
        // Renaming a node may cut that tie.
        var map = new SceneObject("Map")
        {
            Children =
            [
                new("CameraMarkers")
                {
                    Children = [Marker("markerLeft", Things.Lemon, -3, 0), Marker("markerRight", Things.Lemon, 3, 0), Marker("markerTop", Things.Boat, 0, 2)],
                },
            ],
        };
        var view = new View(nameof(CameraAlignWithMap), map);
        view.Camera.SceneObject.AddComponent(new CameraAlignWithMap { MapSpriteTransform = map.Transform });
        return view;

        static SceneObject Marker(string name, Thing thing, float x, float y)
        {
            var marker = Ware(thing, x, y);
            marker.Name = name;
            return marker;
        }
    }

    /// <summary>Sees what the first camera sees.</summary>
    private static View Copied(Camera source)
    {
        // This world has no things of its own. Placement takes the camera over to the source's
        // world, while PixelRect stays off so that the picture still lands in this view's window.
        var view = new View(nameof(CopyCameraProperties));
        view.Camera.SceneObject.AddComponent(new CopyCameraProperties { Source = source, PixelRect = false, Placement = true });
        return view;
    }

    private static View Lit()
    {
        var boat = Ware(Things.Chest, 0, 0, 2);
        boat.AddComponent(new UIButton3DHighlighter { AutoHighlightInitialWait = 0 });
        return new View(nameof(UIButton3DHighlighter), boat);
    }

    /// <summary>The coin lies farther away than the jar.</summary>
    private static View Raised()
    {
        var coin = Ware(Things.Coin, 0.4f, -0.3f);
        // Puts the coin at z = 1, eleven units from the camera against ten for the jar. By depth
        // alone the larger jar would hide it, which is what the added component is to prevent.
        coin.Transform.LocalPosition += Vector3.UnitZ;
        coin.AddComponent(new RenderIgnoringDepthBuffer());
        return new View(nameof(RenderIgnoringDepthBuffer), coin, Ware(Things.Amphora, 0, 0, 2));
    }

    /// <summary>The wheel turns, the jar on it stays upright.</summary>
    private static View Gondolas()
    {
        // Both jars hang on a wheel turned by 25 degrees; the second one has no lock and leans
        // with it, for comparison.
        var upright = Ware(Things.Amphora, 1, 0);
        upright.AddComponent(new LockObjectGlobalRotation());
        return new View(nameof(LockObjectGlobalRotation), new SceneObject("Wheel")
        {
            Transform = { LocalEulerAngles = new(0, 0, 25) }, Children = [upright, Ware(Things.Amphora, -1, 0)],
        });
    }

    /// <summary>Both boats are pushed to the left.</summary>
    private static View Frozen()
    {
        // Both get the same Flight from the same x, so the difference in the picture comes from
        // FreezeInitialPosition alone.
        SceneObject free = Ware(Things.Boat, 0.6f, 0.5f), frozen = Ware(Things.Boat, 0.6f, -0.5f);
        free.AddComponent(new Flight());
        frozen.AddComponent(new Flight());
        frozen.AddComponent(new FreezeInitialPosition());
        return new View(nameof(FreezeInitialPosition), free, frozen);
    }

    /// <summary>Its camera follows one that looks at a model of this world.</summary>
    private static View Enlarged()
    {
        // Not enabled, so it draws nothing itself and only lends its placement to the view's
        // camera.
        var model = new Camera { Enabled = false };
        var view = new View(nameof(CopyFromARCamera), Ware(Things.Boat, 0, 0), Ware(Things.Lemon, -1, 0));
        view.Begun = () =>
        {
            // Worked out in the callback because the world's position is not final sooner. The
            // hand hangs beside the world, under the same parent, at a hundredth of the scale: for
            // a world at x = 1300 the place is (1300.7, 0, -10) and the hand goes to (13.007, 0,
            // -0.1).
            var place = view.World.Transform.Position + new Vector3(0.7f, 0, -10);
            var hand = new SceneObject("Hand") { Components = [model], Transform = { LocalPosition = place / 100 } };
            hand.Transform.SetParent(view.World.Transform.Parent, keepWorldPlace: false);
            view.Camera.SceneObject.AddComponent(new CopyFromARCamera { OtherCam = model });
        };
        return view;
    }

    /// <summary>The camera leaves the boat behind, but not the petals.</summary>
    private static View Petals()
    {
        var emitter = new ParticleEmitter { Bursts = [new(0, 30)], Lifetime = 2, Speed = (0.4f, 1.6f), Drag = 2, Size = 0.12f, Color = Theme.Bloom };
        var view = new View(nameof(SetParticlesCustomSimSpaceToUiCamera), Ware(Things.Boat, 0, 0));
        // Emitter and follower share one object, the boat, which is the last child here.
        view.World.Children.Last().AddComponent(emitter);
        view.World.Children.Last().AddComponent(new SetParticlesCustomSimSpaceToUiCamera { Camera = view.Camera });
        view.Camera.SceneObject.AddComponent(new Flight());
        return view;
    }

    private static View Aside()
    {
        var view = new View(nameof(CameraTransformSafeAreaAdjuster), Ware(Things.Boat, 0, 0, 2));
        return view.Beside(new CameraTransformSafeAreaAdjuster { NotchToXShiftRatio = 32 }, view.Camera.SceneObject);
    }

    /// <summary>A second camera tints all but what lies behind the notch.</summary>
    private static View Notched()
    {
        var view = new View(nameof(CameraSafeAreaAdjuster), Ware(Things.Boat, 0, 0, 2));
        // Stands where the view's own camera stands and sees the same height, but its Depth of 7
        // against 6 draws it on top. So its background covers the first picture except where the
        // adjuster cuts its area back.
        var second = new SceneObject("Second")
        {
            Transform = { LocalPosition = new(0, 0, -10) },
            Components = [new Camera { IsFlat = true, Height = 2.4f, Depth = 7, Background = Theme.Lemon }],
        };
        second.Transform.SetParent(view.World.Transform, keepWorldPlace: false);
        return view.Beside(new CameraSafeAreaAdjuster { ReferenceCamera = view.Camera }, second);
    }

    private static View Comet(Component leader)
    {
        // The trail lasts a second and the flight 0.45 seconds, so the tail still reaches back to
        // the start when the comet arrives.
        var comet = new SceneObject("Comet")
        {
            Transform = { LocalPosition = new(1.2f, -0.3f, 0) },
            Components =
            [
                new Trail { Seconds = 1, HeadWidth = 0.5f, TailWidth = 0.2f, HeadColor = Theme.Bloom, TailColor = Theme.Lemon }, leader, new Flight(),
            ],
        };
        return new View(leader.GetType().Name, comet);
    }

    private sealed class Flight : Component
    {
        /// <summary>
        /// The target is a whole local place: y and z are led to -0.3 and 0 as well as x to -1.2.
        /// Being local, it means the same spot in each world.
        /// </summary>
        protected override void OnStarted() => Transform.MoveLocalTo(new(-1.2f, -0.3f, 0), 0.45f).Ease(Ease.Linear);
    }

    /// <summary>
    /// Window and Camera are set before World, whose initializer reads both. The camera is the
    /// first child and the things follow in the order given, which callers rely on when they take
    /// the last child.
    /// </summary>
    private sealed class View
    {
        public View(string name, params SceneObject[] things)
        {
            Window = new ScreenObject(name) { Place = (At.Center, 0, 10, 180, 110), Components = [new Well { Tone = Theme.Sea }] };
            Camera = new Camera { IsFlat = true, Height = 2.4f, Depth = 6 };
            World = new SceneObject(name)
            {
                Children =
                [
                    new SceneObject("Camera")
                    {
                        Transform = { LocalPosition = new(0, 0, -10) }, Components = [Camera, new CameraViewFitUI { Target = Window.Rect }],
                    },
                    .. things,
                ],
            };
        }

        public ScreenObject Window { get; }

        public Camera Camera { get; }

        public SceneObject World { get; }

        /// <summary>What can be done only when the world has its place.</summary>
        public Action? Begun { get; set; }

        /// <summary>Adds what keeps clear of a notch, forty pixels wide.</summary>
        public View Beside(SafeAreaAdjuster adjuster, SceneObject place)
        {
            // Only stores the work, and replaces an earlier callback. When it runs, the adjuster
            // is injected before it joins the object, so that it has its SafeAreaHelper from its
            // first moment there.
            Begun = () =>
            {
                var services = new Container(home: place);
                services.BindInstance(new SafeAreaHelper([ScreenOrientation.LandscapeLeft], new Phone()));
                services.Inject(adjuster);
                place.AddComponent(adjuster);
            };
            return this;
        }
    }

    private sealed class Phone : IDeviceScreen
    {
        public ScreenOrientation Orientation => ScreenOrientation.LandscapeLeft;

        /// <summary>
        /// The four numbers are left, top, right and bottom, so the strip from x = 0 to 40 is left
        /// out and 1240 pixels of width remain.
        /// </summary>
        public SKRect SafeArea => new(40, 0, 1280, 720);
    }
}
