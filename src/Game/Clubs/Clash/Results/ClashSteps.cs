/*
 * Queues the clash's dialogs when the player enters the menu. The ended battles, ended seasons and
 * a found battle go through ShowEach, which adds one dialog per notification of a type and fills
 * it with that notification. ShowFoundBattle first clears out stale news, so at most one rival is
 * presented. Resume opens the clash's page if ClubClashOnStartSeqOpener holds a request from
 * earlier in the same run.
 */
using DataMainServer.ClubClashService;
using DataMainServer.PersistentNotifications;
using Externals;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>What the clash has to say when the player enters the menu.</summary>
public static class ClashSteps
{
    /// <summary>
    /// Goes with WhenToShow.OncePerPhone as the name under which the showing is counted.
    /// </summary>
    public const string IntroductionKey = "clubClashIntroductionDialog";

    public static void Introduce(MenuEntry entry)
    {
        // The feature switch is checked at once, while the player's level is handed over as a
        // function for the queue to call.
        if (!entry.Get<ClubClashMediumInfoRepStorage>().ClashFeatureEnabledServerSide) return;
        entry.Limited.AddDialog(
            ClubClashPromoDialog.Path,
            new(WhenToShow.OncePerPhone, IntroductionKey, () => ClubClashPromoDialog.ShouldShow(entry.Services)));
    }

    /// <summary>
    /// Nothing here removes the news; that happens in the dialog, when the player claims.
    /// </summary>
    public static void ShowEndedBattles(MenuEntry entry) => ShowEach<ClubClashBattleEndedDialog>(
        entry, PersistentNotificationType.ClashBattleEnded, ClubClashBattleEndedDialog.Path, "clashBattleEnded",
        static (dialog, news) => dialog.Set(news));

    public static void ShowEndedSeasons(MenuEntry entry) => ShowEach<ClubClashSeasonEndedDialog>(
        entry, PersistentNotificationType.ClashSeasonEnded, ClubClashSeasonEndedDialog.Path, "clashSeasonEnded",
        static (dialog, news) => dialog.Set(news));

    /// <summary>
    /// The server withdraws the news of a battle that has ended, or whose club the player has left. A game that has run all the while
    /// still holds it.
    /// </summary>
    public static void ShowFoundBattle(MenuEntry entry)
    {
        var waiting = entry.Get<PersistentNotificationsManager>();
        var found = entry.Notifications(PersistentNotificationType.ClashBattleFound);
        // Outside the battle phase this is null, which makes all found news stale. Within it the
        // newest of the own club stays: of three, two of them the own club's, the older of these
        // and the foreign one go.
        var current = entry.Get<ClubClashMediumInfoRepStorage>().IsClientSideBattlePhaseNow
            ? found.Where(IsOfOwnClub).MaxBy(static news => news.TimestampUTC)
            : null;
        // Has to come before ShowEach, which reads the notifications afresh.
        foreach (var stale in found.Where(news => news != current)) waiting.Remove(stale.Id);
        ShowEach<ClubClashBattleFoundDialog>(
            entry, PersistentNotificationType.ClashBattleFound, ClubClashBattleFoundDialog.Path, "clashSeasonBattleFound", (dialog, news) =>
            {
                // This news has no reward to claim, so it is removed as soon as its dialog is
                // filled.
                waiting.RemoveNotification(news.Id);
                dialog.Set(news);
            });

        // Missing or unreadable data give a null id, which differs from that of any real club.
        bool IsOfOwnClub(PersistentNotification news) =>
            NetworkUtil.TryDeserializeThrift<PnData_ClashBattleFound>(news.Data ?? [])?.YourClubInfo?.Id
                == entry.Get<ClubInfoRepresentation>().SelfClubId;
    }

    public static void Resume(MenuEntry entry)
    {
        // ShouldOpenNow stands first, so the request is used up even where only essential dialogs
        // may show.
        if (entry.Get<ClubClashOnStartSeqOpener>().ShouldOpenNow(entry.Get<DialogManager>()) is { } page && !entry.OnlyShowEssentialDialogs)
            entry.Queue.AddDialog(page);
    }

    /// <summary>
    /// Each pass of the loop has its own news variable, so each dialog is filled with its own
    /// notification even if it opens much later.
    /// </summary>
    private static void ShowEach<TDialog>(
        MenuEntry entry, PersistentNotificationType type, string path, string key, Action<TDialog, PersistentNotification> fill)
            where TDialog : class
    {
        foreach (var news in entry.Notifications(type))
            entry.Limited.AddDialog(
                entry.Dialog<TDialog>(path, dialog => fill(dialog, news)), ShowRequestInfo.EveryEntry(key, capped: false));
    }
}

/// <summary>Remembers across a game that it was begun on the clash's page.</summary>
public sealed class ClubClashOnStartSeqOpener
{
    public bool TryOpenOnNextStartSeq { get; set; }

    public void RequestOnNextStartSeq() => TryOpenOnNextStartSeq = true;

    /// <summary>The task that opens the page, once for each request.</summary>
    public BehaviourDialog? ShouldOpenNow(DialogManager dialogs)
    {
        if (!TryOpenOnNextStartSeq) return null;
        // Cleared before the task is handed out, so a second call returns null until a new request
        // is made.
        TryOpenOnNextStartSeq = false;
        return OpenClubDialogOnClashPageBtn.Task(dialogs);
    }
}
