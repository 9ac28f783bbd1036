using DataMainServer.User;
using Engine;
using Externals;
using Game;
using LocalServer.Tests;
using Zuvo.Localization;

namespace Tests.Stage;

/// <summary>From the first screen to the menu, and back whenever the sign-in is lost.</summary>
public sealed class LoginJourneyTests
{
    [Fact]
    public void A_first_start_leads_through_consent_to_the_menu_and_the_next_is_there_within_two_seconds()
    {
        using var stage = OnlineStage.FirstStart();
        using var browser = new Browser();
        stage.RunUntilSignedIn();
        stage.Settle();
        stage.Press(Key.Escape);
        stage.Tap(LocText.GDPR_DIALOG_LINK_TERMS_OF_SERVICE);
        stage.Tap(LocText.GDPR_DIALOG_LINK_PRIVACY_POLICY);
        Assert.Equal(["/terms", "/privacy"], browser.Opened.Select(page => page.AbsolutePath));
        Assert.All(browser.Opened, page => Assert.Equal(200, stage.Server.Web(page.AbsoluteUri).Status));
        Assert.Equal((AuthenticationUI.SceneName, null), (stage.Scene, stage.Account.ConsentAt));

        stage.Tap(LocText.OK_BUTTON);
        stage.RunUntilMenu(2);
        var guest = stage.Account;
        Assert.NotNull(guest.ConsentAt);

        stage.RestartGame();
        stage.RunUntilMenu(2);
        Assert.Equal((guest.Id, guest.AvatarData), (stage.UserId, stage.Get<UserRepStorage>().UserRepData!.AvatarData));
        Assert.Single(stage.Line.Sent<SetGDPRAcceptDateReq>());
        Assert.Empty(stage.Errors);
    }

