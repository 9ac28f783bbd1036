using DataMainServer;
using DataMainServer.GameEvents;
using DataMainServer.User;
using Engine;
using Externals;
using Game;
using LocalServer;

namespace Tests.Stage;

/// <summary>The game and the server find each other, lose each other and find each other again.</summary>
public class OnlineStageTests
{
    [Fact]
    public void The_game_is_signed_in_as_the_player_that_was_asked_for_and_hears_the_server()
    {
        using var stage = new OnlineStage(level: 12, coins: 50_000, prepare: (server, _) => server.Begin(GameEventId.DICE_STORM));
        Assert.Equal((12, 50_000), (Rep(stage).Level, Rep(stage).Coins));
        Assert.True(stage.Get<GameEventsManager>().IsEventActive(GameEventId.DICE_STORM));

        stage.Server.Do<Ledger>(ledger => ledger.GiveCoins(stage.UserId, 7, CoinChangeReason.ADMIN_MODIFICATION));
        stage.Skip(TimeSpan.FromDays(7));

        Assert.Equal(50_007, Rep(stage).Coins);
        Assert.False(stage.Get<GameEventsManager>().IsEventActive(GameEventId.DICE_STORM));
        Assert.Empty(stage.Errors);
    }

    [Theory]
    [InlineData("cut")]
    [InlineData("killed")]
    [InlineData("stopped")]
    public void The_game_comes_back_by_itself_with_what_it_has_missed(string mishap)
    {
        using var stage = new OnlineStage();
        if (mishap == "cut") stage.Line.Cut();
        else if (mishap == "killed") stage.Server.Kill();
        else stage.Server.Stop();
        stage.RunUntil(() => !stage.IsSignedIn, "end of the connection");

        if (!stage.Server.IsRunning) stage.Server.Start();
        Assert.False(stage.Server.Get<Sessions>().IsSignedIn(stage.UserId));
        stage.Server.Do<Ledger>(ledger => ledger.GiveCoins(stage.UserId, 7, CoinChangeReason.ADMIN_MODIFICATION));
        stage.Line.Mend();
        stage.RunUntilSignedIn();

        Assert.Equal(1007, Rep(stage).Coins);
    }

    [Fact]
    public void A_call_whose_answer_is_lost_has_happened_and_one_that_fails_has_not()
    {
        using var stage = new OnlineStage();
        int failures = 0;
        void Speak(string language) => stage.Get<MainServerConnection>().UserService
            .SetUserLanguage(new SetUserLanguageReq { LanguageCode = language }).NotSettingTargetOnPurpose().OnFailed(() => failures++);

        stage.Line.LoseAnswerTo<SetUserLanguageReq>();
        stage.Line.FailNext<SetUserLanguageReq>();
        Speak("el");
        Speak("tr");
        stage.Exchange();
        Assert.Equal((1, "el"), (failures, stage.Account.Language));

        stage.RunUntil(() => failures == 2, "end of the wait for an answer", seconds: 11);
        Assert.Equal(["el", "tr"], stage.Line.Sent<SetUserLanguageReq>().Select(request => request.LanguageCode));
    }

    [Fact]
    public void A_first_start_makes_a_guest_whom_the_device_keeps_while_another_device_has_its_own()
    {
        using var stage = OnlineStage.FirstStart();
        stage.RunUntilSignedIn();
        stage.Exchange();
        var guest = stage.Account;
        Assert.NotNull(guest.AvatarData);

        stage.RestartGame(after: TimeSpan.FromDays(1));
        stage.RunUntilSignedIn();
        Assert.Equal(guest.Id, stage.UserId);

        var other = stage.Server.NewPlayer();
        stage.SwitchTo(other);
        Assert.Equal([other.Id], stage.Server.Get<Sessions>().All.Select(session => session.UserId));
    }

    [Fact]
    public void Web_requests_reach_the_server_unless_the_line_is_cut()
    {
        using var stage = new OnlineStage();
        var answers = new List<int?>();
        foreach (var (path, isCut) in new[] { ("minversion.txt", false), ("nothing", false), ("minversion.txt", true) })
        {
            if (isCut) stage.Line.Cut();
            new HttpRequest(stage.Get<ServerAddress>().Web(path)!).Send((response, _) => answers.Add(response?.Status));
            stage.Exchange();
        }
        Assert.Equal([200, 404, null], answers);
    }

    private static UserRep Rep(OnlineStage stage) => stage.Get<UserRepStorage>().UserRepData!;
}
