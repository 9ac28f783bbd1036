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

    /// <summary>Who calls off what the player has said yes to waits ten seconds: he would take the next card for that one.</summary>
    private const int WeightOfPromise = FreeCancellations + 10;

    /// <summary>
    /// Cards look alike but for the stake. Whoever was about to accept one that is called off must see that it is gone before the next comes,
    /// and so must whoever was waiting for a game with somebody.
    /// </summary>
    private static readonly TimeSpan Between = TimeSpan.FromSeconds(3);

    private static readonly TimeSpan Memory = TimeSpan.FromMinutes(2);

    /// <summary>By the friend.</summary>
    private readonly Dictionary<string, (int Count, DateTimeOffset Last)> calledOff = [];
    private DateTimeOffset lastCalledOff, doubtedUntil;

    public FriendGameInvitationState(MainServerConnection mainServer)
    {
        mainServer.FriendsGameService.OnInvitationReceived += invitation => SetInviteState(true, invitation);
        mainServer.FriendsGameService.OnInvitationCancelled += _ =>
        {
            if (HasInviteWaiting) NoteCalledOff();
            Cancel();
        };
        mainServer.FriendsGameService.OnIntentReceived += answer => NoteEnd(answer.Intent == InviteResponseIntent.DECLINE);
        mainServer.CustomCodeGameService.OnOpponentChanged += change => NoteEnd(change.OpponentUserRep is null);
        mainServer.CustomCodeGameService.OnGameDestroyed += _ => NoteEnd(true);
        // The server ends an invitation with the socket or the sign-in, and can't tell of that any more.
        mainServer.OnConnectionStateChanged += _ => Cancel();
        mainServer.OnAuthenticated += _ => Cancel();
    }

    /// <summary>It has ended, and not by the player's own answer.</summary>
    public event Action? OnCancelled;

    public bool HasInviteWaiting { get; private set; }

    public InvitationReceivedEvt? InvitationReceivedEvt { get; private set; }

    /// <summary>The player has said yes to it, for after his game.</summary>
    public bool IsPromised { get; set; }

    /// <summary>Not before this is the player disturbed by it.</summary>
    public DateTimeOffset ShownFrom => doubtedUntil > lastCalledOff + Between ? doubtedUntil : lastCalledOff + Between;

    private string SenderId => InvitationReceivedEvt?.SenderUser?.UserId ?? "";

    /// <summary>It goes on evenly, also when the computer's clock is put back: no challenge would come for as long.</summary>
    public static DateTimeOffset Now => DateTimeOffset.UnixEpoch + TimeGetter.Source.GetElapsedTime(0);

    public void SetInviteState(bool isWaiting, InvitationReceivedEvt? invitation)
    {
        (HasInviteWaiting, InvitationReceivedEvt, IsPromised) = (isWaiting, invitation, false);
        foreach (var (friend, (_, last)) in calledOff)
        {
            if (Now - last >= Memory) calledOff.Remove(friend);
        }
        int all = calledOff.Values.Sum(static one => one.Count), own = calledOff.GetValueOrDefault(SenderId).Count;
        doubtedUntil = Now + TimeSpan.FromSeconds(Math.Clamp(all - FreeCancellations, 0, Math.Min(own * DoubtForEach, LongestDoubt)));
    }

    /// <summary>The player has answered it. Another that has taken its place meanwhile goes on waiting.</summary>
    public void End(InvitationReceivedEvt? answered)
    {
        if (answered == InvitationReceivedEvt) SetInviteState(false, null);
    }

    /// <summary>The player doesn't wait for a game with somebody any more. Not for whatever that one says: he could say it without end.</summary>
    public void NoteEndOfWaiting() => lastCalledOff = Now;

    private void NoteCalledOff()
    {
        lastCalledOff = Now;
        calledOff[SenderId] = (calledOff.GetValueOrDefault(SenderId).Count + (IsPromised ? WeightOfPromise : 1), Now);
    }

    private void NoteEnd(bool hasEnded)
    {
        if (hasEnded) NoteEndOfWaiting();
    }

    private void Cancel()
    {
        SetInviteState(false, null);
        OnCancelled?.Invoke();
    }
}
