namespace Game.Tests;

public sealed class ReconnectTests : LibraryTest
{
    [Theory]
    [InlineData(30, 0, "30 24 18 12 6 1 1"), InlineData(0, 0, "1 1"), InlineData(500, 0, "120 120"), InlineData(double.NaN, 0, "1")]
    [InlineData(30, 299, "30 24"), InlineData(30, 300, "0 0")]
    public void A_server_that_announced_its_restart_gets_its_time_and_then_less_and_less(double delay, int secondsAgo, string expected)
    {
        var waits = new ReconnectWaits();
        waits.ExpectRestart(delay);
        Clock.Now += TimeSpan.FromSeconds(secondsAgo);
        Assert.Equal(expected, string.Join(' ', expected.Split(' ').Select(_ => MathF.Round(waits.Next(allEndpointsFailed: false)))));
        waits.ForgetRestart();
        Assert.Equal(0, waits.Next(allEndpointsFailed: false));
        Assert.InRange(waits.Next(allEndpointsFailed: true), 1.5f, 3);
    }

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

    [Theory]
    [InlineData("ws://127.0.0.1:5002", "ws://127.0.0.1:5002/tables", true)]
    [InlineData("wss://play.example.org", "wss://play.example.org:443/tables", true)]
    [InlineData("wss://play.example.org", "wss://play.example.org:5002/tables", false)]
    [InlineData("wss://play.example.org", "ws://play.example.org/tables", false)]
    [InlineData("wss://play.example.org", "wss://play.example.org@evil.example/tables", false)]
    [InlineData("wss://play.example.org", "wss://evil.example/play.example.org", false)]
    public void Only_the_server_itself_learns_who_comes(string root, string address, bool isAtIt) =>
        Assert.Equal(isAtIt, new ServerAddress(new Uri(root)).IsAt(new Uri(address)));

    /// <summary>Whoever listened there next had the key of the account, as long as the window stood.</summary>
    [Fact]
    public void Once_the_players_own_server_has_ended_nobody_at_its_address_learns_who_comes()
    {
        Uri address = new("ws://127.0.0.1:5002"), somebodyElses = new("ws://127.0.0.1:5003");
        Uri? own = address;
        var home = new ServerAddress(Task.FromResult(address)) { FindOwn = () => own };
        var foundLater = new ServerAddress(address) { FindOwn = () => own };
        var abroad = new ServerAddress(somebodyElses) { FindOwn = () => own };
        Assert.Equal((true, false), (foundLater.FindOwnAfterAll()?.IsOwn, abroad.FindOwnAfterAll() is not null));
        Assert.Equal((true, true, true), Learns());
        foreach (var now in (Uri?[])[null, new("ws://127.0.0.2:5002")])
        {
            own = now;
            Assert.Equal((false, false, true), Learns());
        }

        (bool, bool, bool) Learns() => (home.IsAt(address), foundLater.IsAt(address), abroad.IsAt(somebodyElses));
    }

    /// <summary>The player is 1000. Each word is a visit: who runs the server, and whether he is trusted.</summary>
    [Theory]
    [InlineData("1000+ 7- 0+ 7- 1000+")]
    [InlineData("0+ 7-")]
    [InlineData("1001+ 7- 1000+ 7- 1001+")]
    public void A_server_on_this_machine_is_known_by_the_user_who_runs_it(string visits)
    {
        GameInitialize.InitializeZuvoPlayerPrefs();
        Uri address = new("ws://127.0.0.1:5002"), other = new("ws://127.0.0.1:5003");
        foreach (string visit in visits.Split(' '))
        {
            var server = new ServerUser(new ServerAddress(address));
            Assert.True(server.IsTrusted(other, "7", "1000"));
            Assert.Equal(visit[^1] == '+', server.IsTrusted(address, visit[..^1], "1000"));
            Frames(2);
        }
    }
}
