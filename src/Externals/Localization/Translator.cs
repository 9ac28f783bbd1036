using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Engine;
using Externals;

namespace Zuvo.Localization;

/// <summary>
/// Every text that the game shows, in the player's language; English lends what a language lacks. Texts stay in the order
/// in which they are read, whichever way they run. It belongs to the main thread.
/// </summary>
public sealed class Translator
{
    private const string PlayerPrefsKey_TranslatorDebugMode = "TranslatorDebugMode";

    private static Translator? m_Instance;
    private static CultureInfo localizationCultureInfo = CultureInfo.InvariantCulture;

    private readonly IReadOnlyDictionary<string, string>? transTableFallback;
    private IReadOnlyDictionary<string, string> transTable = new Dictionary<string, string>();
    private string currentLanguage = "";
    private Action? onLanguageChanged;
    private TranslatorDebugMode debugMode;

    private Translator()
    {
        if (BuildFlags.IsDebugBuild && ZuvoPlayerPrefs.HasKey(PlayerPrefsKey_TranslatorDebugMode))
        {
            var stored = (TranslatorDebugMode)ZuvoPlayerPrefs.GetInt(PlayerPrefsKey_TranslatorDebugMode);
            if (Enum.IsDefined(stored)) debugMode = stored;
        }
        string locale = Configuration.GetCurrentLocale();
        SetLanguage(locale, affectConfiguration: false);
        if (currentLanguage != locale || transTable.Count == 0)
        {
            EngineLog.Info($"No translations found for the current locale ({locale}) Resetting it");
            Configuration.ResetCurrentLocale();
            SetLanguage(Configuration.GetCurrentLocale(), affectConfiguration: false);
            // The device's language may have no texts either, and every one of them would be missed anew.
            if (transTable.Count == 0) SetLanguage(Configuration.GetDefaultLocale(), affectConfiguration: false);
        }
        try
        {
            string fallback = Configuration.GetFallbackLocale();
            transTableFallback = currentLanguage == fallback ? transTable : new TranslationLoader(fallback).Translations;
        }
        catch (FormatException exception)
        {
            EngineLog.Exception(exception);
        }
    }

    /// <summary>Tells the new subscriber at once, then everyone whenever texts have to be read anew.</summary>
    public event Action OnLanguageChanged
    {
        add
        {
            onLanguageChanged += value;
            value();
        }
        remove => onLanguageChanged -= value;
    }

    public static ConfigurationPlug Configuration { get; set; } = new LocalizationConfiguration();

    public static Translator Instance => m_Instance ??= new Translator();

    /// <summary>The rules by which the current language writes capitals.</summary>
    public static CultureInfo LocalizedCultureInfo => localizationCultureInfo;

    public string CurrentLanguage => currentLanguage;

    public TranslatorDebugMode DebugMode
    {
        get => debugMode;
        set
        {
            debugMode = value;
            Notify();
            ZuvoPlayerPrefs.SetInt(PlayerPrefsKey_TranslatorDebugMode, (int)value);
        }
    }

    /// <summary>Screens are read from right to left. Where English lends all texts, they aren't.</summary>
    public bool ReadsFromRight => TextsFromRight.Has(currentLanguage) && transTable.Count > 0;

    public static void InitializeInstance() => _ = Instance;

    /// <summary>Whether there is any text in this language. It reads the language's files.</summary>
    public static bool HasLanguage(string lang)
    {
        try
        {
            return new TranslationLoader(lang).Translations.Count > 0;
        }
        catch (FormatException)
        {
            return false;
        }
    }

    /// <inheritdoc cref="GetText"/>
    public static string T(string key, params object?[] args) => Instance.GetText(key, args);

    /// <summary>The text with its named placeholders filled: <c>{name}</c> or <c>{ name }</c>.</summary>
    public static string L(string key, NamedArgs? args)
    {
        string text = T(key);
        return args is null ? text : LocalizeParams(text, args);
    }

    /// <inheritdoc cref="L(string, NamedArgs?)"/>
    public static string L(string key, string paramName, object paramValue) => L(key, new NamedArgs { [paramName] = paramValue });

    /// <summary>
    /// For a name, and whatever else may be in another writing, on its way into a text. It runs its own way there, and the text that of
    /// its language, also when the name comes first. The placeholders' values need no help.
    /// </summary>
    public static string Isolate(string words)
    {
        bool isForeign = TextsFromRight.Has(Instance.currentLanguage) ? words.Any(char.IsLetter) : WritingDirection.HasLettersFromRight(words);
        return isForeign ? $"\u2068{words}\u2069" : words;
    }

    [return: NotNullIfNotNull(nameof(inputString))]
    public static string? LocalizedToUpper(string? inputString)
    {
        try
        {
            string capitals = localizationCultureInfo.TextInfo.ToUpper(inputString!);
            // Greek in capitals is written without accents, which the framework leaves on.
            return localizationCultureInfo.TwoLetterISOLanguageName == "el"
                ? string.Concat(capitals.Select(static letter => "ΆΈΉΊΌΎΏ".IndexOf(letter) is >= 0 and var i ? "ΑΕΗΙΟΥΩ"[i] : letter))
                : capitals;
        }
        catch (ArgumentNullException exception)
        {
            EngineLog.Exception(exception);
            return inputString;
        }
    }

