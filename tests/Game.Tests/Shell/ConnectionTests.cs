/*
 * Checks connections to game servers against a real local socket server, and the clock that
 * follows the main server. Connect hangs recorders on a connection and gathers their words in
 * told, so the tests compare the exact order of events. Sockets work beside the frames, so the
 * tests run frames until a state is reached instead of counting them. The clock tests need no
 * socket and push time messages through the scripted server.
 */
using DataMainServer.System;
using Externals.Sockets.Tests;
using LocalServer;

namespace Game.Tests;

public sealed class ConnectionTests : ServerTest
{
    private readonly List<string> told = [];

    /// <summary>
    /// It has to exist before a connection hands its events over to the frames.
    /// </summary>
    public ConnectionTests() => MainThreadDeferer.InitializeInstance();

    [Theory]
    [InlineData(true, "connected True", "done True", "connected False")]
    [InlineData(false, "connected True", "done True", "dropped", "connected False")]
    public void A_table_hears_whether_it_has_left_the_server_or_lost_it(bool leaves, params string[] expected)
    {
        var hangUp = new TaskCompletionSource();
        // The handler ends either when the test sets hangUp, which the client sees as a loss, or
        // when the client leaves.
        using var server = new SocketServer(socket => Task.WhenAny(hangUp.Task, SocketServer.Listen(socket)));
        var connection = Connect(server.Address);
        FramesUntil(() => connection.IsConnected);
        if (leaves) connection.Disconnect();
        else hangUp.SetResult();
        FramesUntil(() => !connection.IsConnected);
        // Both ways end with "connected False", but only a loss is told as "dropped" before it.
        Assert.Equal(expected, told);
    }

    [Theory]
    [InlineData("ws://127.0.0.1:1/socket"), InlineData("no address"), InlineData("file:///etc/passwd")]
    public void Who_cannot_connect_is_told_so_once(string address)
    {
        Connect(address);
        FramesUntil(() => told.Count > 1);
        // More frames pass after the second message, so that a repeated one would be noticed.
        Frames(5);
        Assert.Equal(["connected False", "done False"], told);
    }

    [Fact]
    public void A_connection_that_is_removed_ends_without_a_word()
    {
        var ended = new TaskCompletionSource();
        // The server signals when its listening ends, which proves that removal really closes the
        // socket.
        using var server = new SocketServer(socket => SocketServer.Listen(socket).ContinueWith(_ => ended.SetResult()));
        var connection = Connect(server.Address);
        FramesUntil(() => connection.IsConnected);
        Project.Resolve<GameServerConnectionManager>().RemoveConnection(connection);
        FramesUntil(() => ended.Task.IsCompleted);
        // Unlike Disconnect, removal tells no "connected False".
        Assert.Equal(["connected True", "done True"], told);
    }

    /// <summary>
    /// The first number is the expected lead, the rest are the leads sent. After 5000, a lead of
    /// 4900 is accepted and 5200 ignored; -3000 replaces 4000, as only the distance from zero
    /// counts. A lead of 40 is taken as none, and 2000 can't raise it afterwards.
    /// </summary>
    [Theory]
    [InlineData(5000, 5000)]
    [InlineData(4900, 5000, 4900, 5200)]
    [InlineData(-3000, 4000, -3000)]
    [InlineData(0, 40, 2000)]
    public void The_servers_clock_is_learnt_once_and_then_only_comes_closer(int expected, params int[] aheadMilliseconds)
    {
        var clock = Project.Resolve<ClientServerUtcTimeCorrector>();
        foreach (int ahead in aheadMilliseconds) TellTime(ahead);
        Assert.Equal(Clock.Now.AddMilliseconds(expected), clock.NowServerTime);
        Assert.Equal(clock.NowServerTime, TimeGetter.UtcNow);
    }

    /// <summary>So much ahead when the message, which travels 30 ms, has arrived.</summary>
    private void TellTime(int aheadMilliseconds)
    {
        // The message carries 30 ms less than the lead, and the corrector has to add them: for
        // 5000 it says 4970.
        Server.PushServerUtcTime(new ServerUtcTimeEvt { ServerUtcTimeTicks = Clock.Now.AddMilliseconds(aheadMilliseconds - 30).Ticks });
        Frames(2);
    }

    private GameServerConnection Connect(string address)
    {
        var connection = Project.Resolve<GameServerConnectionManager>().CreateConnection();
        // The listeners are added before Connect, so that no early event is missed.
        connection.OnConnectionStateChanged += isConnected => told.Add($"connected {isConnected}");
        connection.OnUnexpectedDisconnection += () => told.Add("dropped");
        connection.Connect(address, isOpen => told.Add($"done {isOpen}"));
        return connection;
    }
}
