using System.Numerics;
using Engine;

namespace Externals;

/// <summary>
/// Makes a button feel soft: it shrinks while it is held, and a quick tap, too short to see that, makes it pop instead.
/// </summary>
public sealed class ButtonClickScaler : ZuvoBehaviour, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerLeave
{
    private const float FadeInTime = 0.1f, FadeOutTime = 0.1f;

    /// <summary>A press held longer than this has been seen to shrink, and needs no pop.</summary>
    private const float LongestTap = 0.12f;

    private Transform? target;
    private bool playPopAnim = true;
    private Sequence? seq;
    private bool buttonDown;

    /// <summary>What is scaled: the object itself unless another one is given.</summary>
    public Transform Target
    {
        get => target.OrNull() ?? Transform;
        set => target = value;
    }

    /// <summary>At rest.</summary>
    public Vector3 OriginalScale { get; private set; }

    /// <summary>While held: a share of the scale at rest.</summary>
    public float TargetScale { get; set; } = 0.9f;

    /// <summary>Scales another object from now on. What counts as its rest is still that of the former one.</summary>
    public void OverrideTarget(Transform transform) => target = transform;

    /// <summary>Takes the present scale for the one at rest. Wrong while the button is held or on its way back.</summary>
    public void WARN_RecalculateOriginalScale() => OriginalScale = Target.LocalScale;

    public void KillTweens()
    {
        seq?.Kill();
        seq = null;
    }

    /// <summary>Jumps to where the motion was going.</summary>
    public void KillTweensComplete()
    {
        seq?.Complete();
        seq = null;
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (e.Button != PointerButton.Left) return;
        playPopAnim = true;
        buttonDown = true;
        Begin().Insert(0.05, Shrink()).CallAt(LongestTap, () => playPopAnim = false);
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (e.Button != PointerButton.Left) return;
        buttonDown = false;
        Begin().Append(Grow());
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (e.Button == PointerButton.Left && playPopAnim) Begin().Append(Shrink()).Append(Grow());
    }

    public void OnPointerLeave(PointerEvent e)
    {
        if (buttonDown) Begin().Interval(0.1f).Append(Grow());
    }

    public void OnPointerEnter(PointerEvent e)
    {
        if (buttonDown) Begin().Interval(0.1f).Append(Shrink());
    }

    protected override void OnCreated() => WARN_RecalculateOriginalScale();

    private Sequence Begin()
    {
        KillTweens();
        if (Target is RectTransform rect) rect.Hub ??= At.Center;
        return seq = Tweens.Sequence().For(this);
    }

    private Tween Shrink() => Target.ScaleTo(OriginalScale * TargetScale, FadeInTime);

    private Tween Grow() => Target.ScaleTo(OriginalScale, FadeOutTime);
}
