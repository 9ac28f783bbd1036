using System.Text;

namespace WireRecords;

/// <summary>What is left of a text for whoever types it in a hurry: no capitals, accents, dots, gaps or emoji.</summary>
public static class PlainLetters
{
    /// <summary>Some letters with a stroke have no accent that could be taken off.</summary>
    private static readonly Dictionary<char, string> Stroked =
        new() { ['ı'] = "i", ['ł'] = "l", ['Ł'] = "l", ['ø'] = "o", ['Ø'] = "o", ['đ'] = "d", ['Đ'] = "d", ['ß'] = "ss", ['æ'] = "ae", ['Æ'] = "ae" };

    /// <summary>Capitals and digits that pass for a Latin letter, and the letter. Those that pass for each other have one in common.</summary>
    private const string
        Lookalikes = "АΑ4@ВΒ8СϹЕΕЁ3НΗІΙЈӀL1ΚКМΜΝПИОΟ0РΡЅ5$ТΤ7УΥVYХΧЯΖԀԌԜԚ",
        TheirLetters = "AAAABBBCCEEEEHHIIIIIIKKMMNNNOOOPPSSSTTTUUUUXXRZDGWQ";

    public static string Of(string text) => string.Concat(
        string.Concat(text.Where(char.IsLetterOrDigit)).Normalize(NormalizationForm.FormD).Where(char.IsLetterOrDigit)
            .Select(static letter => Stroked.GetValueOrDefault(letter) ?? $"{letter}")).ToUpperInvariant();

    /// <summary>What whoever glances at a word takes it for, whatever letters it is written with. Without any it is itself.</summary>
    public static string AtAGlance(string word) => Of(word.Replace('@', '4').Replace('$', '5')) is { Length: > 0 } letters
        ? string.Concat(letters.Select(static letter => Lookalikes.IndexOf(letter) is >= 0 and var place ? TheirLetters[place] : letter))
        : word;
}
