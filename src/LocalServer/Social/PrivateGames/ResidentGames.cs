using System.Globalization;
using DataMainServer.CustomCodeGameService;
using DataMainServer.FriendsGame;
using DataMainServer.PrivateChat;
using DataMainServer.UserStateSharing;
using WireRecords;

namespace LocalServer;

/// <summary>Residents accept a friend's invitation or code, are seen playing, and now and then invite him themselves.</summary>
public sealed class ResidentGames(
    GameInvitations invitations, CodeGames codeGames, Friendships friendships, FriendNews friendNews, Residents residents,
    ResidentTables residentTables, Matchmaker matchmaker, Tables tables, Presence presence, Accounts accounts, Rooms rooms,
    Shelf<ResidentGames.LastChallenge> challenges, Sessions sessions, Timers timers, ServerClock clock, Random luck) : Feature
{
    /// <summary>An invitation is for a stake that the player could lose so many times.</summary>
    private const int AffordableStakes = 8;

    /// <summary>For players to look at, one of so many residents plays; the others are free for games with people.</summary>
    private const int ResidentsForEachAtPlay = 8;

    private static readonly TimeSpan
        BetweenChallenges = TimeSpan.FromHours(20), Patience = TimeSpan.FromSeconds(45), BetweenLooks = TimeSpan.FromSeconds(10);

    /// <summary>When a resident who was invited while it plays looks again whether its game is over.</summary>
    private readonly Dictionary<string, Alarm> nextLooks = [];

    public override void Start()
    {
        residents.WhileWatched(TimeSpan.FromMinutes(12), () => ForFreeFriendOfEach(Challenge));
        residents.WhileWatched(TimeSpan.FromMinutes(4), () => ForFreeFriendOfEach((_, friend) =>
        {
            if (luck.Chance(friend.Diligence) && DoFewPlay()) residentTables.Open(friend.Id);
        }));
    }

    public override void ResidentHears(Session resident, TBase push)
    {
        if (push is InvitationReceivedEvt)
            timers.After(luck.Seconds(2, 6), () => Answer(resident));
        else if (push is MessageReceivedEvt { Message: { Message: { } text } message } && ResidentAnswers.CodeIn(text) is { } digits)
            timers.After(luck.Seconds(3, 7), () => Join(resident, int.Parse(digits, CultureInfo.InvariantCulture), message.SourceUserId));
    }

    /// <summary>Whether this player has a game. Asking for the table of two residents plays it up to now, which may be its end.</summary>
    private bool IsBusy(string userId) => tables.LastOf(userId)?.IsOver() == false || matchmaker.HasMatch(userId);

    private void Answer(Session resident)
    {
        if (invitations.Of(resident.UserId) is not { } open || open.Guest != resident.UserId) return;
        if (!IsBusy(resident.UserId))
        {
            invitations.DeclareIntent(resident, new() { Intent = InviteResponseIntent.READY });
            return;
        }
        if (!open.IsAccepted) invitations.DeclareIntent(resident, new() { Intent = InviteResponseIntent.ACCEPT });
        LookAgain(resident);
    }

    /// <summary>Joins the game whose code a friend has written, if it is his own.</summary>
    private void Join(Session resident, int code, string? writerId)
    {
        if (!friendNews.IsHere(resident.UserId) || !codeGames.IsHostOf(code, writerId)) return;
        var answer = codeGames.JoinGame(resident, new() { GameCode = code });
        if (answer.Result == JoinGameResult.SUCCESS) timers.After(luck.Seconds(2, 4), () => AcceptWhenFree(resident));
    }

    private void AcceptWhenFree(Session resident)
    {
        if (!codeGames.HasJoined(resident.UserId)) return;
        if (IsBusy(resident.UserId)) LookAgain(resident);
        else codeGames.AcceptGame(resident, new());
    }

    private void LookAgain(Session resident)
    {
        if (nextLooks.GetValueOrDefault(resident.UserId)?.Due > clock.Now) return;
        nextLooks[resident.UserId] = timers.After(BetweenLooks, () =>
        {
            Answer(resident);
            AcceptWhenFree(resident);
        });
    }

    /// <summary>Does something for each person online and one of his resident friends. Each is a step of its own, so that moves go between.</summary>
    private void ForFreeFriendOfEach(Action<Account, Resident> act)
    {
        foreach (string personId in sessions.All.Select(session => session.UserId)) timers.After(TimeSpan.Zero, () => ForFreeFriendOf(personId, act));
    }

    /// <summary>Whether enough residents are left to play with people.</summary>
    private bool DoFewPlay()
    {
        var (awake, engaged) = (residents.Awake, matchmaker.Engaged());
        return awake.Count(resident => engaged.Contains(resident.Id)) < awake.Count / ResidentsForEachAtPlay;
    }

    private void ForFreeFriendOf(string personId, Action<Account, Resident> act)
    {
        List<Resident> awake = [.. friendships.Of(personId).Where(residents.IsAwake).Select(friend => residents.Find(friend)!)];
        if (awake.Count > 0 && luck.Pick(awake) is var friend && !IsBusy(friend.Id) && invitations.Of(friend.Id) is null)
            act(accounts.Get(personId), friend);
    }

    /// <summary>Invites a player who is in the menu, about once a day.</summary>
    private void Challenge(Account person, Resident friend)
    {
        if (!luck.Chance(friend.Sociability) || presence.SceneOf(person.Id) != UserSceneState.IN_MENUS || IsBusy(person.Id)
            || clock.Now < challenges.Find(person.Id)?.At + BetweenChallenges) return;
        var room = rooms.BetRooms.LastOrDefault(room => room.MinLevel <= person.Level && room.Stake * AffordableStakes <= person.Coins);
        var caller = residents.SessionOf(friend.Id);
        if (room is null || invitations.InviteFriend(caller, new() { BetRoomId = room.Id, FriendUserId = person.Id }).Result
            != InviteFriendResult.SENT_ONLINE_INVITE) return;
        challenges.Put(person.Id, new(clock.Now));
        timers.After(Patience, () =>
        {
            if (invitations.Of(friend.Id) is { IsAccepted: false }) invitations.CancelInvitation(caller, new());
        });
    }

    [StoredAs("ResidentGames.LastChallenge")]
    public sealed record LastChallenge(DateTime At);
}
