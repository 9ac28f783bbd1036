/*
 * Turns a country code into a flag emoji by looking it up in a table built once per loader. Upper
 * and lower case are alike, and a missing code or "??" gives the globe.
 */
namespace Game;

/// <summary>Flags by the code of the country, as emoji.</summary>
public sealed class FlagLoader
{
    /// <summary>For players who name no country.</summary>
    private const string WorldFlag = "🌍";

    /// <summary>
    /// The regional indicator for A in Unicode; those for B to Z follow in order.
    /// </summary>
    private const int FirstRegionalLetter = 0x1F1E6;

    /// <summary>
    /// Lower case, parted by single spaces and without repeats: ToDictionary throws on a duplicate
    /// key.
    /// </summary>
    private const string Countries =
        "ac ad ae af ag ai al am ao aq ar as at au aw ax az ba bb bd be bf bg bh bi bj bl bm bn bo bq br bs bt bv bw by bz ca cc cd cf cg ch ci ck cl cm " +
        "cn co cp cr cu cv cw cx cy cz de dg dj dk dm do dz ea ec ee eg eh er es et eu fi fj fk fm fo fr ga gb gd ge gf gg gh gi gl gm gn gp gq gr gs gt " +
        "gu gw gy hk hm hn hr ht hu ic id ie il im in io iq ir is it je jm jo jp ke kg kh ki km kn kp kr kw ky kz la lb lc li lk lr ls lt lu lv ly ma mc " +
        "md me mf mg mh mk ml mm mn mo mp mq mr ms mt mu mv mw mx my mz na nc ne nf ng ni nl no np nr nu nz om pa pe pf pg ph pk pl pm pn pr ps pt pw py " +
        "qa re ro rs ru rw sa sb sc sd se sg sh si sj sk sl sm sn so sr ss st sv sx sy sz ta tc td tf tg th tj tk tl tm tn to tr tt tv tw tz ua ug um un " +
        "us uy uz va vc ve vg vi vn vu wf ws xk ye yt za zm zw";

    /// <summary>
    /// Two regional letters in a row are drawn as a flag: "de" becomes the indicators at offsets 3
    /// and 4.
    /// </summary>
    private readonly Dictionary<string, string> flags = Countries.Split(' ').ToDictionary(
        static code => code, static code => string.Concat(code.Select(static letter => char.ConvertFromUtf32(FirstRegionalLetter + letter - 'a'))));

    /// <summary>Null for a code that is no country's.</summary>
    public string? GetFlag(string? countryCode) =>
        countryCode is null or "" or "??" ? WorldFlag : flags.GetValueOrDefault(countryCode.ToLowerInvariant());

    public string GetWorldFlag() => WorldFlag;
}
