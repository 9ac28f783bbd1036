/*
 * Walks through the settings and the account paths behind them as a player would: switches,
 * notifications, transfer codes, email links and deletion. The tests tap through the client, then
 * compare what it shows with what the staged server holds, often after a restart so that only kept
 * values count. Tests with emails give the server a temporary mail folder, which they delete at
 * the end. Where a second account is needed, it is made directly on the same server.
 */
using System.Numerics;
using DataMainServer.AuthGeneratedTicket;
using Engine;
using Externals;
using Game;
using LocalServer.Tests;
using Zuvo.Localization;

namespace Tests.Stage;

public sealed class SettingsJourneyTests
{
    [Fact]
    public void Switches_and_notification_choices_are_kept()
    {
        using var stage = new OnlineStage(level: 12);
        // Tap presses its targets one after the other, so this opens the settings and then turns
        // the music off.
        stage.Tap("SettingsButton", LocText.SETTINGS_MUSIC);
        stage.Save("gallery/accounts/settings");
        stage.Tap(LocText.SETTINGS_NOTIFICATIONS_BUTTON, LocText.NOTIFICATIONS_FRIEND_REQUESTS);
        stage.Save("gallery/accounts/notifications");
        // Leaves the notifications, so that the tabs of the settings can be tapped again.
        stage.Press(Key.Escape);
        stage.Settle();
        stage.Tap(LocText.SETTINGS_ACCOUNT);
        stage.Save("gallery/accounts/settings-account");
        stage.Tap(LocText.SUPPORT_AND_LICENSE_HEADER);
        stage.Save("gallery/accounts/settings-help");
        stage.Tap(LocText.SETTINGS_ABOUT_GAME);
        Assert.NotNull(stage.World.Find<CreditsDialog>());
        stage.Press(Key.Escape);
        stage.Settle();
        stage.Tap(LocText.SETTINGS_LICENSE, "SDL 3");
        stage.Save("gallery/accounts/licences");
        stage.RestartGame();
        stage.RunUntilMenu();

        Assert.False(stage.Get<SettingsService>().MenuMusicEnabled);
        // The one false is the choice about friend requests that was tapped above. It is read from
        // the server, while the music switch is read from the restarted client.
        Assert.Equal(new(true, false, true, true, true), stage.Server.Get<LocalServer.OwnChoices>().NotificationsOf(stage.UserId));
    }

    [Theory]
    [InlineData("en"), InlineData("ar")]
    public void In_half_a_screen_the_settings_find_other_places_and_return_from_there(string language)
    {
        using var stage = new OnlineStage(level: 12, language: language);
        stage.Tap("SettingsButton");
        string[] parts = ["Tabs", "Window", "Language", "Notifications", "Switches", "Title", "Version"];
        // Holds each part's name with the corners of its box, or a default entry if the part can't
        // be located.
        var before = PlacesNow();
        // Half the width of the 1280 by 720 to which the display returns below. The places are
        // compared exactly then, so the stage has to start at that size.
        stage.World.Display.Resize(640, 716);
        stage.Settle();
        stage.Save($"gallery/accounts/settings-640-{language}");
        // In the narrow layout both buttons must still be found on the screen and be more than 40
        // high.
        Assert.All(stage.World.FindAll<GlazedButton>().Where(static button => button.Name is "Language" or "Notifications"), button =>
            Assert.True(stage.World.Input.TryLocate(button.SceneObject, out var box) && box.Max.Y - box.Min.Y > 40));
        stage.World.Display.Resize(1280, 720);
        stage.Settle();
        Assert.Equal(before, PlacesNow());

        (string, Vector2, Vector2)[] PlacesNow() =>
            [.. parts.Select(part => stage.World.Input.TryLocate(stage.See(part)!, out var box) ? (part, box.Min, box.Max) : default)];
    }

