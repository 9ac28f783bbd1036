using System.Text.RegularExpressions;
using Zuvo.Localization;

namespace Game;

/// <summary>Tells whether the player can read a message, by the words that the game itself uses in his language.</summary>
internal static partial class KnownWords
{
    private const double Enough = 0.6;

    private static (string Language, HashSet<string> Words) vocabulary = ("", []);

    /// <summary>Most of the words are of the player's language.</summary>
    public static bool Cover(string message)
    {
        string language = Translator.Instance.CurrentLanguage;
        if (vocabulary.Language != language)
        {
            List<string> keys = [];
            Translator.Instance.GetKeyList(keys);
            vocabulary = (language, [.. keys.SelectMany(static key => WordsOf(Translator.T(key)))]);
        }
        var words = WordsOf(message);
        return words.Count > 0 && words.Count(vocabulary.Words.Contains) >= Enough * words.Count;
    }

    private static List<string> WordsOf(string text) => [.. Word().Matches(text).Select(static word => word.Value.ToLowerInvariant())];

    [GeneratedRegex(@"[\p{L}\p{M}]+")]
    private static partial Regex Word();
}
