using Board;
using Externals;

namespace Game;

/// <summary>What is seen of the players at a table on the device, who have chosen no pictures.</summary>
internal static class SeatLooks
{
    private const int FirstRegionalLetter = 0x1F1E6;

    public static IPortrait PortraitOf(ControllerDirection direction) => Portraits.All[direction == ControllerDirection.FORWARD ? 0 : 1];

    /// <summary>Empty for players without a country.</summary>
    public static string FlagOf(string? countryCode) =>
        countryCode is [>= 'A' and <= 'Z' or >= 'a' and <= 'z', >= 'A' and <= 'Z' or >= 'a' and <= 'z']
            ? string.Concat(countryCode.ToUpperInvariant().Select(static letter => char.ConvertFromUtf32(FirstRegionalLetter + letter - 'A')))
            : "";
}
