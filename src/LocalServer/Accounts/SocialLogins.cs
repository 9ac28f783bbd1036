using DataMainServer;
using DataMainServer.AuthFacebook;

namespace LocalServer;

/// <summary>Links a profile of the social network to an account, and signs whoever is logged in to that profile in there.</summary>
[StoredAs("SocialLogins")]
public sealed class SocialLogins(Database db, Accounts accounts, TestNetwork network, Ledger ledger)
    : Feature, IAuthFacebookServiceHandler<Session>
{
    private const int FirstLinkCoins = 500;

    public override string[] Schema =>
        ["CREATE TABLE social_links (user TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE, profile TEXT NOT NULL UNIQUE)"];

    /// <summary>Raised with the ids of an account and of the profile that was linked to it.</summary>
    public event Action<string, string>? Linked;

    /// <summary>The latest links, the newest first.</summary>
    public List<(string UserId, string Profile)> Links(int most) =>
        db.All<(string, string)>($"SELECT user, profile FROM social_links ORDER BY rowid DESC LIMIT {most}");

    public FindFacebookAuthRes FindFacebookAuth(Session caller, FindFacebookAuthReq request) =>
        OwnerOf(Proved(request.FacebookToken)) is { } owner
            ? new() { Found = true, AuthToken = accounts.NewToken(owner), FoundUserRep = accounts.RepOf(owner) }
            : new() { Found = false };

    /// <summary>Links the caller's account, unless it or the profile has a link already.</summary>
    public UpgradeToFacebookAuthRes UpgradeToFacebookAuth(Session caller, UpgradeToFacebookAuthReq request)
    {
        string profile = Proved(request.FacebookToken);
        if (accounts.FindByToken(request.AuthToken)?.Id != caller.UserId) throw new Refusal("The account is not the caller's");
        if (db.Run($"INSERT OR IGNORE INTO social_links VALUES ({caller.UserId}, {profile})") == 0)
            return new() { Success = OwnerOf(profile) == caller.UserId };
        ledger.GiveCoins(caller.UserId, FirstLinkCoins, CoinChangeReason.FACEBOOK_LOGIN_BONUS);
        Linked?.Invoke(caller.UserId, profile);
        return new() { Success = true, EarnedBonusCoins = FirstLinkCoins };
    }

    /// <summary>The profile to which this token belongs.</summary>
    public string Proved(string? accessToken) => network.ProfileOf(accessToken) ?? throw new Refusal("The access token is unknown");

    private string? OwnerOf(string profile) => db.One<string>($"SELECT user FROM social_links WHERE profile = {profile}");
}
