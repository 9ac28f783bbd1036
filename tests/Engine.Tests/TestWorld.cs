[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

namespace Engine.Tests;

/// <summary>A world whose clock the test steps; its log is kept instead of printed.</summary>
public sealed class TestWorld : IDisposable
{
    private readonly SteppedClock clock = new();
    private readonly Action<LogLine> formerOutput = EngineLog.Output;

    public TestWorld()
    {
        EngineLog.Output = Log.Add;
        World = new World(clock);
    }

    public World World { get; }

    public List<LogLine> Log { get; } = [];

    public void Frames(int count, double seconds = 0.1)
    {
        for (int i = 0; i < count; i++)
        {
            clock.Advance(seconds);
            World.Frame();
        }
    }

    /// <summary>Puts an object into the world, which wakes it.</summary>
    public SceneObject Put(SceneObject thing)
    {
        thing.Transform.SetParent(World.Root.Transform, keepWorldPlace: false);
        return thing;
    }

    public void Dispose()
    {
        World.Dispose();
        EngineLog.Output = formerOutput;
    }
}
