/*
 * Checks how long a client waits before it connects again, and which socket and web addresses are
 * made from a server's root. Time passes by setting Clock.Now, so no case sleeps.
 */
namespace Game.Tests;

public sealed class ReconnectTests : LibraryTest
{
    /// <summary>
    /// An announced 30 falls by a fifth, 6, at each call until it rests at 1. 500 is held at 120,
    /// and NaN gives 1. The announcement counts for less than 300 seconds: at 299 it still gives
    /// 30, at 300 the wait is 0.
    /// </summary>
    [Theory]
    [InlineData(30, 0, "30 24 18 12 6 1 1"), InlineData(0, 0, "1 1"), InlineData(500, 0, "120 120"), InlineData(double.NaN, 0, "1")]
    [InlineData(30, 299, "30 24"), InlineData(30, 300, "0 0")]
    public void A_server_that_announced_its_restart_gets_its_time_and_then_less_and_less(double delay, int secondsAgo, string expected)
    {
        var waits = new ReconnectWaits();
        waits.ExpectRestart(delay);
        Clock.Now += TimeSpan.FromSeconds(secondsAgo);
        // Next is called once for each expected word, so the length of the string sets the number
        // of calls.
        Assert.Equal(expected, string.Join(' ', expected.Split(' ').Select(_ => MathF.Round(waits.Next(allEndpointsFailed: false)))));
        waits.ForgetRestart();
        Assert.Equal(0, waits.Next(allEndpointsFailed: false));
        Assert.InRange(waits.Next(allEndpointsFailed: true), 1.5f, 3);
    }

    /// <summary>
    /// Loopback hosts may keep ws and http; another host needs wss or gets null for both. The
    /// root's own path and a default port are dropped.
    /// </summary>
    [Theory]
    [InlineData("ws://127.0.0.1:5002", "ws://127.0.0.1:5002/a", "http://127.0.0.1:5002/a")]
    [InlineData("http://localhost:80/websocketMS", "ws://localhost/a", "http://localhost/a")]
    [InlineData("wss://play.example.org", "wss://play.example.org/a", "https://play.example.org/a")]
    [InlineData("ws://192.168.1.7:5002", null, null)]
    [InlineData("file:///tmp", null, null)]
    public void Only_this_machine_is_spoken_to_without_encryption(string root, string? socket, string? web)
    {
        var server = new ServerAddress(new Uri(root));
        Assert.Equal((socket, web), (server.Socket("a"), server.Web("/a")));
    }

    /// <summary>Without a key, another server may have given the address under which the table was saved.</summary>
    [Theory]
    [InlineData("wss://192.168.1.30:5002/#key", "wss://192.168.1.30:5002/tables")]
    [InlineData("wss://play.example.org", "wss://192.168.1.20:5002/tables")]
    public void A_server_that_is_known_by_its_key_still_has_the_table_at_another_address(string root, string present) =>
        Assert.Equal(present, new ServerAddress(new Uri(root)).Present("wss://192.168.1.20:5002/tables"));
}
