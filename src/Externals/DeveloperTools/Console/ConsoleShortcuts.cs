/*
 * Maps key combinations to console buttons and finds the one pressed in the current frame. Bind
 * parses each button's shortcut and keeps the usable ones; FindPressed walks that list, so it
 * finds nothing before Bind has run. A change in the store takes effect only with the next Bind.
 */
using Engine;

namespace Externals;

/// <summary>
/// The keys that press the console's buttons. A developer's own choices stand in the engine's store, as
/// <c>AddCoins=Shift+F1;WinGame=F3</c>.
/// </summary>
public sealed class ConsoleShortcuts
{
    public const string StoreKey = "DebugConsoleShortcuts";

    private static readonly Key[] Modifiers = [Key.Shift, Key.Control, Key.Alt, Key.Command];

    /// <summary>The longest first: Shift+B+F holds Shift+F.</summary>
    private (Key[] Keys, ConsoleEntry Entry)[] bound = [];

    /// <summary>
    /// From AddCoins=Shift+F1 comes the pair AddCoins and Shift+F1; a binding without exactly one
    /// equals sign is passed over. The stored text wins over the entry's own shortcut even when
    /// empty, so AddCoins= leaves that button without one.
    /// </summary>
    public static string? TextOf(ConsoleEntry entry) => (PreferenceStore.Own.GetString(StoreKey) ?? "").Split(';')
        .Select(static binding => binding.Split('='))
        .FirstOrDefault(pair => pair.Length == 2 && pair[0] == entry.Name)?[1] ?? entry.Shortcut;

    public void Bind(IEnumerable<ConsoleEntry> entries) => bound =
    [
        .. entries.Where(static entry => entry.Press is not null)
            .Select(static entry => (Keys: Parse(TextOf(entry)), Entry: entry))
            .Where(static binding => binding.Keys.Length > 0)
            .OrderByDescending(static binding => binding.Keys.Length),
    ];

    /// <summary>The button whose last key went down in this frame. None while somebody types.</summary>
    public ConsoleEntry? FindPressed(InputModule input)
    {
        if (input.Selected?.GetComponent<ITextEntry>() is not null) return null;
        foreach (var (keys, entry) in bound)
        {
            if (input.WasPressed(keys[^1]) && AreDown(keys, input)) return entry;
        }
        return null;
    }

    /// <summary>
    /// Modifiers the shortcut doesn't name must be up: F1 alone doesn't fire while Shift is held.
    /// </summary>
    private static bool AreDown(Key[] keys, InputModule input) =>
        keys.All(key => input.IsHeld(key) || input.WasPressed(key)) && !Modifiers.Except(keys).Any(input.IsHeld);

    private static Key[] Parse(string? text)
    {
        Key[] keys = [.. (text ?? "").Split('+', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(KeyOf)];
        // One unknown name voids the whole shortcut with a warning, while null or empty text gives
        // an empty array silently.
        if (!keys.Contains(Key.None)) return keys;
        LogUtil.LogWarning($"\"{text}\" is no shortcut.");
        return [];
    }

    /// <summary>
    /// A name starting with a digit is prefixed first, so 1 is looked up as Digit1. Enum.TryParse
    /// also takes numbers such as -5, hence the check that the key is defined.
    /// </summary>
    private static Key KeyOf(string name) =>
        Enum.TryParse<Key>(char.IsAsciiDigit(name[0]) ? "Digit" + name : name, ignoreCase: true, out var key) && Enum.IsDefined(key)
            ? key
            : Key.None;
}
