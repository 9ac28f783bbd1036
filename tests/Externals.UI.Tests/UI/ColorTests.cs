/*
 * Checks tints on whole groups of widgets, colour materials, picture transitions and the mirroring
 * of trails. Tints are compared by colour values before and after, while materials and transitions
 * are judged by pixels read from an offscreen view after some time has passed. The tint functions
 * remember the first colours of what they change, so the order of tint, second tint and revert is
 * what the first test is about.
 */
using System.Numerics;
using SkiaSharp;

namespace Externals.UI.Tests;

public sealed class ColorTests : WidgetTest
{
    private static readonly SKColor Grey = new(128, 128, 128), Night = new(0x41, 0x0E, 0x50);

    [Fact]
    public void A_tint_keeps_opacity_and_gives_back_the_first_colours_even_after_another_tint()
    {
        var image = new Image { Color = new SKColor(200, 100, 50, 90) };
        var text = new Label();
        var sparks = new ParticleEmitter
        {
            Color = SKColors.Red,
            ColorOverLife = new Gradient((0, SKColors.Yellow), (1, SKColors.Blue.WithAlpha(20))) { Alphas = [(0, 1), (1, 0)] },
        };
        var card = Put(new ScreenObject("Card")
        {
            Components = [image],
            Children =
            [
                new ScreenObject("Text") { Components = [text], Active = false },
                new ScreenObject("Sparks") { Components = [sparks] },
            ],
        });
        var before = Colors();
        // With nothing tinted before, a revert changes nothing.
        ColorUtils.RevertColorAllImagesAndParticlesInside(card);
        Assert.Equal(before, Colors());

        ColorUtils.ColorAllImagesAndParticlesInside(card, Grey);
        Assert.Equal((Grey.WithAlpha(90), Grey, Grey), (image.Color, text.Color, sparks.Color.First.At(0)));
        // Each key takes the new colour but keeps its own opacity, here 255 and 20.
        Assert.Equal([Grey, Grey.WithAlpha(20)], sparks.ColorOverLife!.Value.First.Colors.Select(key => key.Color));
        Assert.Equal(2, sparks.ColorOverLife.Value.First.Alphas.Count);

        ColorUtils.ColorAllImagesAndParticlesInsideMultiply(card, Night);
        // Multiplied from the first colour and not from the grey in between: 200 * 65 / 255 gives
        // 50, where the grey 128 would give 32.
        Assert.Equal(new SKColor(200 * 0x41 / 255, 100 * 0x0E / 255, 50 * 0x50 / 255, 90), image.Color);
        // Added after the tint, so no first colour is known for it; the revert must cope with
        // that.
        var late = Put(new ScreenObject("Late") { Components = [new Image()] }, card.Transform);
        ColorUtils.RevertColorAllImagesAndParticlesInside(card);
        Assert.Equal(before, Colors());

        // The revert ended the earlier tint, so the next one takes green as the first colour.
        image.Color = SKColors.Green;
        ColorUtils.ColorAllImagesAndParticlesInside(card, Grey);
        // Removed while still tinted; neither of the two reverts may stumble over it.
        late.Destroy();
        ColorUtils.RevertColorAllImagesAndParticlesInside(card);
        ColorUtils.RevertColorAllImagesAndParticlesInside(card);
        Assert.Equal(SKColors.Green, image.Color);

        (SKColor, SKColor, ParticleColor, ParticleColor?) Colors() => (image.Color, text.Color, sparks.Color, sparks.ColorOverLife);
    }

