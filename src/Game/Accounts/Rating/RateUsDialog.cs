using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Asks a player on a winning streak for stars. Top marks lead to the store, others to the contact form.</summary>
public sealed partial class RateUsDialog : ZuvoBehaviour
{
    public const string Path = "UI/RateUsDialog";

    private const int NOT_SELECTED = -1, LongestWaitWhenRated = 500, LongestWait = 300;

    [Inject] private readonly DialogSimple dialog = null!;
    [Inject] private readonly LocalStatsService localStats = null!;
    [Inject] private readonly StartSequence startSequence = null!;
    [Inject] private readonly ServerPages store = null!;
    private bool selectionMade;
    private int selectedIndex = NOT_SELECTED, rateUsShowCount;

    public static void Offer(MenuEntry entry) => entry.Limited.AddDialog(
        Path, ShowRequestInfo.OncePerLaunch("RateUs", () => ShouldShow(entry.Get<LocalStatsService>(), entry.FreshLaunch)));

    /// <summary>Asking at a fresh launch counts the wait down.</summary>
    public static bool ShouldShow(LocalStatsService localStats, bool freshLaunch)
    {
        var stats = localStats.Stats;
        if (stats.RateUsAppRated && !FirebaseRemote.Bool("RateUsShowWhenRated", true)) return false;
        if (freshLaunch && stats.RateUsShowAppStartCountdown > 0) localStats.Modify(static stats => stats.RateUsShowAppStartCountdown--);
        return stats.RateUsShowAppStartCountdown < 1
            && stats.TotalWinCount + stats.TotalLoseCount >= FirebaseRemote.Int("RateUsMinPlayedGames", 10)
            && stats.ConsecutiveWinCount >= FirebaseRemote.Int("RateUsConsecutiveWinCount", 2);
    }

    protected override void OnStarted()
    {
        foreach (var star in stars)
        {
            star.OnCLick += clicked => Choose(clicked.Index);
            star.Glow(delay: 0.1f * (star.Index + 1));
        }
        sadFace.Button.Clicked += () => Choose(0);
        happyFace.Button.Clicked += () => Choose(stars.Length - 1);
        dialog.OnFadeInComplete += static () => RateUsSounds.Play(RateUsSounds.Greeting);
        submitButton.Interactable = false;
        submitButton.Clicked += Submit;
        okButton.Clicked += RateOnStore;
        notNowButton.Clicked += () => Leave("RateUsDialog_RateOnStore_NotNow");
        closeButton.Clicked += () => Leave("RateUsDialog_AskLater");
        dialog.OnFadeOutComplete += SetCountdown;
        rateUsShowCount = localStats.Stats.RateUsShowCount;
        localStats.Modify(static stats => stats.RateUsShowCount++);
    }

    private void Choose(int index)
    {
        if (index == selectedIndex) return;
        foreach (var (turn, star) in stars[..(index + 1)].Where(static star => !star.IsShown).Index()) star.Select(turn * 0.2f);
        foreach (var (turn, star) in stars[(index + 1)..].Where(static star => star.IsShown).Reverse().Index()) star.Deselect(turn * 0.1f);
        float delay = index > selectedIndex ? (index - selectedIndex) * 0.2f : (selectedIndex - index) * 0.1f;
        sadFace.Follow(index == 0, delay);
        happyFace.Follow(index == stars.Length - 1, delay);
        if (selectedIndex == NOT_SELECTED) hand.PlayClick(submitButton.Rect, delay: 0.35f, offset: new(70, -10));
        (selectedIndex, submitButton.Interactable) = (index, true);
    }

    private void Submit()
    {
        if (selectionMade) return;
        selectionMade = true;
        hand.Stop();
        int rating = selectedIndex + 1;
        if (rating < FirebaseRemote.Int("RateUsStarsToAllowSubmit", 5))
        {
            startSequence.InsertDialog(0, WriteUsDialog.Path);
            Leave("RateUsDialog_WriteToUs");
        }
        else
        {
            ShowStorePanel();
            Analytics.Event("RateUsDialog_SubmitToStore");
        }
        Analytics.Event("RateUsDialog_Submit", new() { ["rating"] = rating });
    }

    private void RateOnStore()
    {
        localStats.Modify(static stats => stats.RateUsAppRated = true);
        SetCountdown();
        Leave("RateUsDialog_RateOnStore_OK");
        store.OpenStorePage();
    }

    private void Leave(string analyticsEvent)
    {
        Analytics.Event(analyticsEvent);
        dialog.UI_Quit();
    }

    private void SetCountdown()
    {
        int least = selectionMade && selectedIndex < 3
            ? FirebaseRemote.Int("RateUsWriteToUsAppStartCountdown", 100)
            : FirebaseRemote.Int("RateUsBaseAppStartCountdown", 5);
        int launches = localStats.Stats.RateUsAppRated
            ? Math.Min(FirebaseRemote.Int("RateUsRatedAppStartCountdown", 250), LongestWaitWhenRated)
            : Math.Min(least + (FirebaseRemote.Int("RateUsPerShowAppStartCountdown", 15) * rateUsShowCount), LongestWait);
        localStats.Modify(stats => stats.RateUsShowAppStartCountdown = (short)launches);
    }
}
