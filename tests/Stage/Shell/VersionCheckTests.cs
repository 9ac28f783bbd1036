/*
 * Checks when the game stops at the update screen and what it leaves behind there. A minimum
 * version can come from the minversion request, from the server's own versions.json, or directly
 * through CompareVersions, and the tests use all three ways. Unfinished tasks hold back an answer
 * or the server's address, which lets a test choose the moment at which it arrives.
 */
using Engine;
using Game;
using LocalServer.Tests;
using Zuvo.Localization;

namespace Tests.Stage;

public sealed class VersionCheckTests
{
    /// <summary>
    /// The first minimum is higher than the game's version and ends in a line break, which must not
    /// disturb the reading. The second is lower. The third would stop the game, but comes with
    /// status 404, so its body must not count.
    /// </summary>
    [Theory]
    [InlineData(200, "99.0\n", true), InlineData(200, "0.9.9", false), InlineData(404, "99", false)]
    public void A_raised_minimum_ends_at_the_update_screen_and_no_scene_follows(int status, string minimum, bool isStopped)
    {
        using var stage = new OnlineStage();
        using var browser = new Browser();
        var answer = new TaskCompletionSource<HttpResponse>();
        var others = HttpFetcher.Network!;
        // Only the minversion request waits for the held answer; other requests go on to the
        // network that was there before.
        HttpFetcher.Network = asked => asked.Address.Contains("minversion", StringComparison.Ordinal) ? answer.Task : others(asked);
        // The check runs at the start of the game, so a restart is needed to send it through the
        // replaced network.
        stage.RestartGame();
        // The answer comes while the menu is on its way.
        stage.RunUntilSignedIn();
        answer.SetResult(new(status, System.Text.Encoding.UTF8.GetBytes(minimum), new Uri("http://localhost")));
        stage.Settle();
        Assert.Equal(isStopped, stage.Scene == AppUpdateUI.SceneName);
        if (!isStopped) return;

        // Asking for the menu must not lead away from the update screen; the tap below needs its
        // button still to be there.
        stage.Get<SafeMainMenuSceneOpener>().OpenMainMenuOrAuthSceneIfNotAuthenticated();
        stage.Settle();
        stage.Tap(LocText.UPDATE_NOW);
        // The address opened for the player is asked of the test server, so a link to a missing
        // page fails here.
        Assert.Equal(200, stage.Server.Web(Assert.Single(browser.Opened).AbsoluteUri).Status);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void The_servers_own_minimum_stops_a_newcomer_before_his_consent()
    {
        using var assets = new ChangedAssets();
        // Written before the server is created, so that it starts with the changed versions.
        assets.Write("versions.json", """{ "Minimum": "99.0.0", "Suggested": "99.0.0" }""");
        using var stage = OnlineStage.FirstStart(new TestServer(options: assets.Use), isNewcomer: true);
        stage.RunUntil(() => stage.See(LocText.UPDATE_NOW) is not null, "update screen");
        Assert.Null(stage.See(LocText.GDPR_DIALOG_TITLE));
    }

    [Fact]
    public void An_answer_that_comes_during_the_first_lesson_leaves_nothing_of_it_on_the_update_screen()
    {
        using var stage = OnlineStage.FirstStart(isNewcomer: true);
        using var browser = new Browser();
        stage.Settle();
        stage.Tap(LocText.OK_BUTTON);
        stage.RunUntil(() => stage.Scene == "Game", "first lesson");
        // Waits until the lesson has steps, because otherwise their absence at the end would prove
        // nothing.
        stage.RunUntil(() => stage.Get<TutorialState>().HasSteps, "its first step");
        stage.Get<VersionCheck>().CompareVersions("99");
        stage.RunUntil(() => stage.See(LocText.UPDATE_NOW) is not null, "update screen");
        Assert.False(stage.Get<TutorialState>().HasSteps);
        stage.Tap(LocText.UPDATE_NOW);
        Assert.Single(browser.Opened);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Neither_the_check_nor_the_connection_begins_before_the_games_own_server_listens()
    {
        var address = new TaskCompletionSource<Uri>();
        using var stage = OnlineStage.FirstStart(address: address.Task);
        // A second of play with the address still pending: neither a connection nor a web request
        // may have begun.
        stage.Run(1);
        Assert.Null(stage.Get<MainServerConnection>().CurrentUrl);
        Assert.Empty(stage.Line.WebRequests);

        address.SetResult(TestServer.Address);
        stage.RunUntilSignedIn();
        stage.RunUntil(() => stage.Line.WebRequests.Exists(asked => asked.Address.EndsWith("/minversion.txt")), "version check");
        // The time spent waiting for the address must not count as a failed round of connection
        // attempts.
        Assert.False(stage.Get<MainServerConnection>().HasTriedToConnectToEachEndPoint);
    }
}
