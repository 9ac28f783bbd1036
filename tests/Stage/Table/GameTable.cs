using Board;
using Engine;
using Game;

namespace Tests.Stage;

/// <summary>The table of the real program, whose services a test may ask to skip the long middle of a game.</summary>
public sealed class GameTable
{
    private readonly Container services;

    public GameTable(Stage stage)
    {
        stage.RunUntil(() => stage.World.Find<GameController>()?.GameState == GameController.State.RUNNING, "game");
        services = stage.Services;
        Game = Resolve<GameController>();
    }

    public GameController Game { get; }

    public ControllerBase Player => Game.GetControllerByDirection(ControllerDirection.FORWARD)!;

    public ControllerBase Opponent => Game.GetControllerByDirection(ControllerDirection.REVERSED)!;

    public T Resolve<T>() => services.Resolve<T>();

    /// <summary>Brings home so many checkers of a player.</summary>
    public void BearOff(ControllerBase player, int count)
    {
        var board = Resolve<GameBoard>();
        var home = Resolve<BoardHomesAndBars>().GetHome(player.Direction);
        for (int point = 0; point < GameBoardRules.PointCount; point++)
        {
            while (count > 0 && board.HasCheckerOfColor(point, player.CheckerColor))
            {
                home.PlaceChecker(board.PopCheckerOnTop(point), setPosition: true);
                count--;
            }
        }
    }
}
