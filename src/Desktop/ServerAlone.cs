/*
 * Runs the server in the console until a signal ends it. Run listens for signals first, then has
 * Start choose folder, address, certificate and invitation, open the host and print what players
 * type. Run owns the host that comes back and disposes of it on the way out. Failures that are
 * expected while starting become a message and the result 1.
 */
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Engine;
using LocalServer;
using Microsoft.AspNetCore.Connections;

namespace Desktop;

/// <summary>The server without a game, for several players.</summary>
internal static class ServerAlone
{
    /// <summary>Until Ctrl+C.</summary>
    /// <returns>The program's result.</returns>
    public static int Run(CommandLine asked)
    {
        var end = new TaskCompletionSource();
        void End(PosixSignalContext signal)
        {
            // Without this the system would end the process at once, and the host would not be
            // disposed of. A second signal may come while that goes on, hence TrySetResult, which
            // doesn't throw when the result is set already.
            signal.Cancel = true;
            end.TrySetResult();
        }
        // Registered before the start: a signal that comes meanwhile is remembered, and the wait
        // below returns at once.
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        try
        {
            using var host = Start(asked);
            end.Task.Wait();
            return 0;
        }
        // The last three are of the certificate, which is made first of all.
        catch (Exception failure) when (failure is StartFailure or IOException or UnauthorizedAccessException or CryptographicException)
        {
            // The busy address comes first, since a StartFailure that wraps it would also fit the
            // next arm. It is looked for exactly two exceptions down.
            Console.Error.WriteLine(failure switch
            {
                { InnerException.InnerException: AddressInUseException } =>
                    "Another program listens there already, or the system refuses that port. Choose another with --listen, such as wss://192.168.1.20:6002.",
                StartFailure => failure.Message,
                _ => $"The server can't start: {failure.Message}",
            });
            return 1;
        }
    }

    /// <summary>It prints what everybody types who wants to play there.</summary>
    private static ServerHost Start(CommandLine asked)
    {
        // --data names the server's folder itself here, with no suffix added.
        string folder = asked.Data ?? OwnServer.UsualFolder(asked.IsStaging);
        // With --open this throws when there is no network, even if --listen names an address.
        var networks = asked.IsOpen ? FindNetworks() : [];
        var listen = asked.Listen ?? networks.FirstOrDefault();
        string? certificate = asked.Certificate;
        // For other computers; on this one, any player finds the server.
        var invitation = asked.Public ?? (listen is { Scheme: "wss" or "https" } ? listen : null);
        if (invitation is not null && invitation == listen && certificate is null)
        {
            certificate = OwnCertificate.In(folder);
            using var shown = X509CertificateLoader.LoadCertificateFromFile(certificate);
            invitation = new UriBuilder(listen) { Fragment = ServerKeys.FingerprintOf(shown) }.Uri;
        }
        var log = new BoundedLog(Console.Out, Console.Error).ToLog();
        var options = new ServerOptions
        {
            IsStaging = asked.IsStaging, MailFolder = OwnServer.MailsIn(folder), PublicAddress = asked.Public, Invitation = invitation, Log = log,
        };
        // Opened before anything is printed, so a failed start shows no command that leads
        // nowhere.
        var host = new ServerHost(folder, options, listen, certificate);
        log.Note($"Listening on {host.Address.GetLeftPart(UriPartial.Authority)}");
        string server = $"--server {invitation ?? host.Address}";
        Console.WriteLine(invitation is null
            ? $"\nWhoever plays types this:\n\n    {Commands.Play} {server}\n"
            : "\nWhoever plays types this, here and at other computers:\n\n"
                + string.Concat(Commands.PlayElsewhere(server).Select(static one => $"    {one.System + ":",-14}{one.Line}\n")));
        if (networks.Length > 1)
            Console.WriteLine($"This computer has other networks, too. For them it is --listen {string.Join(" or ", networks.Skip(1))}.\n");
        return host;
    }

    /// <summary>
    /// Throws instead of returning nothing, or Start would go on without an address for other
    /// computers.
    /// </summary>
    private static Uri[] FindNetworks() => LocalNetwork.FindAddresses() is { Count: > 0 } addresses
        ? [.. addresses.Select(static one => new Uri($"wss://{one}:{ServerHost.UsualPort}"))]
        : throw new StartFailure("This computer is in no network.");
}
