using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Downloads the catalogue of our own adverts once in a run, and keeps the next of them ready on the disk.</summary>
public sealed class ZuvoAdDataFetcher : ZuvoBehaviour
{
    private const string LastDownloadedAdData = "LastDownloadedAdData_V2", JsonAppIdentifier = "backgammon";

    private static readonly TimeSpan Cooldown = TimeSpan.FromSeconds(60);

    [Inject(AdInjectIds.ZuvoAdIconLoader)] private readonly WebContentLoaderDisk iconLoader = null!;
    [Inject(AdInjectIds.ZuvoVideoAdsContentLoader)] private readonly WebContentLoaderDisk videoLoader = null!;
    [Inject] private readonly ServerAddress server = null!;
    [Inject] private readonly MainServerConnection mainServer = null!;

    private AdCatalogue? catalogue;
    private bool downloadInProgress;
    private DateTime downloadCooldownUntil;

    /// <summary>What is chosen stays on the disk until it was shown.</summary>
    private AdData? NextAd
    {
        get;
        set
        {
            field = value;
            videoLoader.Reserve(value?.VideoUrl);
        }
    }

    public bool IsLoaded() => NextAd is not null && HasVideo(NextAd);

    public AdData? GetAdToShow()
    {
        TryDetermineNextAd();
        return NextAd;
    }

    /// <summary>Null while the video is not on the disk.</summary>
    public string? FileOf(AdData ad) => videoLoader.TryGetFilePath(ad.VideoUrl, out string path) ? path : null;

    public void RegisterAdShown()
    {
        if (NextAd is not null) catalogue?.MarkShown(NextAd);
        NextAd = null;
        TryDetermineNextAd();
    }

    /// <summary>For whoever needs an advert now: takes one that is at hand, or asks again for what failed to come.</summary>
    public void TryAgain()
    {
        downloadCooldownUntil = default;
        DetermineNextAdIfCurrentOneIsNotCached();
        TryDetermineNextAd();
    }

    public void DetermineNextAdIfCurrentOneIsNotCached()
    {
        if (catalogue is null || IsLoaded()) return;
        var previous = NextAd;
        var atHand = catalogue.Ads.Where(HasVideo).ToList();
        NextAd = atHand.Find(ad => iconLoader.TryGetFilePath(ad.IconUrl, out _)) ?? atHand.FirstOrDefault();
        LogUtil.LogWarning(
            $"Previously selected internal ad ({previous?.Id}) was not loaded, decided to use this LOADED one instead: {NextAd?.Id}");
    }

    public void TryDetermineNextAd()
    {
        if (catalogue is null) TryLoadingJson();
        if (NextAd is not null || (NextAd = catalogue?.Draw()) is null) return;
        videoLoader.PreloadContent(NextAd.VideoUrl);
        iconLoader.PreloadContent(NextAd.IconUrl);
    }

    public void TryLoadingJson()
    {
        if (catalogue is not null || downloadInProgress || TimeGetter.UtcNow < downloadCooldownUntil) return;
        if (server.Web("adverts/") is not { } root) return;
        (downloadInProgress, downloadCooldownUntil) = (true, TimeGetter.UtcNow + Cooldown);
        string jsonUrl = $"{root}{JsonAppIdentifier}_v2.json";
        LogUtil.Log("Downloading json file from: " + jsonUrl);
        new HttpRequest(jsonUrl) { MaxBytes = 1_000_000 }.Send((response, failure) =>
        {
            downloadInProgress = false;
            if (IsDestroyed) return;
            if (response is not { IsSuccess: true })
                LogUtil.LogWarning($"Downloading JSON failed. {response?.Status} - {failure?.Message}");

            // Only what can be read takes the place of the last good one.
            if (response is { IsSuccess: true } && LoadAdJson(response.Text, root))
                ZuvoPlayerPrefs.SetString(LastDownloadedAdData, response.Text);
            else if (ZuvoPlayerPrefs.GetString(LastDownloadedAdData, null) is { } stored) LoadAdJson(stored, root);
        });
    }

    protected override void OnStarted() => Translator.Instance.OnLanguageChanged += BeginAnew;

    protected override void OnDestroyed() => Translator.Instance.OnLanguageChanged -= BeginAnew;

    /// <summary>
    /// A catalogue is read in one language. The game's own server starts beside the window: a sign-in shows that it answers.
    /// </summary>
    private void BeginAnew() => mainServer.RunAfterAuthentication(() =>
    {
        (catalogue, NextAd, downloadCooldownUntil) = (null, null, default);
        TryLoadingJson();
    });

    private bool HasVideo(AdData ad) => FileOf(ad) is not null;

    private bool LoadAdJson(string json, string root)
    {
        catalogue = AdCatalogue.Read(json, root, Translator.Instance.CurrentLanguage);
        if (catalogue is null) return false;
        foreach (string icon in catalogue.Ads.Select(static ad => ad.IconUrl).Distinct()) iconLoader.PreloadContent(icon);
        TryDetermineNextAd();
        // Its wood takes a moment to grow, and the first advert shall not begin without.
        if (World.Display.Window is not null) _ = FilmSet.Prepare();
        return true;
    }
}
