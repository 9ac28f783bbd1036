/*
 * Measures the delays of moves on a local server under load. PlayAll plays the tables and starts
 * the siege through its callback once the players are seated; half of the programs send messages,
 * the other half fetch pages. When the games are over, the shared token ends the siege, and the
 * programs' counts are added up.
 */
using DataMainServer.Leaderboards;
using LocalServer;
using LocalServer.Tests;
using NetworkClient.MainServer;

namespace Bench;

/// <summary>How long twenty players wait for a move while sixty programs send messages and fetch pages without end.</summary>
internal sealed class SiegeMeasurement : IMeasurement
{
    private const int Tables = 10, Turns = 30, Programs = 60;

    public string Name => "siege";

    public IEnumerable<Figure> Measure()
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            // Port 0 lets the system choose a free one, so clients must take the address from the
            // host. The host is disposed at the end of the try block, before its folder is
            // deleted.
            using var host = new ServerHost(folder.FullName, new ServerOptions(), new Uri("ws://127.0.0.1:0"));
            using var end = new CancellationTokenSource();
            List<Task<int>> siege = [];
            // Odd numbers fetch and even ones send, 30 each. A sender blocks its thread, so it
            // gets one of its own instead of holding one of the pool's.
            var delays = CrowdMeasurement.PlayAll(host.Address, Tables, Turns, whenSeated: () => siege.AddRange(
                Enumerable.Range(0, Programs).Select(i => i % 2 > 0 ? Fetch(host.Address, end.Token)
                    : Task.Factory.StartNew(() => SendWithoutEnd(host.Address, end.Token), TaskCreationOptions.LongRunning))));
            end.Cancel();
            // Waits for each program to finish its round. If one has failed, its exception
            // surfaces here.
            int requests = siege.Sum(program => program.Result);
            // Relies on delays in ascending order: of 600, the last is the longest, and index 594
            // marks the 99 %.
            var figure = $"{delays[^1]:N0} ms, 99 of 100 within {delays[delays.Count * 99 / 100]:N1} ms; {requests:N0} requests";
            return [new("the longest wait for a move under siege", figure, "250 ms", delays[^1] < 250)];
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    /// <returns>How many messages.</returns>
    private static int SendWithoutEnd(Uri server, CancellationToken end)
    {
        using var player = RealPlayer.SignIn(server);
        var (lists, games) = (new ServiceLeaderboardsService(player.Main.Calls), new ServiceSpectationService(player.Main.Calls));
        int count = 0;
        for (; !end.IsCancellationRequested; count += 2)
        {
            player.Main.Ask(lists.GetLeaderboards(new() { Id = LeaderboardId.ALLTIME_COINS, TopCount = 100 }));
            player.Main.Ask(games.GetGamesToSpectate(new() { GameCount = 32 }));
        }
        return count;
    }

    /// <returns>How many pages.</returns>
    private static async Task<int> Fetch(Uri server, CancellationToken end)
    {
        using var web = new HttpClient(new SocketsHttpHandler { UseProxy = false }) { BaseAddress = new($"http://{server.Authority}") };
        int count = 0;
        // The token is looked at only between pages. A page under way is completed, so that the
        // end of the siege doesn't throw and the count is returned.
        for (; !end.IsCancellationRequested; count++) await web.GetByteArrayAsync(count % 2 == 0 ? "/rules" : "/bundles/Desktop/city3", CancellationToken.None);
        return count;
    }
}
