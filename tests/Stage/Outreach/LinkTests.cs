/*
 * Sends links into a running game by launch address, activation, attribution data, push message or
 * second start, and checks what the player sees, what reaches the server and what lands in the
 * log. Most tests drive an OnlineStage, add TestPlayers on its server as friends, and restart the
 * game to let hours or days pass. The same link counts as a repeat for ten seconds, so the runs of
 * ten or eleven seconds between two links matter to the result. ExpectOneDialog closes what it has
 * checked, so a test can call it again for the next link.
 */
using DataMainServer.FriendInvitation;
using DataMainServer.Friends;
using Engine;
using Externals;
using Game;
using LocalServer.Tests;
using Zuvo.Localization;

namespace Tests.Stage;

public sealed class LinkTests
{
    /// <summary>
    /// Host and port are those of the stage's own server, so the link isn't refused as one of
    /// another server.
    /// </summary>
    private const string GiftLink = "http://127.0.0.1:5002/open?promocode=KALIMERA";

    [Fact]
    public void A_copied_invitation_brings_both_their_gift_once()
    {
        // Declared before the stage and therefore disposed after it, so it outlasts the game whose
        // opened addresses it collects.
        using var browser = new Browser();
        // The prepare callback fills this in while the stage is built, before anything below reads
        // it.
        TestPlayer host = null!;
        using var stage = new OnlineStage(coins: 500, prepare: (_, me) => host = me);
        stage.Get<DialogManager>().CreateDialog(SharingInviteDialog.Path);
        stage.Settle();
        stage.Line.FailNext<CreateFriendInvitationLinkReq>();
        // The first tap meets the failed request, the second asks again and gets the link, and the
        // letter then uses the link already there. That makes three taps but two requests.
        foreach (string way in (string[])[LocText.INVITE_BY_COPYING, LocText.INVITE_BY_COPYING, LocText.INVITE_BY_MAIL])
        {
            stage.Tap(way);
        }
        string link = stage.World.Input.Host.ClipboardText;
        // The link sits inside the address of the letter and is therefore escaped there. Exactly
        // one address was opened, since copying opens none.
        Assert.Contains(Uri.EscapeDataString(link), Assert.Single(browser.Opened).AbsoluteUri, StringComparison.Ordinal);
        Assert.Equal(2, stage.Line.Sent<CreateFriendInvitationLinkReq>().Count);
        // Without a mail program the whole letter is copied, so that it can be sent by other means.
        ZuvoUrlOpener.Opener = static _ => throw new InvalidOperationException("There is no mail program.");
        // The clipboard still holds the bare link from before, so it has to change and yet contain
        // that link.
        stage.Tap(LocText.INVITE_BY_MAIL);
        Assert.NotEqual(link, stage.World.Input.Host.ClipboardText);
        Assert.Contains(link, stage.World.Input.Host.ClipboardText, StringComparison.Ordinal);

        // The guest starts with 500 coins like the host, so that Claim can expect the same sum of
        // both.
        var guest = stage.Server.NewPlayer(coins: 500);
        stage.SwitchTo(guest);
        stage.RestartGame(launchUrl: link);
        Claim(guest);
        stage.World.Links.Activate(link);
        // For ten seconds it would pass for the same press.
        stage.Run(11);
        // This press is no longer a repeat by time, so the gift has to be withheld because the
        // guest has already had it.
        stage.World.Links.Activate(link);
        stage.ReenterMenu();
        Assert.Null(stage.World.Find<ClaimRewardsDialog>());

        stage.SwitchTo(host);
        Claim(host);

        // Expects the news of the friend first and the gift only after that is closed. The gift is
        // 1000 coins, so 500 become 1500; a gift paid twice would give 2500.
        void Claim(TestPlayer player)
        {
            stage.Await<InvitationFriendJoinedDialog>();
            stage.Press(Key.Escape);
            stage.Await<ClaimRewardsDialog>().ClaimButton.Click();
            stage.Settle();
            Assert.Equal(1500, player.Coins);
        }
    }

