using System.Net.Sockets;
using System.Security.Authentication;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Finds out why the server can't be reached: the disk may be full, or its address written wrongly.</summary>
public sealed class ServerDiagnosis(ServerAddress server)
{
    private const int InsufficientStorage = 507;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(8);

    /// <param name="onFound">Told in words for the player, unless the server answers as it should.</param>
    public void Ask(Action<string> onFound)
    {
        if (server.IsAwaited && server.Nearby?.Trouble is { } trouble) onFound(trouble);
        if (server.Web(VersionCheck.MinVersionFile) is not { } page) return;
        new HttpRequest(page) { ConnectTimeout = Patience, Timeout = Patience, MaxBytes = 1000 }.Send((response, failure) =>
        {
            if (response?.Status == InsufficientStorage) onFound(LocText.SERVER_DISK_FULL);
            else if (server.Given is { } address && KeyOf(response, failure) is { } key) onFound(Translator.T(key, address));
        });
    }

    private static string? KeyOf(HttpResponse? response, Exception? failure) => failure?.GetBaseException() switch
    {
        null => response is { IsSuccess: true } && Version.TryParse(response.Text, out _) ? null : LocKey.SERVER_IS_ANOTHER,
        SocketException { SocketErrorCode: SocketError.HostNotFound or SocketError.NoData or SocketError.TryAgain } => LocKey.SERVER_NOT_FOUND,
        CertificateException { Fault: CertificateFault.OtherKey } => LocKey.SERVER_KEY_IS_ANOTHER,
        CertificateException { Fault: CertificateFault.OtherName } => LocKey.SERVER_NAME_IS_ANOTHER,
        CertificateException => LocKey.SERVER_NOT_TRUSTED,
        // The server closed the connection, or doesn't speak TLS.
        HttpIOException or AuthenticationException => LocKey.SERVER_IS_ANOTHER,
        _ => LocKey.SERVER_DOESNT_ANSWER,
    };
}
