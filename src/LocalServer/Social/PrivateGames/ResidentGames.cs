using System.Globalization;
using DataMainServer.CustomCodeGameService;
using DataMainServer.FriendsGame;
using DataMainServer.PrivateChat;
using DataMainServer.UserStateSharing;
using WireRecords;

namespace LocalServer;

/// <summary>Residents take a friend's challenge or code, are seen playing, and now and then challenge him themselves.</summary>
public sealed class ResidentGames(
    GameInvitations invitations, CodeGames codeGames, Friendships friendships, FriendNews friendNews, Residents residents,
    ResidentTables residentTables, Matchmaker matchmaker, Tables tables, Presence presence, Accounts accounts, Rooms rooms,
    Shelf<ResidentGames.LastChallenge> challenges, Sessions sessions, Timers timers, ServerClock clock, Random luck) : Feature
{
    /// <summary>A challenge is for a stake that the person could lose so many times.</summary>
    private const int StakesInPurse = 8;

    /// <summary>Of those who are here.</summary>
    private const int PartAtPlay = 8;

    private static readonly TimeSpan
        BetweenChallenges = TimeSpan.FromHours(20), Patience = TimeSpan.FromSeconds(45), BetweenLooks = TimeSpan.FromSeconds(10);

    /// <summary>Of residents who are asked while they play. Each has one, however often it is asked.</summary>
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

    /// <summary>Asking for its table plays a game among residents up to now, which may be its end.</summary>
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

    /// <summary>Only the writer's own game, or residents could be made to guess for him.</summary>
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

    /// <summary>There may be hundreds, and games are opened for them, so moves go between.</summary>
    private void ForFreeFriendOfEach(Action<Account, Resident> act)
    {
        foreach (string personId in sessions.All.Select(session => session.UserId)) timers.After(TimeSpan.Zero, () => ForFreeFriendOf(personId, act));
    }

    /// <summary>With a game for each person who is here, a hundred would keep all residents from taking a challenge.</summary>
    private bool DoFewPlay()
    {
        var (awake, engaged) = (residents.Awake, matchmaker.Engaged());
        return awake.Count(resident => engaged.Contains(resident.Id)) < awake.Count / PartAtPlay;
    }

    private void ForFreeFriendOf(string personId, Action<Account, Resident> act)
    {
        List<Resident> awake = [.. friendships.Of(personId).Where(residents.IsAwake).Select(friend => residents.Find(friend)!)];
        if (awake.Count > 0 && luck.Pick(awake) is var friend && !IsBusy(friend.Id) && invitations.Of(friend.Id) is null)
            act(accounts.Get(personId), friend);
    }

    /// <summary>Only one who idles in the menu, and about once a day.</summary>
    private void Challenge(Account person, Resident friend)
    {
        if (!luck.Chance(friend.Sociability) || presence.SceneOf(person.Id) != UserSceneState.IN_MENUS || IsBusy(person.Id)
            || clock.Now < challenges.Find(person.Id)?.At + BetweenChallenges) return;
        var room = rooms.BetRooms.LastOrDefault(room => room.MinLevel <= person.Level && room.Stake * StakesInPurse <= person.Coins);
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
