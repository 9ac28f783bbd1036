using System.Numerics;

namespace Engine;

/// <summary>The ribbon that a moving object draws behind it.</summary>
public sealed class Trail : Ribbon
{
    private const float LeastStep = 0.02f;
    private readonly List<double> times = [];
    private Vector3 last;

    /// <summary>How long a point lasts; shortened, the trail catches up with its object.</summary>
    public float Seconds { get; set; } = 0.3f;

    protected internal override void OnEnabled()
    {
        Points.Clear();
        times.Clear();
        last = Transform.Position;
        base.OnEnabled();
    }

    protected internal override void OnLateUpdated()
    {
        double now = World.Time.Now;
        var place = Transform.Position;
        int old = 0;
        while (old < times.Count && times[old] < now - Seconds) old++;
        if (old > 0)
        {
            Points.RemoveRange(0, old);
            times.RemoveRange(0, old);
            Redraw();
        }
        if (Vector3.Distance(last, place) < LeastStep) return;
        last = place;
        Points.Add(place);
        times.Add(now);
        Redraw();
    }
}