    [Fact]
    public void One_card_tells_of_all_who_came_by_the_link_and_are_still_friends()
    {
        // Assigned inside the prepare callback before the first call of Follow, which reads it.
        string link = "";
        using var stage = new OnlineStage(prepare: (server, me) =>
        {
            link = me.Call<CreateFriendInvitationLinkRes>(new CreateFriendInvitationLinkReq { ShouldGetRewards = false }).InvitationURL!;
            for (int i = 0; i < 8; i++) Follow(server);
            // This ninth guest ends the friendship at once, so the card has to speak of 8 and not
            // of 9.
            Follow(server).Send(new RemoveFriendReq { TargetUserId = me.Id });
        });
        stage.Await<InvitationFriendJoinedDialog>();
        Assert.NotNull(stage.See(Translator.T(LocKey.FRIEND_REQUESTS_ACCEPTED, 8)));
        stage.Save("gallery/competitions/friends-joined");
        stage.Press(Key.Escape);
        // Someone new comes after the card was closed, but is no friend any more when the menu
        // looks again. Neither he nor the eight already told of may bring up another card.
        Follow(stage.Server).Send(new RemoveFriendReq { TargetUserId = stage.UserId });
        stage.ReenterMenu();
        Assert.Null(stage.World.Find<InvitationFriendJoinedDialog>());

        // Takes the last part of the link's path as the invitation's id: a link that ends in
        // "/i/7" gives "7".
        TestPlayer Follow(TestServer server)
        {
            var guest = server.NewPlayer();
            guest.Call<ProcessFriendInviteV2Res>(new ProcessFriendInviteV2Req { InvitationId = link.Split('/')[^1] });
            return guest;
        }
    }

    [Fact]
    public void An_invitation_outlasts_the_terms_of_a_first_start()
    {
        using var stage = OnlineStage.FirstStart();
        var host = stage.Server.NewPlayer();
        // Activated while the terms are still open; the tap on OK comes later, so the game has to
        // keep the invitation until then.
        stage.World.Links.Activate(
            host.Call<CreateFriendInvitationLinkRes>(new CreateFriendInvitationLinkReq { ShouldGetRewards = true }).InvitationURL!);
        stage.Settle();
        stage.Tap(LocText.OK_BUTTON);
        stage.Await<InvitationFriendJoinedDialog>();
        stage.Press(Key.Escape);
        var gift = stage.Await<ClaimRewardsDialog>();
        // Read just before the claim, so that whatever a first start brings doesn't count and the
        // difference is the gift alone.
        long coins = stage.Account.Coins;
        gift.ClaimButton.Click();
        stage.Settle();
        Assert.Equal(coins + 1000, stage.Account.Coins);
        Assert.True(stage.Server.Get<LocalServer.Friendships>().AreFriends(host.Id, stage.UserId));
    }

    [Fact]
    public void An_invitation_outlives_a_lost_connection()
    {
        using var stage = new OnlineStage();
        var host = stage.Server.NewPlayer();
        string link = host.Call<CreateFriendInvitationLinkRes>(new CreateFriendInvitationLinkReq { ShouldGetRewards = true }).InvitationURL!;
        // The same id as in the web link, but handed over in the game's own scheme as a parameter.
        stage.World.Links.Activate("game://in?invitationid=" + link.Split('/')[^1]);
        // The game has sent it by now, but the server hasn't heard it.
        stage.Frames(1);
        stage.Line.Cut();
        stage.Run(5);
        // Whatever was sent before the cut is lost, so the friendship can come about only if the
        // game sends the invitation again after it has signed in.
        stage.Line.Mend();
        stage.RunUntilSignedIn();
        stage.Exchange();
        Assert.True(stage.Server.Get<LocalServer.Friendships>().AreFriends(host.Id, stage.UserId));
    }

    [Fact]
    public void A_short_link_waits_for_the_server_that_starts_beside_the_window()
    {
        using var stage = new OnlineStage();
        // Stands for a server whose address isn't known yet. The getter receives the unfinished
        // task, and SetResult completes it only after the link has been handed over.
        var listening = new TaskCompletionSource<Uri>();
        string? resolved = null;
        stage.Line.Cut();
        new RedirectLinkGetter(new ServerAddress(listening.Task)).Redirect(stage.Get<ServerAddress>().Web("i/7")!, url => resolved = url);
        stage.Settle();
        stage.Line.Mend();
        listening.SetResult(TestServer.Address);
        stage.Settle();
        // The short path i/7 has to come back as an address that carries the id as a parameter.
        Assert.EndsWith("invitationid=7", resolved, StringComparison.Ordinal);
    }