    [Fact]
    public void Materials_change_the_colours_of_a_graphic_while_they_are_on()
    {
        using var view = new OffscreenView(Screen.Test.World, 128, 72);
        var gradient = new GradientMapMaterial { GradientColors = [SKColors.Red, SKColors.Lime] };
        Put(gradient, new Painted { Draw = static (canvas, _) => canvas.DrawColor(SKColors.White) });
        var animated = new HueSaturationShiftMaterialAnimatable();
        // White is the brightest value and so takes the last colour of the gradient.
        Assert.Equal(SKColors.Lime, Seen());
        gradient.HueShiftEnabled = true;
        // A third of a turn takes lime to blue, and below it takes red to lime.
        gradient.HueShift = 1 / 3f;
        Assert.Equal(SKColors.Blue, Seen());
        gradient.GradientColors = [SKColors.Red, SKColors.Red];
        Assert.Equal(SKColors.Lime, Seen());
        gradient.Enabled = false;
        Assert.Equal(SKColors.White, Seen());

        var shift = new HueSaturationShiftMaterial();
        gradient.SceneObject.AddComponent(shift);
        gradient.SceneObject.AddComponent(animated);
        (animated.LightnessShift, animated.HueShift) = (-1, 0.009f);
        Assert.Equal(SKColors.Black, Seen());
        // The lightness is passed on to the material, but so small a hue shift is not.
        Assert.Equal(0, shift.HueShift);

        SKColor Seen()
        {
            Wait(0.05);
            return view.PixelAt(64, 36);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_picture_is_wiped_away_from_the_side_that_was_named(bool leftToRight)
    {
        using var view = new OffscreenView(Screen.Test.World, 1280, 720);
        var change = new TextureTransition();
        var image = new Image();
        Put(change, image);
        Picture white = Plain(SKColors.White), red = Plain(SKColors.Red);
        // Runs the other way and is cut off after 0.4 seconds, so the next transition must start
        // cleanly from its own pictures and direction.
        change.Set(red, white, leftToRight: !leftToRight);
        Wait(0.4);
        change.Set(white, red, leftToRight: leftToRight);
        Wait(0.5);
        // Halfway through, the border is near the middle at 640, and the two points lie 45 to
        // either side. The new picture, red, has to show on the side the wipe starts from.
        Assert.Equal(leftToRight ? (SKColors.Red, SKColors.White) : (SKColors.White, SKColors.Red), (view.PixelAt(595, 360), view.PixelAt(685, 360)));
        Wait(0.6);
        // At the end the image holds the plain new picture and the effect is gone.
        Assert.Equal((red, null), (image.Picture, image.Effect));
    }

    [Fact]
    public void A_trail_mirrors_its_picture_by_the_way_it_goes()
    {
        var picture = PictureComposer.Compose(new Vector2(2, 2), 1, static canvas => canvas.DrawPoint(0.5f, 0.5f, SKColors.Red));
        var trail = new Trail { Picture = picture };
        var fixer = new TrailRendererOrientationFixer();
        var comet = Screen.Test.Put(new SceneObject("Comet") { Components = [trail, fixer] });
        Assert.Equal((0, 1), Move(0));
        // One step of 0.06 against the current direction isn't enough to turn the picture; the
        // second step is. The same holds on the way back.
        Assert.Equal((0, 1), Move(-0.06f));
        Assert.Equal((1, 0), Move(-0.06f));
        Assert.Equal((1, 0), Move(0.06f));
        Assert.Equal((0, 1), Move(0.06f));

        (int, int) Move(float by)
        {
            comet.Transform.Position += new Vector3(by, 0, 0);
            Wait(2 / 60.0);
            using var pixels = SKBitmap.FromImage(trail.Picture!.Image);
            // Gives the column and row of the one red pixel in the 2 by 2 picture, which shows how
            // it is mirrored.
            return (pixels.GetPixel(0, 0).Red + pixels.GetPixel(0, 1).Red > 0 ? 0 : 1, pixels.GetPixel(0, 1).Red + pixels.GetPixel(1, 1).Red > 0 ? 1 : 0);
        }
    }

    private static Picture Plain(SKColor color) => PictureComposer.Compose(new Vector2(100), 1, canvas => canvas.Clear(color));
}
