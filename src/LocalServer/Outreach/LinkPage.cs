using System.Net;

namespace LocalServer;

/// <summary>Where the game's links lead. A browser that opens one is told how to hand it to the game.</summary>
public sealed class LinkPage(Pages pages, ServerUrls urls, ServerOptions options) : Feature
{
    private const string Route = "/open";

    private static readonly string[] Parameters = ["invitationid", "promocode", "logincode", "emaillogincode"];

    /// <summary>The option with which a game that isn't running yet joins this server.</summary>
    private string Server => options.Invitation is { } address ? $"--server {address} " : "";

    public static string PathOf(string parameter, string value) => $"{Route}?{parameter}={Uri.EscapeDataString(value)}";

    public override void Serve(WebRoutes web) => web.Get(Route, call => Array.Find(Parameters, name => call[name] != "") is { } name
        ? pages.Framed(call, $$"""
            <h1>{PAGE_LINK_TITLE}</h1>
            <p>{PAGE_LINK_1}</p>
            {{CommandsFor(urls.Web(PathOf(name, call[name])))}}
            <p>{PAGE_LINK_2}</p>
            """)
        : WebAnswer.NotFound);

    /// <summary>Opens the link in the game. Players paste this into a shell, so the link's parts are escaped.</summary>
    private string CommandsFor(string link) => string.Concat(Commands.PlayElsewhere($"{Server}\"{link}\"").Select(static one =>
        $"""<p dir="ltr">{one.System}: <code>{WebUtility.HtmlEncode(one.Line)}</code></p>"""));
}
