using DataMainServer;
using DataMainServer.ClubService;

namespace LocalServer;

/// <summary>
/// What others show a player who hasn't asked for them, and what they see of him. Accounts are free, and a name and a photo speak for ever. So the
/// whole town sees only residents and who has really played, and a club as its leader is. Who is no friend any more, or a stranger who asks for
/// something, keeps the name of that moment. Whom somebody has blocked is any guest to him, and doesn't learn what he has or does.
/// </summary>
public sealed class Renown(
    Accounts accounts, Clubs clubs, Shelf<PlayRecord> records, Friendships friendships) : Feature
{
    public const string AnyGuest = "Guest";

    private const string AnyClub = "Club";

    public bool IsKnownToAll(Account account) => account.IsResident || records.Of(account.Id).IsOfRegular();

    /// <summary>Residents stand in all lists, and go to any club that lets them in.</summary>
    public override void Describe(List<(Account Account, UserRep Rep)> players)
    {
        foreach (var (account, rep) in players)
        {
            if (account.IsResident && rep.BasicClubInfo is { } badge && clubs.LeaderOf(badge.Id!) is { } leader && !IsKnownToAll(badge.Id!, leader))
                badge.ClubName = AnyClub;
        }
    }

    public Circle CircleOf(string userId)
    {
        HashSet<string> blocked = [.. friendships.BlockedBy(userId)];
        // Few have any trouble, and then nobody need ask for each whom they are shown.
        var (isBlocked, shunsPlaces) = (friendships.IsBlocked(userId), friendships.ShunsPlaces(userId));
        return new(
            userId, [.. friendships.Of(userId)], [.. clubs.FellowsOf(userId)], blocked,
            otherId => isBlocked && friendships.HasBlocked(otherId, userId),
            otherId => shunsPlaces ? friendships.Shuns(userId, otherId) : blocked.Contains(otherId));
    }

    /// <summary>Whom this circle sees, that one sees him.</summary>
    public Circle ReadersOf(string userId) => CircleOf(userId) with { IsKeptAway = readerId => friendships.Shuns(readerId, userId) };

    public bool IsSeen(Circle reader, string clubId) => clubs.LeaderOf(clubId) is { } leader
        && (reader.Fellows.Contains(leader.Id) || reader.Sees(leader.Id, IsKnownToAll(clubId, leader)));

    /// <summary>For lists in which everybody keeps his place: who isn't seen there is any guest.</summary>
    public UserRep RepFor(Circle reader, Account account) =>
        reader.Fellows.Contains(account.Id) ? FaceFor(reader, account.Id)
        : reader.Sees(account.Id, IsKnownToAll(account)) ? accounts.RepOf(account)
        : Veil(accounts.RepOf(account));

    /// <summary>At a table everybody has his name. But a photo fills a corner of the window for the whole game.</summary>
    public UserRep PlayerFor(Circle reader, string userId)
    {
        var rep = accounts.RepOf(userId);
        if (!reader.Sees(userId, IsKnownToAll(accounts.Get(userId)))) rep.PictureURL = null;
        return rep;
    }

    /// <summary>For news of him that go to many: his face, and any guest's for those who don't see him.</summary>
    public (UserRep Face, Predicate<string> IsFor)[] FacesOf(string userId)
    {
        var (circle, isKnown) = (ReadersOf(userId), IsKnownToAll(accounts.Get(userId)));
        Dictionary<string, bool> asked = [];
        return [(accounts.RepOf(userId), IsSeenBy), (Veil(accounts.RepOf(userId)), reader => !IsSeenBy(reader))];

        bool IsSeenBy(string reader) => asked.TryGetValue(reader, out bool isSeen) ? isSeen : asked[reader] = circle.Sees(reader, isKnown);
    }

    /// <summary>
    /// Where people know one another by name, in conversations, clubs and lists of people, he sees all but whom he has blocked. Who it was he
    /// reads among the blocked players. That he has been blocked himself is not told.
    /// </summary>
    /// <param name="nameThen">For one who is to be seen as he was.</param>
    public UserRep FaceFor(Circle reader, string userId, string? nameThen = null) => FaceFor(reader, accounts.RepOf(userId), nameThen);

    /// <summary>
    /// Who waits for his answer. A stranger bears the name that he had then, whatever he calls himself later, until he has really played. Whoever
    /// is shunned for what others of his place have done waits as any guest; his name stands in his profile. What he has helps a club's
    /// leader to decide.
    /// </summary>
    public List<UserRep> AskersFor(Circle reader, List<(string Id, string? NameThen)> waiting)
    {
        var askers = accounts.Of(waiting.Select(one => one.Id));
        return [.. waiting.Zip(askers, accounts.RepsOf(askers)).Select(one =>
        {
            var ((id, nameThen), account, rep) = one;
            var face = FaceFor(reader, rep, reader.IsKeptAway(id) ? AnyGuest : IsKnownToAll(account) ? null : nameThen);
            if (!reader.IsBarredFrom(id)) face.Coins = account.Coins;
            return face;
        })];
    }

    /// <summary>For those whom he has blocked: neither what he has nor where he belongs.</summary>
    public static UserRep Reserved(UserRep rep)
    {
        (rep.Coins, rep.BasicClubInfo) = (0, null);
        return rep;
    }

    public static UserRep Veil(UserRep rep, string name = AnyGuest)
    {
        (rep.Name, rep.PictureURL) = (name, null);
        return Reserved(rep);
    }

    /// <inheritdoc cref="RepFor"/>
    public BasicClubInfo ClubFor(Circle reader, BasicClubInfo club) => IsSeen(reader, club.Id!) ? club : new()
    {
        Id = club.Id, ClubName = AnyClub, EmblemData = club.EmblemData, CountryCode = club.CountryCode, Description = "",
        MinRequiredLevelToJoinOrRequestInv = club.MinRequiredLevelToJoinOrRequestInv, MemberAquireMethod = club.MemberAquireMethod,
        ClubClashRank = club.ClubClashRank,
    };

    private static UserRep FaceFor(Circle reader, UserRep rep, string? nameThen)
    {
        if (reader.Blocked.Contains(rep.UserId!)) return Veil(rep);
        if (reader.IsBlockedBy(rep.UserId!)) Reserved(rep);
        return nameThen is null ? rep : Veil(rep, nameThen);
    }

    private bool IsKnownToAll(string clubId, Account leader) => leader.IsResident ? clubs.IsOfTown(clubId) : IsKnownToAll(leader);

    /// <summary>One player among the others.</summary>
    /// <param name="Fellows">All of his club.</param>
    /// <param name="IsBlockedBy">Thousands may have blocked him, and only those who are shown count.</param>
    /// <param name="IsKeptAway">As a stranger, for what others of his place have done.</param>
    public sealed record Circle(
        string UserId, HashSet<string> Friends, HashSet<string> Fellows, HashSet<string> Blocked, Predicate<string> IsBlockedBy,
        Predicate<string> IsKeptAway)
    {
        /// <summary>One of them has blocked the other.</summary>
        public bool IsBarredFrom(string otherId) => Blocked.Contains(otherId) || IsBlockedBy(otherId);

        public bool Sees(string otherId, bool isKnownToAll) =>
            otherId == UserId || Friends.Contains(otherId)
            || (!IsBarredFrom(otherId) && (Fellows.Contains(otherId) || (isKnownToAll && !IsKeptAway(otherId))));
    }
}
