using Engine;

namespace Externals;

/// <summary>The time of a frame, for code that also runs in previews with a pace of their own.</summary>
public static class FrameTime
{
    /// <summary>Seconds of game time since the last frame.</summary>
    public static float DeltaTime => World.Current.Time.Delta;

    /// <summary>Only previews have such a pace; the game's own is the display's.</summary>
    public static void OverrideEditorRequestedFPS(int framesPerSecond) { }

    /// <inheritdoc cref="OverrideEditorRequestedFPS"/>
    public static void RemoveTarget() { }
}