    [Fact]
    public void A_pasted_code_leads_to_the_other_account_and_a_wrong_one_says_so()
    {
        using var stage = new OnlineStage(level: 12);
        var other = stage.Server.NewPlayer(level: 20);
        // The other player makes the code on the server, so it names his account and not the one
        // on the stage.
        long code = other.Call<GenerateTicketRes>(new GenerateTicketReq()).Code;
        stage.Tap("SettingsButton", LocText.SETTINGS_ACCOUNT, LocText.SETTINGS_USE_AUTH_TOKEN);
        stage.Type("1");
        stage.Tap(LocText.FIND_USER_BUTTON);
        Assert.NotNull(stage.See(LocText.USER_NOT_FOUND_INFO));
        // Puts the code in pairs, as a player would paste it: 1234567890 becomes 12-34-56-78-90.
        // The search has to cope with the hyphens.
        stage.Type($"{code:##-##-##-##-##}");
        stage.Tap(LocText.FIND_USER_BUTTON);
        stage.Save("gallery/accounts/transfer");
        stage.Tap(LocText.SWITCH_ACCOUNTS_BUTTON);
        stage.RestartGame();
        stage.RunUntilSignedIn();

        Assert.Equal(other.Id, stage.UserId);
    }

    [Fact]
    public void An_address_pays_once_and_leads_a_second_device_to_the_account()
    {
        var mails = Directory.CreateTempSubdirectory();
        // The player starts with 1000 coins, so the 1500 below mean that linking the address paid
        // 500.
        using var stage = new OnlineStage(
            level: 12, coins: 1000, server: new TestServer(options: options => options with { MailFolder = mails.FullName }));
        string owner = stage.UserId;
        FollowMail();
        stage.Save("gallery/accounts/email-link");
        stage.Tap(LocText.YES_BUTTON);
        Assert.Equal(1500, stage.Account.Coins);

        // Stands for the second device: the same stage goes on with a fresh account of level 5,
        // which has no tie to the address yet.
        stage.SwitchTo(stage.Server.NewPlayer(level: 5));
        stage.RunUntilMenu();
        FollowMail();
        stage.Save("gallery/accounts/email-switch");
        Assert.NotNull(stage.See(LocText.TRANSFER_CODE_WARNING));
        stage.Tap(LocText.YES_BUTTON);
        // Following the link again changes the account instead of binding the address. The coins
        // stay at 1500, so nothing was paid a second time.
        Assert.Equal((owner, 1500), (stage.UserId, stage.Account.Coins));
        mails.Delete(recursive: true);

        // Asks for a link from the menu and opens it in the test mailbox, but leaves the question
        // that follows to the caller. The address is the same at both calls, so only the account
        // on the stage differs.
        void FollowMail()
        {
            stage.Tap("SaveProgressButton", LocText.SIGN_IN_WITH_EMAIL_BUTTON);
            stage.Type("Ann@example.org");
            stage.Tap(LocText.SEND_BUTTON);
            // The mailbox comes in the place of the button, and a double click there doesn't open it.
            stage.Run(0.5);
            stage.Tap(LocText.TEST_MAILBOX, LocText.TEST_MAILBOX_FOLLOW);
        }
    }

    [Fact]
    public void A_made_code_finds_this_account()
    {
        using var stage = new OnlineStage(level: 12);
        stage.Tap("SettingsButton", LocText.SETTINGS_ACCOUNT, LocText.SETTINGS_GENERATE_AUTH_TOKEN);
        stage.Save("gallery/accounts/transfer-code");
        string shown = stage.See("Digits")!.GetComponent<Label>()!.Text;
        // A new player looks the code up, so the id found can't simply be that of the caller. The
        // hyphens are taken out first because long.Parse refuses them between digits.
        var found = stage.Server.NewPlayer().Call<FindTicketRes>(new FindTicketReq { Code = long.Parse(shown.Replace("-", "")) });
        Assert.Equal(stage.UserId, found.FoundUserRep!.UserId);
    }

