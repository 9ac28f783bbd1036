namespace Externals;

/// <summary>Amounts of coins as players read them, in their own culture.</summary>
public static class CoinFormats
{
    private const int Million = 1_000_000;
    private const int FirstShortened = 10_000;

    /// <summary>Such as 9,999, 12K and 1.3M. Millions are rounded, thousands cut.</summary>
    public static string Short(long amount) => amount switch
    {
        >= Million => $"{(float)amount / Million:0.#}M",
        < FirstShortened => ComaSeparated(amount),
        _ => $"{amount / 1000}K",
    };

    /// <summary>Such as 9,999, 12.9K and 1.2M: never more than there is.</summary>
    public static string ShortRoundingDown(long amount) => amount switch
    {
        >= Million => $"{MathF.Floor(amount / 100_000f) / 10:0.#}M",
        < FirstShortened => ComaSeparated(amount),
        _ => $"{MathF.Floor(amount / 100f) / 10:0.#}K",
    };

    public static string ComaSeparated(long amount) => amount.ToString("N0");
}
