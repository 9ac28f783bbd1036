using static SDL.SDL3;

namespace Engine;

/// <summary>
/// Decides when the next frame runs. While anything moves, that is at the rate of the display; at rest the program sleeps
/// until the player does something, another thread wakes it, or something is due.
/// </summary>
internal sealed unsafe class FramePacer(World world)
{
    /// <summary>At rest, components that wait for something in their update get to look this often.</summary>
    private const double RestingInterval = 0.1;

    /// <summary>Where nobody looks, timers may come so much later, and together. Game time would not follow a longer frame.</summary>
    private const double HiddenInterval = 0.25;

    private double lastStart;

    /// <summary>Of the display, in frames a second.</summary>
    public float Rate { get; set; } = 60;

    /// <summary>Showing a frame waits for the display already.</summary>
    public bool DisplayWaits { get; set; }

    /// <summary>The last frame was painted: what moved in it by itself is about to move on.</summary>
    public bool HasPainted { get; set; }

    public void Wait()
    {
        double shortest = (1 / Math.Min(Rate, world.Display.MaxFrameRate ?? Rate)) - (DisplayWaits ? 0.5 / Rate : 0);
        bool isBusy = (HasPainted || world.NeedsPainting || world.Input.HasMore || world.Display.KeepsAwake)
            && !world.Display.IsHidden;
        HasPainted = false;
        double due = lastStart + Math.Max(shortest, isBusy ? 0 : RestingTime());
        double left = due - Now;
        // An event may cut a rest short, but never makes frames come faster than the display shows them.
        if (left > shortest)
        {
            SDL_WaitEventTimeout(null, (int)Math.Ceiling(left * 1000));
            left = lastStart + shortest - Now;
        }
        if (left > 0) SDL_DelayNS((ulong)(left * 1e9));
        lastStart = Now;
    }

    private static double Now => SDL_GetTicksNS() / 1e9;

    private double RestingTime()
    {
        double untilDue = Math.Min(world.Routines.UntilNextStep(), Tweens.UntilNextStep());
        if (world.Display.IsHidden) return untilDue > 0 ? HiddenInterval : 0;
        return Math.Clamp(untilDue, 0, RestingInterval);
    }
}