    [Theory]
    [InlineData(1), InlineData(30)]
    public void A_returning_player_finds_a_quiet_menu_and_comes_back_to_it_from_a_table(int level)
    {
        using var stage = new OnlineStage(level);
        stage.Settle();
        Assert.Equal((0, null), (stage.Get<DialogManager>().CreatedDialogCount, stage.Get<SequenceRunner>().CurrentTask));

        stage.Get<GameLauncher>().LaunchPlayerVsAI();
        stage.RunUntil(() => stage.World.Find<GameController>()?.GameState == GameController.State.RUNNING, "game");
        stage.Settle();
        stage.Tap("Pause");
        stage.Tap(LocText.RESIGN_BUTTON);
        stage.RunUntilMenu(2);
        Assert.Equal(2, stage.Line.Sent<DataMainServer.UserStateSharing.SetUserStateReq>().Count);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Consent_that_was_given_without_a_server_reaches_it_in_a_later_run()
    {
        var server = new TestServer();
        server.Kill();
        using var stage = OnlineStage.FirstStart(server);
        stage.Settle();
        stage.Tap(LocText.OK_BUTTON);
        server.Start();
        stage.RestartGame();
        stage.RunUntilMenu();
        Assert.NotNull(stage.Account.ConsentAt);
    }

    [Fact]
    public void A_line_that_is_cut_for_three_seconds_covers_the_menu_and_gives_the_same_one_back()
    {
        using var stage = new OnlineStage();
        var menu = stage.World.Scenes!.Current;
        stage.Get<RoomPanel>().RoomPages[1].Rooms.First().Arch.Enter.Select();
        stage.Line.Cut();
        stage.Run(2.5);
        foreach (var key in (Key[])[Key.Enter, Key.Right, Key.Tab, Key.Enter, Key.Escape]) stage.Press(key);
        stage.Settle();
        Assert.Equal(1, stage.Get<RoomPanel>().CurrentPage());
        Assert.NotNull(stage.See(LocText.RECONNECTING_TITLE));
        Assert.Equal(0, stage.Get<DialogManager>().CreatedDialogCount);
        stage.Save("gallery/accounts/reconnecting");

        stage.Line.Mend();
        stage.RunUntilMenu();
        stage.Settle();
        Assert.Null(stage.See(LocText.RECONNECTING_TITLE));
        Assert.Same(menu, stage.World.Scenes.Current);
    }

    [Fact]
    public void A_line_that_stays_cut_leads_to_the_login_screen_to_a_game_on_the_device_and_at_last_to_the_menu()
    {
        using var stage = new OnlineStage();
        stage.Line.Cut();
        stage.RunUntil(() => stage.Scene == AuthenticationUI.SceneName, "login screen", 7);
        // Games on the device are offered after four.
        stage.Run(3);
        Assert.NotNull(stage.See(LocText.CONNECTION_LOST_TITLE));
        Assert.Null(stage.See(LocText.PLAYER_VS_AI_BUTTON));
        stage.Settle();
        stage.Tap(LocText.PLAYER_VS_AI_BUTTON);
        stage.RunUntil(() => stage.Scene == "Game", "table");

        stage.Skip(TimeSpan.FromMinutes(1));
        stage.Get<SafeMainMenuSceneOpener>().OpenMainMenuOrAuthSceneIfNotAuthenticated();
        stage.RunUntil(() => stage.Scene == AuthenticationUI.SceneName, "login screen");
        stage.Line.Mend();
        stage.RunUntilMenu(5);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void A_second_device_takes_the_account_and_only_the_players_own_press_takes_it_back()
    {
        using var stage = new OnlineStage();
        stage.Line.Cut();
        stage.RunUntil(() => stage.Get<MainServerConnection>().HasTriedToConnectToEachEndPoint, "failure of every address");
        // That alone would bring the offline panel.
        stage.Line.Mend();
        stage.RunUntilMenu();

        var other = new TestPlayer(stage.Server, stage.UserId, stage.Get<AuthenticationManager>().AuthenticatedToken!);
        other.SignIn();
        // Long after a line that is merely lost would be told of.
        stage.Run(8);
        Assert.False(stage.IsSignedIn);
        Assert.Null(stage.See(LocText.CONNECTION_LOST_TITLE));
        stage.Save("gallery/accounts/take-control");

        // While the answer is on its way, nothing says that the line is lost.
        stage.Line.IsStalled = true;
        stage.Tap(LocText.TAKE_CONTROL_BUTTON);
        // The words come after six seconds.
        stage.Run(5);
        Assert.Null(stage.See(LocText.CONNECTION_LOST_TITLE));
        stage.Run(1.5);
        Assert.NotNull(stage.See(LocText.CONNECTION_LOST_TITLE));
        stage.Line.IsStalled = false;
        stage.RunUntilMenu(2);
        other.Take<DataMainServer.Auth.AuthenticatedFromAnotherDeviceEvt>();
        Assert.Empty(stage.Errors);
    }

    [Theory]
    [InlineData(299, true), InlineData(300, false)]
    public void After_five_minutes_of_sleep_the_menu_is_entered_anew(int seconds, bool isSame)
    {
        using var stage = new OnlineStage();
        var menu = stage.World.Scenes!.Current;
        stage.Skip(TimeSpan.FromSeconds(seconds));
        stage.Settle();
        stage.RunUntilMenu();
        Assert.Equal(isSame, menu == stage.World.Scenes.Current);
    }

    [Fact]
    public void A_newcomer_who_chose_a_game_on_the_device_keeps_it_when_the_sign_in_comes_in_that_very_moment()
    {
        var server = new TestServer();
        server.Kill();
        using var stage = OnlineStage.FirstStart(server, isNewcomer: true);
        stage.Settle();
        stage.Press(Key.Enter);
        stage.RunUntil(() => stage.See(LocText.PLAYER_VS_PLAYER_BUTTON) is not null, "games on the device");
        server.Start();
        stage.RunUntil(() => stage.Line.Sent<DataMainServer.Auth.NewGuestReq>().Count > 0, "guest");
        stage.Tap(LocText.PLAYER_VS_PLAYER_BUTTON);
        stage.RunUntil(() => stage.Scene == "Game", "table");
        stage.Settle();
        Assert.True(stage.IsSignedIn);
        Assert.True(stage.Get<GameLaunchSettings>().HasOnlyLocalPlayers());
        Assert.False(stage.Get<TutorialState>().HasSteps);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_testers_are_told_their_build(bool staging)
    {
        using var stage = OnlineStage.FirstStart(new TestServer(staging: staging));
        stage.RunUntilSignedIn();
        Assert.Equal(staging, stage.World.FindAll<Label>().Any(label => label.Text.Contains(" STAGING ", StringComparison.Ordinal)));
    }
}
