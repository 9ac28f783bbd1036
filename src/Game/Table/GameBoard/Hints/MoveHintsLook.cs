/*
 * Assembles the scene objects behind the move hints. Build makes one object with three indicators
 * and hands each a template method, from which it makes its lights or marks as needed. Those
 * methods join the pictures to the component that fades, colours or scales them.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>What shows a player where the held checker may go: lit points with a ring for the checker, a lit home, and marks on what would be hit.</summary>
public static class MoveHintsLook
{
    /// <summary>
    /// The light's height is measured from its parent's origin: half a thickness down, then 0.002
    /// up. A thickness of 0.1 would give -0.048.
    /// </summary>
    private const float Lying = 90, JustAboveWood = 0.002f - (BoardViewLook.Thickness / 2), MarkSize = 0.62f;

    private static readonly SKColor Normal = Theme.Lemon.Tint(0.18f), Hovered = Theme.Lemon.Mix(Theme.LemonDeep, 0.3f), Illegal = new(0xC0B0202C);

    public static SceneObject Build() => new("MoveHints")
    {
        Components =
        [
            new GameBoardDropIndicator { HighlightItemTemplate = new(Point) },
            new HomeStackDropIndicator { HighlightItemTemplate = new(Home) },
            new CheckerHitIndicator { HighlightItemTemplate = new(Mark) },
        ],
    };

    /// <summary>It stands at the rail and shines towards the tip.</summary>
    public static SceneObject Point()
    {
        // Plan measures are divided by Unit to give scene units.
        const float length = BoardPlan.Reach / BoardPlan.Unit;
        // The same ray and ring must go to the highlight and into the children, or it would fade
        // pictures that are not in the scene.
        var ray = new SpacePicture { Size = new(BoardPlan.Pitch / BoardPlan.Unit, length), Reach = 24, Order = BoardViewLook.LightOrder };
        var ring = new SpacePicture { Size = new(2 * BoardViewLook.Radius), Reach = 8, Draw = TargetPainter.PaintSeat };
        return new SceneObject("PointLight")
        {
            Components = [new DropPointHighlight { RendererToFade = ray, Seat = ring, NormalColor = Normal, HoveredColor = Hovered, IllegalColor = Illegal }],
            Children =
            [
                new SceneObject("Ray") { Transform = { LocalPosition = new(0, JustAboveWood, length / 2), LocalEulerAngles = new(Lying, 0, 0) }, Components = [ray, new PointLightOutline(ray)] },
                new SceneObject("Ring") { Transform = { LocalEulerAngles = new(Lying, 0, 0) }, Components = [ring] },
            ],
        };
    }

    /// <summary>
    /// The picture gets no size here, because HomeDropPointHighlight.Show scales the whole object
    /// to the tray. It leaves the y scale at 1, so the small height offset stays as it is.
    /// </summary>
    public static SceneObject Home()
    {
        var light = new SpacePicture { Order = BoardViewLook.LightOrder, Draw = TargetPainter.PaintHome };
        return new SceneObject("HomeLight")
        {
            Components = [new HomeDropPointHighlight { RendererToFade = light, NormalColor = Normal.Alpha(0.7f), HoveredColor = Hovered, IllegalColor = Illegal }],
            Children = [new SceneObject("Light") { Transform = { LocalPosition = new(0, JustAboveWood, 0), LocalEulerAngles = new(Lying, 0, 0) }, Components = [light] }],
        };
    }

    /// <summary>
    /// CheckerHitMarker scales and moves the outer object; the cross lies flat in a child, so its
    /// turn is kept apart from that.
    /// </summary>
    public static SceneObject Mark() => new("HitMark")
    {
        Components = [new CheckerHitMarker()],
        Children =
        [
            new SceneObject("Cross")
            {
                Transform = { LocalEulerAngles = new(Lying, 0, 0) },
                Components = [new SpacePicture { Size = new(MarkSize), Reach = 14, Draw = TargetPainter.PaintHitMark }],
            },
        ],
    };
}
