using Engine;

namespace Externals;

/// <summary>Lets a group of things fade out and in again.</summary>
public sealed class PulseFade : LoopedEffect
{
    /// <summary>Seconds of rest before each fade.</summary>
    public float Interval { get; set; } = 0.1f;

    public float FadeTime { get; set; } = 0.3f;

    public float FadeFrom { get; set; }

    public float FadeTo { get; set; } = 1;

    public Ease Ease { get; set; } = Ease.OutSine;

    protected override void Compose(Sequence lap)
    {
        var group = SceneObject.GetOrAddComponent<GroupAlpha>()!;
        lap.Interval(Interval).Append(group.FadeTo(FadeFrom, FadeTime).Ease(Ease))
            .Interval(Interval).Append(group.FadeTo(FadeTo, FadeTime).Ease(Ease));
    }
}
