using System.Diagnostics;

namespace Externals.Tests;

/// <summary>A fresh program for each test: its own world, clock, log and data folder, built as for players.</summary>
public abstract class LibraryTest : IDisposable
{
    private readonly TestWorld test = new();
    private readonly string folder = Directory.CreateTempSubdirectory("library-test-").FullName;

    protected LibraryTest()
    {
        BuildFlags.IsDebugBuild = false;
        DataFolder.Path = folder;
        PreferenceStore.Own = new PreferenceStore(DataFolder.PathOf("preferences.json"));
        ZuvoDebugCheck.TargetServerKind = static () => ServerKind.PRODUCTION;
        ZuvoDebugCheck.ForgetForTest();
        TimeGetter.Source = Clock;
    }

    protected World World => test.World;

    protected TestClock Clock { get; } = new();

    protected IEnumerable<string> Log => test.Log.Select(line => line.Text);

    public virtual void Dispose()
    {
        test.Dispose();
        TimeGetter.Source = TimeProvider.System;
        ScratchFolder.Delete(folder);
        GC.SuppressFinalize(this);
    }

    protected void Frames(int count, double seconds = 0.1) => test.Frames(count, seconds);

    /// <summary>Frames until something has arrived from another thread.</summary>
    protected void FramesUntil(Func<bool> isThere)
    {
        var patience = Stopwatch.StartNew();
        while (!isThere() && patience.Elapsed < TimeSpan.FromMinutes(1))
        {
            Frames(1);
            Thread.Yield();
        }
        Assert.True(isThere());
    }

    protected void ClearLog() => test.Log.Clear();

    protected SceneObject Put(SceneObject thing) => test.Put(thing);

    /// <summary>Puts a component on an object of its own.</summary>
    protected T Put<T>(T component) where T : Component
    {
        Put(new SceneObject(typeof(T).Name) { Components = [component] });
        return component;
    }

    /// <summary>The calendar, apart from the frames: it moves only when told to.</summary>
    protected sealed class TestClock : TimeProvider
    {
        public DateTime Now { get; set; } = new(2026, 3, 1, 12, 0, 0, DateTimeKind.Utc);

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
