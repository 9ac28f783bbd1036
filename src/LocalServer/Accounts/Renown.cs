using DataMainServer;
using DataMainServer.ClubService;

namespace LocalServer;

/// <summary>
/// What others show a player who hasn't asked for them, and what they see of him. Accounts are free, and a name and a photo speak for ever. So the
/// whole town sees only residents and who has really played, and a club as its leader is. Who is no friend any more, or a stranger who asks for
/// something, keeps the name of that moment. Whom somebody has blocked is any guest to him, and doesn't learn what he has or does.
/// </summary>
public sealed class Renown(Accounts accounts, Clubs clubs, Shelf<PlayRecord> records, Friendships friendships)
{
    public const string AnyGuest = "Guest";

    private const string AnyClub = "Club";

    public bool IsKnownToAll(Account account) => account.IsResident || records.Of(account.Id).IsOfRegular();

    public Circle CircleOf(string userId) => new(
        userId, [.. friendships.Of(userId)], [.. friendships.BlockedBy(userId)], friendships.BlockersOf(userId));

    public bool IsSeen(Circle reader, string clubId) =>
        clubs.LeaderOf(clubId) is { } leader && reader.Sees(leader.Id, leader.IsResident ? clubs.IsOfTown(clubId) : IsKnownToAll(leader));

    /// <summary>For lists in which everybody keeps his place: who isn't seen there is any guest.</summary>
    public UserRep RepFor(Circle reader, Account account)
    {
        var rep = accounts.RepOf(account);
        return reader.Sees(account.Id, IsKnownToAll(account)) ? rep : Veil(rep);
    }

    /// <summary>
    /// Where people know one another by name, in conversations, clubs and lists of people, he sees all but whom he has blocked. Who it was he
    /// reads among the blocked players. That he has been blocked himself is not told.
    /// </summary>
    /// <param name="nameThen">For one who is to be seen as he was.</param>
    public UserRep FaceFor(Circle reader, string userId, string? nameThen = null)
    {
        var rep = accounts.RepOf(userId);
        if (reader.Blocked.Contains(userId)) return Veil(rep);
        if (reader.Blockers.Contains(userId)) Reserved(rep);
        return nameThen is null ? rep : Veil(rep, nameThen);
    }

    /// <summary>Who asks for something. A stranger bears the name that he had then, whatever he calls himself later, until he has really played.</summary>
    public UserRep AskerFor(Circle reader, string askerId, string? nameThen) =>
        FaceFor(reader, askerId, IsKnownToAll(accounts.Get(askerId)) ? null : nameThen);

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
    public void Hide(Circle reader, BasicClubInfo club)
    {
        if (!IsSeen(reader, club.Id!)) (club.ClubName, club.Description) = (AnyClub, "");
    }

    /// <summary>One player among the others. Whom he sees, that one sees him.</summary>
    public sealed record Circle(string UserId, HashSet<string> Friends, HashSet<string> Blocked, HashSet<string> Blockers)
    {
        /// <summary>One of them has blocked the other.</summary>
        public bool IsBarredFrom(string otherId) => Blocked.Contains(otherId) || Blockers.Contains(otherId);

        public bool Sees(string otherId, bool isKnownToAll) =>
            otherId == UserId || Friends.Contains(otherId) || (isKnownToAll && !IsBarredFrom(otherId));
    }
}
