/*
 * Builds sheets of the library's motions, colourings and scene changes on a bare screen and saves
 * them as pictures. Cells puts each part into a named cell; parts that need a start or a picture
 * get it once the stage exists. Apart from the pictures, the tests check only that no error was
 * logged.
 */
using Engine;
using Externals;
using SkiaSharp;
using Tests.Stage.Gallery;

namespace Tests.Stage;

/// <summary>The library's motions and colourings that no screen carries at present, to choose from.</summary>
public sealed class BehaviourGalleryTests
{
    [Fact]
    public void Ways_to_come_and_to_move()
    {
        FadeInOutBase[] entries =
        [
            new ScaleInOut(), new RotateInOut(), new MoveInOut { Offset = new(0, 60) },
            new MoveInOutOfParent { Side = MoveInOutOfParent.Direction.Up },
        ];
        Component[] motions =
        [
            new AnimMoveXY(), new AnimRotateZ(), new AnimScaleXY(), new AnimRotateZRepeat(),
            new MoveBackAndForth { PositionOffset = new(30, 0) }, new BurstRotationAnimator { PlayOnStart = true },
            new PulseColorGraphic { Color2 = Theme.Bloom }, new RandomMovementAnim { MaxPositionOffset = new(12) },
        ];
        // Four entries and eight motions make twelve cells, six to a row, which just fill the two
        // rows that are saved below.
        using var stage = BareScreen.With(Cells.Small([.. entries.Concat(motions).Select(static one => Cells.Shown(one, Amphora()))]));
        // Entries wait to be told to come in, unlike the motions. At 0.8 they last well beyond one
        // interval of 0.1, so the sheet catches them on their way.
        foreach (var entry in entries) entry.FadeIn(0.8f);
        ContactSheet.Save(stage, "gallery/widgets/motions", seconds: 0.1, Cells.TwoRows);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Ways_to_colour()
    {
        // Kept in variables because they get their pictures only after the stage is built. The
        // flip does not draw by itself: it hands its picture to the callback, which puts it on the
        // image in the same cell.
        var (wipe, flip, mirrored) = (new TextureTransition(), new Flip { FlipYAxis = true }, new Image());
        var tinted = Cells.Shown(new ColorUtilsRevertData(), Amphora());
        using var stage = BareScreen.With(Cells.Small(
            Cells.Shown(new HueSaturationShiftMaterial { HueShift = 0.4f }, Amphora()),
            Cells.Shown(new PulseHueShift { Duration = 0.5f, Hue2 = 0.5f }, Amphora(), new HueSaturationShiftMaterial()),
            Cells.Shown(new GradientMapMaterial { GradientColors = [Theme.Aegean, Theme.Lemon] }, Amphora()),
            Cells.Shown(new ColorMultiplier { MultiplierColor = Theme.Sea }, Amphora()),
            tinted, Cells.Shown(wipe, new Image()), Cells.Shown(flip, mirrored)));
        // Works on everything inside this one cell, so the amphoras of the others keep their
        // colours.
        ColorUtils.ColorAllImagesAndParticlesInside(tinted, SKColors.Gray);
        wipe.Set(Things.Amphora.ToPicture(), Things.Boat.ToPicture());
        flip.Set(Things.Boat.ToPicture(), picture => mirrored.Picture = picture);
        stage.Settle();
        stage.Save("gallery/widgets/colourings");
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Ways_to_change_scenes()
    {
        using var stage = BareScreen.With(KitSheet.Build());
        Show(new MaterialTransitionType(new CutOff(), FadeType.IN, fadeSeconds: 0.4f) { Color = Theme.Aegean }, "pattern");
        Show(new Dusk(), "colour");
        Assert.Empty(stage.Errors);

        // Starts a fade that has nothing to do at its turning point, and takes the picture while
        // it is under way. The second wait gives it time before the next fade begins on the same
        // screen.
        void Show(TransitionBase fade, string name)
        {
            fade.Fade(static () => { });
            stage.Settle();
            stage.Save("gallery/widgets/fade-" + name);
            stage.Settle();
        }
    }

    private static ThingGraphic Amphora() => Cells.Drawn(Things.Amphora);

    /// <summary>A colour over a picture that stays what it is.</summary>
    private sealed class Dusk : ColorFadeType
    {
        /// <summary>
        /// Both ends have the same colour and differ only in alpha, so the fade grows denser
        /// without passing through another hue.
        /// </summary>
        public Dusk() : base(fadeSeconds: 0.4f) => (ColorStart, ColorEnd) = (Theme.Aegean.WithAlpha(0), Theme.Aegean);
    }
}
