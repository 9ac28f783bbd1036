using LocalServer;
using LocalServer.Tests;
using NetworkClient.MainServer;

namespace Bench;

/// <summary>What the server costs while a person is signed in and does nothing, and the residents go about their day.</summary>
internal sealed class IdleServerMeasurement : IMeasurement
{
    /// <summary>Until the town has made up for the games of the day so far.</summary>
    private static readonly TimeSpan Settling = TimeSpan.FromSeconds(15);

    private static readonly TimeSpan Rest = TimeSpan.FromSeconds(60), SignOfLife = TimeSpan.FromSeconds(5);

    public string Name => "idle";

    public IEnumerable<Figure> Measure()
    {
        var folder = Directory.CreateTempSubdirectory();
        double share = ShareOfACore(folder.FullName);
        folder.Delete(recursive: true);
        return [new("the server at rest", $"{share:P2} of a core", "under 1 %", share < 0.01)];
    }

    private static double ShareOfACore(string folder)
    {
        using var host = new ServerHost(folder, new ServerOptions(), new Uri("ws://127.0.0.1:0"));
        using var player = RealPlayer.SignIn(host.Address);
        var user = new ServiceUserService(player.Main.Calls);
        Stay(Settling);
        var before = Environment.CpuUsage.TotalTime;
        Stay(Rest);
        return (Environment.CpuUsage.TotalTime - before) / Rest;

        // A line that is never read answers no ping, and would be dropped.
        void Stay(TimeSpan time)
        {
            for (var passed = TimeSpan.Zero; passed < time; passed += SignOfLife)
            {
                Thread.Sleep(SignOfLife);
                player.Main.Ask(user.GetCurrentXP(new()));
            }
        }
    }
}
