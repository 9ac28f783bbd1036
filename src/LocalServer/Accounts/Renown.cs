using DataMainServer;
using DataMainServer.ClubService;

namespace LocalServer;

/// <summary>
/// Whom people see without having asked for him. Accounts are free, and everybody chooses his name and his face: so the whole town sees only
/// residents and who has really played, friends see each other, and nobody sees whom he has blocked. A club is seen as its leader is.
/// </summary>
public sealed class Renown(Accounts accounts, Clubs clubs, Shelf<PlayRecord> records, Friendships friendships)
{
    public const string AnyGuest = "Guest";

    private const string AnyClub = "Club";

    public bool IsKnownToAll(Account account) => account.IsResident || records.Of(account.Id).IsOfRegular();

    public Circle CircleOf(string userId) => new(userId, [.. friendships.Of(userId)], friendships.BlockedFrom(userId));

    public bool IsSeen(Circle reader, string clubId) =>
        clubs.LeaderOf(clubId) is { } leader && reader.Sees(leader.Id, IsKnownToAll(leader));

    /// <summary>For lists in which everybody keeps his place: who isn't seen there is any guest.</summary>
    public UserRep RepFor(Circle reader, Account account)
    {
        var rep = accounts.RepOf(account);
        return reader.Sees(account.Id, IsKnownToAll(account)) ? rep : Veil(rep);
    }

    /// <summary>
    /// Where people know one another by name, in conversations, clubs and lists of people, he sees all but whom he has blocked: a name and a photo
    /// go on speaking. Who it was he reads among the blocked players. That he has been blocked himself is not told.
    /// </summary>
    public HashSet<string> UnseenBy(string readerId) => [.. friendships.BlockedBy(readerId)];

    /// <inheritdoc cref="UnseenBy"/>
    public UserRep FaceFor(HashSet<string> unseen, string userId) =>
        unseen.Contains(userId) ? Veil(accounts.RepOf(userId)) : accounts.RepOf(userId);

    public static UserRep Veil(UserRep rep, string name = AnyGuest)
    {
        (rep.Name, rep.PictureURL, rep.BasicClubInfo) = (name, null, null);
        return rep;
    }

    /// <inheritdoc cref="RepFor"/>
    public void Hide(Circle reader, BasicClubInfo club)
    {
        if (!IsSeen(reader, club.Id!)) (club.ClubName, club.Description) = (AnyClub, "");
    }

    /// <summary>One player among the others. Whom he sees, that one sees him.</summary>
    public sealed record Circle(string UserId, HashSet<string> Friends, HashSet<string> Barred)
    {
        public bool Sees(string otherId, bool isKnownToAll) =>
            otherId == UserId || Friends.Contains(otherId) || (isKnownToAll && !Barred.Contains(otherId));
    }
}
