/*
 * Breaks or doubles the sign-in on purpose and checks that client and server still agree
 * afterwards. The tests make single requests fail or answer them themselves through stage.Line,
 * change accounts directly on the server, and then run the stage for a set time or until a state
 * is reached. AuthenticationManager holds the state and the current token, AuthTokenStorage the
 * ordered list of tokens to try. Later tests cover what reaches the client once it is signed in:
 * level, avatar, clock and room features.
 */
using DataMainServer.Auth;
using DataMainServer.AuthFeatures;
using DataMainServer.User;
using Externals;
using Game;
using LocalServer;
using static Game.AuthenticationState;

namespace Tests.Stage;

/// <summary>Signing in when things go wrong or come at once.</summary>
public sealed class SignInTests
{
    [Theory]
    [InlineData("call"), InlineData("store"), InlineData("degraded"), InlineData("unknown result")]
    public void A_sign_in_that_fails_is_tried_again_after_three_seconds_and_what_waited_runs_once(string failing)
    {
        using var stage = new OnlineStage();
        var (connection, manager) = (stage.Get<MainServerConnection>(), stage.Get<AuthenticationManager>());
        var told = new List<string>();
        bool isBroken = failing == "store";
        // In the "store" case the server accepts the sign-in, but this handler throws while the
        // client takes over the answer. Setting isBroken to false later lets the retry through.
        stage.Get<UserExpRepresentation>().OnExpChange += () => Assert.False(isBroken);
        if (failing == "call") stage.Line.FailNext<AuthenticateReq>();
        if (failing is "degraded" or "unknown result")
        {
            var result = failing == "degraded" ? AuthenticationResult.SERVICE_DEGRADED : (AuthenticationResult)77;
            stage.Line.AnswerNext<AuthenticateReq>(new AuthenticateRes { Result = result });
        }
        connection.OnUnexpectedDisconnection += () => told.Add("dropped");
        // Throws ahead of the next handler. A plain event call would stop here, so "signed in" in
        // the list shows that one bad handler doesn't keep the others from running. The waiting
        // actions below are tested in the same way.
        connection.OnAuthenticated += _ => throw new InvalidOperationException();
        connection.OnAuthenticated += _ => told.Add("signed in");
        connection.Disconnect();
        connection.RunAfterAuthentication(() => throw new InvalidOperationException());
        connection.RunAfterAuthentication(() => told.Add("waited"));

        stage.RunUntil(() => manager.AuthenticationState == AUTHENTICATION_FAILED, "failure", 1);
        // Must happen before the retry, or the "store" case would fail again.
        isBroken = false;
        // Shortly before the three seconds are over.
        stage.Run(2.8);
        Assert.Equal((AuthenticationUI.SceneName, false), (stage.Scene, stage.IsSignedIn));
        stage.RunUntilMenu(2);
        connection.Disconnect();
        stage.RunUntilSignedIn();
        // The failed attempt leaves no entry. The first disconnection gives "dropped", its retry
        // "signed in" and "waited"; the second gives only "dropped" and "signed in", because a
        // waiting action is used up once it has run.
        Assert.Equal(["dropped", "signed in", "waited", "dropped", "signed in"], told);
        Assert.DoesNotContain(stage.Log, line => line.Text.Contains(manager.AuthenticatedToken!));
    }

    [Fact]
    public void Of_two_sign_ins_at_a_time_only_the_later_counts()
    {
        using var stage = new OnlineStage();
        var (manager, tokens) = (stage.Get<AuthenticationManager>(), stage.Get<AuthTokenStorage>());
        var (first, second) = (stage.Server.NewPlayer(), stage.Server.NewPlayer());
        var (own, seen) = (manager.AuthenticatedToken!, new List<string?>());
        var user = stage.Get<UserRepStorage>();
        // Subscribed after the stage has signed in, so the list holds only the changes that the
        // two calls below bring about.
        user.OnUserRepChanged += () => seen.Add(user.UserRepData!.UserId);

        manager.AuthenticateUserAndAddAsPrimaryTokenUponSuccess(first.Token);
        // Called without running the stage in between, so the first sign-in is still open when the
        // second begins.
        manager.AuthenticateUserAndAddAsPrimaryTokenUponSuccess(second.Token);
        stage.RunUntilSignedIn();

        Assert.Equal([second.Id], seen);
        // The later token comes first and the device's own stays behind it. The token of the
        // overtaken sign-in isn't kept.
        Assert.Equal([second.Token, own], tokens.GetTokensForAuthentication());
    }

    [Fact]
    public void A_device_whose_accounts_the_server_does_not_know_gets_a_guest_and_keeps_its_tokens()
    {
        using var stage = new OnlineStage();
        string former = stage.UserId;
        stage.Get<AuthTokenStorage>().RestoreTokensFromBackup(["from another server"]);
        stage.RestartGame();
        stage.RunUntilSignedIn();

        Assert.NotEqual(former, stage.UserId);
        // The unknown token keeps its place at the front, and that of the new guest is added after
        // it.
        Assert.Equal(
            ["from another server", stage.Get<AuthenticationManager>().AuthenticatedToken!],
            stage.Get<AuthTokenStorage>().GetTokensForAuthentication());
    }

