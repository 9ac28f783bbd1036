using DataMainServer.FriendsGame;
using Externals;

namespace Game;

/// <summary>The invitation to a game that still waits for the player's answer. Accepted for later, it goes on waiting.</summary>
public sealed class FriendGameInvitationState
{
    /// <summary>
    /// After so many that were called off, by whomever, the next one must have stood for a while: for a moment, or longer if it comes from
    /// one of those.
    /// </summary>
    private const int FreeCancellations = 3, ShortDoubt = 2, LongestDoubt = 20;

    /// <summary>
    /// Cards look alike but for the stake. Whoever was about to accept one that is called off must see that it is gone before the next comes.
    /// </summary>
    private static readonly TimeSpan Between = TimeSpan.FromSeconds(3);

    private static readonly TimeSpan Memory = TimeSpan.FromMinutes(2);

    private readonly HashSet<string> fickle = [];
    private (int Count, DateTimeOffset Last) calledOff;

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

    private int RecentlyCalledOff => Now - calledOff.Last < Memory ? calledOff.Count : 0;

    private static DateTimeOffset Now => TimeGetter.Source.GetUtcNow();

    public void SetInviteState(bool isWaiting, InvitationReceivedEvt? invitation)
    {
        (HasInviteWaiting, InvitationReceivedEvt) = (isWaiting, invitation);
        int longest = fickle.Contains(invitation?.SenderUser?.UserId ?? "") ? LongestDoubt : ShortDoubt;
        var (doubted, next) = (Now + TimeSpan.FromSeconds(Math.Clamp(RecentlyCalledOff - FreeCancellations, 0, longest)), calledOff.Last + Between);
        ShownFrom = doubted > next ? doubted : next;
    }

    /// <summary>The player has answered it. Another that has taken its place meanwhile goes on waiting.</summary>
    public void End(InvitationReceivedEvt? answered)
    {
        if (answered == InvitationReceivedEvt) SetInviteState(false, null);
    }

    private void NoteCalledOff()
    {
        int before = RecentlyCalledOff;
        if (before == 0) fickle.Clear();
        fickle.Add(InvitationReceivedEvt?.SenderUser?.UserId ?? "");
        calledOff = (before + 1, Now);
    }

    private void Cancel()
    {
        SetInviteState(false, null);
        OnCancelled?.Invoke();
    }
}
