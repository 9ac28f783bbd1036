/*
 * Plays a session against a local test server and saves two pictures on the way: the menu, and a
 * game in progress. The start time, the account's values and the dice are fixed. The test fails if
 * the stage has recorded an error by the end.
 */
using DataMainServer.GameEvents;
using Engine;
using Externals;
using LocalServer;
using LocalServer.Tests;

namespace Tests.Stage;

/// <summary>The README's pictures, docs/menu.jpg and docs/table.jpg, are these two.</summary>
public sealed class FrontPageTests
{
    private static readonly DateTime Evening = new(2026, 7, 8, 18, 0, 0, DateTimeKind.Utc);

    [Fact]
    public async Task An_evening_in_the_menu_and_at_a_table()
    {
        await Materials.Prepare();
        using var stage = new OnlineStage(level: 24, coins: 48_250, charges: 120, server: new TestServer(lively: true, start: Evening), prepare: static (server, me) =>
        {
            server.Do((Accounts accounts) => accounts.Change(me.Id, static account => account with { Name = "Marina", Country = "GR" }));
            server.Begin(GameEventId.SPINNING_FRENZY);
            server.Begin(GameEventId.HOT_BOARD);
        });
        var dialogs = stage.Get<DialogManager>();
        stage.Settle();
        // Closing one dialog can bring the next to the front, so the loop settles and looks again
        // until none is left.
        while (dialogs.ForemostDialog is { } dialog)
        {
            dialog.CloseDialog();
            stage.Settle();
        }
        stage.Save("gallery/front-page/menu");

        var game = OnlineGame.Begin(stage, new TableSetup { Dice = [3, 1, 6, 4, 5, 3, 6, 1, 4, 2, 6, 5, 3, 2] }, "room7").RunUntilRunning();
        for (int turn = 0; turn < 3; turn++) game.PlayTurn();
        // The button has to be on show before it can be touched.
        game.RunUntilSeen("Roll", seconds: 60);
        stage.Touch("Roll");
        stage.Run(2.5);
        game.Player.Move();
        stage.Run(1);
        stage.Save("gallery/front-page/table");
        Assert.Empty(stage.Errors);
    }
}
