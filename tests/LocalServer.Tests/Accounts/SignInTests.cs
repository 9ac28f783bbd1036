/*
 * Checks how a connection becomes a signed-in player and what lasts beyond it. TestSocket is a
 * bare connection, used where the sign-in itself is looked at; TestPlayer already has an account
 * with an id and a token. The tests follow a token from the guest's first request through the
 * snapshot, a second device that takes over, and a restart of the server.
 */
using DataMainServer.Auth;
using DataMainServer.System;
using DataMainServer.User;

namespace LocalServer.Tests;

public sealed class SignInTests : IDisposable
{
    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_guest_begins_with_a_whole_snapshot_and_then_learns_the_time()
    {
        var socket = new TestSocket(server);
        string token = socket.Call<NewGuestRes>(new NewGuestReq()).AuthToken!;
        // The list is tried in order: the unknown token is passed over, and the guest's own wins
        // although a valid token of another account stands behind it.
        var snapshot = socket.Call<AuthenticateRes>(new AuthenticateReq { AuthTokenList = ["unknown", token, server.NewPlayer().Token] });

        Assert.Equal((AuthenticationResult.SUCCESS, token), (snapshot.Result, snapshot.AuthTokenUsed));
        Assert.Matches(@"^Guest\d{4}$", snapshot.UserRep!.Name);
        Assert.Equal((1, 1000, 30), (snapshot.UserRep.Level, snapshot.UserRep.Coins, snapshot.ChargesInfo!.CurrentChargeAmount));
        Assert.All([snapshot.UserRep.AvatarData, snapshot.UserRep.PictureURL, (object?)snapshot.UserRep.BasicClubInfo], Assert.Null);
        var rooms = snapshot.AuthFeatureStructs!.RoomInfos!;
        Assert.All<object?>(
            [
                snapshot.UserXPInfo, snapshot.HourlyBonusInfo, snapshot.UserQuestsInfo, snapshot.GameEventsInfo?.UpcomingEvents,
                snapshot.PersistentNotifications?.Notifications, snapshot.FriendsInfo?.SentFriendRequests, snapshot.IAPPricingSegmentData,
                rooms.ArenaRooms, rooms.TournamentRankRooms, rooms.VipMirvensRooms,
            ],
            Assert.NotNull);
        Assert.Equal(
            (15, "room7-blitz", 10_000),
            (rooms.BetRooms!.Count, rooms.BlitzBetRooms![^1].RoomId, rooms.HypergammonBetRoomInfos![^1].BetCoins));
        Assert.Equal((1, server.Now.Ticks), (socket.PushesBeforeAnswer, socket.Take<ServerUtcTimeEvt>().Single().ServerUtcTimeTicks));
    }

    [Fact]
    public void Without_a_known_token_nothing_but_the_sign_in_is_answered()
    {
        var socket = new TestSocket(server);
        Assert.Equal(
            AuthenticationResult.NOT_FOUND_IN_DB, socket.Call<AuthenticateRes>(new AuthenticateReq { AuthToken = "wrong" }).Result);
        // The failed sign-in leaves the connection open but without an account, so an ordinary
        // request is refused.
        Assert.True(socket.IsRefused(new GetSelfUserRepReq()));
    }

    [Fact]
    public void A_second_device_takes_the_account_and_the_first_stays_connected_to_take_it_back()
    {
        var first = server.NewPlayer();
        // Same id and token on another connection, which is how a second device appears to the
        // server.
        var second = new TestPlayer(server, first.Id, first.Token);
        second.SignIn();

        Assert.Single(first.Take<AuthenticatedFromAnotherDeviceEvt>());
        Assert.True(first.IsRefused(new GetSelfUserRepReq()));

        // Sent over the connection that was displaced, without a new one being made.
        first.Send(new AuthenticateReq { AuthToken = first.Token });
        Assert.Single(second.Take<AuthenticatedFromAnotherDeviceEvt>());
        // The account belongs to the first device again, so the end of the displaced connection
        // must not sign it out.
        second.Disconnect();
        Assert.True(server.Get<Sessions>().IsSignedIn(first.Id));
    }

    [Fact]
    public void Face_language_and_consent_outlast_the_process()
    {
        var player = server.NewPlayer();
        // Sets a photo and removes the consent, so that the checks at the end can only pass
        // through the requests sent below.
        server.Do<Accounts>(accounts => accounts.Change(player.Id, account => account with { PictureUrl = "photo", ConsentAt = null }));
        // The NUL, the control characters and the space at the end must come back from the
        // database unaltered.
        player.Send(new SetAvatarDataReq { AvatarData = "a\0b|2\u0005\u00010 " });
        player.Send(new SetUserLanguageReq { LanguageCode = "el" });
        // Not a language code, so "el" has to survive it.
        player.Send(new SetUserLanguageReq { LanguageCode = "../x" });
        player.Send(new SetGDPRAcceptDateReq());
        Assert.True(player.IsRefused(new SetAvatarDataReq { AvatarData = new string('x', 65) }));
        server.Restart();

        var rep = player.SignIn().UserRep!;
        Assert.Equal(("a\0b|2\u0005\u00010 ", null), (rep.AvatarData, rep.PictureURL));
        // Consent is stamped with the server's clock, which has not moved since, not even over the
        // restart.
        Assert.Equal(("el", server.Now), (player.Account.Language, player.Account.ConsentAt));
    }
}
