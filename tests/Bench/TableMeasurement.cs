/*
 * Measures the time and memory of one frame of a table in motion, drawn in a window on a virtual
 * screen. Pictures, checkers, dice and throws are all prepared first; the function given to
 * Cost.Of then only moves things and draws the frame.
 */
using System.Numerics;
using Engine;
using Engine.Tests;
using Game;
using Tests.Stage.Gallery;

namespace Bench;

/// <summary>The table in the real window while much happens: a checker flies, two dice roll, and the rings of others breathe.</summary>
internal sealed class TableMeasurement : IMeasurement
{
    public string Name => "table";

    public IEnumerable<Figure> Measure()
    {
        using var screen = new VirtualScreen();
        using var world = new World();
        using var window = new GameWindow(world, "Bench");
        // Waits here, so that preparing the pictures doesn't fall into the measured frames.
        BoardPictures.Of(BoardSkins.Terrace).Prepare().Wait();
        var table = new BareTable(world);
        foreach (var checker in table.PutStart()) checker.View.SetIndicateFlashEffect(checker.Transform.Position.Z > 5);
        var flying = table.Put(20, 1)[0].Transform;
        SceneObject[] dice = [table.PutDie(new(3, 1, 0), Quaternion.Identity), table.PutDie(new(5, 1, 0), Quaternion.Identity)];
        var kind = DieThrowKind.All[0];
        float seconds = kind.Seconds;
        // Planned ahead, so that its cost stays out of the figures. The dice come to rest at X 3
        // and 5, where they were put.
        var throws = dice.Select((_, i) => Plan(kind, new Vector3(3 + (2 * i), DieLook.RestHeight, 0))).ToArray();

        int frame = 0;
        var cost = Cost.Of(() =>
        {
            frame++;
            // Motion follows the count of frames, not a clock, and so is the same in each run. A
            // full round takes about 209 frames (2π / 0.03).
            var (sin, cos) = MathF.SinCos(frame * 0.03f);
            flying.Position = new Vector3(4 * cos, 1 + sin, 2 * sin);
            flying.Rotation = Angles.FromEuler(10 * sin, 0, 8 * cos);
            for (int i = 0; i < dice.Length; i++)
            {
                // The remainder starts a throw again when it is over: one of 2 seconds would
                // repeat every 200 frames.
                var (place, turn) = throws[i].At(frame * 0.01f % seconds);
                (dice[i].Transform.Position, dice[i].Transform.Rotation) = (place, turn);
            }
            world.Frame();
        });
        yield return new Figure("a frame of a busy table, time", $"{cost.Nanoseconds / 1e6:N2} ms", "under 4 ms", cost.Nanoseconds < 4e6);
        yield return new Figure("a frame of a busy table, memory", $"{cost.Bytes:N0} bytes allocated", "none", cost.Bytes < 1);
    }

    private static DieThrow Plan(DieThrowKind kind, Vector3 rest)
    {
        var plan = new DieThrow();
        plan.Plan(kind, new DieRest(rest, 0.2f), Vector3.UnitZ, late: 0);
        return plan;
    }
}
