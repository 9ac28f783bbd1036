using System.Text;
using System.Text.RegularExpressions;

namespace LocalServer;

/// <summary>
/// What the game sends a browser to, in the language that <c>?lang=el</c> asks for. The pages stand in assets/server/pages, and name
/// their texts as <c>{PAGE_TERMS_TITLE}</c>.
/// </summary>
public sealed partial class Pages(DataFiles files, Wording wording) : Feature
{
    private static readonly (string Route, string Name)[] All =
        [("/", "game"), ("/questions", "questions"), ("/news", "news"), ("/privacy", "privacy"), ("/terms", "terms"), ("/rules", "rules")];

    /// <summary>A page in the game's look.</summary>
    /// <param name="content">HTML: encode whatever in it has come from outside.</param>
    public WebAnswer Framed(WebCall call, string content)
    {
        string language = wording.Known(call["lang"]);
        return WebAnswer.Page(Mark().Replace(Read("frame").Replace("<!-- content -->", content), mark => mark.Groups[1].Value switch
        {
            "LANGUAGE" => language,
            "DIRECTION" => language is "iw" or "ar" ? "rtl" : "ltr",
            var key => wording.Of(language, key).Replace("&", "&amp;").Replace("<", "&lt;"),
        }));
    }

    public override void Serve(WebRoutes web)
    {
        foreach (var (route, name) in All)
        {
            string content = Read(name);
            web.Get(route, call => Framed(call, content));
        }
    }

    [GeneratedRegex(@"\{([A-Z_\d]+)\}")]
    private static partial Regex Mark();

    private string Read(string name) => Encoding.UTF8.GetString(files.Bytes($"pages/{name}.html"));
}
