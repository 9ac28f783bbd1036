/*
 * Starts a real server host with its own certificate in a temporary folder and lets a staged game
 * join it over a secure address. The key is the certificate's fingerprint and travels as the
 * fragment of the address. Recognize turns such an address into the ServerAddress the game starts
 * with, and KnownServers recalls a key seen earlier when the fragment is missing. Host and network
 * run in real time, so waiting goes through RunUntil here.
 */
using System.Diagnostics;
using System.Security.Cryptography.X509Certificates;
using Engine;
using Game;
using LocalServer;
using Zuvo.Localization;

namespace Tests.Stage;

/// <summary>A server that lets other computers in, and the address with which a friend joins.</summary>
public sealed class OpenServerTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("open-server-").FullName;
    private readonly ServerHost host;
    private readonly string key;

    public OpenServerTests()
    {
        string certificate = OwnCertificate.In(folder);
        key = ServerKeys.FingerprintOf(X509CertificateLoader.LoadCertificateFromFile(certificate));
        // Port 0 lets the system choose a free port, so the tests take the real address from
        // host.Address.
        host = new ServerHost(folder, new ServerOptions { ResidentsHaveHabits = false }, new Uri("wss://127.0.0.1:0"), certificate);
    }

    public void Dispose()
    {
        // The host works in this folder, so it has to stop before the folder is deleted.
        host.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task With_its_key_a_friend_gets_in_and_gets_its_pictures_and_from_then_on_without()
    {
        using var stage = new Stage(world => GameProgram.Start(world, Recognize("#" + key)));
        RunUntil(stage, () => stage.Services.Resolve<MainServerConnection>().IsAuthenticated);
        var server = stage.Services.Resolve<ServerAddress>();
        Assert.True((await HttpFetcher.Send(new(server.Web("adverts/voyage.png")!) { KeepAlive = false })).IsSuccess);
        // No key is given this time, so an equal Mark means that the first visit stored it.
        Assert.Equal(server.Mark, Recognize("").Mark);
    }

    /// <summary>He has been there before, and now types the key wrongly; the next time he types none.</summary>
    [Fact]
    public async Task A_server_with_another_key_is_refused_and_the_player_reads_why_and_the_right_one_stays_known()
    {
        using var stage = new Stage(world =>
        {
            // Has to come before the game starts, so that the right key is already known when the
            // wrong one is presented.
            KnownServers.Remember(new Uri(host.Address, "#" + key));
            // As long as the real key, so it is refused for its value and not for its length.
            GameProgram.Start(world, Recognize("#" + new string('A', key.Length)));
        });
        stage.Tap(LocText.OK_BUTTON);
        string reason = Translator.T(LocKey.SERVER_KEY_IS_ANOTHER, host.Address.GetLeftPart(UriPartial.Authority));
        RunUntil(stage, () => stage.See(reason) is not null);
        stage.Save("gallery/shell/server-with-another-key");
        Assert.False(stage.Services.Resolve<MainServerConnection>().IsConnected);

        var server = Recognize("");
        // The refused key must not have replaced the remembered one.
        Assert.EndsWith(key, server.Mark);
        Assert.True((await HttpFetcher.Send(new(server.Web("adverts/voyage.png")!) { KeepAlive = false })).IsSuccess);
    }

    private static void RunUntil(Stage stage, Func<bool> isThere)
    {
        // The server is a real one, and so is its time.
        for (var patience = Stopwatch.StartNew(); !isThere() && patience.Elapsed < TimeSpan.FromMinutes(1); Thread.Yield()) stage.Run(Stage.FrameTime);
        // The loop also ends after a minute without success, and this turns that into a failure.
        Assert.True(isThere());
    }

    private ServerAddress Recognize(string end) =>
        new(KnownServers.Recognize(new Uri(host.Address, end))) { Given = host.Address.GetLeftPart(UriPartial.Authority) };
}
