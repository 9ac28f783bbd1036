using Engine;
using Externals;
using SkiaSharp;

namespace Tests.Stage;

/// <summary>The library's motions and colourings that no screen carries at present, to choose from.</summary>
public sealed class BehaviourGalleryTests
{
    private static readonly SKRectI TwoRows = SKRectI.Create(1280, 360);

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
        using var stage = BareScreen.With(Cells([.. entries.Concat(motions).Select(static one => Shown(one, Amphora()))]));
        foreach (var entry in entries) entry.FadeIn(0.8f);
        ContactSheet.Save(stage, "gallery/widgets/motions", seconds: 0.1, TwoRows);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Ways_to_colour()
    {
        var (wipe, flip, mirrored) = (new TextureTransition(), new Flip { FlipYAxis = true }, new Image());
        var tinted = Shown(new ColorUtilsRevertData(), Amphora());
        using var stage = BareScreen.With(Cells(
            Shown(new HueSaturationShiftMaterial { HueShift = 0.4f }, Amphora()),
            Shown(new PulseHueShift { Duration = 0.5f, Hue2 = 0.5f }, Amphora(), new HueSaturationShiftMaterial()),
            Shown(new GradientMapMaterial { GradientColors = [Theme.Aegean, Theme.Lemon] }, Amphora()),
            Shown(new ColorMultiplier { MultiplierColor = Theme.Sea }, Amphora()),
            tinted, Shown(wipe, new Image()), Shown(flip, mirrored)));
        ColorUtils.ColorAllImagesAndParticlesInside(tinted, SKColors.Gray);
        wipe.Set(Things.Amphora.ToPicture(), Things.Boat.ToPicture());
        flip.Set(Things.Boat.ToPicture(), picture => mirrored.Picture = picture);
        stage.Run(0.5);
        stage.Save("gallery/widgets/colourings");
        Assert.Empty(stage.Errors);
    }

    private static ThingGraphic Amphora() => new() { Thing = Things.Amphora, HasShadow = false };

    private static ScreenObject Shown(Component behaviour, params Component[] beside) =>
        new(behaviour.GetType().Name) { Place = (At.Center, 0, 10, 110, 110), Components = [.. beside, behaviour] };

    /// <summary>Six in a row, each above its name.</summary>
    private static SceneObject[] Cells(params ScreenObject[] things) =>
    [
        .. things.Select(static (thing, i) => new ScreenObject("Cell")
        {
            Box = (10 + (210 * (i % 6)), 180 * (i / 6), 210, 180),
            Children =
            [
                thing,
                new ScreenObject("Name") { Place = (At.Bottom, 0, 4, 206, 24), Components = [Writing.Line(thing.Name, Theme.Note, At.Center)] },
            ],
        }),
    ];
}
