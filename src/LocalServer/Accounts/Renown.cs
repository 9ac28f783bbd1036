using DataMainServer;

namespace LocalServer;

/// <summary>Everybody is shown to everybody by his name and photo. Only whom a player has blocked is a guest to him, in his own language.</summary>
public sealed class Renown(Accounts accounts, Friendships friendships, Wording wording)
{
    public UserRep For(string readerId, string userId) => For(readerId, [accounts.RepOf(userId)])[0];

    /// <summary>The same records; whoever is blocked has lost his name in his.</summary>
    public List<UserRep> For(string readerId, List<UserRep> players)
    {
        if (friendships.BlockedBy(readerId) is not { Count: > 0 } blocked) return players;
        foreach (var player in players.Where(player => blocked.Contains(player.UserId!)))
            (player.Name, player.PictureURL, player.BasicClubInfo) = (GuestFor(readerId), null, null);
        return players;
    }

    public string GuestFor(string readerId) => wording.Of(accounts.Get(readerId).Language, "GUEST_NAME");
}
