using System.Text.Json;

namespace Externals.Tests;

public sealed class StoredLogTests : LibraryTest
{
    public StoredLogTests()
    {
        ZuvoPlayerPrefs.SetImplementation(new PlayerPrefsEngineCached());
        LogUtil.ClearAll();
        ZuvoPlayerPrefs.DeleteKey("LogUtil");
    }

    public override void Dispose()
    {
        EngineLog.Filter = null;
        base.Dispose();
    }

    [Fact]
    public void Lines_are_kept_only_while_that_is_switched_on()
    {
        LogUtil.Log("before");
        Assert.False(ZuvoPlayerPrefs.HasKey("LogUtil"));
        ZuvoPlayerPrefs.SetBool("LogUtil_Store", true);
        MainThreadDeferer.InitializeInstance();
        for (var i = 0; i <= 1000; i++) LogUtil.Log($"line {i}", "Deal", 3, "Dice.cs");
        LogUtil.Log_OnlyDebugBuilds("dropped");
        var thread = new Thread(() => LogUtil.LogWarning("from elsewhere", "Deal", 3, "Dice.cs"));
        thread.Start();
        thread.Join();
        Frames(1);

        using var stored = JsonDocument.Parse(ZuvoPlayerPrefs.GetString("LogUtil"));
        using var data = JsonDocument.Parse(stored.RootElement.GetProperty("Data").GetString()!);
        var list = data.RootElement.GetProperty("List").EnumerateArray().ToArray();
        Assert.Equal((1000, "line 2"), (list.Length, list[0].GetProperty("Message").GetString()));
        Assert.Equal((1, 3), (list[^1].GetProperty("LogLevel").GetInt32(), list[^1].GetProperty("LineNumber").GetInt32()));

        ClearLog();
        LogUtil.PrintAllLogsToConsole();
        Assert.Equal(1000, Log.Count());
        Assert.Matches(@"^\[Dice\.cs - Deal:3, .+, frame1\] line 2$", Log.First());
        Clock.Now += TimeSpan.FromDays(31);
        ClearLog();
        LogUtil.PrintAllLogsToConsole();
        Assert.Empty(Log);
    }

    [Fact]
    public void A_line_of_another_thread_breaks_nothing_before_the_way_back_is_there()
    {
        ZuvoPlayerPrefs.SetBool("LogUtil_Store", true);
        LogUtil.Log("on");
        Exception? failure = null;
        var thread = new Thread(() => failure = Record.Exception(() => LogUtil.Log("from elsewhere")));
        thread.Start();
        thread.Join();
        ZuvoPlayerPrefs.SetBool("LogUtil_Store", false);
        LogUtil.Log("off");
        Assert.Null(failure);
    }

    [Fact]
    public void Messages_without_end_are_told_once()
    {
        new CustomLogHandler().Injected();
        Put(new KeyInputHandler());
        const string noisy = "Material a doesn't have _Stencil property";
        const string systems =
            "There are 2 event systems in the scene. Please ensure there is always exactly one event system in the scene";
        for (var i = 0; i < 2; i++)
        {
            EngineLog.Warning(noisy);
            EngineLog.Warning(systems);
            EngineLog.Error("Resolve of invalid GC handle. The handle is from a previous domain. The resolve operation is skipped.");
            EngineLog.Info("other");
        }
        Assert.Equal([noisy, "Event systems: World/KeyInputHandler", "other", "other"], Log);
    }
}
