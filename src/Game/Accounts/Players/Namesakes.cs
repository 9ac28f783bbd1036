using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using DataMainServer;
using Engine;
using WireRecords;

namespace Game;

/// <summary>
/// Tells apart those whose names read or look alike. Whoever has a name by which another has been known for longer has a number
/// besides, and passes for nobody else; so has who mixes alphabets, as earlier names may.
/// </summary>
/// <param name="known">First those who have been known by their present name for longest.</param>
public sealed partial class Namesakes(IEnumerable<(string? UserId, string? Name)> known)
{
    /// <summary>Twice as many as anybody can choose.</summary>
    private const int MostLetters = 40;

    /// <summary>Each name is read once: after any news of one friend all are compared anew, and some server may list thousands of long ones.</summary>
    private static readonly ConditionalWeakTable<string, Impression> Impressions = [];

    private readonly (string? UserId, Impression Name)[] known =
        [.. known.Select(static one => (one.UserId, Name: Read(one.Name))).OrderBy(static one => one.Name.LowestNumber)];

    /// <summary>Whoever glances at the two takes them for the same, or they are drawn alike.</summary>
    public static bool AreAlike(string? one, string? other) => Read(one).IsLike(Read(other));

    /// <param name="user">Whoever it is.</param>
    /// <param name="others">They come after all of these, however long they have had their names.</param>
    public string NameOf(UserRep user, Namesakes? others = null)
    {
        string name = user.GetLocalizationFixedName();
        var his = Read(name);
        var before = known.Concat(others?.known ?? []).TakeWhile(one => one.UserId != user.UserId || !one.Name.IsLike(his));
        int number = before.Any(one => one.Name.IsLike(his))
            ? NumberAfter(before.DistinctBy(static one => one.UserId), his) : his.LowestNumber;
        // Where the room is small, the name is shortened, and never the number.
        return number == 1 ? name : $"{GuestWords.Mark(name)} ({number})";
    }

    /// <summary>Each has a higher than all before him whom he is like: he may read like one, and look like another.</summary>
    private static int NumberAfter(IEnumerable<(string? UserId, Impression Name)> before, Impression last)
    {
        Dictionary<string, int> highest = [];
        foreach (var (_, one) in before) highest[one.Glance] = highest[one.Look] = NumberOf(one);
        return NumberOf(last);

        int NumberOf(Impression one) =>
            Math.Max(Math.Max(highest.GetValueOrDefault(one.Glance), highest.GetValueOrDefault(one.Look)) + 1, one.LowestNumber);
    }

    private static Impression Read(string? name) => Impressions.GetValue(name ?? "", static name => new(
        PlainLetters.AtAGlance(name), new TextPainter { Text = string.Concat(name.EnumerateRunes().Take(MostLetters)) }.Look,
        Doubtful().IsMatch(name) ? null : PlainLetters.Of(name), Alphabets.AreApart(name) ? 1 : 2));

    /// <summary>A capital I where a small l could stand, or the other way round; two letters like a W; whatever is no common letter.</summary>
    [GeneratedRegex(@"(?<!^| )I|\bl|\B[A-Z]l|l[A-Z]|[UVuv]{2}|[^A-Za-zÀ-ÏÑ-Ýß-ïñ-ýÿ .'’-]")]
    private static partial Regex Doubtful();

    /// <param name="Letters">Null if one of them could be another.</param>
    private sealed record Impression(string Glance, string Look, string? Letters, int LowestNumber)
    {
        /// <summary>Nobody takes Marla for Maria, unless one of them writes herself oddly.</summary>
        public bool IsLike(Impression other) =>
            Look == other.Look || (Glance == other.Glance && (Letters ?? other.Letters) == (other.Letters ?? Letters));
    }
}
