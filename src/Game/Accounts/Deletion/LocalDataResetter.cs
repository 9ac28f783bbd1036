using Engine;
using Externals;

namespace Game;

/// <summary>
/// Deletes what this device has stored for the player on this server, and ends the program. The tokens of his other accounts stay: without
/// its token, nobody can open a guest's account.
/// </summary>
public sealed class LocalDataResetter(
    SettingsService settings, LocalStatsService stats, IFacebookManager facebook, AuthenticationManager authentication, AuthTokenStorage tokens,
    ServerAddress server) : IDisposable
{
    /// <summary>The player may have named any folder for the data, so only what the game writes there is deleted.</summary>
    private readonly (string Folder, string Pattern)[] ownFiles =
    [
        ("", Path.GetFileName(GameInitialize.PreferencesOf(server)) + "*"), ("", "social-login" + server.Mark), ("", "window.json*"),
        ("", "analytics_log.txt"), ("", "analytics_log_former.txt"), ("", "crash-report.txt"), ("cache", "*.material"),
        ("WebImageCache", "*"), ("ChatImagesCache", "*"), ("AssetBundlesCache", "*"), ("ZuvoVideoAds", "*"), ("ZuvoAdIcons", "*"),
    ];

    [Inject] private readonly UserDataSyncICloud? backup = null;
    private bool isDue;

    public void WARNING_ResetAndQuit()
    {
        // Or a reconnect in the second of waiting would make a new guest.
        authentication.StopForGood();
        facebook.LogOut();
        isDue = true;
        Run.After(1, () =>
        {
            Wipe();
            ApplicationQuit.Quit();
        });
    }

    /// <summary>The player may close the window before the second is over.</summary>
    public void Dispose()
    {
        if (isDue) Wipe();
    }

    private void Wipe()
    {
        isDue = false;
        settings.ResetDataCAUTION();
        stats.ResetDataCAUTION();
        PreferenceStore.Own.DeleteAll();
        ZuvoPlayerPrefs.DeleteAll();
        ZuvoPlayerPrefs.Save();
        if (authentication.AuthenticatedToken is { } token) tokens.Forget(token);
        backup?.WARNING_ResetICloudBackup();
        server.Nearby?.NotePlayer(null);
        LogUtil.LogWarning("ALL DATA RESET");
        if (!tokens.HasAnyAuthToken) Delete(DataFolder.Path, Path.GetFileName(new TokenFile(server).Path) + "*");
        foreach (var (folder, pattern) in ownFiles) Delete(Path.Combine(DataFolder.Path, folder), pattern);
    }

    private static void Delete(string folder, string pattern)
    {
        try
        {
            if (!Directory.Exists(folder)) return;
            foreach (string file in Directory.GetFiles(folder, pattern)) File.Delete(file);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            LogUtil.LogExceptionAsError(exception, "Exception occured");
        }
    }
}
