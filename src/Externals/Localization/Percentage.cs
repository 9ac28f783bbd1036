namespace Zuvo.Localization;

/// <summary>A percentage in the way of the game's language: "20%", "20 %" or "%20".</summary>
public static class Percentage
{
    private const char Gap = '\u00A0';

    /// <param name="percent">20 for a fifth.</param>
    /// <param name="digits">The format of the number itself.</param>
    public static string Of(double percent, string digits = "0")
    {
        string number = percent.ToString(digits);
        var language = Translator.LocalizedCultureInfo;
        return (language.Name.Length == 0 ? 1 : language.NumberFormat.PercentPositivePattern) switch
        {
            0 => $"{number}{Gap}%",
            2 => $"%{number}",
            3 => $"%{Gap}{number}",
            _ => $"{number}%",
        };
    }
}