    /// <summary>Codes and invitations hold on the server that has given them.</summary>
    [Theory]
    [InlineData("http://127.0.0.1:5002/open?promocode=KALIMERA", true), InlineData("http://localhost:5002/open?promocode=KALIMERA", true)]
    [InlineData("game://gift?promocode=KALIMERA", true)]
    [InlineData("http://127.0.0.1:5003/open?logincode=SECRET", false), InlineData("https://hanna.example/open?logincode=SECRET", false)]
    public void A_visited_server_hears_of_no_link_of_another(string link, bool isTold)
    {
        using var stage = new OnlineStage { IsVisit = true };
        stage.RestartGame(launchUrl: link);
        if (!isTold) stage.RunUntil(() => stage.See(Translator.T(LocKey.LINK_OF_ANOTHER_SERVER, new Uri(link).Authority)) is not null, "refusal");
        stage.Run(1);
        // Host and outcome together give every row a picture of its own, even the two rows on
        // 127.0.0.1.
        stage.Save($"gallery/outreach/link-{new Uri(link).Host}-{isTold}");
        stage.RunUntilMenu();
        Assert.Equal(isTold, stage.World.Find<PromoCodeDialog>() is not null);
        // Holds for the refused rows too: their login code may not be sent to the server being
        // visited.
        Assert.Empty(stage.Line.Sent<DataMainServer.AuthEmail.ProcessLoginLinkCodeReq>());
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void An_invitation_to_a_server_that_the_game_does_not_know_is_not_swallowed()
    {
        using var stage = new OnlineStage();
        // The path looks like an invitation of the game's own server, but the host is foreign, so
        // the player has to be told instead of seeing nothing happen.
        stage.World.Links.Activate("https://hanna.example/i/7");
        stage.RunUntil(() => stage.See(Translator.T(LocKey.LINK_OF_ANOTHER_SERVER, "hanna.example")) is not null, "refusal");
    }

    [Fact]
    public void A_gift_link_opens_one_dialog_however_it_comes()
    {
        using var stage = new OnlineStage();
        stage.Get<GameLauncher>().LaunchPlayerVsAI();
        // Waits until the table has faded in, so that the link arrives in the middle of a game,
        // where its dialog has to wait for the menu.
        stage.RunUntil(() => stage.Scene == "Game" && !TransitionBase.IsFading(stage.World), "table");
        stage.World.Links.Activate(GiftLink);
        stage.ReenterMenu();
        ExpectOneDialog(stage, "KALIMERA");

        // Listed when the menu looks, and announced a frame later.
        stage.World.Links.Activate(GiftLink);
        // Calls by hand what reads the listed links and then listens for new ones. The link is met
        // both ways here and may still open only one dialog.
        stage.Get<PromoCodeDeeplinkHandler>().ConsumeUrlsAndSubscribe(stage.Get<StartSequence>());
        ExpectOneDialog(stage, "KALIMERA");

        // A phone's services each repeat it.
        File.WriteAllText(DataFolder.PathOf("remote-config.json"), """{ "PhoneServices": true }""");
        // The file has to be written before this restart, so that the new start finds the phone
        // services switched on.
        stage.RestartGame(launchUrl: GiftLink);
        ExpectOneDialog(stage, "KALIMERA");
    }

    [Fact]
    public void Attribution_data_bring_their_gift_once_and_no_login_code_into_the_log()
    {
        using var stage = new OnlineStage();
        File.WriteAllText(DataFolder.PathOf("remote-config.json"), """{ "PhoneServices": true }""");
        // The last parameter unescapes to logincode=SECRET, a login code hidden in the value of
        // another parameter.
        stage.RestartGame(launchUrl: "game://in?deep_link_value=promocode1&code=KALIMERA&x=logincode%3DSECRET");
        ExpectOneDialog(stage, "KALIMERA");
        // Shows that the attribution really went through the log; otherwise the search for SECRET
        // at the end would prove nothing.
        Assert.Single(stage.Log, line => line.Text.Contains("onAppOpenAttribution: ", StringComparison.Ordinal));

        // For ten seconds, the same deep link value would pass for the same link.
        stage.Run(10);
        var attribution = stage.Get<AppsFlyerIntegration>();
        // One text that isn't JSON, one array and one null: none is an object with keys, so no
        // link may come of them, and none may throw.
        foreach (string rubbish in (string[])["logincode=SECRET", "[1]", "null"]) attribution.onAppOpenAttribution(rubbish);
        Assert.Empty(stage.Get<DeepLinkManager>().UnconsumedLinks);
        // The deep link value is the same as before and only the code differs. The boolean among
        // the strings has to be put up with.
        attribution.onAppOpenAttribution("""{ "deep_link_value": "promocode1", "code": "YASSOU", "is_deferred": false }""");
        ExpectOneDialog(stage, "YASSOU");
        Assert.DoesNotContain(stage.Log, line => line.Text.Contains("SECRET", StringComparison.Ordinal));
    }

    [Fact]
    public void Who_comes_back_is_greeted_with_a_gift_that_stays_and_then_asked_for_a_photo()
    {
        using var stage = WithReturnGifts();
        // Cleared before the restart, so that no earlier record of these two dialogs decides
        // whether the photo is asked for.
        ZuvoPlayerPrefs.DeleteKey(UploadPhotoAvatarPromoDialog.Key);
        ZuvoPlayerPrefs.DeleteKey(SaveYourProgressPromoDialog.Key);
        stage.RestartGame(TimeSpan.FromDays(8));
        stage.RunUntil(() => stage.See("We kept your seat!") is not null, "toast");
        // The toast comes first and alone; the gift's dialog is created only afterwards.
        Assert.Equal(0, stage.Get<DialogManager>().CreatedDialogCount);
        var gift = stage.Await<PromoCodeDialog>();
        stage.Run(60);
        Assert.Equal("NOSTOS", gift.CodeInput.Text);
        stage.Press(Key.Escape);
        stage.Settle();
        // Closing the gift may not bring up the next dialog in the same visit to the menu. The
        // photo is asked for on the next one.
        Assert.Equal(0, stage.Get<DialogManager>().CreatedDialogCount);
        stage.ReenterMenu();
        stage.Await<UploadPhotoAvatarPromoDialog>();
    }

    [Fact]
    public void No_photo_is_asked_for_before_the_gift_of_the_day()
    {
        using var stage = new OnlineStage(level: 5, prepareDevice: static _ =>
        {
            // Both keys go before the game starts on this device, so the gift of the day and the
            // photo are both due and their order is put to the test.
            ZuvoPlayerPrefs.DeleteKey(UploadPhotoAvatarPromoDialog.Key);
            ZuvoPlayerPrefs.DeleteKey(ReturningPlayer.WelcomeHistory);
        });
        stage.Await<WelcomeBonusDialog>();
        stage.Press(Key.Escape);
        stage.ReenterMenu();
        stage.Await<UploadPhotoAvatarPromoDialog>();
    }

    [Fact]
    public void Of_what_a_friend_has_written_while_one_was_away_the_last_is_told()
    {
        using var stage = WithReturnGifts();
        string player = stage.UserId;
        // Falls in the middle of the two hours that the restart skips, so all six messages arrive
        // while the player is away.
        stage.Server.After(TimeSpan.FromHours(1), () => stage.Server.Do<LocalServer.PushMessages>(messages =>
        {
            for (int i = 0; i < 6; i++)
            {
                messages.Send(player, "Ben", $"Word {i}", new() { ["pn_ocwuid"] = "ben" });
            }
        }));
        stage.RestartGame(TimeSpan.FromHours(2));
        HashSet<string> told = [];
        // Looks every 0.1 seconds for 30 seconds, since a toast goes away by itself. The set folds
        // repeated sightings of one text into one entry, so Word 0 to Word 4 would show up as
        // extra entries.
        for (int i = 0; i < 300; i++)
        {
            stage.Run(0.1);
            if (stage.World.Find<InGameNotificationBase>() is { } toast) told.Add(toast.NormalNotificationText.Shown);
        }
        Assert.Equal(["Ben · Word 5"], told);
    }

    [Fact]
    public void Whichever_device_the_player_takes_up_tells_him_a_message_and_no_other_tells_it_again()
    {
        using var stage = WithReturnGifts();
        // Built from the id and token of the player already signed in, so both devices belong to
        // one account.
        var player = new TestPlayer(stage.Server, stage.UserId, stage.Get<AuthenticationManager>().AuthenticatedToken!);
        stage.SwitchTo(player, "laptop", _ => stage.Server.Do<LocalServer.PushMessages>(messages => messages.Send(player.Id, "Ben", "Hello")));
        stage.RunUntil(() => stage.See("Ben · Hello") is not null, "toast");
        stage.SwitchTo(player, "desktop");
        // Looks at every step of the ten seconds and not only at the end, when a toast might have
        // come and gone.
        for (int i = 0; i < 100; i++)
        {
            stage.Run(0.1);
            Assert.Null(stage.See("Ben · Hello"));
        }
    }

    [Fact]
    public void What_the_server_says_of_an_evening_away_is_said_in_the_language_of_the_moment()
    {
        using var stage = WithReturnGifts();
        string player = stage.UserId;
        // The server passes the keys of the texts and the name, not a finished sentence, which is
        // why the game can still choose the language.
        stage.Server.After(TimeSpan.FromHours(1), () => stage.Server.Do<LocalServer.PushMessages>(messages => messages.Tell(
            player, "FRIEND_REQUEST_ACCEPT_TITLE", "MAINSERVER_PUSHNOTIFICATION_FRIEND_REQUEST", ["דנה"])));
        stage.RestartGame(TimeSpan.FromHours(2));
        // Out of focus the toast is held back. The language changes in that time, so the words
        // have to be put together when the toast is shown, not when the message arrives.
        stage.World.Focus(false);
        stage.Run(2);
        Stage.Speak("de");
        stage.World.Focus(true);

        // The name doesn't turn the sentence round.
        const string Toast = "Freundschaftsanfrage · \u2068\u2068דנה\u2069 möchte mit dir befreundet sein.\u2069";
        // U+2068 and U+2069 open and close a directional isolate. The inner pair holds the
        // right-to-left name and the outer pair the whole sentence.
        stage.RunUntil(() => stage.See(Toast) is not null, "toast");
        stage.Settle();
        stage.Save("gallery/outreach/push-name");
    }

    [Fact]
    public void A_push_message_shows_once_the_player_looks_and_brings_its_code()
    {
        using var stage = WithReturnGifts();
        string player = stage.UserId;
        stage.Server.After(TimeSpan.FromHours(1), () => stage.Server.Do<LocalServer.PushMessages>(
            messages => messages.Tell(player, "A word", "Click here: your code is {0}.", ["NOSTOS"], new() { ["promocode"] = "NOSTOS" })));
        stage.RestartGame(TimeSpan.FromHours(2));
        stage.World.Focus(false);
        // Longer than a toast stays on the screen, so one shown to nobody would be gone by the
        // time the focus returns.
        stage.Run(12);
        stage.World.Focus(true);

        const string Toast = "A word · Click here: your code is NOSTOS.";
        stage.RunUntil(() => stage.See(Toast) is not null, "toast");
        stage.Settle();
        stage.Save("gallery/outreach/push");
        // The tap has to do two things: take the toast away and open the dialog with the code that
        // came along as data.
        stage.Tap(Toast);
        Assert.Null(stage.See(Toast));
        ExpectOneDialog(stage, "NOSTOS");

        // A feature that asks later still hears of it, at once; one that asks for something else waits.
        List<string> heard = [];
        var (history, asker) = (stage.Get<FirebasePushNotificationHelper>(), stage.World.Find<AdvertPanel>()!.SceneObject);
        // The code has already been used by the dialog, yet the history still hands it to a later
        // asker. Nothing has come for "other", so its callback stays silent.
        foreach (string key in (string[])["promocode", "other"]) history.HandleLastFromHistoryOrNextToCome(key, heard.Add, asker);
        Assert.Equal(["NOSTOS"], heard);
    }

    /// <summary>
    /// Gives a player of level 5 on a server that sends return gifts, ready for a restart after
    /// some time away. The caller disposes the stage.
    /// </summary>
    private static OnlineStage WithReturnGifts()
    {
        var stage = new OnlineStage(level: 5, server: new TestServer(options: options => options with { SendsReturnGifts = true }));
        stage.Skip(TimeSpan.FromSeconds(13));
        stage.Exchange();
        return stage;
    }

    [Fact]
    public void Rubbish_is_logged_and_login_codes_never_are()
    {
        using var stage = new OnlineStage();
        var links = stage.Get<DeepLinkManager>();
        // Counted beforehand, because the start of the game may have made such requests itself;
        // only the difference matters.
        int requests = stage.Line.WebRequests.Count(request => request.Method == HttpMethod.Head);
        foreach (string rubbish in (string[])["no link?logincode=SECRET", "/etc/passwd"]) stage.World.Links.Activate(rubbish);
        Assert.Equal(2, stage.Errors.Count(error => error.Contains("Failed to parse url", StringComparison.Ordinal)));
        Assert.Empty(links.UnconsumedLinks);

        // Names a host but neither a web scheme nor a parameter. Like the links below, it may not
        // cause a HEAD request.
        stage.World.Links.Activate("ftp://127.0.0.1/short");
        stage.World.Links.Activate("game://in?a=1&emaillogincode=SECRET");
        // %63 is the letter c, so the name reads logincode once it is unescaped. A search of the
        // raw text would miss it.
        stage.World.Links.Activate("game://in?login%63ode=SECRET");
        // Here the code lies one level deeper, in an escaped link that is itself the value of a
        // parameter.
        stage.World.Links.Activate("game://in?link=" + Uri.EscapeDataString("game://in?x=1&logincode=SECRET"));
        links.TryHandleAppsflyerLink(new Dictionary<string, object?> { ["logincode"] = "SECRET", ["link"] = "game://in?logincode=SECRET" });
        stage.Exchange();
        Assert.DoesNotContain(stage.Log, line => line.Text.Contains("SECRET", StringComparison.Ordinal));
        Assert.Equal(requests, stage.Line.WebRequests.Count(request => request.Method == HttpMethod.Head));
    }

    [Fact]
    public void One_shared_parameter_makes_a_duplicate_for_ten_seconds()
    {
        using var stage = new Stage();
        var links = new DeepLinkManager(new RedirectLinkGetter(ServerAddress.None), ServerAddress.None);
        var clock = new SteppedTime { Now = TestServer.UsualStart };
        // The clock is static and shared with other tests, so the finally block has to put the
        // system's clock back even when a link throws.
        TimeGetter.Source = clock;
        try
        {
            links.TryHandleLink("game://a?promocode=X", ignoreProcessedLinks: false);
            // Dropped as a repeat of the first link, though host and other parameter differ: the
            // plus signs stand for spaces, and the code without them is X again.
            links.TryHandleLink("game://b?from=y&promocode=+X+", ignoreProcessedLinks: false);
            // Kept within the ten seconds, because this flag lets a link through that has already
            // been processed.
            links.TryHandleLink("game://c?promocode=X", ignoreProcessedLinks: true);
            clock.Now += TimeSpan.FromSeconds(11);
            // Eleven seconds on, the same code is new again, so d is kept without the flag.
            links.TryHandleLink("game://d?promocode=X", ignoreProcessedLinks: false);
            links.TryHandleAppsflyerLink(new Dictionary<string, object?> { ["deep_link_value"] = "promocode1", ["code"] = "Y" });
        }
        finally
        {
            TimeGetter.Source = TimeProvider.System;
        }
        // The link made from attribution data has the host "deeplink", since a dictionary brings
        // none of its own.
        Assert.Equal(["a X", "c X", "d X", "deeplink Y"], links.UnconsumedLinks.Select(
            link => DeepLinkParsers.PromoCode.TryParseValue(link, out string? code) ? $"{link.Url.Host} {code}" : ""));
    }

    [Fact]
    public async Task A_second_start_hands_its_link_to_the_game_on_the_same_folder()
    {
        // A new random folder, so that no other running game or test can be listening on it.
        string folder = Path.Combine(Path.GetTempPath(), Guid.NewGuid().ToString());
        var heard = System.Threading.Channels.Channel.CreateUnbounded<string>();
        using var door = new LinkDoor(folder, link => heard.Writer.TryWrite(link));
        // Nobody listens on the other folder. The false tells a second start that there is no game
        // to hand its link to.
        Assert.False(LinkDoor.TryHandOver(folder + "-other", GiftLink));
        // A letter outside ASCII and an empty text have to arrive unchanged too.
        foreach (string link in (string[])[GiftLink, "game://ü", ""])
        {
            Assert.True(LinkDoor.TryHandOver(folder, link));
            // Reads one link before the next is handed over, so each is matched with its own. The
            // limit makes a lost link fail the test instead of hanging it.
            Assert.Equal(link, await heard.Reader.ReadAsync().AsTask().WaitAsync(TimeSpan.FromMinutes(1)));
        }
    }

    private static void ExpectOneDialog(OnlineStage stage, string code)
    {
        // Awaits the dialog, compares its code and closes it. The two seconds that follow give a
        // second dialog time to appear, and the empty list shows that the link was used up and
        // can't open one later.
        Assert.Equal(code, stage.Await<PromoCodeDialog>().CodeInput.Text);
        stage.Get<DialogManager>().ForemostDialog!.CloseDialog();
        stage.Run(2);
        Assert.Null(stage.World.Find<PromoCodeDialog>());
        Assert.Empty(stage.Get<DeepLinkManager>().UnconsumedLinks);
    }
}
