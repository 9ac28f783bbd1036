/*
 * Queues work for one entry into the menu. StartStep.Run calls these methods in the order of
 * StartSteps.All while the sequence is being built, each with the same MenuEntry. A test in a
 * method's own body is therefore made at that moment, while the body of a queued action waits for
 * its turn. Some popups go through entry.Limited instead of straight into entry.Queue.
 */
using DataMainServer.PersistentNotifications;
using Externals;

namespace Game;

/// <summary>The steps with which the menu opens, and those in which the program itself has something to say.</summary>
public static class MenuSteps
{
    public static void PlayOpeningAnimation(MenuEntry entry)
    {
        if (entry.FreshLaunch) entry.Queue.AddAction(() => entry.Get<InitialMainMenuAnim>().Play());
    }

    public static void Pause(MenuEntry entry) => entry.Queue.AddDelay(0.5f);

    public static void ShowBetRooms(MenuEntry entry) => entry.Queue.Add(new BehaviourSetMainMenuClosestBetRoom(entry.FindClosestBet));

    public static void ResumeMatchMaking(MenuEntry entry)
    {
        var request = entry.Get<MainMenuStartMatchMaking>();
        if (!request.ShouldStartMatchMaking) return;
        // A purchase may withdraw the wish while the level-ups are shown. The search clears it when it opens.
        entry.Queue.AddDialog(() => request.MatchData is { } match
            ? MatchMakingDialog.Open(entry.Services, match).SceneObject.GetComponentInParent<IDialog>()
            : null);
    }

    public static void ReturnToStore(MenuEntry entry)
    {
        var request = entry.Get<PostAdStoreOpen>();
        if (!request.ShouldOpenStore) return;
        request.Reset();
        entry.Queue.AddAction(() => entry.Get<StoreDialogLauncher>().Show("StartSequencePostAd", showOffer: false, request.Segment));
        // StartStep.Run looks at this before each step, so nothing that stands after ShowStore in
        // StartSteps.All gets its turn in this entry. What earlier steps have queued stays.
        entry.EarlyQuit = true;
    }

    public static void OfferUpdate(MenuEntry entry) => entry.Limited.AddDialog(UpdateGameDialog.Path, ShowRequestInfo.OncePerLaunch(
        "offerToUpdateGame", () => entry.Get<PromptForVersionUpdateRepresentation>().ShouldPromptForVersionUpdate, capped: false));

    public static void ShowAdminMessages(MenuEntry entry)
    {
        if (!entry.FreshLaunch) return;
        // Each dialog is added behind the one before, so the last message of the list is shown
        // first.
        foreach (var message in Enumerable.Reverse(entry.Notifications(PersistentNotificationType.AdminMessage)))
            entry.Queue.AddDialog(entry.Dialog<AdminMessageDialog>(AdminMessageDialog.Path, dialog => dialog.Set(message)));
    }

    public static void ShowCheckerTip(MenuEntry entry) => entry.Limited.AddDialog(CheckerMovementTipDialog.Path,
        ShowRequestInfo.OncePerLaunch("CheckerHelp", () => CheckerMovementTipDialog.ShouldShow(entry.Services, entry.FreshLaunch)));
}
