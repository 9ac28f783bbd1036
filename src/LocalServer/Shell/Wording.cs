using System.Globalization;
using Zuvo.Localization;

namespace LocalServer;

/// <summary>What the server itself says to players, from the game's files of texts. English stands behind every language.</summary>
public sealed class Wording(ServerOptions options)
{
    private const string English = "en";

    private readonly Dictionary<string, Lazy<Dictionary<string, string>>> languages =
        Directory.GetFiles(Path.Combine(options.Assets, "translations"), "*.strings")
            .ToDictionary(static file => Path.GetFileNameWithoutExtension(file), static file => new Lazy<Dictionary<string, string>>(() => Read(file)));

    /// <summary>English for any code that has no texts.</summary>
    public string Known(string language) => languages.ContainsKey(language) ? language : English;

    public string Of(string language, string key, params object[] values) => string.Format(
        CultureInfo.InvariantCulture, languages[Known(language)].Value.GetValueOrDefault(key) ?? languages[English].Value[key], values);

    private static Dictionary<string, string> Read(string file)
    {
        Dictionary<string, string> texts = [];
        foreach (var line in StringsFile.LinesOutsideComments(File.ReadAllText(file)))
        {
            if (StringsFile.TryRead(line, out string key, out string text)) texts[key] = text;
        }
        return texts;
    }
}
