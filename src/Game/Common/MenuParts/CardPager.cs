/*
 * Turns a caller's scroll snap and pages into a panel of fixed size. Events and Adverts differ
 * only in name and measures; Build sets up the snap, passes it with the pages to PagesLook.View
 * and lists the dots after that view. The snap itself is changed, so each pager needs its own.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>The two panels of the left column that turn their own pages.</summary>
public static class CardPager
{
    /// <summary>For pages that are <see cref="EventCard"/>s.</summary>
    public static ScreenObject Events(ZuvoScrollSnapBase snap, params IEnumerable<SceneObject> pages) =>
        Build("EventsPager", MenuMeasures.Events, snap, pages);

    /// <summary>For pages that are <see cref="AdvertCard"/>s.</summary>
    public static ScreenObject Adverts(ZuvoScrollSnapBase snap, params IEnumerable<SceneObject> pages) =>
        Build("AdvertPanel", MenuMeasures.Adverts, snap, pages);

    /// <summary>
    /// The snap gets its pagination first, because the PageDots object below reads it back from
    /// there.
    /// </summary>
    private static ScreenObject Build(string name, Vector2 size, ZuvoScrollSnapBase snap, IEnumerable<SceneObject> pages)
    {
        (snap.Pagination, snap.UseFastSwipe, snap.FastSwipeThreshold, snap.FastSwipeReach) = (new PageDots { TakesPointer = false }, true, 24, 0.5f);
        return new ScreenObject(name)
        {
            Components = [new Panel(), new LayoutElement { PreferredWidth = size.X, PreferredHeight = size.Y }],
            Children =
            [
                PagesLook.View(snap, pages),
                new ScreenObject("PageDots")
                {
                    Place = (At.Bottom, 0, 1, 360, 22), Rect = { Hub = At.Center, LocalScale = new(0.6f) }, Components = [snap.Pagination],
                }.InTallMenu(static (dots, tall) =>
                {
                    // Setting both anchors to one corner keeps the dots from stretching between
                    // two.
                    dots.AnchorMin = dots.AnchorMax = tall.HasLowCards ? At.TopRight : At.BottomRight;
                    // Offsets count from that corner: 24 down from the top, or 4 up from the
                    // bottom.
                    dots.AnchoredPosition = new(-34, tall.HasLowCards ? -24 : 4);
                }),
            ],
        };
    }
}
