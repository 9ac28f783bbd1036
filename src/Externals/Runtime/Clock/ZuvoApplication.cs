using Engine;

namespace Externals;

/// <summary>Remembers whether the program was in the background. There is one for the process.</summary>
public sealed class ZuvoApplication : Component
{
    private long unpauseFrame;
    private bool wasPaused;

    /// <summary>False again for the first frames after each return, in which connections may just be finding out that they are lost.</summary>
    public bool WentBackFromBackground => wasPaused && World.Time.FrameCount - unpauseFrame > 2;

    protected override void OnPaused(bool paused)
    {
        if (paused) wasPaused = true;
        else unpauseFrame = World.Time.FrameCount;
    }
}
