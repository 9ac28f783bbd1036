using Engine;
using Externals;

namespace Game;

/// <summary>The one call by which a feature offers an advert for a reward.</summary>
public sealed class WaitForAdManager(AdRewardedHelper adRewardedHelper, DialogManager dialogManager, World world)
{
    /// <summary>Where it is false, buttons that offer an advert hide.</summary>
    public bool IsSupported => adRewardedHelper.IsSupported;

    public void ForcePreload() => adRewardedHelper.ForcePreload();

    /// <param name="locationId">Names the place, for the statistics.</param>
    /// <param name="onWatched">Runs only while signed in; if need be, after the next sign-in.</param>
    /// <param name="onCancelled">The player gave up, or there is no advert.</param>
    /// <param name="targetObject">Once it is gone, neither action runs.</param>
    public void Show(string locationId, Action onWatched, Action? onCancelled = null, SceneObject? targetObject = null)
    {
        if (targetObject.Exists()) (onWatched, onCancelled) = (targetObject.SafeClosure(onWatched), targetObject.SafeClosure(onCancelled));
        if (world.Find<AdGdprConsentRequesterAdmob>() is { } consent) consent.ForceAskNowIfNeeded(Wait);
        else Wait();

        void Wait()
        {
            if (targetObject is { IsDestroyed: true })
            {
                LogUtil.LogWarning("Ignoring WaitForAdDialog spawning because targetObject became null.");
                return;
            }
            if (IsSupported) adRewardedHelper.UserClickedToViewRewardedAd();
            if (adRewardedHelper.Loaded) adRewardedHelper.ShowLoadedAd(locationId, onWatched, onCancelled);
            else dialogManager.CreateDialog<WaitForAdDialog>(WaitForAdDialog.Path)!.Set(locationId, onWatched, onCancelled, onCancelled);
        }
    }
}
