using System.Runtime.InteropServices;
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

    /// <summary>Where another process runs this very server, on the usual folder; null when somebody else's is meant.</summary>
    /// <param name="waits">For one that has just been started, until it says where it listens.</param>
    public static Uri? Find(Uri address, bool waits = true) => ServerFolder.FindServer(FolderBeside.Value, address, waits);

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
            using var host = new ServerHost(folder, options with { MailFolder = MailsIn(folder) }, asked.Listen, asked.Certificate);
            options.Log.Note($"Listening on {host.Address.GetLeftPart(UriPartial.Authority)}");
            end.Task.Wait();
            return 0;
        }
        catch (StartFailure failure)
        {
            Console.Error.WriteLine(failure.Message);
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
