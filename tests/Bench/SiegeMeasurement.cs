using DataMainServer.Auth;
using DataMainServer.Leaderboards;
using DataMainServer.Spectation;
using DataMainServer.User;
using LocalServer;
using LocalServer.Tests;
using WireRecords;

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
            using var host = new ServerHost(folder.FullName, new ServerOptions(), new Uri("ws://127.0.0.1:0"));
            using var end = new CancellationTokenSource();
            List<Task<int>> siege = [];
            var delays = CrowdMeasurement.PlayAll(host.Address, Tables, Turns, whenSeated: () => siege.AddRange(
                Enumerable.Range(0, Programs).Select(i => i % 2 == 0 ? Task.Run(() => SendWithoutEnd(host.Address, end.Token)) : Fetch(host.Address, end.Token))));
            end.Cancel();
            int requests = siege.Sum(program => program.Result);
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
        using var line = new RealLine();
        line.Open(new Uri(server, Addresses.MainPath));
        string token = Records.Read<NewGuestRes>(Ask(line, new NewGuestReq())!).AuthToken!;
        Ask(line, new AuthenticateReq { AuthToken = token });
        int count = 0;
        for (; !end.IsCancellationRequested; count++)
        {
            Ask(line, (count % 3) switch
            {
                0 => new GetLeaderboardsReq { Id = LeaderboardId.ALLTIME_COINS, TopCount = 100 },
                1 => new GetGamesToSpectateReq { GameCount = 32 },
                _ => new GetSelfUserRepReq(),
            });
        }
        return count;
    }

    /// <returns>How many pages.</returns>
    private static async Task<int> Fetch(Uri server, CancellationToken end)
    {
        using var web = new HttpClient(new SocketsHttpHandler { UseProxy = false }) { BaseAddress = new($"http://{server.Authority}") };
        int count = 0;
        for (; !end.IsCancellationRequested; count++) await web.GetByteArrayAsync(count % 2 == 0 ? "/rules" : "/bundles/Desktop/city3", CancellationToken.None);
        return count;
    }

    private static byte[]? Ask(RealLine line, TBase request) => line.AskBare(Messages.Of(request.GetType()).Id, request);
}
