/*
 * Builds the overlay on which new dice are presented and hands its parts to the
 * DiceEarnedAnimation that moves them. The die starts at rest, and an invisible target marks where
 * it will park. Shade, glow and words each have their own alpha, because they fade at different
 * times.
 */
using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class DiceEarnedAnimation
{
    private const float DieSize = 96;

    /// <summary>To be laid over a whole dialog. The two places of the die are counted from its middle.</summary>
    public static ScreenObject Build(Vector2 rest, Vector2 parked)
    {
        GroupAlpha shade = new(), glow = new(), words = new();
        var (fireworks, image) = (FireworksLook.Build(), DiceImage.Build());
        // Only its position is used. It is a sibling of the die and also placed from the centre,
        // so its anchored position can serve as the die's without conversion.
        var target = new ScreenObject("Target") { Place = (At.Center, parked.X, parked.Y, 0, 0) };
        // The glow reaches 96 / 4 = 24 past each edge, which makes it 144 wide. It comes before
        // the image, so it shines from behind the die.
        var die = new ScreenObject("Die")
        {
            Place = (At.Center, rest.X, rest.Y, DieSize, DieSize),
            Children = [new ScreenObject("Glow") { Fill = new(-DieSize / 4), Components = [glow, new SunGraphic()] }, image],
        };
        return new ScreenObject("DiceEarned")
        {
            Fill = new(0),
            Components =
            [
                new DiceEarnedAnimation
                {
                    DiceEarnedFireworks = fireworks, DiceMovable = die.Rect, DiceEarnedTarget = target.Rect,
                    DiceImage = image.GetComponent<DiceImage>()!, DiceGlowFade = glow, DiceUnlockedFade = words, AllScreenFade = shade,
                },
            ],
            Children =
            [
                new ScreenObject("Shade") { Fill = new(0), Components = [shade, new Backdrop()] },
                target, die, fireworks,
                new ScreenObject("Words")
                {
                    Place = (At.Center, parked.X, parked.Y - 190, 720, 64),
                    Components = [words, Writing.Line(LocText.NEW_DICE_UNLOCKED_HEADER, Theme.Round(46, SKColors.White), At.Center)],
                },
            ],
        };
    }
}
