using Engine;

namespace Externals;

/// <summary>The one way in which the program ends itself.</summary>
public static class ApplicationQuit
{
    public static void Quit()
    {
        if (MonkeyTester.MonkeyTesterActive) return;
        ZuvoPlayerPrefs.Save();
        PreferenceStore.Own.Save();
        World.Current.RequestQuit();
    }
}
