using Engine;

namespace Externals;

/// <summary>Lays out at the start, or soon after, for those who ask for sizes before the frame's own layout.</summary>
public sealed class ForceLayoutUpdater : ZuvoBehaviour
{
    /// <summary>The numbers are those of the frames between.</summary>
    public enum Mode { OnStart = 0, OneFrameAfterStart = 1, TwoFramesAfterStart = 2 }

    public Mode When { get; init; }

    /// <summary>The own rectangle unless others are given.</summary>
    public IReadOnlyList<RectTransform>? ToUpdate { get; init; }

    protected override void OnStarted()
    {
        if (Enum.IsDefined(When)) RunAfterFrames((int)When, Rebuild);
        else EngineLog.Error($"Cant handle mode {When}");
    }

    private void Rebuild()
    {
        foreach (var rect in ToUpdate ?? [Rect]) Layouts.RebuildNow(rect);
    }
}
