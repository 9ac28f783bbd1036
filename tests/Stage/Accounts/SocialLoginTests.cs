/*
 * Logs in to a test social network and follows what this does to the game account: binding,
 * reward, name, picture, switching and logging out. Most tests start from OnPhone, which restarts
 * the game with phone services, since without these the login isn't offered. LogIn enters a
 * profile directly at the network, while Enter and ChoosePicture fill in the dialog as a player
 * would. Answers come later than the taps, so the tests await a state before they check it. Coins
 * serve as the trace of the reward: 1000 before, 1500 after the one payment.
 */
using DataMainServer.Auth;
using DataMainServer.AuthFacebook;
using DataMainServer.User;
using Engine;
using Externals;
using Game;
using LocalServer;
using Zuvo.Localization;

namespace Tests.Stage;

public sealed class SocialLoginTests
{
    private const string Password = "my dog likes cheese";

    [Fact]
    public void Without_the_services_of_a_phone_nothing_offers_it()
    {
        using var stage = new OnlineStage(level: 12);
        stage.Tap("SettingsButton", LocText.SETTINGS_ACCOUNT);
        // Null only if neither the login nor the logout is to be seen.
        Assert.Null(stage.See(LocText.LOG_IN_WITH_FACEBOOK) ?? stage.See(LocText.LOG_OUT_FROM_FACEBOOK));
    }

