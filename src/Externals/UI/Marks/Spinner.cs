using Engine;

namespace Externals;

/// <summary>An arc that runs round a ring while the player waits for something of which nobody knows how long it takes.</summary>
public sealed class Spinner : LoopedEffect
{
    private const float SecondsPerLap = 1.1f;

    protected override void OnCreated()
    {
        Rect.Hub = At.Center;
        SceneObject.AddComponent(new ClockRing { FillAmount = 0.3f, TakesPointer = false });
    }

    protected override void Compose(Sequence lap) => lap.Append(Transform.SpinTo(new(0, 0, -360), SecondsPerLap).Ease(Ease.Linear));
}
