using DataGameServer;
using LocalServer;
using LocalServer.Tests;

namespace Tests.Stage;

public sealed class StalledLineTests
{
    [Fact]
    public void After_a_stall_of_the_line_a_watcher_is_shown_where_the_game_stands()
    {
        using var stage = new OnlineStage();
        TestPlayer anna = stage.Server.NewPlayer(), ben = stage.Server.NewPlayer();
        var (annas, bens) = stage.Server.Seat(anna, ben, new TableSetup { Dice = [6, 5] });
        var game = OnlineGame.Watch(stage, anna.Id).RunUntilRunning();
        stage.Line.IsStalled = true;
        for (int turn = 0; turn < 12; turn++)
        {
            annas.PlayTurn();
            bens.PlayTurn();
        }
        stage.Line.IsStalled = false;
        stage.Run(3);
        game.AssertAgreesWithServer();
        Assert.Single(stage.Line.Sent<SpectateGameReq>());
        Assert.Empty(stage.Errors);
    }
}
