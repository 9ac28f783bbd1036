/*
 * Sets up static state for tests of translations: preferences, the folder of resources, the
 * device's culture and the translator. The constructor points them at the test's own data folder,
 * and Dispose puts the former folder and culture back.
 */
using System.Globalization;
using Zuvo.Localization;

namespace Externals.Tests;

/// <summary>A program with translation files of the test's own, on an English device.</summary>
public abstract class LocalizationTest : LibraryTest
{
    private readonly string formerFolder = Resources.Folder;
    private readonly CultureInfo formerCulture = CultureInfo.CurrentUICulture;

    protected LocalizationTest()
    {
        ZuvoPlayerPrefs.SetImplementation(new PlayerPrefsEngineCached());
        Resources.Folder = DataFolder.Path;
        Device("en-GB");
        Restart();
    }

    public override void Dispose()
    {
        base.Dispose();
        Resources.Folder = formerFolder;
        CultureInfo.CurrentUICulture = formerCulture;
        // Comes last, so that neither texts from the deleted folder nor the test's translator
        // reach the next test.
        Restart();
    }

    protected static void Device(string language) => CultureInfo.CurrentUICulture = CultureInfo.GetCultureInfo(language);

    protected static void Write(string locale, string texts, string folder = "translations/")
    {
        File.WriteAllText(DataFolder.PathOf($"{folder}{locale}.strings"), texts);
        // Makes the next read take the new file instead of what was read before.
        Resources.Forget();
    }

    protected static void Restart()
    {
        Resources.Forget();
        Translator.ForgetForTest();
    }
}
