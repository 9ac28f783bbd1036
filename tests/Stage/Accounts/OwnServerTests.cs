using DataMainServer.Matchmaking;
using Engine;
using Externals;
using Game;
using LocalServer.Tests;
using Zuvo.Localization;

namespace Tests.Stage;

/// <summary>The server runs in the game's own process, and knows more of it than others do.</summary>
public sealed class OwnServerTests
{
    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_game_that_has_lost_its_tokens_finds_its_player_unless_he_wanted_to_be_forgotten(bool isForgotten)
    {
        using var stage = new OnlineStage();
        // A friend who came first.
        stage.Server.NewPlayer();
        stage.Nearby = new Nearby(stage.Server);
        stage.RestartGame();
        stage.RunUntilMenu();
        string me = stage.UserId;
        if (isForgotten) stage.Nearby.NotePlayer(null);

        foreach (string file in Directory.GetFiles(DataFolder.Path, "tokens*")) File.WriteAllBytes(file, [7, 255, 1]);
        stage.RestartGame();
        stage.RunUntilSignedIn();
        Assert.Equal(!isForgotten, stage.UserId == me);
    }

    /// <summary>The game once took the account of whoever had come a moment before, whose search for a game then ended without a word.</summary>
    [Fact]
    public void Who_starts_the_game_for_the_first_time_is_nobody_who_was_at_his_server_before()
    {
        var server = new TestServer();
        var other = server.NewPlayer();
        server.Search(other);
        using var stage = OnlineStage.FirstStart(server, nearby: new Nearby(server));
        stage.RunUntilSignedIn();
        Assert.NotEqual(other.Id, stage.UserId);
        other.WaitFor<MatchFoundEvt>();
    }

    [Fact]
    public void While_its_server_cannot_start_the_player_reads_why_and_then_it_goes_on()
    {
        var address = new TaskCompletionSource<Uri>();
        using var stage = OnlineStage.FirstStart(address: address.Task, nearby: new Nearby(null) { Trouble = "The disk is full." });
        stage.Tap(LocText.OK_BUTTON);
        stage.RunUntil(() => stage.See("The disk is full.") is not null, "reason", 20);
        stage.Keep("own-server-cannot-start");
        address.SetResult(TestServer.Address);
        stage.RunUntilSignedIn();
    }

    [Fact]
    public void What_leads_to_other_computers_says_that_the_server_is_on_this_one_and_no_mail_is_offered_that_cannot_be_read()
    {
        using var stage = new OnlineStage(level: 12);
        foreach (string path in (string[])[SharingInviteDialog.Path, SaveYourProgressPromoDialog.Path, TicketAuthGeneratorDialog.Path])
        {
            var dialog = stage.Get<DialogManager>().CreateDialog(path)!;
            stage.Settle();
            stage.Save($"gallery/own-server/{Path.GetFileName(path)}");
            Assert.NotNull(stage.See(LocText.SERVER_ON_THIS_COMPUTER));
            dialog.CloseDialog();
            stage.Settle();
        }
        Assert.NotNull(stage.See("SaveProgressButton"));
        stage.IsVisit = true;
        stage.RestartGame();
        stage.RunUntilMenu();
        Assert.Null(stage.See("SaveProgressButton"));
    }

    /// <summary>
    /// All that any server said once lay in one file: one filled it, read on the next what friends wrote there, and seated the player at its own table.
    /// </summary>
    [Fact]
    public void A_visit_to_another_server_leaves_nothing_at_home_and_takes_only_the_players_choices_along()
    {
        using var stage = new OnlineStage();
        string me = stage.UserId, token = stage.Get<PushMessaging>().GetToken(), home = DataFolder.PathOf("preferences.json");
        stage.Get<SettingsService>().MenuMusicEnabled = false;
        stage.Get<HourlyBonusClaim>().Tickets = 1;
        stage.Get<NetworkGameDataProvider>().SaveRestorationData();
        stage.IsVisit = true;
        stage.RestartGame();
        byte[] kept = File.ReadAllBytes(home);
        stage.RunUntilMenu();
        Assert.NotEqual(me, stage.UserId);
        Assert.Equal((false, 0), (stage.Get<SettingsService>().MenuMusicEnabled, stage.Get<HourlyBonusClaim>().Tickets));
        string visitors = stage.Get<PushMessaging>().GetToken();
        stage.Get<SettingsService>().SoundFXEnabled = false;

        stage.RestartGame();
        Assert.Equal((visitors, false), (stage.Get<PushMessaging>().GetToken(), stage.Get<SettingsService>().SoundFXEnabled));
        string brought = File.ReadAllText(GameInitialize.PreferencesOf(stage.Get<ServerAddress>()));
        Assert.All([token, "NETWORK_GAME"], text => Assert.DoesNotContain(text, brought));
        Assert.Equal(kept, File.ReadAllBytes(home));

        stage.IsVisit = false;
        stage.RestartGame();
        Assert.Equal((token, true), (stage.Get<PushMessaging>().GetToken(), stage.Get<SettingsService>().SoundFXEnabled));
        stage.RunUntilSignedIn();
        Assert.Equal(me, stage.UserId);
    }

