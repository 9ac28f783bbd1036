namespace Externals;

/// <summary>Tells a mistyped word from another one.</summary>
public static class TypoScorer
{
    /// <summary>
    /// How much two words are alike: 1 for the same, less for every letter that must be added, taken away or replaced, 0 when
    /// there is nothing to compare.
    /// </summary>
    public static double GetStringLevenshteinDistance(string typed, string expected)
    {
        if (typed.Length == 0 || expected.Length == 0) return 0;
        // A row of the table of distances: from what was typed so far to each beginning of the expected word.
        var row = new int[expected.Length + 1];
        for (int i = 0; i < row.Length; i++) row[i] = i;
        for (int i = 1; i <= typed.Length; i++)
        {
            int diagonal = row[0];
            row[0] = i;
            for (int j = 1; j <= expected.Length; j++)
            {
                int replaced = diagonal + (typed[i - 1] == expected[j - 1] ? 0 : 1);
                diagonal = row[j];
                row[j] = Math.Min(replaced, Math.Min(row[j], row[j - 1]) + 1);
            }
        }
        return 1 - (row[^1] / (double)Math.Max(typed.Length, expected.Length));
    }
}
