using Engine;
using Externals;

namespace Game;

/// <summary>Finds out where a short link leads.</summary>
public sealed class RedirectLinkGetter(ServerAddress server)
{
    public delegate void OnRedirectUrlReceived(string url);

    /// <summary>Nobody is called when it leads nowhere else.</summary>
    public void Redirect(string url, OnRedirectUrlReceived onSuccess, Action? onNoAnswer = null)
    {
        Run.Routine(Steps());

        IEnumerator<Wait> Steps()
        {
            // The link that started the game may lead to its own server, which is still starting beside the window.
            while (server.IsAwaited) yield return Wait.Frame;
            Ask(url, onSuccess, onNoAnswer);
        }
    }

    private static void Ask(string url, OnRedirectUrlReceived onSuccess, Action? onNoAnswer) => new HttpRequest(url)
    {
        Method = HttpMethod.Head, KeepAlive = false, ConnectTimeout = TimeSpan.FromSeconds(5), Timeout = TimeSpan.FromSeconds(10),
    }.Send((response, _) =>
    {
        if (response is null || response.Address == new Uri(url))
        {
            LogUtil.Log("Url was not redirected: " + LoginCodes.LeftOutOf(url));
            if (response is null) onNoAnswer?.Invoke();
            return;
        }
        string resolved = response.Address.AbsoluteUri;
        LogUtil.Log($"Resolved redirected URL {LoginCodes.LeftOutOf(url)} to {LoginCodes.LeftOutOf(resolved)}");
        onSuccess(resolved);
    });
}
