using Engine;

namespace Game;

/// <summary>Words without a meaning, to fill a chat with.</summary>
public static class LoremIpsumGenerator
{
    private static readonly string[] Words =
    [
        "lorem", "ipsum", "dolor", "sit", "amet", "consectetuer", "adipiscing", "elit", "sed", "diam", "nonummy", "nibh", "euismod",
        "tincidunt", "ut", "laoreet", "dolore", "magna", "aliquam", "erat",
    ];

    /// <summary>All sentences are equally long. Both counts lie above their minimum.</summary>
    public static string Generate(int minWords, int maxWords, int minSentences, int maxSentences, int numParagraphs)
    {
        int sentences = SharedRandom.Range(minSentences, maxSentences) + 1, words = SharedRandom.Range(minWords, maxWords) + 1;
        return string.Concat(Enumerable.Range(0, numParagraphs * sentences).Select(_ =>
            string.Join(' ', Enumerable.Range(0, words).Select(_ => Words[SharedRandom.Range(0, Words.Length)])) + ". "));
    }
}
