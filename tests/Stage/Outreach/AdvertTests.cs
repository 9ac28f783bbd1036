/*
 * Checks adverts from the request to the reward: rewarded ones, those between games, the offer to
 * be rid of them, and the catalogue they come from. Rewarded tests ask through Ask, whose two
 * callbacks write "watched" or "cancelled" into a shared list; the content and length of that list
 * prove that an outcome was reported once and at the right time. A clip has to be loaded before it
 * can be shown, so many tests wait for it first. Restarts with other settings switch the pacing or
 * the phone's services.
 */
using Engine;
using Externals;
using Game;
using LocalServer.Tests;
using Tests.Stage.RewardGames;
using Zuvo.Localization;

namespace Tests.Stage;

public sealed class AdvertTests
{
    /// <summary>
    /// The outcomes in the order in which they were reported. xUnit makes a new instance for each
    /// test, so it starts empty.
    /// </summary>
    private readonly List<string> told = [];

    [Fact]
    public void A_rewarded_advert_is_paused_by_the_question_and_pays_once()
    {
        using var browser = new Browser();
        using var stage = new OnlineStage();
        // The loop that follows marks adverts as shown until "cube" is next, so the test does not
        // depend on where the catalogue begins.
        var adverts = stage.Get<ZuvoAdDataFetcher>();
        while (adverts.GetAdToShow()!.Id != "cube") adverts.RegisterAdShown();
        stage.Await(adverts.IsLoaded);
        Ask(stage);
        var advert = stage.AwaitAdvert();
        Assert.Null(stage.See("Action"));

        stage.Press(Key.Escape);
        // The frame at which the question stopped the clip. Six seconds behind the question and
        // one second with the world paused may together move it by at most five frames.
        int frame = advert.Player.Frame;
        // Longer than the clip.
        stage.Run(6);
        stage.Touch(LocText.RESUME_BUTTON);
        stage.World.Pause(true);
        stage.Run(1);
        Assert.InRange(advert.Player.Frame, frame, frame + 5);
        stage.World.Pause(false);

        stage.RunUntil(() => advert.WatchedAllAd, "last frame");
        stage.Run(1);
        // The clip has been seen to its end, but this press does not pay yet: the list is still
        // empty after the link and another 3.2 seconds.
        stage.Press(Key.Escape);
        stage.Tap("Learn more");
        // The opened address is asked of the test's own server, which proves that the link leads
        // to an existing page.
        Assert.Equal(200, stage.Server.Web(Assert.Single(browser.Opened).AbsolutePath).Status);
        stage.Run(3.2);
        Assert.Empty(told);
        // Two presses in a row on the way out, and still the reward may be reported only once.
        stage.Press(Key.Escape);
        stage.Press(Key.Escape);
        stage.Settle();
        Assert.Equal(["watched"], told);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void One_that_is_given_up_or_closed_from_outside_pays_nothing_and_none_repeats_before_all_were_shown()
    {
        using var stage = new OnlineStage();
        HashSet<string> titles = [];
        for (int i = 0; i < 3; i++)
        {
            // The third request comes after a restart, so what was already shown has to be
            // remembered beyond a single run.
            if (i == 2) stage.RestartWith("{}");
            stage.AwaitClip();
            Ask(stage);
            titles.Add(stage.AwaitAdvert().Title.Text);
            // The first is closed by the dialog manager, the others by the player's own way of
            // giving up. Both have to end as cancelled.
            if (i == 0) stage.Get<DialogManager>().ForemostDialog!.CloseDialog();
            else stage.GiveUpAdvert();
            stage.Settle();
        }
        Assert.Equal(["cancelled", "cancelled", "cancelled"], told);
        // Three different titles in three requests mean that none was repeated.
        Assert.Equal(3, titles.Count);
    }

    [Fact]
    public void With_the_line_cut_the_reward_waits_for_the_next_sign_in()
    {
        using var stage = new OnlineStage();
        Ask(stage);
        var advert = stage.AwaitAdvert();
        stage.Line.Cut();
        stage.RunUntil(() => !stage.IsSignedIn, "loss of the line");
        // Close ends the advert as watched, unlike closing its dialog from outside. The sign-in is
        // already lost at this point, so the outcome has to be held back.
        advert.Close();
        stage.Settle();
        // Neither outcome may be reported yet; a "cancelled" here would cost the player his
        // reward.
        Assert.Empty(told);
        stage.Line.Mend();
        stage.RunUntilSignedIn();
        stage.Exchange();
        Assert.Equal(["watched"], told);
    }

    [Theory]
    [InlineData("*.json")]
    [InlineData("*.clip")]
    public void While_files_are_missing_the_wait_can_be_cancelled_and_ends_when_they_are_back(string files)
    {
        using var assets = new ChangedAssets();
        var server = new TestServer(options: assets.Use);
        string[] missing = Directory.GetFiles(Path.Combine(server.Options.Assets, "server", "adverts"), files);
        // The files are moved away before the stage starts, so the game cannot have loaded any of
        // them. The list is kept, as the same names are needed to bring them back.
        foreach (string file in missing) File.Move(file, file + ".away");
        using var stage = new OnlineStage(server: server);

        Ask(stage);
        stage.Await<WaitForAdDialog>();
        stage.Save("gallery/outreach/wait");
        stage.Press(Key.Escape);
        stage.Settle();
        Assert.Equal(["cancelled"], told);

        // The second request is made while the files are still away, so it begins with the wait
        // and must go on by itself once they return.
        Ask(stage);
        stage.Await<WaitForAdDialog>();
        foreach (string file in missing) File.Move(file + ".away", file);
        stage.WatchAdvert();
        Assert.Equal(["cancelled", "watched"], told);
    }

    [Fact]
    public void A_damaged_catalogue_leaves_the_last_good_one_and_a_damaged_clip_counts_as_watched()
    {
        using var assets = new ChangedAssets();
        var server = new TestServer(options: assets.Use);
        // Done before the stage starts, so no good clip reaches the game. The catalogue stays
        // intact until the first start has read it.
        foreach (string clip in Directory.GetFiles(Path.Combine(server.Options.Assets, "server", "adverts"), "*.clip"))
            File.WriteAllText(clip, """{ "width": 9, "height": 9, "rate": 60, "frames": 360, "painting": "../cube" }""");
        using var stage = new OnlineStage(server: server);
        stage.AwaitClip();

        // Replaces the catalogue with something that is not JSON. The clip awaited after the
        // restart can then only come from the catalogue that was kept.
        assets.Write("adverts/backgammon_v2.json", "<html>");
        stage.RestartWith("{}");
        stage.AwaitClip();
        Ask(stage);
        stage.Run(2);
        stage.Press(Key.Escape);
        Assert.NotNull(stage.World.Find<ConfirmationDialog>());
        // The player is being asked whether to give up when the damaged clip ends; the question
        // must vanish with it, and the outcome is "watched".
        stage.Run(4);
        Assert.Equal(["watched"], told);
        Assert.Null(stage.World.Find<ConfirmationDialog>());
        // "<html>" does not contain this word, so finding it shows that the bad answer did not
        // overwrite the stored catalogue.
        Assert.Contains("localizations", ZuvoPlayerPrefs.GetString("LastDownloadedAdData_V2"), StringComparison.Ordinal);
    }

    [Fact]
    public void As_shipped_no_game_earns_an_interstitial()
    {
        using var stage = new OnlineStage(level: 40);
        var pacing = stage.Get<AdInterstitialShowCoordinator>();
        // Ten started games would be ample if games counted, so what keeps the adverts away is the
        // shipped setting and not a lack of play.
        for (int game = 0; game < 10; game++) pacing.HandleNewGameStarted();
        stage.AwaitClip();
        for (int back = 0; back < 3; back++)
        {
            stage.ReenterMenu();
            Assert.Null(stage.World.Find<ZuvoVideoAdDialog>());
        }
        Assert.False(pacing.ShouldShow());
    }

    [Fact]
    public void With_the_built_in_table_every_third_return_shows_an_interstitial_and_the_menu_goes_on()
    {
        using var stage = new OnlineStage(level: 40);
        // With null in place of the configuration the game falls back on its built-in table.
        stage.RestartWith("""{ "AdInterstitialConfig": null }""");
        stage.AwaitClip();
        stage.Get<GameLauncher>().LaunchPlayerVsAI();
        // The returns are counted only after a game has earned its advert, so the loop must not
        // begin before the stored counter shows it.
        stage.RunUntil(() => stage.Get<LocalStatsService>().Stats.ShowAdEventAcc == 2, "a counted game", seconds: 30);

        for (int back = 1; back <= 3; back++)
        {
            stage.ReenterMenu();
            Assert.Equal(back == 3, stage.World.Find<ZuvoVideoAdDialog>() is not null);
        }
        // Showing one uses up what had been earned, so the next is not due at once.
        Assert.False(stage.Get<AdInterstitialShowCoordinator>().ShouldShow());
        // Queued behind the advert in the menu's start sequence. It may run only when the advert
        // has been closed, which the empty list and then the single entry prove.
        stage.Get<StartSequence>().AddAction(() => told.Add("went on"));
        stage.Tap("FastForward");
        // The way out is open, and nobody has taken it.
        stage.Run(4.2);
        Assert.Empty(told);
        stage.Tap("CloseAdvert");
        stage.RunUntil(() => told.Count == 1, "the rest of the menu's queue");
    }

    [Fact]
    public void The_offer_to_remove_adverts_comes_twice_in_a_run_and_rests_once_it_is_well_known()
    {
        using var stage = new Stage();
        // The total is static and outlasts each new offer. From 13 on, the first launch shows it
        // twice, the next eight not at all, and the tenth twice again.
        NoMoreAdsOffer.NoMorAdsTotalShowCount = 13;
        Assert.Equal(["x.x..", .. Enumerable.Repeat(".....", 8), "x.x.."], Enumerable.Range(0, 10).Select(_ => Launch()).ToList());

        // A new offer stands for a new run of the game. Its five occasions become five characters,
        // x where it was shown: "x.x.." means the first and the third.
        static string Launch()
        {
            var offer = new NoMoreAdsOffer();
            return string.Concat(Enumerable.Range(0, 5).Select(_ =>
            {
                if (!offer.ShouldShow()) return '.';
                offer.IncrementShowCount();
                return 'x';
            }));
        }
    }

    [Fact]
    public void On_a_phone_the_consent_form_comes_first_and_the_network_plays()
    {
        using var stage = new OnlineStage();
        // The setting is written to the data folder first, because the restarted game reads it on
        // its way up.
        File.WriteAllText(DataFolder.PathOf("remote-config.json"), """{ "PhoneServices": true }""");
        stage.RestartGame();
        stage.RunUntil(() => stage.Scene == "MainMenu" && stage.Get<AdManagerAdmob>().ShouldRequestAdGDPRConsent, "a waiting form", 30);
        Ask(stage);
        stage.RunUntil(() => stage.See(LocText.AD_CONSENT_DECLINE) is not null, "form");
        // The form has to come before the wait for an advert, not on top of it.
        Assert.Null(stage.World.Find<WaitForAdDialog>());
        stage.Settle();
        stage.Save("gallery/outreach/consent");

        stage.AwaitClip();
        stage.Tap(LocText.AD_CONSENT_DECLINE);
        stage.WatchAdvert();
        Assert.Equal(["watched"], told);
        // The refusal must reach the network's request: the advert still plays and pays, but is
        // not personalised.
        Assert.Contains(stage.Log, line => line.Text.Contains("Rewarded, not personalised", StringComparison.Ordinal));
        Assert.Contains(stage.Log, line => line.Text.EndsWith("SendEvent RewardedAdComplete", StringComparison.Ordinal));
    }

    [Fact]
    public void On_a_phone_the_networks_interstitial_takes_its_first_occasion_and_the_offer_follows()
    {
        using var stage = new OnlineStage(level: 40);
        stage.RestartWith("""{ "PhoneServices": true, "AdInterstitialConfig": null }""");
        // The consent is settled before anything is loaded, so that no form stands in the way when
        // the menu is entered again.
        stage.World.Find<AdGdprConsentRequesterAdmob>()!.ForceAskNowIfNeeded(static () => { });
        stage.Tap(LocText.AD_CONSENT_ALLOW);
        stage.AwaitClip();
        stage.Get<AdInterstitialHelper>().TryLoadAd();
        stage.RunUntil(stage.Get<InterstitialAdController>().IsLoaded, "the network's advert");

        // One return is enough here, whereas without the phone's services the third one shows the
        // advert.
        stage.ReenterMenu();
        var advert = stage.AwaitAdvert();
        // The game is silent while the network's advert plays, and the volume has to be back as
        // soon as Close returns, with no frame in between.
        Assert.Equal(0, AudioOutput.Current.Volume);
        advert.Close();
        Assert.Equal(1, AudioOutput.Current.Volume);
        stage.Await<NoMoreAdsOfferDialog>();
        var stats = stage.Get<LocalStatsService>().Stats;
        Assert.Equal((1, 1), (stats.InterstitialAdsShowAttempts, stats.InterstitialAdsShowCompletes));
    }

    /// <summary>
    /// The feature's dialog is given by its type, because the click has to open it inside the game
    /// and leave the browser alone.
    /// </summary>
    [Theory]
    [InlineData("collections", typeof(CollectionsDialog)), InlineData("giftboxes", typeof(GiftboxChancesDialog))]
    [InlineData("voyage", typeof(BattlePassInfoDialog))]
    public void An_advert_for_a_feature_leads_there_and_counts_as_watched(string id, Type feature)
    {
        using var browser = new Browser();
        using var stage = PassStage.InSeason();
        var adverts = stage.Get<ZuvoAdDataFetcher>();
        stage.AwaitClip();
        while (adverts.GetAdToShow()!.Id != id) adverts.RegisterAdShown();
        stage.Await(adverts.IsLoaded);
        Ask(stage);
        var advert = stage.AwaitAdvert();
        // Jumps to the end of the clip instead of playing it; the advert notices this in the
        // frames that follow.
        advert.Player.Frame = advert.Player.FrameCount;
        stage.RunUntil(() => advert.WatchedAllAd, "last frame");
        stage.Settle();

        stage.Tap(advert.ClickAdButton.Text);
        stage.RunUntil(() => told.Count > 0, "the reward");
        stage.Settle();
        Assert.Equal(["watched"], told);
        // The advert's own dialog must be gone, so the feature's is the only one left.
        var shown = Assert.Single(stage.Get<DialogManager>().ActiveDialogs);
        Assert.Contains(shown.SceneObject.GetComponentsInChildren<ZuvoBehaviour>(), feature.IsInstanceOfType);
        Assert.Empty(browser.Opened);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Adverts_follow_the_players_language()
    {
        using var stage = new OnlineStage();
        var adverts = stage.Get<ZuvoAdDataFetcher>();
        stage.AwaitClip();
        Stage.Speak(SupportedLanguages.German);
        // The change of language needs a fresh clip, so the wait is repeated before the title is
        // read.
        stage.AwaitClip();
        var next = adverts.GetAdToShow()!;
        Assert.Equal(next.Localizations![SupportedLanguages.German]!.Title, next.Title);
    }

    [Fact]
    public void A_language_replaces_only_the_texts_that_it_has()
    {
        using var stage = new Stage();
        // The German part has a title but an empty subtitle, so "Würfel" replaces "Cube" while
        // "Double" stays. The entry has no id, so the name of its video serves as one, and the
        // root is put before it for the address.
        const string Json = """
            { "ads": [{ "video": "a.clip", "title": "Cube", "subtitle": "Double",
                        "localizations": { "de": { "title": "Würfel", "subtitle": "" } } }] }
            """;
        var ad = Assert.Single(AdCatalogue.Read(Json, "root/", "de")!.Ads);
        Assert.Equal(("a.clip", "Würfel", "Double", "root/a.clip"), (ad.Id, ad.Title, ad.Subtitle, ad.VideoUrl));
    }

    /// <summary>
    /// Exactly one of the two callbacks should run for a request, so the list grows by one entry
    /// each time.
    /// </summary>
    private void Ask(OnlineStage stage) =>
        stage.Get<WaitForAdManager>().Show("Test", () => told.Add("watched"), () => told.Add("cancelled"));
}
