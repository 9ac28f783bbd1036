using Engine;

namespace Game;

/// <summary>
/// Lets a light breathe: a few times when it appears, then now and then. A table that waits for its player should not keep
/// the machine busy.
/// </summary>
public sealed class Breathing : Component
{
    private const int FirstBreaths = 3;
    private const float BreathSeconds = 1.4f, RestSeconds = 12, StepSeconds = 0.06f, Depth = 0.4f;

    private Routine? breath;

    public required SpaceGraphic Light { get; init; }

    protected override void OnEnabled() => breath = StartRoutine(Breathe());

    protected override void OnDisabled()
    {
        breath?.Stop();
        Light.Alpha = 1;
    }

    private IEnumerator<Wait> Breathe()
    {
        for (int count = 1; ; count++)
        {
            for (double start = World.Time.Now, passed = 0; passed < BreathSeconds; passed = World.Time.Now - start)
            {
                float sin = MathF.Sin(MathF.PI * (float)passed / BreathSeconds);
                Light.Alpha = 1 - (Depth * sin * sin);
                yield return Wait.Seconds(StepSeconds);
            }
            Light.Alpha = 1;
            if (count >= FirstBreaths) yield return Wait.Seconds(RestSeconds);
        }
    }
}
