/*
 * Paints the graphics of a subtree and notes for the changed areas what they cover, in two
 * recursive walks that have to agree. PaintTree and NoteTree both ask TryLookAt what an object
 * contributes, take its graphics before its children, and stop where another layer begins, as that
 * one is a view of its own. Opacity is handed down as a parameter, beginning with OuterAlpha, and
 * Place turns positions into pixels of the window. The layer is registered with the display only
 * between OnEnabled and OnDisabled.
 */
using SkiaSharp;

namespace Engine;

/// <summary>A tree of rectangles that is painted as one view, in the order of the tree.</summary>
public abstract partial class ScreenLayer : Component, IView
{
    /// <summary>From here on, nobody sees that a group is transparent.</summary>
    private const float Solid = 0.998f;

    private int order;

    /// <summary>Among the layers of the same depth, higher ones lie above.</summary>
    public int Order
    {
        get => order;
        set
        {
            order = value;
            // An inactive layer needs no repaint here, since OnEnabled asks for one.
            if (IsActive) World.Invalidate();
        }
    }

    /// <summary>The screen this layer belongs to.</summary>
    public abstract ScreenCanvas? Canvas { get; }

    float IView.Depth => DepthOfLayer;

    private protected virtual float DepthOfLayer => Canvas?.Depth ?? 0;

    /// <summary>
    /// An override has to call this, or the display is not given the layer.
    /// </summary>
    protected internal override void OnEnabled()
    {
        World.Display.Add(this);
        World.Invalidate();
    }

    protected internal override void OnDisabled()
    {
        World.Display.Remove(this);
        World.Invalidate();
    }

    public void Paint(PaintContext context)
    {
        if (Canvas is not { } canvas) return;
        var toWindow = canvas.ToWindow;
        context.Natural = toWindow;
        PaintTree(context, toWindow, Transform, OuterAlpha, isTop: true);
    }

    /// <summary>What the groups above this layer leave of it.</summary>
    private float OuterAlpha
    {
        get
        {
            float alpha = 1;
            for (var at = Transform; at is not null; at = at.Parent)
            {
                if (at.SceneObject.GetComponent<GroupAlpha>() is not { IsActive: true } group) continue;
                // The layer's own group is left out, because TryLookAt multiplies it in; it can
                // still end the walk by ignoring its parents. Groups of 0.5 and 0.8 above the
                // layer give 0.4.
                if (at != Transform) alpha *= group.Alpha;
                if (group.IgnoresParents) break;
            }
            return alpha;
        }
    }

    public void Note(ChangedAreas changes)
    {
        if (Canvas is not { } canvas) return;
        var size = World.Display.Size;
        NoteTree(changes, canvas.ToWindow, Transform, OuterAlpha, SKRect.Create(size.Width, size.Height), outerGroup: null, isTop: true);
    }

    private static void NoteTree(
        ChangedAreas changes, in SKMatrix toWindow, Transform at, float alpha, SKRect open, GroupAlpha? outerGroup, bool isTop)
    {
        if (!TryLookAt(at, isTop, ref alpha, out var mask, out var group, out int graphics)) return;
        // Graphics are noted with the nearest group that visibly fades; a group at 0.998 or more
        // passes on the outer one.
        if (group is not { Alpha: < Solid }) group = outerGroup;
        if (at is RectTransform rect && (graphics > 0 || mask is not null))
        {
            var toPixels = Place(rect.ToCanvas, toWindow);
            // Narrows the open area for this object and its children only; siblings keep the one
            // they were given.
            if (mask is not null) open = mask.Note(changes, toPixels, open);
            if (open.IsEmpty) return;
            foreach (var component in at.SceneObject.ComponentSpan)
            {
                if (component is Graphic { IsActive: true } graphic) graphic.Note(changes, toPixels, alpha, open, group);
            }
        }
        for (int i = 0; i < at.ChildCount; i++)
        {
            var child = at.GetChild(i);
            if (child.SceneObject.ActiveInHierarchy) NoteTree(changes, toWindow, child, alpha, open, group, isTop: false);
        }
    }

    private static void PaintTree(PaintContext context, in SKMatrix toWindow, Transform at, float alpha, bool isTop)
    {
        if (!TryLookAt(at, isTop, ref alpha, out var mask, out var group, out int graphics)) return;
        bool fades = group is { Alpha: < Solid } && TryBeginFading(context, toWindow, at, alpha);
        // The sheet carries the whole opacity, inherited part included, so what is painted on it
        // starts again from 1; otherwise a group at 0.5 would come out at 0.25. When no sheet was
        // begun, each graphic gets the opacity itself.
        if (fades) alpha = 1;

        var toPixels = SKMatrix.Identity;
        if (at is RectTransform rect && (graphics > 0 || mask is not null)) toPixels = Place(rect.ToCanvas, toWindow);
        mask?.Begin(context, toPixels);
        // With a mask that uses the graphic, the object's graphics are not shown here, but its
        // children still are.
        if (graphics > 0 && mask is not { UsesGraphic: true })
        {
            foreach (var component in at.SceneObject.ComponentSpan)
            {
                if (component is Graphic { IsActive: true } graphic) graphic.Show(context, toPixels, alpha);
            }
        }
        for (int i = 0; i < at.ChildCount; i++)
        {
            var child = at.GetChild(i);
            if (child.SceneObject.ActiveInHierarchy) PaintTree(context, toWindow, child, alpha, isTop: false);
        }
        // Undone in reverse order: the mask began inside the sheet, so it has to end before
        // Restore lays the sheet onto the canvas.
        mask?.End(context, toPixels);
        if (fades) context.Canvas.Restore();
    }

    /// <summary>What an object has to do with painting; false when it shows nothing in this layer.</summary>
    private static bool TryLookAt(Transform at, bool isTop, ref float alpha, out Mask? mask, out GroupAlpha? group, out int graphics)
    {
        (mask, group, graphics) = (null, null, 0);
        foreach (var component in at.SceneObject.ComponentSpan)
        {
            if (!component.IsActive) continue;
            switch (component)
            {
                case Graphic:
                    graphics++;
                    break;
                case GroupAlpha found:
                    group = found;
                    break;
                case Mask shape:
                    mask = shape;
                    break;
                // Only the layer where the walk began may pass; a nested one hides its whole
                // subtree from this walk.
                case ScreenLayer when !isTop:
                    return false;
            }
        }
        // An inherited 0.5 and a group of 0.6 give 0.3, or 0.6 when the group ignores its parents.
        if (group is not null) alpha = group.IgnoresParents ? group.Alpha : alpha * group.Alpha;
        return alpha > 0.002f;
    }

    /// <summary>First onto the canvas, then onto the window, which only scales and shifts.</summary>
    private static SKMatrix Place(in SKMatrix m, in SKMatrix toWindow)
    {
        // One scale serves both axes, as ToWindow scales them alike and has no slant. At a scale
        // of 1.5 in a window of 1920 by 1080, the canvas point (100, 50) lands on (1110, 615).
        float scale = toWindow.ScaleX;
        return new SKMatrix(
            m.ScaleX * scale, m.SkewX * scale, (m.TransX * scale) + toWindow.TransX,
            m.SkewY * scale, m.ScaleY * scale, (m.TransY * scale) + toWindow.TransY,
            0, 0, 1);
    }
}
