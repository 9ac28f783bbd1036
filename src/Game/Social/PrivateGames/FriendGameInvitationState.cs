using DataMainServer.FriendsGame;
using Externals;

namespace Game;

/// <summary>The invitation to a game that still waits for the player's answer. Accepted for later, it goes on waiting.</summary>
public sealed class FriendGameInvitationState
{
    /// <summary>
    /// After so many that were called off, by whomever, one from a friend who did so must have stood for a while: the longer, the more of them
    /// were his. Nobody waits for what others did.
    /// </summary>
    private const int FreeCancellations = 3, DoubtForEach = 2, LongestDoubt = 20;

    /// <summary>
    /// Cards look alike but for the stake. Whoever was about to accept one that is called off must see that it is gone before the next comes.
    /// </summary>
    private static readonly TimeSpan Between = TimeSpan.FromSeconds(3);

    private static readonly TimeSpan Memory = TimeSpan.FromMinutes(2);

    /// <summary>By the friend.</summary>
    private readonly Dictionary<string, (int Count, DateTimeOffset Last)> calledOff = [];
    private DateTimeOffset lastCalledOff;

    public FriendGameInvitationState(MainServerConnection mainServer)
    {
        mainServer.FriendsGameService.OnInvitationReceived += invitation => SetInviteState(true, invitation);
        mainServer.FriendsGameService.OnInvitationCancelled += _ =>
        {
            if (HasInviteWaiting) NoteCalledOff();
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

    private string SenderId => InvitationReceivedEvt?.SenderUser?.UserId ?? "";

    private static DateTimeOffset Now => TimeGetter.Source.GetUtcNow();

    public void SetInviteState(bool isWaiting, InvitationReceivedEvt? invitation)
    {
        (HasInviteWaiting, InvitationReceivedEvt) = (isWaiting, invitation);
        foreach (var (friend, (_, last)) in calledOff)
        {
            if (Now - last >= Memory) calledOff.Remove(friend);
        }
        int all = calledOff.Values.Sum(static one => one.Count), own = calledOff.GetValueOrDefault(SenderId).Count;
        int doubt = Math.Clamp(all - FreeCancellations, 0, Math.Min(own * DoubtForEach, LongestDoubt));
        var (doubted, next) = (Now + TimeSpan.FromSeconds(doubt), lastCalledOff + Between);
        ShownFrom = doubted > next ? doubted : next;
    }

    /// <summary>The player has answered it. Another that has taken its place meanwhile goes on waiting.</summary>
    public void End(InvitationReceivedEvt? answered)
    {
        if (answered == InvitationReceivedEvt) SetInviteState(false, null);
    }

    private void NoteCalledOff()
    {
        lastCalledOff = Now;
        calledOff[SenderId] = (calledOff.GetValueOrDefault(SenderId).Count + 1, Now);
    }

    private void Cancel()
    {
        SetInviteState(false, null);
        OnCancelled?.Invoke();
    }
}
