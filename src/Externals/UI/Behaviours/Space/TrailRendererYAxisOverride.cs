using Engine;

namespace Externals;

/// <summary>Lets a trail rise behind its object: the newest points lie close to it, the oldest ones highest.</summary>
public sealed class TrailRendererYAxisOverride : ZuvoBehaviour
{
    private const float Lowest = 0.1f, Highest = 0.3f, SecondNewest = 0.05f;

    private Trail? trail;

    protected override void OnStarted() => trail = GetComponent<Trail>();

    // The trail, which stands before it, has taken its new point by then.
    protected override void OnLateUpdated()
    {
        if (trail is null || trail.Points.Count == 0) return;
        float y = Transform.Position.Y;
        int count = trail.Points.Count;
        for (int i = 0; i < count; i++)
        {
            float above = (count - i) switch
            {
                1 => 0,
                2 => SecondNewest,
                int age => float.Lerp(Lowest, Highest, age / (float)count),
            };
            trail.Points[i] = trail.Points[i] with { Y = y + above };
        }
        trail.Redraw();
    }
}
