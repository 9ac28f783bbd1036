/*
 * Tests for components that switch objects on or off by game, device or tag, and for those that
 * keep content clear of a screen notch. Each test binds what it needs into the shared services
 * container, injects the component and only then puts it on the screen, because the component
 * decides when it wakes or in its first frames. The notch test instead follows one helper through
 * several device states: the adjusters change only after the helper's Tick has noticed a new safe
 * area.
 */
using System.Numerics;
using SkiaSharp;

namespace Externals.UI.Tests;

public sealed class SwitchTests : WidgetTest
{
    private readonly Container services;

    /// <summary>
    /// The test framework creates a new instance for each case, so bindings made in one case do not
    /// reach another.
    /// </summary>
    public SwitchTests() => services = new Container(home: Screen.Root);

    [Theory]
    [InlineData(1, true)]
    [InlineData(5, true)]
    [InlineData(4, false)]
    [InlineData(0, false)]
    public void A_part_shows_only_in_the_games_it_is_meant_for(int games, bool shows)
    {
        services.BindInstance(ZuvoProjectName.ThisGame);
        // The value is a set of bits: 5 is 4 + 1 and so includes game 1, while 4 alone and 0 do
        // not.
        var part = new SetActiveForProject { EnableForTheseProjects = (ZuvoProjectName)games };
        services.Inject(part);
        Put(part);
        // Never injected, so it knows no game. It must stay visible and log the message instead of
        // hiding itself.
        var unbound = Put(new SetActiveForProject());
        Wait(0.02);
        Assert.Equal((shows, true), (part.SceneObject.Active, unbound.SceneObject.Active));
        Assert.Single(Screen.Test.Log, line => line.Text.Contains("Project is not set! Please bind it."));
    }

    [Theory]
    [InlineData(BehaviourOnPlatform.Platform.All, BehaviourOnPlatform.Behaviour.Enable, true)]
    [InlineData(BehaviourOnPlatform.Platform.All, BehaviourOnPlatform.Behaviour.Disable, false)]
    [InlineData(BehaviourOnPlatform.Platform.None, BehaviourOnPlatform.Behaviour.Enable, false)]
    [InlineData(BehaviourOnPlatform.Platform.IOS, BehaviourOnPlatform.Behaviour.Disable, true)]
    public void A_part_shows_only_on_the_devices_it_is_meant_for(
        BehaviourOnPlatform.Platform on, BehaviourOnPlatform.Behaviour what, bool shows)
    {
        // With OnAwake the choice is already made when Put returns; by default it is made in the
        // first frame, so the second object is still visible until then.
        var awake = Put(new BehaviourOnPlatform { On = on, Do = what, When = BehaviourOnPlatform.Moment.OnAwake });
        var started = Put(new BehaviourOnPlatform { On = on, Do = what });
        Assert.Equal((shows, true), (awake.SceneObject.Active, started.SceneObject.Active));
        Wait(0.02);
        // Where the platform does not match, the opposite is done: Disable for iOS leaves the
        // object visible here, and Enable for None hides it.
        Assert.Equal(shows, started.SceneObject.Active);
    }

    [Fact]
    public void Tagged_elements_show_only_while_their_tag_is_allowed()
    {
        var config = Resources.Load<TagAllowerConfig>("TagAllowerConfig")!;
        config.UpdateAllowedTag(TagAllower.Tag.DiceCollectionElement, false);
        services.Bind<TagAllower>();
        // Makes a new element for each question, because the answer is taken when an element
        // starts.
        bool Shows(TagAllower.Tag tag)
        {
            var element = new EnableObjectIfTagAllowed { Tag = tag };
            services.Inject(element);
            Put(element);
            Wait(0.02);
            return element.SceneObject.Active;
        }
        Assert.Equal((false, true), (Shows(TagAllower.Tag.DiceCollectionElement), Shows(TagAllower.Tag.BoardCollectionElement)));
        config.UpdateAllowedTag(TagAllower.Tag.DiceCollectionElement, true);
        Assert.True(Shows(TagAllower.Tag.DiceCollectionElement));
    }

