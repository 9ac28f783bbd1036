/*
 * Uses the developer's console as a person would and checks that it is absent for an ordinary
 * player. Most tests start from Developer.SignedIn, which signs in on a staging server, then find
 * an entry, fill its field and press it. Commands travel to the server, so a test waits for the
 * exchange before it reads coins or level. Where a value must last, the game is restarted and the
 * value read again.
 */
using DataMainServer.DebugService;
using Engine;
using Externals;
using Game;
using static Zuvo.NetworkRpc.RpcCallManager;

namespace Tests.Stage;

public sealed class ConsoleJourneyTests
{
    [Fact]
    public void A_player_has_no_console_no_keys_and_a_server_that_refuses()
    {
        using var stage = new OnlineStage(coins: 1000);
        Assert.Null(stage.See(ConsoleTrigger.ObjectName));
        stage.Chord(Key.F2);
        stage.Chord(Key.F10);
        // These keys end the program for a developer; here they must do nothing, which the false
        // QuitRequested shows.
        stage.Chord(Key.Shift, Key.A, Key.R);
        stage.Settle();
        Assert.Equal((false, 1, false), (stage.Get<DebugConsoleEnabler>().DebugConsoleInitialized, stage.World.Time.Scale, stage.World.QuitRequested));
        Assert.DoesNotContain(stage.Log, line => line.Text.Contains("CALL "));

        // Calls the command directly, past the missing console, to show that the server itself
        // refuses it and the coins stay at 1,000.
        stage.Get<DebugConsoleProjectOptions>().AddCoins();
        stage.Exchange();
        Assert.Contains(stage.Errors, error => error.StartsWith("Failed to add coins"));
        Assert.Equal(1000, stage.Account.Coins);
    }

    [Fact]
    public void A_developer_sets_level_20_and_wins_a_prepared_game_for_the_usual_rewards()
    {
        using var stage = Developer.SignedIn(level: 1);
        stage.Find("level");
        stage.Tap("SetLevel");
        stage.Exchange();
        Assert.Equal(20, stage.Account.Level);

        stage.Find("BearOffBoth");
        long before = stage.Account.Coins;
        stage.Tap("BearOffBoth");
        stage.RunUntil(() => stage.Scene == "Game" && stage.Get<GameController>().GameState == GameController.State.RUNNING, "game", 90);
        // The entry prepares a game and is withdrawn once one is running.
        Assert.DoesNotContain(stage.Console().Entries, entry => entry.Name == "BearOffBoth");
        // In the usual opening position this point holds checkers, so finding it empty shows that
        // the prepared position was used. The text appears when the check fails.
        Assert.False(stage.Get<GameBoard>().GetCheckerPoint(12).Count > 0, "The game begins as any other.");
        stage.Use("WinGame");
        stage.RunUntil(() => stage.World.Find<OnlineGameEndDialog>() is not null, "end of the game", 30);
        Assert.True(stage.Account.Coins > before);
        Assert.Empty(stage.Errors);
    }

    /// <summary>
    /// The rejected word is never sent, and the failed request adds nothing. Only the second press
    /// counts: 50,000 + 777, read after a restart so that the sum comes from the server.
    /// </summary>
    [Fact]
    public void Nonsense_and_a_cut_line_are_told_and_change_nothing()
    {
        using var stage = Developer.SignedIn();
        stage.Find("coins");
        stage.Fill("CoinsAmountValue", "lots");
        Assert.NotNull(stage.See("\"lots\" is no value for CoinsAmount."));
        stage.Fill("CoinsAmountValue", "777");
        stage.Line.FailNext<AddCoinsReq>();
        stage.Tap("AddCoins");
        stage.Exchange();
        Assert.NotNull(stage.See("Failed to add coins (DebugConsole)"));
        stage.Tap("AddCoins");
        stage.Exchange();
        stage.RestartGame();
        stage.RunUntilMenu();
        Assert.Equal(50_777, stage.Get<UserRepStorage>().UserRepData!.Coins);
    }

