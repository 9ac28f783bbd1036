using Externals;

namespace Game;

/// <summary>
/// The tokens of all accounts that were played on this device and this server. A sign-in carries them all, and the server says which it took.
/// One may be held apart, as that of the player's Facebook account.
/// </summary>
public sealed class AuthTokenStorage(ServerAddress server)
{
    private const int CleanupFrom = 9, KeptOfEachKind = 2;

    private readonly TokenFile file = new(server);
    private TokensData? tokens;

    /// <summary>A token came, went or moved.</summary>
    public event Action? OnTokensListChanged;

    public TokensData Tokens
    {
        get
        {
            if (tokens is not null) return tokens;
            tokens = file.Load();
            if (server.IsOwn) SingleAuthTokenMigration.Migrate(this, isSaved: () => file.Save(tokens));
            return tokens;
        }
    }

    public string? FacebookToken => Tokens.FbAuthToken?.AuthToken;

    public bool HasFacebookToken => !string.IsNullOrEmpty(FacebookToken);

    public bool HasAnyAuthToken => HasFacebookToken || List.Count > 0;

    private List<AuthTokenData> List => Tokens.AuthTokens;

    /// <summary>In the list; the Facebook token is not in it.</summary>
    public AuthTokenData? Find(string? token) => List.Find(entry => entry.AuthToken == token);

    public bool Contains(string token) => Find(token) is not null;

    public void AddToken(string token)
    {
        if (Contains(token)) return;
        List.Add(NewEntry(token));
        SaveChangedList();
    }

    public void PromoteToPrimary(string token)
    {
        if (TakeOut(token) is not { } entry) return;
        List.Insert(0, entry);
        SaveChangedList();
    }

    public void SetFacebookAuthToken(string token)
    {
        Tokens.FbAuthToken = TakeOut(token) ?? NewEntry(token);
        SaveChangedList();
    }

    public void ClearFacebookAuthToken()
    {
        Tokens.FbAuthToken = null;
        SaveChangedList();
    }

    /// <summary>For the token of an account that was deleted.</summary>
    public void Forget(string token)
    {
        if (FacebookToken == token) ClearFacebookAuthToken();
        else if (TakeOut(token) is not null) SaveChangedList();
    }

    public void OnSuccessfulAuthentication(string? token, DateTime utcTime)
    {
        if ((HasFacebookToken && FacebookToken == token ? Tokens.FbAuthToken : Find(token)) is not { } entry) return;
        entry.LastAuthenticationUtc = utcTime.Ticks;
        entry.SuccessfulAuthCount++;
        file.Save(Tokens);
    }

    public List<string> GetTokensForAuthentication()
    {
        CleanUp();
        List<string> all = [.. List.Select(static entry => entry.AuthToken)];
        if (HasFacebookToken) all.Insert(0, FacebookToken!);
        return all;
    }

    public void RestoreTokensFromBackup(IEnumerable<string> backup)
    {
        Tokens.FbAuthToken = null;
        List.Clear();
        List.AddRange(backup.Select(NewEntry));
        SaveChangedList();
    }

    /// <summary>For developers; it gives no token away.</summary>
    public override string ToString() =>
        $"Facebook token: [{Tokens.FbAuthToken?.ToString() ?? "Empty"}], " +
        $"Tokens: [{string.Concat(List.Select(static entry => $"{entry}, "))}]";

    private static AuthTokenData NewEntry(string token)
    {
        long now = TimeGetter.UtcNow.Ticks;
        return new() { AuthToken = token, FirstAuthenticationUtc = now, LastAuthenticationUtc = now };
    }

    private AuthTokenData? TakeOut(string token) => Find(token) is { } entry && List.Remove(entry) ? entry : null;

    /// <summary>A long list keeps only the accounts that the player may miss.</summary>
    private void CleanUp()
    {
        if (List.Count < CleanupFrom) return;
        IEnumerable<AuthTokenData>[] rankings =
        [
            List,
            List.OrderByDescending(static entry => entry.SuccessfulAuthCount),
            List.OrderBy(static entry => entry.FirstAuthenticationUtc),
            List.OrderByDescending(static entry => entry.FirstAuthenticationUtc),
            List.OrderByDescending(static entry => entry.LastAuthenticationUtc),
        ];
        var kept = rankings.SelectMany(static ranking => ranking.Take(KeptOfEachKind)).ToHashSet();
        int removed = List.RemoveAll(entry => !kept.Contains(entry));
        if (removed == 0) return;
        SaveChangedList();
        LogUtil.Log($"AuthTokenStorage cleanup removed {removed} tokens, {List.Count} tokens left.");
        Analytics.Event("AuthTokenStorage_Cleanup");
    }

    private void SaveChangedList()
    {
        file.Save(Tokens);
        ZuvoRun.TryRun("TriggerOnTokensListChanged", () => OnTokensListChanged?.Invoke());
    }
}
