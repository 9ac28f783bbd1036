/*
 * Draws this camera's things into the window and finds which of them lies at a screen point. Paint
 * and TryHit both let Look refill and sort the shared list seen; Paint walks it forwards, so later
 * things cover earlier ones, and TryHit backwards, so the topmost is asked first. Being enabled
 * enters the camera in Active, where Main searches, and in World.Display; being disabled takes it
 * out of both.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Paints the things before the camera from the back, and finds them under the pointer from the front.</summary>
public sealed partial class Camera : IView, IPointerSurface
{
    private static readonly List<Camera> Active = [];
    /// <summary>
    /// Raised things come last, then those of higher Order, then the nearer ones. Turn, the index
    /// in SpaceGraphic.Active, settles ties, because List.Sort doesn't keep equal elements in their
    /// order.
    /// </summary>
    private static readonly Comparison<Seen> FromTheBack = static (a, b) =>
        a.IsRaised != b.IsRaised ? a.IsRaised.CompareTo(b.IsRaised)
        : a.Thing.Order != b.Thing.Order ? a.Thing.Order.CompareTo(b.Thing.Order)
        : a.Distance != b.Distance ? b.Distance.CompareTo(a.Distance)
        : a.Turn.CompareTo(b.Turn);

    private readonly List<Seen> seen = [];

    private readonly record struct Seen(SpaceGraphic Thing, bool IsRaised, float Distance, int Turn);

    /// <summary>Whatever moves in space may cover or shade the rest: all of it is painted anew, or nothing.</summary>
    public void Note(ChangedAreas changes) => changes.Note(this, World.SpaceVersion, SKMatrix.Identity, 1, Area);

    public void Paint(PaintContext context)
    {
        int rough = context.RoughThings;
        var canvas = context.Canvas;
        // Area is in window pixels, so the matrix must be reset before the clip is set; the clip
        // in turn keeps Clear within this camera's part.
        canvas.ResetMatrix();
        if (viewport != (Vector2.Zero, Vector2.One)) canvas.ClipRect(Area);
        if (background is { } color) canvas.Clear(color);
        var toWindow = ToWindow;
        Look(toWindow);
        foreach (var (thing, _, _, _) in seen) thing.Show(context, this, toWindow);
        if (context.RoughThings > rough) World.InvalidateSpace();
    }

    public bool TryHit(Vector2 screenPoint, out PointerHit hit)
    {
        hit = default;
        if (!Area.Contains(screenPoint.X, WindowSize.Height - screenPoint.Y)) return false;
        var ray = ScreenPointToRay(screenPoint);
        Look(ToWindow);
        for (int i = seen.Count - 1; i >= 0; i--)
        {
            if (!seen[i].Thing.TakesPointer || !seen[i].Thing.TryHit(ray, out var place)) continue;
            hit = new PointerHit(seen[i].Thing.SceneObject, place);
            return true;
        }
        return false;
    }

    public bool TryLocate(SceneObject thing, out (Vector2 Min, Vector2 Max) bounds)
    {
        // Inverted at first, so that the first corner sets both ends.
        bounds = (new(float.MaxValue), new(float.MinValue));
        if (thing.GetComponent<SpaceGraphic>() is not { IsActive: true } graphic || !Shows(graphic)) return false;
        Span<Vector3> corners = stackalloc Vector3[8];
        graphic.GetCorners(corners);
        foreach (var corner in corners)
        {
            var point = WorldToScreen(corner);
            // One corner nearer than the near limit is enough to give up; bounds then holds only
            // the corners before it.
            if (point.Z < near) return false;
            bounds = (Vector2.Min(bounds.Min, new(point.X, point.Y)), Vector2.Max(bounds.Max, new(point.X, point.Y)));
        }
        return true;
    }

    protected internal override void OnEnabled()
    {
        Active.Add(this);
        World.Display.Add(this);
        World.Display.ExpectAll();
        World.InvalidateSpace();
    }

    protected internal override void OnDisabled()
    {
        Active.Remove(this);
        World.Display.Remove(this);
        World.InvalidateSpace();
    }

    /// <summary>
    /// The shift comes before the mask: with layers 0b101, layer 2 gives 1 and is shown, layer 1
    /// gives 0 and is not.
    /// </summary>
    private bool Shows(SpaceGraphic thing) => (layers >> thing.SceneObject.Layer & 1) != 0;

    /// <summary>Collects what lies before the camera, from the back to the front.</summary>
    private void Look(in Matrix4x4 toWindow)
    {
        seen.Clear();
        var all = SpaceGraphic.Active;
        for (int i = 0; i < all.Count; i++)
        {
            if (!Shows(all[i])) continue;
            // Measured to the thing's position, not to its nearest corner.
            float distance = Vector4.Transform(all[i].Transform.Position, toWindow).Z;
            bool isRaised = (raisedLayers >> all[i].SceneObject.Layer & 1) != 0;
            seen.Add(new Seen(all[i], isRaised, distance, i));
        }
        seen.Sort(FromTheBack);
    }
}
