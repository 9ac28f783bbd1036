using System.Numerics;
using Engine;
using Externals;
using static Game.GiftboxLook;

namespace Game;

public sealed partial class GiftboxBoxView
{
    private const float Size = 420;

    private static readonly Vector2 AboveScreen = new(0, 1100), LidLifted = new(-26, 118);
    private static readonly Vector3 LidTilted = new(0, 0, 16);

    public static GiftboxBoxView Build(Giftbox giftbox)
    {
        var lid = Centred("Lid", 0, 0, Size, Size, new ThingGraphic { Thing = giftbox.Art.Lid, HasShadow = false });
        var glow = new ScreenObject("Glow")
        {
            Active = false, Fill = new(0), Components = [new GroupAlpha { Alpha = 0 }], Children = [Rays(0, 10, 560)],
        };
        var sparks = GiftboxLook.Sparks(900);
        var box = new ScreenObject("Box")
        {
            Place = (At.Bottom, 0, 0, Size, Size),
            Children =
            [
                glow, Centred("Body", 0, 0, Size, Size, new ThingGraphic { Thing = giftbox.Art.Body, HasShadow = false }), lid,
                Centred("Sparks", 0, 20, 1, 1, sparks),
            ],
        };
        var shadow = new Painted { Draw = PaintFloorShadow, Reach = 30 };
        var view = new GiftboxBoxView
        {
            GiftboxType = giftbox.Type, Box = box.Rect, Lid = lid.Rect, Shadow = shadow, Glow = glow.GetComponent<GroupAlpha>()!,
            Sparks = sparks,
        };
        return new ScreenObject(giftbox.NameKey)
        {
            Active = false, Place = (At.Center, 0, (Size / 2) - Floor - 68, Size, Size), Rect = { Hub = At.Bottom },
            Children = [new ScreenObject("Shadow") { Place = (At.Bottom, 0, 8, Size * 0.92f, 40), Components = [shadow] }, box],
        }.AddComponent(view);
    }
}
