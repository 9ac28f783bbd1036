/*
 * Measures how long the first text takes in a new process, and what reading a text costs once its
 * language is set. For the first, Publishing starts the published bench, whose Program calls
 * MeasureHere. For the second, Read works in this process and changes the translator and the
 * resource folder, which Measure sets back at the end.
 */
using System.Diagnostics;
using System.Globalization;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Bench;

/// <summary>Texts are read whenever a screen is built or filled, and loaded while the player waits for the first one.</summary>
internal sealed class TextsMeasurement : IMeasurement
{
    public const string InThisProcess = "texts-in-this-process";

    private const int Attempts = 10;

    public string Name => "texts";

    public IEnumerable<Figure> Measure()
    {
        double milliseconds = Publishing.Fastest(InThisProcess, Attempts);
        yield return new Figure("load a language, first of all", $"{milliseconds:N1} ms", "under 20 ms", milliseconds < 20);
        yield return Read(SupportedLanguages.English);

        var folder = Directory.CreateTempSubdirectory("bench-");
        string former = Resources.Folder;
        Directory.CreateDirectory(Path.Combine(folder.FullName, "translations"));
        File.WriteAllText(Path.Combine(folder.FullName, "translations/ar.strings"), "\"SETTINGS_TITLE\" = \"<b>قريبًا</b>\";");
        // Must precede Read, which sets the language and reads the text.
        Resources.Folder = folder.FullName;
        yield return Read(SupportedLanguages.Arabic);
        // Runs only when the caller asks for more after the Arabic figure, as a complete foreach
        // does.
        Resources.Folder = former;
        folder.Delete(recursive: true);
        Translator.Instance.SetLanguage(SupportedLanguages.English, affectConfiguration: false);
    }

    public static int MeasureHere()
    {
        // By now the game has read its settings and written to its log.
        EngineLog.Output = _ => { };
        ZuvoPlayerPrefs.GetInt("Any");
        LogUtil.Log($"Started at {DateTime.Now}");
        var start = Stopwatch.GetTimestamp();
        // Nothing before may read a text, or the loading would escape the clock.
        _ = LocText.SETTINGS_TITLE;
        Console.WriteLine(Stopwatch.GetElapsedTime(start).TotalMilliseconds.ToString(CultureInfo.InvariantCulture));
        return 0;
    }

    private static Figure Read(string language)
    {
        // Set outside Cost.Of, so that only the reading is counted.
        Translator.Instance.SetLanguage(language, affectConfiguration: false);
        var cost = Cost.Of(static () => _ = LocText.SETTINGS_TITLE);
        return new Figure($"read a text, {language}", $"{cost.Nanoseconds:N0} ns, {cost.Bytes:N0} bytes", "0 bytes", cost.Bytes == 0);
    }
}
