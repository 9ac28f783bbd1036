using System.Collections;

namespace Zuvo.Localization;

/// <summary>The texts of one language by their keys. When a key comes again, its last text counts.</summary>
public sealed class TranslationLoader : IEnumerable<KeyValuePair<string, string>>
{
    private const int ExpectedTexts = 2000;
    private readonly Dictionary<string, string> transTable = new(ExpectedTexts, StringComparer.Ordinal);

    /// <exception cref="FormatException">A line can't be read; none of the texts is then to be had.</exception>
    public TranslationLoader(IEnumerable<string?> localeFileContents)
    {
        foreach (var content in localeFileContents)
        {
            if (content is null) continue;
            foreach (var line in StringsFile.LinesOutsideComments(content))
            {
                if (StringsFile.TryRead(line, out string key, out string text)) transTable[key] = text;
            }
        }
    }

    /// <inheritdoc cref="TranslationLoader(IEnumerable{string?})"/>
    public TranslationLoader(string locale, bool loadOnlySingleFile = false)
        : this(new LocalizationConfiguration().GetStringFileContentsForLocale(locale).Take(loadOnlySingleFile ? 1 : int.MaxValue)) { }

    public IReadOnlyDictionary<string, string> Translations => transTable;

    public IEnumerator<KeyValuePair<string, string>> GetEnumerator() => transTable.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
