using Engine;
using Externals;
using Game;
using LocalServer;
using Zuvo.Localization;

namespace Desktop;

/// <summary>The server in the game's own process, beside the window.</summary>
internal sealed class OwnServer : IServerNearby, IDisposable
{
    private static readonly TimeSpan BetweenAttempts = TimeSpan.FromSeconds(4);

    private readonly CancellationTokenSource end = new();
    private readonly Task<ServerHost> host;
    private readonly string folder;

    /// <summary>Starts it on another thread, so that the window needn't wait.</summary>
    public OwnServer()
    {
        bool isStaging = IsStaging;
        folder = UsualFolder(isStaging);
        MailFolder = MailsIn(folder);
        host = Task.Run(() => Start(new ServerOptions { IsStaging = isStaging, MailFolder = MailFolder, KnownFolder = folder }));
        Address = AddressWhenItListens();
    }

    /// <summary>Whether it runs the developers' world. In a debug build that is the usual one.</summary>
    public static bool IsStaging => StoredServerKind.Value == ServerKind.STAGING;

    /// <summary>Waits as long as the server can't start.</summary>
    public Task<Uri> Address { get; }

    public string? Trouble { get; private set; }

    public string MailFolder { get; }

    public ServerAddress AsAddress => new(Address) { MailFolder = MailFolder, Nearby = this };

    /// <summary>A server that another process runs. If it is this very one, on the usual folder, it still knows the player.</summary>
    public static ServerAddress Recognize(Uri address)
    {
        var known = KnownServers.Recognize(address);
        string given = address.GetLeftPart(UriPartial.Authority), folder = UsualFolder(IsStaging);
        return IsThere(waits: true) ? new(Task.FromResult(known)) { Given = given, MailFolder = MailsIn(folder) }
            : new(known) { Given = given, IsOwnAfterAll = () => IsThere(waits: false) };

        bool IsThere(bool waits) => ServerFolder.FindServer(folder, address, waits) is not null;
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
    public static string UsualFolder(bool isStaging) => DataFolder.Path + (isStaging ? "-server-staging" : "-server");

    public static string MailsIn(string folder) => Path.Combine(folder, "mail");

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
