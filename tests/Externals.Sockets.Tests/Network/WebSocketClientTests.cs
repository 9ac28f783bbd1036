/*
 * Runs the WebSocket client against real servers and sockets on this machine, from the handshake
 * to the farewell. A test starts a SocketServer or a bare TcpListener, opens a SocketBench on its
 * address and reads the callbacks one at a time with Listen. The cases cover message lengths,
 * compression, encryption, refusals, silence and certificates.
 */
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using Microsoft.AspNetCore.Http;

namespace Externals.Sockets.Tests;

public sealed class WebSocketClientTests
{
    /// <summary>
    /// 125 and 126, and 65535 and 65536, lie on both sides of the points where a frame's length
    /// field grows. The short 300 after the million shows that a long message leaves nothing
    /// behind.
    /// </summary>
    private static readonly int[] Lengths = [0, 1, 125, 126, 255, 256, 5000, 65535, 65536, 1_000_000, 300];

    [Theory]
    [InlineData("plain")]
    [InlineData("encrypted")]
    [InlineData("compressed")]
    [InlineData("each compressed alone")]
    public void Messages_of_all_lengths_arrive_whole(string manner)
    {
        var certificate = manner == "encrypted" ? TestCertificate.For(IPAddress.Loopback) : null;
        // "each compressed alone" contains both words, so it turns compression on, makes the
        // server forget its window after a message and shrinks that window to 9 bits. "encrypted"
        // contains neither.
        using var server = new SocketServer(SocketServer.Echo, certificate, new WebSocketAcceptContext
        {
            DangerousEnableCompression = manner.Contains("compressed"),
            DisableServerContextTakeover = manner.Contains("alone"),
            ServerMaxWindowBits = manner.Contains("alone") ? 9 : 15,
        });
        var bench = new SocketBench(server.Address, certificate is null ? null : TestCertificate.Trust(certificate));
        Assert.Equal("open", bench.Listen());
        foreach (var length in Lengths)
        {
            // Half of it can be compressed.
            var message = new byte[length];
            // Seeded with the length, so a failure can be repeated with the same bytes.
            new Random(length).NextBytes(message.AsSpan(length / 2));
            bench.Client.Send(message);
            Assert.Equal(message, bench.NextMessage());
        }
        // While a long one comes, no pong can, and on a slow line that takes longer than the player's game waits for one.
        Assert.Contains("pong", bench.Heard);
        bench.Client.SendPing();
        Assert.Equal("pong", bench.Listen());
        bench.Client.Close();
        // Sending after Close does no harm: the message is dropped, and the next thing heard is
        // still the farewell.
        bench.Client.Send([1]);
        Assert.Equal("closed 1000 Bye!", bench.Listen());
    }

    [Fact]
    public void What_the_server_says_at_the_end_is_passed_on()
    {
        using var polite = new SocketServer(socket => socket.CloseAsync(WebSocketCloseStatus.EndpointUnavailable, "restart", default));
        var bench = new SocketBench(polite.Address);
        Assert.Equal("open", bench.Listen());
        Assert.Equal("closed 1001 restart", bench.Listen());

        using var rude = new SocketServer(async socket =>
        {
            // Waiting for a message first makes sure that the client is open before the connection
            // breaks without a close frame.
            await socket.ReceiveAsync(new byte[1], default);
            socket.Abort();
        });
        bench = new SocketBench(rude.Address);
        Assert.Equal("open", bench.Listen());
        bench.Client.Send([1]);
        Assert.StartsWith("error ", bench.Listen());
    }

    [Fact]
    public void A_server_that_declines_is_an_error()
    {
        using var server = new SocketServer(SocketServer.Echo);
        var bench = new SocketBench(server.Address.Replace("/socket", "/closed"));
        Assert.Equal("error The server refused the WebSocket with status 403.", bench.Listen());

        // Started only to be given a free port. Once it is stopped, nobody listens there, and the
        // connection is refused.
        using var nobody = new TcpListener(IPAddress.Loopback, 0);
        nobody.Start();
        var address = $"ws://{nobody.LocalEndpoint}/";
        nobody.Stop();
        Assert.StartsWith("error Connection refused", new SocketBench(address).Listen());
    }

    /// <summary>
    /// The listener never accepts, but the system still completes the TCP connection. With "ws" the
    /// client is thus connected and its request runs into the 0.1 seconds. With "wss" the TLS
    /// handshake still belongs to connecting, so ConnectTimeout is the limit that strikes.
    /// </summary>
    [Theory]
    [InlineData("ws", 60, "error The server doesn't answer the handshake in time.")]
    [InlineData("wss", 0.1, "error The server can't be reached in time.")]
    public void A_server_that_stays_silent_is_given_up(string scheme, double timeout, string expected)
    {
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        Assert.Equal(expected, new SocketBench($"{scheme}://{silent.LocalEndpoint}/", timeout: timeout, timeoutOfRequest: 0.1).Listen());

        // Both limits are 60 seconds here, so the farewell comes from Close and not from a
        // timeout, although the server never said a word.
        var closedEarly = new SocketBench($"{scheme}://{silent.LocalEndpoint}/", timeout: 60);
        closedEarly.Client.Close();
        Assert.Equal("closed 1000 Bye!", closedEarly.Listen());
    }

    [Fact]
    public void Only_a_trusted_certificate_for_this_host_will_do()
    {
        // This certificate has the right address but no trust, and the one below has trust but
        // another address. One flaw at a time shows that both checks are made.
        var rightHost = TestCertificate.For(IPAddress.Loopback);
        using var server = new SocketServer(SocketServer.Echo, rightHost);
        Assert.Equal("error The server has no certificate that this computer trusts.", new SocketBench(server.Address).Listen());

        var wrongHost = TestCertificate.For(IPAddress.Parse("192.0.2.1"));
        using var impostor = new SocketServer(SocketServer.Echo, wrongHost);
        Assert.Equal("error The server's certificate is for another name.", new SocketBench(impostor.Address, TestCertificate.Trust(wrongHost)).Listen());
    }
}
