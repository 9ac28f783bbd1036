/*
 * Runs the random-click tester against a whole game, and its choice of the next click by itself.
 * Begin sets kind and speed in the console's options and presses the MonkeyTest entry. From then
 * on MonkeyTesterActive tells whether the tester still runs, and an error that is not on the
 * ignore list ends it.
 */
using Engine;
using Externals;
using Game;
using static Externals.MonkeyTester;

namespace Tests.Stage;

public sealed class MonkeyTests
{
    [Theory]
    [InlineData(TestingKind.SMART_MONKEY)]
    [InlineData(TestingKind.DUMB_MONKEY)]
    public void Half_an_hour_of_random_clicks_meets_no_error_and_never_leaves_the_program(TestingKind kind)
    {
        using var stage = Developer.SignedIn(level: 20);
        using var browser = new Browser();
        // Setting MONKEY_SEED to a number seeds the shared random source, so that a run can be
        // repeated. An absent or unreadable value leaves the source alone.
        if (int.TryParse(Environment.GetEnvironmentVariable("MONKEY_SEED"), out int seed)) SharedRandom.Seed(seed);
        Begin(stage, kind);
        // Measured on the stage's own clock: 1800 simulated seconds, not half an hour of waiting.
        double end = stage.World.Time.Now + (30 * 60);
        while (MonkeyTesterActive && stage.World.Time.Now < end) stage.Frames(1);

        // The last eight errors and tester messages serve as the failure text, since the flag
        // alone would not tell what stopped the tester.
        string trail = string.Join('\n', stage.Log.Where(line => line.Level == LogLevel.Error || line.Text.Contains("MONKEYTEST")).TakeLast(8)
            .Select(line => $"{line.Text} {line.Exception?.StackTrace}"));
        Assert.True(MonkeyTesterActive, trail);
        Assert.False(stage.World.QuitRequested);
        Assert.Empty(browser.Opened);
    }

    [Fact]
    public void An_error_stops_the_tester_unless_it_is_listed_and_so_does_the_console()
    {
        using var stage = Developer.SignedIn();
        stage.Entry("MonkeyIgnoreErrorsWithThis").Set!("KNOWN");
        stage.Use("AddToMonkeyIgnoreList");
        Begin(stage, TestingKind.CUSTOM_MONKEY);
        EngineLog.Warning("Mind this");
        EngineLog.Error("A known one");
        stage.Frames(2);
        // The warning and the error containing KNOWN's match are both behind us, and the tester
        // still runs at eightfold speed.
        Assert.Equal((true, 8), (MonkeyTesterActive, stage.World.Time.Scale));
        stage.Use("ClearIgnoreList");
        EngineLog.Error("A known one");
        stage.Frames(2);
        // The same error text now stops the tester, as the list is empty, and time falls back to
        // normal speed.
        Assert.Equal((false, 1), (MonkeyTesterActive, stage.World.Time.Scale));

        Begin(stage, TestingKind.CUSTOM_MONKEY);
        stage.Tap(ConsoleTrigger.ObjectName);
        Assert.False(MonkeyTesterActive);
    }

    /// <summary>
    /// A path never clicked comes first, as C after "A B". Otherwise the oldest last click wins: in
    /// "C A B A" the last clicks are C at 0, B at 2 and A at 3, so C is next.
    /// </summary>
    [Theory]
    [InlineData("A B", "C")]
    [InlineData("A B C", "A")]
    [InlineData("C A B A", "C")]
    public void The_smart_tester_takes_what_he_has_left_alone_longest(string clicked, string next)
    {
        var history = new ClickHistory();
        foreach (string path in clicked.Split(' ')) history.Add(path);
        Assert.Equal(next, history.Choose(["A", "B", "C"]));
    }

    private static void Begin(OnlineStage stage, TestingKind kind)
    {
        var options = stage.Get<DebugConsoleProjectOptions>();
        (options.TestingKind, options.TestingSpeed) = (kind, TestingSpeed.x8);
        stage.Use("MonkeyTest");
    }
}
