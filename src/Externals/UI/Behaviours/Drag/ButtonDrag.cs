/*
 * Drag events store where the object should go, in its parent's coordinates, and Follow moves it
 * there, on update or when the drag ends.
 */
using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Lets the player pull an object about by the point where he took hold of it.</summary>
public sealed class ButtonDrag : Component, IBeginDrag, IDrag, IEndDrag
{
    private Vector2 beginDragLocalPos;
    private Vector2? currentPosition;

    public void OnBeginDrag(PointerEvent e)
    {
        var position = Transform.LocalPosition;
        // Held at (130, 50) while it stands at (100, 40), the grip is (30, 10); a pointer at (150,
        // 50) then puts it at (120, 40).
        beginDragLocalPos = PointOf(e) - new Vector2(position.X, position.Y);
        OnDrag(e);
    }

    public void OnDrag(PointerEvent e) => currentPosition = PointOf(e) - beginDragLocalPos;

    public void OnEndDrag(PointerEvent e)
    {
        OnDrag(e);
        Follow();
        // Until the next drag, Follow leaves the object alone.
        currentPosition = null;
    }

    protected override void OnUpdated() => Follow();

    private void Follow()
    {
        if (currentPosition is { } place) Transform.LocalPosition = new Vector3(place, 0);
    }

    private Vector2 PointOf(PointerEvent e) => ((RectTransform)Transform.Parent!).FromScreen(e.Position);
}
