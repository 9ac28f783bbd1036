using Engine;

namespace Externals;

/// <summary>Lays out every canvas at the start, or a frame later. For single rectangles there is <see cref="ForceLayoutUpdater"/>.</summary>
public sealed class CanvasForceUpdater : ZuvoBehaviour
{
    /// <summary>The numbers are those of the frames between.</summary>
    public enum Mode { OnStart = 0, OneFrameAfterStart = 1 }

    public Mode When { get; init; }

    protected override void OnStarted()
    {
        if (Enum.IsDefined(When)) RunAfterFrames((int)When, UpdateCanvases);
        else EngineLog.Error($"Cant handle mode {When}");
    }

    private void UpdateCanvases()
    {
        foreach (var canvas in World.FindAll<ScreenCanvas>()) Layouts.RebuildNow(canvas.Rect);
    }
}
