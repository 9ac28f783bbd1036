using DataMainServer.ClubService;

namespace LocalServer;

/// <summary>What residents do in clubs: they answer, invite, fill a new club, come and go, and chat a little.</summary>
public sealed class ClubLife(
    Clubs clubs,
    ClubCharters charters,
    ClubMembership membership,
    ClubDoors doors,
    ClubChatLog chat,
    ClubRules rules,
    PhraseBook phraseBook,
    Residents residents,
    Accounts accounts,
    Sessions sessions,
    Shelf<ClubLife.Courted> courted,
    Errands errands,
    Timers timers,
    ServerClock clock,
    ServerOptions options,
    Random luck) : Feature,
    IErrandRunner<ClubLife.AnswerRequest>, IErrandRunner<ClubLife.AnswerInvitation>, IErrandRunner<ClubLife.Recruit>,
    IErrandRunner<ClubLife.Greet>
{
    /// <summary>The members that a club needs for the clash. Residents fill a new club up to this number, and don't leave one that has no more.</summary>
    private const int Quorum = 5;

    /// <summary>The share of residents who stay without a club, so that there are some for the next one that is founded.</summary>
    private const double FreeShare = 0.2;

    private static readonly TimeSpan UntilSomebodyIsFree = TimeSpan.FromHours(1);

    public override void Start()
    {
        doors.Asked += (clubId, userId) => errands.After(luck.Seconds(40, 180), new AnswerRequest(clubId, userId));
        doors.Invited += (clubId, userId) =>
        {
            if (residents.IsResident(userId)) errands.After(luck.Seconds(20, 120), new AnswerInvitation(clubId, userId));
        };
        membership.Joined += member => MakeRoom(member.ClubId);
        // A club that is full already gets no new member for whom a resident would leave.
        foreach (var club in clubs.OfResidents()) timers.After(TimeSpan.Zero, () => MakeRoom(club.Id));
        if (!options.ResidentsHaveHabits) return;
        charters.Founded += club => errands.After(luck.Seconds(60, 180), new Recruit(club.Id, Quorum - 1));
        membership.Joined += member =>
        {
            if (!residents.IsResident(member.UserId)) errands.After(luck.Seconds(15, 60), new Greet(member.ClubId, member.UserId));
        };
        // Each person and each club is a step of its own, so that moves don't wait for all of them.
        residents.WhileWatched(TimeSpan.FromMinutes(4), () =>
        {
            foreach (string userId in sessions.All.Select(session => session.UserId)) timers.After(TimeSpan.Zero, () => Invite(userId));
        });
        residents.WhileWatched(TimeSpan.FromMinutes(12), () =>
        {
            foreach (string clubId in sessions.All.Select(session => clubs.MemberOf(session.UserId)?.ClubId).OfType<string>().Distinct())
                timers.After(TimeSpan.Zero, () => Chat(clubId));
        });
        residents.WhileWatched(TimeSpan.FromMinutes(20), ComeOrGo);
    }

    /// <summary>Answers a request if only residents could: where a person may answer, it is left to him.</summary>
    public void Run(AnswerRequest errand, DateTime due)
    {
        var doorkeepers = clubs.MembersOf(errand.ClubId).FindAll(member => member.Rank.HandlesRequests());
        if (doorkeepers is not [var first, ..] || !doorkeepers.TrueForAll(member => residents.IsResident(member.UserId))) return;
        var keeper = residents.SessionOf(first.UserId);
        if (doors.AcceptInvitationRequest(keeper, new() { UserId = errand.UserId }).Status != AddUserStatus.SUCCESS)
            doors.DenyInvitationRequest(keeper, new() { UserId = errand.UserId });
    }

    public void Run(AnswerInvitation errand, DateTime due)
    {
        if (clubs.InvitationOf(errand.ClubId, errand.UserId) is null) return;
        var club = clubs.Get(errand.ClubId);
        if (Suits(club, accounts.Get(errand.UserId))) Approach(club, errand.UserId);
        else doors.DenyInvitationByUser(residents.SessionOf(errand.UserId), new() { ClubId = club.Id });
    }

    public void Run(Recruit errand, DateTime due)
    {
        if (clubs.Find(errand.ClubId) is not { } club || clubs.SizeOf(club.Id) >= Quorum) return;
        if (clubs.FreeResidents().FindAll(account => Suits(club, account)) is not { Count: > 0 } suited)
        {
            errands.After(UntilSomebodyIsFree, errand);
            return;
        }
        Approach(club, luck.Pick(suited).Id);
        if (errand.Missing > 1) errands.At(due + luck.Seconds(180, 900), errand with { Missing = errand.Missing - 1 });
    }

    public void Run(Greet errand, DateTime due)
    {
        if (clubs.MemberOf(errand.UserId)?.ClubId != errand.ClubId) return;
        Speak(errand.ClubId, phraseBook.On(phraseBook.ClubGreeting, luck));
    }

    /// <summary>Whether a resident may join. In a club that a person leads, as many places stay free for his friends as residents have.</summary>
    private bool Suits(Club club, Account account) => clubs.Obstacle(club, account) == AddUserStatus.SUCCESS
        && (clubs.LeaderOf(club.Id) is { IsResident: true } || clubs.ResidentsOf(club.Id).Count < rules.MostMembers - clubs.SizeOf(club.Id) - 1);

    /// <summary>In a club that a person leads, a resident leaves when the last place is taken, so that his friends always find one.</summary>
    private void MakeRoom(string clubId)
    {
        var members = clubs.MembersOf(clubId);
        if (members.Count < rules.MostMembers || clubs.LeaderOf(clubId) is { IsResident: true }) return;
        if (members.FindAll(member => residents.IsResident(member.UserId)).MinBy(member => member.Rank) is { } resident)
            membership.LeaveClub(residents.SessionOf(resident.UserId), new LeaveClubReq());
    }

    private void Approach(Club club, string residentId)
    {
        var resident = residents.SessionOf(residentId);
        if (club.Entry == MemberAquireMethod.Join) membership.JoinClub(resident, new() { ClubId = club.Id });
        else doors.RequestInvitation(resident, new() { InvitationRequest = new() { ClubId = club.Id } });
    }

    /// <summary>Invites a person without a club, at most once a day.</summary>
    private void Invite(string userId)
    {
        if (accounts.Find(userId) is not { Level: >= ClubRights.OpeningLevel } person) return;
        if (clubs.MemberOf(userId) is not null || clubs.InvitationsOf(userId).Exists(invited => residents.IsResident(invited.InviterId))) return;
        if (courted.Find(userId)?.At.AddDays(1) > clock.Now) return;
        var hosts = clubs.OfResidents().Where(club => Suits(club, person) && clubs.SizeOf(club.Id) >= Quorum)
            .SelectMany(club => clubs.MembersOf(club.Id))
            .Where(member => member.Rank.HandlesRequests() && residents.IsAwake(member.UserId)).ToList();
        if (hosts.Count == 0) return;
        courted.Put(userId, new Courted(clock.Now));
        doors.SendInvitationToUser(residents.SessionOf(luck.Pick(hosts).UserId), new() { TargetUserId = userId });
    }

    /// <summary>Lets a resident say something that wasn't said there lately.</summary>
    private void Chat(string clubId)
    {
        var said = chat.Page(clubId, readerId: null, count: phraseBook.Remarks.Count / 2).ConvertAll(line => line.MessageData!.Text);
        if (phraseBook.Remarks.FindAll(remark => !remark.Words.Any(said.Contains)) is { Count: > 0 } fresh) Speak(clubId, luck.Pick(fresh));
    }

    private void Speak(string clubId, Phrase phrase)
    {
        if (clubs.ResidentsOf(clubId).FindAll(account => residents.IsAwake(account.Id)) is not { Count: > 0 } awake) return;
        var speaker = luck.Pick(awake, account => 0.1 + residents.Find(account.Id)!.Sociability);
        chat.Say(clubId, speaker.Id, phraseBook.Say(phrase, speaker.Language));
    }

    private void ComeOrGo()
    {
        var (free, theirs) = (clubs.FreeResidents(), clubs.OfResidents());
        if (free.Count > FreeShare * (free.Count + theirs.Sum(club => clubs.ResidentsOf(club.Id).Count)))
        {
            var newcomer = luck.Pick(free);
            if (clubs.All().OrderBy(_ => luck.Next()).FirstOrDefault(club => Suits(club, newcomer)) is { } open) Approach(open, newcomer.Id);
            return;
        }
        var restless = theirs.Where(club => clubs.SizeOf(club.Id) > Quorum).SelectMany(club => clubs.MembersOf(club.Id))
            .Where(member => member.Rank == ClubMemberRank.NormalMember && residents.IsAwake(member.UserId)).ToList();
        if (restless.Count > 0) membership.LeaveClub(residents.SessionOf(luck.Pick(restless).UserId), new LeaveClubReq());
    }

    [StoredAs("ClubLife.AnswerRequest")]
    public sealed record AnswerRequest(string ClubId, string UserId);

    [StoredAs("ClubLife.AnswerInvitation")]
    public sealed record AnswerInvitation(string ClubId, string UserId);

    [StoredAs("ClubLife.Recruit")]
    public sealed record Recruit(string ClubId, int Missing);

    [StoredAs("ClubLife.Greet")]
    public sealed record Greet(string ClubId, string UserId);

    [StoredAs("ClubLife.Courted")]
    public sealed record Courted(DateTime At);
}
