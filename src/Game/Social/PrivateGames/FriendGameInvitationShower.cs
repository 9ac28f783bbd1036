using DataMainServer.FriendsGame;
using Engine;
using Externals;

namespace Game;

/// <summary>Shows an invitation when it comes, and the one that still waits when its scene begins.</summary>
public abstract class FriendGameInvitationShower : Component
{
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly FriendGameInvitationState state = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly MainMenuStartMatchMaking nextOpponent = null!;
    private FriendGameInvitationDialog? shown;
    private bool isDue;

    /// <summary>While a game runs, an invitation can only be accepted for later.</summary>
    protected bool GameInProgress { get; set; }

    /// <summary>He is looking for an opponent, or being shown round: the invitation waits until that is over.</summary>
    private bool IsPlayerBusy => World.Input.OnFilterClick is not null
        || nextOpponent.ShouldStartMatchMaking || World.Find<MatchMakingDialog>() is not null;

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
        if (!isDue || shown.Exists() || IsPlayerBusy) return;
        isDue = false;
        if (state is not { HasInviteWaiting: true, InvitationReceivedEvt: { } invitation }) return;
        shown = dialogManager.CreateDialog<FriendGameInvitationDialog>(FriendGameInvitationDialog.Path)!;
        World.Input.Interrupt(shown.SceneObject);
        shown.SetGameInfo(invitation, GameInProgress);
    }

    private void OnInvitationReceived(InvitationReceivedEvt invitation) => ShowWaiting();
}

public sealed class FriendGameInvitationInMenu : FriendGameInvitationShower;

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
