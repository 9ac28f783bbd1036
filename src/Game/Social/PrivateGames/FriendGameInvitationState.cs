using DataMainServer.FriendsGame;

namespace Game;

/// <summary>The invitation to a game that still waits for the player's answer. Accepted for later, it goes on waiting.</summary>
public sealed class FriendGameInvitationState
{
    public FriendGameInvitationState(MainServerConnection mainServer)
    {
        mainServer.FriendsGameService.OnInvitationReceived += invitation => SetInviteState(true, invitation);
        mainServer.FriendsGameService.OnInvitationCancelled += _ => Cancel();
        // The server ends an invitation with the socket or the sign-in, and can't tell of that any more.
        mainServer.OnConnectionStateChanged += _ => Cancel();
        mainServer.OnAuthenticated += _ => Cancel();
    }

    /// <summary>It has ended, and not by the player's own answer.</summary>
    public event Action? OnCancelled;

    public bool HasInviteWaiting { get; private set; }

    public InvitationReceivedEvt? InvitationReceivedEvt { get; private set; }

    public void SetInviteState(bool isWaiting, InvitationReceivedEvt? invitation) =>
        (HasInviteWaiting, InvitationReceivedEvt) = (isWaiting, invitation);

    /// <summary>The player has answered it. Another that has taken its place meanwhile goes on waiting.</summary>
    public void End(InvitationReceivedEvt? answered)
    {
        if (answered == InvitationReceivedEvt) SetInviteState(false, null);
    }

    private void Cancel()
    {
        SetInviteState(false, null);
        OnCancelled?.Invoke();
    }
}
