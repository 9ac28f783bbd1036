/*
 * Saves an enlarged picture of the world under a name made from the current time, when Tick sees
 * the keys or when other code calls Save with a folder.
 */
using Engine;

namespace Externals;

/// <summary>Control+Shift+1 saves the screen as a picture of up to 4,000 lines.</summary>
public sealed class ScreenshotCapture(World world) : ITickable
{
    public const string TargetPath = "target/screenshots";

    private const int Lines = 4000;

    public void Tick()
    {
        var keys = world.Input;
        if (keys.WasPressed(Key.Digit1) && keys.IsHeld(Key.LeftControl) && keys.IsHeld(Key.LeftShift)) Save(TargetPath);
    }

    /// <returns>The new file.</returns>
    public string Save(string folder)
    {
        string path = Path.Combine(folder, $"Backgammon_{DateTime.UtcNow.ToFileTimeUtc()}.png");
        // Whole-number division: a height of 1080 gives factor 3, so 3240 lines. A height above
        // 4000 would give 0, which Max raises to 1.
        OffscreenView.SaveEnlarged(world, Math.Max(1, Lines / world.Display.Size.Height), path);
        LogUtil.Log($"Saved {Path.GetFullPath(path)}");
        return path;
    }
}
