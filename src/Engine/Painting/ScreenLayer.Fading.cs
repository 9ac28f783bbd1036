using SkiaSharp;

namespace Engine;

// A group that fades is painted as a whole and then made transparent: one never sees a panel through its own buttons.
public abstract partial class ScreenLayer
{
    /// <summary>Begins a sheet for the group, unless painting each thing transparent comes to the same or is asked for.</summary>
    private static bool TryBeginFading(PaintContext context, in SKMatrix toWindow, Transform group, float alpha)
    {
        var found = new Content { Area = SKRect.Empty };
        Survey(group, toWindow, SKRect.Create(context.Size.Width, context.Size.Height), ref found, isTop: true);
        if (found.Graphics < 2 || found.HasOwnAlpha) return false;
        var canvas = context.Canvas;
        canvas.ResetMatrix();
        context.Brush.Color = SKColors.White.WithAlpha((byte)MathF.Round(alpha * 255));
        context.Brush.ColorFilter = null;
        canvas.SaveLayer(found.Area, context.Brush);
        return true;
    }

    private static void Survey(Transform at, in SKMatrix toWindow, SKRect open, ref Content found, bool isTop)
    {
        if (at is RectTransform view && at.SceneObject.GetComponent<Mask>() is { IsActive: true })
            open = SKRect.Intersect(Place(view.ToCanvas, toWindow).MapRect(new SKRect(0, 0, view.Size.X, view.Size.Y)), open);
        foreach (var component in at.SceneObject.ComponentSpan)
        {
            if (!component.IsActive) continue;
            switch (component)
            {
                case Graphic graphic when at is RectTransform rect:
                    var toPixels = Place(rect.ToCanvas, toWindow);
                    found.Graphics++;
                    if (graphic.IsSurelyOutside(open, toPixels)) break;
                    var area = toPixels.MapRect(graphic.PaintedArea);
                    found.Area = found.Area.IsEmpty ? area : SKRect.Union(found.Area, area);
                    break;
                case GroupAlpha { IgnoresParents: true } when !isTop:
                    found.HasOwnAlpha = true;
                    break;
                case ScreenLayer when !isTop:
                    return;
            }
        }
        for (int i = 0; i < at.ChildCount; i++)
        {
            var child = at.GetChild(i);
            if (child.SceneObject.ActiveInHierarchy) Survey(child, toWindow, open, ref found, isTop: false);
        }
    }

    private struct Content
    {
        public SKRect Area;
        public int Graphics;

        /// <summary>Something in the group stays as it is while the rest fades.</summary>
        public bool HasOwnAlpha;
    }
}
