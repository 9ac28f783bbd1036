using System.Net.Http.Json;
using System.Text.Json;
using DataMainServer.Auth;
using DataMainServer.AuthGeneratedTicket;
using DataMainServer.Leaderboards;
using DataMainServer.Spectation;
using DataMainServer.User;
using LocalServer;
using LocalServer.Tests;
using WireRecords;

namespace Bench;

/// <summary>
/// How long twenty players wait for a move while strangers from their own address do all that they can think of. The server is one of
/// this process, or that of SIEGE_SERVER, such as ws://127.0.0.1:5002.
/// </summary>
internal sealed class SiegeMeasurement : IMeasurement
{
    private const int Tables = 10, Turns = 30, Strangers = 60;

    public string Name => "siege";

    public IEnumerable<Figure> Measure()
    {
        if (Environment.GetEnvironmentVariable("SIEGE_SERVER") is { Length: > 0 } address) return [Measure(new Uri(address), longestWork: null)];
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            using var host = new ServerHost(folder.FullName, new ServerOptions(), new Uri("ws://127.0.0.1:0"));
            return [Measure(host.Address, host.TakeLongestWork)];
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    private static Figure Measure(Uri server, Func<TimeSpan>? longestWork)
    {
        using var end = new CancellationTokenSource();
        List<Task<int>> siege = [];
        var delays = CrowdMeasurement.PlayAll(server, Tables, Turns, whenSeated: () =>
        {
            longestWork?.Invoke();
            siege.AddRange(Enumerable.Range(0, Strangers)
                .Select(i => Task.Factory.StartNew(() => Attack(server, i, end.Token), TaskCreationOptions.LongRunning)));
        });
        end.Cancel();
        int requests = siege.Sum(stranger => stranger.Result);
        string work = longestWork is null ? "" : $", its longest work {longestWork().TotalMilliseconds:N0} ms";
        return new(
            "the longest wait for a move under siege",
            $"{delays[^1]:N0} ms, 99 of 100 within {delays[delays.Count * 99 / 100]:N1} ms; {requests:N0} requests{work}",
            "250 ms", delays[^1] < 250);
    }

    /// <returns>How many requests were made.</returns>
    private static int Attack(Uri server, int number, CancellationToken end)
    {
        using var web = new HttpClient(new SocketsHttpHandler { UseProxy = false }) { BaseAddress = new($"http://{server.Authority}") };
        int count = 0;
        while (!end.IsCancellationRequested)
        {
            try
            {
                if (number % 3 == 0)
                {
                    var entry = new { Name = $"Stranger {count++}", Password = "my dog likes cheese" };
                    web.PostAsJsonAsync("/test-network/enter", entry, JsonSerializerOptions.Default, end).Wait(end);
                }
                else if (number % 3 == 1)
                {
                    web.GetAsync(count++ % 2 == 0 ? "/rules" : "/bundles/Desktop/city3", end).Wait(end);
                }
                else
                {
                    count += Pester(server, end);
                }
            }
            catch (Exception)
            {
                // Sent away: he comes again.
                Thread.Sleep(10);
            }
        }
        return count;
    }

    /// <summary>Beyond the bound on guests he remains a stranger, and may only ask for more.</summary>
    private static int Pester(Uri server, CancellationToken end)
    {
        using var line = new RealLine();
        line.Open(new Uri(server, Addresses.MainPath));
        string token = "nobody's";
        if (Ask(line, new NewGuestReq()) is { } guest)
        {
            token = Records.Read<NewGuestRes>(guest).AuthToken!;
            Ask(line, new AuthenticateReq { AuthToken = token });
        }
        int count = 0;
        for (; count < 2000 && !end.IsCancellationRequested; count++)
        {
            Ask(line, (count % 6) switch
            {
                0 => new GetUserRepsOfTokensReq { AuthTokens = [.. Enumerable.Repeat(token, 100)] },
                1 => new GetLeaderboardsReq { Id = LeaderboardId.ALLTIME_COINS, TopCount = 100 },
                2 => new GetGamesToSpectateReq { GameCount = 32 },
                3 => new FindTicketReq { Code = count },
                4 => new GetSelfUserRepReq(),
                _ => new NewGuestReq(),
            });
        }
        return count;
    }

    private static byte[]? Ask(RealLine line, TBase request) => line.AskBare(Messages.Of(request.GetType()).Id, request);
}
