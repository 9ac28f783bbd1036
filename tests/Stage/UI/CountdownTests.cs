/*
 * Checks what the countdown labels show and when they report their end, against a clock that moves
 * only when a test moves it. The timers read the time through TimeGetter, whose source is shared
 * by the whole process: the constructor puts the stepped clock there and Dispose puts the system's
 * back.
 */
using Engine;
using Externals;
using LocalServer.Tests;

namespace Tests.Stage;

public sealed class CountdownTests : IDisposable
{
    private readonly SteppedTime clock = new() { Now = TestServer.UsualStart };
    private readonly Label text = new() { Text = "soon" };

    public CountdownTests() => TimeGetter.Source = clock;

    /// <summary>
    /// Without this, later tests would go on reading a clock that stands still.
    /// </summary>
    public void Dispose() => TimeGetter.Source = TimeProvider.System;

    [Theory]
    [InlineData(typeof(DateTimeTimer), "23:59:59.9", "23:59:59"), InlineData(typeof(DateTimeTimer), "5.03:00:00", "123:00:00")]
    [InlineData(typeof(TimedOfferTimer), "4.04:00:00", "100:00:00"), InlineData(typeof(TimedOfferTimer), "-00:05:00", "00:00:00")]
    [InlineData(typeof(DateTimeTimer_Above1dayDH_Under1dayHMS), "1.00:00:00", "24:00:00")]
    [InlineData(typeof(DateTimeTimer_Above1dayDH_Under1dayHMS), "3.05:59:00", "03d 05h")]
    public void All_the_time_that_is_left_is_shown(Type kind, string left, string shown)
    {
        var timer = (Countdown)Activator.CreateInstance(kind)!;
        using var stage = BareScreen.With(new ScreenObject { Components = [text, timer] });
        // The end is set an hour too late and the clock then moved on by that hour, so the timer
        // must read the time anew in the frame. For "5.03:00:00" what is left is 5 × 24 + 3 = 123
        // hours.
        timer.SetTimestampUTC((clock.Now + TimeSpan.Parse(left) + TimeSpan.FromHours(1)).Ticks);
        clock.Now += TimeSpan.FromHours(1);
        stage.Frames(1);
        Assert.Equal(shown, text.Text);
    }

    [Fact]
    public void The_end_is_told_in_every_frame_after_it_and_never_without_one()
    {
        var timer = new DateTimeTimer();
        int told = 0;
        timer.OnTimeout += () => told++;
        using var stage = BareScreen.With(new ScreenObject { Components = [text, timer] });
        Assert.Equal(("soon", 0), (text.Text, told));
        // The end is this very moment, and the two frames that follow do not count as past it.
        // Only the three after the extra second do, hence 3.
        timer.SetDateTime(clock.Now);
        stage.Frames(2);
        clock.Now += TimeSpan.FromSeconds(1);
        stage.Frames(3);
        Assert.Equal(("00:00:00", 3), (text.Text, told));
    }
}