    [Fact]
    public void A_retry_that_is_left_over_does_not_take_the_account_from_another_device()
    {
        using var stage = new OnlineStage();
        var manager = stage.Get<AuthenticationManager>();
        stage.Line.FailNext<AuthenticateReq>();
        manager.AuthenticateUser(manager.AuthenticatedToken!);
        stage.RunUntil(() => manager.AuthenticationState == AUTHENTICATION_FAILED, "failure");
        // Signs in to the same account with the same token from outside the stage, as a second
        // device would, while the retry is still pending.
        new LocalServer.Tests.TestPlayer(stage.Server, stage.UserId, manager.AuthenticatedToken!).SignIn();
        // The retry would have come after three seconds.
        stage.Run(4);
        Assert.Equal(AUTHENTICATED_FROM_ANOTHER_DEVICE, manager.AuthenticationState);
    }

    [Fact]
    public void The_own_record_follows_the_server_and_the_avatar_changes_only_once_the_server_has_it()
    {
        using var stage = new OnlineStage(level: 3);
        var (user, exp, avatars) = (stage.Get<UserRepStorage>(), stage.Get<UserExpRepresentation>(), stage.Get<PlayerAvatarService>());
        // One point isn't enough for a level, so the level stays 3 and no time of a level-up is
        // set.
        stage.Server.Do<Levels>(levels => levels.GiveXp(stage.UserId, 1));
        stage.Exchange();
        Assert.Equal((3, 1, null), (exp.Level, exp.Exp, exp.LastLevelUpTime));
        stage.Server.Do<Levels>(levels => levels.GiveXp(stage.UserId, exp.ExpToLevelUp));
        stage.Exchange();
        Assert.Equal((4, 4, true), (user.UserRepData!.Level, exp.Level, exp.LastLevelUpTime is not null));

        var (before, wanted) = (avatars.Avatar, new Avatar(AvatarFaces.All[7].FaceSprite, PortraitExtras.Shades));
        stage.Line.FailNext<SetAvatarDataReq>();
        // The same change is tried twice. The first request fails and the former avatar stays; the
        // second gets through and the wanted one appears. In both rounds the client's record must
        // equal the server's.
        foreach (var expected in new[] { before, wanted })
        {
            avatars.SetAvatar(wanted);
            stage.Exchange();
            Assert.Equal((expected, stage.Account.AvatarData), (avatars.Avatar, user.UserRepData.AvatarData));
        }
    }

    [Theory]
    [InlineData(null), InlineData("res://cat")]
    public void An_avatar_without_its_older_code_is_mended_but_never_at_the_price_of_a_picture(string? picture)
    {
        using var stage = new OnlineStage(prepare: (server, player) => server.Do<Accounts>(accounts =>
            accounts.Change(player.Id, account => account with { AvatarData = "2\u0006\u00010", PictureUrl = picture })));
        stage.Exchange();
        // Without a picture, ten characters beginning with M or F and a bar are put before the
        // unchanged data. With a picture the data still begins with 2, and the picture's address
        // is kept.
        Assert.Matches(picture is null ? @"^[MF].{9}\|2\u0006\u00010$" : "^2", stage.Account.AvatarData);
        Assert.Equal(picture, stage.Account.PictureUrl);
    }

    [Fact]
    public void After_a_lost_connection_the_servers_clock_is_learnt_anew()
    {
        using var stage = new OnlineStage();
        // Sets the client's clock two hours behind the server's. A correction learnt earlier would
        // now be far off, so only a new one can come within the second allowed below.
        TimeGetter.Source = new LocalServer.Tests.SteppedTime { Now = stage.Server.Now.AddHours(-2) };
        stage.Get<MainServerConnection>().Disconnect();
        stage.RunUntilSignedIn();
        stage.Exchange();
        Assert.Equal(stage.Server.Now, stage.Get<ClientServerUtcTimeCorrector>().NowServerTime, TimeSpan.FromSeconds(1));
    }

    [Fact]
    public void A_push_replaces_only_the_features_that_it_names_and_the_menu_shows_the_new_rooms()
    {
        using var stage = new OnlineStage();
        var rooms = stage.Server.Get<Rooms>().Infos();
        rooms.BetRooms![0].BetCoins = 77;
        // The first push carries the rooms, the second only another feature. The stake must read
        // 77 after both, so a feature missing from a push has to keep its former value.
        foreach (var features in new AuthFeatureStructs[] { new() { RoomInfos = rooms }, new() { InitialChargesOffer = new() } })
        {
            stage.Server.Do<Sessions>(all => all.Of(stage.UserId).PushAuthStructModified(new() { AuthFeatureStructs = features }));
            stage.Exchange();
            Assert.Equal("77", stage.Get<RoomPanel>().RoomPages[1].Rooms.First().Arch.Stake.Amount);
        }
    }
}
