using DataMainServer;

namespace LocalServer;

/// <summary>
/// How players are shown to one another: by name and photo. Only those whom the reader has blocked are shown to him as guests, in his language.
/// </summary>
public sealed class PlayerViews(Accounts accounts, Friendships friendships, Wording wording)
{
    public UserRep For(string readerId, string userId) => For(readerId, [accounts.RepOf(userId)])[0];

    /// <summary>Takes name, photo and club out of the records of those whom the reader has blocked, and returns the list.</summary>
    public List<UserRep> For(string readerId, List<UserRep> players)
    {
        if (friendships.BlockedBy(readerId) is not { Count: > 0 } blocked) return players;
        foreach (var player in players.Where(player => blocked.Contains(player.UserId!)))
            (player.Name, player.PictureURL, player.BasicClubInfo) = (GuestFor(readerId), null, null);
        return players;
    }

    public string GuestFor(string readerId) => wording.Of(accounts.Get(readerId).Language, "GUEST_NAME");
}
