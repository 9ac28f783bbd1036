using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public abstract partial class PurchasedAnimation
{
    private const int AboveDialogs = 600;

    public static ScreenObject Build(PurchasedAnimation animation)
    {
        var fireworks = FireworksLook.Build();
        fireworks.Active = true;
        var hero = new ScreenObject("Purchased")
        {
            Place = (At.Center, 0, 10, 380, 420), Rect = { Hub = At.Center }, Components = [new Stele()],
            Children =
            [
                new ScreenObject("Sun") { Place = (At.Top, 0, -26, 250, 250), Components = [new SunGraphic()] },
                new ScreenObject("Picture") { Place = (At.Top, 0, -66, 170, 170), Components = [animation.Picture] },
                new ScreenObject("Amount") { Place = (At.Bottom, 0, 74, 340, 56), Components = [animation.AmountText] },
                new ScreenObject("Thanks")
                {
                    Place = (At.Bottom, 0, 34, 340, 36),
                    Components = [Writing.Line(LocText.IAP_SUCCESS_TITLE, Theme.Round(24, Theme.SeaDeep), At.Center)],
                },
            ],
        };
        var shade = new ScreenObject("Shade") { Fill = new(0), Components = [animation.shade, new Backdrop()] };
        animation.Hero = hero.Rect;
        return new ScreenObject(animation.GetType().Name)
        {
            Components = [new ScreenCanvas { Depth = AboveDialogs }, new GroupAlpha { BlocksPointer = false }, animation],
            Children = [shade, fireworks, hero],
        };
    }
}
