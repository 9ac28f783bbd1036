using System.Numerics;

namespace Externals;

/// <summary>Puts its object on a curve; an animation, or whoever likes, says how far along.</summary>
public sealed class MoveOnBezierCurve_Animation : ZuvoBehaviour
{
    private const float Interval = 0.02f;

    private List<Vector3> pathPoints = [];
    private float lastFrameProgress = -1;

    /// <summary>When the curve is read: those that move are read in every frame.</summary>
    public enum WhenToInit { EveryFrame = 0, OnStart = 1, OnStartAndOneFrameAfterStart = 2 }

    public required BezierCurveComponent Path { get; init; }

    public WhenToInit Reads { get; init; }

    /// <summary>0 at the beginning of the curve, 1 at its end.</summary>
    public float Progress { get; set; }

    protected override void OnStarted()
    {
        if (Reads == WhenToInit.EveryFrame) return;
        ReadPath();
        if (Reads == WhenToInit.OnStartAndOneFrameAfterStart) RunNextFrame(ReadPath);
    }

    // After the animations of the frame.
    protected override void OnLateUpdated()
    {
        if (Reads == WhenToInit.EveryFrame) ReadPath();
        if (Progress == lastFrameProgress || pathPoints.Count < 2) return;
        lastFrameProgress = Progress;
        float way = Progress * pathPoints.Count;
        int from = Math.Clamp((int)way, 0, pathPoints.Count - 2);
        Transform.Position = Vector3.Lerp(pathPoints[from], pathPoints[from + 1], Math.Clamp(way - from, 0, 1));
    }

    private void ReadPath()
    {
        var points = Path.GetVec3PtsBezier(Interval);
        if (points == pathPoints) return;
        pathPoints = points;
        lastFrameProgress = -1;
    }
}
