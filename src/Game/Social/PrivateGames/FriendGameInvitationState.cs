using DataMainServer.FriendsGame;
using Externals;

namespace Game;

/// <summary>The invitation to a game that still waits for the player's answer. Accepted for later, it goes on waiting.</summary>
public sealed class FriendGameInvitationState
{
    /// <summary>Who calls off this many within the time is believed only when an invitation has stood for a while.</summary>
    private const int FreeCancellations = 3, LongestDoubt = 20;

    private static readonly TimeSpan Memory = TimeSpan.FromMinutes(2);

    private (string? SenderId, int Count, DateTimeOffset Last) calledOff;

    public FriendGameInvitationState(MainServerConnection mainServer)
    {
        mainServer.FriendsGameService.OnInvitationReceived += invitation => SetInviteState(true, invitation);
        mainServer.FriendsGameService.OnInvitationCancelled += _ =>
        {
            Doubt(InvitationReceivedEvt?.SenderUser?.UserId);
            Cancel();
        };
        // The server ends an invitation with the socket or the sign-in, and can't tell of that any more.
        mainServer.OnConnectionStateChanged += _ => Cancel();
        mainServer.OnAuthenticated += _ => Cancel();
    }

    /// <summary>It has ended, and not by the player's own answer.</summary>
    public event Action? OnCancelled;

    public bool HasInviteWaiting { get; private set; }

    public InvitationReceivedEvt? InvitationReceivedEvt { get; private set; }

    /// <summary>Not before this is the player disturbed by it.</summary>
    public DateTimeOffset ShownFrom { get; private set; }

    private static DateTimeOffset Now => TimeGetter.Source.GetUtcNow();

    public void SetInviteState(bool isWaiting, InvitationReceivedEvt? invitation)
    {
        (HasInviteWaiting, InvitationReceivedEvt) = (isWaiting, invitation);
        bool isDoubted = invitation is not null && invitation.SenderUser?.UserId == calledOff.SenderId && Now - calledOff.Last < Memory;
        ShownFrom = Now + TimeSpan.FromSeconds(isDoubted ? Math.Clamp(calledOff.Count - FreeCancellations, 0, LongestDoubt) : 0);
    }

    private void Doubt(string? senderId)
    {
        if (senderId is null) return;
        bool isAgain = senderId == calledOff.SenderId && Now - calledOff.Last < Memory;
        calledOff = (senderId, isAgain ? calledOff.Count + 1 : 1, Now);
    }

    private void Cancel()
    {
        SetInviteState(false, null);
        OnCancelled?.Invoke();
    }
}
