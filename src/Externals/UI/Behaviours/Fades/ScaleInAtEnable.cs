/*
 * Grows and fades its object in from nothing, on enabling or when Set is called while it is
 * active.
 */
using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Its object pops in after a delay, whenever it is switched on.</summary>
public sealed class ScaleInAtEnable : Component
{
    private const float FadeSeconds = 0.15f, GrowSeconds = 0.25f;

    /// <summary>
    /// Keeps the pop to one for each time the object is enabled, even if Set calls OnEnabled again.
    /// </summary>
    private bool playedRecently;

    /// <summary>Seconds; below 0 nothing pops.</summary>
    public float Delay { get; set; } = -1;

    public void Set(float delay)
    {
        Delay = delay;
        if (IsActive) OnEnabled();
    }

    protected override void OnEnabled()
    {
        if (Delay < 0 || playedRecently) return;
        playedRecently = true;
        // The size is read before the scale is zeroed, as the growing ends there.
        var (group, size) = (SceneObject.GetOrAddComponent<GroupAlpha>()!, Transform.LocalScale);
        (Transform.LocalScale, group.Alpha) = (Vector3.Zero, 0);
        group.FadeTo(1, FadeSeconds).Ease(Ease.Linear).Delay(Delay).Named(this);
        Transform.ScaleTo(size, GrowSeconds).Ease(Ease.OutBack).Delay(Delay).Named(this);
    }

    protected override void OnDisabled()
    {
        playedRecently = false;
        // Completing brings the scale to its goal, so the next enabling reads the full size, not
        // one from midway.
        Tweens.Complete(this);
    }
}
