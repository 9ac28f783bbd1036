using System.Numerics;
using Engine;

namespace Game;

/// <summary>Lets the far views lag behind the arches when a page is turned, and sway with the tilt of the menu.</summary>
public sealed class PanoramaParallax : Component
{
    /// <summary>The sea moves a third as far as the wall.</summary>
    private const float Lag = 2 / 3f;

    /// <summary>Units that a view moves when it is seen at a right angle; the tilt is a few degrees.</summary>
    private const float Distance = 140;

    private readonly List<(PanoramaView View, RectTransform Page)> views = [];

    /// <summary>Through which the pages are seen.</summary>
    public required RectTransform Window { get; init; }

    public required Transform Tilt { get; init; }

    /// <summary>Arches put their windows in when they first wake.</summary>
    public void Add(PanoramaView view) => views.Add((view, view.SceneObject.GetComponentInParent<RoomPage>()!.Rect));

    protected override void OnLateUpdated()
    {
        var look = Tilt.Forward;
        var sway = new Vector2(-look.X, look.Y) * Distance;
        foreach (var (view, page) in views)
        {
            float away = Window.InverseTransformPoint(page.Position).X + page.Bounds.Min.X - Window.Bounds.Min.X;
            if (MathF.Abs(away) >= Window.Width - 1) continue;
            var drift = sway - new Vector2(away * Lag, 0);
            view.Drift = drift.Length() < 0.1f ? Vector2.Zero : drift;
        }
    }
}
