using System.Text.RegularExpressions;

namespace LocalServer;

/// <param name="Words">In the order of the book's languages.</param>
public sealed record Phrase(string Topic, string[] Words);

/// <summary>All that the server can translate, and all that residents can say.</summary>
/// <param name="Languages">The first stands in for those that the book lacks.</param>
/// <param name="Answers">For the topic that was heard, the topics of a fitting answer; none where a talk is over.</param>
[DataFile("phrase-book.json")]
public sealed partial record PhraseBook(
    string[] Languages, Phrase[] Phrases, Dictionary<string, string[]> Answers, string[] ClubTalk, string ClubGreeting) : IChecked
{
    /// <summary>The topics of what the book doesn't know, and of pictures, voices and emotes.</summary>
    public const string Unknown = "Unknown", Media = "Media";

    public List<Phrase> Remarks => [.. Phrases.Where(phrase => ClubTalk.Contains(phrase.Topic))];

    private ILookup<string, Phrase> ByLetters => field ??= Phrases
        .SelectMany(phrase => phrase.Words.Select(words => (Letters: PlainLetters.Of(words), Phrase: phrase)))
        .ToLookup(entry => entry.Letters, entry => entry.Phrase);

    public void Check(DataCheck check)
    {
        foreach (string[] words in Phrases.Select(phrase => phrase.Words))
        {
            check.That(words.Length == Languages.Length, words.FirstOrDefault() ?? "a phrase", "it needs words in every language");
            check.That(words.All(text => Sentence().Count(text) == 1), words.FirstOrDefault() ?? "a phrase", "it must be one sentence");
        }
        foreach (string topic in Answers.Values.SelectMany(topics => topics).Concat([.. ClubTalk, ClubGreeting]))
            check.That(Phrases.Any(phrase => phrase.Topic == topic), topic, "no phrase has this topic");
    }

    /// <summary>Translates a text sentence by sentence; null unless the book has them all. Capitals, accents and emoji don't matter.</summary>
    public string? Translate(string text, string? language)
    {
        int column = Array.IndexOf(Languages, language);
        var phrases = Recognise(text);
        if (column < 0 || phrases.Count == 0 || phrases.Contains(null)) return null;
        string translated = string.Join(' ', phrases.Select(phrase => phrase!.Words[column]));
        // A text that is in this language already has no translation: the player would pay for it.
        return PlainLetters.Of(translated) == PlainLetters.Of(text) ? null : translated;
    }

    /// <summary>What a resident answers to a text; null if it needs no answer.</summary>
    public string? AnswerTo(string text, Account resident, Random luck)
    {
        string heard = RichMessage.KindOf(text) is not null
            ? Media
            : Recognise(WithoutName(text, resident.Name)).FindLast(phrase => phrase is not null)?.Topic ?? Unknown;
        return Answers.GetValueOrDefault(heard) is { Length: > 0 } topics ? Say(luck.Pick(topics), resident.Language, luck) : null;
    }

    public string Say(string topic, string language, Random luck) => Say(On(topic, luck), language);

    public string Say(Phrase phrase, string language) => In(language, phrase.Words);

    public Phrase On(string topic, Random luck) => luck.Pick(Array.FindAll(Phrases, phrase => phrase.Topic == topic));

    [GeneratedRegex(@"[^.!?;؟\n]+")]
    private static partial Regex Sentence();

    /// <param name="words">In the order of the book's languages.</param>
    public string In(string language, string[] words) => words[Math.Max(0, Array.IndexOf(Languages, language))];

    /// <summary>Puts a comma in the place of each word of the name. Initials stay, for they may be words.</summary>
    private static string WithoutName(string text, string name)
    {
        var called = name.Split(' ').Select(PlainLetters.Of).Where(part => part.Length > 1).ToList();
        return string.Join(' ', text.Split(' ').Select(word => called.Contains(PlainLetters.Of(word)) ? "," : word));
    }

    /// <summary>The phrases of a text, null for each that the book lacks. A sentence that isn't known as a whole is read comma by comma.</summary>
    private List<Phrase?> Recognise(string text) =>
    [
        .. from sentence in Sentence().Matches(text)
           from part in Find(sentence.Value) is null ? sentence.Value.Split(',', '،') : [sentence.Value]
           where PlainLetters.Of(part).Length > 0
           select Find(part),
    ];

    private Phrase? Find(string words) => ByLetters[PlainLetters.Of(words)].FirstOrDefault();
}
