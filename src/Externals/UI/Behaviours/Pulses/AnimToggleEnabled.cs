using Engine;

namespace Externals;

/// <summary>A flip-book of its children, shown one at a time. An only child blinks.</summary>
public sealed class AnimToggleEnabled : Component
{
    private const int Spread = 10, StepsAtOneSpeed = 15;
    private const float FramesASecond = 60;

    private int speedMin, speedMax;

    /// <summary>How long a picture stays, in sixtieths of a second.</summary>
    public int EveryFrame { get; set; } = 1;

    /// <summary>Now and then it changes its pace.</summary>
    public bool RandomizeSpeed { get; init; } = true;

    /// <summary>Makes the present pace the middle of those it may take.</summary>
    public void SetSpeedTreshold() => (speedMin, speedMax) = (Math.Max(1, EveryFrame - Spread), EveryFrame + Spread);

    protected override void OnCreated() => SetSpeedTreshold();

    protected override void OnEnabled() => StartRoutine(Flip());

    protected override void OnDisabled() => StopAllRoutines();

    private IEnumerator<Wait> Flip()
    {
        for (int step = 0; ; step++)
        {
            int count = Transform.ChildCount;
            for (int i = 0; i < count; i++) Transform.GetChild(i).SceneObject.Active = i == step % Math.Max(2, count);
            if (RandomizeSpeed && (step + 1) % StepsAtOneSpeed == 0) EveryFrame = SharedRandom.Range(speedMin, speedMax);
            yield return Wait.Seconds(Math.Max(1, EveryFrame) / FramesASecond);
        }
    }
}
