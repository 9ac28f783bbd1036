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
        if (server is { IsThere: false, Given: { } ended }) onFound(Translator.T(LocKey.SERVER_DOESNT_ANSWER, ended));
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
        AuthenticationException => LocKey.SERVER_NOT_TRUSTED,
        // It hung up, as one with a certificate does when it is asked without.
        HttpIOException => LocKey.SERVER_IS_ANOTHER,
        _ => LocKey.SERVER_DOESNT_ANSWER,
    };
}
