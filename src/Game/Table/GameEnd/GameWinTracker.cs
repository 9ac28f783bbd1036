using Externals;

namespace Game;

/// <summary>How often games were won on this device.</summary>
public static class GameWinTracker
{
    public const string LOCAL_WIN_COUNTER = "LOCAL_WIN_COUNTER";

    public static int LocalWinCounter
    {
        get => ZuvoPlayerPrefs.GetInt(LOCAL_WIN_COUNTER);
        set => ZuvoPlayerPrefs.SetInt(LOCAL_WIN_COUNTER, value);
    }
}