    [Fact]
    public void A_remote_value_puts_the_social_login_in_the_place_of_the_key()
    {
        using var stage = OnPhone();
        Assert.Equal((true, false), (stage.See("SaveProgressButton") is not null, stage.See("SocialLoginButton") is not null));
        // Differs from the values in MakePhone only by the last one, so it is this one that
        // exchanges the buttons.
        stage.RestartWith("""{ "PhoneServices": true, "AdInterstitialConfig": null, "UseEmailInsteadOfFacebookV2": false }""");
        stage.Settle();
        Assert.Equal((false, true), (stage.See("SaveProgressButton") is not null, stage.See("SocialLoginButton") is not null));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void A_profile_pays_once_gives_name_and_picture_and_leads_back_to_its_account()
    {
        using var stage = OnPhone();
        string owner = stage.UserId;
        stage.Tap("SettingsButton", LocText.SETTINGS_ACCOUNT);
        stage.Save("gallery/accounts/settings-social");
        stage.Tap(LocText.LOG_IN_WITH_FACEBOOK);
        // Gives up the first login, to show that the dialog can be opened again afterwards.
        stage.Press(Key.Escape);
        stage.Settle();
        stage.Tap(LocText.LOG_IN_WITH_FACEBOOK);
        ChoosePicture(stage);
        Enter(stage, Password);
        // The profile is called "Ann Lee", but the game takes over only "Ann". Name and picture
        // may arrive after the login itself, hence the wait for both.
        stage.Await(() => stage.Get<UserRepStorage>().UserRepData is { Name: "Ann", PictureURL: not null });
        Assert.Equal((1500, true), (stage.Account.Coins, stage.Account.PictureUrl!.Contains("/F/")));

        stage.RestartGame();
        stage.RunUntilMenu();
        Assert.Equal(owner, stage.UserId);
        stage.Tap("PlayerCard", "ChangeName", LocText.NAMECHANGE_DIALOG_FACEBOOK);
        Assert.Equal("Ann", stage.World.Find<NameChangeDialog>()!.NewNameInput.Text);
        stage.Save("gallery/accounts/name-social");
        // Confirming a drawn face removes the picture from the account, as checked below; the
        // button for the network's picture then brings it back.
        stage.Tap(LocText.CANCEL_BUTTON, LocText.CUSTOMIZE_AVATAR_BUTTON, "Faces 2", LocText.CONFIRM_BUTTON);
        stage.Tap(LocText.CUSTOMIZE_AVATAR_BUTTON);
        stage.Save("gallery/accounts/editor-social");
        Assert.Null(stage.Account.PictureUrl);
        stage.Tap(LocText.AVATAR_USE_FB_PICTURE);
        stage.Await(() => stage.Account.PictureUrl is not null);
        stage.Press(Key.Escape);
        stage.Settle();
        stage.Tap("SettingsButton", LocText.SETTINGS_ACCOUNT, LocText.LOG_OUT_FROM_FACEBOOK);
        stage.Save("gallery/accounts/log-out");
        stage.Tap(LocText.YES_BUTTON);
        stage.RunUntilSignedIn();
        // Logging out leaves the player on another account, not on the one bound to the profile.
        Assert.NotEqual(owner, stage.UserId);

        stage.Server.Do<Levels>(levels => levels.RaiseTo(stage.UserId, 2));
        stage.RestartGame();
        stage.RunUntilSignedIn();
        var network = stage.Get<TestSocialNetwork>();
        foreach (var (password, expected) in new[] { ("guess", 401), (Password, 200) })
        {
            // Zero means that no answer has come yet. A wrong password gives 401, the right one
            // 200, and the profile is found although its name is now in small letters.
            int status = 0;
            network.Enter("ann lee", password, null, answer => status = answer);
            stage.Await(() => status != 0);
            Assert.Equal(expected, status);
        }
        stage.Await(() => stage.Get<AuthenticationManager>().AuthenticatedUserId == owner);
        Assert.Equal(1500, stage.Account.Coins);
    }

    [Fact]
    public void A_failed_binding_ends_the_login_and_nobody_binds_by_a_forged_or_foreign_token()
    {
        using var stage = OnPhone();
        // The login at the network succeeds, but binding it to the account fails. The player must
        // then be logged out again and get no coins.
        stage.Line.FailNext<UpgradeToFacebookAuthReq>();
        stage.Tap("SaveProgressButton");
        stage.Save("gallery/accounts/save-progress-social");
        stage.Tap(LocText.SIGN_IN_WITH_FACEBOOK_BUTTON);
        Enter(stage, Password);
        stage.Await(() => stage.See(LocText.NOTIFICATION_ERROR_COMMON) is not null);
        Assert.Equal((false, 1000), (stage.Get<IFacebookManager>().IsLoggedIn, stage.Account.Coins));

        // Bars uploads for a day, so that the next login may bind but its picture must not be
        // taken over.
        stage.Server.Get<ProfileRules>().UploadsBarredUntil[stage.UserId] = stage.Server.Now.AddDays(1);
        stage.Get<TestSocialNetwork>().Enter("Bob", Password, Jpeg(), static _ => { });
        // Without waiting for the request, the check for null would pass before the picture had
        // even been sent.
        stage.Await(() => stage.Line.Sent<SetPictureDataReq>().Any());
        stage.Exchange();
        Assert.Null(stage.Get<UserRepStorage>().UserRepData!.PictureURL);

        var thief = stage.Server.NewPlayer();
        Assert.True(thief.IsRefused(new FindFacebookAuthReq { FacebookToken = "forged" }));
        // Here the tokens come from the stage, but another player sends them. The server has to
        // refuse them because they aren't his.
        Assert.True(thief.IsRefused(new UpgradeToFacebookAuthReq
        {
            AuthToken = stage.Get<AuthenticationManager>().AuthenticatedToken, FacebookToken = stage.Get<ISocialNetwork>().AccessToken,
        }));
    }

    [Fact]
    public void A_second_device_reaches_the_account_and_a_switch_to_another_ends_the_login()
    {
        using var stage = OnPhone();
        string owner = stage.UserId;
        LogIn(stage);

        var guest = stage.Server.NewPlayer(level: 12);
        // Plays the second device with a guest. Logging in to the same profile must lead to the
        // owner, still with 1500 coins.
        stage.SwitchTo(guest);
        MakePhone(stage);
        LogIn(stage);
        Assert.Equal((owner, 1500), (stage.UserId, stage.Account.Coins));

        // Changes the account by its token, without touching the login, which must end
        // nevertheless.
        stage.Get<AuthenticationManager>().AuthenticateUserAndAddAsPrimaryTokenUponSuccess(guest.Token);
        stage.Settle();
        Assert.Equal((guest.Id, false), (stage.UserId, stage.Get<IFacebookManager>().IsLoggedIn));
        // The log lines are joined into one text, and (?s) lets the dot run over line breaks. The
        // pattern thus asks for a login with a logout somewhere after it.
        Assert.Matches("(?s)Event: FacebookLogin --.*Event: FacebookLogout --", string.Concat(stage.Log.Select(line => line.Text)));
    }

    /// <summary>On his own server, which finds whose account was lost with its file, he once stayed in it, and so did whoever logged in next.</summary>
    [Fact]
    public void Who_logs_out_has_left_his_account_on_his_own_server_too()
    {
        using var stage = new OnlineStage(level: 12, coins: 1000);
        // Set before MakePhone, so that its restart already finds this server.
        stage.Nearby = new Nearby(stage.Server);
        MakePhone(stage);
        string owner = stage.UserId;
        LogIn(stage);
        stage.Tap("SettingsButton", LocText.SETTINGS_ACCOUNT, LocText.LOG_OUT_FROM_FACEBOOK);
        stage.Tap(LocText.YES_BUTTON);
        stage.RunUntilSignedIn();
        stage.Settle();
        string guest = stage.UserId;
        Assert.NotEqual(owner, guest);
        LogIn(stage);
        Assert.Equal(owner, stage.UserId);
    }

    [Fact]
    public void The_logout_of_a_wipe_makes_no_new_guest()
    {
        using var stage = OnPhone();
        LogIn(stage);
        stage.Get<LocalDataResetter>().WARNING_ResetAndQuit();
        stage.RunUntil(() => stage.World.QuitRequested, "the end");

        // An ordinary logout ends in another account, as the tests above show. During a wipe that
        // would leave a useless guest on the server.
        Assert.Empty(stage.Line.Sent<NewGuestReq>());
        Assert.Empty(Directory.GetFiles(DataFolder.Path, "social-login*"));
    }

    [Fact]
    public void The_offer_is_due_at_the_second_and_every_eighth_start_or_else_at_every_tenth_level()
    {
        using var stage = OnPhone();
        // Starts 2, 8 and 16 are due, 4 and 9 are not. On the other starts the second offer steps
        // in, because level 20 is a multiple of ten, so exactly one of the two is due each time.
        foreach (var (starts, isDue) in new[] { (1, false), (2, true), (4, false), (8, true), (9, false), (16, true) })
        {
            stage.Get<LocalStatsService>().Modify(stats => stats.AppStartCount = starts);
            Assert.Equal(isDue, FacebookLoginDialog.ShouldShow_AppleAndFacebook(stage.Services, freshLaunch: true));
            Assert.Equal(!isDue, FacebookLoginDialog.ShouldShow_FacebookOnly(stage.Services, freshLaunch: true, justEarnedLevel: 20));
        }
    }

    /// <summary>
    /// Skips the dialog and gives no picture. It waits for the token and then settles, so that
    /// callers can check account and coins at once.
    /// </summary>
    private static void LogIn(OnlineStage stage)
    {
        stage.Get<TestSocialNetwork>().Enter("Ann Lee", Password, null, static _ => { });
        stage.Await(() => stage.Get<AuthenticationManager>().HasFacebookToken);
        stage.Settle();
    }

    private static OnlineStage OnPhone() => MakePhone(new OnlineStage(level: 12, coins: 1000));

    /// <summary>
    /// Restarts the stage with phone services and answers the question that then comes up. The wait
    /// is needed because "Allow" isn't there at once. Returns the same stage, so the caller still
    /// has to dispose of it.
    /// </summary>
    private static OnlineStage MakePhone(OnlineStage stage)
    {
        stage.RestartWith("""{ "PhoneServices": true, "AdInterstitialConfig": null }""");
        stage.Await(() => stage.See("Allow") is not null);
        stage.Settle();
        stage.Tap("Allow");
        return stage;
    }

    private static byte[] Jpeg() => PictureComposer.ToJpeg(PictureComposer.Read(ProfileSteps.Halves(200, 200)));

    private static void ChoosePicture(OnlineStage stage)
    {
        string path = DataFolder.PathOf("chosen.png");
        File.WriteAllBytes(path, ProfileSteps.Halves(300, 500));
        var former = ZuvoCamera.FileChooser;
        // Answers with the prepared file instead of opening a real chooser. It is put back right
        // after the tap, so the chooser has to be called during the tap itself.
        ZuvoCamera.FileChooser = (_, answer) => answer(path);
        stage.Tap(LocText.CHOOSE_A_PHOTO_BUTTON);
        ZuvoCamera.FileChooser = former;
        var button = stage.See(LocText.CHOOSE_A_PHOTO_BUTTON)!.GetComponentInParent<GlazedButton>()!;
        // The picture is taken in after the tap has returned; the sign on the button tells when it
        // is done.
        stage.Await(() => button.Sign == Signs.Done);
    }

    /// <summary>
    /// Expects the login dialog to be open. It returns after the last tap without waiting for an
    /// answer, so callers have to await the outcome themselves.
    /// </summary>
    private static void Enter(OnlineStage stage, string password)
    {
        stage.Tap("ProfileName");
        stage.Type("Ann Lee");
        stage.Tap("Password");
        stage.Type(password);
        stage.Save("gallery/accounts/test-network");
        stage.Tap("EnterProfile");
    }
}
