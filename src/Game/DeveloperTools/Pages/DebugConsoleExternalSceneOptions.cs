using Externals;
using static Game.DebugConsoleExternalOptions;

namespace Game;

/// <summary>Adverts by the way that the scene's features take, with all its rules.</summary>
public sealed class DebugConsoleExternalSceneOptions : GameOptionPage
{
    [Option("Ads")]
    public void ForceShowInterstitialAdViaHelper()
    {
        var helper = Get<AdInterstitialHelper>();
        helper.TryLoadAd();
        if (helper.IsLoaded) helper.TryShowAd(Placement, LogShown);
    }

    [Option("Ads")]
    public void ForceShowRewardedAdViaHelper()
    {
        var helper = Get<AdRewardedHelper>();
        helper.ForcePreload();
        if (helper.Loaded) helper.ShowLoadedAd(Placement, LogShown, LogCancelled);
    }
}
