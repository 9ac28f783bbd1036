/*
 * Parses C# sources with Roslyn and compares the number of values given to a text with the number
 * of placeholders in its English form. MistakesIn finds the uses of LocText and LocKey, and
 * GivenTo works out from the syntax around each how many values it gets. One test tries this on
 * single expressions, the other on the files under src. Only syntax is read, without types, so
 * names count as they are written.
 */
using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Zuvo.Localization;

namespace Externals.Tests;

/// <summary>The game's sources: whoever shows a text gives it what its placeholders ask for, no more and no less.</summary>
public sealed class TextCallerTests
{
    private static readonly IReadOnlyDictionary<string, string> Texts = new TranslationLoader("en").Translations;

    [Theory]
    [InlineData("Translator.T(LocKey.FRIEND_IS_ONLINE_NOTIFICATION, name)", true)]
    [InlineData("Translator.T(LocKey.FRIEND_IS_ONLINE_NOTIFICATION)", false)]
    [InlineData("Translator.T(LocKey.PLAY_BUTTON, name)", false)]
    [InlineData("string.Format(LocText.GIFT_RECEIVED_NOTIFICATION, name)", true)]
    [InlineData("string.Format(isBye ? LocText.CLUB_USER_LEFT : LocText.CLUB_USER_JOINED, name)", true)]
    [InlineData("LocText.GIFT_RECEIVED_NOTIFICATION", false)]
    [InlineData("Countdown.Clock(left, LocText.BONUS_BUTTON_TIMER_TEXT)", true)]
    [InlineData("Countdown.Clock(left, LocText.GIFT_RECEIVED_NOTIFICATION)", false)]
    [InlineData("LocText.PLAY_BUTTON", true)]
    public void Mistakes_are_found(string code, bool isRight) => Assert.Equal(isRight, !MistakesIn($"var text = {code};").Any());

    [Fact]
    public void Placeholders_are_filled_by_all_callers()
    {
        // Climbs from the folder of the binaries to the one with the solution. The tests must
        // therefore run from somewhere below it, or the climb ends in an exception at the top.
        string root = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(root, "Backgammon.slnx"))) root = Path.GetDirectoryName(root)!;
        var sources = Directory.EnumerateFiles(Path.Combine(root, "src"), "*.cs", SearchOption.AllDirectories)
            .Select(file => (Name: Path.GetRelativePath(root, file), Code: File.ReadAllText(file)))
            .Where(source => source.Code.Contains("LocText.") || source.Code.Contains("LocKey."));
        Assert.Empty(sources.SelectMany(source => MistakesIn(source.Code).Select(mistake => $"{source.Name}: {mistake}")));
    }

    /// <summary>
    /// Each placeholder counts once, however often it appears: "{0} and {0}" wants one value, and
    /// "{1:0.0}" is found by its number alone. Where GivenTo returns null, the pattern does not
    /// match and nothing is reported.
    /// </summary>
    private static IEnumerable<string> MistakesIn(string code) =>
        from name in CSharpSyntaxTree.ParseText(code).GetRoot().DescendantNodes().OfType<MemberAccessExpressionSyntax>()
        where name.Expression.ToString() is nameof(LocText) or nameof(LocKey) && Texts.ContainsKey(name.Name.ToString())
        let wanted = Regex.Matches(Texts[name.Name.ToString()], @"\{(\d+)").Select(found => found.Groups[1].Value).Distinct().Count()
        where GivenTo(name) is { } given && given != wanted
        select $"{name} has {wanted} placeholders";

    /// <summary>The number of values; null where a key is only handed on.</summary>
    private static int? GivenTo(MemberAccessExpressionSyntax name)
    {
        // Hours, minutes and seconds.
        if (name.Parent?.Parent?.Parent is InvocationExpressionSyntax clock && clock.Expression.ToString() == "Countdown.Clock") return 3;
        // LocText yields the text itself, which string.Format fills; LocKey yields a key, which
        // Translator.T looks up and fills.
        string filler = name.Expression.ToString() == nameof(LocText) ? "string.Format" : "Translator.T";
        var call = name.Ancestors().OfType<InvocationExpressionSyntax>().FirstOrDefault(call => call.Expression.ToString() == filler);
        // The first argument is the text or key and the rest are values, so string.Format(text,
        // name) gives 2 - 1 = 1. A LocText outside such a call is shown as it stands and gets 0,
        // which is right only for a text without placeholders. A LocKey outside one gives null.
        return call is not null ? call.ArgumentList.Arguments.Count - 1 : filler == "string.Format" ? 0 : null;
    }
}