    [Fact]
    public void What_the_player_wants_to_be_told_holds_from_the_press_on_and_a_lost_choice_is_told()
    {
        using var stage = new OnlineStage(level: 12);
        stage.Tap("SettingsButton", LocText.SETTINGS_NOTIFICATIONS_BUTTON, LocText.NOTIFICATIONS_FRIEND_REQUESTS);
        // Asked while the dialog is still open, which shows that the choice is sent at the press
        // and not on closing.
        Assert.False(stage.Server.Get<LocalServer.OwnChoices>().NotificationsOf(stage.UserId).FriendRequests);

        // Has to come before the tap, since it is the next request of this type that fails.
        stage.Line.FailNext<DataMainServer.User.SetPushNotificationConfigReq>();
        stage.Tap(LocText.NOTIFICATIONS_FRIEND_REQUESTS);
        stage.RunUntil(() => stage.See(LocText.NOTIFICATION_ERROR_COMMON) is not null, "the message");
    }

    [Fact]
    public void A_doubtful_address_is_asked_about_and_a_link_that_is_too_old_says_so()
    {
        var mails = Directory.CreateTempSubdirectory();
        using var stage = new OnlineStage(
            level: 12, server: new TestServer(options: options => options with { MailFolder = mails.FullName }));
        stage.Tap("SettingsButton", LocText.SETTINGS_ACCOUNT, LocText.EMAIL_LOGIN);
        stage.Type("ann@gmaik.com");
        // The domain is one letter away from a well-known one, so a question comes up after
        // sending, and the second tap answers it with yes.
        stage.Tap(LocText.SEND_BUTTON, LocText.YES_BUTTON);
        // After 31 minutes the link counts as expired.
        stage.Skip(TimeSpan.FromMinutes(31));
        stage.RunUntilMenu();
        // Hands the link straight to the manager, without opening the mailbox in the game.
        stage.Get<DeepLinkManager>().TryHandleLink(stage.Get<TestMailbox>().LinkFor("ann@gmaik.com"), ignoreProcessedLinks: true);
        stage.RunUntil(() => stage.See(LocText.EMAIL_LOGIN_TEXT_EXPIRED) is not null, "the message");
        mails.Delete(recursive: true);
    }

    [Fact]
    public void A_window_closed_right_after_the_deletion_still_asks_for_consent_at_the_next_start()
    {
        using var stage = new OnlineStage(level: 12);
        stage.Get<LocalDataResetter>().WARNING_ResetAndQuit();
        // Restarts without first running the game until it quits, so whatever the reset does must
        // already be done when the call above returns.
        stage.RestartGame();
        Assert.False(File.Exists(new TokenFile(ServerAddress.None).Path));
        stage.RunUntil(() => stage.World.Find<GDPRDialog>() is not null, "the question of consent");
    }

    [Fact]
    public void Deleting_ends_the_account_and_the_program_but_spares_foreign_files()
    {
        using var stage = new OnlineStage(level: 12);
        // A file that the game didn't write, put into its own data folder, where a careless wipe
        // would take it along.
        string userId = stage.UserId, foreign = DataFolder.PathOf("letter.txt");
        File.WriteAllText(foreign, "mine");
        stage.Tap("SettingsButton", LocText.SETTINGS_ACCOUNT, LocText.DELETE_ACCOUNT);
        // The dialog makes the code that the player must copy, so it is read from there.
        stage.Type(stage.World.Find<DeleteAccountDialog>()!.VerificationCode);
        stage.Save("gallery/accounts/delete");
        stage.Tap(LocText.DELETE_ACCOUNT_FOREVER);
        stage.World.Find<ConfirmationDialog>()!.LeftButton.Click();
        stage.RunUntil(() => stage.World.QuitRequested, "the end");

        Assert.Null(stage.Server.Get<LocalServer.Accounts>().Find(userId));
        Assert.False(File.Exists(new TokenFile(ServerAddress.None).Path));
        // Asks a newly made service and not the instance that the stage has been using.
        Assert.False(new LocalStatsService().Stats.GDPR_Accepted);
        Assert.True(File.Exists(foreign));
    }
}
