/*
 * Exercises small shared services on an online stage: the mail dialog, the fallback for a missing
 * browser, the countdown label, event feeds, the experience bar and toast shortening. The tests
 * have their own stage and follow one pattern: act through a service, run the stage until the
 * effect shows, then compare texts or recorded calls. Those that open links also take a Browser,
 * which collects the addresses instead of opening them.
 */
using System.Web;
using DataMainServer.VipMirvens;
using Engine;
using Externals;
using Game;
using Zuvo.Localization;

namespace Tests.Stage;

/// <summary>What many screens share: the letter to the makers, countdowns, live feeds, the bar of experience.</summary>
public sealed class SmallServicesTests
{
    [Fact]
    public void Write_us_explains_what_is_missing_and_then_opens_a_mail_with_the_very_words()
    {
        const string words = "Dice & cups?\nGreat fun 🎲 = 100 % +1";
        using var stage = new OnlineStage();
        using var browser = new Browser();
        var letter = stage.Get<DialogManager>().CreateDialog<WriteUsDialog>(WriteUsDialog.Path)!;
        stage.Settle();
        // Subject and message are both missing here, and the subject is complained about first.
        stage.Tap("Send");
        stage.RunUntil(() => stage.See(LocText.NOTIFICATION_WRITEUS_NOSUBJECT) is not null, "word about the subject");
        letter.SelectTopic(LocText.WRITEUS_MESSAGE_SUBJECT_SUGGESTION);
        // Nine characters with a subject chosen, so only the length is left to complain about.
        letter.Message.Text = "Too short";
        stage.Tap("Send");
        stage.RunUntil(() => stage.See(LocText.NOTIFICATION_WRITEUS_LIMIT) is not null, "word about the length");
        Assert.Empty(browser.Opened);

        letter.Message.Text = words;
        stage.Settle();
        stage.Save("gallery/shell/write-us");
        stage.Tap("Send");
        // Parsing undoes the percent-encoding. A plus left bare in the address would come back as
        // a space, so "+1" survives only if it was escaped.
        var mail = HttpUtility.ParseQueryString(Assert.Single(browser.Opened).Query);
        Assert.Equal($"{words}\n\nuserId: {stage.UserId}", mail["body"]);
        Assert.Contains(LocText.WRITEUS_MESSAGE_SUBJECT_SUGGESTION, mail["subject"]);
    }

    [Fact]
    public void Where_no_browser_opens_the_player_gets_the_address()
    {
        using var stage = new OnlineStage();
        using var browser = new Browser();
        // Throws as the platform does when no program can open an address. The game must catch it
        // and offer the address by clipboard and toast.
        ZuvoUrlOpener.Opener = static _ => throw new System.ComponentModel.Win32Exception("no browser");
        stage.Get<ServerPages>().OpenTermsOfService();
        // Read before another frame runs, so the copying has to happen within the call itself.
        Assert.EndsWith("/terms?lang=en", stage.World.Input.Host.ClipboardText);
        stage.RunUntil(() => stage.World.Find<InGameNotificationBase>()?.NormalNotificationText.Text.Contains("/terms") == true, "the address");
        stage.Run(1);
        stage.Save("gallery/shell/no-browser");
    }

    [Fact]
    public void A_countdown_shows_all_its_hours_and_tells_of_its_end_in_every_frame()
    {
        using var stage = new OnlineStage();
        var clock = new DateTimeTimer();
        PagesTests.Put(stage.World, new ScreenObject("Clock") { Components = [new Label(), clock] });
        int timeouts = 0;
        clock.OnTimeout += () => timeouts++;
        // 5 days and 3 hours are 5 * 24 + 3 = 123 hours. The label has no field for days, so the
        // hours run past 24, and the text is there at once, before a frame has run.
        clock.SetDateTime(TimeGetter.UtcNow + new TimeSpan(5, 3, 0, 0));
        Assert.Equal("123:00:00", clock.TimeLeftText.Text);

        // After 1 second 1.5 are left, which is shown as 1, so fractions are dropped and not
        // rounded. The half second also keeps the check away from the moment when the digits
        // change.
        clock.SetDateTime(TimeGetter.UtcNow.AddSeconds(2.5));
        stage.Run(1);
        Assert.Equal(("00:00:01", 0), (clock.TimeLeftText.Text, timeouts));
        stage.RunUntil(() => timeouts > 0, "end");
        // RunUntil stops at the first timeout, and the event comes again in the 3 frames after it,
        // which makes 4. A listener that should act once has to see to that itself.
        stage.Frames(3);
        Assert.Equal(("00:00:00", 4), (clock.TimeLeftText.Text, timeouts));
    }

