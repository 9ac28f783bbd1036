using System.Numerics;
using Board;
using Engine;
using Externals;
using Game;

namespace Tests.Stage;

/// <summary>Knows the rules, sees the table, and has one hand.</summary>
public sealed class TablePlayer(Stage stage)
{
    private int moves;

    public int Taps { get; private set; }
    public int Drags { get; private set; }
    public int Undone { get; private set; }
    public GameController Table => stage.World.Find<GameController>()!;

    private IGameBoardPositions Points => stage.World.Find<GameBoardPositionsCalculated>()!;
    private BoardHomesAndBars Sides => stage.World.Find<BoardHomesAndBars>()!;

    /// <summary>Does the next thing that a player would do, if there is any.</summary>
    public GameController.State Act()
    {
        var table = Table;
        if (table.GameState != GameController.State.RUNNING || table.GetCurrentController() is not ControllerUser me) return table.GameState;
        // Back at a running game, his turn can come before another thread has painted the board.
        if (Camera.Main is null) SpinWait.SpinUntil(() => stage.World.Find<BoardModel>()?.Picture is not null, TimeSpan.FromSeconds(1));
        else if (stage.See("Roll") != null) stage.Touch("Roll");
        else if (moves % 9 == 8 && stage.See("Undo") != null) Undo();
        else if (stage.See("Done") != null && me.CanEndTurn) stage.Touch("Done");
        else if (stage.World.Find<GameHeldCheckerController>()!.AllowPickUp) Move();
        return table.GameState;
    }

    public void Undo()
    {
        stage.Touch("Undo");
        moves++;
        Undone++;
    }

    /// <summary>The first move that he finds, by turns dragged and tapped.</summary>
    public void Move()
    {
        var me = (ControllerUser)Table.GetCurrentController();
        int left = me.DiceRollState!.GetUnconsumedCount();
        var (from, to) = FindMove(me);
        // What takes one die can be tapped; every other time the checker is carried.
        if (moves++ % 2 == 0)
        {
            stage.Drag(from, to, 0.4);
            Drags++;
        }
        else
        {
            // A quick hand before a slow machine: only his own time makes it a tap.
            stage.World.Input.Post(InputEvent.Moved(from));
            stage.World.Input.Post(InputEvent.Pressed(from) with { Time = 1 });
            stage.Run(0.35);
            stage.World.Input.Post(InputEvent.Released(from) with { Time = 1.1 });
            stage.Frames(1);
            Taps++;
        }
        bool isStillThere = stage.World.Find<GameController>()?.GameState == GameController.State.RUNNING && !TransitionBase.IsFading(stage.World);
        if (isStillThere && me.DiceRollState?.GetUnconsumedCount() >= left)
            Assert.Fail($"The move from {from} to {to} was not taken: {Why(from)}. The screen: {stage.Keep("refused")}");
        stage.Run(0.2);
    }

    /// <summary>Takes a checker that can move, and keeps it in his hand.</summary>
    public void Lift()
    {
        var (from, to) = FindMove((ControllerUser)Table.GetCurrentController());
        stage.World.Input.Post(InputEvent.Moved(from));
        stage.World.Input.Post(InputEvent.Pressed(from));
        stage.Frames(3);
        stage.World.Input.Post(InputEvent.Moved((from + to) / 2));
        stage.Settle();
    }

    private (Vector2 From, Vector2 To) FindMove(ControllerUser me)
    {
        if (me.GetBarExitMoves() is [var entry, ..]) return (Pixel(Sides.GetBar(me.Direction).GetPosForChecker(0)), PixelOf(entry.Target));
        for (int point = 0; point < GameBoardRules.PointCount; point++)
        {
            if (!me.CanPickUp(point)) continue;
            if (me.GetBearOffMove(point) is not null) return (PixelOf(point), Pixel(Sides.GetHome(me.Direction).Transform.Position));
            return (PixelOf(point), PixelOf(me.GetPossibleMoves(point)![0].Target));
        }
        throw new InvalidOperationException("The table waits for a move, but there is none.");
    }

    private string Why(Vector2 pixel)
    {
        bool hits = stage.World.Input.TryHit(stage.World.Input.InWindow(pixel), out var hit);
        var held = stage.World.Find<GameHeldCheckerController>()!;
        return $"hit {(hits ? hit.Object.Name + " in " + hit.Object.Transform.Parent?.Name : "none")} "
            + $"pick {held.AllowPickUp} drop {held.AllowDropToBoard} held {held.IsCheckerBeingHeld}";
    }

    private Vector2 PixelOf(int point) => Pixel(Points.GetPointPosition(point, 1).WorldPos);

    private Vector2 Pixel(Vector3 place)
    {
        var seen = Camera.Main!.WorldToScreen(place);
        return stage.World.Input.InWindow(new Vector2(seen.X, seen.Y));
    }
}
