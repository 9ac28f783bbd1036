/*
 * Scrolls a long list in two ways and looks for the frame that takes longest. For each way,
 * Longest plays the same 120 frames in eight rounds, each in a new world made by Scroll, which
 * keeps the shortest time of every frame in a shared array. The largest number in that array
 * becomes the figure. Both ways also raise mostRows, so the figure on existing rows has to come
 * last.
 */
using System.Diagnostics;
using System.Numerics;
using Engine;
using Externals;
using Tests.Stage.Gallery;

namespace Bench;

/// <summary>A list of 10,000 players is thrown, and dragged by its bar from end to end. The longest frame counts.</summary>
internal sealed class ListMeasurement : IMeasurement
{
    private const double Goal = 1000 / 60.0;
    private const int Rounds = 8, Frames = 120;

    public string Name => "list";

    public IEnumerable<Figure> Measure()
    {
        WidgetResources.Register();
        Materials.Prepare().Wait();
        var output = EngineLog.Output;
        EngineLog.Output = static _ => { };
        int mostRows = 0;
        // The list is pushed anew in frames 0, 40 and 80, so it doesn't come to rest for long.
        yield return Longest("thrown, longest frame", static (list, frame) =>
        {
            if (frame % 40 == 0) list.ScrollRect.Velocity = new Vector2(0, 6000);
        });
        yield return Longest("dragged by bar, longest frame", static (list, frame) =>
        {
            var bar = list.SceneObject.GetComponentInChildren<ScrollBar>()!;
            // The bar is pressed near its upper end in the first frame and then pulled down
            // evenly: frame 60 is halfway, and frame 119 is at 0.99.
            list.World.Input.Post(frame == 0 ? InputEvent.Pressed(EndOf(bar, 0.02f)) : InputEvent.Moved(EndOf(bar, frame / (float)Frames)));
        });
        yield return new Figure("10,000 rows, of which exist", $"{mostRows}", "under 60", mostRows < 60);
        EngineLog.Output = output;

        Figure Longest(string name, Action<QueueObjectPool<PooledListSheet.Player>, int> move)
        {
            // Others use the machine too: of each frame the quietest round is the one that tells.
            var least = Enumerable.Repeat(double.MaxValue, Frames).ToArray();
            // If frame 7 takes 9, 6 and 8 ms in three rounds, 6 counts for it. A frame that is
            // slow by itself stays slow in every round and so still shows in the maximum.
            for (int round = 0; round < Rounds; round++) Scroll(least, move, ref mostRows);
            double longest = least.Max();
            return new Figure($"10,000 rows {name}", $"{longest:N1} ms, painted by the processor", $"under {Goal:N1} ms", longest < Goal);
        }
    }

    private static void Scroll(double[] least, Action<QueueObjectPool<PooledListSheet.Player>, int> move, ref int mostRows)
    {
        // No row was ever seen before.
        KeptPicture.ForgetUnused();
        var clock = new SteppedClock();
        using var world = new World(clock);
        using var view = new OffscreenView(world);
        var screen = new ScreenObject("Screen") { Components = [new ScreenCanvas()], Children = [PooledListSheet.Build(out var list)] };
        screen.Transform.SetParent(world.Root.Transform, keepWorldPlace: false);
        // A second of the world's time passes untimed, so that building the list isn't taken for
        // scrolling.
        for (int i = 0; i < 60; i++) Step();
        for (int frame = 0; frame < Frames; frame++)
        {
            // The move is made before the clock is read, and the rows are counted after it, so
            // only the frame itself is timed.
            move(list, frame);
            long start = Stopwatch.GetTimestamp();
            Step();
            least[frame] = Math.Min(least[frame], Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            mostRows = Math.Max(mostRows, list.ScrollRect.Content.ChildCount);
        }

        void Step()
        {
            clock.Advance(1 / 60.0);
            world.Frame();
        }
    }

    /// <summary>A place on the bar in the window, from its upper end.</summary>
    private static Vector2 EndOf(ScrollBar bar, float share)
    {
        bar.World.Input.TryLocate(bar.SceneObject, out var place);
        // Y grows upwards, so a share of 0 is the upper end. On a bar from 100 to 500, a share of
        // 0.25 lies at 400, in the middle of its width.
        return bar.World.Input.InWindow(new Vector2((place.Min.X + place.Max.X) / 2, float.Lerp(place.Max.Y, place.Min.Y, share)));
    }
}
