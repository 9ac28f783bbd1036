/*
 * Shows small pictures in a grid, each stretched, filled, recoloured, masked or turned in its own
 * way, under a caption that says how. Build lists captions and things, and Place sets each pair
 * into its cell. Show, Through, Masked and Turned start from the same box of 190 by 110. The last
 * three paint the scene drawn by Bay, so that the differences come from the treatment alone.
 */
using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;

namespace Tests.Stage.Gallery;

/// <summary>Pictures in boxes of another shape, and what effects, masks and partial filling make of them.</summary>
public static class EffectSheet
{
    /// <summary>
    /// Composed once and shared by the four image cells. Its 60 by 40 differ in shape from the box
    /// of 190 by 110, which is what tells stretching, slicing and tiling apart.
    /// </summary>
    private static readonly Picture Tile = PictureComposer.Compose(new Vector2(60, 40), 2, static canvas =>
    {
        using var shape = Shape.Round(new SKRect(2, 2, 58, 38), 12);
        canvas.Fill(shape, Theme.Lemon);
        canvas.Line(shape, 3, Theme.LemonDeep);
        canvas.DrawCircle(30, 20, 6, new SKPaint { Color = Theme.Bloom, IsAntialias = true });
    });

    private static readonly Picture Evening = PictureComposer.Compose(new Vector2(190, 110), 1, static canvas => canvas.Clear(Theme.Aegean));

    public static SceneObject Build()
    {
        (string Name, SceneObject Thing)[] all =
        [
            ("Stretched", Show(new Image { Picture = Tile })),
            ("In its own shape", Show(new Image { Picture = Tile, PreservesAspect = true })),
            ("Sliced", Show(new Image { Picture = Tile.WithBorders(14, 14, 14, 14), Kind = ImageKind.Sliced })),
            ("Tiled", Show(new Image { Picture = Tile, Kind = ImageKind.Tiled })),
            ("60 % from the left", Show(new Painted { Draw = Bay, Fill = 0.6f })),
            ("70 % clockwise", Show(new Painted { Draw = Bay, Fill = 0.7f, FillWay = FillWay.Clockwise })),
            ("Other hue", Through(new ColorShift { Hue = 120 })),
            ("Grey", Through(new ColorShift { Saturation = -1 })),
            ("Gradient map", Through(new GradientMap { Colors = [Theme.Ink, Theme.Bloom, Theme.Lemon] })),
            ("Dissolving", Through(new CutOff { Amount = 0.5f })),
            ("Wiped", Through(new Wipe { Progress = 0.5f, Next = Evening })),
            ("Light sweep", Through(new LightSweep { Progress = 0.4f })),
            ("Round hole", Through(new RoundHole { Center = new SKPoint(60, 60), Radius = 28 })),
            ("Scan lines", Through(new ScanLines())),
            ("Tinted", Show(new Painted { Draw = Bay, Color = Theme.Lemon })),
            ("Round mask", Masked(new Mask { Radius = 40 })),
            ("Soft mask", Masked(new Mask { Softness = 30 })),
            ("Turned", Turned()),
        ];
        // The index alone sets the cell: entry 7 falls into column 1 and row 1, so x is 236 and y
        // is 250. The eighteen entries fill three rows of six.
        return new ScreenObject("Effects")
        {
            Fill = new(0),
            Components = [new PlasterWall { IsShaded = false }],
            Children = [.. all.Select((one, i) => Place(one.Name, one.Thing, 30 + (i % 6 * 206), 50 + (i / 6 * 200)))],
        };
    }

    private static SceneObject Show(Graphic graphic) => new ScreenObject { Box = (0, 0, 190, 110), Components = [graphic] };

    private static SceneObject Through(Effect effect) => Show(new Painted { Draw = Bay, Effect = effect });

    /// <summary>
    /// The child reaches 20 past the mask on each side, so there is something to cut off, and the
    /// bay's own rounded corners of 16 stay out of sight.
    /// </summary>
    private static SceneObject Masked(Mask mask) => new ScreenObject
    {
        Box = (0, 0, 190, 110),
        Components = [mask],
        Children = [new ScreenObject { Fill = new(-20), Components = [new Painted { Draw = Bay }] }],
    };

    private static SceneObject Turned()
    {
        var thing = Show(new Painted { Draw = Bay });
        // Names the middle of the box, half of 190 and half of 110 with y counted upwards, to
        // match the central pivot set next, about which the thing turns.
        thing.Rect.Place(At.TopLeft, 95, -55, 190, 110);
        thing.Rect.Pivot = At.Center;
        thing.Rect.LocalEulerAngles = new Vector3(0, 0, 8);
        // Turned by 8 degrees at full size, the box would reach down to about 123 and into the
        // caption at 118; at 0.85 it ends near 113.
        thing.Rect.LocalScale = new Vector3(0.85f);
        return thing;
    }

    private static ScreenObject Place(string name, SceneObject thing, float x, float y) => new(name)
    {
        Box = (x, y, 190, 150),
        Children =
        [
            thing,
            new ScreenObject("Name") { Box = (0, 118, 190, 24), Components = [Writing.Line(name, Theme.Caption, At.Center)] },
        ],
    };

    private static void Bay(SKCanvas canvas, SKSize size)
    {
        using var shape = Shape.Round(SKRect.Create(size), 16);
        canvas.Save();
        canvas.ClipPath(shape, antialias: true);
        canvas.Fill(shape, new SKColor(0xFF9BD8EE), Theme.Sea);
        using var brush = new SKPaint { IsAntialias = true, Color = Theme.Lemon };
        // The sun follows the size, at 136.8 and 33 in a box of 190 by 110, while sail and hull
        // keep fixed places. In the larger masked child only the sun moves.
        canvas.DrawCircle(size.Width * 0.72f, size.Height * 0.3f, 16, brush);
        brush.Color = Theme.Terracotta;
        using var sail = Shape.Polygon(new(50, 78), new(50, 26), new(84, 78));
        canvas.DrawPath(sail, brush);
        brush.Color = SKColors.White;
        canvas.DrawRect(34, 82, 60, 8, brush);
        // Takes the clip off again, so that it doesn't cut what is drawn on this canvas later.
        canvas.Restore();
    }
}
