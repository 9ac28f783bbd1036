/*
 * Turns two-letter country codes into names, in English, in the player's language or in the
 * country's own. The English names come from the constant, which is split once per instance into
 * countryNames with upper-case keys; lookups raise the code to upper case first. For another
 * language, GetCountryName joins the language's system code and the country into a culture name
 * and asks the system through NameOfRegion, falling back to English when that gives null. Codes
 * sorts by those shown names under the culture of the player's language, and does so anew at each
 * enumeration, so it follows a change of language.
 */
using System.Globalization;
using Zuvo.Localization;

namespace Game;

/// <summary>The countries among which players and clubs choose. The system knows their names in other languages than English.</summary>
public sealed class CountryNameFinder
{
    /// <summary>
    /// Each entry is a two-letter upper-case code, one space and the English name, and a bar parts
    /// the entries, so no name may contain a bar. The order here doesn't matter to the player,
    /// since Codes sorts by name.
    /// </summary>
    private const string Countries =
        "AE United Arab Emirates|AF Afghanistan|AL Albania|AM Armenia|AQ Antarctica|AR Argentina|AT Austria|AU Australia|AZ Azerbaijan|" +
        "BA Bosnia and Herzegovina|BB Barbados|BD Bangladesh|BE Belgium|BG Bulgaria|BH Bahrain|BM Bermuda|BR Brazil|BS Bahamas|" +
        "BY Belarus|BZ Belize|CA Canada|CD Congo|CF Central African Republic|CG Congo|CH Switzerland|CL Chile|CM Cameroon|CN China|" +
        "CO Colombia|CR Costa Rica|CU Cuba|CV Cabo Verde|CY Cyprus|CZ Czechia|DE Germany|DK Denmark|DM Dominica|DO Dominican Republic|" +
        "DZ Algeria|EC Ecuador|EE Estonia|EG Egypt|EH Western Sahara|ES Spain|ET Ethiopia|FI Finland|FJ Fiji|FR France|GA Gabon|" +
        "GB United Kingdom|GD Grenada|GE Georgia|GR Greece|GS South Georgia|GT Guatemala|HK Hong Kong|HR Croatia|HT Haiti|HU Hungary|" +
        "ID Indonesia|IE Ireland|IL Israel|IN India|IQ Iraq|IR Iran|IS Iceland|IT Italy|JE Jersey|JM Jamaica|JO Jordan|JP Japan|" +
        "KE Kenya|KG Kyrgyzstan|KH Cambodia|KP Korea|KR Korea|KW Kuwait|KZ Kazakhstan|LB Lebanon|LK Sri Lanka|LR Liberia|LS Lesotho|" +
        "LT Lithuania|LU Luxembourg|LV Latvia|LY Libya|MA Morocco|MC Monaco|MD Moldova|ME Montenegro|MG Madagascar|MK Macedonia|ML Mali|" +
        "MM Myanmar|MN Mongolia|MT Malta|MU Mauritius|MV Maldives|MW Malawi|MX Mexico|MY Malaysia|NG Nigeria|NL Netherlands|NO Norway|" +
        "NP Nepal|NZ New Zealand|OM Oman|PA Panama|PE Peru|PH Philippines|PK Pakistan|PL Poland|PR Puerto Rico|PS Palestine|PT Portugal|" +
        "PY Paraguay|QA Qatar|RO Romania|RS Serbia|RU Russian Federation|RW Rwanda|SA Saudi Arabia|SD Sudan|SE Sweden|SG Singapore|" +
        "SI Slovenia|SK Slovakia|SM San Marino|SN Senegal|SO Somalia|SR Suriname|SS South Sudan|SY Syria|SZ Eswatini|TD Chad|" +
        "TH Thailand|TJ Tajikistan|TM Turkmenistan|TN Tunisia|TO Tonga|TR Turkey|TW Taiwan|TZ Tanzania|UA Ukraine|UG Uganda|US USA|" +
        "UY Uruguay|UZ Uzbekistan|VE Venezuela|VN Viet Nam|VU Vanuatu|WF Wallis and Futuna|WS Samoa|YE Yemen|ZA South Africa|" +
        "ZM Zambia|ZW Zimbabwe";

    /// <summary>
    /// From "DE Germany", the first two characters give the key "DE" and everything from index 3
    /// gives "Germany"; index 2 is the space. ToDictionary throws on a repeated code, so a
    /// duplicate entry would keep this class from being created.
    /// </summary>
    private readonly Dictionary<string, string> countryNames =
        Countries.Split('|').ToDictionary(static entry => entry[..2], static entry => entry[3..]);

    /// <summary>In lower case, in the order of their names.</summary>
    public IEnumerable<string> Codes => countryNames.Keys
        .OrderBy(code => GetCountryName(code), StringComparer.Create(Translator.LocalizedCultureInfo, ignoreCase: true))
        .Select(static code => code.ToLowerInvariant());

    /// <summary>In the player's language.</summary>
    /// <inheritdoc cref="GetCountryNameInEnglish"/>
    public string GetCountryName(string? countryCode, string? overrideText = null) =>
        Translator.Instance.CurrentLanguage is not SupportedLanguages.English and var language
        && countryNames.ContainsKey(countryCode?.ToUpperInvariant() ?? "")
            ? NameOfRegion($"{LanguageFormats.SystemCodeOf(language)}-{countryCode}") ?? GetCountryNameInEnglish(countryCode)
            : GetCountryNameInEnglish(countryCode, overrideText);

    /// <param name="countryCode">In either case.</param>
    /// <param name="overrideText">For a code that names no country, in place of "International".</param>
    public string GetCountryNameInEnglish(string? countryCode, string? overrideText = null) =>
        countryNames.GetValueOrDefault(countryCode?.ToUpperInvariant() ?? "") ?? overrideText ?? LocText.CLUB_COUNTRY_INTERNATIONAL;

    /// <summary>The English one where the system knows no other.</summary>
    public string GetCountryNameInNative(string countryCode) => NameOfRegion(countryCode) ?? GetCountryNameInEnglish(countryCode);

    /// <summary>
    /// Takes a bare region such as "DE", whose native name is German, or a culture name such as
    /// "fr-DE", whose native name for the same country is French. GetCountryNameInNative uses the
    /// first form and GetCountryName the second.
    /// </summary>
    private static string? NameOfRegion(string name)
    {
        try
        {
            return new RegionInfo(name).NativeName;
        }
        catch (ArgumentException)
        {
            // RegionInfo throws this for a name the system doesn't know; null lets the callers
            // fall back to the English name with their ?? operator.
            return null;
        }
    }
}
