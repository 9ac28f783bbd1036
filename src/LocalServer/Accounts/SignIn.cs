using DataMainServer.Auth;
using DataMainServer.System;

namespace LocalServer;

/// <summary>Makes guests, signs sockets in, and gathers the snapshot that a client begins with.</summary>
public sealed class SignIn(
    Accounts accounts, Sessions sessions, Features features, ServerClock clock, Versions versions, Quotas quotas,
    MendingNews mendingNews, Outbox outbox) : Feature, IAuthServiceHandler<Session>
{
    /// <summary>So many tokens of a device are tried. It keeps a handful.</summary>
    private const int MostTokens = 20;

    [BeforeSignIn]
    public NewGuestRes NewGuest(Session caller, NewGuestReq request)
    {
        string? avatar = OwnRecord.CheckedAvatar(request.AvatarData);
        quotas.Use(Limits.NewAccounts, caller.Address);
        var guest = accounts.Create(guest => guest with { AvatarData = avatar, Country = OwnRecord.MachineCountry });
        if (caller.HasUnknownTokens) mendingNews.TellOfLoss(guest.Id);
        return new NewGuestRes { AuthToken = accounts.NewToken(guest.Id) };
    }

    [BeforeSignIn]
    public AuthenticateRes Authenticate(Session caller, AuthenticateReq request)
    {
        if (Known([.. request.AuthTokenList ?? [], request.AuthToken]).FirstOrDefault() is not ({ } token, { Id: var userId }))
        {
            caller.HasUnknownTokens |= request.AuthTokenList is { Count: > 0 } || !string.IsNullOrEmpty(request.AuthToken);
            return new AuthenticateRes { Result = AuthenticationResult.NOT_FOUND_IN_DB };
        }

        // A client that is signed in already only asks for a new snapshot, and keeps its search and its invitations.
        bool isHere = caller.SignedInAs == userId;
        if (!isHere) sessions.SignOut(caller);
        if (!isHere && sessions.Find(userId) is { } older)
        {
            // Its socket stays open. If it were closed, that client would connect again, and the two would push each other out for ever.
            older.PushAuthenticatedFromAnotherDevice(new AuthenticatedFromAnotherDeviceEvt());
            sessions.SignOut(older);
        }
        var arriving = accounts.Change(userId, account => OwnRecord.Speaking(account, request.SetUserLanguageCode));
        features.TellEach(feature => feature.SigningIn(arriving));

        var snapshot = SnapshotOf(accounts.Change(userId, SeenNow));
        snapshot.AuthTokenUsed = token;
        snapshot.PromptForVersionUpdate = versions.SuggestsUpdateOf(request.ClientVersion);
        // The client needs the server's time before the snapshot, to understand the times in it.
        outbox.Ahead(() => caller.PushServerUtcTime(new ServerUtcTimeEvt { ServerUtcTimeTicks = clock.Now.Ticks }));
        if (isHere) return snapshot;
        sessions.Seat(caller, userId);
        features.TellEach(feature => feature.SignedIn(caller));
        return snapshot;
    }

    [BeforeSignIn]
    public UnauthenticateRes Unauthenticate(Session caller, UnauthenticateReq request)
    {
        sessions.SignOut(caller);
        return new UnauthenticateRes();
    }

    [BeforeSignIn]
    public GetUserRepsOfTokensRes GetUserRepsOfTokens(Session caller, GetUserRepsOfTokensReq request) => new()
    {
        UserReps =
        [
            .. Known([.. request.AuthTokens ?? []]).Select(known => new GetUserRepsTokenItem
            {
                AuthToken = known.Token, UserRep = accounts.RepOf(known.Account), LastOnlineTimeUTC = known.Account.LastSeenAt.Ticks,
            }),
        ],
    };

    public override void SignedOut(Session session, string userId) => accounts.Change(userId, SeenNow);

    private Account SeenNow(Account account) => account with { LastSeenAt = clock.Now };

    private IEnumerable<(string Token, Account Account)> Known(string?[] tokens) =>
        from token in tokens.Take(MostTokens).OfType<string>()
        let account = accounts.FindByToken(token)
        where account is not null
        select (token, account);

    /// <summary>
    /// Gathers what a client begins with. It reads the parts below without asking whether they are there, so they are made here, for the features to fill.
    /// </summary>
    private AuthenticateRes SnapshotOf(Account account)
    {
        var snapshot = new AuthenticateRes
        {
            Result = AuthenticationResult.SUCCESS,
            UserRep = accounts.RepOf(account),
            MaxCoinsReached = account.MaxCoins,
            HourlyBonusInfo = new(),
            FriendsInfo = new() { Friends = [], FriendRequests = [], SentFriendRequests = [] },
            IAPPricingSegmentData = new(),
            ChargesInfo = new() { ActiveDiceId = account.ActiveDiceId },
            AuthFeatureStructs = new(),
        };
        features.TellEach(feature => feature.FillSnapshot(account, snapshot));
        return snapshot;
    }
}
