/*
 * Checks when the game plans a reminder, in which words, and whether it appears as a toast or on
 * the desktop. The tests set the state that calls for a reminder, then read its due time by id
 * from AndroidNotificationsCenter, the stored reminders, or what is shown. Restarts with time
 * skipped show which plans survive and which are withdrawn.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using DataMainServer.HourlyBonus;
using Externals;
using Game;
using LocalServer.Tests;
using Zuvo.Localization;

namespace Tests.Stage;

public sealed class ReminderTests
{
    /// <summary>
    /// In front, the game shows a toast; out of focus, a notice on the desktop; switched off,
    /// neither, even with the game in front.
    /// </summary>
    [Theory]
    [InlineData(true, true, 1, 0)]
    [InlineData(true, false, 0, 1)]
    [InlineData(false, true, 0, 0)]
    public void A_due_reminder_shows_once_unless_it_is_switched_off(bool isOn, bool isInFront, int toasts, int notices)
    {
        using var stage = new OnlineStage();
        List<string> onDesktop = [];
        // Catches the notices in a list, so that they can be counted.
        stage.Get<AndroidNotificationsCenter>().ShowOnDesktop = (title, _) => onDesktop.Add(title);
        stage.Get<BonusInfoRepresentation>().SetHourlyBonusInfo(
            new HourlyBonusInfo { FinalStageId = 5, ClaimTimeUTCTicks = TimeGetter.UtcNow.AddSeconds(1).Ticks });
        // Switch, focus and language change only after the bonus has been set, so a reminder
        // already planned has to heed all three.
        stage.Get<SettingsService>().Modify(settings => settings.HourlyBonusNotificationsEnabled = isOn);
        stage.World.Focus(isInFront);
        Stage.Speak("de");

        string toast = $"{LocText.PUSHNOTIFICATION_HOURLYBONUSREADY_TITLE} · {LocText.PUSHNOTIFICATION_HOURLYBONUSREADY_BODY}";
        stage.Settle();
        Assert.Equal(toasts, stage.See(toast) is null ? 0 : 1);
        // Gives the toast time to go and a second notice time to come; the count below would then
        // be too high.
        stage.Run(12);
        Assert.Null(stage.See(toast));
        Assert.Equal(notices, onDesktop.Count);
    }

    [Fact]
    public void Every_reminder_speaks_the_language_that_was_chosen_last()
    {
        using var stage = new OnlineStage(level: 30, coins: 50_000);
        // Entering the tournament and setting the welcome bonus plan two reminders before the
        // language changes.
        stage.Tap("TournamentTile", "EnterRank");
        stage.Exchange();
        stage.Get<WelcomeBonusManager>().Set(new() { NextBonusTimestampUTC = TimeGetter.UtcNow.AddDays(1).Ticks });
        Stage.Speak("de");
        Assert.All(
            [LocText.PUSHNOTIFICATION_UNCOMPLETE_TOURNAMENT_RANK_BODY, LocText.PUSHNOTIFICATION_WB_UNCOLLECTED_TEXT],
            words => Assert.Contains(words, Regex.Unescape(ZuvoPlayerPrefs.GetString("ScheduledReminders")!)));
    }

    [Fact]
    public void Nobody_is_reminded_of_a_quest_that_he_has_claimed_on_another_device()
    {
        using var stage = new OnlineStage();
        // Planned by hand with no claimable quest behind it, as if the quest had been claimed
        // elsewhere. Signing in has to withdraw it.
        stage.Get<LocalPushNotificationScheduler>().ScheduleNotification(
            PushNotificationIds.QUEST_CLAIM_REMINDER, "Claim it", "", LocalPushNotificationScheduler.DefaultChannelId, TimeGetter.UtcNow.AddHours(2));
        stage.RestartGame();
        stage.RunUntilSignedIn();
        Assert.Null(stage.Get<AndroidNotificationsCenter>().DueTimeOf(PushNotificationIds.QUEST_CLAIM_REMINDER));
    }

    /// <summary>
    /// Before the last of 5 stages the READY reminder is due when the bonus is, in 30 minutes. If
    /// the bonus has been ready for a minute, it is due 120 minutes from now. At stage 5 the SPIN
    /// reminder takes its place.
    /// </summary>
    [Theory]
    [InlineData(2, 30, PushNotificationIds.HOURLY_BONUS_READY, 30)]
    [InlineData(2, -1, PushNotificationIds.HOURLY_BONUS_READY, 120)]
    [InlineData(5, 30, PushNotificationIds.HOURLY_BONUS_SPIN, 30)]
    public void The_hourly_bonus_has_one_reminder_when_it_is_ready_or_left_lying(int step, int readyIn, int id, int dueIn)
    {
        using var stage = new OnlineStage();
        var (now, center) = (TimeGetter.UtcNow, stage.Get<AndroidNotificationsCenter>());
        stage.Get<BonusInfoRepresentation>().SetHourlyBonusInfo(
            new HourlyBonusInfo { CurrentStage = step, FinalStageId = 5, ClaimTimeUTCTicks = now.AddMinutes(readyIn).Ticks });

        int[] both = [PushNotificationIds.HOURLY_BONUS_READY, PushNotificationIds.HOURLY_BONUS_SPIN];
        Assert.Equal(id, Assert.Single(both, one => center.DueTimeOf(one) is not null));
        // A second of tolerance, since the time was read before the reminder was planned.
        Assert.Equal(now.AddMinutes(dueIn), center.DueTimeOf(id)!.Value, TimeSpan.FromSeconds(1));
    }

    /// <summary>
    /// In Warsaw the visit is at 20:00 local time. After the change 20:00 comes 23 hours later, and
    /// 23/24 rounds to 0.96. A visit at 03:00 falls in the night and plans nothing.
    /// </summary>
    [Theory]
    [InlineData("2026-06-03T20:00Z", "UTC", new double[] { 1, 2, 4 })]
    [InlineData("2026-06-03T03:00Z", "UTC", new double[0])]
    // In this night the clocks go forward.
    [InlineData("2026-03-28T19:00Z", "Europe/Warsaw", new[] { 0.96, 1.96, 3.96 })]
    public void The_player_is_called_back_at_the_hour_of_the_first_visit_but_never_at_night(string visit, string zone, double[] days)
    {
        var start = DateTimeOffset.Parse(visit, CultureInfo.InvariantCulture).UtcDateTime;
        var server = new TestServer(start: start);
        server.Clock.Zone = TimeZoneInfo.FindSystemTimeZoneById(zone);
        using var stage = new OnlineStage(server: server);
        stage.Get<LocalPushNotificationScheduler>().TEST_ScheduleNotification("Kept", "", start.AddHours(5));
        // The player is back two hours later, but the reminders still go by the hour of the first
        // visit. The one planned by hand has to survive the restart.
        stage.RestartGame(TimeSpan.FromHours(2));
        stage.RunUntilSignedIn();

        var center = stage.Get<AndroidNotificationsCenter>();
        Assert.Equal(start.AddHours(5), center.DueTimeOf(PushNotificationIds.TEST_NOTIFICATION));
        // Three ids in a row, the third of which is due on day 4. Those not planned give null,
        // which OfType leaves out.
        Assert.Equal(days, Enumerable.Range(PushNotificationIds.DAY_1_REMINDER, 3).Select(center.DueTimeOf).OfType<DateTime>()
            .Select(due => Math.Round((due - start).TotalDays, 2)));
    }
}
