/*
 * Runs a real ServerHost on a local port and loads it from one address, while PlayATurn lets two
 * friends play from another. A flood passes when the friends finish their turn during it. The
 * limits are also tried directly on RateLimits, without a network. Each test has its own host and
 * folder, and Dispose checks that no fault was logged.
 */
using System.Net;
using System.Net.Sockets;
using DataGameServer;
using DataMainServer.Leaderboards;
using WireRecords;

namespace LocalServer.Tests;

/// <summary>A program does one thing without end, and two friends at another address play on.</summary>
public sealed class FloodTests : IDisposable
{
    /// <summary>
    /// Another loopback address than the friends use, so limits kept by address tell the two sides
    /// apart.
    /// </summary>
    private const string Program = "127.0.0.2";

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("flood-");
    private readonly List<string> faults = [];
    private readonly ServerHost host;

    /// <summary>
    /// Port 0 lets the system choose a free port, and the tests read the real one from
    /// host.Address.
    /// </summary>
    public FloodTests() => host = new ServerHost(
        folder.FullName, new ServerOptions { Log = new(_ => { }, faults.Add), ResidentsHaveHabits = false }, new Uri("ws://127.0.0.1:0"));

    public void Dispose()
    {
        // The host stops before its folder is deleted, and the faults are looked at last, so those
        // from stopping count too.
        host.Dispose();
        folder.Delete(recursive: true);
        Assert.Empty(faults);
    }

    [Fact]
    public void Of_three_thousand_silent_connections_a_thousand_stay_and_friends_play()
    {
        List<Socket> silent = [];
        for (int i = 0; i < 3000; i++)
        {
            silent.Add(new Socket(SocketType.Stream, ProtocolType.Tcp));
            // Binding before connecting sets the address from which the server sees the connection
            // come.
            silent[i].Bind(new IPEndPoint(IPAddress.Parse(Program), 0));
            silent[i].Connect(IPAddress.Loopback, host.Address.Port);
        }
        PlayATurn();
        // The sockets send nothing and expect nothing, so one that polls as readable has been
        // closed by the server. Of 3000, at least 2000 must be.
        Assert.True(SpinWait.SpinUntil(() => silent.Count(one => one.Poll(0, SelectMode.SelectRead)) >= 2000, TimeSpan.FromSeconds(30)));
        silent.ForEach(one => one.Dispose());
    }

    [Fact]
    public void Connections_that_ask_and_never_read_keep_no_friends_from_playing()
    {
        var deaf = Enumerable.Range(0, 10).Select(_ => RealPlayer.SignIn(host.Address, Program)).ToList();
        // Nobody reads these answers, so they pile up on the way to the client.
        foreach (var player in deaf)
            SendWithoutEnd(player.Main, new GetLeaderboardsReq { Id = LeaderboardId.ALLTIME_COINS, TopCount = 100 });
        PlayATurn();
        deaf.ForEach(player => player.Dispose());
    }

    [Fact]
    public void Moves_and_chat_without_end_keep_no_friends_from_playing()
    {
        // Here the flood comes from inside a game: both players of one table send on it without a
        // pause.
        var (starter, other, _) = RealPlayer.Meet(host.Address, Program);
        SendWithoutEnd(starter.Table, new DiceRolledMsg());
        SendWithoutEnd(other.Table, new SendChatMessageReq { Message = new() { MessageType = ChatMessageType.PREDEFINED_TEXT, Data = "hello" } });
        PlayATurn();
        starter.Dispose();
        other.Dispose();
    }

    [Fact]
    public void Beyond_so_many_messages_at_once_a_client_waits_and_nobody_else_does()
    {
        using var limits = new RateLimits(sharesAddress: false);
        for (int i = 0; i < Limits.Messages.InARow; i++) Assert.True(limits.WaitForTurn(Limits.Messages, "program").IsCompleted);
        // Turns come back as time passes, so the very next message may still get through. It is
        // enough that one of the next hundred has to wait.
        Assert.Contains(Enumerable.Range(0, 100), _ => !limits.WaitForTurn(Limits.Messages, "program").IsCompleted);
        Assert.True(limits.WaitForTurn(Limits.Messages, "friend").IsCompleted);
    }

    /// <summary>Each sends one or two messages until he is signed in, and one to join his table. A client gives up after ten seconds.</summary>
    [Fact]
    public void After_a_restart_five_hundred_players_at_one_address_sign_in_at_once()
    {
        using var limits = new RateLimits(sharesAddress: false);
        // Two messages for the sign-in and one for the table make three for each of 500 players,
        // 1500 in all, and none may wait.
        Assert.All(Enumerable.Range(0, 3 * 500), _ => Assert.True(limits.WaitForTurn(Limits.MessagesBeforeSignIn, "school").IsCompleted));
    }

    /// <summary>
    /// An IPv4 address written as IPv6 counts as the plain one. Of a real IPv6 address only the
    /// first 64 bits count, so a household's devices share one limit.
    /// </summary>
    [Theory]
    [InlineData("192.0.2.7", "192.0.2.7")]
    [InlineData("::ffff:192.0.2.7", "192.0.2.7")]
    [InlineData("2001:db8:1:2:3:4:5:6", "2001:db8:1:2::")]
    public void A_household_is_one_address(string client, string address) => Assert.Equal(address, RateLimits.AddressOf(IPAddress.Parse(client)));

    /// <summary>
    /// Nobody awaits the task. It goes on beside the test until the line can no longer be written
    /// to.
    /// </summary>
    private static void SendWithoutEnd(RealLine line, TBase message) => Task.Run(() =>
    {
        var (id, isCall) = (Messages.Of(message.GetType()).Id, Messages.Of(message.GetType()).IsCall);
        // A call carries three more bytes before its record than a one-way message does.
        byte[] header = isCall ? [0, 0, 0] : [];
        while (line.CanWrite) line.Write(id, [.. header, .. message.ToBytes()]);
    });

    private void PlayATurn()
    {
        var (starter, other, roll) = RealPlayer.Meet(host.Address);
        // The other player must receive each move before the next is made, so the turn ends only
        // if the server keeps passing moves on.
        foreach (var move in starter.Think(roll))
        {
            starter.Play(move);
            other.Table.Next<TableMove>();
        }
        starter.HandOver(other);
        starter.Dispose();
        other.Dispose();
    }
}
