using System.Runtime.InteropServices;
using Engine;
using Externals;
using LocalServer;

namespace Desktop;

/// <summary>The server in this process: beside the window, or alone.</summary>
internal sealed class OwnServer : IDisposable
{
    private readonly Task<ServerHost> host;

    /// <summary>Starts it on another thread, so that the window needn't wait.</summary>
    public OwnServer()
    {
        bool isStaging = StoredServerKind.Value == ServerKind.STAGING;
        string folder = UsualFolder(isStaging);
        MailFolder = MailsIn(folder);
        host = Task.Run(() => new ServerHost(folder, new ServerOptions { IsStaging = isStaging, MailFolder = MailFolder }));
        Address = AddressWhenItListens();
    }

    /// <summary>Fails when there will be none.</summary>
    public Task<Uri> Address { get; }

    public string MailFolder { get; }

    /// <summary>Another process runs this very server, on the usual folder.</summary>
    public static bool IsAt(Uri address) => ServerFolder.IsServedAt(UsualFolder(StoredServerKind.Value == ServerKind.STAGING), address);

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

    public void Dispose()
    {
        Task.WaitAny(Address);
        if (host.IsCompletedSuccessfully) host.Result.Dispose();
    }

    /// <summary>Beside the game's folder, not inside: the game empties its own when an account is deleted.</summary>
    private static string UsualFolder(bool isStaging) => DataFolder.Path + (isStaging ? "-server-staging" : "-server");

    private static string MailsIn(string folder) => Path.Combine(folder, "mail");

    private async Task<Uri> AddressWhenItListens()
    {
        try
        {
            return (await host.ConfigureAwait(false)).Address;
        }
        catch (Exception failure)
        {
            Console.Error.WriteLine($"{(failure is StartFailure ? failure.Message : failure)} Only games on this device can be played.");
            throw;
        }
    }
}
