using System.Runtime.InteropServices;
using System.Security.Cryptography.X509Certificates;
using Engine;
using Externals;
using Game;
using LocalServer;
using Zuvo.Localization;

namespace Desktop;

/// <summary>The server in this process: beside the window, or alone.</summary>
internal sealed class OwnServer : IServerNearby, IDisposable
{
    private static readonly TimeSpan BetweenAttempts = TimeSpan.FromSeconds(4);

    /// <summary>Of a server that another process runs. Any thread may ask, and it stays the same until the game ends.</summary>
    private static readonly Lazy<string> FolderBeside = new(static () => UsualFolder(StoredServerKind.Value == ServerKind.STAGING));

    private readonly CancellationTokenSource end = new();
    private readonly Task<ServerHost> host;
    private readonly string folder;

    /// <summary>Starts it on another thread, so that the window needn't wait.</summary>
    public OwnServer()
    {
        bool isStaging = StoredServerKind.Value == ServerKind.STAGING;
        folder = UsualFolder(isStaging);
        MailFolder = MailsIn(folder);
        host = Task.Run(() => Start(new ServerOptions { IsStaging = isStaging, MailFolder = MailFolder, KnownFolder = folder }));
        Address = AddressWhenItListens();
    }

    /// <summary>Waits as long as the server can't start.</summary>
    public Task<Uri> Address { get; }

    public string? Trouble { get; private set; }

    public string MailFolder { get; }

    public ServerAddress AsAddress => new(Address) { MailFolder = MailFolder, Nearby = this };

    /// <summary>A server that another process runs. If it is this very one, on the usual folder, it still knows the player.</summary>
    public static ServerAddress Recognize(Uri address)
    {
        var known = KnownServers.Recognize(address);
        string given = address.GetLeftPart(UriPartial.Authority);
        return IsThere(waits: true) ? new(Task.FromResult(known)) { Given = given }
            : new(known) { Given = given, IsOwnAfterAll = () => IsThere(waits: false) };

        bool IsThere(bool waits) => ServerFolder.FindServer(FolderBeside.Value, address, waits) is not null;
    }

    /// <summary>Until Ctrl+C.</summary>
    /// <returns>The program's result.</returns>
    public static int RunAlone(CommandLine asked)
    {
        var end = new TaskCompletionSource();
        void End(PosixSignalContext signal)
        {
            signal.Cancel = true;
            end.TrySetResult();
        }
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        try
        {
            var options = new ServerOptions { IsStaging = asked.IsStaging, Log = new BoundedLog(Console.Out, Console.Error).ToLog() };
            string folder = asked.Data ?? UsualFolder(asked.IsStaging);
            var listen = asked.Listen ?? (asked.IsOpen ? OpenAddress() : null);
            bool isOpen = listen?.Scheme is "wss" or "https" && asked.Certificate is null;
            string? certificate = isOpen ? OwnCertificate.In(folder) : asked.Certificate;
            using var host = new ServerHost(folder, options with { MailFolder = MailsIn(folder) }, listen, certificate);
            options.Log.Note($"Listening on {host.Address.GetLeftPart(UriPartial.Authority)}");
            if (isOpen) Console.WriteLine(Invitation(host.Address, certificate!));
            end.Task.Wait();
            return 0;
        }
        catch (StartFailure failure)
        {
            Console.Error.WriteLine(failure.Obstacle == Obstacle.FolderInUse
                ? "The game is open, or another server runs: they use the same folder. Close that first, or take another folder with --data DIR."
                : failure.Message);
            return 1;
        }
    }

    public async Task<string?> FindPlayer() => await (await host.ConfigureAwait(false)).FindOwnPlayer().ConfigureAwait(false);

    public void NotePlayer(string? token)
    {
        if (host.IsCompletedSuccessfully) host.Result.NoteOwnPlayer(token);
    }

    public void Dispose()
    {
        end.Cancel();
        Task.WaitAny(Address);
        if (host.IsCompletedSuccessfully) host.Result.Dispose();
    }

    /// <summary>Beside the game's folder, not inside: the game empties its own when an account is deleted.</summary>
    private static string UsualFolder(bool isStaging) => DataFolder.Path + (isStaging ? "-server-staging" : "-server");

    private static Uri OpenAddress() => LocalNetwork.FindAddresses() is [var first, ..]
        ? new($"wss://{first}:{ServerHost.UsualPort}")
        : throw new StartFailure("This computer is in no network.");

    /// <summary>What friends need to come in, ready to be copied.</summary>
    private static string Invitation(Uri address, string certificateFile)
    {
        using var certificate = X509CertificateLoader.LoadCertificateFromFile(certificateFile);
        string line = CommandLine.LineFor(new UriBuilder(address) { Fragment = ServerKeys.FingerprintOf(certificate) }.Uri);
        string[] others = [.. LocalNetwork.FindAddresses().Select(static one => one.ToString()).Where(one => one != address.Host)];
        string more = others.Length == 0 ? "" : $"""

            This computer is also {string.Join(", ", others)}. With --listen wss://{others[0]}:{address.Port} it is open there instead.

            """;
        return $"""

            Everybody who plays types this, here and at other computers:

                {line}
            {more}
            """;
    }

    private static string MailsIn(string folder) => Path.Combine(folder, "mail");

    private async Task<Uri> AddressWhenItListens() => (await host.ConfigureAwait(false)).Address;

    /// <summary>Whatever is in the way may go away: the disk gets room, another program ends.</summary>
    private async Task<ServerHost> Start(ServerOptions options)
    {
        string? told = null;
        while (true)
        {
            try
            {
                return new ServerHost(folder, options);
            }
            catch (Exception failure)
            {
                string reason = failure is StartFailure ? failure.Message : failure.ToString();
                if (reason != told) Console.Error.WriteLine($"{told = reason} Until it can, only games on this device are played.");
                Trouble = Translator.T(KeyOf((failure as StartFailure)?.Obstacle), folder);
            }
            await Task.Delay(BetweenAttempts, end.Token).ConfigureAwait(false);
        }
    }

    private static string KeyOf(Obstacle? obstacle) => obstacle switch
    {
        Obstacle.FullDisk => LocKey.OWN_SERVER_DISK_FULL,
        Obstacle.ClosedFolder => LocKey.OWN_SERVER_NO_ACCESS,
        Obstacle.FolderInUse => LocKey.OWN_SERVER_IN_USE,
        _ => LocKey.OWN_SERVER_FAILED,
    };
}
