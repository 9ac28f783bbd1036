using Engine;
using Game;
using Zuvo.Localization;

namespace Tests.Stage;

public sealed class VersionCheckTests
{
    [Theory]
    [InlineData(200, "99.0\n", true), InlineData(200, "0.9.9", false), InlineData(404, "99", false)]
    public void A_raised_minimum_ends_at_the_update_screen_and_no_scene_follows(int status, string minimum, bool isStopped)
    {
        using var stage = new OnlineStage();
        using var browser = new Browser();
        var answer = new TaskCompletionSource<HttpResponse>();
        var others = HttpFetcher.Network!;
        HttpFetcher.Network = asked => asked.Address.Contains("minversion", StringComparison.Ordinal) ? answer.Task : others(asked);
        stage.RestartGame();
        // The answer comes while the menu is on its way.
        stage.RunUntilSignedIn();
        answer.SetResult(new(status, System.Text.Encoding.UTF8.GetBytes(minimum), new Uri("http://localhost")));
        stage.Run(1);
        Assert.Equal(isStopped, stage.Scene == AppUpdateUI.SceneName);
        if (!isStopped) return;

        stage.Get<SafeMainMenuSceneOpener>().OpenMainMenuOrAuthSceneIfNotAuthenticated();
        stage.Run(1);
        stage.Tap(LocText.UPDATE_NOW);
        Assert.Equal(200, stage.Server.Web(Assert.Single(browser.Opened).AbsoluteUri).Status);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Neither_the_check_nor_the_connection_begins_before_the_games_own_server_listens()
    {
        using var stage = new Stage(world => GameProgram.Start(world, new ServerAddress(new TaskCompletionSource<Uri>().Task)));
        stage.Run(1);
        Assert.False(stage.Services.Resolve<MainServerConnection>().HasTriedToConnectToEachEndPoint);
        Assert.DoesNotContain(stage.Log, line => line.Text.Contains("Couldn't fetch") || line.Text.Contains("no main server"));
    }
}
