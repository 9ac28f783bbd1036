/*
 * Turns each name into an array of integers and compares them from the left, where the first
 * difference decides.
 */
using System.Globalization;

namespace Externals;

/// <summary>Compares version names number by number. Whatever is no digit doesn't count: 1.2a is 1.2, and 2 is 2.0.0.</summary>
public static class ClientVersionNameUtils
{
    public enum ComparisonResult { EQUAL = 0, GREATER = 1, LESS = 2 }

    public static ComparisonResult Compare(string versionLhs, string versionRhs)
    {
        var left = Numbers(versionLhs);
        var right = Numbers(versionRhs);
        for (var i = 0; i < Math.Max(left.Length, right.Length); i++)
        {
            // The shorter array reads as 0 past its end. 1.10 is greater than 1.9, because 10 and
            // 9 are compared as numbers.
            var difference = left.ElementAtOrDefault(i).CompareTo(right.ElementAtOrDefault(i));
            if (difference != 0) return difference > 0 ? ComparisonResult.GREATER : ComparisonResult.LESS;
        }
        return ComparisonResult.EQUAL;
    }

    /// <summary>
    /// Digits within a piece are joined, so "1b2" gives 12; a piece beyond the range of int throws
    /// an OverflowException.
    /// </summary>
    private static int[] Numbers(string version) =>
        [.. version.Split('.').Select(piece => string.Concat(piece.Where(char.IsAsciiDigit))).Select(digits =>
            digits.Length == 0 ? 0 : int.Parse(digits, CultureInfo.InvariantCulture))];
}
