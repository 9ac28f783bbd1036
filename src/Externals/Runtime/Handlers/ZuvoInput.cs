using System.Numerics;
using Engine;

namespace Externals;

/// <summary>
/// The primary pointer, for code that looks at it once a frame instead of being told. A tester can take its place: what it
/// does then holds from the next frame on.
/// </summary>
public static class ZuvoInput
{
    private static bool testModeEnabled;
    private static Vector2 testMousePosition;
    private static long? testMouseButtonDownFrameCount, testMouseButtonUpFrameCount;

    /// <summary>In pixels from the lower left corner of the screen.</summary>
    public static Vector3 mousePosition => new(testModeEnabled ? testMousePosition : World.Current.Input.PointerPosition, 0);

    /// <summary>Fingers on the screen. A touch screen's finger counts as the mouse, so only a tester's does.</summary>
    public static int touchCount => testModeEnabled && IsHeldByTester ? 1 : 0;

    private static bool IsHeldByTester =>
        testMouseButtonDownFrameCount is { } down && !(testMouseButtonUpFrameCount >= down);

    private static long Frame => World.Current.Time.FrameCount;

    /// <summary>The button is held: 0 the left one, 1 the right, 2 the middle.</summary>
    public static bool GetMouseButton(int button) =>
        testModeEnabled ? IsHeldByTester : World.Current.Input.IsHeld((PointerButton)button);

    /// <summary>It went down in this frame.</summary>
    public static bool GetMouseButtonDown(int button) =>
        testModeEnabled ? testMouseButtonDownFrameCount == Frame : World.Current.Input.WasPressed((PointerButton)button);

    /// <summary>It went up in this frame.</summary>
    public static bool GetMouseButtonUp(int button) =>
        testModeEnabled ? testMouseButtonUpFrameCount == Frame : World.Current.Input.WasReleased((PointerButton)button);

    /// <summary>When it last went down or up, in seconds that are only good to be compared.</summary>
    public static double GetMouseButtonTime(int button) =>
        testModeEnabled ? World.Current.Time.UnscaledNow : World.Current.Input.LastChange((PointerButton)button);

    public static void TEST_SimulateMouseButtonDown()
    {
        testModeEnabled = true;
        testMouseButtonDownFrameCount = Frame + 1;
    }

    public static void TEST_SimulateMouseButtonUp()
    {
        testModeEnabled = true;
        testMouseButtonUpFrameCount = Frame + 1;
    }

    public static void TEST_SetMousePosition(Vector2 position)
    {
        testModeEnabled = true;
        testMousePosition = position;
    }

    public static void TEST_Disable()
    {
        testModeEnabled = false;
        testMouseButtonDownFrameCount = testMouseButtonUpFrameCount = null;
    }
}
