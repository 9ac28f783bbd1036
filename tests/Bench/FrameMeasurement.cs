/*
 * Fills a world with a grid of labels and painted buttons and shows it in a real window on a
 * virtual screen. Cost.Of then runs a frame again and again, and in each one the first forty
 * things get a new place before the world is drawn. The time and the memory of such a frame become
 * the two figures.
 */
using System.Numerics;
using Engine;
using Engine.Tests;
using SkiaSharp;

namespace Bench;

/// <summary>A busy screen in the real window: 300 things, 60 of them texts, 40 of them moving.</summary>
internal sealed class FrameMeasurement : IMeasurement
{
    private const int Things = 300, Texts = 60, Moving = 40;

    public string Name => "frame";

    public IEnumerable<Figure> Measure()
    {
        using var screen = new VirtualScreen();
        using var world = new World();
        using var window = new GameWindow(world, "Bench");
        var movers = Fill(world);
        int frame = 0;
        var cost = Cost.Of(() =>
        {
            frame++;
            // The shift is added to the fixed place, so nothing wanders off. In frame 130 it is 30
            // * 0.7 = 21 across and 10 * 0.3 = 3 up. Both parts change with every frame, so no
            // mover ever stands still.
            for (int i = 0; i < movers.Length; i++) movers[i].AnchoredPosition = Place(i) + new Vector2(frame % 100 * 0.7f, frame % 60 * 0.3f);
            world.Frame();
        });
        yield return new Figure("a frame of a busy screen, time", $"{cost.Nanoseconds / 1e6:N2} ms", "under 4 ms", cost.Nanoseconds < 4e6);
        yield return new Figure("a frame of a busy screen, memory", $"{cost.Bytes:N0} bytes allocated", "none", cost.Bytes < 1);
    }

    private static RectTransform[] Fill(World world)
    {
        var screen = new ScreenObject("Screen") { Components = [new ScreenCanvas(), new Painted { Draw = static (canvas, _) => canvas.Clear(new SKColor(0xFFF1F4F1)) }] };
        var movers = new RectTransform[Moving];
        for (int i = 0; i < Things; i++)
        {
            // 300 / 60 is 5, so things 0, 5, 10 and so on are labels. Eight of them are among the
            // forty that move.
            Graphic look = i % (Things / Texts) == 0
                ? new Label { Text = $"Player {i}", Alignment = At.Center }
                : new Painted { Draw = Button, Reach = 12 };
            var thing = new ScreenObject($"Thing {i}") { Components = [look] };
            // Labels are all 90 wide, while the buttons come in four widths from 105 to 150.
            thing.Rect.Place(At.TopLeft, 0, 0, 90 + (i % 5 * 15), 36);
            thing.Rect.AnchoredPosition = Place(i);
            thing.Transform.SetParent(screen.Transform, keepWorldPlace: false);
            if (i < Moving) movers[i] = thing.Rect;
        }
        screen.Transform.SetParent(world.Root.Transform, keepWorldPlace: false);
        return movers;
    }

    /// <summary>
    /// Fifteen to a row, 84 apart, with rows 35 apart going down. Thing 37 is in column 7 of row 2,
    /// at (598, -80).
    /// </summary>
    private static Vector2 Place(int i) => new(10 + (i % 15 * 84), -10 - (i / 15 * 35));

    private static void Button(SKCanvas canvas, SKSize size)
    {
        using var shape = Shape.Round(SKRect.Create(size), 16);
        // The shadow is painted first, so that the button covers its inner part.
        canvas.Drop(shape, 5, 4, new SKColor(0x500B4260));
        canvas.Fill(shape, new SKColor(0xFFFFCC2F));
    }
}
