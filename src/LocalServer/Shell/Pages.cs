using System.Text;

namespace LocalServer;

/// <summary>What the game sends a browser to. The texts stand in assets/server/pages.</summary>
public sealed class Pages(DataFiles files) : Feature
{
    private const string ContentMark = "<!-- content -->";

    private static readonly (string Route, string Name)[] All =
        [("/", "game"), ("/questions", "questions"), ("/news", "news"), ("/privacy", "privacy"), ("/terms", "terms"), ("/rules", "rules")];

    /// <summary>A page in the game's look.</summary>
    /// <param name="content">HTML: encode whatever in it has come from outside.</param>
    public WebAnswer Framed(string content) => WebAnswer.Page(Read("frame").Replace(ContentMark, content, StringComparison.Ordinal));

    public override void Serve(WebRoutes web)
    {
        foreach (var (route, name) in All)
        {
            var page = Framed(Read(name));
            web.Get(route, _ => page);
        }
    }

    private string Read(string name) => Encoding.UTF8.GetString(files.Bytes($"pages/{name}.html"));
}