    /// <summary>He was a new player there, and all that was his seemed to be gone.</summary>
    [Fact]
    public void Who_starts_the_game_before_his_own_server_is_who_he_was_and_no_other_server_learns_his_token()
    {
        using var stage = new OnlineStage();
        string me = stage.UserId, token = stage.Get<AuthenticationManager>().AuthenticatedToken!;
        stage.IsVisit = true;
        stage.RestartGame();
        stage.RunUntilSignedIn();
        string second = stage.UserId;
        Assert.NotEqual(me, second);

        stage.IsOwnAfterAll = true;
        stage.RestartGame();
        stage.RunUntilSignedIn();
        Assert.Equal(me, stage.UserId);
        stage.Get<MainServerConnection>().Disconnect();
        stage.RunUntilSignedIn();
        Assert.Equal(me, stage.UserId);
        Assert.DoesNotContain(token, File.ReadAllText(new TokenFile(stage.Get<ServerAddress>()).Path));
        stage.IsOwnAfterAll = false;
        stage.RestartGame();
        stage.RunUntilSignedIn();
        Assert.Equal(second, stage.UserId);
    }

    /// <summary>The next evening, when his server ran first, he was somebody else.</summary>
    [Fact]
    public void Whoever_he_becomes_on_his_own_server_that_was_started_after_the_game_he_stays()
    {
        using var stage = new OnlineStage();
        foreach (string file in Directory.GetFiles(DataFolder.Path, "tokens*")) File.Delete(file);
        stage.IsVisit = stage.IsOwnAfterAll = true;
        stage.RestartGame();
        stage.RunUntilSignedIn();
        string guest = stage.UserId;
        stage.IsVisit = false;
        stage.RestartGame();
        stage.RunUntilSignedIn();
        Assert.Equal(guest, stage.UserId);

        stage.IsVisit = true;
        stage.RestartGame();
        stage.RunUntilSignedIn();
        var other = stage.Server.NewPlayer();
        stage.Get<AuthenticationManager>().AuthenticateUserAndAddAsPrimaryTokenUponSuccess(other.Token);
        stage.Settle();
        stage.Get<MainServerConnection>().Disconnect();
        stage.RunUntilSignedIn();
        Assert.Equal(other.Id, stage.UserId);
    }

    /// <summary>It once cost him his accounts on all others, too.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void Who_deletes_his_account_on_one_server_keeps_that_on_another(bool deletesAtHome)
    {
        using var stage = new OnlineStage();
        string home = stage.UserId, abroad = SignIn(isVisit: true), deleted = SignIn(isVisit: !deletesAtHome);
        stage.Get<LocalDataResetter>().WARNING_ResetAndQuit();
        stage.RunUntil(() => stage.World.QuitRequested, "the end");
        Assert.Equal(deletesAtHome ? abroad : home, SignIn(isVisit: deletesAtHome));
        Assert.NotEqual(deleted, SignIn(isVisit: !deletesAtHome));

        string SignIn(bool isVisit)
        {
            stage.IsVisit = isVisit;
            stage.RestartGame();
            stage.RunUntilSignedIn();
            return stage.UserId;
        }
    }

    [Fact]
    public void Who_deletes_one_of_two_accounts_finds_himself_in_the_other()
    {
        using var stage = new OnlineStage(level: 12);
        string me = stage.UserId;
        stage.Get<AuthenticationManager>().AuthenticateUserAndAddAsPrimaryTokenUponSuccess(stage.Server.NewPlayer().Token);
        stage.Settle();
        Assert.NotEqual(me, stage.UserId);
        stage.Get<LocalDataResetter>().WARNING_ResetAndQuit();
        stage.RunUntil(() => stage.World.QuitRequested, "the end");
        stage.RestartGame();
        stage.RunUntilSignedIn();
        Assert.Equal(me, stage.UserId);
    }

    /// <summary>He once was a newcomer then, whose first values were written over his own as soon as they could be.</summary>
    [Theory]
    [InlineData("file"), InlineData("link to nowhere"), InlineData("link to itself")]
    public void While_his_data_cannot_be_read_the_player_reads_so_and_then_he_is_who_he_was(string inTheWay)
    {
        using var stage = new OnlineStage();
        string me = stage.UserId, folder = DataFolder.Path, kept = folder + "-kept";
        Translator.Instance.SetLanguage("de", affectConfiguration: true);
        ZuvoPlayerPrefs.Save();
        PreferenceStore.Own.Save();
        Directory.Move(folder, kept);
        while (!TryBlock(folder, inTheWay)) Directory.Delete(folder, recursive: true);
        Translator.Instance.SetLanguage("en", affectConfiguration: false);

        stage.RestartGame();
        stage.Run(10);
        Assert.NotNull(stage.See(Translator.T(LocKey.DATA_CLOSED_TEXT, folder)));
        stage.Save("own-data-cannot-be-read");

        File.Delete(folder);
        Directory.Move(kept, folder);
        stage.RunUntil(() => stage.World.Scenes is not null, "game");
        stage.RunUntilSignedIn();
        Assert.Equal((me, "de"), (stage.UserId, Translator.Instance.CurrentLanguage));
    }

    /// <summary>False when a picture that was just being saved has brought the folder back.</summary>
    private static bool TryBlock(string folder, string inTheWay)
    {
        try
        {
            if (inTheWay == "file") File.WriteAllText(folder, "");
            else File.CreateSymbolicLink(folder, inTheWay == "link to itself" ? folder : folder + "-nowhere");
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }
}
