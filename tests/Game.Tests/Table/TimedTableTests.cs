using DataGameServer;
using DataMainServer.System;
using LocalServer;
using Zuvo.NetworkRpc;

namespace Game.Tests;

/// <summary>A table with the clocks of a game server. "Me" sits on its second seat.</summary>
public sealed class TimedTableTests : TestTable
{
    private const int MySeat = 1, Soft = 10, Hard = 60, StartBlitzTimeoutCounting = 141;

    private TestServer server = null!;
    private GameType gameType = GameType.NETWORK;
    private MatchType matchType = MatchType.BET;

    [Fact]
    public void The_server_gives_a_seat_the_time_of_its_turn_anew()
    {
        var left = new Dictionary<int, float>();
        Open(Board.BoardPreset.StartingPosition, [3, 1], before: () => Get<TimeoutMultiClock>().OnTimerUpdate += (id, soft, _) => left[id] = soft);
        Frames(40, 0.1);
        server.PushSoftTimeoutReset(new SoftTimeoutResetEvt { SeatId = 1 - MySeat });
        Frames(2, 0.01);
        Assert.Equal(Soft - 4, left[Me.ControllerId], 0.1f);
        server.PushSoftTimeoutReset(new SoftTimeoutResetEvt { SeatId = MySeat });
        Frames(2, 0.01);
        Assert.Equal(Soft, left[Me.ControllerId], 0.1f);
    }

    [Theory]
    [InlineData(GameType.NETWORK, MatchType.BLITZ_BET, true, true)]
    [InlineData(GameType.NETWORK, MatchType.BLITZ_BET, false, false)] // taken up again after a lost connection
    [InlineData(GameType.NETWORK, MatchType.BET, true, false)]
    [InlineData(GameType.SINGLE_PLAYER, MatchType.BLITZ_BET, true, false)] // the last online game was one
    public void The_server_is_told_by_its_own_clock_when_a_blitz_game_began(GameType game, MatchType match, bool isNew, bool isTold)
    {
        (gameType, matchType) = (game, match);
        var serversTime = Clock.Now.AddMinutes(3);
        Open(Board.BoardPreset.StartingPosition, [3, 1], isNew: isNew, before: () =>
        {
            var main = new TestServer(Get<MainServerConnection>().SystemService);
            main.PushServerUtcTime(new ServerUtcTimeEvt { ServerUtcTimeTicks = serversTime.AddMilliseconds(-30).Ticks });
            Frames(2, 0.01);
        });
        Me.EndTurn();
        Frames(2, 0.01);
        Assert.Equal(
            isTold ? [(StartBlitzTimeoutCounting, serversTime.Ticks)] : [],
            server.Received.Select(sent => (sent.Id, NetworkUtil.DeserializeThrift<StartBlitzTimeoutCountingMsg>(sent.Data).ClientSideCountdownStartTicksUtc)));
    }

    protected override GameLaunchSettings Prepare(Container table, GameLaunchSettings settings)
    {
        table.Bind<ZuvoRpcSocketConnectionFactory>();
        table.BindInstance(ServerAddress.None);
        ShellWing.BindNetwork(table);
        var connection = table.Resolve<GameServerConnectionManager>().CreateConnection();
        server = new TestServer(connection.GameService);
        table.BindInstance(connection);
        table.BindInstance(new NetworkGameDataProvider(new UserRepStorage()) { Data = { MatchData = new() { MatchType = matchType } } });
        table.BindInterfacesAndSelf<BlitzTimeStartRequest>();
        table.BindInterfacesAndSelf<TimeoutManager>();
        table.BindInterfacesAndSelf<TimeoutMultiClock>();
        return settings with
        {
            GameType = gameType,
            Player1 = settings.Player1 with { SeatId = MySeat },
            NetworkGameConfig = new GameConfigData { SoftTimeoutSecs = Soft, HardTimeoutSecs = Hard },
        };
    }
}
