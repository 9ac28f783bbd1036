using Engine;
using Externals;

namespace Game;

/// <summary>Lets sparks flicker round a wheel, in short bursts.</summary>
public sealed class LightningEffect(SceneObject[] images) : ZuvoBehaviour
{
    private const float FrameTime = 0.03f, WaitTime = 1.3f, InitialWaitTime = 0.3f;

    private Routine? flicker;

    protected override void OnEnabled() => flicker = StartRoutine(Flicker());

    protected override void OnDisabled() => flicker?.Stop();

    private IEnumerator<Wait> Flicker()
    {
        for (float rest = InitialWaitTime; ; rest = WaitTime)
        {
            foreach (var image in images) image.Active = false;
            yield return Wait.Seconds(rest);

            List<SceneObject> burst = [.. images];
            for (int copies = 1; Random.Shared.Next(1, 4) > copies; copies++) burst.AddRange(images);
            burst.Shuffle(Random.Shared);
            for (int i = 0; i < burst.Count; i++)
            {
                // The first one glows through the whole burst.
                if (i >= 2) burst[i - 1].Active = false;
                burst[i].Active = true;
                yield return Wait.Seconds(FrameTime);
            }
        }
    }
}
