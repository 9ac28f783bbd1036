using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>Lets fireworks burst anywhere before a camera, until it is told to stop.</summary>
public sealed class FireworksSpawner : ZuvoBehaviour
{
    private const float Depth = 10, FireworkSeconds = 5;

    private Routine? spawning;

    public required Template Firework { get; init; }

    /// <summary>Seconds from one to the next, more or less.</summary>
    public required float IntervalTime { get; init; }

    /// <summary>Null for the scene's main camera.</summary>
    public Camera? WinCamera { get; init; }

    public bool AutoStartSpawning { get; init; } = true;

    public void StartSpawning()
    {
        StopSpawning();
        spawning = StartRoutine(Spawn());
    }

    public void StopSpawning() => spawning?.Stop();

    protected override void OnStarted()
    {
        if (AutoStartSpawning) StartSpawning();
    }

    private IEnumerator<Wait> Spawn()
    {
        int layer = LayerNames.Index(Layers.WinAnimation);
        while ((WinCamera ?? Camera.Main) is { } camera)
        {
            var firework = Firework.Build();
            firework.SetLayerRecursively(layer);
            firework.Transform.SetParent(Transform, keepWorldPlace: false);
            var (width, height) = ((float)World.Display.Size.Width, (float)World.Display.Size.Height);
            firework.Transform.Position = camera.ScreenToWorld(new Vector3(SharedRandom.Range(0, width), SharedRandom.Range(0, height), Depth));
            firework.Transform.Rotation = Quaternion.Identity;
            RunAfter(FireworkSeconds, firework.Destroy);
            yield return Wait.Seconds(IntervalTime + SharedRandom.Range(-IntervalTime / 3, IntervalTime / 3));
        }
    }
}
