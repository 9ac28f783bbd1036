using System.Globalization;

namespace Externals;

/// <summary>Writes the parameters of an event as one line for people.</summary>
internal static class EventText
{
    public static string Of<T>(IReadOnlyDictionary<string, T> parameters) =>
        string.Concat(parameters.Select(static parameter => $"{Plain(parameter.Key)}={Plain(parameter.Value)} - "));

    /// <summary>
    /// Keeps to its line, and keeps secrets: what follows the path of an address may open a table or an account.
    /// </summary>
    public static string Plain(object? value)
    {
        string text = Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
        if (text.Contains("://") && Uri.TryCreate(text, UriKind.Absolute, out var address))
            text = address.GetComponents(UriComponents.SchemeAndServer | UriComponents.Path, UriFormat.UriEscaped);
        return text.AsSpan().ContainsAnyInRange('\0', '\x1f') ? string.Concat(text.Select(static c => char.IsControl(c) ? ' ' : c)) : text;
    }
}
