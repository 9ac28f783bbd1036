namespace Externals.Tests;

public sealed class EventTests : LibraryTest
{
    private readonly OfficeIPChecker office = new();

    public EventTests()
    {
        ZuvoPlayerPrefs.SetImplementation(new PlayerPrefsInMemory());
        FirebaseRemote.ForgetForTest();
        Analytics.ForgetForTest();
    }

    public override void Dispose()
    {
        Analytics.ForgetForTest();
        base.Dispose();
    }

    private static string PathOf(string file) => DataFolder.PathOf(file);

    /// <summary>What was noted, without the time.</summary>
    private static string[] Noted => !File.Exists(PathOf("analytics_log.txt")) ? [] :
        [.. File.ReadAllText(PathOf("analytics_log.txt")).Split("\r\n")[..^1].Select(line => line[(line.IndexOf(" -- ") + 4)..])];

    private sealed class Broken : IAnalyticsAdapter
    {
        public void Event(string name, Dictionary<string, object>? parameters) => throw new IOException("no room");
        public void ConversionEvent(string name, Dictionary<string, object>? parameters) => Event(name, parameters);
    }

    [Fact]
    public void Events_of_players_are_noted_on_the_device()
    {
        Analytics.Event("Match-Won");
        Analytics.Event("Bet", new() { ["a"] = 1, ["b"] = 2.5f, ["c"] = true, ["d"] = DayOfWeek.Friday, ["e"] = "two\r\nlines" });
        Analytics.ConversionEventRepeat("Again", []);
        Analytics.FBEvent("fb_level", new() { ["level"] = 7 });
        Analytics.SetUserProperty("level", "7");
        Analytics.SetUserId("u1");
        Assert.Equal(
            ["Match-Won", "Bet -- a=1 - b=2.5 - c=True - d=Friday - e=two  lines - ", "Again -- ", "fb_level -- level=7 - ",
                "UserProperty -- level=7 - ", "UserId -- id=u1 - "], Noted);
    }

    [Fact]
    public void What_opens_a_table_or_an_account_is_not_noted()
    {
        Analytics.Event("Connected", new() { ["Server"] = "wss://me:secret@play.example.org:81/table?ticket=secret#secret" });
        Assert.Equal("Connected -- Server=wss://play.example.org:81/table - ", Assert.Single(Noted));
    }

    [Fact]
    public void The_notes_never_fill_the_disk()
    {
        for (int i = 0; i < 40; i++) Analytics.Event($"{i}", new() { ["text"] = new string('x', 50_000) });
        var files = Directory.GetFiles(DataFolder.Path, "analytics*");
        Assert.Equal(2, files.Length);
        Assert.InRange(files.Sum(file => new FileInfo(file).Length), 600_000, 1_200_000);
        Assert.StartsWith("39 -- ", Noted[^1]);
    }

    [Fact]
    public void A_failing_place_keeps_nothing_from_the_others_and_the_first_time_is_used_up()
    {
        Analytics.Instance = new Analytics(new Broken(), new AnalyticsAdapter_ConsoleLog());
        Analytics.Event("Started");
        Analytics.ConversionEventOneTime("FirstWin", new() { ["bet"] = 5L });
        Analytics.ConversionEventOneTime("FirstWin");
        Analytics.ConversionEventOneTime("FirstLoss");
        Assert.Equal(
            ["IOException: no room", "Analytics Event: Started -- No Parameters",
                "IOException: no room", "Analytics Event (Conversion): FirstWin -- bet=5 - ",
                "IOException: no room", "Analytics Event (Conversion): FirstLoss -- No Parameters"], Log);
        Assert.True(ZuvoPlayerPrefs.GetBool("ONE_TIME_FirstWin"));
    }

    [Fact]
    public void Developers_see_their_events_in_the_log()
    {
        ZuvoDebugCheck.TargetServerKind = static () => ServerKind.STAGING;
        Analytics.Event("Started");
        Assert.Contains("Analytics Event: Started -- No Parameters", Log);
        Assert.Empty(Noted);
    }

    [Fact]
    public void Attribution_waits_for_the_office_check_and_counts_once()
    {
        var attribution = new AppsFlyerWrapper(office);
        attribution.SendEventOnlyOnce("FirstIAP");
        attribution.SendEventOnlyOnce("FirstIAP");
        attribution.SendPurchaseEvent("coins5", "coins", 1.99m, "EUR");
        Assert.Empty(Noted);
        office.Initialize();
        attribution.SendPurchaseEvent("coins1", "coins", 5, "EUR");
        attribution.SendLevelAchievedEvent(12);
        attribution.SendAdViewEvent();
        Assert.Equal(
            ["FirstIAP -- ",
                "af_purchase -- af_content_id=coins5 - af_content_type=coins - af_revenue=1.393 - af_currency=EUR - ",
                "af_purchase -- af_content_id=coins1 - af_content_type=coins - af_revenue=3.5 - af_currency=EUR - ",
                "af_level_achieved -- af_level=12 - ", "af_ad_view -- "], Noted);
    }

    [Theory]
    [InlineData(true, ServerKind.PRODUCTION)]
    [InlineData(false, ServerKind.STAGING)]
    public void Developers_count_for_no_attribution(bool isDebugBuild, ServerKind servers)
    {
        BuildFlags.IsDebugBuild = isDebugBuild;
        ZuvoDebugCheck.TargetServerKind = () => servers;
        office.Initialize();
        var attribution = new AppsFlyerWrapper(office);
        attribution.SendEventOnlyOnce("firstGameWon");
        Assert.Equal("AppsFlyerWrapper Office SendEvent firstGameWon", Log.Last());
        BuildFlags.IsDebugBuild = false;
        ZuvoDebugCheck.TargetServerKind = static () => ServerKind.PRODUCTION;
        ZuvoDebugCheck.ForgetForTest();
        attribution.SendEventOnlyOnce("firstGameWon");
        Assert.Empty(Noted);
    }
}
