using System.Numerics;
using System.Runtime.CompilerServices;
using Board;
using Engine;
using Game;

namespace Tests.Stage;

/// <summary>Plays as a player does: with the pointer alone, from the opening throw to the next game.</summary>
public sealed class WholeGameTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public async Task A_whole_game_is_played_by_taps_and_drags_alone(int seed)
    {
        await Materials.Prepare();
        using var stage = new Stage(GameProgram.StartAtTable, 640, 360);
        SharedRandom.Seed(seed);
        stage.World.Time.Scale = 4;
        var player = new Player(stage);
        stage.RunUntil(() => player.Table.GameState == GameController.State.RUNNING, "game", 30);
        stage.RunUntil(() => player.Act() == GameController.State.DONE, "end of the game", 3000);

        Assert.True(player.Taps > 5 && player.Drags > 5, $"{player.Taps} taps, {player.Drags} drags");
        stage.World.Time.Scale = 1;
        stage.RunUntil(() => stage.See("Continue") != null, "way on", 20);
        stage.Run(2);
        stage.Save($"whole-game-{seed}");
        stage.Tap("Continue");
        stage.RunUntil(() => stage.World.Find<AuthenticationUI>() is not null, "login screen");
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Who_plays_all_evening_needs_no_more_memory_than_for_one_game()
    {
        using var stage = new Stage(GameProgram.StartAtTable, 320, 180);
        var launcher = new GameTable(stage).Resolve<GameLauncher>();
        var things = PlayNext(stage, launcher);
        PlayNext(stage, launcher);
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        Assert.Empty(things.Select(static thing => thing.TryGetTarget(out var left) && !left.Exists() ? left.GetType().Name : null).OfType<string>().Distinct());
        Assert.Empty(stage.Errors);
    }

    /// <summary>The computer against itself, to the end. By itself, so that no variable holds what it answers for.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static List<WeakReference<Component>> PlayNext(Stage stage, GameLauncher launcher)
    {
        var former = stage.World.Find<GameController>();
        stage.World.Time.Scale = 1;
        launcher.LaunchAIVsAI(randomAI: false);
        stage.RunUntil(() => stage.World.Find<GameController>() is { GameState: GameController.State.RUNNING } next && next != former, "next game", 30);
        stage.World.Time.Scale = 10;
        stage.RunUntil(() => stage.World.Find<GameController>()!.GameState == GameController.State.DONE, "end of the game", 600);
        return [.. stage.World.Root.GetComponentsInChildren<Component>(includeInactive: true).Select(static thing => new WeakReference<Component>(thing))];
    }

    /// <summary>Knows the rules, sees the table, and has one hand.</summary>
    private sealed class Player(Stage stage)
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
            if (Table.GameState != GameController.State.RUNNING || Table.GetCurrentController() is not ControllerUser me) return Table.GameState;
            if (stage.See("Roll") != null) stage.Tap("Roll");
            else if (moves % 9 == 8 && stage.See("Undo") != null) Undo();
            else if (stage.See("Done") != null && me.CanEndTurn) stage.Tap("Done");
            else if (stage.World.Find<GameHeldCheckerController>()!.AllowPickUp) Move(me);
            return Table.GameState;
        }

        private void Undo()
        {
            stage.Tap("Undo");
            moves++;
            Undone++;
        }

        private void Move(ControllerUser me)
        {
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
                stage.World.Input.Post(InputEvent.Moved(from));
                stage.World.Input.Post(InputEvent.Pressed(from));
                stage.Frames(3);
                stage.World.Input.Post(InputEvent.Released(from));
                stage.Frames(1);
                Taps++;
            }
            if (Table.GameState == GameController.State.RUNNING) Assert.True(me.DiceRollState is not { } dice || dice.GetUnconsumedCount() < left, $"The move was not taken: {(moves % 2 == 1 ? "drag" : "tap")} {from} to {to}, {me.GetBarExitMoves().Count} from the bar; {stage.Save("refused")} {Why(from)}");
            stage.Run(0.2);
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
            return $"hit {(hits ? hit.Object.Name + " in " + hit.Object.Transform.Parent?.Name : "none")} pick {held.AllowPickUp} drop {held.AllowDropToBoard} held {held.IsCheckerBeingHeld}";
        }

        private Vector2 PixelOf(int point) => Pixel(Points.GetPointPosition(point, 1).WorldPos);

        private Vector2 Pixel(Vector3 place)
        {
            var seen = Camera.Main!.WorldToScreen(place);
            return stage.World.Input.InWindow(new Vector2(seen.X, seen.Y));
        }
    }
}