    [Fact]
    public void A_notch_is_kept_clear_on_the_side_where_it_lies()
    {
        Screen.Test.World.Display.Resize(2400, 1080);
        var phone = new Phone { SafeArea = new SKRect(88, 0, 2400, 1080) };
        var helper = new SafeAreaHelper([ScreenOrientation.LandscapeLeft, ScreenOrientation.LandscapeRight], phone);
        helper.Initialize();
        var screen = new SKRect(0, 0, 2400, 1080);
        Assert.Equal(88, helper.GetNotchSize());
        Assert.Equal(new SKRect(88, 0, 2400, 1080), helper.CalculateBoundsRect(screen));
        // The notch of 88 is also taken off the free side: 2400 - 88 = 2312.
        Assert.Equal(new SKRect(88, 0, 2312, 1080), helper.CalculateBoundsRectBothSides(screen));

        services.BindInstance(helper);
        var panel = new RectTransformSafeAreaAdjuster();
        var camera = new CameraTransformSafeAreaAdjuster { NotchToXShiftRatio = 2 };
        var view = new CameraSafeAreaAdjuster { ReferenceCamera = Put(new Camera()) };
        foreach (var adjuster in new SafeAreaAdjuster[] { panel, camera, view })
        {
            services.Inject(adjuster);
            Put(adjuster, new Camera());
        }
        // Anchors are shares of the screen, so the left one moves to 88 / 2400, about 0.037, and
        // the right one stays at 1.
        Assert.Equal((new Vector2(88 / 2400f, 0), Vector2.One), (panel.Rect.AnchorMin, panel.Rect.AnchorMax));
        Assert.Equal((new Vector2(88 / 2400f, 0), Vector2.One), view.GetComponent<Camera>()!.Viewport);
        // The shift is the notch's share of the width times the ratio: 88 / 2400 * 2.
        Assert.Equal(176 / 2400f, camera.Transform.LocalPosition.X, 0.001f);
        var late = Put(new CameraSafeAreaAdjuster(), new Camera());
        // The reference viewport already leaves out the notch, so it must be copied as it is;
        // taking the notch off again would make it narrower.
        late.Set(helper, view.GetComponent<Camera>()!, referenceCameraAlreadyUsesNotch: true);
        Assert.Equal(view.GetComponent<Camera>()!.Viewport, late.GetComponent<Camera>()!.Viewport);

        phone.Orientation = ScreenOrientation.LandscapeRight;
        // The notch is now 2400 - 2280 = 120 wide and on the right, so the camera moves the other
        // way: -(120 / 2400) * 2 = -0.1.
        phone.SafeArea = new SKRect(0, 0, 2280, 1080);
        // The helper does not look at the device in every Tick, so 30 frames in a row are needed
        // to be sure of one that does.
        for (int i = 0; i < 30; i++)
        {
            Screen.Test.Frames(1);
            helper.Tick();
        }
        Assert.Equal(2280 / 2400f, panel.Rect.AnchorMax.X);
        Assert.Equal(-0.1f, camera.Transform.LocalPosition.X, 0.001f);
        phone.Orientation = ScreenOrientation.Portrait;
        // Moves on to a frame whose number divides by 30, where the single Tick below does check
        // and logs the unknown orientation once.
        Screen.Test.Frames(30);
        while (Screen.Test.World.Time.FrameCount % 30 != 0) Screen.Test.Frames(1);
        helper.Tick();
        Assert.Single(Screen.Test.Log, line => line.Text.Contains("Cannot handle orientation: Portrait"));
        // With no orientations to handle, the notch is 0, even without Initialize.
        Assert.Equal(0, new SafeAreaHelper([]).GetNotchSize());
    }

    /// <summary>
    /// A device whose orientation and safe area the test can change while the helper is running.
    /// </summary>
    private sealed class Phone : IDeviceScreen
    {
        public ScreenOrientation Orientation { get; set; } = ScreenOrientation.LandscapeLeft;

        public SKRect SafeArea { get; set; }
    }
}
