/*
 * Runs the program from its start at a table and checks what holds for a game as a whole: who
 * plays, that a game comes to a winner, and that one table can follow another. Tests that change
 * tables keep the first GameTable, launch or load the next one and wait until the world holds a
 * different GameController, because the old one may still be found for a while. Others watch what
 * goes on around a table: startup in the same process, memory after leaving, rehearsal that must
 * stay out of sight, and when the display may rest.
 */
using System.Runtime.CompilerServices;
using Board;
using Engine;
using Game;

namespace Tests.Stage;

public sealed class GameTests
{
    [Fact]
    public async Task The_program_opens_a_table_where_the_computer_plays_its_turns()
    {
        await Materials.Prepare();
        using var stage = new Stage(GameProgram.StartAtTable);
        stage.RunUntil(() => stage.World.Find<GameController>()?.GameState == GameController.State.RUNNING, "game");
        stage.Save("game");
        var table = stage.World.Find<GameController>()!;
        var computer = table.GetControllerByDirection(ControllerDirection.REVERSED)!;
        Assert.IsType<ControllerAIStrategies>(computer);
        Assert.IsType<ControllerUser>(table.GetControllerByDirection(ControllerDirection.FORWARD));
        // Who begins isn't fixed. If it is the computer, its turn must end without help within the
        // limit; if it is the player, there is nothing to wait for.
        if (table.GetCurrentController() == computer) stage.RunUntil(() => table.GetCurrentController() != computer, "end of the computer's turn", 15);
        Assert.Empty(stage.Errors);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_computer_plays_whole_games_against_itself(bool randomAI)
    {
        using var stage = new Stage(GameProgram.StartAtTable);
        // Time runs twenty times as fast, so that a whole game fits into the wait for a winner.
        stage.World.Time.Scale = 20;
        var first = new GameTable(stage);
        first.Resolve<GameLauncher>().LaunchAIVsAI(randomAI);
        stage.RunUntil(() => stage.World.Find<GameController>() is { } next && next != first.Game, "next table");
        var table = new GameTable(stage);
        stage.RunUntil(() => table.Game.GameState == GameController.State.DONE, "winner", 120);
        stage.Save($"whole-game-{randomAI}");
        var (board, sides) = (table.Resolve<GameBoard>(), table.Resolve<BoardHomesAndBars>());
        Assert.Equal(15, sides.GetHome(table.Game.GetController(table.Game.WinnerControllerId).Direction).Count);
        int onBoard = Enumerable.Range(0, GameBoardRules.PointCount).Sum(point => board.GetCheckerPoint(point).Count);
        // Checkers only change places, so points, homes and bars together must still hold two sets
        // of 15. One lost or doubled on the way would change the sum.
        Assert.Equal(30, onBoard + sides.ForwardHome.Count + sides.ReversedHome.Count + sides.ForwardBar.Count + sides.ReversedBar.Count);
        stage.RunUntil(() => stage.See("Continue") is not null, "end dialog");
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Two_players_find_their_table_as_it_should_be_seen()
    {
        using var stage = new Stage(GameProgram.StartAtTable);
        var first = new GameTable(stage);
        // Remembered from the game against the computer, since a table for two must be seen from
        // the same place.
        var usual = Camera.Main!.Transform.Position;
        first.Resolve<GameLauncher>().LaunchPlayerVsPlayer();
        stage.RunUntil(() => stage.World.Find<GameController>() is { } next && next != first.Game, "next table");
        var table = new GameTable(stage);
        Assert.Equal(usual, Camera.Main!.Transform.Position);
        Assert.All(table.Game.Controllers, controller => Assert.IsType<ControllerUser>(controller));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void A_table_that_is_opened_by_itself_has_players_too()
    {
        using var stage = new Stage(GameProgram.StartAtTable);
        var first = new GameTable(stage);
        first.Resolve<SceneLoader>().Load("Game");
        // Gives the load time to replace the first table. GameTable accepts whichever running
        // controller it finds, so without these frames it could pick up the old one.
        stage.Frames(2);
        var table = new GameTable(stage);
        Assert.NotSame(first.Game, table.Game);
        Assert.Equal((10, 20), (table.Player.ControllerId, table.Opponent.ControllerId));
        Assert.IsType<ControllerUser>(table.Player);
        // Loaded without the launcher, the table falls back on its own players: the ids 10 and 20
        // and the random computer, not the one with strategies that the program start brings.
        Assert.IsType<ControllerAIRandom>(table.Opponent);
        Assert.NotNull(stage.See("Computer"));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void The_game_can_be_started_again_in_the_same_process()
    {
        for (int i = 0; i < 2; i++)
        {
            using var stage = new Stage(GameProgram.StartAtTable);
            stage.RunUntil(() => stage.World.Find<GameController>()?.GameState == GameController.State.RUNNING, "game");
            // Holds in the second round too: a count carried over from the first stage would be 2
            // there.
            Assert.Equal(1, GameInitialize.StartupCount);
            Assert.Empty(stage.Errors);
        }
    }

    [Fact]
    public void Nothing_holds_on_to_a_table_that_was_left()
    {
        using var stage = new Stage(GameProgram.StartAtTable);
        var left = LeaveFirstTable(stage);
        // Another thread may still paint something for it.
        stage.Await(() =>
        {
            GC.Collect();
            return !left.IsAlive;
        });

        // What a method has in its hands counts as used until it returns.
        [MethodImpl(MethodImplOptions.NoInlining)]
        static WeakReference LeaveFirstTable(Stage stage)
        {
            var first = new GameTable(stage);
            stage.Settle();
            first.Resolve<GameLauncher>().LaunchPlayerVsAI();
            stage.RunUntil(() => stage.World.Find<GameController>() is { } next && next != first.Game, "next table");
            // Whatever was still to come at the first one.
            stage.Run(5);
            // Only a weak reference leaves the method; returning the controller or the GameTable
            // would itself keep the table alive.
            return new WeakReference(first.Game);
        }
    }

    [Fact]
    public void Nothing_is_rehearsed_until_the_first_screen_covers_it()
    {
        bool isSeen = false;
        using var stage = new Stage(world =>
        {
            GameProgram.StartAtTable(world);
            // Hooked in during setup, so that frames which run while the stage is still being
            // built are watched as well. The |= keeps a single bad frame from being forgotten.
            world.OnFrame(
                FramePhase.Layout, () => isSeen |= world.Scenes!.IsLoading && world.Find<Rehearsal>() is { Transform.ChildCount: > 0 });
        });
        // Makes sure there is a rehearsal at all; without one the next check would pass for
        // nothing.
        Assert.NotNull(stage.World.Find<Rehearsal>());
        Assert.False(isSeen);
    }

    [Fact]
    public async Task What_is_rehearsed_after_the_start_is_never_seen()
    {
        await Materials.Prepare();
        Wings.Register();
        using var stage = new Stage(static world =>
        {
            GameViewLook.Floor().Transform.SetParent(world.Root.Transform, keepWorldPlace: false);
            Rehearsal.Begin(world);
        });
        var seen = new List<byte[]>();
        for (int i = 0; i < 60; i++)
        {
            using var picture = stage.Capture();
            seen.Add(picture.Bytes);
            stage.Frames(1);
        }
        // The last picture is the measure, since the check below shows that the rehearsal is gone
        // by the end. A rehearsed object that came into view in an earlier frame would make that
        // picture differ.
        Assert.All(seen, picture => Assert.True(picture.AsSpan().SequenceEqual(seen[^1])));
        Assert.Null(stage.World.Find<Rehearsal>(includeInactive: true));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Frames_keep_coming_while_the_player_holds_on_and_rest_soon_after()
    {
        using var stage = new Stage(GameProgram.StartAtTable);
        // The start itself keeps the display awake, so the test first waits for rest. Otherwise
        // the check during the press would prove nothing about the press.
        stage.RunUntil(() => !stage.World.Display.KeepsAwake, "rest", 30);
        stage.World.Input.Post(InputEvent.Pressed(new(20, 20)));
        stage.Run(2);
        Assert.True(stage.World.Display.KeepsAwake);
        stage.World.Input.Post(InputEvent.Released(new(20, 20)));
        stage.RunUntil(() => !stage.World.Display.KeepsAwake, "rest", 30);
    }
}
