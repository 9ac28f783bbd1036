using DataGameServer;
using Game;
using LocalServer;

namespace Tests.Stage;

/// <summary>A table of somebody who has changed his server.</summary>
public sealed class FalseTableTests
{
    private static readonly Action<DataGameServer.GameState>[] Impossible =
    [
        static state => state.ActivePlayer = null,
        static state => state.ActivePlayer!.SeatId = 5,
        static state => state.ActivePlayer!.DiceRoll = [.. Enumerable.Repeat(0, 10_000)],
        static state => state.ActivePlayer!.DiceRoll = [7, 1],
        static state => state.ActivePlayer!.DiceRoll = [],
        static state => state.ActivePlayer!.ConsumedDiceRolls = [3, 3],
        static state => state.ActivePlayer = new() { ScheduledDiceRoll = [-70, 9] },
        static state => state.BoardSeat0!.BoardCheckers![40] = 1,
        static state => state.BoardSeat1!.BarCheckers = 127,
        static state => state.ActiveDoublingRequest = new() { RequesterSeatId = 1, RequestedSecondsAgo = double.PositiveInfinity },
        static state => state.ActiveDoublingRequest = new() { RequesterSeatId = 1, RequestedSecondsAgo = double.NaN },
        static state => state.LastDoublingRequesterSeatId = 9,
        static state => state.DataStructCreationTimeTicksUtc = -1,
        static state => state.RunningState = GameRunningState.DONE,
        static state => (state.RunningState, state.WinState) = (GameRunningState.DONE, new() { GameWonEvt = new() { SeatId = 7 } }),
    ];

    [Fact]
    public void What_no_game_reaches_is_refused_and_never_comes_back()
    {
        using var stage = new OnlineStage();
        var game = OnlineGame.Begin(stage, new TableSetup { Dice = [3, 1] }, opponent: stage.Server.NewPlayer()).RunUntilRunning();
        foreach (var change in Impossible)
        {
            Forge(change);
            ConnectFailReason? failure = null;
            stage.Get<GameLauncher>().Reconnect(reason => failure = reason);
            stage.RunUntil(() => failure is not null, "refusal");
            Assert.Equal(ConnectFailReason.JOIN_RETURNED_FALSE, failure);
        }

        Forge(Impossible[^1]);
        stage.RestartGame();
        stage.RunUntilMenu();
        Assert.False(stage.Get<NetworkGameDataProvider>().HasRestorationData());
        Assert.Empty(stage.Errors);

        void Forge(Action<DataGameServer.GameState> change)
        {
            var state = stage.Server.Do((Audience audience) => game.Table.SnapshotFor(game.Table.SeatOf(stage.UserId), audience));
            change(state);
            stage.Line.AnswerNext<JoinGameReq>(new JoinGameRes { Success = true, GameState = state });
        }
    }

    /// <summary>To look for the moves of so many dice took all memory.</summary>
    [Theory]
    [InlineData(1, 10_000), InlineData(1000, 2)]
    public void An_opening_throw_of_many_dice_leads_back_to_the_table(int throws, int dice)
    {
        using var stage = new OnlineStage();
        var game = OnlineGame.Begin(stage, new TableSetup { Dice = [3, 1] }, opponent: stage.Server.NewPlayer(), isOpponentReady: false);
        var former = game.Controller;
        stage.Server.Do((Audience audience) => audience.Everyone(game.Table).PushStartGame(
            new() { Rolls = [.. Enumerable.Repeat(new StartGameRoll { Dice = [.. Enumerable.Repeat(1, dice)] }, throws)] }));
        game.RunUntilAnother(former);
        game.Opponent.Ready();
        game.RunUntilRunning().AssertAgreesWithServer();
        Assert.Empty(stage.Errors);
    }
}
