using DataMainServer.FriendsGame;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// Shows an invitation when it comes, and the one that still waits when its scene begins: one card after the other, however fast
/// invitations come and are called off.
/// </summary>
public abstract class FriendGameInvitationShower : Component
{
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly FriendGameInvitationState state = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    private FriendGameInvitationDialog? shown;
    private bool isDue;

    /// <summary>While a game runs, an invitation can only be accepted for later.</summary>
    protected bool GameInProgress { get; set; }

    /// <summary>The card would pass for something else, or lie upon the one thing that the hostess lets him press.</summary>
    protected virtual bool IsKeptBack => World.Input.OnFilterClick is not null || dialogManager.ActiveDialogs.Exists(static dialog =>
        dialog.SceneObject.GetComponentInChildren<IKeepsChallengesBack>() is { KeepsChallengesBack: true });

    protected override void OnStarted()
    {
        mainServer.FriendsGameService.OnInvitationReceived += OnInvitationReceived;
        ShowWaiting();
    }

    protected override void OnDestroyed() => mainServer.FriendsGameService.OnInvitationReceived -= OnInvitationReceived;

    protected void ShowWaiting()
    {
        isDue = true;
        shown.OrNull()?.Hide();
    }

    protected override void OnUpdated()
    {
        if (!isDue && !shown.Exists()) return;
        if (IsKeptBack)
        {
            state.NoteEndOfWaiting();
            if (shown.OrNull() is { AwaitsAnswer: true }) ShowWaiting();
            return;
        }
        if (!isDue || shown.Exists() || FriendGameInvitationState.Now < state.ShownFrom) return;
        isDue = false;
        if (state is not { HasInviteWaiting: true, InvitationReceivedEvt: { } invitation }) return;
        shown = dialogManager.CreateDialog<FriendGameInvitationDialog>(FriendGameInvitationDialog.Path)!;
        World.Input.Interrupt(shown.SceneObject);
        shown.SetGameInfo(invitation, GameInProgress);
    }

    private void OnInvitationReceived(InvitationReceivedEvt invitation) => ShowWaiting();
}

public sealed class FriendGameInvitationInMenu : FriendGameInvitationShower
{
    [Inject] private readonly MainMenuStartMatchMaking nextSearch = null!;
    [Inject] private readonly StartSequence startSequence = null!;

    /// <summary>After "New game" the search opens by itself, unless a tour has taken its place.</summary>
    protected override bool IsKeptBack => base.IsKeptBack || (nextSearch.ShouldStartMatchMaking && startSequence.GetCount() > 0);
}

public sealed class FriendGameInvitationInGame : FriendGameInvitationShower
{
    [Inject] private readonly FriendlyGameWaitingUI waitingUI = null!;

    public FriendGameInvitationInGame() => GameInProgress = true;

    /// <summary>Also for those that come from now on, while the players still sit at the table.</summary>
    public void ShowInvitationAfterGame()
    {
        waitingUI.End();
        GameInProgress = false;
        ShowWaiting();
    }
}
