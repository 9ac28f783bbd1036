/*
 * Sees to it that the consent form is requested at most once by this object. OnLateUpdated queues
 * the request when no dialog is open and the sequence is empty; ForceAskNowIfNeeded makes it
 * directly. Asker is null when there is nothing to ask, and then the caller's action runs at once.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>In the menu: shows the network's consent form when nothing else is going on, or at once before an advert.</summary>
public sealed class AdGdprConsentRequesterAdmob : ZuvoBehaviour
{
    private static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(7);

    [Inject] private readonly SequenceRunner sequenceRunner = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly IAdManager adManager = null!;

    private bool done;

    private AdManagerAdmob? Asker => !done && adManager is AdManagerAdmob { ShouldRequestAdGDPRConsent: true } manager ? manager : null;

    public void ForceAskNowIfNeeded(Action onDone)
    {
        var asker = Asker;
        // Set before the request, so if the form was forced in the meantime, the queued action
        // finds no asker and finishes immediately.
        done |= asker is not null;
        if (asker is null) onDone();
        else asker.RequestAdGDPRConsent(onDone);
    }

    protected override void OnLateUpdated()
    {
        // Queue fills the runner, so this check also prevents a second entry in the next frame.
        if (Asker is null || dialogManager.CreatedDialogCount > 0 || !sequenceRunner.IsEmpty) return;
        LogUtil.Log("Will ask for GDPR CMP consent");
        Queue();
    }

    private void Queue()
    {
        bool isAnswered = false;
        sequenceRunner.AddAction(() => ForceAskNowIfNeeded(() => isAnswered = true));
        // Holds back what is queued behind until the answer comes, but not longer than seven
        // seconds.
        sequenceRunner.Add(new WaitFor(_ => isAnswered, LongestWait));
    }
}