    /// <summary>The text of the key with the values in its numbered placeholders. Without values they stay as they are.</summary>
    public string GetText(string key, params object?[] args)
    {
        string text = Find(key);
        if (args.Length > 0) text = Fill(text, args);
        return debugMode switch
        {
            TranslatorDebugMode.STRING_LENGTH_2_0X => $"{text} {text}",
            TranslatorDebugMode.STRING_LENGTH_3_0X => $"{text} {text} {text}",
            TranslatorDebugMode.REPLACE_TRANSLATED_TEXTS => transTableFallback?.ContainsKey(key) == true ? "#" : "MISSING IN EN.STRINGS: " + key,
            _ => text,
        };
    }

    public bool HasKey(string key) => transTable.ContainsKey(key) || transTableFallback?.ContainsKey(key) == true;

    /// <summary>Adds the keys that the current language itself has.</summary>
    public void GetKeyList(List<string> keys) => keys.AddRange(transTable.Keys);

    /// <summary>Shows the game in another language. One whose files can't be read leaves the default one.</summary>
    /// <param name="lang">The language's code.</param>
    /// <param name="affectConfiguration">Remembers it as the player's choice.</param>
    public void SetLanguage(string lang, bool affectConfiguration)
    {
        try
        {
            transTable = Load(lang);
        }
        catch (FormatException exception)
        {
            EngineLog.Error("Failed parsing JSON in translation file: " + exception.Message);
            string defaultLocale = Configuration.GetDefaultLocale();
            if (lang != defaultLocale)
            {
                EngineLog.Warning($"Defaulting back to {defaultLocale}");
                SetLanguage(defaultLocale, affectConfiguration: false);
                return;
            }
        }
        currentLanguage = lang;
        localizationCultureInfo = CultureOf(lang);
        CultureInfo.DefaultThreadCurrentCulture = LanguageFormats.For(localizationCultureInfo);
        if (affectConfiguration) Configuration.SetCurrentLocale(lang);
        Notify();
    }

    internal static void ForgetForTest()
    {
        m_Instance = null;
        CultureInfo.DefaultThreadCurrentCulture = null;
        Configuration = new LocalizationConfiguration();
        localizationCultureInfo = CultureInfo.InvariantCulture;
    }

    /// <summary>Whatever can be done to a text is done here, and costs nothing when it is read.</summary>
    private static IReadOnlyDictionary<string, string> Load(string lang)
    {
        var texts = new TranslationLoader(lang).Translations;
        return TextsFromRight.Has(lang)
            ? texts.ToDictionary(static text => text.Key, static text => TextsFromRight.Prepare(text.Value), StringComparer.Ordinal)
            : texts;
    }

    private static string LocalizeParams(string text, NamedArgs map)
    {
        foreach (var (name, value) in map)
        {
            string shown = Isolate(value.ToString() ?? "");
            text = text.Replace($"{{{name}}}", shown).Replace($"{{ {name} }}", shown);
        }
        return text;
    }

    private static CultureInfo CultureOf(string lang)
    {
        try
        {
            return CultureInfo.GetCultureInfo(LanguageFormats.SystemCodeOf(lang), predefinedOnly: true);
        }
        catch (CultureNotFoundException)
        {
            return CultureInfo.InvariantCulture;
        }
    }

    private string Find(string key)
    {
        if (transTable.TryGetValue(key, out var text)) return text;
        string fallback = Configuration.GetFallbackLocale();
        if (transTableFallback?.TryGetValue(key, out text) == true)
        {
            EngineLog.Warning($"No translation found for {key} in language {currentLanguage} falling back to fallback language {fallback}");
        }
        else
        {
            EngineLog.Warning($"No translation found for {key} in language {currentLanguage}, nor in the fallback language {fallback}");
            text = key;
        }
        return TextsFromRight.Has(currentLanguage) ? TextsFromRight.Strip(text!) : text!;
    }

    private string Fill(string text, object?[] args)
    {
        try
        {
            text = Plurals.Choose(text, args, currentLanguage);
            text = string.Format(text, Array.ConvertAll(args, static value => value is string words ? Isolate(words) : value));
            return TextsFromRight.Has(currentLanguage) ? TextsFromRight.Strip(text) : text;
        }
        catch (FormatException exception)
        {
            EngineLog.Exception(exception);
            return text;
        }
    }

    private void Notify()
    {
        foreach (var subscriber in Delegate.EnumerateInvocationList(onLanguageChanged))
        {
            try
            {
                subscriber();
            }
            catch (Exception exception)
            {
                EngineLog.Exception(exception);
            }
        }
    }
}
