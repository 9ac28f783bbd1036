using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Jumps of a row whose content has its pivot at its left end.</summary>
public static class ScrollRectExtensions
{
    extension(ScrollView scrollRect)
    {
        /// <summary>Brings a child of the content to this distance from the view's left edge, as far as the row's ends allow.</summary>
        public void HorizontalScrollTo(Component target, float offset, bool rebuildLayout)
        {
            if (rebuildLayout) Rebuild(scrollRect);
            scrollRect.HorizontalScrollTo(target.Transform.LocalPosition, offset, rebuildLayout: false);
        }

        /// <summary>The same for a place in the content.</summary>
        public void HorizontalScrollTo(Vector3 target, float offset, bool rebuildLayout)
        {
            if (rebuildLayout) Rebuild(scrollRect);
            var content = scrollRect.Content;
            float x = scrollRect.Viewport.Bounds.Min.X + scrollRect.CalculateHorizontalScrollPosition(target, offset);
            content.LocalPosition = content.LocalPosition with { X = x };
        }

        /// <summary>Where the content's left end then stands, from the view's left edge.</summary>
        public float CalculateHorizontalScrollPosition(Vector3 target, float offset) =>
            -Math.Clamp(target.X - offset, 0, MathF.Max(0, scrollRect.Content.Width - scrollRect.Viewport.Width));
    }

    private static void Rebuild(ScrollView scrollRect)
    {
        Layouts.RebuildNow(scrollRect.Viewport);
        Layouts.RebuildNow(scrollRect.Content);
    }
}
