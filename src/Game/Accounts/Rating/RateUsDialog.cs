/*
 * Decides when to ask for a rating, takes the stars and sends the player on. Offer hands the menu
 * this dialog with ShouldShow as its condition. Once it is open, stars and faces both end in
 * Choose, and Submit locks the choice and branches to the contact form or the store panel. After
 * the fade-out SetCountdown stores how many fresh launches must pass before the next time. A star
 * can be chosen but not submitted, hence both selectedIndex and selectionMade.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>Asks a player on a winning streak for stars. Top marks lead to the store, others to the contact form.</summary>
public sealed partial class RateUsDialog : ZuvoBehaviour
{
    public const string Path = "UI/RateUsDialog";

    /// <summary>
    /// NOT_SELECTED is -1 so that Choose, which lights from selectedIndex + 1, begins at star 0.
    /// </summary>
    private const int NOT_SELECTED = -1, LongestWaitWhenRated = 500, LongestWait = 300;

    [Inject] private readonly DialogSimple dialog = null!;
    [Inject] private readonly LocalStatsService localStats = null!;
    [Inject] private readonly StartSequence? startSequence = null; // The debug menu has none.
    [Inject] private readonly ServerPages store = null!;
    private bool selectionMade;
    private int selectedIndex = NOT_SELECTED, rateUsShowCount;

    public static void Offer(MenuEntry entry) => entry.Limited.AddDialog(
        Path, ShowRequestInfo.OncePerLaunch("RateUs", () => ShouldShow(entry.Get<LocalStatsService>(), entry.FreshLaunch)));

    /// <summary>Asking at a fresh launch counts the wait down.</summary>
    public static bool ShouldShow(LocalStatsService localStats, bool freshLaunch)
    {
        var stats = localStats.Stats;
        if (stats.RateUsAppRated && !FirebaseRemote.Bool(FirebaseRemoteKeys.RateUsShowWhenRated, true)) return false;
        // Stands after the rated check, so launches are not counted while rated players are shut
        // out.
        if (freshLaunch && stats.RateUsShowAppStartCountdown > 0) localStats.Modify(static stats => stats.RateUsShowAppStartCountdown--);
        return stats.RateUsShowAppStartCountdown < 1
            && stats.TotalWinCount + stats.TotalLoseCount >= FirebaseRemote.Int(FirebaseRemoteKeys.RateUsMinPlayedGames, 10)
            && stats.ConsecutiveWinCount >= FirebaseRemote.Int(FirebaseRemoteKeys.RateUsConsecutiveWinCount, 2);
    }

    protected override void OnStarted()
    {
        foreach (var star in stars)
        {
            star.OnCLick += clicked => Choose(clicked.Index);
            star.Glow(0.1f * (star.Index + 1));
        }
        sadFace.Clicked += () => Choose(0);
        happyFace.Clicked += () => Choose(stars.Length - 1);
        submitButton.Interactable = false;
        submitButton.Clicked += Submit;
        closeButton.Clicked += () => Leave("RateUsDialog_AskLater");
        dialog.OnFadeInComplete += static () => RateUsSounds.Play(RateUsSounds.Greeting);
        dialog.OnFadeOutComplete += SetCountdown;
        // Read before the increment, so a first showing enters SetCountdown as 0.
        rateUsShowCount = localStats.Stats.RateUsShowCount;
        localStats.Modify(static stats => stats.RateUsShowCount++);
    }

    /// <summary>
    /// Changes just the stars between the old and the new choice. From index 1 to 3, stars 2 and 3
    /// light at 0 and 0.2 seconds; from 4 to 1, stars 4, 3 and 2 go out at 0, 0.1 and 0.2. Only one
    /// loop has work to do, and the delay it ends with holds the face's voice back until the last
    /// star has begun.
    /// </summary>
    private void Choose(int index)
    {
        // One press can arrive twice, from the pointer and from the star's button; the second is
        // dropped here.
        if (selectionMade || index == selectedIndex) return;
        // The hand comes with the first choice only, so this must run before selectedIndex
        // changes.
        if (selectedIndex == NOT_SELECTED) hand.PlayClick(BelowSubmit, delay: 0.35f);
        float delay = 0;
        for (int i = selectedIndex + 1; i <= index; i++, delay += 0.2f) stars[i].Select(delay);
        for (int i = selectedIndex; i > index; i--, delay += 0.1f) stars[i].Deselect(delay);
        sadFace.Feel(index == 0, delay);
        happyFace.Feel(index == stars.Length - 1, delay);
        (selectedIndex, submitButton.Interactable) = (index, true);
    }

    /// <summary>On the button's lower edge, where the hand leaves its word free.</summary>
    private Vector2 BelowSubmit() => TutorialPlaces.On(submitButton.Rect)()
        + submitButton.Rect.ToScreen(new Vector2(0, -22)) - submitButton.Rect.ToScreen(Vector2.Zero);

    private void Submit()
    {
        if (selectionMade) return;
        selectionMade = true;
        hand.Stop();
        int rating = selectedIndex + 1;
        // With the default of 5, even a 4 leads to the contact form.
        if (rating < FirebaseRemote.Int(FirebaseRemoteKeys.RateUsStarsToAllowSubmit, 5))
        {
            // The form is put at the front before this dialog leaves; without a start sequence the
            // dialog just closes.
            startSequence?.InsertDialog(0, WriteUsDialog.Path);
            Leave("RateUsDialog_WriteToUs");
        }
        else
        {
            ShowStorePanel();
            Analytics.Event("RateUsDialog_SubmitToStore");
        }
        Analytics.Event("RateUsDialog_Submit", new() { ["rating"] = rating });
    }

    private void ShowStorePanel()
    {
        (mainPanelHostess.SceneObject.Active, hostess.State) = (false, HostessState.CHEER);
        // Any value but 2 gives the first version.
        var rateUsOnStore = FirebaseRemote.Int(FirebaseRemoteKeys.RateUsOnStoreDialogVersion, 1) == 2 ? rateUsOnStoreV2 : rateUsOnStoreV1;
        rateUsOnStore.Show(RateOnStore, () => Leave("RateUsDialog_RateOnStore_NotNow"));
    }

    private void RateOnStore()
    {
        // Must precede SetCountdown, which picks the wait for rated players by this flag. That
        // wait is stored before the store page opens; the call after the fade-out merely repeats
        // it.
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
        // Only a submitted rating of three stars or fewer takes the first value; a star chosen and
        // then abandoned counts as no answer.
        int least = selectionMade && selectedIndex < 3
            ? FirebaseRemote.Int(FirebaseRemoteKeys.RateUsWriteToUsAppStartCountdown, 100)
            : FirebaseRemote.Int(FirebaseRemoteKeys.RateUsBaseAppStartCountdown, 5);
        // With the defaults, a first showing left unanswered waits 5 launches and a third 5 + 15 *
        // 2 = 35; a low rating on the second waits 100 + 15 = 115. The caps also keep large remote
        // values within the short below.
        int launches = localStats.Stats.RateUsAppRated
            ? Math.Min(FirebaseRemote.Int(FirebaseRemoteKeys.RateUsRatedAppStartCountdown, 250), LongestWaitWhenRated)
            : Math.Min(least + (FirebaseRemote.Int(FirebaseRemoteKeys.RateUsPerShowAppStartCountdown, 15) * rateUsShowCount), LongestWait);
        localStats.Modify(stats => stats.RateUsShowAppStartCountdown = (short)launches);
    }
}
