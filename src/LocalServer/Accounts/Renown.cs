using DataMainServer;
using DataMainServer.ClubService;

namespace LocalServer;

/// <summary>
/// Whom people see without having asked for him. Accounts are free, and everybody chooses his name and his face: so the whole town sees only
/// residents and who has really played, friends see each other, and nobody sees whom he has blocked. A club is seen as its leader is.
/// </summary>
public sealed class Renown(Accounts accounts, Clubs clubs, Shelf<PlayRecord> records, Friendships friendships)
{
    private const string AnyGuest = "Guest", AnyClub = "Club";

    public bool IsKnownToAll(Account account) => account.IsResident || records.Of(account.Id).IsOfRegular();

    public Circle CircleOf(string userId) => new(userId, [.. friendships.Of(userId)], friendships.BlockedFrom(userId));

    public bool IsSeen(Circle reader, string clubId) =>
        clubs.LeaderOf(clubId) is { } leader && reader.Sees(leader.Id, IsKnownToAll(leader));

    /// <summary>For lists in which everybody keeps his place: who isn't seen there is any guest.</summary>
    public UserRep RepFor(Circle reader, Account account)
    {
        var rep = accounts.RepOf(account);
        if (!reader.Sees(account.Id, IsKnownToAll(account))) (rep.Name, rep.PictureURL, rep.BasicClubInfo) = (AnyGuest, null, null);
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
