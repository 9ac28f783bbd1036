using Engine;
using Externals;

namespace Game;

/// <summary>Finds out where a short link leads.</summary>
public sealed class RedirectLinkGetter
{
    public delegate void OnRedirectUrlReceived(string url);

    /// <summary>Nobody is called when it leads nowhere else.</summary>
    public void Redirect(string url, OnRedirectUrlReceived onSuccess) => new HttpRequest(url)
    {
        Method = HttpMethod.Head, KeepAlive = false, ConnectTimeout = TimeSpan.FromSeconds(5), Timeout = TimeSpan.FromSeconds(10),
    }.Send((response, _) =>
    {
        if (response is null || response.Address == new Uri(url))
        {
            LogUtil.Log("Url was not redirected: " + LoginCodes.LeftOutOf(url));
            return;
        }
        string resolved = response.Address.AbsoluteUri;
        LogUtil.Log($"Resolved redirected URL {LoginCodes.LeftOutOf(url)} to {LoginCodes.LeftOutOf(resolved)}");
        onSuccess(resolved);
    });
}
