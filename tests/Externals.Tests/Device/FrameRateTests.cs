/*
 * Tests how bursts, low-power limits and moving lists steer the display's frame rate, and how a
 * simulated pointer stands in for the real one. The frame rate tests share one FrameRateControl
 * per test and read its effect back from World.Display through Pace. Time passes only through Wait
 * and Frames, so a burst runs down in steps of a tenth of a second. The simulated pointer is
 * static state, so Dispose switches it off before the world goes.
 */
namespace Externals.Tests;

public sealed class FrameRateTests : LibraryTest
{
    private readonly FrameRateControl control = new();

    public override void Dispose()
    {
        ZuvoInput.TEST_Disable();
        base.Dispose();
    }

    private (bool KeepsAwake, int? Max) Pace => (World.Display.KeepsAwake, World.Display.MaxFrameRate);

    private void Wait(double seconds)
    {
        // A frame lasts 0.1 seconds, so Wait(1.9) gives 19 frames with a Tick after each. Without
        // the rounding, a product a hair above a whole number would add one more.
        for (int i = 0; i < Math.Round(seconds * 10); i++)
        {
            Frames(1);
            control.Tick();
        }
    }

    [Fact]
    public void Bursts_keep_the_frames_coming_for_the_longest_wish()
    {
        control.Initialize();
        Assert.Equal((false, null), Pace);
        // The shorter wish comes second and must not cut the first: at 1.9 seconds the burst still
        // holds, at 2.1 it is over.
        control.BurstToHighFPS(2);
        control.BurstToHighFPS(0.1f);
        Wait(1.9);
        Assert.True(Pace.KeepsAwake);
        Wait(0.2);
        Assert.Equal((false, 0), (Pace.KeepsAwake, control.HighFpsTimeLeft));

        control.BurstToHighFPS(2);
        control.RevertToLowFPS();
        Assert.False(Pace.KeepsAwake);
        // Reverting does not wipe out the time of the 2 second burst. The new wish of 0.5 seconds
        // alone would be over after Wait(1), yet the display is still kept awake.
        control.BurstToHighFPS(0.5f);
        Wait(1);
        Assert.True(Pace.KeepsAwake);
    }

    [Fact]
    public void Low_power_slows_down_what_moves_from_the_next_change_on()
    {
        control.SetConfig(15, 30);
        Assert.Equal((15, 30, null), (control.ConfigLowFPS, control.ConfigHighFPS, Pace.Max));
        control.BurstToHighFPS(1);
        Assert.Equal(30, Pace.Max);
        // An override acts at once while a burst runs. 60 shows as no limit at all (null), and
        // ConfigHighFPS keeps the 30 to which the revert returns.
        control.OverrideConfig(15, 60);
        Assert.Null(Pace.Max);
        Assert.Equal(30, control.ConfigHighFPS);
        control.RevertToDefaultConfig();
        Assert.Equal(30, Pace.Max);
    }

    /// <summary>
    /// The length of the move does not decide: (0.4, 0.4) is about 0.57 long and starts no burst,
    /// while 0.5 along one axis does.
    /// </summary>
    [Theory]
    [InlineData(0.4f, 0.4f, false)]
    [InlineData(0, 0.5f, true)]
    public void A_list_that_moves_keeps_the_frames_coming(float x, float y, bool bursts)
    {
        var content = new ScreenObject("Content") { Place = (At.Center, 0, 0, 400, 400) };
        var services = new Container();
        services.BindInstance<IFrameRateControl>(control);
        var follower = new ScrollRectFrameRate();
        services.Inject(follower);
        Put(new ScreenObject("List") { Components = [new ScrollView { Edge = ScrollEdge.Open }, follower], Children = [content] });
        Frames(1);
        control.RevertToLowFPS();
        content.Rect.AnchoredPosition += new System.Numerics.Vector2(x, y);
        Frames(1);
        Assert.Equal(bursts, Pace.KeepsAwake);
    }

    [Fact]
    public void A_tester_can_take_the_place_of_the_pointer()
    {
        World.Input.Post(InputEvent.Pressed(new(5, 5)));
        Frames(1);
        Assert.Equal((true, true, false, 0), Pointer());
        // Posted places count y from the top, mousePosition counts it from the bottom.
        Assert.Equal(new(5, World.Display.Size.Height - 5, 0), ZuvoInput.mousePosition);

        ZuvoInput.TEST_SetMousePosition(new(7, 8));
        Assert.Equal((false, false, false, 0), Pointer());
        ZuvoInput.TEST_SimulateMouseButtonDown();
        // A simulated press holds at once, but its Down shows only in the next frame. The release
        // further on works alike.
        Assert.Equal((true, false, false, 1), Pointer());
        Frames(1);
        Assert.Equal((true, true, false, 1), Pointer());
        Frames(1);
        ZuvoInput.TEST_SimulateMouseButtonUp();
        Assert.Equal((false, false, false, 0), Pointer());
        Frames(1);
        Assert.Equal((false, false, true, 0), Pointer());
        ZuvoInput.TEST_SimulateMouseButtonDown();
        Assert.Equal((true, false, true, 1), Pointer());
        // The posted press was never released, so the real button shows as held again, without a
        // new Down.
        ZuvoInput.TEST_Disable();
        Assert.Equal((true, false, false, 0), Pointer());

        static (bool, bool, bool, int) Pointer() =>
            (ZuvoInput.GetMouseButton(0), ZuvoInput.GetMouseButtonDown(0), ZuvoInput.GetMouseButtonUp(0), ZuvoInput.touchCount);
    }
}
