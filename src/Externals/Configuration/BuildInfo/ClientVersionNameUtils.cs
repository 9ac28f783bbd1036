/*
 * Turns each version name into a list of numbers, by splitting it at the dots, keeping the ASCII
 * digits of each piece and parsing them. Compare then walks both lists from the left, and the
 * first pair that differs decides.
 */
using System.Globalization;

namespace Externals;

/// <summary>Compares version names number by number. Whatever is no digit doesn't count: 1.2a is 1.2, and 2 is 2.0.0.</summary>
public static class ClientVersionNameUtils
{
    public enum ComparisonResult { EQUAL = 0, GREATER = 1, LESS = 2 }

    /// <summary>
    /// The result describes the left version: 1.10 against 1.9 is GREATER, as 10 and 9 are compared
    /// as numbers.
    /// </summary>
    public static ComparisonResult Compare(string versionLhs, string versionRhs)
    {
        var left = NumbersStrListToNumberList(VersionStringToNumberStrList(versionLhs));
        var right = NumbersStrListToNumberList(VersionStringToNumberStrList(versionRhs));
        for (var i = 0; i < Math.Max(left.Count, right.Count); i++)
        {
            // Past the end of the shorter list the default 0 stands in, so 1.2 against 1.2.1
            // compares 0 with 1 and is LESS.
            var difference = left.ElementAtOrDefault(i).CompareTo(right.ElementAtOrDefault(i));
            if (difference != 0) return difference > 0 ? ComparisonResult.GREATER : ComparisonResult.LESS;
        }
        return ComparisonResult.EQUAL;
    }

    /// <summary>The digits of a piece.</summary>
    public static string GetNumbers(string piece) => string.Concat(piece.Where(char.IsAsciiDigit));

    public static List<string> VersionStringToNumberStrList(string version) => [.. version.Split('.').Select(GetNumbers)];

    /// <summary>
    /// A piece without digits counts as 0; one too large for an int throws an OverflowException.
    /// </summary>
    public static List<int> NumbersStrListToNumberList(List<string> numbers) =>
        numbers.ConvertAll(static digits => digits.Length == 0 ? 0 : int.Parse(digits, CultureInfo.InvariantCulture));
}
