/*
 * Plays three separate stories on a staged game with its server: the rating question after launch,
 * the tracking question, and an account found again through a backup folder. Each test builds its
 * own OnlineStage, drives it by taps and reads the outcome from dialogs, local stats or the user
 * id. The backup test also sets a static folder, which outlives the stage and therefore has to be
 * reset by hand.
 */
using Externals;
using Game;
using Zuvo.Localization;

namespace Tests.Stage;

public sealed class RatingAndBackupTests
{
    [Theory]
    [InlineData(2, 100)]
    [InlineData(4, 5)]
    [InlineData(5, 250)]
    public void The_stars_decide_where_the_player_is_led_and_when_he_is_asked_again(int stars, int launches)
    {
        using var browser = new Browser();
        using var stage = new OnlineStage(level: 12, prepareDevice: static device =>
            device.Resolve<LocalStatsService>().Modify(static stats => (stats.TotalWinCount, stats.ConsecutiveWinCount) = (10, 2)));
        stage.RunUntil(() => stage.See("RateUs") is not null, "the question");
        stage.Settle();
        stage.Tap("SadFace");
        // The happy face gives five stars at once. For 2 and 4 the finger goes down on Star5 and
        // slides to the wanted star.
        if (stars == 5) stage.Tap("HappyFace");
        else stage.Drag("Star5", $"Star{stars}");
        stage.Settle();
        if (stars == 4) stage.Save("gallery/accounts/rating");
        stage.Tap(LocText.SUBMIT_BUTTON);
        if (stars == 5) stage.Tap(LocText.RATE_US_LEAVE_RATING_ON_STORE);

        Assert.Equal(stars < 5, stage.World.Find<WriteUsDialog>() is not null);
        Assert.Equal(launches, stage.Get<LocalStatsService>().Stats.RateUsShowAppStartCountdown);
    }

    [Fact]
    public void The_question_about_tracking_stays_when_the_player_thinks_better_of_declining()
    {
        using var stage = new OnlineStage(level: 12);
        stage.Get<DialogManager>().CreateDialog(RequestIDFADialog.Path);
        stage.Settle();
        stage.Save("gallery/accounts/tracking");
        // The first tap declines, the second cancels the question that follows, so the dialog must
        // still be there.
        stage.Tap(LocText.RATE_US_SKIP_BUTTON_TEXT, LocText.CANCEL_BUTTON);
        Assert.NotNull(stage.World.Find<RequestIDFADialog>());
        Assert.Equal(1, stage.Get<LocalStatsService>().Stats.RequestIDFAShowAppStartCountdown);
    }

    [Fact]
    public void A_device_that_has_lost_its_tokens_finds_the_account_in_the_backup()
    {
        var cloud = Directory.CreateTempSubdirectory();
        UserDataSyncICloud.Folder = cloud.FullName;
        try
        {
            using var stage = new OnlineStage(level: 12);
            string userId = stage.UserId;
            // Only the token file goes. A new guest would have another id, so the same id shows
            // that the account was recovered.
            File.Delete(new TokenFile(ServerAddress.None).Path);
            stage.RestartGame();
            stage.RunUntilMenu();
            Assert.Equal(userId, stage.UserId);
        }
        finally
        {
            UserDataSyncICloud.Folder = null;
            cloud.Delete(recursive: true);
        }
    }
}
