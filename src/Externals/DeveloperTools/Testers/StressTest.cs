using Engine;

namespace Zuvo.StressTesting;

/// <summary>Does one thing again and again for some time, and tells how fast that went.</summary>
public abstract class StressTest
{
    /// <param name="progress">From 0 to 1.</param>
    /// <returns>True to give up.</returns>
    public delegate bool OnUpdateProgressHandler(float progress);

    /// <summary>In real seconds, as are all its times.</summary>
    public float StartTime { get; private set; }

    public float TargetRunTime { get; set; } = 60;

    public float TimeSinceRunStart => Now - StartTime;

    public bool IsDone => TimeSinceRunStart >= TargetRunTime;

    private static float Now => (float)World.Current.Time.Realtime;

    public void PreRun() => StartTime = Now;

    public void Run(OnUpdateProgressHandler? onProgress = null)
    {
        if (onProgress?.Invoke(0) == true) return;
        int iterations = 0;
        for (; !IsDone && onProgress?.Invoke(Math.Clamp(TimeSinceRunStart / TargetRunTime, 0, 1)) != true; iterations++) RunIteration();
        float seconds = TimeSinceRunStart;
        EngineLog.Info($"Ran {iterations} iterations in {seconds} seconds ({seconds / iterations} secs/iteration)");
    }

    protected abstract void RunIteration();
}

public static class StressTestUtil
{
    /// <summary>One of every kind that the program holds. It comes with none: a developer writes one when he needs it.</summary>
    public static List<StressTest> GetTests() =>
    [
        .. AppDomain.CurrentDomain.GetAssemblies()
            .Where(static assembly => assembly == typeof(StressTest).Assembly
                || assembly.GetReferencedAssemblies().Any(static used => used.Name == typeof(StressTest).Assembly.GetName().Name))
            .SelectMany(static assembly => assembly.GetExportedTypes())
            .Where(static type => type.IsSubclassOf(typeof(StressTest)) && !type.IsAbstract)
            .Select(static type => (StressTest)Activator.CreateInstance(type)!),
    ];

    /// <summary>One after the other, sharing the time.</summary>
    public static IEnumerator<Wait> RunAll(List<StressTest> tests, float seconds)
    {
        yield return Wait.Frame;
        foreach (var test in tests)
        {
            test.TargetRunTime = seconds / tests.Count;
            EngineLog.Info($"Running test: {test.GetType().Name} - for {test.TargetRunTime} seconds");
            test.PreRun();
            test.Run();
            EngineLog.Info($"Running test DONE: {test.GetType().Name}");
            yield return Wait.Frame;
        }
    }
}
