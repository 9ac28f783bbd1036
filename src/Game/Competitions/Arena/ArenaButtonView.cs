using Engine;
using Externals;

namespace Game;

/// <summary>Lets an arena's cup shrink into its sill while the page is turned away, and grow as the page comes to the middle.</summary>
public sealed class ArenaButtonView : Component
{
    private RectTransform? boundPage, pager;

    protected override void OnStarted()
    {
        boundPage = SceneObject.GetComponentInParent<RoomPage>()!.Rect;
        pager = SceneObject.GetComponentInParent<ZuvoHorizontalScrollSnap>()!.Rect;
    }

    protected override void OnLateUpdated()
    {
        // A page that is built late in a frame starts with the next.
        if (boundPage is null || pager is null) return;
        float away = MathF.Abs(pager.InverseTransformPoint(boundPage.Position).X + boundPage.Bounds.Min.X - pager.Bounds.Min.X);
        float share = MathF.Round(Math.Max(0, 1 - (away / (pager.Width / 2))), 2);
        if (Transform.LocalScale.Y != share) Transform.LocalScale = new(share);
    }
}