    /// <summary>
    /// Four presses with Shift raise the speed from 1 to 10, and nine without it lower it to 0.03.
    /// If the modifier were ignored, both would go the same way.
    /// </summary>
    [Fact]
    public void Shortcuts_tell_their_modifiers_apart_and_rest_while_somebody_types()
    {
        using var stage = Developer.SignedIn();
        for (int i = 0; i < 4; i++) stage.Chord(Key.Shift, Key.F10);
        Assert.Equal(10, stage.World.Time.Scale);
        for (int i = 0; i < 9; i++) stage.Chord(Key.F10);
        Assert.Equal(0.03f, stage.World.Time.Scale);

        stage.Find("reset");
        // Puts the cursor into a text field. From here on the same keys are typing, so neither the
        // quit keys nor F12, which sets the speed back to 1, may act until the console is closed.
        stage.Tap("FilterAllValue");
        stage.Chord(Key.Shift, Key.A, Key.R);
        stage.Chord(Key.F12);
        Assert.Equal(0.03f, stage.World.Time.Scale);
        stage.Tap("CloseConsole");
        stage.Chord(Key.F12);
        stage.Settle();
        Assert.Equal((1, false), (stage.World.Time.Scale, stage.World.QuitRequested));
        stage.Chord(Key.Shift, Key.A, Key.R);
        stage.RunUntil(() => stage.World.QuitRequested, "end");
    }

    /// <summary>
    /// The tour catches clicks on the game through its filter. The console has to stay usable above
    /// it, and the entry's own amount of 1,000 coins must arrive.
    /// </summary>
    [Fact]
    public void The_console_works_under_the_tour_s_filter()
    {
        using var stage = Developer.SignedIn();
        stage.Use("StartMainMenuTutorial");
        stage.RunUntil(() => stage.World.Input.OnFilterClick is not null, "filter");
        stage.Find("AddCoins");
        stage.Tap("AddCoins");
        stage.Exchange();
        Assert.Equal(51_000, stage.Account.Coins);
    }

    [Fact]
    public void Logged_calls_and_tools_show_no_token()
    {
        using var stage = Developer.SignedIn();
        stage.Entry("RPCLogMode").Set!(RpcLogMode.LOG_RPC_AND_EVENTS);
        // Logging is switched on first, then the line is dropped: this forces a new sign-in whose
        // calls are logged, the place where a token would show.
        stage.Use("MainServerDisconnect");
        stage.RunUntilSignedIn();
        stage.Use("PrintFirebaseTokenToConsole");
        stage.OpenScene("DebugScene", DebugMenuController.SceneName);
        string[] secrets = [.. stage.Get<AuthTokenStorage>().GetTokensForAuthentication(), stage.Get<PushMessaging>().GetToken()];
        string[] shown = [.. stage.Log.Select(line => line.Text), .. stage.World.FindAll<Label>().Select(label => label.Text)];
        // Makes sure that the sign-in was logged at all; with an empty log the next check would
        // pass without proving anything.
        Assert.Contains(shown, text => text.Contains("RESP AuthService"));
        Assert.All(secrets, secret => Assert.DoesNotContain(shown, text => text.Contains(secret)));
    }

    [Fact]
    public void A_permanent_override_outlasts_a_restart_until_it_is_reset()
    {
        // Within this method the name hides the enum of keys, so no key can be pressed here by
        // that name.
        const string Key = FirebaseRemoteKeys.NameChangeChargesCost;
        using var stage = Developer.SignedIn();
        stage.OpenScene("FirebaseScene", FirebaseOverrideUI.SceneName);
        stage.Fill("Filter", "namechange");
        stage.Fill("NewValue", "7");
        stage.Tap("Permanent");
        Assert.NotNull(stage.See("7(permanent override)"));
        stage.Save("gallery/developer/remote-values");

        stage.RestartGame();
        stage.RunUntilMenu();
        // The second argument is returned when there is no value, so "none" after the reset means
        // that the override is gone.
        Assert.Equal("7", FirebaseRemote.String(Key, "none"));
        stage.OpenScene("FirebaseScene", FirebaseOverrideUI.SceneName);
        stage.Tap("Reset all");
        Assert.Equal("none", FirebaseRemote.String(Key, "none"));
    }

    [Fact]
    public void Gallery_of_the_console()
    {
        using var stage = Developer.SignedIn();
        stage.Save("gallery/developer/trigger");
        stage.Tap(ConsoleTrigger.ObjectName);
        stage.Save("gallery/developer/console");
        stage.Tap("Extras");
        stage.Save("gallery/developer/console-extras");
        stage.Use("AddToMonkeyIgnoreList");
        stage.Tap("Log");
        stage.Tap("Line");
        stage.Save("gallery/developer/console-log");
        // Both parts must stand in the same label: the opened line shows the message together with
        // the call it came from.
        Assert.Contains(stage.World.FindAll<Label>(), label => label.Text.Contains("too short") && label.Text.Contains("AddToMonkeyIgnoreList()"));
        stage.Press(Key.Escape);
        Assert.False(stage.Console().IsPanelVisible);
    }
}
