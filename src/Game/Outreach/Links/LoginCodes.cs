using System.Text.RegularExpressions;

namespace Game;

/// <summary>A login code in a link opens an account, so no log may hold it.</summary>
internal static partial class LoginCodes
{
    /// <summary>Of any text, also one that is no address, or that holds an address escaped inside another.</summary>
    public static string LeftOutOf(string? text) => string.Join('&', (text ?? "").Split('&').Select(static piece =>
        Uri.UnescapeDataString(piece) is var plain && Code().IsMatch(plain) ? Code().Replace(plain, "$1") : piece));

    public static Dictionary<string, string> LeftOutOf(IReadOnlyDictionary<string, string> parameters) => parameters.ToDictionary(
        static pair => pair.Key,
        static pair => pair.Key.EndsWith("logincode", StringComparison.OrdinalIgnoreCase) ? "" : LeftOutOf(pair.Value));

    [GeneratedRegex("(logincode=).*", RegexOptions.IgnoreCase | RegexOptions.Singleline)]
    private static partial Regex Code();
}