    [Fact]
    public void A_feed_opens_with_its_last_items_goes_on_live_and_comes_again_after_a_lost_line()
    {
        const string channel = "BroadcastChannelVipWinner";
        using var stage = new OnlineStage();
        int published = 0;
        Publish("Ann", "Bob", "Cleo");
        List<string> heard = [];
        // Asks for the last 2 items, joined by a plus in the list, while live items are noted as
        // single names.
        var watch = stage.Get<EventBroadcastSubscriber>().Subscribe<VipWinnerEvt>(
            channel, 2, items => heard.Add(string.Join('+', items.Select(static item => item.UserRep!.Name))),
            item => heard.Add(item.UserRep!.Name!));
        stage.Exchange();
        Publish("Dora");
        stage.Line.Cut();
        stage.RunUntil(() => !stage.IsSignedIn, "loss of the line");
        Publish("Emre");
        stage.Line.Mend();
        stage.RunUntilSignedIn();
        stage.Exchange();
        watch.Unsubscribe();
        // Carries the cancellation to the server before Finn is published, so that his item has
        // nobody to go to.
        stage.Exchange();
        Publish("Finn");

        // Ann is older than the two items asked for. Emre was published during the break, and
        // after it the last two are sent afresh, so Dora is heard twice: a subscriber must be
        // ready for repeats.
        Assert.Equal(["Bob+Cleo", "Dora", "Dora+Emre"], heard);
        Assert.False(stage.Server.Get<LocalServer.Feeds>().IsWatched(channel));

        void Publish(params string[] names)
        {
            foreach (string name in names)
            {
                // The counter runs on across calls, so successive items come from different
                // residents.
                string resident = stage.Server.Get<LocalServer.Residents>().All.ElementAt(published++).Id;
                var item = new VipWinnerEvt { UserRep = new() { Name = name } };
                stage.Server.Do<LocalServer.Feeds>(feeds => feeds.Publish(channel, resident, item));
            }
            stage.Exchange();
        }
    }

    [Fact]
    public void The_bar_of_experience_runs_full_before_it_shows_a_new_level_and_stays_full_at_the_last()
    {
        using var stage = new OnlineStage();
        var bar = stage.World.Find<UserXpBar>()!;
        // The bar stands at level 1 before this. It first fills up while the seal still says 1,
        // and only then shows level 2 with 15 / 60 = 0.25.
        bar.Set(level: 2, xp: 15, xpToLevelUp: 60, instant: false);
        stage.RunUntil(() => bar.ExpSlider.FillAmount == 1, "full bar");
        Assert.Equal(1, bar.LevelSeal!.Level);
        stage.Settle();
        Assert.Equal((2, 0.25f), (bar.LevelSeal.Level, bar.ExpSlider.FillAmount));

        // With 0 points needed there is no share to compute, and the bar is shown full instead of
        // dividing by zero.
        bar.Set(level: 99, xp: 0, xpToLevelUp: 0, instant: true);
        Assert.Equal(1, bar.ExpSlider.FillAmount);
    }

    [Fact]
    public void A_long_toast_is_cut_between_whole_characters()
    {
        using var stage = new OnlineStage();
        // The family is one visible character of 8 UTF-16 units, so the text counts 40 characters
        // in 47 units. Counting units would cut too early or tear the family apart.
        string forty = new string('a', 39) + "👨‍👩‍👧";
        InGameNotificationManagerSingleton.DisplayNotification(forty + " and more", truncate: true);
        stage.RunUntil(() => stage.See(forty + "...") is not null, "shortened toast");
    }
}
